#include "Weighing.h"

#include "Floors.h"
#include "Journey.h"
#include "Teams.h"

#include "data/data_battle_battle.h"
#include "data/data_battleskill_battleskill.h"
#include "data/data_card_card.h"
#include "data/data_field_field.h"
#include "data/data_npc_npc.h"
#include "engine/Files.h"
#include "rules/Enemies.h"
#include "rules/Strength.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/fight/Fight.h"
#include "server/game/owned/Team.h"

#include <fstream>
#include <iostream>
#include <mutex>
#include <numeric>

namespace {

constexpr int s_prologue = 1101;
constexpr char s_file[] = "content/world/weights.json";

struct Weight {
    double life = 1, attack = 1;
};

Fighters weighed(Fighters foes, const Weight& weight)
{
    for (Fighter& foe : foes) {
        for (const auto& [attribute, times] : {std::pair(21, weight.life), {22, weight.attack}})
            foe.attributes[attribute] = std::llround(double(foe.attributes[attribute]) * times);
        foe.life = foe[21];
    }
    return foes;
}

// So many of a hundred players should win a stage when they have the foes' level: the beginning is easy.
// Whoever grows slowly, later, is held by stars, of which he may choose, and not by the one stage that is
// next.
double wanted(double level)
{
    return std::max(
        std::clamp(0.95 - 0.05 * (level - 4), 0.6, 0.95), std::min(0.95, 0.6 + 0.02 * (level - 35)));
}

struct Contest {
    std::vector<int> ids;  // In the table of weights; all have the same.
    std::vector<Fighters> waves;
    double share = 0;  // Of the players who shall win it,
    double rounds = 0;  // and how long a wave shall take.
    std::function<const Fighters&(Dice&)> player;  // Who tries.
    bool isStage = false;
    double level = 0;  // Of the players, about.
};

// Their attack decides whether they are beaten, their life how long it takes.
Weight weightFor(const Contest& contest)
{
    Dice dice{uint32_t(contest.ids[0])};
    Weight weight;
    constexpr int passes = 4;
    for (int pass = 1; pass <= passes; pass++) {
        const bool isLast = pass == passes;  // Late in the game a hair's breadth costs a player days.
        double low = isLast ? 0.7 * weight.attack : 0.1, high = isLast ? 1.4 * weight.attack : 10;
        double rounds = 0, all = 0;
        for (int step = 0; step < 8; step++) {
            const int fights = isLast ? 120 : 20;
            weight.attack = std::sqrt(low * high);
            std::vector<Fighters> waves;
            for (const Fighters& foes : contest.waves)
                waves.push_back(weighed(foes, weight));
            int won = 0;
            for (int i = 0; i < fights; i++) {
                const Fighters& own = contest.player(dice);
                const Outcome outcome
                    = contest.isStage ? tryStage(own, waves[0], dice) : tryDungeon(own, waves, dice);
                won += outcome.won;
                if (step > 3) {
                    rounds += outcome.rounds;
                    all++;
                }
            }
            (won > contest.share * fights ? low : high) = weight.attack;
        }
        if (!isLast)
            weight.life *= std::clamp(contest.rounds * all / rounds, 0.4, 2.0);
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
    // Late whoever may enter a field can win all its stages, and who grows slowly the first of them before:
    // they rise from two levels below. stages.py does the same.
    const auto levelThere = [&](const data_battle_battle& stage) {
        constexpr int s_late = 49, s_rise = 2;
        const data_field_field& field = table<data_field_field>()[stage.field];
        const double level = levelOf(stage.npc1),
                     last = levelOf(table<data_battle_battle>()[field.arr_battle.back()].npc1);
        return field.level < s_late ? level
                                    : std::max<double>(field.level - s_rise, level - last + field.level);
    };
    for (const auto& stage : table<data_battle_battle>()) {
        const double level = levelThere(stage);
        if (stage.field != s_prologue)  // By hand: nobody has a team there.
            all.push_back({{stage.id}, {enemies(stage.npc1, 1)},
                std::min(0.95, wanted(level) + (stage.type == 3 ? 0.05 : 0)),
                (stage.type == 3 ? 8 : 5) + level / 45, atLevel(level), true, level});
    }
    for (const Prize& prize : prizes()) {
        Contest contest{
            .ids = prize.lineUps, .share = 0.7, .rounds = 5.5, .level = levelOf(prize.lineUps.back())};
        for (const int lineUp : prize.lineUps)
            contest.waves.push_back(enemies(lineUp));
        if (prize.power)  // Recommended to the players.
            contest.share = 0.8;
        if (prize.isFirst)
            contest.share = 0.92;
        contest.player
            = prize.power ? std::function(withPower(prize.power)) : std::function(atLevel(contest.level));
        all.push_back(std::move(contest));
    }
    return all;
}

}

void weighAll(int fromLevel)
{
    const Teams teams;
    const Json before = Json::parse(Files::readFile(s_file).value_or("{}")).value();
    std::vector<Contest> all = contests(teams);
    std::erase_if(all, [&](const Contest& contest) { return contest.level < fromLevel; });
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
    if (!fromLevel)
        weighFloors(teams);
}

namespace {

enum Style { Blades, Breath, Either };  // Of the rage skills of those who strike.

struct Kind {
    const char* name;
    std::array<int, 3> jobs;  // Attackers, defenders, supporters.
    int style;
};
constexpr std::array s_kinds{Kind{"one in front, one who heals, three who strike", {3, 1, 1}, Either},
    Kind{"five who strike, with blades", {5, 0, 0}, Blades},
    Kind{"five who strike, with their breath", {5, 0, 0}, Breath},
    Kind{"three in front, two who heal", {0, 3, 2}, Either},
    Kind{"two in front, three who strike", {3, 2, 0}, Either},
    Kind{"two who heal, three who strike", {3, 0, 2}, Either},
    Kind{"two in front, one who heals, two who strike", {2, 2, 1}, Either},
    Kind{"one in front, four who strike", {4, 1, 0}, Either},
    Kind{"one in front, two who heal, two who strike", {2, 1, 2}, Either},
    Kind{"three in front, one who heals, one who strikes", {1, 3, 1}, Either},
    Kind{"five who support", {0, 0, 5}, Either}};

using Undecided = std::map<int, int>;  // Fights by stage.

// So many stages are won by those who stand there like this.
int reach(const Fighters& team, Dice& dice, Undecided& undecided)
{
    constexpr int tries = 3;
    int reached = 0;
    for (const auto& stage : table<data_battle_battle>()) {
        int won = 0;
        for (int i = 0; i < tries; i++) {
            const BattleRecord record = usualFight(team, enemies(stage.npc1, 1), dice);
            won += record.isWon();
            undecided[stage.id] += isUndecided(record);
        }
        reached += won > tries / 2;
    }
    return reached;
}

// Others take the heroes' places, with all that they wear and know.
LineUp manned(LineUp team, const Kind& kind, int star, Dice& dice)
{
    std::vector<std::pair<std::pair<bool, double>, const data_card_card*>> cards;  // The fitting ones first.
    for (const auto& card : table<data_card_card>())
        if (card.id > 200 && card.id < 1000
            && card.star[0] == star) {  // The masters of the album are dearer.
            const int style = table<data_battleskill_battleskill>()[card.angerSkill[0]].style;
            const bool isOdd = kind.style != Either && card.job == 1 && style != kind.style;
            cards.push_back({{isOdd, dice.share()}, &card});
        }
    std::ranges::sort(cards);
    std::vector<const data_card_card*> heroes;
    auto jobs = kind.jobs;
    for (const auto& [order, card] : cards)
        if (heroes.size() + 1 < team.places.size() && jobs[size_t(card->job - 1)] > 0) {
            jobs[size_t(card->job - 1)]--;
            heroes.push_back(card);
        }
    std::ranges::sort(heroes, {}, [](const auto* card) {
        return std::array{1, 0, 2}[size_t(card->job - 1)];
    });
    constexpr std::array boards{2, 1, 3, 5, 4, 6};
    const bool hasFront = heroes[0]->job == 2;
    team.places[0].board = boards[hasFront ? 1 : 0];
    const LineUp::Hero like = team.places[1].hero;
    for (size_t i = 0; i < heroes.size(); i++) {
        team.places[i + 1].hero
            = {.card = heroes[i]->id, .level = like.level, .cls = like.cls, .talents = like.talents};
        team.places[i + 1].board = boards[hasFront && i == 0 ? 0 : i + 1];
    }
    return team;
}

}

bool isUndecided(const BattleRecord& record)
{
    const auto stands = [](const auto& one) { return one.second > 0; };
    return std::ranges::any_of(record.ownLives, stands) && std::ranges::any_of(record.foeLives, stands);
}

namespace {

// What players have at this level, whoever stands there.
LineUp typical(Role& role, int level)
{
    train(role, level);
    return lineUp(role);
}

// In per cent, each kind against each other one, with other heroes in each fight.
void compareAmongThemselves(const LineUp& team, int star)
{
    constexpr int s_fights = 100;
    const size_t kinds = s_kinds.size();
    std::vector<std::vector<int>> won(kinds, std::vector<int>(kinds));
    onAllCores(int(kinds), [&](int a) {
        Dice dice{uint32_t(a)};
        for (size_t b = 0; b < kinds; b++)
            for (int i = 0; i < s_fights && b != size_t(a); i++) {
                auto own = fighters(manned(team, s_kinds[size_t(a)], star, dice)),
                     others = fighters(manned(team, s_kinds[b], star, dice));
                const bool begins = i % 2;
                won[size_t(a)][b] += begins ? fight(own, others, FIGHT_ROUNDS, dice).isWon()
                                            : !fight(others, own, FIGHT_ROUNDS, dice).isWon();
            }
    });
    for (size_t a = 0; a < kinds; a++) {
        double sum = 0;
        for (size_t b = 0; b < kinds; b++)
            sum += (won[a][b] + s_fights - won[b][a]) / 2.0;
        std::printf("%4.0f %% |", (sum - s_fights / 2.0) / double(kinds - 1));
        for (size_t b = 0; b < kinds; b++)
            std::printf(b == a ? "   -" : " %3d", (won[a][b] + s_fights - won[b][a]) / 2);
        std::printf("  %s\n", s_kinds[a].name);
    }
}

}

void compareTeams()
{
    constexpr int samples = 4;
    Journey journey(1);
    Role& role = journey.players[0]->role();
    for (const int level : {20, 45, 75}) {
        std::printf("level %d, against each other:\n", level);
        compareAmongThemselves(typical(role, level), level < 30 ? 4 : 5);
    }
    for (const int level : {20, 35, 50, 65, 80}) {
        const LineUp team = typical(role, level);
        std::vector<std::array<int, samples>> reached(s_kinds.size());
        std::vector<Undecided> undecided(s_kinds.size());
        onAllCores(int(s_kinds.size()), [&](int k) {
            for (int sample = 0; sample < samples; sample++) {
                Dice dice(uint32_t(100 * sample + k));
                reached[size_t(k)][size_t(sample)]
                    = reach(fighters(manned(team, s_kinds[size_t(k)], level < 30 ? 4 : 5, dice)), dice,
                        undecided[size_t(k)]);
            }
        });
        std::vector<int> single, kinds;  // Stages; of each kind all that its samples have won.
        for (const auto& some : reached) {
            single.insert(single.end(), some.begin(), some.end());
            kinds.push_back(std::accumulate(some.begin(), some.end(), 0));
        }
        const auto apart = [](const std::vector<int>& stages) {
            const auto [least, most] = std::ranges::minmax(stages);
            return 100 * (most - least) / most;
        };
        std::printf(
            "level %d: kinds %d %% apart, single line-ups %d %%\n", level, apart(kinds), apart(single));
        for (size_t k = 0; k < s_kinds.size(); k++) {
            for (const int stages : reached[k])
                std::printf(" %4d", stages);
            int fights = 0;
            for (const auto& [stage, times] : undecided[k])
                fights += times;
            std::printf("  %s; %d fights undecided", s_kinds[k].name, fights);
            for (const auto& [stage, times] : undecided[k])
                if (times > 4)
                    std::printf(" %d:%d", stage, times);
            std::printf("\n");
        }
    }
}
