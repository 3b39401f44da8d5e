/*
 * Plays stage fights and sweeps through the messages a client sends, and compares what the player
 * holds before and after. The fixture enters one player of level 50; where a test needs it, reach
 * puts the campaign at a stage, and server->change looks into the role afterwards. Requests that
 * must change nothing are checked by comparing two texts of all. The last test calls win itself, a
 * thousand times, to measure the drops.
 */
#include "server/game/battle/Winning.h"

#include "data/data_battle_battle.h"
#include "network/messages/battle.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"

namespace {

struct WinningTest : ServerTest {
    WinningTest()
    {
        player = server->enter("摆渡人", [](Role& role) { role.get<Profile>().level = 50; });
    }

    // All that a fight may take or bring, in words.
    std::string all()
    {
        // Kept as one text so that a single comparison covers it; whatever isn't written here can
        // change unnoticed, so a new kind of cost or gain has to be added.
        std::string text;
        server->change(player, [&](Role& role) {
            const auto& profile = role.get<Profile>();
            text = std::to_string(profile.level) + " " + std::to_string(profile.exp);
            for (const int money : {Money::gold, Money::silver, Money::stamina, Money::heroSoul})
                text += " " + std::to_string(held(role, money));
            for (const BAG_TYPE bag : {BAG_TYPE::daoju, BAG_TYPE::zhuangbei, BAG_TYPE::canhun})
                for (const Json& thing : look(role, bag).things)
                    text += thing.write();
            text += Message::write(role.get<Campaign>()).write();
        });
        return text;
    }
    void reach(int stage, std::map<int, int> grades = {})
    {
        // Replaces both fields whole: without grades the earlier wins are forgotten, and a sweep
        // finds no won grade.
        server->change(player, [&](Role& role) {
            role.get<Campaign>().furthest = stage;
            role.get<Campaign>().grades = grades;
        });
    }
};

}

TEST_F(WinningTest, AWinIsPaidAsTheStageSaysAndALossTakesNothing)
{
    reach(110103);
    const auto& stage = table<data_battle_battle>()[110103];
    int64_t silver = 0, soul = 0, exp = 0;
    const auto before = [&](Role& role) {
        silver = held(role, Money::silver), soul = held(role, Money::heroSoul);
        exp = role.get<Profile>().exp;
    };
    server->change(player, before);
    const StageFought won = ask(sendNormalBattle{110103, 1});
    ASSERT_TRUE(won.record().isWon());
    server->change(player, [&](Role& role) {
        EXPECT_EQ(held(role, Money::silver), silver + stage.num1[0]);
        EXPECT_EQ(held(role, Money::heroSoul), soul + stage.num1[1]);
        EXPECT_EQ(role.get<Profile>().exp, exp + fightExperience(50));
        // The player starts with 150 stamina here, and just this one won fight has drawn on it.
        EXPECT_EQ(held(role, Money::stamina), 150 - stage.power);
        EXPECT_EQ(role.get<Campaign>().furthest, 110104);
        EXPECT_EQ(role.get<Campaign>().today->won[110103], 1);
    });

    server->change(player, [](Role& role) { role.get<Profile>().level = 85; });
    reach(160101);
    // Taken after the level and the stage are set, so that the lost fight alone could make a
    // difference.
    const std::string untouched = all();
    const StageFought lost = ask(sendNormalBattle{160101, 1});
    EXPECT_FALSE(lost.record().isWon());
    EXPECT_TRUE(lost.things.empty() && lost.coins.empty());
    EXPECT_EQ(all(), untouched);
}

TEST_F(WinningTest, AtTheHighestLevelAWinNamesNoExperience)
{
    server->change(player, [](Role& role) { role.get<Profile>().level = 90; });
    reach(110103);
    const StageFought won = ask(sendNormalBattle{110103, 1});
    // Silver and souls are still paid, so the list isn't empty; the entry for experience is what
    // must be missing.
    EXPECT_FALSE(won.coins.empty());
    EXPECT_EQ(std::ranges::count(won.coins, Money::experience, &RewardTriple::id), 0);
}

