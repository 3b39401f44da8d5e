// Torn books as a player at level 44 finds them, and what opens over them.
#include "data/data_item_item.h"
#include "engine/Sample.h"
#include "game/Duobao/DuobaoPopups.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/skill/skill.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/snatch/Pages.h"

namespace {

// enter() gives pages but leaves s_missing out, so the samples about this page can show it as
// lacking.
constexpr int s_missing = 50173, s_book = 5017;

Game& enter()
{
    Game& game = SampleGame::get([](Role& role) {
        train(role, 44);
        // Adds the difference to 24, so the start value doesn't matter: from 30 it adds -6, from
        // 10 it adds 14.
        role.get<Endurance>().add(24 - role.get<Endurance>().now());
        role.get<Snatching>() = {.hasBegun = true, .won = 12};
        // The count is 1 + id % 3, so neighbouring pages differ: 50171 gives 3, and 50172 gives 1.
        // Books thus show up with unequal stacks.
        for (const auto& item : table<data_item_item>())
            if (Pages::bookOf(item.id) && item.id != s_missing)
                give(role, {ITEM_TYPE(item.type), item.id, 1 + item.id % 3});
        give(role, {.id = 4015, .num = 3});
        people(role);  // Makes the others, which takes a busy machine longer than clients wait.
    });
    SampleGame::stand(game);
    return game;
}

const Sample books("Snatching", [](Scene&) { ChangeState(enter(), GAME_STATE::STATE_DUOBAO); });
const Sample missing("Snatching: a page", [](Scene&) { openPage(enter(), s_missing, 0, {}); });
const Sample held("Snatching: a page that is there", [](Scene&) { openPage(enter(), s_missing, 2, {}); });
const Sample shield("Snatching: a shield", [](Scene&) { openShield(enter(), 3); });
const Sample book("Snatching: a book", [](Scene&) { openBookInfo(enter(), s_book); });
const Sample holders("Snatching: holders", [](Scene&) {
    // The popup needs a list of holders, so it opens from the server's reply; a failure leaves the
    // entered scene with a tip.
    Game& game = enter();
    game.server.send(
        Duobao::getSnatchList{std::to_string(s_missing)}, *Stage::get().scene(),
        [&game](const Duobao::Holders& all) { openHolders(game, s_missing, {}, all); },
        [](const Failure& failure) { failure.tip(); });
});

// With the page, four tries are made and the fourth, i = 3, finds things[3], which is s_missing;
// that agrees with lastTry = 4. In vain, ten are made, and those at i = 3 and i = 7 stay without a
// find, so the page doesn't turn up.
void tried(bool hasPage)
{
    Duobao::TenTries all{.endurance = 4, .hasPage = hasPage, .lastTry = hasPage ? 4 : 0, .level = 44};
    const RewardTriple things[]{{ITEM_TYPE::daoju, 2, 2200}, {ITEM_TYPE::cailiao, 4012, 3},
        {ITEM_TYPE::daoju, 4016, 1}, {ITEM_TYPE::waigong_suipian, s_missing, 1}};
    for (int i = 0; i < (hasPage ? 4 : 10); i++) {
        auto& one = all.tries.emplace_back();
        one.coins = {{.id = 2, .num = 880}, {.id = 6, .num = 42}, {.id = 4, .num = -2}};
        if (hasPage || i % 4 != 3)
            one.found = things[i % 4];
    }
    openTenTries(enter(), s_missing, all, [](bool) {});
}
const Sample ten("Snatching: ten tries", [](Scene&) { tried(true); });
const Sample inVain("Snatching: ten tries in vain", [](Scene&) { tried(false); });

}
