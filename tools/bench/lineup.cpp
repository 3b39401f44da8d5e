// The line-up of somebody with the fullest bags: from the press at home to its first picture, and from one
// hero to the next. They are set beside the time that a player doesn't notice.
#include "Bench.h"
#include "Show.h"

#include "data/Shelf.h"
#include "engine/Visitor.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

void fillAll(Role& role)
{
    using enum ITEM_TYPE;
    role.get<Profile>().level = 60;
    give(role,
        {{xiake, 101, 50}, {xiake, 501, 50}, {zhuangbei, 1415, 100}, {zhuangbei, 1402, 100},
            {wuxue, 5106, 200}, {zhenqi, 6004, 200}, {chongwu, 10001, 60}});
    auto& team = role.get<Team>();
    if (team.heroes() == 1)
        team.places.push_back({.hero = role.get<Heroes>().all.rbegin()->first, .board = 2});
}

const Bench lineUp("line-up", [] {
    Show show;
    Game& game = SampleGame::get(fillAll);
    Tables::loadAll();  // As the client has done since its start.
    setState(game, GAME_STATE::STATE_MAIN_MENU);
    Visitor player(show.stage);
    show.rest(2s);  // He looks around at home.
    const auto isOpen = [&] { return player.sees("@FormArrange"); };
    const double opened = show.wait([&] { setState(game, GAME_STATE::STATE_ZHENRONG); }, isOpen);
    printRow("the line-up opens with the fullest bags", 200, opened, "ms", 1);
    player.pass(1s);
    constexpr Vec2 secondHead{172, 830};
    const double turned
        = show.wait([&] { player.tap(secondHead); }, [&] { return player.sees("@genghuan"); });
    printRow("    another hero is shown", 50, turned, "ms", 1);
});

}
