/*
 * Checks that the stores agree with each other and with the server: after a reply, a lost answer
 * or a refusal, and with odd data. The fixture gives the role a few things before a store is
 * loaded. Tests that look at the player's things call loads() first, use send() to wait for an
 * answer, and compare one game with another through known(), which writes the stores as text.
 */
#include "game/GameTest.h"
#include "game/owned/BookModel.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/ItemModel.h"
#include "game/owned/PetModel.h"
#include "game/owned/SpiritModel.h"
#include "network/messages/card.h"
#include "network/messages/gong.h"
#include "network/messages/pet.h"
#include "network/messages/yuan.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

using enum ITEM_TYPE;

constexpr int s_companion = 501, s_sword = 1415, s_blade = 1003;

class StoresTest : public GameTest {
protected:
    StoresTest()
    {
        server.change(visitor, [](Role& role) {
            give(role, {{xiake, s_companion}, {zhuangbei, s_blade}, {zhuangbei, s_sword}, {wuxue, 5003}});
        });
    }
    bool loads()
    {
        // Cleared so that a second call waits for its own outcome. The result is false if loading
        // failed or nothing came in time.
        ended = {};
        load<HeroModel, EquipModel, BookModel, SpiritModel, PetModel, FormationModel>(
            game, scene(), [this] { ended = "ready"; }, [this] { ended = "failed"; });
        return comes([this] { return !ended.empty(); }) && ended == "ready";
    }
    template <class M> void send(M message)
    {
        bool answered = false;
        // A failure leaves answered false, so a refused message ends in the assertion.
        game.server.send(
            std::move(message), scene(), [&](const auto&) { answered = true; }, [](const Failure&) {});
        ASSERT_TRUE(comes([&] { return answered; }));
    }

    // All that a game knows of his things and his money.
    static std::vector<std::string> known(Game& game)
    {
        // As text, records of different types fit into one list. Their order counts as well, so
        // the sorting is compared too.
        std::vector<std::string> all{
            std::to_string(game.player.m_gold), std::to_string(game.player.m_silver)};
        const auto add = [&all](auto records) {
            for (auto& record : records)
                all.push_back(Message::write(record).write());
        };
        add(game.get<HeroModel>().all());
        add(game.get<EquipModel>().all());
        add(game.get<BookModel>().all());
        add(game.get<SpiritModel>().all());
        add(game.get<PetModel>().all());
        add(game.get<ItemModel>().all());
        add(std::vector{game.get<FormationModel>().lineUp()});
        return all;
    }
    std::vector<std::string> toldAnew()  // To one who has only just come.
    {
        // A second game with the same account starts with empty stores, so it can know only what
        // the server tells it.
        Game fresh;
        static_cast<PlayerAccount&>(fresh.player) = game.player;
        bool isReady = false;
        fresh.updateBaseData(scene(), [&] {
            load<HeroModel, EquipModel, BookModel, SpiritModel, PetModel, ItemModel, FormationModel>(
                fresh, scene(), [&] { isReady = true; });
        });
        EXPECT_TRUE(comes([&] { return isReady; }));
        return known(fresh);
    }

    std::string ended;
    HeroModel& heroes = game.get<HeroModel>();
    EquipModel& equipment = game.get<EquipModel>();
    FormationModel& formation = game.get<FormationModel>();
};

}

TEST_F(StoresTest, OneReplyOfTheLineUpReachesAllThatItIsAbout)
{
    ASSERT_TRUE(loads());
    const ObjectId lead = heroes.all().at(0).id, companion = heroes.all().at(1).id;
    const ObjectId sword = equipment.all().at(0).id;  // The higher grade comes first.
    // The companion has no place yet, so he may be sold; the lead may not.
    EXPECT_EQ(heroes.idsOf(HeroModel::maySell), std::vector{companion});

    int redrawn = 0;
    formation.changed.connect(scene(), [&] {
        redrawn++;
        EXPECT_EQ(equipment.find(sword)->pos, 1);  // The other stores know by now.
    });
    send(::formation::putOnEquip(1, 2, sword));
    // One signal for one reply, though it touched the equipment as well as the line-up.
    EXPECT_EQ(redrawn, 1);
    EXPECT_EQ(equipment.find(sword)->cid, 1);
    server.change(visitor, [&](Role& role) { EXPECT_EQ(game.player.m_battlepoint, battlePoint(role)); });
    EXPECT_EQ(heroes.find(lead)->base, formation.lineUp().heroes.at(0).base);
    // Putting on a piece leaves the list of heroes fresh, while a new member makes it stale.
    EXPECT_TRUE(heroes.isFresh());

    send(::formation::set(companion, {}));
    EXPECT_EQ(formation.posOf(companion), 2);
    EXPECT_EQ(heroes.find(companion)->pos, 2);
    EXPECT_FALSE(heroes.isFresh());  // Others may have new fates.
    EXPECT_TRUE(heroes.idsOf(HeroModel::maySell).empty());
    std::string other;
    server.enter("路人", [&](Role& role) { other = accountForOthers(role); });
    // Looking at another player's line-up must not replace the player's own, which still has two
    // heroes.
    send(::formation::listOf{.acc2 = other});
    EXPECT_EQ(formation.lineUp().heroes.size(), 2u);
}

