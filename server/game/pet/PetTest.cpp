/*
 * Tests feeding, advancing, teaching, locking and selling pets through the messages a client
 * sends. The fixture enters one player whose pets differ in what should keep them from being food,
 * and a second one whose pet is foreign to the first. A test sends a message either through
 * refusal, for the error code, with 0 where nothing was refused, or through ask, for the reply.
 * Between messages it reaches into the role with change, to prepare or check what is stored.
 */
#include "network/messages/pet.h"
#include "rules/PetRules.h"
#include "server/ServerTest.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_fox = 10001, s_cat = 10005, s_tiger = 10009;  // The tiger is a toy.

struct PetTest : ServerTest {
    PetTest()
    {
        player = server->enter("摆渡人", [this](Role& role) {
            // The tests count on both values: a fox at level 40 can grow no further under this
            // player, and the silver left is compared with 1'000'000 less the costs.
            role.get<Profile>().level = 40;
            role.get<Purse>() = {.silver = 1'000'000};
            fox = add<Pets>(role, {.kind = s_fox, .level = 20, .skills = {1, 1, 1, 1}});
            toy = add<Pets>(role, {.kind = s_tiger});
            worn = add<Pets>(role, {.kind = s_cat});
            locked = add<Pets>(role, {.kind = s_fox, .locked = true});
            advanced = add<Pets>(role, {.kind = s_fox, .cls = 1});
            // Placed in the line-up, this pet is expected to be refused both as food and for sale.
            role.get<Team>().at(1).worn[Team::Pet] = worn;
        });
        server->enter("路人", [this](Role& role) { foreign = add<Pets>(role, {.kind = s_tiger}); });
    }
    // The first id is the one that eats, the rest are its food.
    int feeding(const std::vector<ObjectId>& ids)
    {
        return refusal(getPetQianghuaRes{getPetQianghuaRes::Feed, joined(ids)});
    }
    int advancing() { return refusal(getPetJinJieRes{getPetJinJieRes::Step, fox}); }
    ObjectId have(const OwnPet& pet)
    {
        ObjectId id = 0;
        server->change(player, [&](Role& role) { id = add<Pets>(role, pet); });
        return id;
    }

    ObjectId fox = 0, toy = 0, worn = 0, locked = 0, advanced = 0, foreign = 0;
};

}

TEST_F(PetTest, OnlyFreePetsOfOnesOwnAreFedAndBringWhatWasPromised)
{
    // In turn: a foreign, a worn, a locked and an advanced pet as food, the eater itself, one pet
    // twice, a toy that eats, a foreign eater, and no ids at all.
    for (const std::vector<ObjectId>& ids : {std::vector{fox, foreign}, {fox, worn}, {fox, locked},
             {fox, advanced}, {fox, fox}, {fox, toy, toy}, {toy, fox}, {foreign, toy}, {}})
        EXPECT_EQ(feeding(ids), Error::BadMessage) << joined(ids);
    // An eater alone is a valid message but has chosen nobody, which has a code of its own.
    EXPECT_EQ(feeding({fox}), 200021);

    // Without Feed the message asks for a preview, and the real feeding after it is held against
    // these numbers.
    const PetFed promised = ask(getPetQianghuaRes{.cids = joined({fox, toy})});
    EXPECT_GT(promised.exp, 0);
    const PetFed fed = ask(getPetQianghuaRes{getPetQianghuaRes::Feed, joined({fox, toy})});
    EXPECT_EQ(fed.lv, promised.lv);
    // The preview tells the old value and the gain apart, the feeding only the new value: 100 and
    // 20 promised must become 120.
    for (size_t i = 0; i < fed.base.size(); i++)
        EXPECT_EQ(fed.base[i], promised.base[i] + promised.add[i]);
    EXPECT_EQ(feeding({fox, toy}), Error::BadMessage);  // It is gone.
    server->change(player, [&](Role& role) {
        // Paid once: neither the preview nor the refused second feeding may have cost anything.
        EXPECT_EQ(role.get<Purse>().silver, 1'000'000 - promised.cost);
        own<Pets>(role, fox).level = 40;
    });
    // The new tiger is fit to be eaten, so it is the fox's level, now equal to the player's, that
    // stops this.
    EXPECT_EQ(feeding({fox, have({.kind = s_tiger})}), 200020);
}

