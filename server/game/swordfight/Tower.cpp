/*
 * Builds the party that holds a floor of the tower. The heroes come from the floor's rules, and
 * their attributes are then multiplied by the floor's three strength factors. The short overload
 * takes those factors from the stored rules, the other from its caller. Floors count from 1.
 */
#include "server/game/swordfight/Tower.h"

#include "rules/Rules.h"
#include "rules/Strength.h"

namespace {

struct TowerStrength {  // Written by tools/climb.
    static constexpr auto section = "tower_strength";
    std::vector<PartyStrength> floors;
    void fields(auto& field) { field("floors", floors); }
};

}

std::vector<Fighter> defenders(int floor, const PartyStrength& strength)
{
    const TowerRules::Party& party = rules<TowerRules>().floors.at(size_t(floor) - 1);
    std::vector<Fighter> defenders;
    // Empty places are skipped but still counted, so the others keep their places.
    for (int place = 1; place <= int(party.heroes.size()); place++) {
        const int card = party.heroes[size_t(place) - 1];
        if (!card)
            continue;
        Fighter& hero = defenders.emplace_back(
            fighter(LineUp::Hero{.card = card, .level = party.level, .cls = party.cls}, place));
        const auto& [life, attack, defence] = strength;
        // One factor serves both defences.
        for (const auto& [attribute, times] : {std::pair(Fighter::Life, life), {Fighter::Attack, attack},
                 {Fighter::Defence, defence}, {Fighter::MagicDefence, defence}})
            hero.attributes[attribute] = int64_t(double(hero[attribute]) * times);
        // Current life is separate from the attribute and must follow it: 1000 times 2.5 starts at
        // 2500.
        hero.life = hero[Fighter::Life];
    }
    return defenders;
}

std::vector<Fighter> defenders(int floor)
{
    return defenders(floor, rules<TowerStrength>().floors.at(size_t(floor) - 1));
}
