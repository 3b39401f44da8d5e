/*
 * Leads from a mission to the place where it is done. goToMission() looks at the property first,
 * for missions that need a certain page, and then at the navigation, which means the chat, a place
 * with a question of its own before it, or a GAME_STATE as it stands.
 */
#include "game/DialyTask/DialyTask.h"

#include "constant/Activities.h"
#include "data/data_missiondefine_missiondefine.h"
#include "game/GameStateManager.h"
#include "game/OpenCheck.h"
#include "game/popups/RewardLayerMgr.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"

namespace {

constexpr int s_chat = 2;  // Home is no place where a mission is done.

void openChat(Game& game, ShadeLayer* popup)
{
    constexpr int place = 113;  // As from home.
    if (popup)
        popup->close();
    RewardLayerMgr::createLayerByType(game, RewardLayerMgrType::chat, *Stage::get().scene(), place, place);
}

void enterGuildHall(Game& game)
{
    constexpr int noGuild = 1200006;
    // The server is asked before the screen changes: only a success of 0 opens the hall, and every
    // other value shows the error for noGuild.
    game.server.send(
        dialyTask::checkBPSignIn(), *Stage::get().scene(),
        [&game](const dialyTask::checkBPSignIn::Reply& reply) {
            if (reply.success != 0)
                return ResMgr::showErr(noGuild);
            ChangeState(game, GAME_STATE::STATE_GUILD_DADIAN);
        },
        [](const Failure& failure) { failure.tip(); });
}

void visitWorldBoss(Game& game)
{
    const auto& events = game.player.m_quickAccessState;
    const auto boss = events.find(QuickAccess::BOSS);
    // A boss that is missing from the map counts as not fighting, the same as any state but 1.
    const bool fights = boss != events.end() && boss->second == 1;
    ChangeState(game, fights ? GAME_STATE::STATE_WORLD_BOSS : GAME_STATE::STATE_WORLD_BOSS_NORMAL);
}

}

void goToMission(Game& game, const data_missiondefine_missiondefine& mission, ShadeLayer* popup)
{
    constexpr int dungeonFight = 1080, mysteryShopBuy = 1171, mysteryShopRefresh = 1172;
    switch (mission.property) {
    case dungeonFight:
        return OpenCheck::runFuncByOpenCheck(OPENCHECK_TYPE::HuoDong_FuBen, game.player,
            [&game] { ChangeState(game, GAME_STATE::STATE_TIAOZHAN, CHALLENGE_TYPE::HUODONG_VIEW); });
    case mysteryShopBuy:
    case mysteryShopRefresh:
        return ChangeState(game, GAME_STATE::STATE_JINGCAI_HUODONG, nbActivityShowType::ShenMi);
    default:
        break;
    }
    // From here on the navigation must be filled, since value() throws on an empty one. TaskPopup
    // shows its button only for missions that have one; the properties handled above don't need
    // it.
    switch (mission.navigation.value()) {
    case s_chat:
        return openChat(game, popup);
    case int(GAME_STATE::STATE_GUILD_DADIAN):
        return enterGuildHall(game);
    case int(GAME_STATE::STATE_WORLD_BOSS_NORMAL):
        return visitWorldBoss(game);
    default:
        ChangeState(game, GAME_STATE(*mission.navigation));
    }
}
