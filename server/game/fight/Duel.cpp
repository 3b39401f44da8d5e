/*
 * Decides who wins between two players' line-ups. When both sides are made up, one throw of the
 * dice weighted by power gives the result and no record is kept; otherwise the fight is played out
 * and its record returned. The dice are those of the attacker's world.
 */
#include "server/game/fight/Duel.h"

#include "rules/HeroRules.h"
#include "rules/Strength.h"
#include "server/game/People.h"
#include "server/game/fight/Fight.h"
#include "server/game/owned/Team.h"

#include <cmath>

namespace {

bool settled(double attacking, double defending, Dice& dice)
{
    constexpr int s_weight = 8;  // With a tenth more power two of three fights are won.
    // Equal power gives 1 / (1 + 1), an even chance; 110 against 100 gives 1 / (1 + 0.47), about
    // 0.68.
    return dice.happens(1 / (1 + std::pow(defending / attacking, s_weight)));
}

void callByName(std::vector<BattleCardEntry>& cards, const std::string& player)
{
    for (BattleCardEntry& card : cards)
        if (HeroRules::isLead(card.id))
            card.name = player;
}

}

Duel duel(Role& attacker, Role& defender)
{
    if (attacker.isMadeUp() && defender.isMadeUp())
        return {.won = settled(
                    double(personOf(attacker).power), double(personOf(defender).power), attacker.world.dice)};
    return duel(attacker, lineUp(attacker), defender, lineUp(defender));
}

Duel duel(Role& attacker, const LineUp& attacking, Role& defender, const LineUp& defending)
{
    if (attacker.isMadeUp() && defender.isMadeUp())
        return {.won = settled(double(powerOf(fighters(attacking))), double(powerOf(fighters(defending))),
                    attacker.world.dice)};
    return shownDuel(attacker, attacking, defender, defending);
}

Duel shownDuel(Role& attacker, const LineUp& attacking, Role& defender, const LineUp& defending)
{
    // A copy, since fight() writes life, rage and buffs back into it.
    std::vector<Fighter> own = fighters(attacking);
    Dice falls(attacker.world.dice.seed());
    Duel fought{.record = fight(own, fighters(defending), FIGHT_ROUNDS, falls)};
    // fight() records the Init event first and leaves its names empty.
    auto& line = fought.record.events.front().init;
    callByName(line.own, attacker.name());
    callByName(line.foes, defender.name());
    fought.won = fought.record.isWon();
    return fought;
}
