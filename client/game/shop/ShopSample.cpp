// The shop as a player at level 42 finds it, and what its draws bring.
#include "data/data_card_card.h"
#include "engine/Sample.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/shop/RecruitPopups.h"
#include "game/shop/shop.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

namespace {

// Gives the samples below one common role, with enough gold, silver and items for the pages to
// have something to show.
Game& game()
{
    Game& game = SampleGame::get([](Role& role) {
        role.get<Profile>().level = 42;
        role.get<Profile>().vip = 6;
        role.get<Purse>() = {.gold = 12860, .silver = 986400};
        give(role, {ITEM_TYPE::daoju, 4016, 12});
    });
    SampleGame::stand(game);
    return game;
}

const Sample recruiting("Shop", [](Scene&) { setState(game(), GAME_STATE::STATE_SHOP); });
// The true is the message that the shop's StateScreen reads to open with the items.
const Sample items("Shop items", [](Scene&) { setState(game(), GAME_STATE::STATE_SHOP, true); });
// Nothing is free, 6 draws are left until the sure one, and the choice leads to an empty callback.
const Sample choice("RecruitChoice", [](Scene&) {
    Game& player = game();
    openRecruitChoice(player, false, 6, *Stage::get().scene(), [](int) {});
});
const Sample preview("HeroPreview", [](Scene&) { openHeroPreview(game()); });

// One hero opens the single card. The callback again is given an empty body, since the button
// calls it unchecked and an unset std::function would throw.
const Sample five("Recruited", [](Scene&) {
    openRecruited(
        game(), {.kind = Recruiting::Great, .heroes = {{155}}, .untilSure = 5, .again = [](int) {}});
});
// No kind is named, so the default of Recruited applies.
const Sample one("Recruited for a token",
    [](Scene&) { openRecruited(game(), {.heroes = {{639}}, .again = [](int) {}, .tokens = 11}); });
// The 12 points also bring up the low tip, and the three scores fill their labels in this order.
const Sample limited("Recruited limited", [](Scene&) {
    openRecruited(game(),
        {.kind = Recruiting::Limited,
            .heroes = {{457}},
            .again = [](int) {},
            .points = 12,
            .scores = {"10", "12450", "千名以外"}});
});
// More than one hero makes openRecruited choose the dealt cards.
const Sample ten("Recruited ten", [](Scene&) {
    Recruited result{.kind = Recruiting::Great, .untilSure = 9, .again = [](int) {}};
    for (const int hero : {457, 408, 155, 505, 451, 217, 402, 510, 403, 462})
        result.heroes.push_back({hero});
    openRecruited(game(), result);
});

}
