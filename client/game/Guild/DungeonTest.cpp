/*
 * Plays the guild dungeon through its screens against a server in the same process. The fixture
 * writes the player's guild, progress and bosses straight into the server; the tests then tap
 * through map, boss and reward, or send single messages where only the server's rules matter.
 * Moving the clock brings on midnight, Monday and the map's own refreshing. Rows on the map are
 * found by the life they show, so the screen must have heard of a change before its new text can
 * be tapped.
 */
#include "data/Kinds.h"
#include "data/data_card_card.h"
#include "engine/Clock.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildSample.h"
#include "game/PlayerTest.h"
#include "network/messages/gift.h"
#include "server/game/Bags.h"
#include "server/game/Days.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"
#include "server/game/union/Bosses.h"

namespace {

using Row = GuildBosses::Row;
constexpr int s_first = 1001, s_second = 1002, s_third = 1003;
constexpr int s_skips = 4;  // Fights, which take long to watch on a busy machine.

struct GuildDungeonTest : PlayerTest {
    GuildDungeonTest()
    {
        become([](Role& role) {
            train(role, 46);
            role.get<Profile>().vip = s_skips;
            putIntoGuild(role);
            findGuild(role)->level(GUILD_BUILD_TYPE::fuben) = 1;
            // Brings him as far as the second boss demands, so that one opens as soon as the first
            // is slain.
            role.get<Campaign>().grades[table<Row>()[s_second].battle] = 1;
            bossesOf(role.world, findGuild(role)->id) = {};
        });
    }
    void change(const std::function<void(Role&)>& work) { server.change(visitor, work); }
    int64_t life(int boss)
    {
        return look([boss](Role& role) {
            return bossesOf(role.world, findGuild(role)->id).lifeOf(table<Row>()[boss]);
        });
    }
    // Writes the life only. Nobody is noted as a striker, so a boss brought to 0 in this way pays
    // the player nothing unless he has struck him as well.
    void setLife(int boss, int64_t life)
    {
        change([&](Role& role) { bossesOf(role.world, findGuild(role)->id).struck[boss].life = life; });
    }

    void enter()
    {
        ChangeState(game, GAME_STATE::STATE_GUILD_FUBEN);
        ASSERT_TRUE(player.waitFor("@DungeonTriesLeft"));
    }
    // Joins the life on the server at this moment to the full one from the boss's card, as in
    // 0/500 for a slain boss of 500. A text fetched before a change finds the row that has not yet
    // heard of it.
    std::string lifeText(int boss)
    {
        const int full = ResMgr::getCardData(table<Row>()[boss].card).base[0];
        return std::to_string(life(boss)) + "/" + std::to_string(full);
    }
    void open(int boss)
    {
        tapBeside(lifeText(boss), "itemBg_node");
        ASSERT_TRUE(player.waitFor("@DungeonLog"));
    }
    void sendLead()
    {
        tap("@GoChallenge");
        tap("@GoFight");
        ASSERT_TRUE(player.waitFor("@HeroLess"));
        tapNamed("confirmBtn");  // Alone, although six could go.
    }
    void watch()
    {
        ASSERT_TRUE(skipFight("@BossThisHit"));
        tap("@OK");
    }
    ObjectId lead()
    {
        return look([](Role& role) { return role.get<Team>().at(1).hero; });
    }
    // Goes past the screen and returns the refusal's code, 0 when the strike was accepted.
    int strike(const std::vector<TeamSlot>& team)
    {
        return refusal(Guild::unionFBfight{s_first, 1, written(team)});
    }
};

}

TEST_F(GuildDungeonTest, AStrikeTakesFromTheLifeThatAllShare)
{
    enter();
    const int64_t before = life(s_first);
    open(s_first);
    sendLead();
    watch();
    ASSERT_TRUE(comes([&] { return player.sees("@DungeonLog") && player.sees(lifeText(s_first)); }));
    EXPECT_LT(life(s_first), before);
    tapNamed("returnBtn");
    // One request came from entering, the second from leaving the boss after a strike. A third
    // would mean that the map asks too often, one that it stays old.
    EXPECT_TRUE(comes([this] { return waiting == 0 && server.received<Guild::enterUnionCopy>() == 2; }));
    EXPECT_TRUE(player.sees(lifeText(s_first)));
}

