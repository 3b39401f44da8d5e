// Heroes whom no tavern has can be drawn for a few days. Each draw brings points, which open chests and make
// the ranking, and luck; when that is full the next draw is sure to bring the first of them.
#include "network/messages/activity/limitedHero.h"
#include "server/Handler.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Habits.h"
#include "server/game/Owed.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"
#include "server/game/activity/LimitedHero.h"
#include "server/game/activity/Scores.h"
#include "server/game/fmt/Places.h"
#include "server/game/shop/Recruits.h"

#include <algorithm>

namespace {

using namespace std::chrono_literals;

constexpr std::string_view s_event = "limitedHero";
constexpr std::chrono::hours s_often{8};  // The others draw.
const EventPage page(nbActivityShowType::LimitHero, std::string(s_event), Owes::ByItsEnding);

struct HeroGame {
    static constexpr auto game = "limited_hero";
    struct Chest {
        int points = 0;
        std::vector<RewardTriple> things;
        void fields(auto& field)
        {
            field("points", points);
            field("things", things);
        }
    };
    // Each week needs three: the ranking's rewards read the places 0 to 2, and the first is also
    // the sure one.
    std::vector<std::vector<int>> heroes;  // Three at a time, week by week.
    // Each is the chance of a whole group; limitedPrizes divides it among the heroes in it.
    double odds = 0, fiveStars = 0, fourStars = 0;
    int cost = 0, points = 0, luck = 0, mostLuck = 0;
    int64_t freeEvery = 0;
    std::vector<Chest> chests;
    double others = 0;

