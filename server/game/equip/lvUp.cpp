/*
 * Raises the level of a piece for silver, in one step or, when asked, in many. Each step has its
 * own price by the level reached so far and may by luck bring more than one level. The reply lists
 * the steps, so the client can show them one by one.
 */
#include "network/messages/equip.h"
#include "rules/EquipmentRules.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/fmt/Places.h"
#include "server/game/owned/Owned.h"

namespace {

constexpr int s_atItsLimit = 500009;

struct Luck {
    static constexpr auto section = "strengthening";
    double chance = 0;
    int most = 1;  // Levels.

    void fields(auto& field)
    {
        field("luck", chance);
        field("most_levels", most);
    }
};

int blow(Dice& dice)
{
    const auto& luck = rules<Luck>();
    // With most at 3, luck gives 2 or 3 levels, otherwise 1. Most has to be at least 2 wherever
    // chance is above 0.
    return dice.happens(luck.chance) ? 2 + dice.below(luck.most - 1) : 1;
}

Strengthened strengthen(Role& role, const sendEquipQianghuaRes& message)
{
    needOpen(role, OPENCHECK_TYPE::ZhuangBei_QiangHua);
    OwnEquipment& piece = own<Equipments>(role, message.id);
    const auto& profile = role.get<Profile>();
    const auto& purse = role.get<Purse>();
    int limit = EquipmentRules::levelLimit(profile.level);
    if (piece.level >= limit)
        refuse(s_atItsLimit);
    // Lowers the limit for this request only; the player's own limit still caps it.
    if (message.auto_)
        limit = std::min(limit, piece.level + EquipmentRules::mostAtOnce(profile.vip));

    Strengthened result;
    do {
        const int64_t price = EquipmentRules::stepSilver(piece.item, piece.level);
        // Only later steps end quietly for want of silver. The first goes to pay, which has to
        // refuse it. The purse is a reference and shows what is left after each step.
        if (!result.steps.empty() && purse.silver < price)
            break;
        pay(role, {.id = Money::silver, .num = int(price)});
        // Luck can't lift a piece over the limit: at 39 of 40, a blow of 3 gives 1.
        const int levels = std::min(blow(role.world.dice), limit - piece.level);
        piece.level += levels;
        result.steps.push_back({levels, price});
    } while (message.auto_ && piece.level < limit);

    count(role, Deed::Strengthen, int64_t(result.steps.size()));
    result.level = piece.level;
    result.silver = purse.silver;
    result.price = EquipmentRules::salePrice(piece.item, piece.level);
    return result;
}

const Handler handler(strengthen);

}
