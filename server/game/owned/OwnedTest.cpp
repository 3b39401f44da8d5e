/*
 * Tests what a role can do with his things: wear them, swap them, combine pieces and sell.
 * Requests go through messages as a client sends them, while server->change prepares a state or
 * looks at one that messages don't show. Power, read from the player's base information, serves as
 * the measure of whether a change of line-up counts. Refusals are checked for their code and,
 * where it matters, for leaving everything as it was.
 */
#include "network/messages/fmt.h"
#include "network/messages/gong.h"
#include "network/messages/packet.h"
#include "rules/BookRules.h"
#include "rules/Strength.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/cross/Season.h"
#include "server/game/owned/Team.h"

namespace {

using enum ITEM_TYPE;

constexpr int s_companion = 501, s_guard = 801, s_sword = 1415, s_blade = 1003, s_innerArt = 5003;
// The soul and the companion share the number 501; the item type given with it tells them apart.
constexpr int s_blood = 6004, s_edge = 6005, s_food = 6003, s_fox = 10001, s_soul = 501, s_shards = 2301;

// Somebody with things of each kind in his bags.
struct OwnedTest : ServerTest {
    OwnedTest()
    {
        player = server->enter("摆渡人", [](Role& role) {
            role.get<Profile>().level = 40;
            // Two companions and two blood orbs, so that tests have a twin of the same kind at
            // hand.
            give(role,
                {{xiake, s_companion, 2}, {xiake, s_guard}, {zhuangbei, s_sword}, {zhuangbei, s_blade},
                    {wuxue, s_innerArt}, {zhenqi, s_blood, 2}, {zhenqi, s_edge}, {zhenqi, s_food},
                    {chongwu, s_fox}});
        });
    }
    // Finds a thing by its kind; number skips that many matches, so 1 gives the second one. The
    // count goes down on matches alone, as the kind is compared first.
    template <class List> ObjectId idOf(int kind, int number = 0)
    {
        for (const auto& thing : ask(List()).things)
            if (thing.resId == kind && number-- == 0)
                return thing.id;
        ADD_FAILURE() << "no " << kind;
        return 0;
    }
    // Writes out team, heroes, equipment and bag, so that two moments can be compared as text.
    // Books, orbs, pets and the profile aren't part of it.
    std::string belongings()
    {
        std::string all;
        server->change(player, [&](Role& role) {
            all = Message::write(role.get<Team>()).write() + Message::write(role.get<Heroes>()).write()
                + Message::write(role.get<Equipments>()).write() + Message::write(role.get<Bag>()).write();
        });
        return all;
    }
    int power() { return ask(getBaseInfo()).player.attack; }
};

// In the order of the list, which is apart from the places on the board that board() gives.
std::vector<int> cards(const Formation& lineUp)
{
    std::vector<int> cards;
    for (const LineupHeroEntry& hero : lineUp.heroes)
        cards.push_back(hero.resId);
    return cards;
}

std::vector<int> board(const Formation& lineUp)
{
    std::vector<int> places;
    for (const LineupHeroEntry& hero : lineUp.heroes)
        places.push_back(hero.pos);
    return places;
}

}

TEST_F(OwnedTest, ABeginnerLeadsHisLineUpAndHisCompanionsWait)
{
    // Leaves the role of the fixture and makes a new one, who has only what a beginner gets.
    player = {"simulate__reed", "secret"};
    logIn();
    make("阿苇");
    // Nothing is worn yet, so the power is that of the bare card.
    EXPECT_EQ(enter().role->attack, powerOf(fighter(LineUp::Hero{.card = 2})));
    const FormationReply lineUp = ask(formation::list());
    EXPECT_EQ(cards(lineUp), std::vector{2});
    EXPECT_EQ(lineUp.heroes.at(0).name, "阿苇");
    // Five heroes are held, but the line-up above shows just the leading one.
    EXPECT_EQ(ask(getHeroList()).held, 5);
    EXPECT_EQ(ask(getEquipList()).held, 1);
}

