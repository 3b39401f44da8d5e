/*
 * Raises a hero by levels for soul and silver, or only shows what the next level costs and brings.
 * Either way the answer is a preview of the hero as it then stands. Raising goes level by level
 * and previews before each step to see whether it can be paid.
 */
#include "network/messages/card.h"
#include "rules/HeroRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/card/Training.h"

namespace {

constexpr int s_tooLittleSoul = 200022;
constexpr int s_mostLevels = 5;

HeroSoul preview(Role& role, ObjectId id)
{
    const OwnHero& hero = own<Heroes>(role, id);
    const int star = Training::starOf(hero);
    const int64_t needed = HeroRules::soulNeeded(star, {hero.level, hero.exp});
    // The gain is the difference between the hero and this copy, one level higher; the hero itself
    // stays as it is.
    OwnHero next = hero;
    next.level++;
    const auto base = Training::baseOf(role, id, hero);
    return {{.resId = hero.card,
                .cls = hero.cls,
                .star = star,
                .lv = hero.level,
                .base = base,
                .add = Training::gain(base, Training::baseOf(role, id, next)),
                .cost = HeroRules::silverFor(needed),
                .exp = needed,
                .hun = {held(role, Money::heroSoul), needed}},
        role.get<Purse>().silver};
}

void raise(Role& role, OwnHero& hero)
{
    // Taken before the level rises, as expLeft compares the old state with the new level.
    const Experience now{hero.level, hero.exp};
    const int64_t needed = HeroRules::soulNeeded(Training::starOf(hero), now);
    pay(role, {.id = Money::silver, .num = int(HeroRules::silverFor(needed))}, Training::TooLittleSilver);
    pay(role, {.id = Money::heroSoul, .num = int(needed)}, s_tooLittleSoul);
    hero.level++;
    hero.exp = HeroRules::expLeft(Training::starOf(hero), now, hero.level);
}

HeroSoul soulUp(Role& role, const getXiaHunQianghuaRes& message)
{
    OwnHero& hero = own<Heroes>(role, message.id);
    // This holds for a mere preview as well: n must be 1 to 5 even when nothing is raised.
    if (HeroRules::isLead(hero.card) || message.n < 1 || message.n > s_mostLevels)
        refuse(Error::BadMessage);
    if (message.op == getXiaHunQianghuaRes::Raise)
        for (int i = 0; i < message.n; i++) {
            const HeroSoul next = preview(role, message.id);
            const bool isLast = hero.level >= role.get<Profile>().level,
                       isPaid = next.silver >= next.hero.cost && next.hero.hun[0] >= next.hero.hun[1];
            // Only the first level can be refused. With n = 5 and soul for two, two are raised,
            // the third round ends the loop, and the player keeps the two.
            if (i > 0 && (isLast || !isPaid))
                break;  // As many as he can.
            if (isLast)
                refuse(Training::LevelIsPlayers);
            raise(role, hero);
        }
    return preview(role, message.id);
}

const Handler handler(soulUp);

}