TEST_F(GuildDungeonTest, AStrikeWhoseAnswerWasLostIsSeenInHisLife)
{
    enter();
    open(s_first);
    const int64_t before = life(s_first);
    // The server carries out the strike, but its answer never arrives.
    server.lose<Guild::unionFBfight>();
    sendLead();
    ASSERT_TRUE(comes([this] { return waiting == 0 && player.sees("@DungeonLog"); }));
    EXPECT_LT(life(s_first), before);
    EXPECT_TRUE(comes([this] { return player.sees(lifeText(s_first)); }));
    // The client must not send the strike again by itself: that would cost a second attack.
    EXPECT_EQ(server.received<Guild::unionFBfight>(), 1);
}

TEST_F(GuildDungeonTest, WhomOthersHaveSlainMeanwhileIsSeenDead)
{
    enter();
    open(s_first);
    tap("@GoChallenge");
    ASSERT_TRUE(player.waitFor("@GoFight"));
    // He dies while the team is being chosen, after the client has last heard that he stands.
    setLife(s_first, 0);
    tap("@GoFight");
    ASSERT_TRUE(player.waitFor("@HeroLess"));
    tapNamed("confirmBtn");
    ASSERT_TRUE(player.waitFor("@GuildBossIsSlain"));
    tap("@guanbi");
    EXPECT_TRUE(player.waitFor(lifeText(s_second)));
}

TEST_F(GuildDungeonTest, HeroesGoOnceADayTheLeadingOneWhereverHeIsDemanded)
{
    const ObjectId lead = this->lead();
    const ObjectId other = look([](Role& role) { return role.get<Team>().at(2).hero; });
    // Refused because the leading hero is missing from the team.
    EXPECT_EQ(strike({{other, 1}}), 2900088);
    change([](Role& role) { fill(role, BAG_TYPE::daoju); });
    // Full bags are answered with a flag, not a refusal, and use up nothing: three strikes are
    // still accepted afterwards.
    EXPECT_EQ(ask(Guild::unionFBfight{s_first, 1, written({{lead, 1}})}).isFull, 1);
    change([](Role& role) { role.get<Bag>().counts.clear(); });
    EXPECT_EQ(strike({{lead, 1}, {other, 2}}), 0);
    // The second hero has gone once today and spoils the team, while the leading one may go again:
    // the same strike without him is accepted next.
    EXPECT_EQ(strike({{lead, 1}, {other, 2}}), 2900087);
    EXPECT_EQ(strike({{lead, 1}}), 0);
    EXPECT_EQ(strike({{lead, 1}}), 0);
    // Three accepted strikes are the day's share; the refused ones before did not count.
    EXPECT_EQ(strike({{lead, 1}}), 2900089);
    enter();
    open(s_first);
    tap("@GoChallenge");
    EXPECT_TRUE(player.waitFor("今日帮派副本次数已用完"));
    // With no attacks left the client says so by itself, without asking the server for heroes.
    EXPECT_EQ(server.received<Guild::chooseCard>(), 0);
    tapNamed("returnBtn");
    live(24h);
    EXPECT_EQ(strike({{lead, 1}, {other, 2}}), 0);
}

TEST_F(GuildDungeonTest, WhoChoosesOverMidnightChoosesAmongAll)
{
    const ObjectId other = look([](Role& role) { return role.get<Team>().at(2).hero; });
    // Uses up both heroes for today, so that midnight has something to give back.
    EXPECT_EQ(strike({{lead(), 1}, {other, 2}}), 0);
    setLife(s_first, 0);
    enter();
    open(s_second);
    tap("@GoChallenge");
    ASSERT_TRUE(player.waitFor("@Joined"));
    // The label counts the chosen heroes; 1 means that only the leading one goes.
    const auto isAlone = [this] { return shown("numLabel") == "1"; };
    player.tap(ResMgr::getCardData(look([](Role& role) {
        return own<Heroes>(role, role.get<Team>().at(3).hero).card;
    })).name);
    EXPECT_FALSE(isAlone());
    live(24h);
    // After midnight those who had gone can be chosen again, and their mark disappears without the
    // window being opened anew.
    EXPECT_TRUE(comes([this] { return !player.sees("@Joined"); }, 100ms));
    EXPECT_FALSE(isAlone()) << "whom he has chosen stays";

    // With the bosses cleared, the first stands again and the second is closed, so both windows
    // over the map have to go, with the reason told just once.
    change([](Role& role) { bossesOf(role.world, findGuild(role)->id) = {}; });
    Clock::pass(15min);
    EXPECT_TRUE(comes([this] { return !player.sees("@GoFight") && !player.sees("@DungeonLog"); }, 100ms));
    EXPECT_EQ(told, std::vector<std::string>{"这里尚未开启"});
}