TEST_F(OwnedTest, WhatIsPutOnRaisesThePowerAndOutlivesTheServer)
{
    const ObjectId sword = idOf<getEquipList>(s_sword);
    int before = power();
    // All messages are made before the first is sent. The companion comes first, because the next
    // two hang things on place 2, which is empty until he stands there.
    for (const embattle& message : {formation::set(idOf<getHeroList>(s_companion), {}),
             formation::putOnEquip(2, 2, sword), formation::putOnEquip(2, 5, idOf<getKongFuList>(s_innerArt)),
             formation::putOnSpirit(1, 7, idOf<spirit::list>(s_blood)),
             formation::putOnPet(idOf<getPetList>(s_fox), 1)}) {
        ask(message);
        EXPECT_GT(power(), before) << Message::request(message).write();
        // Each step is measured against the one before it, so a step without effect can't hide
        // behind an earlier gain.
        before = power();
    }
    FormationReply lineUp = ask(formation::list());
    // The line-up must come back from what was saved, down to the same text.
    restart();
    FormationReply after = ask(formation::list());
    EXPECT_EQ(Message::write(after).write(), Message::write(lineUp).write());
    EXPECT_EQ(power(), before);

    std::string owner;
    server->change(player, [&](Role& role) { owner = accountForOthers(role); });
    player = server->enter("路人");
    EXPECT_EQ(ask(getEquipList()).held, 0);
    // Another role knows the id of the sword but doesn't own it. He may look at the owner's
    // line-up, though, by the account told to others.
    EXPECT_EQ(refusal(formation::putOnEquip(1, 2, sword)), Error::BadMessage);
    EXPECT_EQ(ask(formation::listOf{.acc2 = owner}).item(2, 2)->objId, sword);
    EXPECT_EQ(refusal(formation::listOf{.acc2 = "nobody"}), Error::BadMessage);
}

TEST_F(OwnedTest, AThingHangsInOnePlaceAndLeavesTheOther)
{
    const ObjectId sword = idOf<getEquipList>(s_sword);
    ask(formation::set(idOf<getHeroList>(s_companion), {}));
    const auto bare = ask(formation::list()).heroes.at(0).base;
    // The sword adds 260 to the second base value of the first hero.
    EXPECT_EQ(ask(formation::putOnEquip(1, 2, sword)).heroes.at(0).base[1], bare[1] + 260);
    // Putting it on the second hero takes it off the first, whose values fall back to the bare
    // ones.
    const FormationReply moved = ask(formation::putOnEquip(2, 2, sword));
    EXPECT_EQ(moved.heroes.at(0).base, bare);
    EXPECT_EQ(moved.item(1, 2), nullptr);
    EXPECT_EQ(ask(getEquipList()).things.at(0).pos, 2);
    // An empty id clears the place.
    EXPECT_EQ(ask(formation::putOnEquip(2, 2, {})).item(2, 2), nullptr);
}

TEST_F(OwnedTest, SomethingBetterInTheBagIsTold)
{
    const auto dots = [this] { return ask(getBaseInfo()).dots.betterEquipment; };
    // One of the dots at the start is for the empty weapon place, which this test fills; the rest
    // must stay the same throughout.
    const int others = dots() - 1;
    // The blade fills the place, but the sword in the bag is better: the piece is marked with cid
    // 1 and the dot stays. With the sword on, both go.
    EXPECT_EQ(ask(formation::putOnEquip(1, 2, idOf<getEquipList>(s_blade))).item(1, 2)->cid, 1);
    EXPECT_EQ(dots(), others + 1);
    EXPECT_EQ(ask(formation::putOnEquip(1, 2, idOf<getEquipList>(s_sword))).item(1, 2)->cid, 0);
    EXPECT_EQ(dots(), others);
}