TEST_F(WinningTest, TheFirstStageLendsATeamUntilItIsWon)
{
    // Fights the first stage and gives the cards of the player's side as the opening event lists
    // them. The first call meets a stage without a grade, so teamFor lends a scripted team; the
    // win leaves a grade, and the second call fights with the player's own.
    const auto own = [this] {
        ask(getSubLevelList{1101});
        std::vector<int> cards;
        const StageFought fought = ask(sendNormalBattle{110101, 1});
        for (const auto& card : fought.record().events[0].init.own)
            cards.push_back(card.id);
        return cards;
    };
    const int lent = table<data_battle_battle>()[110101].arr_card[0];
    EXPECT_EQ(std::ranges::count(own(), lent), 1);
    EXPECT_EQ(std::ranges::count(own(), lent), 0);
}

TEST_F(WinningTest, WhatCantBeFoughtIsRefusedAndChangesNothing)
{
    struct Case {
        const char* name;
        int code;
        std::function<void(Role&)> change;
        // Zero sends one ordinary fight; any other number, even -1, is sent as a sweep of so many.
        int fights = 1;
        int grade = 1;
    };
    // Static, so the lambdas below can use the stage without a capture.
    static constexpr int s_stage = 110104, s_tooLittleStamina = 800007, s_resting = 800008;
    // Several numbers stand just past a limit. Of 150 stamina, taking 146 leaves 4 for a fight
    // that costs 5, and taking 101 leaves 49 for ten that cost 50. The stage allows 99 wins a day,
    // so 99 leave none and 90 leave 9 for a sweep of 10.
    const std::vector<Case> cases{
        {"grade", Error::NotOpen, [](Role&) {}, 0, 3},
        {"grade", Error::BadMessage, [](Role&) {}, 0, 0},
        {"tries", Campaign::NoTries, [](Role& role) { role.get<Campaign>().today->won[s_stage] = 99; }, 0},
        {"stamina", s_tooLittleStamina, [](Role& role) { role.get<Stamina>().add(-146); }, 0},
        {"room", Campaign::BagsFull, [](Role& role) { fill(role, BAG_TYPE::zhuangbei); }, 0},
        {"a grade that wasn't won", Error::BadMessage, [](Role&) {}, 1, 2},
        {"none", Error::BadMessage, [](Role&) {}, -1},
        {"too many", Error::BadMessage, [](Role&) {}, 11},
        {"stamina", s_tooLittleStamina, [](Role& role) { role.get<Stamina>().add(-101); }, 10},
        {"tries", Campaign::NoTries, [](Role& role) { role.get<Campaign>().today->won[s_stage] = 90; }, 10},
        {"level", Error::Told, [](Role& role) { role.get<Profile>().level = 8; }, 10},
        {"rest", s_resting, [](Role& role) { restFromSweep(role); }, 10},
    };
    for (const Case& refused : cases) {
        // A new name for each case gives it a player of its own, so no change reaches the next
        // case.
        player = server->enter(std::string("侠") + std::to_string(&refused - cases.data()), [&](Role& role) {
            role.get<Profile>().level = 50;
            role.get<Campaign>().furthest = 110105;
            role.get<Campaign>().grades[s_stage] = 1;
            refused.change(role);
        });
        const std::string untouched = all();
        EXPECT_EQ(refused.fights ? refusal(lianzhan::battle{s_stage, refused.grade, refused.fights})
                                 : refusal(sendNormalBattle{s_stage, refused.grade}),
            refused.code)
            << refused.name << " " << refused.fights;
        EXPECT_EQ(all(), untouched) << refused.name;
    }
}