TEST_F(GuildDungeonTest, WhoeverHasFoughtHimTakesTheRewardOnceHeIsSlain)
{
    // One point of life left, so that any strike slays him and counts as the player's.
    setLife(s_first, 1);
    enter();
    open(s_first);
    sendLead();
    watch();
    tap("@guanbi");
    ASSERT_TRUE(player.waitFor(lifeText(s_second)));  // The next one stands in front.
    // The second still stands, so the third is closed even to a message sent past the screen.
    EXPECT_EQ(refusal(Guild::unionFBfight{s_third, 1, "[[1,1],]"}), 2900093);

    const auto contribution = [](Role& role) { return held(role, Money::guildContribution); };
    const int64_t before = look(contribution);
    // He has not fought the second, and nothing waits for him there.
    EXPECT_EQ(refusal(Guild::getFubenReward{s_second}), 2900098);
    tapBeside(lifeText(s_first), "reward_box");
    // The reward is paid but the answer lost. The box must find out that it was taken, and a
    // further claim must be refused, so that the contribution grows by 100 once and not twice.
    server.lose<Guild::getFubenReward>();
    tap("@Claim");
    EXPECT_TRUE(comes([this] { return waiting == 0 && scene().find("taken")->visible(); }));
    server.lose<Guild::getFubenReward>(false);
    EXPECT_EQ(refusal(Guild::getFubenReward{s_first}), 2900090);
    EXPECT_EQ(look(contribution), before + 100);
}

TEST_F(GuildDungeonTest, AFullBagKeepsTheRewardInItsBoxUntilThereIsRoom)
{
    EXPECT_EQ(strike({{lead(), 1}}), 0);
    enter();
    // Kept from before his death, because the map still shows this life until it hears of him
    // again.
    const std::string wounded = lifeText(s_first);
    setLife(s_first, 0);
    change([](Role& role) { fill(role, BAG_TYPE::daoju); });
    // Opening and leaving the boss is what tells the map that he is dead; only then does his row
    // show 0.
    tapBeside(wounded, "itemBg_node");
    tap("@guanbi");
    tapBeside(lifeText(s_first), "reward_box");
    tap("@Claim");
    ASSERT_TRUE(player.waitFor("去整理"));
    rest();
    // Leaves the hint about the full bags; the reward box beneath is still open for the second
    // claim.
    stage.key(Key::Back);
    change([](Role& role) { role.get<Bag>().counts.clear(); });
    tap("@Claim");
    ASSERT_TRUE(comes([this] { return !player.sees("@StageClearReward"); }));
    tapBeside(lifeText(s_first), "reward_box");
    EXPECT_TRUE(comes([this] { return scene().find("taken") && scene().find("taken")->visible(); }));
}

TEST_F(GuildDungeonTest, OnMondayTheWeeksDamageIsPaidOnceAndTheDungeonBeginsAnew)
{
    EXPECT_EQ(strike({{lead(), 1}}), 0);
    EXPECT_EQ(ask(Guild::enterSingleCopy{s_first}).struck, 1);
    const auto owed = [this](int kind, std::string_view says = {}) {  // Other events end on Sunday, too.
        const auto all = ask(rewardCenter::getInfo()).records;
        return std::ranges::count_if(all, [&](const rewardCenter::Waiting::Record& record) {
            // Every text starts with an empty one, so without says the kind alone decides.
            return record.kind == kind && record.values.at(0).starts_with(says);
        });
    };
    constexpr int s_dungeon = 17, s_event = 11;
    EXPECT_EQ(owed(s_dungeon), 0);
    setLife(s_first, 0);
    // Days until next Monday, with weekdays from 1 to 7: on a Wednesday 8 - 3 = 5, on a Monday a
    // whole week of 7.
    live(24h * (8 - Days::weekday()));
    EXPECT_EQ(owed(s_dungeon), 1);
    // He struck the slain boss and left the reward in its box, so it is sent to him when the week
    // ends.
    EXPECT_EQ(owed(s_event, "帮派副本"), 1);
    EXPECT_EQ(ask(Guild::enterSingleCopy{s_first}).struck, 0);
    // Empties the centre, so that what is counted after the second week comes from that week
    // alone.
    EXPECT_EQ(ask(rewardCenter::getReward{.which = rewardCenter::getReward::All}).fullBags.size(), 0u);
    setLife(s_first, 1'000'000);  // His guild may have slain him on the first morning.
    EXPECT_EQ(strike({{lead(), 1}}), 0);
    setLife(s_first, 0);
    EXPECT_EQ(refusal(Guild::getFubenReward{s_first}), 0);
    live(24h * (8 - Days::weekday()));
    EXPECT_EQ(owed(s_dungeon), 1);
    // This time he took the reward himself, so only the damage is owed.
    EXPECT_EQ(owed(s_event, "帮派副本"), 0);
}