TEST_F(OwnedTest, QuickEquippingDoesAllThatIsPromisedAndNothingElse)
{
    // One level short of wearing books. This s_food is a book and hides the orb of the same name
    // above.
    constexpr int s_beforeBooks = BookRules::wornFrom - 1, s_food = 5846;
    server->change(player, [](Role& role) {
        role.get<Profile>().level = s_beforeBooks;
        give(role, {wuxue, s_food});
        for (const int item : {1414, 1303, 1420, 1301, 1411, 1207, 1203, 1307, 1404, 1405, 1406, 1203, 1003})
            give(role, {zhuangbei, item});
        for (const int item : {5018, 5109, 5025, 5163, 5012, 5004})
            give(role, {wuxue, item});
    });
    FormationReply lineUp;
    // Adds up what the line-up promises for each hero and checks that the dot shows the same
    // number, plus the one for a line-up that may grow. It also refreshes lineUp, which dressAll()
    // goes by.
    const auto promised = [&] {
        lineUp = ask(formation::list());
        int better = 0;
        for (int pos = 1; pos <= int(lineUp.heroes.size()); pos++)
            better += lineUp.countBetter(pos);
        EXPECT_EQ(ask(getBaseInfo()).dots.betterEquipment, better + lineUp.mayGrow());
        return better;
    };
    // Dresses hero after hero until nothing better is promised. Five rounds are the limit, so two
    // heroes who kept passing a piece to and fro would fail the test and not hang it.
    const auto dressAll = [&] {
        for (int round = 0; promised() > 0; round++) {  // What one takes off may be good for another.
            ASSERT_LT(round, 5);
            for (int pos = 1; pos <= int(lineUp.heroes.size()); pos++) {
                const std::vector<int> before = lineUp.wornKinds(pos);
                const bool isPromised = lineUp.countBetter(pos) > 0;
                lineUp = ask(formation::quickEquip{pos, lineUp.hero(pos)->resId});
                // What he wears changes exactly when something was promised: a promise must be
                // kept, and without one nothing may move.
                EXPECT_EQ(lineUp.wornKinds(pos) != before, isPromised) << pos;
                EXPECT_EQ(lineUp.countBetter(pos), 0) << pos;
            }
        }
    };
    // Four pieces of equipment for the single hero; books don't count yet at this level.
    EXPECT_EQ(promised(), 4);
    dressAll();
    EXPECT_FALSE(lineUp.item(1, Team::FirstBook));
    server->change(player, [](Role& role) { role.get<Profile>().level = 40; });
    // The higher level opens two places for books.
    EXPECT_EQ(promised(), 2);
    ask(formation::set(idOf<getHeroList>(s_companion), {}));
    ask(formation::set(idOf<getHeroList>(s_guard), {}));
    // Three heroes lack two books each, and the two new ones four pieces each: 6 + 8 = 14.
    EXPECT_EQ(promised(), 3 * 2 + 2 * 4);
    dressAll();
    ask(formation::unload{"2"});
    EXPECT_GT(promised(), 0);  // What he wore.
    dressAll();
}

TEST_F(OwnedTest, WhoPutsOnTheBestIsNeverWeaker)
{
    constexpr int s_better = 5106, s_purer = 6304, s_higher = 10002;  // Than his own, once they are trained.
    // Raises levels and never lowers them, so a second call lifts the new things to the level of
    // the old. Orbs get half: 40 makes 20.
    const auto train = [this](int level) {
        server->change(player, [level](Role& role) {
            for (auto& [id, book] : role.get<Books>().all)
                book.level = std::max(book.level, level);
            for (auto& [id, orb] : role.get<Orbs>().all)
                orb.level = std::max(orb.level, level / 2);
            for (auto& [id, pet] : role.get<Pets>().all)
                pet.level = std::max(pet.level, level);
        });
    };
    // The calls differ in their last number and together cover the book, the orb and the pet. The
    // last reply shows the whole line-up, so the three kinds are read from it.
    const auto putOn = [this] {
        ask(formation::quickEquip{1, 1, 0});
        ask(formation::quickEquip{1, 1, 1});
        const FormationReply lineUp = ask(formation::quickEquip{1, 1, 2});
        return std::vector{lineUp.item(1, 5)->resId, lineUp.spirit(1, 7)->resId, lineUp.pet(1)->resId};
    };
    server->change(player, [](Role& role) { role.get<Pets>().all.begin()->second.kind = 10005; });
    train(40);
    const auto trained = putOn();
    const int before = power();
    server->change(player, [](Role& role) {
        give(role, {{wuxue, s_better}, {zhenqi, s_purer}, {chongwu, s_higher}});
    });
    // The new things are of better kinds but untrained, so quick equipping keeps the old ones and
    // the power stays the same.
    EXPECT_EQ(putOn(), trained);
    EXPECT_EQ(power(), before);
    train(40);
    // At equal levels the better kinds win, and nothing better is left in the bag.
    EXPECT_EQ(putOn(), (std::vector{s_better, s_purer, s_higher}));
    EXPECT_GT(power(), before);
    EXPECT_EQ(ask(formation::list()).countBetter(1), 0);
}

