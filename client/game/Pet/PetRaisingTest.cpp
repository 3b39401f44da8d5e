/*
 * Feeds, teaches and advances a pet through the client while a server in the same test does the
 * real work. A test opens one of the screens, taps, and waits until the expected requests have
 * been received and none is under way. Then it compares the client's PetModel and player with the
 * server's role. Answers can be refused or lost on purpose, to see that the client ends up with
 * what the server holds. The counts of received requests run on through a test, so each wait
 * builds on the steps before it.
 */
#include "game/Pet/Pet.h"
#include "game/PlayerTest.h"
#include "game/owned/PetModel.h"
#include "network/messages/pet.h"
#include "rules/PetRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_fox = 10001, s_cat = 10005, s_tiger = 10009;

// A fox that follows the player's own hero, and what it eats.
struct PetRaisingTest : PlayerTest {
    PetRaisingTest()
    {
        // The fox is worn, so raising it changes the battle points too. The toys are food, the
        // twin is of the fox's kind and is what an advance uses up, and the materials are
        // plentiful, so that no test fails for lack of them.
        become([this](Role& role) {
            role.get<Profile>().level = 40;
            role.get<Purse>() = {.gold = 100, .silver = 1'000'000};
            fox = add<Pets>(
                role, {.kind = s_fox, .level = 20, .exp = 11'000, .cls = 1, .skills = {1, 1, 1, 1}});
            role.get<Team>().at(1).worn[Team::Pet] = fox;
            for (int i = 0; i < 3; i++)
                toys.push_back(add<Pets>(role, {.kind = s_tiger}));
            cat = add<Pets>(role, {.kind = s_cat});
            twin = add<Pets>(role, {.kind = s_fox});
            for (const int material : {4091, 4092, 4093, 4094, PetRules::skillBook})
                give(role, {.id = material, .num = 1000});
        });
    }
    // Opens the screen for feeding and waits for the request it sends by itself. The tests below
    // count from this first one.
    void enhance()
    {
        openPetEnhance(game, fox);
        ASSERT_TRUE(player.waitFor("@AutoAdd"));
        ASSERT_TRUE(comes([&] { return server.received<getPetQianghuaRes>() == 1 && waiting == 0; }, 16ms));
    }
    // Returns a copy of the pet as the server has it, which can be used after the role has been
    // given back. Within this fixture the name hides the free function, hence the colons in front
    // of the other one.
    OwnPet own(ObjectId id)
    {
        OwnPet pet;
        server.change(visitor, [&](Role& role) { pet = ::own<Pets>(role, id); });
        return pet;
    }
    // The client's number is compared with one worked out anew from the server's role, so a client
    // that missed a change is found out.
    bool powerIsRight()
    {
        int power = 0;
        server.change(visitor, [&](Role& role) { power = battlePoint(role); });
        return game.player.m_battlepoint == power;
    }

    ObjectId fox = 0, cat = 0, twin = 0;
    std::vector<ObjectId> toys;
    // The client's side of each comparison; own gives the server's.
    PetModel& pets = game.get<PetModel>();
};

}

TEST_F(PetRaisingTest, ToysAreChosenByThemselvesAndKeepWhatWasPromised)
{
    enhance();
    std::vector<PetFed> replies;
    // Listening begins after the screen's first request, so replies[0] is the preview of the
    // automatic choice and replies[1] is the feeding itself.
    game.server.onReply<PetFed>(scene(), [&](const PetFed& reply) { replies.push_back(reply); });
    tapNamed("autoBtn");
    ASSERT_TRUE(comes([&] { return replies.size() == 1 && waiting == 0; }, 16ms));
    // The list holds the fox and the three toys, four ids in all. The cat and the twin were left
    // alone.
    EXPECT_EQ(parted(server.last<getPetQianghuaRes>()->cids).size(), 1 + toys.size());
    EXPECT_TRUE(player.sees(std::to_string(replies[0].cost)));
    tapNamed("feedBtn");
    ASSERT_TRUE(comes([&] { return replies.size() == 2 && waiting == 0; }, 16ms));
    // The level promised by the preview must be the one reached, in the client here and on the
    // server two lines below.
    EXPECT_EQ(pets.find(fox)->level, replies[0].lv);
    EXPECT_GT(pets.find(fox)->level, 20);
    EXPECT_EQ(own(fox).level, replies[0].lv);
    EXPECT_EQ(game.player.m_silver, 1'000'000 - replies[0].cost);
    EXPECT_FALSE(pets.find(toys[0]));
    EXPECT_TRUE(comes([&] { return powerIsRight(); }, 16ms));
    tapNamed("autoBtn");
    // With the toys eaten there is nothing left that is chosen by itself, although the cat and the
    // twin are still there.
    EXPECT_TRUE(player.sees("@withoutExpPet"));
}

TEST_F(PetRaisingTest, WhoeverHasEnoughFoodIsToldSo)
{
    become([this](Role& role) {
        auto& pet = ::own<Pets>(role, fox);
        pet.level = 39, pet.exp = 42'000;  // One toy leads to his master's level.
    });
    enhance();
    tapNamed("autoBtn");
    ASSERT_TRUE(comes([&] { return server.received<getPetQianghuaRes>() == 2 && waiting == 0; }, 16ms));
    // Fewer than all the toys must have been sent. Otherwise the next tap could find no food left,
    // and the message about enough food would prove nothing.
    ASSERT_LT(parted(server.last<getPetQianghuaRes>()->cids).size(), 1 + toys.size());
    tapNamed("autoBtn");
    EXPECT_TRUE(player.sees("@FoodIsEnough"));
}

TEST_F(PetRaisingTest, AFeedingWhoseAnswerWasLostShowsWhatHasBecomeOfIt)
{
    enhance();
    tapNamed("autoBtn");
    // The first request came from opening the screen and the second from the choice.
    ASSERT_TRUE(comes([&] { return server.received<getPetQianghuaRes>() == 2 && waiting == 0; }, 16ms));
    // From here on the server does its work but its answers do not arrive, until this is called
    // again with false.
    server.lose<getPetQianghuaRes>();
    tapNamed("feedBtn");  // Its preview is lost as well.
    ASSERT_TRUE(comes([&] { return server.received<getPetQianghuaRes>() >= 4 && waiting == 0; }));
    server.lose<getPetQianghuaRes>(false);
    EXPECT_FALSE(pets.find(toys[0]));
    // The client has heard no answer to the feeding, and yet its model must agree with the server.
    EXPECT_EQ(pets.find(fox)->level, own(fox).level);
    // The label is waited for, as it may reach the new level later than the model does.
    EXPECT_TRUE(comes([&] { return shown("levelNow") == std::to_string(own(fox).level); }, 100ms));
}

TEST_F(PetRaisingTest, ItLearnsWhatItsClassHasOpened)
{
    enhance();
    tapNamed("tab_2");
    ASSERT_TRUE(player.waitFor("@TeachSkill"));
    ASSERT_TRUE(comes([&] { return server.received<getPetUsingItem>() == 1 && waiting == 0; }, 16ms));
    tapNamed("teachBtn");
    // A lesson raises the skill by one level, here from 1 to 2.
    ASSERT_TRUE(comes([&] { return own(fox).skills[0] == 2; }));
    EXPECT_TRUE(comes([&] { return powerIsRight() && waiting == 0; }, 16ms));
    // At class 1 the second skill is still closed; the last test shows it opening at class 2.
    tapNamed("skill_2");
    tapNamed("teachBtn");
    EXPECT_TRUE(player.sees("@petSkillClose"));
    tapNamed("backBtn");

    openPetSkill(game, {.id = fox}, 0);
    ASSERT_TRUE(player.waitFor("@TeachSkill"));
    // The count has run on since the tab was opened, so it is 3 here and not 1.
    ASSERT_TRUE(comes([&] { return server.received<getPetUsingItem>() == 3 && waiting == 0; }, 16ms));
    tapNamed("confirmBtn");
    // The same skill is now taught from the small window, and the new level has to reach the
    // server and the model alike.
    EXPECT_TRUE(comes([&] { return own(fox).skills[0] == 3 && pets.find(fox)->skillLevels[0] == 3; }));
}

TEST_F(PetRaisingTest, ATrainedTwinGoesOnlyWhenHisOwnerAgreesAndNoOtherInItsPlace)
{
    // The level makes the twin worth a question. Untrained, it would be taken without one, as the
    // last test shows.
    server.change(visitor, [this](Role& role) { ::own<Pets>(role, twin).level = 44; });
    const auto exists
        = [this](ObjectId id) { return look([id](Role& role) { return owns<Pets>(role, id); }); };
    openPetAdvance(game, fox);
    ASSERT_TRUE(player.waitFor("@petgetskill"));
    tapNamed("jingLianBtn");
    ASSERT_TRUE(player.waitFor("衔灯赤狐 LV.44"));
    tap("@Cancel");
    // After the refusal to go on, the fox is still of class 1.
    EXPECT_EQ(own(fox).cls, 1);

    ObjectId young = 0;  // It comes after the preview, and would go first.
    server.change(visitor, [&young](Role& role) { young = add<Pets>(role, {.kind = s_fox}); });
    tapNamed("jingLianBtn");
    tap("@Confirm");
    // The owner agreed to lose the trained twin, but the server would now take the young one. So
    // nothing is taken, and the player gets a message.
    ASSERT_TRUE(comes([&] { return told.size() == 1 && waiting == 0; }, 16ms));
    EXPECT_TRUE(exists(twin) && exists(young));
    tapNamed("jingLianBtn");
    ASSERT_TRUE(player.waitFor("@TouchToGoOn"));
    // The second try sees the young fox, which needs no question, and the trained twin is spared.
    EXPECT_TRUE(exists(twin) && !exists(young));
}

TEST_F(PetRaisingTest, AnAdvanceTakesATwinAndOpensASkill)
{
    openPetAdvance(game, fox);
    ASSERT_TRUE(player.waitFor("@petgetskill"));
    // A refused advance tells the player once and leaves the button usable, for the same tap
    // succeeds when the server answers again.
    server.refuse<getPetJinJieRes>(1310);
    tapNamed("jingLianBtn");
    ASSERT_TRUE(comes([&] { return told.size() == 1 && waiting == 0; }, 16ms));
    server.answerReally<getPetJinJieRes>();
    tapNamed("jingLianBtn");
    ASSERT_TRUE(player.waitFor("@TouchToGoOn"));
    EXPECT_EQ(own(fox).cls, 2);
    // Class 2 has opened a second skill, and the model must know it without the screen being
    // opened again.
    EXPECT_EQ(pets.find(fox)->skills.size(), 2u);
    EXPECT_FALSE(pets.find(twin));
    EXPECT_EQ(game.player.m_silver, 1'000'000 - 40'000);
    player.pass(1s);
    player.tap({320, 700});
    EXPECT_TRUE(comes([&] { return !player.sees("@TouchToGoOn") && waiting == 0; }, 16ms));
    // Behind the closed layer the screen already shows the next step, from class 2 to 3.
    EXPECT_TRUE(player.waitFor("+3"));
    tapNamed("jingLianBtn");
    EXPECT_TRUE(player.sees("进阶材料不足"));  // No twin is left.
}
