/*
 * Tests the table of players and how a world goes on while nobody looks: how the others are made
 * and grow, duels with opponents chosen by power, the names by which messages find a player, and
 * habits and events that are caught up with. Each test has a server with one player, moves the
 * clock by Clock::pass() and then looks or asks, as that brings the world up to date. Roles are
 * reached directly through server->change(), while messages go through ask() and refusal().
 */
#include "server/game/People.h"

#include "network/messages/cross.h"
#include "network/messages/developer.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Habits.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/Schedule.h"
#include "server/game/Things.h"
#include "server/game/fight/Duel.h"
#include "server/game/owned/Team.h"

using namespace std::chrono_literals;

namespace {

struct PeopleTest : ServerTest {
    PeopleTest() { player = server->enter("摆渡人"); }

    std::vector<Person> look()
    {
        std::vector<Person> seen;
        server->change(player, [&](Role& role) { seen = people(role); });
        return seen;
    }
};

std::string ranking(const std::vector<Person>& people)
{
    std::string names;
    for (const Person& person : people)
        names += person.name + std::to_string(person.level) + " ";
    return names;
}

}

TEST_F(PeopleTest, WhileAWeekPassesOthersGrowAndOvertakeEachOther)
{
    const auto before = look();
    // 200 others and the player himself.
    EXPECT_EQ(before.size(), 201u);
    Clock::pass(24h * 7);
    const auto after = look();
    int grown = 0;
    for (const Person& person : before) {
        const auto now = std::ranges::find(after, person.id, &Person::id);
        ASSERT_NE(now, after.end());
        EXPECT_GE(now->level, person.level);
        grown += now->level > person.level;
    }
    EXPECT_GT(grown, 20);
    EXPECT_TRUE(std::ranges::is_sorted(after, std::greater(), &Person::power));
    EXPECT_FALSE(std::ranges::equal(before, after, {}, &Person::id, &Person::id));

    player = {};  // Another server of the same number is the same world.
    server = std::make_unique<Server>();
    // The clock goes back only after the old server is gone, so the new world begins at the same
    // moment as the first did and has to make the same others.
    Clock::pass(-24h * 7);
    player = server->enter("摆渡人");
    EXPECT_EQ(ranking(look()), ranking(before));
    Clock::pass(24h * 7);
    EXPECT_EQ(ranking(look()), ranking(after));
}

TEST_F(PeopleTest, OthersKnowWhatRealPlayersDoAndNoLevelOfBeginnersIsMissing)
{
    std::set<int> levels;
    for (const Person& person : look())
        levels.insert(person.level);
    // One missing level is let through, two in a row are not: without 9 there must be 10.
    for (int level = 8; level < 26; level++)
        EXPECT_TRUE(levels.contains(level) || levels.contains(level + 1)) << level;

    const auto others = [this](const std::function<void(Role&)>& each) {
        server->change(player, [&](Role& role) {
            for (const Person& person : people(role))
                if (person.madeUp)
                    each(*role.world.find(person.id));
        });
    };
    int untaught = 0;
    // An empty list counts as untaught as well, with 0 zeros among 0 talents, which is why
    // clearing the talents below is enough. Heroes of class 0 are left out. For a pet, one empty
    // skill suffices.
    const auto countUntaught = [&](Role& other) {
        for (const auto& [id, hero] : other.get<Heroes>().all)
            untaught += hero.cls > 0 && std::ranges::count(hero.talents, 0) == std::ssize(hero.talents);
        for (const auto& [id, pet] : other.get<Pets>().all)
            untaught += std::ranges::count(pet.skills, 0) > 0;
    };
    others(countUntaught);
    EXPECT_EQ(untaught, 0);
    others([](Role& other) {  // As they were made earlier.
        for (auto& [id, hero] : other.get<Heroes>().all)
            hero.talents.clear();
    });
    others(countUntaught);
    EXPECT_GT(untaught, 0);
    Clock::pass(48h);  // Each grows once a day, early or late.
    look();
    untaught = 0;
    others(countUntaught);
    EXPECT_EQ(untaught, 0);
}

TEST_F(PeopleTest, EverybodyFindsWhomHeBeatsAndWhomHeDoesnt)
{
    server->roll(1);
    for (const int level : {5, 30, 60}) {
        server->change(player, [level](Role& role) {
            train(role, level);
            int weaker = 0, stronger = 0;
            // The limits keep away from equal strength, where either could win. When fewer than
            // ten are within them, opponents() adds the nearest outside, and he has to beat these
            // as well.
            for (const Person& other : opponents(role, 10, 0.2, 0.7))
                weaker += duel(role, otherOf(role, other.accountFor(role))).won;
            for (const Person& other : opponents(role, 10, 1.6, 4))
                stronger += !duel(role, otherOf(role, other.accountFor(role))).won;
            EXPECT_EQ(weaker, 10) << level;
            EXPECT_EQ(stronger, 10) << level;
        });
    }
}

