/*
 * Samples that lay the daily missions over the home look, once as they come and once after a long
 * day's deeds have been counted for the role.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/popups/RewardLayerMgr.h"
#include "game/scenes/HomeSample.h"
#include "server/game/Deeds.h"

namespace {

void open(Scene& scene)
{
    RewardLayerMgr::createLayerByType(showHomeLook(scene), RewardLayerMgrType::dailyTask, scene, 113, 113);
}

const Sample begun("Missions", open);
const Sample busy("Missions of a long day", [](Scene& scene) {
    SampleGame::get([](Role& role) {
        // The first entry is spelled out as a pair, because the type of the braced ones is deduced
        // from it.
        for (const auto& [deed, times] : {std::pair(Deed::Login, 1), {Deed::CampaignFight, 25},
                 {Deed::EliteFight, 2}, {Deed::ArenaFight, 1}, {Deed::Strengthen, 12}, {Deed::Recruit, 60},
                 {Deed::DungeonFight, 2}, {Deed::OrbCollected, 4}})
            count(role, deed, times);
    });
    open(scene);
});

}
