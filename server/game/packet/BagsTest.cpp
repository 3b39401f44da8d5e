/*
 * Plays bag requests through a test server: using, selling, extending and counting slots. Cases
 * set the role up directly with server->change, send messages with ask or refusal, and then look
 * at the reply or at the role again. Several compare belongings before and after, so that a
 * refusal must leave nothing changed.
 */
#include "server/game/Bags.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

constexpr int s_lacking = 1605;  // Of the error table.
constexpr int s_soul = 601, s_bun = 4007, s_chest = 4005, s_key = 4006, s_parcel = 4073, s_whetstone = 4088;
constexpr int s_choice = 4027, s_sword = 1415, s_pill = 4012, s_bundle = 4407, s_newName = 57;

constexpr ITEM_TYPE s_lamp{99};  // A kind of the tests' own.
struct Lamps {
    static constexpr auto part = "lampsOfBagsTest";
    std::vector<RewardTriple> lamps;
    void fields(auto& field) { field("lamps", lamps); }
};
void hang(Role& role, const RewardTriple& thing)
{
    role.get<Lamps>().lamps.push_back(thing);
}
std::vector<RewardTriple> lamps(Role& role)
{
    return role.get<Lamps>().lamps;
}
// Registers s_lamp with taking and listing only, so handOver can be tested apart from the game's
// own features.
const Keeper keeper(s_lamp, hang, lamps);

struct BagsTest : ServerTest {
    BagsTest()
    {
        player = server->enter("摆渡人", [](Role& role) { role.get<Purse>().gold = 100; });
    }
    void own(int id, int number = 1)
    {
        server->change(player, [=](Role& role) { role.get<Bag>().counts[id] = number; });
    }
    int count(int id)
    {
        int count = 0;
        server->change(player, [&](Role& role) {
            const auto& counts = role.get<Bag>().counts;
            // A stack that is gone may have no entry at all, so this reads without making one.
            count = counts.contains(id) ? counts.at(id) : 0;
        });
        return count;
    }
    // Bag and purse written out as one string, so a single comparison shows whether a refusal took
    // or gave anything.
    std::string belongings()
    {
        std::string all;
        server->change(player, [&](Role& role) {
            all = Message::write(role.get<Bag>()).write() + Message::write(role.get<Purse>()).write();
        });
        return all;
    }
};

}

TEST_F(BagsTest, AFullBagNamesItselfUntilItIsExtended)
{
    // Three, so that using one frees no slot for what comes out.
    own(s_parcel, 3);
    server->change(player, [](Role& role) { fill(role, BAG_TYPE::daoju); });
    const std::string before = belongings();

    const ItemUsed refused = ask(useItem{s_parcel});
    EXPECT_TRUE(refused.bagIsFull);
    EXPECT_TRUE(refused.rewards.empty());
    ASSERT_EQ(refused.fullBags.size(), 1u);
    const FullBag& full = refused.fullBags[0];
    EXPECT_EQ((std::array{int(full.type), full.size, full.cost, full.curCnt}), (std::array{7, 5, 20, 40}));
    EXPECT_EQ(belongings(), before);

    const BagExtended extended = ask(extendBag{"7"});
    // 40 slots and 5 more make 45; 20 were paid of 100 gold, which leaves 80, and the next step
    // costs 40.
    EXPECT_EQ((std::array{extended.room, extended.paid, extended.cost, extended.size}),
        (std::array{45, 20, 40, 5}));
    EXPECT_EQ(extended.gold, 80);
    EXPECT_FALSE(ask(useItem{s_parcel}).bagIsFull);
    EXPECT_EQ(count(s_whetstone), 10);
}

TEST_F(BagsTest, TheLastOfAStackLeavesItsSlotToWhatItGives)
{
    own(s_parcel);
    server->change(player, [](Role& role) { fill(role, BAG_TYPE::daoju); });
    EXPECT_FALSE(ask(useItem{s_parcel}).bagIsFull);
    // Still 40: the parcel's slot went to its contents.
    EXPECT_EQ(ask(getBag()).held, 40);
}

