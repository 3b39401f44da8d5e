// What becomes of waits and counted days when the machine's clock was wrong, or its owner travels.
#include "engine/Date.h"
#include "network/messages/activity/calendar.h"
#include "network/messages/activity/deluxe.h"
#include "network/messages/activity/limitedHero.h"
#include "network/messages/activity/logins.h"
#include "network/messages/activity/monthCard.h"
#include "network/messages/activity/vipFuli.h"
#include "network/messages/cross.h"
#include "network/messages/detainDart.h"
#include "network/messages/gift.h"
#include "network/messages/iap.h"
#include "network/messages/logingift.h"
#include "network/messages/pay.h"
#include "network/messages/revelry.h"
#include "network/messages/shop.h"
#include "network/messages/snatch.h"
#include "network/messages/union/buildings.h"
#include "network/messages/union/welfare.h"
#include "server/ServerTest.h"
#include "server/game/Days.h"
#include "server/game/Deeds.h"
#include "server/game/Online.h"
#include "server/game/Others.h"
#include "server/game/Owed.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"
#include "server/game/chat/Answers.h"
#include "server/game/chat/Talk.h"
#include "server/game/detainDart/Carts.h"
#include "server/game/iap/Recharge.h"
#include "server/game/union/GuildDragon.h"
#include "server/game/union/Members.h"

using namespace std::chrono_literals;

namespace {

constexpr std::time_t s_hour = 60 * 60, s_day = 24 * s_hour;
// Whole weeks, 364 days, so the day of the week stays the same as well.
constexpr std::time_t s_year = 52 * 7 * s_day;  // The same events run then.

// The clock stands still until it is set again, so a wait can't run out by itself while the test
// works.
void setClock(std::time_t time)
{
    Clock::hold(Clock::Moment::clock::from_time_t(time));
}

// Lets a test work on the player's role directly in the server, past the messages, for what no
// message can bring about.
struct ClockTest : ServerTest {
    void change(const std::function<void(Role&)>& work) { server->change(player, work); }
    // change() hands nothing back, so the result is carried out through a captured variable. T
    // needs a default value for that.
    template <class T> T told(const std::function<T(Role&)>& work)
    {
        T result{};
        change([&](Role& role) { result = work(role); });
        return result;
    }
};

}

