/*
 * Finds out how strong the defenders of each tower floor have to be, and writes the result as
 * JSON. The floors are weighed from the bottom up, since a party reaches a floor with the wounds
 * from those below. For each, weigh() narrows down a share of what the players' teams have, and
 * climb() plays the whole way up for every try. climbedBy() uses the same climb with the floors as
 * the game has them.
 */
#include "Floors.h"

#include "rules/Rules.h"
#include "rules/Strength.h"
#include "server/game/fight/Fight.h"
#include "server/game/swordfight/Tower.h"

#include <fstream>

namespace {

constexpr char s_file[] = "content/world/rules/tower_strength.json";

// How much more than with nothing on.
PartyStrength worn(const std::vector<Fighters>& teams)
{
    PartyStrength worn{};
    std::array<double, 3> bare{};
    for (const Fighters& team : teams)
        for (const Fighter& hero : team) {
            const Fighter alone
                = fighter(LineUp::Hero{.card = hero.card, .level = hero.level, .cls = hero.cls}, hero.place);
            for (size_t i = 0; i < worn.size(); i++) {
                // Sums first and divides later, so strong heroes weigh more: 300 and 500 over a
                // bare 100 and 300 give 800 / 400 = 2.
                worn[i] += double(hero[21 + int(i)]);
                bare[i] += double(alone[21 + int(i)]);
            }
        }
    for (size_t i = 0; i < worn.size(); i++)
        worn[i] /= bare[i];
    return worn;
}

// From the first floor on, with the wounds of each. The number of the last floor that was won.
int climb(Fighters team, int floors, const std::function<Fighters(int floor)>& partyOf, Dice& dice)
{
    for (int floor = 1; floor <= floors; floor++) {
        if (!fight(team, partyOf(floor), FIGHT_ROUNDS, dice).isWon())
            return floor - 1;
        // The fallen are gone for the rest of the climb and lost life stays lost, but rage and
        // buffs start afresh on each floor. The team is a copy, so the caller's stays whole.
        std::erase_if(team, [](const Fighter& hero) { return hero.life <= 0; });
        for (Fighter& hero : team) {
            hero.rage = Fighter().rage;
            hero.buffs.clear();
        }
    }
    return floors;
}

// So that three of five come past the last floor.
PartyStrength weigh(const std::vector<Fighters>& teams, std::vector<PartyStrength> floors, Dice& dice)
{
    const PartyStrength full = worn(teams);
    // Adds a place for the floor being weighed to this copy of the list. Those below keep the
    // strengths found before.
    floors.emplace_back();
    double low = 0.05, high = 3;
    for (int step = 0; step < 10; step++) {
        // The middle is taken by ratio and not by difference, at first sqrt(0.05 * 3), about 0.39.
        // Ten steps bring the bounds to within half a percent of each other.
        const double share = std::sqrt(low * high);
        // Defence never goes above that of the players' teams: a share of 1.5 raises only life and
        // attack.
        floors.back() = {full[0] * share, full[1] * share, full[2] * std::min(1.0, share)};
        constexpr int s_tries = 6;
        const int count = int(floors.size());
        const auto partyOf = [&](int floor) { return defenders(floor, floors[size_t(floor) - 1]); };
        int won = 0;
        for (int i = 0; i < s_tries * int(teams.size()); i++)
            won += climb(teams[size_t(i) % teams.size()], count, partyOf, dice) == count;
        (5 * won > 3 * s_tries * int(teams.size()) ? low : high) = share;
    }
    return floors.back();
}

}

void weighFloors(const Teams& teams)
{
    // A fixed seed, so that the same teams and rules give the same dice again.
    Dice dice(1);
    std::vector<PartyStrength> floors;
    for (const TowerRules::Party& party : rules<TowerRules>().floors)
        floors.push_back(weigh(teams.of(party.level), floors, dice));

    std::ofstream file(s_file);
    file << "{\n \"about\": \"How many times the life, attack and defence of a hero with nothing on the "
            "tower's "
            "parties have, by floor. Written by climb tower\",\n \"floors\": [";
    const char* between = "\n";
    for (const auto& [life, attack, defence] : floors) {
        char line[64];
        std::snprintf(line, sizeof line, "  [%.3f, %.3f, %.3f]", life, attack, defence);
        // The first line gets a bare line break before it and each later one a comma as well, as
        // JSON allows none after the last.
        file << std::exchange(between, ",\n") << line;
    }
    file << "\n ]\n}\n";
}

int climbedBy(const Fighters& team, Dice& dice)
{
    return climb(
        team, int(rules<TowerRules>().floors.size()), [](int floor) { return defenders(floor); }, dice);
}