TEST_F(BagsTest, ExtensionsEndWithTheGoldOrTheBag)
{
    // These two cost 20 and 40 of the 100 gold.
    ask(extendBag{7});
    ask(extendBag{7});
    EXPECT_EQ(refusal(extendBag{7}), 400004);  // 40 are left, 60 are asked.
    server->change(player, [](Role& role) { role.get<Purse>().gold = 10'000; });
    // The third to the twelfth extension: 40 slots and 12 times 5 make 100, where the cost turns
    // to -1 and nothing more is sold.
    for (int i = 3; i <= 12; i++)
        ask(extendBag{7});
    const auto bag = ask(getBag());
    EXPECT_EQ(bag.room, 100);
    EXPECT_EQ(bag.cost, -1);
    const std::string before = belongings();
    EXPECT_EQ(refusal(extendBag{7}), 300018);
    for (const Json& type : {Json(0), Json(-7), Json("props"), Json(int(BAG_TYPE::canhun))})
        EXPECT_EQ(refusal(extendBag{type}), Error::BadMessage) << type.write();
    EXPECT_EQ(belongings(), before);
}

TEST_F(BagsTest, UsesNoMoreThanThePlayerHas)
{
    for (const int id : {s_bun, s_choice, s_pill, s_soul, s_newName})
        own(id);
    // Two chests but one key: opening both is refused, opening one later uses up the key.
    own(s_chest, 2);
    own(s_key, 1);
    const std::string before = belongings();
    // More than he has, none, negative and huge numbers, ids he doesn't own, and a choice without
    // an answer or with one that is refused.
    for (const useItem& message : {useItem{s_bun, 2}, {s_bun, 0}, {s_bun, -1}, {s_bun, 1 << 30},
             {s_parcel, 1}, {-1, 1}, {1, 1}, {s_pill, 1}, {s_chest, 2}, {s_choice, 1}, {s_choice, 1, "1205"}})
        EXPECT_NE(refusal(message), 0) << message.id << " " << message.num;
    EXPECT_EQ(refusal(useItem{s_newName, 1, "一"}), 100022);
    EXPECT_EQ(belongings(), before);

    EXPECT_EQ(ask(useItem{s_bun}).rewards.at(0).num, 25);
    EXPECT_EQ(ask(Broadcast::updateList()).powers->stamina, 175);
    EXPECT_EQ(refusal(useItem{s_bun}), s_lacking);
    EXPECT_EQ(ask(useItem{s_choice, 1, std::to_string(s_sword)}).rewards.at(0).id, s_sword);
    ask(useItem{s_chest});
    EXPECT_EQ(count(s_key), 0);
    ask(useItem{s_newName, 1, "渡口来客"});
    EXPECT_EQ(ask(getBaseInfo()).player.name, "渡口来客");
}

TEST_F(BagsTest, AGiftGivesElevenDifferentThings)
{
    own(s_bundle);
    const ItemUsed opened = ask(useItem{s_bundle});
    EXPECT_EQ(opened.rewards.size(), 11u);
    EXPECT_EQ(opened.silver, 50'000);
    ASSERT_EQ(opened.bags.items.size(), 1u);
    EXPECT_EQ(opened.bags.items[0].itemId, s_bun);
    EXPECT_EQ(opened.bags.gifts.size(), 1u);
    EXPECT_EQ(ask(getHeroDebrisList()).things.at(0).itemCnt, 3);
    EXPECT_EQ(refusal(useItem{s_bundle}), s_lacking);
}

TEST_F(BagsTest, SellsWhatCanBeSold)
{
    own(s_soul, 3);
    own(s_bun);
    // In the first two lists 601 could be sold once; the refusal must leave it with the player all
    // the same.
    for (const char* ids : {"601,4007", "601,601", "602", "x"})
        EXPECT_EQ(refusal(sell{ids}), Error::BadMessage) << ids;
    const Sold sold = ask(sell{"601"});
    // One id sells the entire stack, and all three are still there after the refusals above.
    // silver equals earned only because the player began with none.
    EXPECT_EQ(sold.earned, 3 * 160);
    EXPECT_EQ(sold.silver, sold.earned);
    EXPECT_EQ(count(s_soul), 0);
}

TEST_F(BagsTest, ThingsWaitForTheFeatureThatKeepsThem)
{
    server->change(player, [](Role& role) {
        role.get<Bag>().waiting = {{s_lamp, 9}};
        handOver(role);
        // The second call must not deliver the lamp again.
        handOver(role);
        ASSERT_EQ(lamps(role).size(), 1u);
        EXPECT_EQ(lamps(role)[0].id, 9);
    });
}

TEST_F(BagsTest, CountsSlotsAsThingsTakeThem)
{
    using enum ITEM_TYPE;
    server->change(player, [](Role& role) {
        EXPECT_TRUE(fullBags(role, {{xiake, 101, 49}}).empty());
        // Together one more than the 49 that were just shown to fit.
        EXPECT_EQ(fullBags(role, {{xiake, 101, 49}, {xiake, 102}}).at(0).type, BAG_TYPE::xiake);
        fill(role, BAG_TYPE::daoju);
        EXPECT_TRUE(fullBags(role, {{daoju, s_bun, 999}, {cailiao, s_pill}, {daoju, 2, 999}}).empty());
        // Of the two bags asked about, only the filled one may be named.
        EXPECT_EQ(fullBags(role, {BAG_TYPE::zhuangbei, BAG_TYPE::daoju}).size(), 1u);
    });
}
