/*
 * Works out which kind of book a view means and opens the window for that kind.
 */
#include "game/skill/skill.h"

#include "game/Duobao/Duobao.h"
#include "game/owned/BookModel.h"
#include "utility/TipLabel.h"

void openBook(Game& game, const ThingView& view, std::function<void()> closed)
{
    int kind = 0;
    // The owned record comes first, then the item worn in the line-up; with neither, kind stays 0.
    if (const BookRecord* own = game.get<BookModel>().find(view.id))
        kind = own->resId;
    else if (const WornItem* worn = view.lineUp ? view.lineUp->item(view.pos, view.subpos) : nullptr)
        kind = worn->resId;
    openBookInfo(game, kind, std::move(closed));
}

void openBookStrengthen(Game&, ObjectId, std::function<void()> closed)
{
    tellClosed(closed);
}

void openBookRefine(Game&, ObjectId, std::function<void()> closed)
{
    tellClosed(closed);
}