TEST_F(PeopleTest, NobodyLogsInAsOneOfTheOthers)
{
    std::string account;
    // The true account out of the Role, not the one that is told. It is tried in three ways: at
    // the login, on entering the game and with an ordinary message.
    server->change(player, [&](Role& role) { account = role.world.find(people(role)[0].id)->account; });
    EXPECT_EQ(refusal(login::login{.SessionId = "secret", .acc = account}), Error::WrongSecret);
    player = {account, "secret"};
    EXPECT_EQ(refusal(game::loginGame{.SessionId = "secret", .uac = account}), Error::WrongSecret);
    EXPECT_EQ(refusal(getBaseInfo()), Error::LoginOver);
}

TEST_F(PeopleTest, AccountsOfOthersAreToldByIdsThatOpenNothing)
{
    const Server::Player friendly = server->enter("沈青崖");
    std::string told;
    server->change(player, [&](Role& role) {
        for (const Person& person : people(role))
            if (person.name == "沈青崖")
                told = person.accountFor(role);
        EXPECT_EQ(personOf(role).accountFor(role), role.account);
    });
    EXPECT_NE(told, friendly.account);
    EXPECT_EQ(ask(formation::listOf{.acc2 = told}).heroes.at(0).name, "沈青崖");
    EXPECT_EQ(ask(formation::listOf{.acc2 = player.account}).heroes.at(0).name, "摆渡人");
    EXPECT_EQ(ask(cross::showTeam{told, 1}).lineUp()->heroes.at(0).name, "沈青崖");
    // The id is looked up in the world of the given number, so the same id finds nobody there.
    EXPECT_EQ(refusal(cross::showTeam{told, 2}), Error::BadMessage);
    server->change(player, [&](Role& role) {
        Role& other = otherOf(role, otherOf(role, told).id);
        train(other, 30);
        const auto shown = shownHeroes(other);
        const auto heroes = lineUpOf(other).heroes;
        EXPECT_TRUE(std::ranges::equal(shown, heroes, [](const ShownHero& one, const LineupHeroEntry& same) {
            return std::tie(one.resId, one.cls, one.level, one.star, one.pos)
                == std::tie(same.resId, same.cls, same.level, same.star, same.pos);
        }));
        EXPECT_THROW(otherOf(role, 7), Refusal);
    });
    // Neither a true account nor the bare mark names anybody; the latter leaves the id at 0.
    EXPECT_EQ(refusal(formation::listOf{.acc2 = friendly.account}), Error::BadMessage);
    EXPECT_EQ(refusal(formation::listOf{.acc2 = "p"}), Error::BadMessage);
}

namespace {

struct Diary {  // Of a server.
    static constexpr auto part = "diaryOfPeopleTest";
    std::vector<std::string> lines;
    void fields(auto& field) { field("lines", lines); }
};

// The day comes first and with two digits, so lines sorted as text are sorted by time, on which
// the test below relies. This holds within one month.
void write(World& world, const char* line)  // "14 22:13:00 " and what happened then.
{
    world.get<Diary>().lines.push_back(Date::written(Clock::seconds(), "%d %T ") + line);
}

// When 200 others each act once in 200 * 6 hours, that makes about one act in six hours, some
// eight in the 48 of the test, which asks for two. The act refuses whenever the diary reaches a
// multiple of three lines, so that catching up has to go on past refusals.
const Habit writing(
    "writingOfPeopleTest", {.every = 200 * 6h, .during = "fairOfPeopleTest"}, [](Role& other) {
        write(other.world, "act");
        if (other.world.get<Diary>().lines.size() % 3 == 0)
            refuse(Error::NotOpen);
    });
const Ending fair("fairOfPeopleTest", [](World& world) { write(world, "end"); });

}

TEST_F(PeopleTest, WhatHappenedMeanwhileIsCaughtUpWithInItsOrderAndOnce)
{
    const auto open
        = [this] { server->change([](ServerSettings& settings) { settings.open["fairOfPeopleTest"] = 1; }); };
    open();
    look();
    const auto diary = [this] {
        std::vector<std::string> lines;
        server->change(player, [&](Role& role) { lines = role.world.get<Diary>().lines; });
        return lines;
    };
    // Two midnights pass, hence the two ends below. The first message after that sets off the
    // catching up and is itself refused, yet what has been caught up with must remain.
    Clock::pass(48h);
    EXPECT_EQ(refusal(formation::listOf{.acc2 = "nobody"}), Error::BadMessage);  // Undoes nothing of it.
    const auto lines = diary();
    const auto times = [&lines](std::string_view what) {
        return std::ranges::count_if(lines, [=](const std::string& line) { return line.ends_with(what); });
    };
    EXPECT_EQ(times("00:00:00 end"), 2);
    EXPECT_GE(times("act"), 2);
    EXPECT_TRUE(std::ranges::is_sorted(lines));
    // Loaded again at the same moment, the world must not go through the two days a second time.
    restart();
    open();
    player = server->enter("摆渡人");
    EXPECT_EQ(diary(), lines);
}