TEST_F(OwnedTest, HeroesTakePlacesInTheListAndOnTheBoard)
{
    const ObjectId companion = idOf<getHeroList>(s_companion), twin = idOf<getHeroList>(s_companion, 1);
    const ObjectId guard = idOf<getHeroList>(s_guard);
    ask(formation::set(guard, {}));
    // Without a number a hero joins the end of the list and gets the first free place on the
    // board.
    FormationReply lineUp = ask(formation::set(companion, {}));
    EXPECT_EQ(cards(lineUp), (std::vector{1, s_guard, s_companion}));
    EXPECT_EQ(board(lineUp), (std::vector{1, 2, 3}));

    // For a hero in the line-up the number is a place on the board. Place 1 is taken by the
    // leading hero, so the two swap and he goes to 3. Place 6 is free, so the companion just
    // moves.
    EXPECT_EQ(board(ask(formation::set(companion, 1))), (std::vector{3, 2, 1}));
    EXPECT_EQ(board(ask(formation::set(companion, 6))), (std::vector{3, 2, 6}));
    // For a hero from the bag the number is a place in the list. Replacing the guard at 2 would
    // put the same card in the line-up twice.
    EXPECT_EQ(refusal(formation::set(twin, 2)), 600005);
    // Place 3 holds the companion himself, so his twin may replace him. He inherits place 6 on the
    // board.
    lineUp = ask(formation::set(twin, 3));
    EXPECT_EQ(lineUp.heroes.at(2).objId, twin);
    EXPECT_EQ(board(lineUp), (std::vector{3, 2, 6}));

    ask(formation::putOnEquip(2, 2, idOf<getEquipList>(s_sword)));
    // When the guard leaves, the companion moves up to second in the list, and the guard's sword
    // goes back to the bag.
    EXPECT_EQ(cards(ask(formation::unload{"2"})), (std::vector{1, s_companion}));
    EXPECT_EQ(ask(getEquipList()).things.at(0).pos, 0);
    // Places 1 and 2 on the board are free by now, and the returning guard gets the lower one.
    EXPECT_EQ(board(ask(formation::set(guard, {}))), (std::vector{3, 6, 1}));
}

TEST_F(OwnedTest, WhatCannotHangThereIsRefusedAndNothingChanges)
{
    const ObjectId companion = idOf<getHeroList>(s_companion), sword = idOf<getEquipList>(s_sword);
    const ObjectId book = idOf<getKongFuList>(s_innerArt), fox = idOf<getPetList>(s_fox);
    const ObjectId blood = idOf<spirit::list>(s_blood), more = idOf<spirit::list>(s_blood, 1);
    // Worn from the start, so that the second orb of the same kind below has something to clash
    // with.
    ask(formation::putOnSpirit(1, 7, blood));
    const std::string before = belongings();

    struct Case {
        embattle message;
        // A plain number, since some refusals have a named error and others just a code.
        int code;
    };
    for (const Case& c : std::initializer_list<Case>{
             {formation::putOnEquip(1, 1, sword), Error::BadMessage},  // It's a weapon.
             {formation::putOnEquip(1, 2, book), Error::BadMessage},
             {formation::putOnEquip(1, 6, book), Error::BadMessage},
             {formation::putOnEquip(2, 2, sword), 800016},  // Nobody stands there.
             {formation::putOnSpirit(1, 8, more), Error::BadMessage},  // One of each kind.
             {formation::putOnSpirit(1, 8, idOf<spirit::list>(s_food)), Error::BadMessage},
             {formation::putOnSpirit(1, 14, idOf<spirit::list>(s_edge)), Error::NotOpen},
             {formation::set(companion, 1), Error::BadMessage},  // The leading hero stays.
             {formation::set(sword, {}), Error::BadMessage},
             {{.pos = Json("x"), .subpos = 2, .id = sword}, 800016},
             {{.pos = Json(1), .subpos = 16, .id = sword}, Error::BadMessage},
             {{.subpos = "0"}, Error::BadMessage}, {formation::putOnPet(sword, 1), Error::BadMessage}})
        EXPECT_EQ(refusal(c.message), c.code) << Message::request(c.message).write();
    // The leading hero, an empty place, and two that are no places. Any refusal will do here.
    for (const char* pos : {"1", "2", "-1", "x"})
        EXPECT_NE(refusal(formation::unload{pos}), 0) << pos;

    // The level isn't part of belongings(), so lowering it doesn't disturb the comparison at the
    // end.
    server->change(player, [](Role& role) { role.get<Profile>().level = 1; });
    EXPECT_EQ(refusal(formation::set(companion, 3)), Error::NotOpen);
    EXPECT_EQ(refusal(formation::putOnPet(fox, 1)), Error::Told);
    EXPECT_EQ(belongings(), before);
}

