/*
 * Plays the dragon's visit through the messages a client sends, with a clock that the tests move
 * on. The fixture puts a player as assistant into the largest guild, with nothing set to begin by
 * itself and known funds. From there the tests call the dragon, let time pass and compare what the
 * hall, the rewards owed and the unread news say. Where a fight would take too long, they set its
 * life or level directly. The last test needs no server and checks the table of rewards alone.
 */
#include "server/game/union/GuildDragon.h"

#include "network/messages/chat.h"
#include "network/messages/gift.h"
#include "network/messages/union/welfare.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Days.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/union/Members.h"

using namespace std::chrono_literals;

namespace {

using Today = GuildDragonHall::Today;

struct GuildDragonTest : ServerTest {
    GuildDragonTest()
    {
        // Goes on to the next full hour each time: at second 40000 of the day, 40000 % 3600 = 400,
        // so 3200 seconds pass and it is 12:00.
        while (Days::hour() != 12)  // Whatever begins in the evening is far away.
            Clock::pass(std::chrono::seconds(3600 - Days::second() % 3600));
        player = server->enter("摆渡人");
        server->change(player, [this](Role& role) {
            train(role, 46);
            role.get<Purse>() = {.gold = 1000, .silver = 100000};
            // The largest guild has many others who strike beside the player.
            GuildRecord& guild = std::ranges::max_element(guilds(role.world), {}, [](const auto& one) {
                return one.second.members.size();
            })->second;
            join(role, guild);
            guild.find(role.id)->job = GUILD_JOB_TYPE::assistant;
            guild.level(GUILD_BUILD_TYPE::qinglong) = 2;
            id = guild.id;
            // of() first begins what is already due; after that a start of -1 keeps anything else
            // from beginning and spending.
            for (const auto& [kind, gathering] : Gathering::all())
                gathering->of(role.world, guild).start = -1;
            // Set after the loop, as the calls in it may still have taken from the funds.
            guild.funds = 5000;
        });
    }
    void change(const std::function<void(Role&, GuildRecord&)>& change)
    {
        // Finds the guild by the id that was kept, not by the player's profile.
        server->change(player, [&](Role& role) { change(role, *findGuild(role.world, id)); });
    }
    GuildDragonHall hall() { return ask(Guild::bossHistory{id}); }
    int call() { return ask(Guild::bossCreate{id}).result; }
    size_t owed() { return ask(rewardCenter::getInfo()).records.size(); }

    int id = 0;
};

}

TEST_F(GuildDragonTest, AnOfficerCallsHimOnceADayForTheGuildsFunds)
{
    EXPECT_EQ(refusal(Guild::bossPve{id}), 0);  // Nobody is hurt by a strike at the last one.
    const GuildDragonHall before = hall();
    EXPECT_EQ(before.today, Today::Waits);
    // One office below what a call needs.
    change([](Role& role, GuildRecord& guild) { guild.find(role.id)->job = GUILD_JOB_TYPE::elder; });
    EXPECT_EQ(refusal(Guild::bossCreate{id}), GuildError::NoOffice);
    change([](Role& role, GuildRecord& guild) {
        guild.find(role.id)->job = GUILD_JOB_TYPE::assistant;
        // One short of the cost of 1000, which also shows in the funds of 4000 after the call.
        guild.funds = 999;
    });
    EXPECT_EQ(refusal(Guild::bossCreate{id}), 2900035);
    change([](Role&, GuildRecord& guild) { guild.funds = 5000; });
    EXPECT_EQ(refusal(Guild::bossCreate{id + 1}), Error::BadMessage);

    EXPECT_EQ(call(), GuildDragonCalled::Comes);
    // While he is here a second call gets an answer; once he has gone it is refused.
    EXPECT_EQ(call(), GuildDragonCalled::IsHere);
    EXPECT_EQ(hall().today, Today::IsHere);
    EXPECT_EQ(hall().funds, 4000);
    // One minute more than the visit lasts, and still the same day, so the next call is refused
    // for having been today.
    Clock::pass(31min);
    EXPECT_EQ(hall().today, Today::HasGone);
    EXPECT_EQ(refusal(Guild::bossCreate{id}), 2900017);
    Clock::pass(24h);
    EXPECT_EQ(hall().today, Today::Waits);
}

