/*
 * Works out what a dungeon fight brings: things rolled from the rewards that are shown, and pay in
 * silver and hero souls that grows with the level. The numbers come from the rules. Elites and
 * activities share one way of rolling and differ in the section they read and in the difficulty,
 * which is 1 for elites.
 */
#include "server/game/actbattle/Spoils.h"

#include "rules/Rules.h"
#include "server/game/Things.h"

#include <cmath>

namespace {

// How many of each thing, by difficulty; the last number holds on. 0.3: in three of ten fights one.
struct Brings {
    using Numbers = std::vector<double>;
    std::map<int, Numbers> things;
    Numbers soul, fragment;  // Of one among those that are shown.

    void fields(auto& field)
    {
        field("things", things);
        field("soul", soul);
        field("fragment", fragment);
    }
};
struct EliteBrings : Brings {
    static constexpr auto section = "elites";
};
struct ActivityBrings : Brings {
    static constexpr auto section = "dungeons";
};

struct DungeonPay {
    static constexpr auto section = "fight_pay";
    struct Curve {
        double first = 0, perLevel = 0, bend = 0;
        void fields(auto& field)
        {
            field("first", first);
            field("per_level", perLevel);
            field("bend", bend);
        }
        // Level 1 gives first, and each further level adds less than the one before. With first
        // 100, perLevel 10 and bend 50, level 51 gives 100 + 500 / 2.02, rounded to 348.
        int at(int level) const
        {
            const double n = level;
            return int(std::lround(first + perLevel * (n - 1) / (1 + n / bend)));
        }
    } silver, soul;
    void fields(auto& field)
    {
        field("silver", silver);
        field("soul", soul);
    }
};

std::vector<RewardTriple> brought(
    const Brings& brings, const std::vector<RewardTriple>& shown, int difficulty, Dice& dice)
{
    std::vector<RewardTriple> things, souls, fragments;
    const auto add = [&](const RewardTriple& thing, const Brings::Numbers& numbers) {
        // Difficulty counts from 1. With the numbers 0.5 and 1.3, difficulty 3 reads 1.3: one for
        // certain, and a second in three of ten fights. A count of 0 adds no entry.
        const double expected = numbers[std::min(size_t(difficulty), numbers.size()) - 1];
        if (const int count = int(expected) + dice.happens(expected - std::floor(expected)))
            things.push_back({thing.type, thing.id, count});
    };
    // Souls and fragments are only gathered here. Another thing that the rules give no number for
    // is left out.
    for (const RewardTriple& thing : shown)
        if (thing.type == ITEM_TYPE::canhun)
            souls.push_back(thing);
        else if (thing.type == ITEM_TYPE::zhuangbei_suipian)
            fragments.push_back(thing);
        else if (const auto numbers = brings.things.find(thing.id); numbers != brings.things.end())
            add(thing, numbers->second);
    // One soul is drawn first and its count rolled after, so showing more souls widens the choice
    // but not the yield. Fragments go the same way.
    if (!souls.empty())
        add(souls[size_t(dice.below(int(souls.size())))], brings.soul);
    if (!fragments.empty())
        add(fragments[size_t(dice.below(int(fragments.size())))], brings.fragment);
    return things;
}

}

std::vector<RewardTriple> eliteSpoils(const std::vector<RewardTriple>& shown, Dice& dice)
{
    return brought(rules<EliteBrings>(), shown, 1, dice);
}

std::vector<RewardTriple> activitySpoils(const std::vector<RewardTriple>& shown, int difficulty, Dice& dice)
{
    return brought(rules<ActivityBrings>(), shown, difficulty, dice);
}

std::vector<RewardTriple> dungeonPay(int level)
{
    constexpr int s_fights = 4;  // The elite ladder pays as many.
    const auto& pay = rules<DungeonPay>();
    return {{.id = Money::silver, .num = s_fights * pay.silver.at(level)},
        {.id = Money::heroSoul, .num = s_fights * pay.soul.at(level)}};
}