    void fields(auto& field)
    {
        field("heroes", heroes);
        field("odds", odds);
        field("five_stars", fiveStars);
        field("four_stars", fourStars);
        field("cost", cost);
        field("points", points);
        field("luck", luck);
        field("most_luck", mostLuck);
        field("free_every", freeEvery);
        field("chests", chests);
        field("others", others);
    }
};

// The ending swaps this for a fresh one, so neither luck nor opened chests outlast the event.
struct HeroDraws {  // Until the event ends.
    static constexpr auto part = "limitedHeroDraws";
    int luck = 0;
    Until freeFrom;
    std::vector<int> taken;  // Chests.
    void fields(auto& field)
    {
        field("luck", luck);
        field("freeFrom", freeFrom);
        field("taken", taken);
    }
    bool hasTaken(size_t chest) const { return std::ranges::count(taken, int(chest)) > 0; }
};

LimitedHeroStanding standing(Role& role)
{
    constexpr int beyond = 1000;  // Without points.
    const auto& numbers = luckOf<HeroGame>();
    const auto& draws = role.get<HeroDraws>();
    const ScoreTable scores = scoreTable(role, s_event);
    // untilSure rounds up. If 100 luck is full and a draw brings 30, a beginner needs (100 + 29) /
    // 30 = 4 draws to fill it, and at 90 it is 1. Luck may end above the mark, at most at 129
    // here, and the sum then gives 0, never less. A draw must bring at least 1 luck, for it is the
    // divisor.
    LimitedHeroStanding standing{.untilFree = draws.freeFrom.left(numbers.freeEvery),
        .cost = numbers.cost,
        .points = scores.points,
        .rank = scores.points ? scores.rank : beyond,
        .luck = draws.luck,
        .mostLuck = numbers.mostLuck,
        .untilSure = (numbers.mostLuck - draws.luck + numbers.luck - 1) / numbers.luck};
    // The size is read before the entry is added, so places in this list count from 0.
    for (const auto& [name, points] : scores.best)
        standing.best.push_back({int(standing.best.size()), name, points});
    return standing;
}

// --- Rewards of the ranking ---

constexpr int s_lastRank[]{1, 3, 20, 50};

// The bands are the entries of s_lastRank. The last two both get the third hero here, which is
// what the page shows; the method below replaces him for the last band when it really pays.
std::vector<int> rewardOf(size_t band, int day)  // Heroes; for the last band any one of five stars.
{
    const auto heroes = limitedHeroes(day);
    switch (band) {
    case 0:
        return {heroes[0], heroes[1]};
    case 1:
        return {heroes[0]};
    default:
        return {heroes[2]};
    }
}

std::vector<RewardTriple> rewardOf(int rank, int day, Dice& dice)
{
    // Finds the first band whose last rank isn't below this one: rank 1 is in band 0, ranks 2 and
    // 3 in band 1, 4 to 20 in band 2, 21 to 50 in band 3. Rank 51 runs off the end and gets
    // nothing.
    const size_t band = size_t(std::ranges::lower_bound(s_lastRank, rank) - s_lastRank);
    if (band == std::size(s_lastRank))
        return {};
    std::vector<int> heroes = rewardOf(band, day);
    // Throws the hero of the last band anew for each player, so two neighbours may get different
    // ones.
    if (band + 1 == std::size(s_lastRank)) {
        const auto all = heroesOf(Recruiting::Great, 5);
        heroes = {all[size_t(dice.below(int(all.size())))]};
    }
    std::vector<RewardTriple> things;
    for (const int hero : heroes)
        things.push_back({ITEM_TYPE::xiake, hero});
    return things;
}

const Ending end(s_event, [](World& world) {
    // Heroes change with the week, so without the second taken off an event ending as Monday
    // begins would pay out next week's heroes.
    const int lastDay = Days::of(Clock::seconds() - 1);  // It may have ended at midnight.
    int rank = 0;
    for (const Score& score : takeScores(world, s_event)) {
        Role& role = *world.find(score.role);
        // Made-up players hold their ranks too: the count goes up before they are skipped, so a
        // real player behind two of them is third.
        rank++;
        if (role.isMadeUp())
            continue;
        const auto& chests = luckOf<HeroGame>().chests;
        // Takes the old draws out and leaves empty ones in one step. The loop below needs the old
        // ones to know which chests were opened.
        const HeroDraws draws = std::exchange(role.get<HeroDraws>(), {});
        // Chests he had the points for but never opened are owed to him, not lost.
        for (size_t i = 0; i < chests.size(); i++)
            if (score.points >= chests[i].points && !draws.hasTaken(i))
                owe(role, Owed::LimitedHeroPoints, chests[i].things, {std::to_string(chests[i].points)});
        if (const auto things = rewardOf(rank, lastDay, world.dice); !things.empty())
            owe(role, Owed::LimitedHeroRank, things, {std::to_string(rank)});
    }
});

// --- Draws ---

// A free one a day, and some buy more.
void drawAsOthersDo(Role& other)
{
    const auto& numbers = luckOf<HeroGame>();
    Dice& dice = other.world.dice;
    // One chance in three, asked every eight hours, makes one free draw a day on average.
    int count = dice.below(3) == 0;
    // The chance grows with the VIP level and is nil at 0. Who buys draws 1 to 10 times.
    if (dice.happens(numbers.others * other.get<Profile>().vip))
        count += 1 + dice.below(10);
    // They only collect points for the ranking; no hero is drawn for them and no luck is kept.
    score(other, s_event, count * numbers.points);
}

Returned<LimitedHeroes> look(Role& role, const getLimitInitData&)
{
    const Schedule::Run run = page.run(role);
    joinLate(role.world, s_event, s_often, drawAsOthersDo);
    const Schedule::Span time = page.time(role);
    const int day = Days::today();
    LimitedHeroes reply{
        standing(role), dateOf(time.from), dateOf(lastSecond(time)), milliseconds(time.until), run.left};
    // Copies into places that must exist already; the reply needs room for all heroes of a week.
    std::ranges::copy(limitedHeroes(day), reply.offer.heroes.begin());
    for (size_t band = 0; band < reply.offer.rewards.size(); band++)
        reply.offer.rewards[band] = rewardOf(band, day);
    reply.offer.lastReward = {1};
    for (const auto& chest : luckOf<HeroGame>().chests) {
        // The size before the push is the number of the chest at hand, as exactly one entry is
        // added for each.
        reply.taken.push_back(role.get<HeroDraws>().hasTaken(reply.taken.size()));
        reply.offer.chests.push_back(chest.points);
        reply.offer.held.push_back(chest.things);
    }
    return {reply};
}

// Chooses the hero and keeps the luck. With 100 as full and 30 a draw, luck stands at 120 after
// four draws; the fifth is sure, sets it back to 0 and adds none. Drawing a limited hero by chance
// doesn't reset it.
int drawn(Role& role)
{
    const auto& numbers = luckOf<HeroGame>();
    int& luck = role.get<HeroDraws>().luck;
    if (luck >= numbers.mostLuck) {
        luck = 0;
        return limitedHeroes(Days::today())[0];
    }
    luck += numbers.luck;
    const auto prizes = limitedPrizes(Days::today());
    return prizes[draw(role.world, {HeroGame::game, prizes})].thing.id;
}

Returned<LimitedHeroDrawn> drawHero(Role& role, const drawLimitHero& message)
{
    page.run(role);
    needOpen(role, OPENCHECK_TYPE::LimitHero);
    // The hero isn't known yet, so an id of 0 stands for whichever will come. This must precede
    // the payment.
    checkBags(role, {{ITEM_TYPE::xiake, 0}});
    const auto& numbers = luckOf<HeroGame>();
    Until& freeFrom = role.get<HeroDraws>().freeFrom;
    constexpr int ahead = 2;  // Seconds by which a player's clock may be: what he reads as free is free.
    // Either gold or the free draw is spent before the dice fall. Using the free one starts its
    // waiting time again from now, so unused days don't pile up.
    if (!message.isFree)
        pay(role, {.id = Money::gold, .num = numbers.cost});
    else if (freeFrom.left(numbers.freeEvery) <= ahead)
        freeFrom = Until::in(numbers.freeEvery);
    else
        refuseOld();

    constexpr int s_limited = 4, s_other = 5;  // Lines of the marquee.
    const int card = drawn(role);
    // Any of the week's heroes counts as limited here, whether luck or chance has brought him.
    const bool isLimited = std::ranges::count(limitedHeroes(Days::today()), card) > 0;
    const RecruitedHero hero = hire(role, card, isLimited ? s_limited : s_other);
    // Points must be added before standing is read for the reply, or it would show the old rank.
    score(role, s_event, numbers.points);
    count(role, Deed::Recruit);
    return {{standing(role), numbers.points, hero}};
}

formation::openBoxReq::Reply openChest(Role& role, const formation::openBoxReq& message)
{
    page.run(role);
    const auto& chests = luckOf<HeroGame>().chests;
    if (message.index < 0 || message.index >= int(chests.size()))
        refuse(Error::BadMessage);
    const auto& chest = chests[size_t(message.index)];
    auto& draws = role.get<HeroDraws>();
    // Points are a threshold and aren't spent: one total may open several chests, each of them
    // once.
    if (pointsOf(role, s_event) < chest.points || draws.hasTaken(size_t(message.index)))
        refuseOld();
    draws.taken.push_back(message.index);
    giveAll(role, chest.things);
    return {};
}

const Habit luring("limitedHero", {.every = s_often, .during = s_event}, drawAsOthersDo);
const Handler looking(look);
const Handler drawing(drawHero);
const Handler opening(openChest);

}

