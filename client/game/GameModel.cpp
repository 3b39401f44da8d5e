#include "game/GameModel.h"

#include "constant/NoticeKey.h"
#include "engine/Clock.h"
#include "engine/Notices.h"
#include "game/Game.h"
#include "network/messages/union/members.h"
#include "utility/Leap.h"

void GameModel::updateData(const HeartReply::Times& times, double asked)
{
    // An answer that was under way for longer, as while a device slept, may be of any moment since.
    constexpr double s_longestWay = 60;
    const double onItsWay = Clock::steady() - asked;
    if (times.serverTime && onItsWay < s_longestWay) {
        const double earliest = double(*times.serverTime) / 1000, latest = earliest + onItsWay;
        followLeap(latest, onItsWay);
        // Somewhere between these two it is now. Who took the one or the other at its word would be wrong by
        // as much as a slow line takes, and windows would ask for a new day before it begins.
        deltaTime = std::clamp(getServerTimeInSec(), earliest, latest) - getLocalTimeInSec();
    }
    if (times.friendActive && *times.friendActive != friendActive) {
        friendActive = *times.friendActive;
        refreshNotice();
    }
    if (times.applyNum) {
        if (std::exchange(m_game.player.m_guildApplyNum, *times.applyNum) != *times.applyNum)
            outdated.emit(typeid(Guild::showApplyList));
        Notices::post(NoticeKey::CHECK_GUILD_APPLY_NUM);
        Notices::post(NoticeKey::CHECK_IS_SHOW_APPLY_NOTICE);
    }
}

// Its time runs ahead when developers want it to, and while this device sleeps.
void GameModel::followLeap(double serverTime, double onItsWay)
{
    constexpr double s_unnoticed = 5;
    const double leap = serverTime - m_told - (Clock::steady() - m_toldAt);
    if (m_told > 0 && leap > s_unnoticed + onItsWay)
        leapAhead(leap);
    m_told = serverTime;
    m_toldAt = Clock::steady();
}

void GameModel::refreshNotice() const
{
    Notices::post(NoticeKey::UP_FRIEND_ICON_ACT);
}

double GameModel::getLocalTimeInSec()
{
    return std::chrono::duration<double>(Clock::now().time_since_epoch()).count();
}
