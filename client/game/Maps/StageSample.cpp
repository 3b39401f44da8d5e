/*
 * Shows the stage's window in three states: with two grades won, resting from a sweep, and with a
 * sweep's result. The first two prepare a role, ask for the stage's field and open the window when
 * the answer is there; the third builds its reply by hand.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/Maps/LianzhanLayer.h"
#include "game/Maps/Maps.h"
#include "game/SampleGame.h"
#include "game/owned/MapModel.h"
#include "server/game/Player.h"
#include "server/game/battle/Campaign.h"

namespace {

constexpr int s_stage = 130506;

// The stage's grades up to this one were won.
void open(int best, bool rests = false)
{
    Game& game = SampleGame::get([=](Role& role) {
        role.get<Profile>().level = 42;
        auto& campaign = role.get<Campaign>();
        campaign.furthest = s_stage + 1;
        campaign.grades[s_stage] = best;
        if (rests) {
            // From vip 1 on no rest would be needed, so the sample has to set 0.
            role.get<Profile>().vip = 0;
            restFromSweep(role);
        }
    });
    game.get<MapModel>();  // Hears the answer.
    SampleGame::stand(game);
    game.server.send(
        getSubLevelList{s_stage / 100}, game, [&game](const FieldReply&) { openStage(game, s_stage); },
        [](const Failure&) {});
}

const Sample stage("Stage", [](Scene&) { open(2); });
const Sample resting("Stage: resting from a sweep", [](Scene&) { open(1, true); });
const Sample sweep("Stage: swept", [](Scene& scene) {
    const std::vector<RewardTriple> coins{
        {.id = 2, .num = 1788}, {.id = 7, .num = 3336}, {.id = 6, .num = 438}};
    const std::vector<RewardTriple> things{{ITEM_TYPE::daoju, 4012, 2}, {ITEM_TYPE::zhuangbei, 1201},
        {ITEM_TYPE::canhun, 405}, {ITEM_TYPE::daoju, 4016}};
    SweepReply reply;
    // The numbers of things per fight, with 0 and all four among them, so that rows of different
    // length are seen.
    for (const size_t count : {2, 0, 4, 1, 3}) {
        reply.rewards.push_back(coins);
        reply.rewards.back().insert(reply.rewards.back().end(), things.begin(), things.begin() + long(count));
        // Counts the fight and raises the experience by 438 with each one, as much as the third
        // coin gives.
        reply.levels.push_back({42, 4000 + 438 * ++reply.fights, 20000});
    }
    scene.add<LianzhanLayer>(SampleGame::get(), "6-焚档小吏", reply);
});

}
