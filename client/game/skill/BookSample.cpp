/*
 * Registers samples that show the book windows in chosen states. Each one has reader set up a
 * player with a book of the given state, then opens a window through the same functions that the
 * game uses. The states cover a worn book, a plain one, one in a line-up, one ready to be fed and
 * two degrees of refining.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/skill/skill.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_classic = 5109, s_plain = 5003, s_notes = 5846, s_betterNotes = 5848;
constexpr int s_refineStone = 55, s_ink = 4011;

// A book that is read, and others to feed it with. It is opened from a screen.
Game& reader(ObjectId& book, const OwnBook& state)
{
    Game& game = SampleGame::get([&](Role& role) {
        using enum ITEM_TYPE;
        role.get<Profile>().level = 40;
        // Writes the new id into the caller's variable, which the samples then pass to the window.
        book = add<Books>(role, state);
        role.get<Team>().at(1).worn[Team::FirstBook] = book;
        give(role,
            {{wuxue, s_plain, 2}, {wuxue, s_notes, 3}, {wuxue, s_betterNotes, 2}, {daoju, s_refineStone, 40},
                {daoju, s_ink, 24}});
    });
    SampleGame::stand(game);
    return game;
}

const Sample info("BookInfo", [](Scene&) {
    ObjectId book = 0;
    Game& game = reader(book, {.item = s_classic, .level = 24, .refined = 5});
    // The callback does nothing, but its being there makes the buttons for taking off and changing
    // appear.
    openBook(game, {.id = book, .change = [] {}});
});
const Sample plain("BookInfo plain", [](Scene&) {
    ObjectId book = 0;
    Game& game = reader(book, {.item = s_plain});
    openBook(game, {.id = book});
});
const Sample others("BookInfo of others", [](Scene&) {
    ObjectId book = 0;
    Game& game = reader(book, {.item = s_plain});
    auto lineUp = std::make_shared<Formation>();
    lineUp->heroes = {{.resId = 1, .level = 30}};
    // pos and subpos must match the view below, by which bookOf finds the item. The book that
    // reader adds isn't the one shown.
    lineUp->items = {{{.subpos = 5, .resId = s_classic, .pos = 1, .level = 12, .propsN = 9}}};
    openBook(game, {.lineUp = lineUp, .pos = 1, .subpos = 5});
});
const Sample enhance("BookEnhance", [](Scene&) {
    ObjectId book = 0;
    Game& game = reader(book, {.item = s_classic, .level = 18, .exp = 120});
    openBookStrengthen(game, book);
});
const Sample refine("BookRefine", [](Scene&) {
    ObjectId book = 0;
    Game& game = reader(book, {.item = s_classic, .level = 18, .refined = 5});
    openBookRefine(game, book);
});
const Sample refined("BookRefine done", [](Scene&) {
    ObjectId book = 0;
    Game& game = reader(book, {.item = s_classic, .level = 18, .refined = 40});
    openBookRefine(game, book);
});

}
