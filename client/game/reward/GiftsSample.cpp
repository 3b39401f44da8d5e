/*
 * Registers four samples that each lay one gift popup over the home look. One template serves them
 * all: it takes the popup's type as its parameter, so each instance is a plain function of the
 * scene.
 */
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/popups/RewardLayerMgr.h"
#include "game/scenes/HomeSample.h"

namespace {

template <RewardLayerMgrType list> void open(Scene& scene)
{
    RewardLayerMgr::createLayerByType(showHomeLook(scene), list, scene, 113, 113);
}

const Sample signIn("Gifts for signing in", open<RewardLayerMgrType::dailyLogin>);
const Sample opening("Gifts of the first days", open<RewardLayerMgrType::kaifuReward>);
const Sample levels("Gifts for levels", open<RewardLayerMgrType::levelReward>);
const Sample online("Gift for staying", open<RewardLayerMgrType::onlineReward>);

}
