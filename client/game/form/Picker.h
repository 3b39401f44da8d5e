// A full screen of those who could come to a place of the line-up: heroes, pets, equipment, books or orbs.
#pragma once

#include "game/form/form.h"
#include "network/messages/fmt.h"
#include "utility/ShadeLayer.h"

#include "layouts/formation/formation_equip_sub_top.h"
#include "layouts/public/window_content_scene.h"

class BaseLayer;
class BaseStore;
class Button;
class TableViewExt;

// A row shows one of them, with a button that takes him.
class PickerRow : public Node {
public:
    virtual void show(ObjectId) = 0;
    virtual Button& button() = 0;
};

class Picker final : public ShadeLayer {
public:
    Picker(Game&, const LineUpChoice&);  // The stores have been loaded.

private:
    enum Kind { Hero, Equipment, Book, Orb, Pet };
    static Kind kindOf(int subpos);
    BaseStore& store() const;
    std::unique_ptr<PickerRow> makeRow();

    std::vector<ObjectId> candidates() const;
    std::vector<ObjectId> heroes() const;
    void refresh();
    void choose(ObjectId);
    void chooseOrb(ObjectId);
    void askFirst(std::string_view question, int wearer, ObjectId);
    void put(ObjectId);
    embattle message(ObjectId) const;

    Game& m_game;
    const LineUpChoice m_choice;
    const Kind m_kind;
    std::vector<ObjectId> m_candidates;
    ObjectId m_awaited = 0;  // Chosen, and the answer lost: the list closes once he has his place.
    bool m_hasRow = false;
    BaseLayer& m_frame;
    FormationFormationEquipSubTopLayout m_top;
    PublicWindowContentSceneLayout m_layout;
    TableViewExt& m_list;
};