TEST_F(WinningTest, ASweepBringsWhatItsFightsTellAndGoldEndsTheRest)
{
    reach(110105, {{110104, 1}});
    int64_t silver = 0;
    server->change(player, [&](Role& role) {
        silver = held(role, Money::silver);
        // One point short, so the first of the ten fights brings level 51 and the others go on
        // within it.
        role.get<Profile>().exp = nextLevelExp(role) - 1;
        role.get<Purse>().gold = 100;
    });
    const SweepReply swept = ask(lianzhan::battle{110104, 1, 10});
    ASSERT_EQ(swept.rewards.size(), 10u);
    EXPECT_EQ(swept.level, 51);
    EXPECT_EQ(swept.levels.front().lv, 51);
    EXPECT_EQ(swept.levels.back().exp, swept.exp);
    // The reply names the silver of each fight separately; their sum must be what the purse
    // gained.
    for (const auto& fight : swept.rewards)
        silver += std::ranges::find(fight, int(Money::silver), &RewardTriple::id)->num;
    server->change(player, [&](Role& role) {
        EXPECT_EQ(held(role, Money::silver), silver);
        EXPECT_EQ(held(role, Money::stamina), 100);
        EXPECT_EQ(triesLeft(role, table<data_battle_battle>()[110104]), 89);
        EXPECT_GT(sweepWait(role), 0);
    });
    const int64_t gold = ask(lianzhan::clearCDTime{110104}).gold;
    EXPECT_EQ(gold, 100 + 10 - sweepPrice());  // The new level brought ten.
    EXPECT_EQ(ask(lianzhan::clearCDTime{110104}).gold, gold);  // There is nothing left to pay for.
    EXPECT_EQ(ask(lianzhan::battle{110104, 1, 1}).fights, 1);
}

TEST_F(WinningTest, ASweepReachesOneNewLevelAtMost)
{
    reach(110105, {{110104, 1}});
    int64_t stamina = 0;
    server->change(player, [&](Role& role) {
        auto& profile = role.get<Profile>();
        // The level is set first, because nextLevelExp goes by the level the role has by then.
        profile.level = 9;
        profile.exp = nextLevelExp(role) - 1;
        stamina = held(role, Money::stamina);
    });
    const SweepReply swept = ask(lianzhan::battle{110104, 1, 10});
    EXPECT_EQ(swept.level, 10);
    // The sweep stops before the fight that would have reached level 11.
    EXPECT_LT(swept.fights, 10);
    EXPECT_EQ(swept.rewards.size(), size_t(swept.fights));
    server->change(player, [&](Role& role) {
        EXPECT_EQ(held(role, Money::stamina), stamina)
            << "the first one, which a lesson asks for, costs none";
        EXPECT_EQ(triesLeft(role, table<data_battle_battle>()[110104]), 99 - swept.fights);
    });
}

// A thousand fights on one stage come near to what the rules promise.
TEST_F(WinningTest, WhatIsDroppedIsShownByTheStage)
{
    const auto& stage = table<data_battle_battle>()[110304];
    reach(110305, {{110304, 1}});
    server->roll(5);
    std::map<int, int> dropped;
    server->change(player, [&](Role& role) {
        // win is called without mayFight, so stamina is laid in beforehand: 5000 for 1000 fights.
        role.get<Stamina>().add(5000);
        for (int i = 0; i < 1000; i++)
            for (const RewardTriple& thing : win(role, stage, 1).things)
                dropped[thing.id] += thing.num;
    });
    for (const auto& [id, count] : dropped)
        EXPECT_TRUE(std::ranges::count(stage.arr_dropid, id)) << id;
    EXPECT_NEAR(dropped[4012], 580, 60);
    // Indexing counts an id that never dropped as 0. The two together have to lie from 190 to 310.
    EXPECT_NEAR(dropped[stage.arr_dropid[1]] + dropped[stage.arr_dropid[2]], 250, 60);
    EXPECT_NEAR(dropped[4016], 33, 20);
}
