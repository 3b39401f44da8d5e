/*
 * Plays the challenge dungeons through requests to a test server and sets a role's parts by hand
 * where a state would take long to reach. The fixture gives the player a strong team and a spare
 * hero whose card that team already has, and a stranger with a hero of his own. Whole fights run
 * through fight(), while single requests check the order of the waves and the refusals. The last
 * test needs no server and checks the silver for damage alone.
 */
#include "server/game/actbattle/Dungeons.h"

#include "data/data_huodongfuben_huodongfuben.h"
#include "rules/FightScenes.h"
#include "rules/RobbingRules.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/actbattle/StrongTeam.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Team.h"

namespace {

// On a Tuesday. His own hero is stronger than all he meets here.
struct DungeonsTest : ServerTest {
    // The stranger enters only to own a hero: foreign is then an id that exists but doesn't belong
    // to the player.
    DungeonsTest()
    {
        player = server->enter("提灯人", [this](Role& role) {
            std::tie(lead, friendly) = assembleStrong(role);
            again = add<Heroes>(role, {.card = 151});
        });
        stranger = server->enter("路人", [this](Role& role) { foreign = add<Heroes>(role, {.card = 153}); });
    }
    void change(const std::function<void(Role&)>& change) { server->change(player, change); }

    // Asks for one wave after another until nextWave() is 0, and returns the reply to the last
    // one, so its record tells how the whole fight ended. The message is a copy because its wave
    // is overwritten each time.
    template <class M> typename M::Reply fight(M message)
    {
        typename M::Reply reply;
        for (int wave = 1; wave; wave = reply.nextWave()) {
            message.npc = wave;
            reply = ask(message);
        }
        return reply;
    }
    actPve activity(int id, const std::vector<TeamSlot>& team, int difficulty = 1)
    {
        return {.aid = id, .sysId = id, .npc = 1, .npcLv = difficulty, .fmt = written(team)};
    }

    Server::Player stranger;
    ObjectId lead = 0, friendly = 0, again = 0, foreign = 0;
};

}

TEST_F(DungeonsTest, AWonEliteTakesATryAndOpensTheNextALostOneTakesNone)
{
    // Nothing has been climbed yet, so step 2 is shut. Step 1 is open, but its second wave needs a
    // fight that the first one has begun.
    EXPECT_EQ(refusal(elitePve{2, 1}), Error::NotOpen);
    EXPECT_EQ(refusal(elitePve{1, 2}), Dungeons::NotNow);  // Nobody jumps over a wave,
    ASSERT_EQ(ask(elitePve{1, 1}).nextWave(), 2);
    EXPECT_EQ(refusal(elitePve{1, 3}), Dungeons::NotNow);
    const EliteFought won = fight(elitePve{1});
    ASSERT_TRUE(won.record().isWon());
    EXPECT_FALSE(won.coins.empty());
    EXPECT_EQ(refusal(elitePve{1, 3}), Dungeons::NotNow);  // nor wins the last one twice.
    EliteLadder ladder = ask(JingyingFuBenList());
    EXPECT_EQ(ladder.climbed, 1);
    EXPECT_EQ(ladder.tries.left, 2);

    // Seven climbed steps open the eighth, while the low level and the bare hero make sure that it
    // is lost. The tries then still stand at 2, since only the win before took one.
    change([](Role& role) {
        role.get<Profile>().level = 15;
        role.get<Team>().at(1).worn.clear();
        role.get<Dungeons>().climbed = 7;
    });
    EXPECT_FALSE(fight(elitePve{8}).record().isWon());
    EXPECT_EQ(ask(JingyingFuBenList()).tries.left, 2);
}

// A lesson leads there at level 15, whatever he has done until then.
TEST_F(DungeonsTest, WhoHasHardlyTrainedWinsTheFirstElite)
{
    // Dice have a say in each fight, so ten new roles try it and one of them may lose.
    int won = 0;
    for (int i = 0; i < 10; i++) {
        constexpr double hardly = 0.1;
        player = server->enter("学徒" + std::to_string(i), [](Role& role) {
            train(role, 15, hardly);
            role.get<Campaign>().furthest = 110501;
        });
        won += fight(elitePve{1}).record().isWon();
    }
    EXPECT_GE(won, 9);
}

TEST_F(DungeonsTest, WhoFallsStaysDownInTheNextWave)
{
    // The untrained hero has to fall in a wave that the team still wins. His final life of 0 shows
    // that he fell, and the second wave must then open with a single fighter on his side.
    change([this](Role& role) {
        role.get<Team>().places.push_back({.hero = again, .board = 2});  // Level 1.
        role.get<Dungeons>().climbed = 7;
    });
    const EliteFought first = ask(elitePve{8, 1});
    ASSERT_EQ(first.nextWave(), 2);
    ASSERT_EQ(first.record().finalLife({1, 2}), 0);
    EXPECT_EQ(ask(elitePve{8, 2}).record().events[0].init.own.size(), 1u);
}