// Begins every wait while the clock stands 364 days ahead, then sets it right. An end noted by the
// wrong clock would lie almost a year away, so each wait has to count as over then. Before that,
// each one begun here must still be running, or the second check would prove nothing.
TEST_F(ClockTest, NothingIsOverAtOnceOrWaitsForAYearThatWasNone)
{
    constexpr int s_friday = 19'678;
    const std::time_t now = Date::moment(s_friday, 12 * 60);
    setClock(now + s_year);
    // The level and the money are there so that what follows isn't refused for want of either.
    player = server->enter("摆渡人", [](Role& role) {
        train(role, 60);
        role.get<Purse>() = {.gold = 100'000, .silver = 1'000'000};
        comeOnline(role);
    });
    // The second player only serves the wait between two guilds. own keeps the first, so that
    // player can be put back afterwards.
    const Server::Player own = player, friendly = server->enter("阿苇", [](Role&role) { train(role, 60); });
    int guild = 0;
    change([&](Role& role) {
        // Picks the guild with the most members. There has to be one, as the result is used
        // without a check.
        GuildRecord& joined = std::ranges::max_element(guilds(role.world), {}, [](const auto& one) {
            return one.second.members.size();
        })->second;
        join(role, joined);
        // An assistant and not the leader, so that the leader's seat is still to be won below.
        joined.find(role.id)->job = GUILD_JOB_TYPE::assistant;
        joined.level(GUILD_BUILD_TYPE::qinglong) = 2;
        joined.funds = 100'000;
        for (const auto& [kind, gathering] : Gathering::all())
            gathering->of(role.world, joined).start = -1;
        // Only the id is kept: the record belongs to a world that lasts no longer than this piece
        // of work, so later ones look it up again.
        guild = joined.id;
    });
    // Outside the waits because one lambda writes it and another compares with it after the clock
    // has changed.
    size_t lines = 0;

    // isOver may do more than look: some send the very message that had to wait. The waits share
    // one player and one guild, so each has to leave both fit for the next.
    struct Wait {
        std::string_view name;
        std::function<void()> begin;  // None: it has begun by itself.
        std::function<bool()> isOver;
    };
    const std::vector<Wait> waits{
        {"a free recruit", [&] { ask(recrute{Recruiting::Small}); },
            [&] { return ask(getPubStat()).clocks.small == 0; }},
        {"a sweep", [&] { change(restFromSweep); }, [&] { return told<int>(sweepWait) == 0; }},
        {"a cart", [&] { change([](Role& role) { Carts::send(role.world, role.id, 60, 1); }); },
            [&] { return ask(yaBiaoSystem::getBaseInfo()).state == yaBiaoSystem::RoadState::Arrived; }},
        {"a look for others' carts", [&] { ask(yaBiaoSystem::refreshAllEnemy()); },
            [&] { return refusal(yaBiaoSystem::refreshAllEnemy()) == 0; }},
        {"a guild after another",
            [&] {
                // Joining and leaving at once starts the wait before this player may apply to a
                // guild again.
                server->change(friendly, [&](Role& role) {
                    join(role, *findGuild(role.world, guild));
                    leave(role);
                });
            },
            [&] {
                // post() sends as whoever player is, so the friend takes that place for one
                // message. The result is kept first, and own is put back before returning.
                player = friendly;
                const int refused = refusal(Guild::apply{guild});
                player = own;
                return refused == 0;
            }},
        {"a leader's seat",
            [&] {
                change([](Role& role) {
                    GuildRecord& guild = guildOf(role);
                    // The leader is made to look five days gone, so that the seat can be contested
                    // at all.
                    guild.leader().goneSince = Clock::seconds() - 5 * s_day;
                    nominate(role);
                });
            },
            [&] {
                // Noted anew by the clock as it stands now. The earlier note was made by the clock
                // that ran ahead and would lie in the future once it is set right; here only the
                // wait for the decision is tested.
                change([](Role& role) { guildOf(role).leader().goneSince = Clock::seconds() - 5 * s_day; });
                return told<bool>([](Role& role) {
                    decideSeats(role.world);
                    return guildOf(role).leader().role == role.id;
                });
            }},
        {"the workshop",
            [&] {
                // One round at the normal pace. It is over once the check brings rewards.
                ask(Guild::unionWorkShopProduct{guild, WorkshopPace::Normal, 1});
            },
            [&] { return !ask(Guild::checkWorkShopTime()).rewards.empty(); }},
        {"a feast", [&] { ask(Guild::openActivities{GuildWelfare::Feast}); },
            [&] { return ask(Guild::checkTime{GuildWelfare::Feast}).seconds == 0; }},
        {"the guild's dragon", [&] { ask(Guild::bossCreate{guild}); },
            [&] { return ask(Guild::bossHistory{guild}).today == GuildDragonHall::Today::Waits; }},
        {"a shield", [&] { ask(Duobao::useMianzhan{"2"}); },
            [&] { return ask(Duobao::getNeiWaiGongList()).shield.seconds == 0; }},
        {"a free limited hero", [&] { ask(drawLimitHero{1}); },
            [&] { return refusal(drawLimitHero{1}) == 0; }},
        {"other rivals", [&] { ask(cross::crossRankList()); },
            [&] { return refusal(cross::crossReset()) == 0; }},
        {"paid gold",
            [&] {
                // The order comes first because its token is what the payment names. Right after
                // paying, the experience must still be 0.
                const auto order
                    = ask(generateOrder{.acc = player.account, .payitem = "1_1", .payway = "Inland_android"});
                server->pay(order.order.token, 1h);
            },
            [&] { return ask(GameIap::main{.payway = "Inland_android"}).vipData.curExp > 0; }},
        {"an answer",
            [&] {
                // The lines are counted after the answer has been ordered, so only one spoken
                // later makes them more.
                change([&](Role& role) {
                    expectAnswer(role, Answer::ToAll);
                    lines = worldTalk(role.world).size();
                });
            },
            [&] {
                // Answers are spoken when somebody asks for them, so hearAnswers() has to run
                // before the lines are counted.
                return told<bool>([&](Role& role) {
                    hearAnswers(role);
                    return worldTalk(role.world).size() > lines;
                });
            }},
        {"opening gifts", {}, [&] { return ask(kaifuReward::getInfo()).today == 1; }},
        {"the carnival", {}, [&] { return refusal(kaifukuanghuan::getBaseInfo{0}) == 0; }},
        {"the others' growth", {},
            [&] {
                // Growth is caught up on by the call, so it comes before the look at the highest
                // level.
                return told<bool>([](Role& role) {
                    growOlder(role.world);
                    return std::ranges::max(people(role.world), {}, &Person::level).level > 50;
                });
            }},
    };
    // Waits without a beginning are skipped here and asked only once, after the clock is set
    // right.
    for (const Wait& wait : waits)
        if (wait.begin) {
            // A failure names its wait and the loop goes on, so one broken wait doesn't hide the
            // others.
            wait.begin();
            EXPECT_FALSE(wait.isOver()) << wait.name;
        }
    // One step back for all of them: no time passes forward between the beginning and the second
    // check.
    setClock(now);
    for (const Wait& wait : waits)
        EXPECT_TRUE(wait.isOver()) << wait.name;
}

// Plays on server 2 with the clock ahead, then on server 1 with the right time. By the times alone
// server 2 would stay the latest for a year; Role::enter() sets its time to just before now, so
// server 1 comes first in the list.
TEST_F(ClockTest, TheLatestRoleIsTheOneThatWasPlayedLast)
{
    const std::time_t now = Clock::seconds();
    logIn();
    // The order matters: the role with the time ahead has to exist before the other one enters.
    for (const auto& [idx, time] : {std::pair{2, now + s_year}, {1, now}}) {
        setClock(time);
        // Goes along with every message from here on, so the role is made and entered on this
        // server.
        player.idx = idx;
        make("摆渡人");
        enter();
    }
    EXPECT_EQ(logIn().serverList.at(0).idx, 1);
}
