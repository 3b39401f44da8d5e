#include "Weighing.h"

#include "Journey.h"

#include "data/data_battle_battle.h"
#include "data/data_battleskill_battleskill.h"
#include "data/data_card_card.h"
#include "data/data_field_field.h"
#include "data/data_npc_npc.h"
#include "engine/Files.h"
#include "rules/Enemies.h"
#include "rules/Strength.h"
#include "server/game/Player.h"
#include "server/game/fight/Fight.h"
#include "server/game/owned/Team.h"

#include <fstream>
#include <iostream>
#include <mutex>

namespace {

constexpr int s_prologue = 1101;
constexpr char s_file[] = "content/world/weights.json";

using Fighters = std::vector<Fighter>;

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

// So many of a hundred fights a player should win when he has the foes' level: the beginning is easy.
double wanted(double level)
{
    return std::clamp(0.95 - 0.05 * (level - 4), 0.6, 0.95);
}

// What players have at each level.
std::map<int, std::vector<Fighters>> teamsByLevel()
{
    constexpr int players = 8, days = 230, highest = 90;
    std::map<int, std::vector<Fighters>> teams;
    std::mutex mutex;
    Journey journey(players);
    for (const auto& player : journey.players)
        player->risen = [&] {
            Fighters team = player->team();
            const std::lock_guard lock(mutex);
            teams[player->role().get<Profile>().level].push_back(std::move(team));
        };
    while (journey.day() < days && std::ranges::any_of(journey.players, [](const auto& player) {
        return player->role().template get<Profile>().level < highest;
    }))
        journey.playDay();
    return teams;
}

// Their attack decides whether they are beaten, their life how long it takes.
Weight weightFor(const data_battle_battle& stage, const std::map<int, std::vector<Fighters>>& teams)
{
    Dice dice{uint32_t(stage.id)};
    const double level = table<data_npc_npc>()[stage.npc1].level;
    const double wantedRounds = (stage.type == 3 ? 8 : 5) + level / 45;
    const Fighters foes = enemies(stage.npc1, 1);
    Weight weight;
    for (int pass = 0; pass < 4; pass++) {
        const bool isLast = pass == 3;  // Late in the game a hair's breadth costs a player days.
        double low = isLast ? 0.7 * weight.attack : 0.2, high = isLast ? 1.4 * weight.attack : 6;
        double rounds = 0, all = 0;
        for (int step = 0; step < 8; step++) {
            const int fights = isLast ? 200 : 20;
            weight.attack = std::sqrt(low * high);
            const Fighters others = weighed(foes, weight);
            int won = 0;
            for (int i = 0; i < fights; i++) {
                auto at = teams.lower_bound(int(level + dice.share()));
                if (at == teams.end())
                    --at;
                Fighters own = at->second[size_t(dice.below(int(at->second.size())))];
                const BattleRecord record = fight(own, others, FIGHT_ROUNDS, dice);
                won += record.isWon();
                if (step > 3) {
                    rounds += record.events.back().round;
                    all++;
                }
            }
            (won > wanted(level) * fights ? low : high) = weight.attack;
        }
        if (!isLast)
            weight.life *= std::clamp(wantedRounds * all / rounds, 0.4, 2.0);
    }
    return weight;
}

}

void weighStages()
{
    const auto teams = teamsByLevel();
    const auto& stages = table<data_battle_battle>();
    const Json before = Json::parse(Files::readFile(s_file).value_or("{}")).value();
    std::vector<Weight> weights(stages.size());
    onAllCores(int(stages.size()), [&](int i) {
        const auto& stage = *(stages.begin() + i);
        const Json& old = before[std::to_string(stage.id)];
        const Weight found = stage.field == s_prologue ? Weight()  // By hand: nobody has a team there.
                                                       : weightFor(stage, teams);
        weights[size_t(i)] = {found.life * old[0].number(1), found.attack * old[1].number(1)};
    });

    std::ofstream file(s_file);
    const char* between = "{\n";
    const auto write = [&](int id, const Weight& weight) {
        char line[64];
        std::snprintf(line, sizeof line, "  \"%d\": [%.3f, %.3f]", id, weight.life, weight.attack);
        file << std::exchange(between, ",\n") << line;
    };
    for (const auto& field :
        table<data_field_field>()) {  // For those who fight there outside of the campaign.
        Weight mean{0, 0};
        for (size_t i = 0; i < weights.size(); i++)
            if ((stages.begin() + i)->field == field.id) {
                mean.life += weights[i].life / double(field.arr_battle.size());
                mean.attack += weights[i].attack / double(field.arr_battle.size());
            }
        write(field.id, mean);
        std::printf("%d %s: life %.2f, attack %.2f\n", field.id, field.name.c_str(), mean.life, mean.attack);
    }
    for (size_t i = 0; i < weights.size(); i++)
        write((stages.begin() + i)->id, weights[i]);
    file << "\n}\n";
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
    Kind{"three in front, one who heals, one who strikes", {1, 3, 1}, Either}};

using Undecided = std::map<int, int>;  // Fights by stage.

// So many stages are won by those who stand there like this.
int reach(const Fighters& team, Dice& dice, Undecided& undecided)
{
    constexpr int tries = 5;
    int reached = 0;
    for (const auto& stage : table<data_battle_battle>()) {
        int won = 0;
        for (int i = 0; i < tries; i++) {
            Fighters fresh = team;
            const BattleRecord record = fight(fresh, enemies(stage.npc1, 1), FIGHT_ROUNDS, dice);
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

void compareTeams()
{
    Journey journey(1);
    Player& player = *journey.players[0];
    std::map<int, LineUp> found;  // By level.
    player.risen = [&] { found[player.role().get<Profile>().level] = lineUp(player.role()); };
    constexpr int days = 75, samples = 4;
    while (journey.day() < days)
        journey.playDay();
    for (const int level : {20, 35, 50, 65}) {
        const LineUp& team = found.lower_bound(level)->second;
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
        int least = 1000, most = 0;
        for (const auto& some : reached) {
            least = std::min(least, std::ranges::min(some));
            most = std::max(most, std::ranges::max(some));
        }
        std::printf(
            "level %d: %d to %d stages, %d %% apart\n", level, least, most, 100 * (most - least) / most);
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