TEST_F(OwnedTest, PiecesBecomeAWholeWhenThereIsRoom)
{
    server->change(player, [](Role& role) {
        give(role, {{canhun, s_soul, 40}, {zhuangbei_suipian, s_shards, 10}});
    });
    EXPECT_FALSE(ask(combine{s_shards, 10}).bagIsFull);
    // Two pieces from the fixture and the combined one. The ten shards are spent, so the same
    // request fails next.
    EXPECT_EQ(ask(getEquipList()).held, 3);
    EXPECT_EQ(refusal(combine{s_shards, 10}), 1605);
    EXPECT_EQ(refusal(combine{s_soul, 1}), Error::BadMessage);

    // The four heroes he has, the leading one included, and these 46 make 50, which fills their
    // bag.
    server->change(player, [](Role& role) { give(role, {xiake, s_guard, 50 - 4}); });
    const std::string before = belongings();
    const Combined full = ask(combine{s_soul, 20});
    // A full bag is told in the reply and not as a refusal, and the comparison below shows that
    // nothing was spent for it.
    EXPECT_TRUE(full.bagIsFull);
    EXPECT_EQ(full.fullBags.at(0).type, BAG_TYPE::xiake);
    EXPECT_EQ(belongings(), before);
}

TEST_F(OwnedTest, WhatIsWornLockedOrNeededStays)
{
    const ObjectId companion = idOf<getHeroList>(s_companion), sword = idOf<getEquipList>(s_sword);
    ask(formation::putOnEquip(1, 2, sword));
    server->change(player, [&](Role& role) {
        // The functions that heroes registered for leaving, called directly and without a message.
        const auto& heroes = Keeper::of(xiake)->leaving;
        EXPECT_TRUE(heroes.may(role, companion));
        EXPECT_EQ(heroes.worth(role, companion).silver, 3200);
        own<Heroes>(role, companion).locked = true;
        EXPECT_FALSE(heroes.may(role, companion));
        // A fresh record clears the lock, so the next refusal can come only from the defence.
        own<Heroes>(role, companion) = {.card = s_companion};
        War::defendBy(role, {{companion, 1}});
        EXPECT_FALSE(heroes.may(role, companion));
        // The leading hero stands at place 1 of the team and so counts as worn.
        EXPECT_FALSE(heroes.may(role, role.get<Team>().at(1).hero));
        // Removes him although may() has just said no: the check is the caller's task.
        heroes.remove(role, companion);
        EXPECT_FALSE(owns<Heroes>(role, companion));

        const auto& equipment = Keeper::of(zhuangbei)->leaving;
        EXPECT_FALSE(equipment.may(role, sword));
        takeOff(role, sword);
        EXPECT_TRUE(equipment.may(role, sword));
        // Two companions make one entry, and it outlasts the one removed above.
        EXPECT_EQ(role.get<Album>().heroes, (std::vector{s_companion, s_guard}));  // Whatever became of them.
    });
}

TEST_F(OwnedTest, NothingIsSoldWhenOneOfThemStays)
{
    const ObjectId book = idOf<getKongFuList>(s_innerArt);
    // The second copy gets the higher id and so comes later in the list, where number 1 finds it.
    server->change(player, [](Role& role) { give(role, {wuxue, s_innerArt}); });
    const ObjectId worn = idOf<getKongFuList>(s_innerArt, 1);
    ask(formation::putOnEquip(1, 5, worn));
    // One of them worn, the same one twice, an id that nobody has since ids start above 1000, and
    // no id at all. Each must refuse the whole sale, so both books are still held afterwards.
    for (const std::string& ids :
        {joined({book, worn}), joined({book, book}), joined({book, 7}), std::string("x")})
        EXPECT_EQ(refusal(skill::sell{ids}), Error::BadMessage) << ids;
    EXPECT_EQ(ask(getKongFuList()).held, 2);
    // Raised so that the price has to follow the level of this book and not just its kind.
    server->change(player, [&](Role& role) { own<Books>(role, book).level = 20; });
    EXPECT_EQ(ask(skill::sell{joined({book})}).earned, BookRules::salePrice(s_innerArt, {.level = 20}));
    EXPECT_EQ(ask(getKongFuList()).held, 1);
}
