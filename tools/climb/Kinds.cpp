/*
 * Builds line-ups that differ in their mix of jobs but share level, class, talents and gear, and
 * measures how evenly they do. manned puts heroes drawn from a pool into a trained team according
 * to a Kind. compareTeams uses it twice: first each kind fights each other one, then samples of
 * each kind go through the stages by way of reach. The work is split by kind, and each task writes
 * its own row, so the tables need no lock.
 */
#include "Kinds.h"

#include "Journey.h"

#include "data/data_battle_battle.h"
#include "data/data_battleskill_battleskill.h"
#include "data/data_card_card.h"
#include "rules/Enemies.h"
#include "rules/Strength.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/fight/Fight.h"
#include "server/game/owned/Team.h"

#include <numeric>

std::span<const Kind> kinds()
{
    // The jobs of each kind add up to five, the places beside the first. Fights between heroes
    // leave out the last entry, so a new kind belongs above it.
    static constexpr std::array s_kinds{
        Kind{"one in front, one who heals, three who strike", {3, 1, 1}, Either},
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
    return s_kinds;
}

namespace {

using Undecided = std::map<int, int>;  // Fights by stage.

// So many stages are won by those who stand there like this.
int reach(const std::vector<Fighter>& team, Dice& dice, Undecided& undecided)
{
    constexpr int tries = 3;
    int reached = 0;
    // A lost stage doesn't end the count: this is how many stages are won, not how far he gets in
    // one go.
    for (const auto& stage : table<data_battle_battle>()) {
        int won = 0;
        for (int i = 0; i < tries; i++) {
            const BattleRecord record = usualFight(team, enemies(stage.npc1, 1), dice);
            won += record.isWon();
            undecided[stage.id] += isUndecided(record);
        }
        // With three tries, 3 / 2 is 1, so a stage counts from two wins on.
        reached += won > tries / 2;
    }
    return reached;
}

}

Pool heroesOf(int star)
{
    // Ids 201 to 999 qualify. star is indexed by class, so star[0] is what a hero has before he
    // advances.
    constexpr int s_album = 200, s_foes = 1000;
    Pool heroes;
    for (const auto& card : table<data_card_card>())
        if (card.id > s_album && card.id < s_foes && card.star[0] == star)
            heroes.push_back(&card);
    return heroes;
}

LineUp manned(LineUp team, const Kind& kind, const Pool& pool, Dice& dice)
{
    std::vector<std::pair<std::pair<bool, double>, const data_card_card*>> cards;  // The fitting ones first.
    for (const auto* card : pool) {
        const int style = table<data_battleskill_battleskill>()[card->angerSkill[0]].style;
        // Attackers of the wrong style are put last, not left out: they still fill in where the
        // pool has too few of the right one.
        const bool isOdd = kind.style != Either && card->job == 1 && style != kind.style;
        cards.push_back({{isOdd, dice.share()}, card});
    }
    // false sorts before true, and the random share shuffles the heroes within each half.
    std::ranges::sort(cards);
    std::vector<const data_card_card*> heroes;
    auto jobs = kind.jobs;
    // Takes a hero while his job still has places to fill. The team's first place keeps whoever
    // stands there, hence the + 1.
    for (const auto& [order, card] : cards)
        if (heroes.size() + 1 < team.places.size() && jobs[size_t(card->job - 1)] > 0) {
            jobs[size_t(card->job - 1)]--;
            heroes.push_back(card);
        }
    // Jobs 1, 2 and 3 get the ranks 1, 0 and 2: defenders first, then attackers, then supporters.
    std::ranges::sort(heroes, {}, [](const auto* card) {
        return std::array{1, 0, 2}[size_t(card->job - 1)];
    });
    constexpr std::array boards{2, 1, 3, 5, 4, 6};
    // The pool must have yielded at least one hero, since the first is read here.
    const bool hasFront = heroes[0]->job == 2;
    // With a defender, the first place moves to board 1 and the defender takes board 2. Without
    // one it stays on 2 and the first hero gets 1. The others follow on 3, 5, 4 and 6 either way.
    team.places[0].board = boards[hasFront ? 1 : 0];
    // A copy, because the loop overwrites this very place in its first round.
    const LineUp::Hero like = team.places[1].hero;
    for (size_t i = 0; i < heroes.size(); i++) {
        team.places[i + 1].hero
            = {.card = heroes[i]->id, .level = like.level, .cls = like.cls, .talents = like.talents};
        team.places[i + 1].board = boards[hasFront && i == 0 ? 0 : i + 1];
    }
    return team;
}

bool isUndecided(const BattleRecord& record)
{
    const auto stands = [](const auto& one) { return one.second > 0; };
    return std::ranges::any_of(record.ownLives, stands) && std::ranges::any_of(record.foeLives, stands);
}

LineUp typical(Role& role, int level)
{
    train(role, level);
    return lineUp(role);
}

namespace {

// In per cent, each kind against each other one, with other heroes in each fight.
void compareAmongThemselves(const LineUp& team, int star)
{
    constexpr int s_fights = 100;
    const size_t count = kinds().size();
    const Pool pool = heroesOf(star);
    std::vector<std::vector<int>> won(count, std::vector<int>(count));
    onAllCores(int(count), [&](int a) {
        Dice dice{uint32_t(a)};
        for (size_t b = 0; b < count; b++)
            for (int i = 0; i < s_fights && b != size_t(a); i++) {
                auto own = fighters(manned(team, kinds()[size_t(a)], pool, dice)),
                     others = fighters(manned(team, kinds()[b], pool, dice));
                const bool begins = i % 2;
                // won[a][b] counts the wins of a. When b goes first, a wins if b doesn't.
                won[size_t(a)][b] += begins ? fight(own, others, FIGHT_ROUNDS, dice).isWon()
                                            : !fight(others, own, FIGHT_ROUNDS, dice).isWon();
            }
    });
    for (size_t a = 0; a < count; a++) {
        double sum = 0;
        for (size_t b = 0; b < count; b++)
            sum += (won[a][b] + s_fights - won[b][a]) / 2.0;
        // The empty diagonal adds (0 + 100 - 0) / 2 = 50 to the sum, which is taken off before the
        // mean over the other kinds.
        std::printf("%4.0f %% |", (sum - s_fights / 2.0) / double(count - 1));
        for (size_t b = 0; b < count; b++)
            std::printf(b == a ? "   -" : " %3d", (won[a][b] + s_fights - won[b][a]) / 2);
        std::printf("  %s\n", kinds()[a].name);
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
        const Pool pool = heroesOf(level < 30 ? 4 : 5);
        std::vector<std::array<int, samples>> reached(kinds().size());
        std::vector<Undecided> undecided(kinds().size());
        onAllCores(int(kinds().size()), [&](int k) {
            for (int sample = 0; sample < samples; sample++) {
                // Sample 2 of kind 3 gets seed 203, so no two line-ups share dice while there are
                // fewer than 100 kinds.
                Dice dice(uint32_t(100 * sample + k));
                reached[size_t(k)][size_t(sample)] = reach(
                    fighters(manned(team, kinds()[size_t(k)], pool, dice)), dice, undecided[size_t(k)]);
            }
        });
        std::vector<int> single, whole;  // Stages; of each kind all that its samples have won.
        for (const auto& some : reached) {
            single.insert(single.end(), some.begin(), some.end());
            whole.push_back(std::accumulate(some.begin(), some.end(), 0));
        }
        // Distance from worst to best in per cent of the best: 40 and 50 stages are 20 % apart. If
        // whole kinds lie much closer than single line-ups, the heroes matter more than the kind.
        const auto apart = [](const std::vector<int>& stages) {
            const auto [least, most] = std::ranges::minmax(stages);
            return 100 * (most - least) / most;
        };
        std::printf(
            "level %d: kinds %d %% apart, single line-ups %d %%\n", level, apart(whole), apart(single));
        for (size_t k = 0; k < kinds().size(); k++) {
            for (const int stages : reached[k])
                std::printf(" %4d", stages);
            int fights = 0;
            for (const auto& [stage, times] : undecided[k])
                fights += times;
            std::printf("  %s; %d fights undecided", kinds()[k].name, fights);
            for (const auto& [stage, times] : undecided[k])
                if (times > 4)
                    std::printf(" %d:%d", stage, times);
            std::printf("\n");
        }
    }
}
