// The war of servers in its selection, as a player in the middle finds it.
#include "game/kuafu/WarSample.h"
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/kuafu/DefenceLog.h"
#include "game/kuafu/WarTeams.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/cross/Champions.h"
#include "server/game/cross/Season.h"

// Puts the sample player into the war at the given time without opening its screen. `change` runs
// last, when the role is trained and entered, so it can already rely on the standings and the
// other players.
Game& enterWar(int weekday, int hour, const std::function<void(Role&)>& change)
{
    SampleGame::waitUntil(weekday, hour);
    Game& game = SampleGame::get([&](Role& role) {
        train(role, 60);
        give(role, {.id = Money::renown, .num = 12860});
        War::enter(role);  // Makes the others, which takes a busy machine longer than clients wait.
        if (change)
            change(role);
    });
    SampleGame::stand(game);
    return game;
}

Game& openWar(int weekday, int hour, const std::function<void(Role&)>& change)
{
    Game& game = enterWar(weekday, hour, change);
    ChangeState(game, GAME_STATE::STATE_KUAFU_MAIN);
    return game;
}

namespace {

// Has up to five others from the middle of the standings attack the player: of 100 entries those
// at 50 to 54. Roles that aren't made up are skipped. The standings need at least nine entries,
// which gives the indexes 4 to 8.
void beAttacked(Role& role)
{
    const auto all = War::standings(role.world);
    for (size_t i = all.size() / 2; i < all.size() / 2 + 5; i++)
        if (Role& other = War::roleOf(role.world, all[i]); other.isMadeUp())
            War::contest(other, {}, role);
}

void haveChampions(Role& role)
{
    const auto all = War::standings(role.world);
    for (int season = 1; season < 3; season++)
        for (int rank = 1; rank <= 3; rank++) {
            // Season 1 takes the entries 1, 2 and 3, season 2 the entries 2, 4 and 6, so the
            // champions differ between the seasons except for one. The standings must have seven
            // entries, and each chosen player a hero, since the first one is written down.
            Role& other = War::roleOf(role.world, all.at(size_t(season * rank)));
            const cross::Player player = War::tell(role, other);
            War::shared<Champions>(role.world)
                .all.push_back({season, rank, player.name, player.serverName, player.guild,
                    cross::Champion::written(player.heroes().front())});
        }
}

const Sample selection("War", [](Scene&) { openWar(3, 12); });
const Sample attacked(
    "War: attacked", [](Scene&) { openDefenceLog(enterWar(3, 12, beAttacked), [] { return true; }); });
// The foe is filled in while the role is being prepared, and is complete when enterWar() returns.
// Taking entry 90 needs standings of at least 91.
const Sample foe("War: a foe", [](Scene&) {
    WarFoe foe;
    Game& game = enterWar(3, 12, [&foe](Role& role) {
        foe.player = War::tell(role, War::roleOf(role.world, War::standings(role.world).at(90)));
    });
    openWarFoe(game, foe, [] {});
});
const Sample past("War: champions", [](Scene&) { openWar(1, 9, haveChampions); });

}