TEST_F(GuildDungeonTest, WhoeverLooksWhileANewWeekBeginsSeesIt)
{
    setLife(s_first, 0);
    enter();
    // The second boss has full life before and after, so his row can still be tapped, although the
    // map takes him for open and the server no longer does.
    change([](Role& role) { bossesOf(role.world, findGuild(role)->id) = {}; });
    tapBeside(lifeText(s_second), "itemBg_node");
    EXPECT_TRUE(player.waitFor(table<Row>()[s_second].preTxt.value()));  // He is closed again.
}

TEST_F(GuildDungeonTest, ARewardLeftOpenOverMondayIsSaidToWaitInTheRewardCentre)
{
    EXPECT_EQ(strike({{lead(), 1}}), 0);
    enter();
    setLife(s_first, 0);
    // Lets the map refresh itself and learn of the death, without which the row would not show 0.
    Clock::pass(15min);
    tapBeside(lifeText(s_first), "reward_box");
    ASSERT_TRUE(player.waitFor("@Claim"));
    // The week turns while the box is open. The claim must then close it and say once where the
    // reward has gone.
    change([](Role& role) { bossesOf(role.world, findGuild(role)->id) = {}; });
    tap("@Claim");
    EXPECT_TRUE(comes([this] { return !player.sees("@Claim") && waiting == 0; }));
    EXPECT_EQ(told, std::vector<std::string>{"帮派副本又过了一周，没领的奖励在领奖中心"});
}

// Whether he stood before the chapter's last boss, or a chapter further, which is closed again.
struct GuildMondayTest : GuildDungeonTest, testing::WithParamInterface<int> { };
// With 4, bosses 1001 to 1004 are slain and the fifth stands in front; with 5, the whole first
// chapter is done and the map opens on the second.
INSTANTIATE_TEST_SUITE_P(All, GuildMondayTest, testing::Values(4, 5));

TEST_P(GuildMondayTest, TheOpenMapStandsAtTheFirstBoss)
{
    change([](Role& role) { findGuild(role)->level(GUILD_BUILD_TYPE::fuben) = 4; });
    for (int i = 0; i < GetParam(); i++)
        setLife(s_first + i, 0);
    enter();
    // Proves that the first boss is out of view to begin with; otherwise seeing him at the end
    // would say nothing about the scrolling.
    ASSERT_FALSE(player.sees(lifeText(s_first)));
    change([](Role& role) { bossesOf(role.world, findGuild(role)->id) = {}; });
    Clock::pass(15min);
    EXPECT_TRUE(comes([this] { return player.sees(lifeText(s_first)) && waiting == 0; }, 16ms));
}

TEST_F(GuildDungeonTest, OthersGoThereToo)
{
    const int64_t full = life(s_first);
    live(24h);
    EXPECT_LT(life(s_first), full);
    const auto strikers = ask(Guild::showHurtList()).list;
    // Counted in the server's reply, which has none of the rows that the ranking adds to fill
    // itself up.
    EXPECT_GT(strikers.size(), 3u);
}

TEST_F(GuildDungeonTest, BossesOfALargeGuildLastAWeekAlsoWhenItsMembersHaveGrown)
{
    change([](Role& role) {
        for (auto& [id, guild] : guilds(role.world))
            guild.level(GUILD_BUILD_TYPE::fuben) = 1;  // As they needed it when they were weak.
    });
    live(24h * (8 - Days::weekday()));
    // From Monday to Sunday of the same week, the last day before the bosses begin anew.
    live(24h * 6);
    EXPECT_EQ(Days::weekday(), 7);
    const auto [level, fought, standing] = look([](Role& role) {
        constexpr auto dungeon = GUILD_BUILD_TYPE::fuben;
        GuildRecord* largest = nullptr;
        // Looks for the largest guild without the player, so that only the simulated members have
        // fought; of equal ones the first is kept.
        for (auto& [id, guild] : guilds(role.world))
            if (!guild.find(role.id) && (!largest || guild.members.size() > largest->members.size()))
                largest = &guild;
        const GuildBosses& bosses = bossesOf(role.world, largest->id);
        const int level = largest->level(dungeon);
        return std::tuple(level, bosses.struck.size(),
            std::ranges::count_if(table<Row>(),
                [&](const Row& row) { return bosses.stateOf(row, level) == GuildBoss::State::Alive; }));
    });
    EXPECT_GT(fought, 3u) << level;
    // One boss alive on the last day means that the guild has not run out of them, even with
    // members stronger than at the start. The level is printed if it fails.
    EXPECT_EQ(standing, 1) << level;
}
