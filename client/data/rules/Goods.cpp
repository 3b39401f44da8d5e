// Wholes and their pieces name each other, and what a box holds is told by three lists.
#include "data/Check.h"

using namespace Tables;

namespace {

enum Kind { EquipmentPiece = 3, Book = 4, Soul = 5, PetPiece = 13 };
enum Effect { GivesAll = 3, GivesAny = 4, ChooseOne = 9, ChooseOneInGold = 10 };

// The link is checked from both sides: para1 of the book lists its pages, and para3 of each page
// has to lead back to the book's id.
void checkBook(const Row& book, const Sheet& goods, const Rule::Complain& complain)
{
    const Json& pieces = book["para1"];
    if (pieces.size() < 3 || pieces.size() > 7)
        complain(book, "para1", "a book has 3 to 7 pages");
    for (const int64_t id : idsOf(pieces)) {
        const Row* const page = goods.find(id);
        if (!page || (*page)["para3"] != book["id"])
            complain(book, "para1", std::to_string(id) + " is no page of this book");
    }
}

// para1 is the number of pieces needed, so 0 or a missing value is a fault.
void checkPiece(const Row& piece, const Sheet& goods, const Rule::Complain& complain)
{
    if (piece["para1"].integer() < 1)
        complain(piece, "para1", "must tell how many pieces make the whole");
    // An equipment piece names another row of this table as its whole; souls and pet pieces carry
    // their own id there.
    if (piece["type"].integer() == EquipmentPiece ? !goods.find(piece["para3"])
                                                  : piece["para3"] != piece["id"])
        complain(piece, "para3", "must name the whole");
}

void checkBox(const Row& box, const Rule::Complain& complain)
{
    // The lists are read side by side: entry 2 of para1, para2 and para3 together make one
    // content, so three kinds with two ids is a fault.
    for (const char* const list : {"para2", "para3"})
        if (box[list].size() != box["para1"].size())
            complain(box, list, "must be as long as para1: kinds, ids and counts belong together");
}

const Rule goods("data_item_item", [](const Sheet& sheet, const Content&, const Rule::Complain& complain) {
    for (const Row& thing : sheet.rows) {
        const int64_t kind = thing["type"].integer(), effect = thing["effecttype"].integer();
        // Books with a pos above 6 are left out of the page check.
        if (kind == Book && thing["pos"].integer() <= 6)
            checkBook(thing, sheet, complain);
        if (kind == EquipmentPiece || kind == Soul || kind == PetPiece)
            checkPiece(thing, sheet, complain);
        if (effect == GivesAll || effect == GivesAny || effect == ChooseOne || effect == ChooseOneInGold)
            checkBox(thing, complain);
    }
});

}