TEST_F(PetTest, AnAdvanceTakesTheLeastTrainedOfThoseThatCanGo)
{
    server->change(player, [](Role& role) {
        // Plenty of each, since missing material and missing pets are refused with the same code;
        // what stops the second advance is then the lack of a pet.
        for (const int material : {4091, 4092, 4093, 4094})
            give(role, {.id = material, .num = 1000});
    });
    EXPECT_EQ(advancing(), 0);  // The first class takes no other pet.
    EXPECT_EQ(advancing(), 200018);
    // Both can go, so the level decides: 2 is taken before 9.
    const ObjectId strong = have({.kind = s_fox, .level = 9}), weak = have({.kind = s_fox, .level = 2});
    const PetAdvance preview = ask(getPetJinJieRes{.id = fox});
    const auto twins = std::ranges::find(
        preview.costs, ITEM_TYPE::chongwu, [](const auto& cost) { return cost.second.type; });
    ASSERT_NE(twins, preview.costs.end());
    // The locked and the advanced fox don't count, nor does the one that advances.
    EXPECT_EQ(twins->second.currentNumber, 2);
    EXPECT_EQ(preview.consumed, std::vector{weak});
    // The message names the strong one where the server would take the weak one, so the two
    // disagree.
    EXPECT_EQ(refusal(getPetJinJieRes{getPetJinJieRes::Step, fox, {strong}}), Error::Outdated);

    const PetAdvance done = ask(getPetJinJieRes{getPetJinJieRes::Step, fox});
    EXPECT_EQ(done.consumed, std::vector{weak});
    ASSERT_TRUE(done.curPet);
    EXPECT_EQ(done.curPet->cls, 2);
    EXPECT_EQ(done.curPet->skills.size(), 2u);
    EXPECT_EQ(advancing(), Error::BadMessage);  // Level 30 comes first.
    server->change(player, [&](Role& role) {
        EXPECT_TRUE(owns<Pets>(role, strong));
        own<Pets>(role, fox).cls = 4;
    });
    // At the highest class the preview still answers, while the step is refused.
    EXPECT_EQ(ask(getPetJinJieRes{.id = fox}).showType, PetAdvance::Highest);
    EXPECT_EQ(advancing(), 3385001);
}

TEST_F(PetTest, OnlyOpenedSkillsAreTaughtForTheirPrice)
{
    const auto teaching = [this](ObjectId pet, int skill) { return refusal(getPetSkillLvUpRes{pet, skill}); };
    constexpr int first = 4, second = 3;
    EXPECT_EQ(teaching(fox, first), 210033);
    // The price comes from the rules, so the test needs no numbers of its own. The 5 books on top
    // must be left over at the end.
    const Needs needs = *PetRules::nextSkillLevel(first, 1);
    server->change(
        player, [&](Role& role) { give(role, {.id = PetRules::skillBook, .num = needs.things[0].num + 5}); });
    // The books are there by now, so these are refused for the skill or the pet and not for the
    // price.
    EXPECT_EQ(teaching(fox, second), Error::BadMessage);
    EXPECT_EQ(teaching(fox, 999), Error::BadMessage);
    EXPECT_EQ(teaching(foreign, first), Error::BadMessage);
    const PetTaught taught = ask(getPetSkillLvUpRes{fox, first});
    // Four levels are stored for the fox, yet its record is expected to show a single one.
    EXPECT_EQ(taught.pet.skillLevels, std::vector{2});
    EXPECT_EQ(taught.silver, 1'000'000 - needs.silver);
    EXPECT_EQ(ask(getPetUsingItem()).held, 5);
}

TEST_F(PetTest, WhatIsLockedIsNeitherSoldNorFed)
{
    // One foreign pet is enough to refuse the list, even behind one of his own.
    EXPECT_EQ(refusal(lockPet{joined({toy, foreign}), 1}), Error::BadMessage);
    EXPECT_EQ(refusal(lockPet{joined({toy}), 2}), Error::BadMessage);
    ask(lockPet{joined({toy}), 1});
    EXPECT_EQ(feeding({fox, toy}), Error::BadMessage);
    EXPECT_EQ(refusal(sendSellPetRes{joined({toy})}), Error::BadMessage);
    EXPECT_EQ(refusal(sendSellPetRes{joined({worn})}), Error::BadMessage);
    ask(lockPet{joined({toy}), 0});
    // The same sale succeeds once the pet is unlocked, which shows that the lock was what stopped
    // it.
    EXPECT_EQ(ask(sendSellPetRes{joined({toy})}).earned, 100);
}
