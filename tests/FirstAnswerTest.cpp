// A page whose first answer was lost shows what it should once the line is good again, without a press.
#include "constant/Activities.h"
#include "game/GameStateManager.h"
#include "game/Hero/Hero.h"
#include "game/Pet/Pet.h"
#include "game/PlayerTest.h"
#include "game/popups/Refreshment.h"
#include "network/messages/actbattle.h"
#include "network/messages/activity/fund.h"
#include "network/messages/arena.h"
#include "network/messages/card.h"
#include "network/messages/pet.h"
#include "network/messages/shop.h"
#include "rules/PetRules.h"
#include "server/game/Others.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

struct FirstAnswerTest : PlayerTest {
    // M is the question whose answers get lost and open is what leads to its page. The text has to
    // be something that only the answer brings: it must be missing after the loss and be there
    // within 10 seconds of the line being good.
    template <class M> void comesLater(std::string_view text, const std::function<void()>& open)
    {
        SCOPED_TRACE(M::route);
        told.clear();
        server.lose<M>();
        open();
        // Both are needed: a loss has been told and nothing waits any more. Only then does a
        // missing text mean that the first try is over.
        EXPECT_TRUE(comes([this] { return !told.empty() && waiting == 0; }, 16ms));
        EXPECT_FALSE(player.sees(text));
        told.clear();
        player.pass(7s);  // It is lost again, of which nobody tells him.
        server.lose<M>(false);
        const double good = Clock::steady();
        // Stops at a new wait too, so that asking again behind a visible wait fails at the next
        // line unless the text is already there.
        EXPECT_TRUE(comes([&] { return player.sees(text) || waiting > 0; }, 100ms));
        EXPECT_TRUE(player.sees(text)) << "he sees nothing of the question";
        EXPECT_LT(Clock::steady() - good, 10);
        // Cleared before the 7 seconds, so this covers the repeated losses as well as the answer
        // that came at last.
        EXPECT_EQ(told, std::vector<std::string>());
    }
    void go(GAME_STATE state, std::any message = {}) { ChangeState(game, state, std::move(message)); }
};

}

TEST_F(FirstAnswerTest, IsAskedForAgainUntilItIsThere)
{
    ObjectId pet = 0, hero = 0;
    become([&](Role& role) {
        train(role, 60);
        hero = role.get<Team>().at(2).hero;
        add<Heroes>(role, {.card = 801});  // Somebody who can teach him.
        pet = add<Pets>(role, {.kind = 10001, .cls = 1, .skills = {1, 1, 1, 1}});
        // The counts double as marks to look for: 777 and 666 are what the first two pages are
        // known by.
        give(role, {{.id = PetRules::skillBook, .num = 777}, {.id = 4007, .num = 666}});
    });
    comesLater<getItemSaleData>("666", [&] { openStamina(game); });
    stage.key(Key::Back);
    comesLater<getPetUsingItem>("777/", [&] { openPetSkill(game, {.id = pet}, 0); });
    stage.key(Key::Back);
    comesLater<getCardQianghuaRes>("@ThingDefense", [&] { openHeroEnhance(game, hero); });
    stage.key(Key::Back);

    comesLater<HuoDongFuBenList>(
        "今日剩余", [&] { go(GAME_STATE::STATE_TIAOZHAN, CHALLENGE_TYPE::HUODONG_VIEW); });
    comesLater<dengjiTouzi::getData>(
        "@FundAbout", [&] { go(GAME_STATE::STATE_JINGCAI_HUODONG, nbActivityShowType::DengjiTouzi); });
    go(GAME_STATE::STATE_EQUIPMENT);
    // The screen itself opens while answers still come; only what the tab asks for is lost, so the
    // tab must be there before it is tapped.
    ASSERT_TRUE(player.waitFor("@zbsuipian"));
    comesLater<getEquipDebrisList>("@AirPack", [&] { tap("@zbsuipian"); });
    go(GAME_STATE::STATE_ARENA);
    comesLater<getArenaRank>("【", [&] { tap("@HomeRanking"); });
}

TEST_F(FirstAnswerTest, AsksNothingWhereHeHasTurnedMeanwhile)
{
    ObjectId pet = 0;
    become([&](Role& role) {
        train(role, 60);
        pet = add<Pets>(role, {.kind = 10001, .skills = {1, 1, 1, 1}});
    });
    server.lose<getPetQianghuaRes>();
    openPetEnhance(game, pet);
    ASSERT_TRUE(comes([this] { return !told.empty() && waiting == 0; }, 16ms));
    // The loss stays switched on, so the second question is first held back and then, once let go,
    // lost like the first. In between he turns to the skills.
    server.hold<getPetQianghuaRes>();
    ASSERT_TRUE(comes([this] { return server.received<getPetQianghuaRes>() == 2; }, 100ms));
    tap("@PetSkills");
    server.hold<getPetQianghuaRes>(false);  // And lost again.
    player.pass(5s);
    // The one question is that of the skills themselves. A late failure of the page he left must
    // not make them ask again.
    EXPECT_EQ(server.received<getPetUsingItem>(), 1);
}
