#include "game/GameTest.h"
#include "game/owned/BookModel.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/PetModel.h"
#include "game/owned/SpiritModel.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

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
        ended = {};
        load<HeroModel, EquipModel, BookModel, SpiritModel, PetModel, FormationModel>(
            game, scene(), [this] { ended = "ready"; }, [this] { ended = "failed"; });
        return comes([this] { return !ended.empty(); }) && ended == "ready";
    }
    template <class M> void send(M message)
    {
        bool answered = false;
        game.server.send(
            std::move(message), scene(), [&](const auto&) { answered = true; }, [](const Failure&) {});
        ASSERT_TRUE(comes([&] { return answered; }));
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
    EXPECT_EQ(heroes.idsOf(HeroModel::maySell), std::vector{companion});

    int redrawn = 0;
    formation.changed.connect(scene(), [&] {
        redrawn++;
        EXPECT_EQ(equipment.find(sword)->pos, 1);  // The other stores know by now.
    });
    send(::formation::putOnEquip(1, 2, sword));
    EXPECT_EQ(redrawn, 1);
    EXPECT_EQ(equipment.find(sword)->cid, 1);
    server.change(visitor, [&](Role& role) { EXPECT_EQ(game.player.m_battlepoint, battlePoint(role)); });
    EXPECT_EQ(heroes.find(lead)->base, formation.lineUp().heroes.at(0).base);
    EXPECT_TRUE(heroes.isFresh());

    send(::formation::set(companion, {}));
    EXPECT_EQ(formation.posOf(companion), 2);
    EXPECT_EQ(heroes.find(companion)->pos, 2);
    EXPECT_FALSE(heroes.isFresh());  // Others may have new fates.
    EXPECT_TRUE(heroes.idsOf(HeroModel::maySell).empty());
    std::string other;
    server.enter("路人", [&](Role& role) { other = accountForOthers(role); });
    send(::formation::listOf{.acc2 = other});
    EXPECT_EQ(formation.lineUp().heroes.size(), 2u);
}

TEST_F(StoresTest, OnlyAnAnswerWithoutAnErrorCountsAsLoaded)
{
    server.refuse<getHeroList>();
    EXPECT_FALSE(loads());
    EXPECT_EQ(ended, "failed");
    EXPECT_EQ(waiting, 0);
    server.answerReally<getHeroList>();
    EXPECT_TRUE(loads());
    const int asked = server.received<getHeroList>();
    EXPECT_TRUE(loads());
    EXPECT_EQ(server.received<getHeroList>(), asked);

    server.change(visitor, [](Role& role) { give(role, {zhuangbei, s_blade}); });
    equipment.outdate();
    EXPECT_TRUE(loads());
    EXPECT_EQ(equipment.all().size(), 3u);
}

TEST_F(StoresTest, EqualThingsStandInTheOrderOfTheirIds)
{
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
    EXPECT_TRUE(game.get<HeroModel>().all().empty());
    EXPECT_FALSE(game.get<FormationModel>().isFresh());
}

TEST_F(StoresTest, AnOddLineUpIsShownAsFarAsItGoes)
{
    ASSERT_TRUE(loads());
    const ObjectId lead = heroes.all().at(0).id, sword = equipment.all().at(0).id;
    FormationReply odd = formation.lineUp();
    odd.heroes.push_back({.objId = 7, .resId = 987654, .pos = 2});  // Nobody has ever seen him.
    odd.items = {{{.subpos = 2, .resId = s_sword, .objId = sword}},
        {{.subpos = 2, .resId = s_sword, .objId = sword}}, {{.subpos = 1, .objId = 8}}};
    odd.spirits.clear();
    server.answer<::formation::list>(odd);
    send(::formation::list());
    EXPECT_EQ(equipment.find(sword)->pos, 1);
    EXPECT_EQ(formation.lineUp().item(2, 2), nullptr);
    EXPECT_EQ(formation.lineUp().spirit(1, 7), nullptr);
    EXPECT_EQ(heroes.find(lead)->pos, 1);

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
    EXPECT_EQ(PetModel::getPetYuanFenStrByTabId(fox, 3, true), " 攻击+15%");
    EXPECT_EQ(PetModel::getPetYuanFenStrByTabId(toy, 0), "");
    EXPECT_EQ(PetModel::getInitPetDataById(fox).skillLevels, (std::vector{1, 1, 1, 1}));
}
