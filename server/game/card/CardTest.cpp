/*
 * Tries what a player can do with his heroes: feed, sell, raise with souls, advance and teach
 * talents. The fixture gives him one hero to raise, two of another card of which one is locked,
 * and his lead, while a second player owns a hero that must stay out of his reach. The tests send
 * the client's messages and look into the role where a reply doesn't tell enough.
 */
#include "network/messages/card.h"
#include "rules/HeroRules.h"
#include "rules/TalentRules.h"
#include "server/ServerTest.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/card/Training.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_student = 103, s_guard = 801;

struct CardTest : ServerTest {
    CardTest()
    {
        player = server->enter("摆渡人", [this](Role& role) {
            // The level is the limit for his heroes, and 60 gold pay for one reset of talents but
            // not for two.
            role.get<Profile>().level = 30;
            role.get<Purse>() = {.gold = 60, .silver = 1'000'000};
            student = add<Heroes>(role, {.card = s_student, .level = 10});
            guard = add<Heroes>(role, {.card = s_guard});
            locked = add<Heroes>(role, {.card = s_guard, .locked = true});
            lead = role.get<Team>().at(1).hero;
            give(role, {.id = 4012, .num = 10'000});
        });
        server->enter("路人", [this](Role& role) { foreign = add<Heroes>(role, {.card = s_guard}); });
    }
    // Gives the code of the refusal, or 0 if the feeding went through. The first id is the hero
    // who is fed, the others are his food.
    int feeding(const std::vector<ObjectId>& ids)
    {
        return refusal(getCardQianghuaRes{getCardQianghuaRes::Feed, joined(ids)});
    }

    ObjectId student = 0, guard = 0, locked = 0, lead = 0, foreign = 0;
};

}

TEST_F(CardTest, OnlyFreeHeroesOfOnesOwnAreFed)
{
    // In turn the food is another player's, locked, the lead, the hero himself, and one hero named
    // twice; then the lead and another player's hero are to be fed, and last nobody is named.
    for (const std::vector<ObjectId>& ids :
        {std::vector{student, foreign}, {student, locked}, {student, lead}, {student, student},
            {student, guard, guard}, {lead, guard}, {foreign, guard}, {}})
        EXPECT_EQ(feeding(ids), Error::BadMessage) << joined(ids);
    EXPECT_EQ(feeding({student}), 200021);
    EXPECT_EQ(feeding({student, guard}), 0);
    EXPECT_EQ(feeding({student, guard}), Error::BadMessage);  // He is gone.
}

TEST_F(CardTest, WhoWasSoldStaysAwayAfterARestart)
{
    const Sold sold = ask(sendSellCardRes{joined({guard})});
    EXPECT_GT(sold.earned, 0);
    // The sale must have been stored, or the hero would be back when the role is loaded again.
    restart();
    server->change(player, [&](Role& role) {
        EXPECT_FALSE(owns<Heroes>(role, guard));
        EXPECT_TRUE(owns<Heroes>(role, locked));
        EXPECT_EQ(role.get<Purse>().silver, 1'000'000 + sold.earned);
    });
}

TEST_F(CardTest, SoulsBuyAsManyLevelsAsThereIsSoulFor)
{
    EXPECT_EQ(refusal(getXiaHunQianghuaRes{getXiaHunQianghuaRes::Raise, student, 5}), 200022);
    // hun holds the souls he has and those the next level takes. With one more than needed he asks
    // for five levels, gets one, and keeps 1 soul.
    const int64_t needed = ask(getXiaHunQianghuaRes{.id = student}).hero.hun[1];
    server->change(player, [&](Role& role) { give(role, {.id = Money::heroSoul, .num = int(needed) + 1}); });
    const HeroSoul raised = ask(getXiaHunQianghuaRes{getXiaHunQianghuaRes::Raise, student, 5});
    EXPECT_EQ(raised.hero.lv, 11);
    EXPECT_EQ(raised.hero.hun[0], 1);
}

TEST_F(CardTest, WhatAHeroWasFedBeyondThePlayersLevelCountsBeforeSouls)
{
    int64_t third = 0;
    server->change(player, [&](Role& role) {
        OwnHero& hero = own<Heroes>(role, student);
        const int star = Training::starOf(hero);
        // Enough for the steps from 10 to 12, and 7 beyond. Those 7 count towards the third step,
        // so it lacks third - 7 souls, and as he has none, the raise stops there.
        hero.exp = HeroRules::stepExp(star, 10) + HeroRules::stepExp(star, 11) + 7;
        third = HeroRules::stepExp(star, 12);
    });
    const HeroSoul raised = ask(getXiaHunQianghuaRes{getXiaHunQianghuaRes::Raise, student, 5});
    EXPECT_EQ(raised.hero.lv, 12);
    EXPECT_EQ(raised.hero.hun, (std::array<int64_t, 2>{0, third - 7}));
    EXPECT_EQ(raised.silver, 1'000'000);
}

TEST_F(CardTest, AClassBringsATalentAndItsPointsCanBeSpentAndTakenBack)
{
    const HeroAdvance before = ask(getJinJieRes{.id = lead});
    HeroAdvance reply = ask(getJinJieRes{getJinJieRes::Step, lead});
    EXPECT_EQ(reply.now.cls, 1);
    // The preview must promise just what the step then brings.
    EXPECT_EQ(reply.now.base, before.next.base);
    const hero::TalentRaised raised = ask(hero::shentongUpgrade{lead, 0});  // With the first class's point.
    EXPECT_EQ(raised.level, 2);
    EXPECT_EQ(raised.points, 0);
    while (reply.now.cls < 3)
        reply = ask(getJinJieRes{getJinJieRes::Step, lead});
    EXPECT_EQ(refusal(getJinJieRes{getJinJieRes::Step, lead}), Error::BadMessage);  // Level 35 comes first.
    EXPECT_EQ(refusal(hero::shentongUpgrade{lead, 9}), Error::BadMessage);
    const hero::TalentsReset reset = ask(hero::shentongReset{lead});
    EXPECT_EQ(reset.levels.at(0), 1);
    // The three classes have given three points. The one spent on the talent is back, and the
    // talent is at its first step again.
    EXPECT_EQ(reset.points, 3);
    EXPECT_EQ(refusal(hero::shentongReset{lead}), 100004);  // 10 gold are left.
}