TEST_F(GuildDragonTest, MembersStrikeHimAndWhoHasLeftIsPaidOnce)
{
    call();
    const BossState first = ask(Guild::bossState{id});
    EXPECT_EQ(first.boss.left, 1800);
    const BossStrike strike = ask(Guild::bossPve{id});
    ASSERT_TRUE(strike.own && strike.records);
    EXPECT_EQ(strike.rewards.size(), 2u);
    Clock::pass(60s);
    const BossState later = ask(Guild::bossState{id});
    // Life has fallen by more than the player's own strike, so others have struck in that minute.
    EXPECT_LT(later.boss.life, first.boss.life - strike.own->lastDamage);
    EXPECT_FALSE(later.hits.empty());

    const size_t before = owed();
    // He leaves while the fight is on, and is paid for his strike all the same when it ends.
    change([](Role& role, GuildRecord&) { leave(role); });
    Clock::pass(30min);
    EXPECT_EQ(owed(), before + 1);
    // A day later nothing more is owed: a fight that has been paid isn't paid again.
    Clock::pass(24h);
    EXPECT_EQ(owed(), before + 1);
}

TEST_F(GuildDragonTest, TheLastStrikeIsPaidAndTheNextOneIsStronger)
{
    call();
    change([](Role& role, GuildRecord& guild) {
        BossFight& fight = GuildDragon::fight(role.world, guild);
        // With one life left, the player's next strike is the last.
        fight.life = 1;
        fight.level = 9;
    });
    EXPECT_EQ(ask(Guild::bossTop{id}).rows.at(0).account, "");
    const size_t before = owed();
    ask(Guild::bossPve{id});
    // Two entries: one for his rank and one for the last strike.
    EXPECT_EQ(owed(), before + 2);
    const BossResult result = ask(Guild::bossResult{id});
    EXPECT_EQ(result.finish, BossFinish::Over);
    EXPECT_EQ(result.told.slayer, "摆渡人");
    EXPECT_EQ(result.rewards.size(), 3u);
    EXPECT_NE(ask(Guild::bossTop{id}).rows.at(0).account, "");
    // Slain at level 9, so the next would be 9 + 1 = 10.
    EXPECT_EQ(hall().dragon, 10);  // As high as the hall lets him grow.
    Clock::pass(24h);
    call();
    change([](Role& role, GuildRecord& guild) { GuildDragon::fight(role.world, guild).life = 0; });
    // Slain at 10 he doesn't reach 11, as a building of level 2 allows no more.
    EXPECT_EQ(hall().dragon, 10);
}

TEST_F(GuildDragonTest, HeComesByHimselfAndHomeTellsOfIt)
{
    // At 12:50. Nobody calls him in this test; asking for the unread news is enough to begin the
    // visit.
    ask(Guild::setTimeState{AutoStart::Dragon, 12 * 60 + 50});
    const auto state = [this] { return ask(chat::getUnRead()).events.unionBossState; };
    EXPECT_EQ(state(), int(Today::Waits));
    Clock::pass(55min);
    EXPECT_EQ(state(), int(Today::IsHere));
    // From 12:00 on, 55 minutes lead to 12:55, so 5 of his 30 minutes are over.
    EXPECT_EQ(ask(Guild::bossState{id}).boss.left, 25 * 60);
    change([](Role& role, GuildRecord& guild) { GuildDragon::fight(role.world, guild).life = 0; });
    // Slain before his time was up, he counts as gone for the rest of the day.
    EXPECT_EQ(state(), int(Today::HasGone));
}

TEST(GuildDragonRewards, ByRankAndByTheDragonsLevel)
{
    EXPECT_EQ(GuildDragon::rewards(1, 10).at(0).num, 140'000);
    EXPECT_EQ(GuildDragon::rewards(5, 0).at(1).num, 375);
    EXPECT_EQ(GuildDragon::rewards(50, 0).at(0).num, 18'000);
    // A rank far down the list still gets the last tier.
    EXPECT_EQ(GuildDragon::rewards(2000, 0).at(0).num, 15'000);
}