TEST_F(StoresTest, AfterALostAnswerTheyHoldWhatAFreshLoginIsTold)
{
    constexpr int s_student = 103, s_guard = 801, s_fox = 10001, s_toy = 10009, s_orb = 6104, s_scroll = 5846,
                  s_stones = 4012;
    ObjectId lead = 0, student = 0, guard = 0, book = 0, scroll = 0, orb = 0, light = 0, fox = 0, toy = 0;
    become([&](Role& role) {
        role.get<Profile>().level = 30;
        role.get<Purse>() = {.gold = 1000, .silver = 10'000'000};
        give(role, {{.id = s_stones, .num = 10'000}, {.id = Money::heroSoul, .num = 1'000'000}});
        auto& places = role.get<Team>().places;
        lead = role.get<Team>().at(1).hero;
        student = add<Heroes>(role, {.card = s_student, .level = 10});
        places.push_back({.hero = student, .board = 2});
        guard = add<Heroes>(role, {.card = s_guard, .level = 10});
        // The student wears the book, the orb and the fox, so raising them has to reach the
        // line-up as well.
        places[1].worn[Team::FirstBook] = book = add<Books>(role, {.item = 5109});
        places[1].worn[Team::FirstOrb] = orb = add<Orbs>(role, {.item = s_orb});
        places[1].worn[Team::Pet] = fox = add<Pets>(role, {.kind = s_fox, .skills = {1, 1, 1, 1}});
        scroll = add<Books>(role, {.item = s_scroll});
        light = add<Orbs>(role, {.item = s_orb});
        toy = add<Pets>(role, {.kind = s_toy});
    });
    ASSERT_TRUE(loads());
    // The server carries out the message but its answer is lost. When the failure is heard, the
    // stores must already differ from before and equal what a new game is told, for there is no
    // further wait.
    const auto loses = [&]<class M>(const char* what, M message) {
        const auto before = known(game);
        server.lose<M>();
        std::optional<Failure::Why> failed;
        game.server.send(
            std::move(message), scene(), [](const auto&) {},
            [&](const Failure& failure) { failed = failure.why; });
        EXPECT_TRUE(comes([&] { return failed.has_value(); })) << what;
        server.lose<M>(false);
        EXPECT_EQ(failed, Failure::Lost) << what;
        EXPECT_NE(known(game), before) << what << " wasn't done";
        EXPECT_EQ(known(game), toldAnew()) << what;
    };
    // These run on one role in turn, so each starts from what the one before has left.
    loses("souls", getXiaHunQianghuaRes{getXiaHunQianghuaRes::Raise, student, 5});
    loses("a class", getJinJieRes{getJinJieRes::Step, lead});
    loses("feeding", getCardQianghuaRes{getCardQianghuaRes::Feed, joined({student, guard})});
    loses("a talent", hero::shentongUpgrade{lead, 0});
    loses("a book", sendKongFuQiangHuaRes{sendKongFuQiangHuaRes::Feed, joined({book, scroll})});
    // PetModel takes the first id as the fed pet and removes the rest, so the fox stands first and
    // the toy goes.
    loses("a pet", getPetQianghuaRes{getPetQianghuaRes::Feed, joined({fox, toy})});
    loses("an orb", spirit::upgrade{orb, {light}});
}

TEST_F(StoresTest, OnlyAnAnswerWithoutAnErrorCountsAsLoaded)
{
    // One refused list is enough to fail the whole load, and no wait may be left over afterwards.
    server.refuse<getHeroList>();
    EXPECT_FALSE(loads());
    EXPECT_EQ(ended, "failed");
    EXPECT_EQ(waiting, 0);
    server.answerReally<getHeroList>();
    EXPECT_TRUE(loads());
    // Fresh stores aren't asked again, so the server's count has to stay the same.
    const int asked = server.received<getHeroList>();
    EXPECT_TRUE(loads());
    EXPECT_EQ(server.received<getHeroList>(), asked);

    // The game isn't told of the new blade. It takes outdate() to have the list asked for again,
    // and two pieces become three.
    server.change(visitor, [](Role& role) { give(role, {zhuangbei, s_blade}); });
    equipment.outdate();
    EXPECT_TRUE(loads());
    EXPECT_EQ(equipment.all().size(), 3u);
}

TEST_F(StoresTest, EqualThingsStandInTheOrderOfTheirIds)
{
    // One blade from the fixture and 20 more make 21. Their worth is equal, so the store falls
    // back on the id, lowest first.
    server.change(visitor, [](Role& role) { give(role, {zhuangbei, s_blade, 20}); });
    ASSERT_TRUE(loads());
    const auto blades = equipment.idsOf([](const EquipRecord& piece) { return piece.resId == s_blade; });
    EXPECT_EQ(blades.size(), 21u);
    EXPECT_TRUE(std::ranges::is_sorted(blades));
    EXPECT_DOUBLE_EQ(EquipModel::getCellValue({.resId = 1402, .level = 12, .pos = 2}), 100'701'200.1402);
}

TEST_F(StoresTest, TheyGoWithTheRole)
{
    ASSERT_TRUE(loads());
    game.forget();
    // The stores are got from the game again, not through the fixture's references, which were
    // taken before forget().
    EXPECT_TRUE(game.get<HeroModel>().all().empty());
    EXPECT_FALSE(game.get<FormationModel>().isFresh());
}

TEST_F(StoresTest, AnOddLineUpIsShownAsFarAsItGoes)
{
    ASSERT_TRUE(loads());
    const ObjectId lead = heroes.all().at(0).id, sword = equipment.all().at(0).id;
    FormationReply odd = formation.lineUp();
    odd.heroes.push_back({.objId = 7, .resId = 987654, .pos = 2});  // Nobody has ever seen him.
    // The same sword stands under places 1 and 2, and the third list has no hero. The sword stays
    // with place 1, and place 2 shows nothing.
    odd.items = {{{.subpos = 2, .resId = s_sword, .objId = sword}},
        {{.subpos = 2, .resId = s_sword, .objId = sword}}, {{.subpos = 1, .objId = 8}}};
    // Without lists of orbs, spirit() must still answer with nothing for a place that has a hero.
    odd.spirits.clear();
    server.answer<::formation::list>(odd);
    send(::formation::list());
    EXPECT_EQ(equipment.find(sword)->pos, 1);
    EXPECT_EQ(formation.lineUp().item(2, 2), nullptr);
    EXPECT_EQ(formation.lineUp().spirit(1, 7), nullptr);
    EXPECT_EQ(heroes.find(lead)->pos, 1);

    // put() sorts at once, so the stores have to find a worth even for an unknown kind. Such a
    // piece ends up last.
    HeroRecord unknown = *heroes.find(lead);
    unknown.resId = unknown.id = 987654;
    heroes.put(unknown);
    equipment.put({.id = 987654, .resId = 987654});
    EXPECT_EQ(equipment.all().back().id, 987654);
}

TEST_F(StoresTest, PetsTellWhatTheyGiveToThoseTheyLove)
{
    constexpr int fox = 10001, toy = 987654;
    EXPECT_EQ(PetModel::getPetYuanFenStrByTabId(fox, 0), "跟随主角 攻击+6%");
    // The words go but the blank before the value stays. Class 3 gives 15% where class 0 gives 6%.
    EXPECT_EQ(PetModel::getPetYuanFenStrByTabId(fox, 3, true), " 攻击+15%");
    EXPECT_EQ(PetModel::getPetYuanFenStrByTabId(toy, 0), "");
    EXPECT_EQ(PetModel::getInitPetDataById(fox).skillLevels, (std::vector{1, 1, 1, 1}));
}
