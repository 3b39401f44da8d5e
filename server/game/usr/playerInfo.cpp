/*
 * Tells a player his own level, power, money, stamina and endurance, together with the red dots.
 * Whatever may still change the role runs first, and the numbers are read after it.
 */
#include "network/messages/usr.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/RedDots.h"
#include "server/game/iap/Recharge.h"

namespace {

PlayerInfo info(Role& role, const getBaseInfo&)
{
    Recharge::credit(role);
    PlayerInfo info;
    RedDot::to(info.dots, role);  // Missions that are found done pay before the money is told.
    const auto& profile = role.get<Profile>();
    const auto& purse = role.get<Purse>();
    info.player = {
        .name = role.name(),
        .silver = purse.silver,
        .gold = purse.gold,
        .level = profile.level,
        .attack = battlePoint(role),
        .vip = profile.vip,
        .exp = {profile.exp, nextLevelExp(role)},
        .resisVal = {role.get<Endurance>().now(), role.get<Endurance>().limit()},
        .physVal = {role.get<Stamina>().now(), role.get<Stamina>().limit()},
    };
    info.hasBuyGold = profile.hasBoughtGold;
    // Comes after info.player is assigned as a whole, which would wipe out anything that had been
    // put in there before.
    Adds<PlayerInfo>::to(info, role);
    return info;
}

const Handler handler(info);

}
