/*
 * Feeds heroes to another one, or shows beforehand what that would bring. Both ways go through the
 * same checks and reckon with copies of the hero; he is replaced after the silver is paid and the
 * food is gone.
 */
#include "data/data_card_card.h"
#include "network/messages/card.h"
#include "rules/HeroRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/card/Training.h"

#include <set>

namespace {

constexpr int s_nobodyChosen = 200021;
constexpr size_t s_mostFood = 5;

// Refuses food that isn't free to go or whose card has no lysis, so that a look is refused just as
// the feeding would be.
int64_t expOf(Role& role, ObjectId eaten)
{
    if (!Training::isFree(role, eaten) || !table<data_card_card>()[own<Heroes>(role, eaten).card].lysis)
        refuse(Error::BadMessage);
    return Keeper::of(ITEM_TYPE::xiake)->leaving.worth(role, eaten).food;
}

HeroFed lvUp(Role& role, const getCardQianghuaRes& message)
{
    const std::vector<ObjectId> ids = parted(message.cids);
    // The first id is the eater, and an empty list has none to step over. The set drops doubles,
    // which the sizes then betray: of 7, 9, 9 it keeps one, and 1 + 1 isn't 3.
    const std::set<ObjectId> food(ids.begin() + !ids.empty(), ids.end());
    if (ids.empty() || food.size() + 1 != ids.size() || food.contains(ids[0]) || food.size() > s_mostFood)
        refuse(Error::BadMessage);
    const ObjectId id = ids[0];
    const OwnHero before = own<Heroes>(role, id);
    const int limit = role.get<Profile>().level, star = Training::starOf(before);
    if (HeroRules::isLead(before.card))
        refuse(Error::BadMessage);

    int64_t exp = 0;
    for (const ObjectId eaten : food)
        exp += expOf(role, eaten);
    OwnHero after = before;
    const Experience now{before.level, before.exp}, then = HeroRules::fed(star, now, exp, limit);
    after.level = then.level;
    after.exp = then.exp;
    const auto base = Training::baseOf(role, id, before), next = Training::baseOf(role, id, after);
    HeroFed::Hero shown{
        .resId = before.card, .cls = before.cls, .star = star, .lv = then.level, .exp = then.exp};

    // A look may come without food, and even for a hero at the limit; those two refusals belong to
    // the feeding itself.
    if (message.op == getCardQianghuaRes::Look) {
        shown.curLv = now.level;
        shown.curExp = now.exp;
        shown.base = base;
        shown.add = Training::gain(base, next);
        shown.cost = HeroRules::silverFor(exp);
    } else {
        if (food.empty())
            refuse(s_nobodyChosen);
        if (now.level >= limit)
            refuse(Training::LevelIsPlayers);
        // Paid before the food goes, so a player with too little silver is refused while his
        // heroes are still there.
        pay(role, {.id = Money::silver, .num = int(HeroRules::silverFor(exp))}, Training::TooLittleSilver);
        for (const ObjectId eaten : food)
            Keeper::of(ITEM_TYPE::xiake)->leaving.remove(role, eaten);
        own<Heroes>(role, id) = after;
        shown.curLv = then.level;
        shown.curExp = then.exp;
        shown.base = next;
    }
    // Needs curLv from the branches above: the level he has now after a look, and the new one
    // after a feeding.
    shown.limit = HeroRules::stepExp(star, shown.curLv);
    return {shown, role.get<Purse>().silver};
}

const Handler handler(lvUp);

}
