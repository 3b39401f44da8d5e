#include "Weighing.h"

#include "Beginners.h"
#include "Floors.h"
#include "Journey.h"
#include "Teams.h"

#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "data/data_npc_npc.h"
#include "engine/Files.h"
#include "rules/Enemies.h"
#include "server/game/fight/Fight.h"

#include <fstream>
#include <sstream>

namespace {

constexpr int s_prologue = 1101;
constexpr char s_file[] = "content/world/weights.json";

struct Weight {
    double life = 1, attack = 1;
};

Fighters weighed(Fighters foes, const Weight& weight)
{
    for (Fighter& foe : foes) {
        for (const auto& [attribute, times] :
            {std::pair(Fighter::Life, weight.life), {Fighter::Attack, weight.attack}})
            foe.attributes[attribute] = std::llround(double(foe.attributes[attribute]) * times);
        foe.life = foe[Fighter::Life];
    }
    return foes;
}

// So many of a hundred players should win a stage when they have the foes' level: the beginning is easy.
// Whoever grows slowly, later, is held by stars, of which he may choose, and not by the one stage that is
// next; but a field's boss remains a fight.
double wanted(double level, bool isBoss)
{
    constexpr double s_late = 50;
    const double share = std::max(
        std::clamp(0.95 - 0.05 * (level - 4), 0.6, 0.95), std::min(0.9, 0.6 + 0.012 * (level - 20)));
    return std::min(0.95, share + (!isBoss ? 0 : level < s_late ? 0.05 : -0.05));
}

// The level of the players for whom a stage is weighed.
std::map<int, double> arrivals()
{
    std::ifstream file("content/world/stages.tsv");
    const auto cells = [&file] {
        std::vector<std::string> cells;
        std::string line;
        std::getline(file, line);
        for (std::istringstream rest(line); std::getline(rest, line, '\t');)
            cells.push_back(line);
        return cells;
    };
    const auto names = cells();
    const auto column = size_t(std::ranges::find(names, "arrival") - names.begin());
    std::map<int, double> levels;
    for (auto row = cells(); !row.empty(); row = cells())
        levels[std::stoi(row[0])] = std::stod(row.at(column));
    return levels;
}

struct Contest {
    std::vector<int> ids;  // In the table of weights; all have the same.
    std::vector<Fighters> waves;
    double share = 0;  // Of the players who shall win it,
    double rounds = 0;  // and how long a wave shall take.
    std::function<const Fighters&(Dice&)> player;  // Who tries.
    bool isStage = false;
    double level = 0;  // Of the players, about.
    std::vector<Fighters> beginners = {};  // They come so: each of them shall win it, too.
};

struct Length {  // Of the fights of some.
    double rounds = 0;
    int fights = 0;
    double usual() const { return fights ? rounds / fights : 0; }
};

// Their attack decides whether they are beaten, their life how long it takes whoever is slower.
Weight weightFor(const Contest& contest)
{
    Dice dice{uint32_t(contest.ids[0])};
    Weight weight;
    constexpr int passes = 4;
    for (int pass = 1; pass <= passes; pass++) {
        const bool isLast = pass == passes;  // Late in the game a hair's breadth costs a player days.
        double low = isLast ? 0.7 * weight.attack : 0.1, high = isLast ? 1.4 * weight.attack : 10;
        Length players, beginners;
        for (int step = 0; step < 8; step++) {
            const int fights = isLast ? 120 : 20;
            weight.attack = std::sqrt(low * high);
            std::vector<Fighters> waves;
            for (const Fighters& foes : contest.waves)
                waves.push_back(weighed(foes, weight));
            const auto wins = [&](const Fighters& own, Length& length) {
                const Outcome outcome
                    = contest.isStage ? tryStage(own, waves[0], dice) : tryDungeon(own, waves, dice);
                if (step > 3) {
                    length.rounds += outcome.rounds;
                    length.fights++;
                }
                return outcome.won;
            };
            const auto isWonBy = [&](const Fighters& beginner) {  // Others are worse off with their recruits.
                constexpr int s_tries = 20, s_enough = 17;
                int won = 0;
                for (int i = 0; i < s_tries; i++)
                    won += wins(beginner, beginners);
                return won >= s_enough;
            };
            int won = 0;
            for (int i = 0; i < fights; i++)
                won += wins(contest.player(dice), players);
            const bool isFair
                = won > contest.share * fights && std::ranges::all_of(contest.beginners, isWonBy);
            (isFair ? low : high) = weight.attack;
        }
        if (!isLast)
            weight.life
                *= std::clamp(contest.rounds / std::max(players.usual(), beginners.usual()), 0.4, 2.0);
    }
    return weight;
}

std::vector<Contest> contests(const Teams& teams)
{
    std::vector<Contest> all;
    const auto levelOf = [](int lineUp) { return table<data_npc_npc>()[lineUp].level; };
    const auto atLevel = [&teams](double level) {
        return [&teams, level](Dice& dice) -> const Fighters& { return teams.at(level, dice); };
    };
    const auto withPower = [&teams](double power) {
        return [&teams, power](Dice& dice) -> const Fighters& { return teams.with(power, dice); };
    };
    const std::map<int, double> arrivals = ::arrivals();
    std::map<int, std::vector<Fighters>> beginners = beginnersTeams();
    for (const auto& stage : table<data_battle_battle>()) {
        const double level = arrivals.at(stage.id);
        if (stage.field != s_prologue)  // By hand: nobody has a team there.
            all.push_back({{stage.id}, {enemies(stage.npc1, 1)}, wanted(level, stage.type == 3),
                (stage.type == 3 ? 8 : 5) + level / 45, atLevel(level), true, level, beginners[stage.id]});
    }
    int together = 0, opened = 0;  // Elites of one level.
    for (const Prize& prize : prizes()) {
        Contest contest{
            .ids = prize.lineUps, .share = 0.7, .rounds = 5.5, .level = levelOf(prize.lineUps.back())};
        for (const int lineUp : prize.lineUps)
            contest.waves.push_back(enemies(lineUp));
        if (prize.power)  // Recommended to the players.
            contest.share = 0.8;
        if (prize.isFirst)
            contest.share = 0.92;
        if (prize.after) {  // Some open at once: one after the other is a little harder.
            constexpr double s_apart = 0.6;
            together = std::exchange(opened, prize.level) == prize.level ? together + 1 : 0;
            contest.level = std::min(contest.level, prize.level + s_apart * together);
        }
        contest.player
            = prize.power ? std::function(withPower(prize.power)) : std::function(atLevel(contest.level));
        all.push_back(std::move(contest));
    }
    return all;
}

void weigh(const std::vector<Contest>& all)
{
    const Json before = Json::parse(Files::readFile(s_file).value_or("{}")).value();
    std::vector<Weight> found(all.size());
    onAllCores(int(all.size()), [&](int i) { found[size_t(i)] = weightFor(all[size_t(i)]); });
    std::map<int, Weight> weights;
    for (const auto& [id, old] : before.members())
        weights[std::stoi(std::string(id))] = {old[0].number(1), old[1].number(1)};
    for (size_t i = 0; i < all.size(); i++)
        for (const int id : all[i].ids) {
            const Json& old = before[std::to_string(id)];
            weights[id] = {found[i].life * old[0].number(1), found[i].attack * old[1].number(1)};
        }
    for (const auto& field :
        table<data_field_field>()) {  // For whoever stands there outside of the campaign.
        Weight mean{0, 0};
        for (const int stage : field.arr_battle) {
            const Json& old = before[std::to_string(stage)];  // Of the first field.
            const Weight& weight
                = weights.try_emplace(stage, old[0].number(1), old[1].number(1)).first->second;
            mean.life += weight.life / double(field.arr_battle.size());
            mean.attack += weight.attack / double(field.arr_battle.size());
        }
        weights[field.id] = mean;
        std::printf("%d %s: life %.2f, attack %.2f\n", field.id, field.name.c_str(), mean.life, mean.attack);
    }

    std::ofstream file(s_file);
    const char* between = "{\n";
    for (const auto& [id, weight] : weights) {
        char line[64];
        std::snprintf(line, sizeof line, "  \"%d\": [%.3f, %.3f]", id, weight.life, weight.attack);
        file << std::exchange(between, ",\n") << line;
    }
    file << "\n}\n";
}

}

void weighAll(int fromLevel)
{
    const Teams teams;
    std::vector<Contest> all = contests(teams);
    std::erase_if(all, [&](const Contest& contest) { return contest.level < fromLevel; });
    weigh(all);
    if (!fromLevel)
        weighFloors(teams);
}

void weighFirst()
{
    constexpr int s_days = 14;
    const Teams teams(s_days);
    std::vector<Contest> all = contests(teams);
    std::erase_if(all, [](const Contest& contest) { return contest.beginners.empty(); });
    weigh(all);
}