TEST_F(DungeonsTest, ABoughtTryCostsMoreEachTimeUntilTomorrow)
{
    change([](Role& role) {
        role.get<Purse>().gold = 1000;
        role.get<Profile>().vip = 1;
    });
    // With tries left, neither kind sells another.
    EXPECT_EQ(refusal(buyEliteTimes()), Dungeons::TriesLeft);
    EXPECT_EQ(refusal(buyActTimes{6}), Dungeons::TriesLeft);
    change([](Role& role) {
        // From here on the gold tells the prices: 1000 falls to 980 for the activity, to 960 for
        // the first elite try and to 920 for the second, which costs 40. Each purchase needs the
        // tries used up again, hence 4 and then 5 used. A third elite try is refused at VIP level
        // 1, yet the true bodies still sell theirs, as they count apart.
        role.get<Dungeons>().today->elites.used = 3;
        role.get<Dungeons>().today->activities[6].used = 2;
    });
    EXPECT_EQ(refusal(buyActTimes{2}), Error::Outdated);
    EXPECT_EQ(ask(buyActTimes{6}).gold, 980);
    const DungeonTryBought elite = ask(buyEliteTimes());
    EXPECT_EQ(elite.left, 1);
    EXPECT_EQ(elite.gold, 960);
    EXPECT_EQ(elite.price, 40);
    change([](Role& role) { role.get<Dungeons>().today->elites.used = 4; });
    EXPECT_EQ(ask(buyEliteTimes()).gold, 920);
    change([](Role& role) { role.get<Dungeons>().today->elites.used = 5; });
    EXPECT_EQ(refusal(buyEliteTimes()), Dungeons::BoughtAll);
    EXPECT_EQ(ask(buyZhenShenTimes()).gold, 870);

    // A day later both the used and the bought tries are gone, so there are three again and the
    // price is back at 20.
    Clock::hold(Clock::now() + std::chrono::hours(24));
    const DungeonTries tomorrow = ask(JingyingFuBenList()).tries;
    EXPECT_EQ(tomorrow.left, 3);
    EXPECT_EQ(tomorrow.price, 20);
}

TEST_F(DungeonsTest, ATeamIsOfOwnHeroesEachOnceOnTheBoard)
{
    struct Case {
        std::vector<TeamSlot> team;
        int code;
    };
    constexpr int s_sameCard = 600005;
    // In order: a stranger's hero, one hero twice, two on one place, places 0 and 7, two heroes of
    // one card, an empty team, and one without the lead. Fighting and saving must refuse each with
    // the same code, or a team could be saved that can't fight.
    for (const Case& refused : std::vector<Case>{
             {{{lead, 1}, {foreign, 2}}, Error::BadMessage},
             {{{lead, 1}, {lead, 2}}, Error::BadMessage},
             {{{lead, 1}, {friendly, 1}}, Error::BadMessage},
             {{{lead, 0}}, Error::BadMessage},
             {{{lead, 7}}, Error::BadMessage},
             {{{lead, 1}, {friendly, 2}, {again, 3}}, s_sameCard},
             {{}, Dungeons::NobodyFights},
             {{{friendly, 1}}, Dungeons::LeadStays},
         }) {
        EXPECT_EQ(refusal(activity(6, refused.team)), refused.code) << written(refused.team);
        EXPECT_EQ(refusal(challengeFuben::save{6, written(refused.team), 6}), refused.code)
            << written(refused.team);
    }
    EXPECT_EQ(refusal(activity(2, {{lead, 1}})), Error::Outdated);  // Not on a Tuesday.
    // The team is a good one here, so only the difficulty can be what is refused.
    EXPECT_EQ(refusal(activity(6, {{lead, 1}}, 5)), Error::BadMessage);
}

TEST_F(DungeonsTest, WhenTheTriesAreGoneATicketIsGoodForOne)
{
    change([](Role& role) {
        role.get<Dungeons>().today->activities[6].used = 1;
        role.get<Bag>().counts[4035] = 1;
    });
    // The first fight takes the last try and leaves the ticket; the second takes the ticket. With
    // both gone the next is refused.
    for (const int ticketsLeft : {1, 0}) {
        const DungeonFought won = fight(activity(6, {{lead, 1}, {friendly, 2}}));
        ASSERT_TRUE(won.record().isWon());
        EXPECT_FALSE(won.things.empty());
        const ActivityDungeonState state = ask(HuoDongFuBenList()).all.at(6);
        EXPECT_EQ(state.tries.left, 0);
        EXPECT_EQ(state.num, ticketsLeft);
    }
    EXPECT_EQ(refusal(activity(6, {{lead, 1}})), Dungeons::NoTries);
}

TEST_F(DungeonsTest, AFullBagStopsAFightBeforeATryIsTaken)
{
    // The check only names the full bag, while the fight itself refuses. Both tries must still be
    // there afterwards.
    change([](Role& role) { fill(role, BAG_TYPE::daoju); });
    const auto full = ask(challengeFuben::check{5}).fullBags;
    ASSERT_EQ(full.size(), 1u);
    EXPECT_EQ(full[0].type, BAG_TYPE::daoju);
    EXPECT_EQ(refusal(activity(5, {{lead, 1}})), Dungeons::BagsFull);
    EXPECT_EQ(ask(HuoDongFuBenList()).all.at(5).tries.left, 2);
}

