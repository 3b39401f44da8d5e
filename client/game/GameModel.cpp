#include "game/GameModel.h"

#include "constant/NoticeKey.h"
#include "engine/Clock.h"
#include "engine/Notices.h"
#include "game/Game.h"

void GameModel::updateData(const HeartReply::Times& times)
{
    if (times.serverTime)
        deltaTime = double(*times.serverTime) / 1000 - getLocalTimeInSec();
    if (times.friendActive && *times.friendActive != friendActive) {
        friendActive = *times.friendActive;
        refreshNotice();
    }
    if (times.applyNum) {
        m_game.player.m_guildApplyNum = *times.applyNum;
        Notices::post(NoticeKey::CHECK_GUILD_APPLY_NUM);
        Notices::post(NoticeKey::CHECK_IS_SHOW_APPLY_NOTICE);
    }
}

void GameModel::refreshNotice() const
{
    Notices::post(NoticeKey::UP_FRIEND_ICON_ACT);
}

double GameModel::getLocalTimeInSec()
{
    return std::chrono::duration<double>(Clock::now().time_since_epoch()).count();
}
