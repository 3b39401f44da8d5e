/*
 * Lets random line-ups fight each other and the campaign, and turns the share of wins behind each
 * rage skill into that skill's power in a JSON file. weighHeroes goes through six pairs of level
 * and pool. For each, fightOut asks evenStages which stages are neither a gift nor hopeless, then
 * tallies wins by card. The shares gather by skill over the six pairs, and their mean shifts the
 * power read from the file, so a run carries on from what the last one wrote.
 */
#include "Heroes.h"

#include "Journey.h"
#include "Kinds.h"

#include "data/data_battle_battle.h"
#include "data/data_battleskill_battleskill.h"
#include "data/data_card_card.h"
#include "engine/Files.h"
#include "rules/Enemies.h"
#include "rules/Strength.h"
#include "server/game/fight/Fight.h"

#include <fstream>
#include <iostream>
#include <mutex>

namespace {

constexpr char s_file[] = "content/world/rages.json";

struct Fights {
    int all = 0, won = 0;
    void add(bool isWon)
    {
        all++;
        won += isWon;
    }
    // The divisor is at least 1, so an empty tally gives 0 instead of a division by zero.
    double share() const { return double(won) / std::max(1, all); }
};
struct Fared {
    Fights players, stages;
};

// Stages that such line-ups sometimes win.
std::vector<int> evenStages(const LineUp& team, const Pool& pool)
{
    constexpr int s_tries = 30;
    const auto& stages = table<data_battle_battle>();
    std::vector<int> won(size_t(stages.end() - stages.begin()));
    onAllCores(int(won.size()), [&](int i) {
        // Seeded by the stage, not by the core, and each stage writes its own slot of won, so no
        // lock is needed.
        Dice dice{uint32_t(i)};
        for (int k = 0; k < s_tries; k++) {
            auto own = fighters(manned(team, kinds()[size_t(k) % kinds().size()], pool, dice));
            won[size_t(i)] += fight(own, enemies(stages.begin()[i].npc1, 1), FIGHT_ROUNDS, dice).isWon();
        }
    });
    std::vector<int> even;
    for (size_t i = 0; i < won.size(); i++)
        if (won[i] > s_tries / 4 && won[i] < 3 * s_tries / 4)
            even.push_back(stages.begin()[i].npc1);
    return even;
}

// Mixed line-ups, all with equal things, against each other and in the campaign.
std::map<int, Fared> fightOut(const LineUp& team, const Pool& pool)
{
    constexpr int s_parts = 64, s_fights = 1500;
    // Cuts off the last entry, so the kind with supporters alone has to stay last in kinds().
    const auto usual = kinds().first(kinds().size() - 1);  // Few stand there with supporters alone.
    const std::vector<int> stages = evenStages(team, pool);
    std::map<int, Fared> heroes;
    std::mutex mutex;
    onAllCores(s_parts, [&](int part) {
        Dice dice{uint32_t(part)};
        const auto some = [&] {
            return fighters(manned(team, usual[size_t(dice.below(int(usual.size())))], pool, dice));
        };
        std::map<int, Fared> mine;
        for (int i = 0; i < s_fights; i++) {
            auto own = some(), others = some(), third = some();
            // The sides take turns at going first. In even rounds own comes second, and wins
            // whenever the first side doesn't.
            const bool isWon = i % 2 ? fight(own, others, FIGHT_ROUNDS, dice).isWon()
                                     : !fight(others, own, FIGHT_ROUNDS, dice).isWon();
            for (const auto& [side, won] : {std::pair(&own, isWon), {&others, !isWon}})
                for (const Fighter& hero : *side)
                    mine[hero.card].players.add(won);
            if (stages.empty())
                continue;
            const bool hasWon
                = fight(third, enemies(stages[size_t(dice.below(int(stages.size())))], 1), FIGHT_ROUNDS, dice)
                      .isWon();
            for (const Fighter& hero : third)
                mine[hero.card].stages.add(hasWon);
        }
        // Each part counts in its own map and merges once at the end, so the cores hardly wait for
        // each other.
        const std::lock_guard lock(mutex);
        for (const auto& [card, fared] : mine)
            for (const auto& [all, some] :
                {std::pair(&heroes[card].players, &fared.players), {&heroes[card].stages, &fared.stages}}) {
                all->all += some->all;
                all->won += some->won;
            }
    });
    return heroes;
}

// Of those who do the same: somebody has to heal.
double usualInStages(const std::map<int, Fared>& heroes, int job)
{
    Fights sum;
    for (const auto& [id, fared] : heroes)
        if (table<data_card_card>()[id].job == job) {
            sum.all += fared.stages.all;
            sum.won += fared.stages.won;
        }
    return sum.share();
}

}

void weighHeroes()
{
    std::map<int, std::vector<double>> shares;  // By skill.
    Journey journey(1);
    Role& role = journey.players[0]->role();
    Pool masters;
    for (const auto& card : table<data_card_card>())
        if (card.id > 100 && card.id < 200)
            masters.push_back(&card);
    for (const auto& [level, pool] : {std::pair(20, heroesOf(4)), {35, heroesOf(4)}, {45, heroesOf(5)},
             {75, heroesOf(5)}, {60, masters}, {85, masters}}) {
        const std::map<int, Fared> heroes = fightOut(typical(role, level), pool);
        for (const auto& [id, fared] : heroes) {
            const auto& card = table<data_card_card>()[id];
            const auto& rage = table<data_battleskill_battleskill>()[card.angerSkill[0]];
            const double more = fared.stages.share() - usualInStages(heroes, card.job);
            std::printf("%d %3.0f %% %+4.0f %% %d %s %s: %s\n", level, 100 * fared.players.share(),
                100 * more, id, card.name.c_str(), rage.name.c_str(), rage.desc.c_str());
            // Half of his lead in the campaign is added: 55 % against players and 10 points above
            // his job give 0.60. Cards 1 and 2 are printed but set no power.
            if (id > 2)
                shares[rage.id].push_back(fared.players.share() + more / 2);
        }
    }

    constexpr double s_step = 2.5, s_least = 0.6, s_most = 1.7;  // Beyond, a skill would no longer be itself.
    const Json before = Json::parse(Files::readFile(s_file).value_or("{}")).value();
    // Opening empties the file, so the old powers must be parsed before this. Only skills that are
    // in shares get written back.
    std::ofstream file(s_file);
    const char* between = "{\n";
    for (const auto& [id, some] : shares) {
        double mean = 0;
        for (const double share : some)
            mean += share / double(some.size());
        // A mean of 0.5 keeps the power; 0.6 multiplies it by exp(-0.25), about 0.78, and 0.4 by
        // about 1.28. A skill that the file lacks starts at 1.
        const double power = std::clamp(
            before[std::to_string(id)].number(1) * std::exp(s_step * (0.5 - mean)), s_least, s_most);
        char line[64];
        std::snprintf(line, sizeof line, "  \"%d\": %.3f", id, power);
        file << std::exchange(between, ",\n") << line;
    }
    file << "\n}\n";
}