TEST_F(DungeonsTest, AFightBegunBeforeMidnightIsWonOnADayWithoutIt)
{
    // The fight is kept beside today's tries and not among them, so the new day that clears the
    // tries leaves it standing. Waves 2 and 3 are therefore still won, though the activity is
    // closed by then.
    actPve message = activity(3, {{lead, 1}, {friendly, 2}});
    ASSERT_EQ(ask(message).nextWave(), 2);
    Clock::hold(Clock::now() + std::chrono::hours(24));
    ASSERT_EQ(ask(HuoDongFuBenList()).all.at(3).openCnt, 0);
    for (message.npc = 2; *message.npc <= 3; ++*message.npc)
        ASSERT_TRUE(ask(message).record().isWon());
}

TEST_F(DungeonsTest, ASavedTeamIsThereAfterARestartWithoutWhoHasBeenSold)
{
    EXPECT_EQ(ask(challengeFuben::actDetail{6, 6}).cards.size(), 3u);
    EXPECT_GT(ask(challengeFuben::save{6, written({{friendly, 3}, {lead, 5}}), 6}).power, 0);
    restart();
    // The reply lists heroes outside the team as well; their order is 0, so they are passed over.
    // What remains maps each place to its hero.
    const auto team = [this] {
        std::map<int, ObjectId> team;
        for (const DungeonCardEntry& hero : ask(challengeFuben::actDetail{6, 6}).cards)
            if (hero.order)
                team[hero.pos] = hero.cardId;
        return team;
    };
    EXPECT_EQ(team(), (std::map<int, ObjectId>{{3, friendly}, {5, lead}}));
    // The hero is erased directly, so the saved team still names him. Reading it must drop him and
    // keep the other at place 5.
    change([this](Role& role) { role.get<Heroes>().all.erase(friendly); });
    EXPECT_EQ(team(), (std::map<int, ObjectId>{{5, lead}}));
}

TEST_F(DungeonsTest, TheRichPayForTheDamageThatIsSeen)
{
    int64_t before = 0;
    change([&](Role& role) { before = held(role, Money::silver); });
    const DungeonFought robbed = ask(HuoDongBattle(RobbingRules::dungeon, 1));
    // The damage hangs on dice, so no fixed number is expected: it has to agree with the record,
    // and the silver with the damage. What the role holds is compared too, since a reply could
    // show silver that was never added.
    EXPECT_GT(robbed.damage, 0);
    EXPECT_EQ(robbed.damage, BattleScript::damageToFoes(robbed.record()));
    EXPECT_EQ(robbed.coins.at(0).num, RobbingRules::silver(robbed.damage));
    change([&](Role& role) { EXPECT_EQ(held(role, Money::silver), before + robbed.coins[0].num); });
    EXPECT_EQ(ask(HuoDongFuBenList()).all.at(1).tries.left, 1);
}

TEST_F(DungeonsTest, ATrueBodyIsMetByItsOwnHero)
{
    const TrueBodies bodies = ask(ZhenShenFuBenList());
    EXPECT_EQ(bodies.all.at(0).id, 101);
    EXPECT_EQ(bodies.all[0].state, TrueBodies::Dungeon::Open);
    EXPECT_EQ(bodies.all.at(1).state, TrueBodies::Dungeon::Locked);
    using challengeFuben::rbPveBattle;
    // The lead alone is refused because the hero this dungeon asks for is missing; friendly is
    // that hero.
    EXPECT_EQ(refusal(rbPveBattle{101, 1, written({{lead, 1}})}), Dungeons::NotNow);
    const DungeonFought met = ask(rbPveBattle{101, 1, written({{lead, 1}, {friendly, 2}})});
    ASSERT_TRUE(met.record().isWon());
    EXPECT_EQ(ask(ZhenShenFuBenList()).left, bodies.left - 1);
    // Without what was worn at the first place the fight is lost, and the count stays one below
    // the start: only the win took a try. This team has no lead and is still let in, unlike one
    // for an activity.
    change([](Role& role) { role.get<Team>().at(1).worn.clear(); });
    EXPECT_FALSE(ask(rbPveBattle{101, 1, written({{friendly, 2}})}).record().isWon());
    EXPECT_EQ(ask(ZhenShenFuBenList()).left, bodies.left - 1);
}

TEST(RobbingRulesTest, SilverGrowsWithEachPointAndAtEachTier)
{
    // Up to 6001 a point brings 3 silver, so 4999 gives 14997. At 10000 it is 32500, which is 2500
    // more than 3 a point would give.
    for (const auto& [damage, silver] : std::map<int64_t, int64_t>{{0, 0}, {3000, 9000}, {4999, 14997},
             {5000, 15000}, {6001, 18003}, {10000, 32500}, {999999, 332500}, {1200000, 342500}})
        EXPECT_EQ(RobbingRules::silver(damage), silver) << damage;
}