// Stands outside the unnamed namespace, as does the method below, so other files can use both.
// Weeks turn on Monday: day 3, a Sunday, gives 6 / 7 = 0 and day 4 gives 7 / 7 = 1. After the last
// entry the list starts over, so with 4 of them week 5 shows number 1. It must not be empty.
std::vector<int> limitedHeroes(int day)
{
    const auto& all = luckOf<HeroGame>().heroes;
    const int week = (day + 3) / 7;  // The first of 1970 was a Thursday.
    return all[size_t(week) % all.size()];
}

std::vector<Prize> limitedPrizes(int day)
{
    std::vector<Prize> prizes;
    // Shares the chance evenly: 0.03 for three heroes makes 0.01 each. An empty group adds
    // nothing, and no division takes place.
    const auto add = [&prizes](const std::vector<int>& heroes, double odds) {
        prizes.reserve(prizes.size() + heroes.size());
        for (const int hero : heroes)
            prizes.push_back({{ITEM_TYPE::xiake, hero}, odds / double(heroes.size())});
    };
    const auto& numbers = luckOf<HeroGame>();
    add(limitedHeroes(day), numbers.odds);
    add(heroesOf(Recruiting::Great, 5), numbers.fiveStars);
    add(heroesOf(Recruiting::Great, 4), numbers.fourStars);
    return prizes;
}