TEST_F(PeopleTest, RunsOfEventsAreThoseOfTheCalendar)
{
    const auto runs = [this](std::string_view event) {
        std::vector<Schedule::Span> runs;
        server->change(player, [&](Role& role) {
            runs = Schedule::runs(role.world, event, Clock::now(), Clock::now() + 24h * 7);
        });
        return runs;
    };
    EXPECT_EQ(runs("redPackets").size(), 14u);
    const auto pools = runs("luckyPool");  // On Thursdays.
    ASSERT_EQ(pools.size(), 1u);
    EXPECT_EQ(pools[0].until - pools[0].from, 24h);
    EXPECT_TRUE(runs("nothing").empty());
    const auto heroes = runs("limitedHero");  // From Friday until Sunday, at one go.
    ASSERT_EQ(heroes.size(), 1u);
    EXPECT_EQ(heroes[0].until - heroes[0].from, 72h);
    // Five hours before the end. A run that began long ago must still be found with its true end,
    // and now() must split its 259,200 seconds into those gone and about 18,000 left.
    Clock::pass(heroes[0].until - Clock::now() - 5h);
    EXPECT_EQ(runs("limitedHero").front().until, heroes[0].until);
    server->change(player, [](Role& role) {
        const auto run = Schedule::now(role.world, "limitedHero");
        ASSERT_TRUE(run);
        EXPECT_NEAR(run->left, 5 * 60 * 60, 60);
        EXPECT_EQ(run->gone + run->left, 72 * 60 * 60);
        EXPECT_FALSE(Schedule::now(role.world, "luckyPool"));
    });
    Clock::pass(5h + 1min);
    server->change(player, [](Role& role) { EXPECT_FALSE(Schedule::now(role.world, "limitedHero")); });
    // Closing by hand also takes away the runs that the calendar has for the coming days.
    server->change([](ServerSettings& settings) { settings.open["luckyPool"] = 0; });
    EXPECT_TRUE(runs("luckyPool").empty());
}

TEST_F(PeopleTest, WhoIsAwayIsAttackedThreeTimesADayForAWeek)
{
    const auto attacks = [this] {
        int attacks = 0;
        server->change(player, [&](Role& role) {
            // mayAttack() itself counts what it allows, so ten tries show the limit. The escort
            // has a count of its own and is still free when the arena's three are used up.
            for (int i = 0; i < 10; i++)
                attacks += mayAttack(role, "arena");
            EXPECT_EQ(mayAttack(role, "escort"), attacks > 0);
        });
        return attacks;
    };
    // The steps add up to 0, 1, 7 and 8 days away: after seven days he is still attacked, after
    // eight no more.
    for (const auto& [passed, expected] : {std::pair(0h, 3), {24h, 3}, {24h * 6, 3}, {24h, 0}}) {
        Clock::pass(passed);
        EXPECT_EQ(attacks(), expected);
    }
    ask(Broadcast::updateList());
    EXPECT_EQ(attacks(), 3) << "he is back";
}

TEST_F(PeopleTest, WhoIsOnlyFoughtOrLookedAtHasntBeenThere)
{
    const Server::Player leader = server->enter("沈青崖");
    const auto daysAway = [&] {
        int64_t seconds = 0;
        // personOf() renews his line with Seen::Before, so asking doesn't count as a visit.
        server->change(leader, [&](Role& role) { seconds = Clock::seconds() - personOf(role).lastSeen(); });
        // A minute is added so that five days less a few seconds don't count as four.
        return (seconds + 60) / (24 * 60 * 60);
    };
    // Makes the table while both have just entered. Without it the first question, five days
    // later, would fill it with everybody as seen now, and the days away would be 0.
    look();
    Clock::pass(24h * 5);
    EXPECT_EQ(daysAway(), 5);
    player = leader;
    ask(Broadcast::updateList());
    EXPECT_EQ(daysAway(), 0);
}

TEST_F(PeopleTest, DevelopersLetTheTimeRunAheadAndNeverBack)
{
    const auto time = [](const HeartReply& heart) { return *heart.times->serverTime / 1000; };
    EXPECT_EQ(refusal(passTime{3600}), Error::NotOpen);
    server->change([this](ServerSettings& settings) { settings.developers = {player.account}; });
    const int64_t now = time(ask(Broadcast::updateList()));
    EXPECT_EQ(time(ask(passTime{3600})), now + 3600);
    EXPECT_EQ(refusal(passTime{-3600}), Error::BadMessage);
    // The hour that was skipped has to outlast a restart, or the time told to players would run
    // back.
    restart();
    player = server->enter("摆渡人");
    EXPECT_EQ(time(ask(Broadcast::updateList())), now + 3600);
}
