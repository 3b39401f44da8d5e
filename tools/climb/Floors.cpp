#include "Floors.h"

#include "Journey.h"

#include "rules/Rules.h"
#include "rules/Strength.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/fight/Fight.h"
#include "server/game/owned/Team.h"
#include "server/game/swordfight/Tower.h"

#include <fstream>

namespace {

constexpr char s_file[] = "content/world/rules/tower_strength.json";

using Fighters = std::vector<Fighter>;

std::vector<Fighters> teamsOf(World& world, int level)
{
    constexpr size_t s_players = 40;
    std::vector<Fighters> teams;
    for (const Person& person : people(world))
        if (person.madeUp && teams.size() < s_players) {
            Role& role = *world.find(person.id);
            train(role, level);
            teams.push_back(fighters(lineUp(role)));
        }
    return teams;
}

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
                worn[i] += double(hero[21 + int(i)]);
                bare[i] += double(alone[21 + int(i)]);
            }
        }
    for (size_t i = 0; i < worn.size(); i++)
        worn[i] /= bare[i];
    return worn;
}

// From the first floor on, with the wounds of each. The number of the last floor that was won.
int climb(Fighters team, const std::vector<PartyStrength>& floors, Dice& dice)
{
    for (int floor = 1; floor <= int(floors.size()); floor++) {
        if (!fight(team, defenders(floor, floors[size_t(floor) - 1]), FIGHT_ROUNDS, dice).isWon())
            return floor - 1;
        std::erase_if(team, [](const Fighter& hero) { return hero.life <= 0; });
        for (Fighter& hero : team) {
            hero.rage = Fighter().rage;
            hero.buffs.clear();
        }
    }
    return int(floors.size());
}

// So that three of five come past the last floor.
PartyStrength weigh(const std::vector<Fighters>& teams, std::vector<PartyStrength> floors, Dice& dice)
{
    const PartyStrength full = worn(teams);
    floors.emplace_back();
    double low = 0.05, high = 3;
    for (int step = 0; step < 10; step++) {
        const double share = std::sqrt(low * high);
        floors.back() = {full[0] * share, full[1] * share, full[2] * std::min(1.0, share)};
        const auto won = std::ranges::count_if(
            teams, [&](const Fighters& team) { return climb(team, floors, dice) == int(floors.size()); });
        (5 * won > 3 * std::ssize(teams) ? low : high) = share;
    }
    return floors.back();
}

}

void weighFloors()
{
    Journey journey(1);
    World& world = journey.players[0]->role().world;
    Dice dice(1);
    std::vector<PartyStrength> floors;
    for (const TowerRules::Party& party : rules<TowerRules>().floors)
        floors.push_back(weigh(teamsOf(world, party.level), floors, dice));

    std::ofstream file(s_file);
    file << "{\n \"about\": \"How many times the life, attack and defence of a hero with nothing on the "
            "tower's "
            "parties have, by floor. Written by climb tower\",\n \"floors\": [";
    const char* between = "\n";
    for (const auto& [life, attack, defence] : floors) {
        char line[64];
        std::snprintf(line, sizeof line, "  [%.3f, %.3f, %.3f]", life, attack, defence);
        file << std::exchange(between, ",\n") << line;
    }
    file << "\n ]\n}\n";

    for (int level = 26; level <= 90; level += 4) {
        std::vector<int> reached;
        for (const Fighters& team : teamsOf(world, level))
            reached.push_back(climb(team, floors, dice));
        std::ranges::sort(reached);
        std::printf("level %d: floor %d, a tenth of them %d, the best %d\n", level,
            reached[reached.size() / 2], reached[reached.size() / 10], reached.back());
    }
}
