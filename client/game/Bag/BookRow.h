// A book of the bag: its kind, its level, what it gives and who has learned it.
#pragma once

#include "game/OwnedScene.h"
#include "game/owned/BookModel.h"

#include "layouts/bag/bag_skill_item.h"

class BookRow final : public OwnedRow {
public:
    explicit BookRow(Game&);
    void show(ObjectId, bool sells) override;

private:
    void showNatures(const BookRecord&, bool grows);
    void strengthen();
    void refine();

    Game& m_game;
    const BookModel& m_books;
    ObjectId m_id = 0;
    BagBagSkillItemLayout m_layout{*this};
};
