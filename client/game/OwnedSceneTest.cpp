/*
 * Tests OwnedScene through a small screen with one tab of equipment for sale and one of pieces.
 * The player taps and drags by node name, while the test server answers or refuses the requests.
 * The cases cover choosing by stars, keeping a list's place, combining pieces, asking again after
 * a refusal, and when a list is called empty.
 */
#include "game/OwnedScene.h"

#include "engine/List.h"
#include "game/PlayerTest.h"
#include "server/game/Things.h"

namespace {

constexpr int s_fragment = 2301, s_needed = 10;

struct Row final : OwnedRow {
    Row() { setSize(616, 100); }
    void show(ObjectId, bool) override { }
};

struct Armoury final : OwnedScene {
    explicit Armoury(Game& game)
        : OwnedScene(game)
    {
        addTab({.name = "@Equit",
            .things =
                [] {
                    // Only 1, 2 and 4 have a price. The rest can't be sold, and those from 5 to 29
                    // make the list long enough to be scrolled.
                    std::vector<OwnedThing> things{{1, 100, {.star = 1}}, {2, 200, {.star = 4}},
                        {3, {}, {.star = 1}}, {4, 900, {.star = 5}}};
                    for (int id = 5; id < 30; id++)
                        things.push_back({id});
                    return things;
                },
            .makeRow = [] { return std::make_unique<Row>(); },
            .bag = OwnedBag{.room = [] { return BagRoom(); }},
            .sale = OwnedSale{.title = "@SellEquips",
                .sell = [this](const std::string& ids) { sold = ids; },
                .byStars = true}});
        addPieces<getEquipDebrisList>(
            {.name = "@zbsuipian", .type = ITEM_TYPE::zhuangbei_suipian, .bagIsFull = 3});
        open(0);
    }
    std::string sold;
};

struct OwnedSceneTest : PlayerTest {
    OwnedSceneTest()
    {
        server.change(visitor, [](Role& role) {
            // 18 pieces where 10 are needed, so the button for combining is shown.
            give(role, {ITEM_TYPE::zhuangbei_suipian, s_fragment, s_needed + 8});
        });
        auto screen = std::make_unique<Armoury>(game);
        armoury = screen.get();
        stage.replace(std::move(screen));
    }

    Armoury* armoury;
};

}

TEST_F(OwnedSceneTest, AllOfSomeStarsAreChosenAtOnceButNeverTheBest)
{
    // The first sellBtn opens the sale and the last one sells. Of the priced things, 4 has five
    // stars and is left out, which leaves 1 and 2 for 100 + 200 silver.
    for (const char* node : {"sellBtn", "quickChoseBtn", "allBtn", "confirmBtn", "sellBtn"})
        tapNamed(node);
    EXPECT_EQ(armoury->sold, "1,2");
    EXPECT_TRUE(player.sees("300"));
}

TEST_F(OwnedSceneTest, EachListKeepsItsPlaceWhileOthersAreLookedAt)
{
    const auto place = [this] {
        const auto& list = dynamic_cast<List&>(*scene().find("bagList")->children().at(0));
        return list.offset().y - list.leastOffset().y;
    };
    player.pass(500ms);
    player.drag({320, 500}, {0, 300});
    player.pass(3s);  // Until it has come to rest.
    const float left = place();
    EXPECT_GT(left, 100);
    // Goes into the sale and out, then to the other tab and back, so the list is built anew each
    // time and its place must come from what was saved.
    for (const char* node : {"sellBtn", "backBtn", "tab_2", "tab_1"})
        tapNamed(node);
    EXPECT_NEAR(place(), left, 1);
}

TEST_F(OwnedSceneTest, EnoughPiecesMakeAWhole)
{
    player.pass(500ms);
    player.tapNamed("tab_2");
    ASSERT_TRUE(player.waitFor("/10"));
    server.answer<combine>({.ownBagIsFull = true});
    tapNamed("hechengBtn");
    EXPECT_TRUE(player.waitFor("您的装备背包已满"));

    server.answer<combine>({});
    tapNamed("hechengBtn");
    EXPECT_TRUE(player.waitFor("合成成功"));
    EXPECT_EQ(server.last<combine>()->num, s_needed);
}

TEST_F(OwnedSceneTest, PiecesComeOnceTheServerIsLessBusy)
{
    server.refuse<getEquipDebrisList>(1310);
    tapNamed("tab_2");
    // The second request is the scene's own doing: nobody taps again after the refusal.
    ASSERT_TRUE(comes([this] { return server.received<getEquipDebrisList>() == 2; }, 100ms));
    server.answerReally<getEquipDebrisList>();
    EXPECT_TRUE(player.waitFor("/10"));
}

TEST_F(OwnedSceneTest, OnlyWhatTheServerCalledEmptyIsEmpty)
{
    server.refuse<getEquipDebrisList>();
    tapNamed("tab_2");
    // Waits until the refusal has arrived, since before that the missing label would prove
    // nothing.
    EXPECT_TRUE(comes([this] { return server.received<getEquipDebrisList>() == 1 && waiting == 0; }, 16ms));
    EXPECT_FALSE(player.sees("@AirPack"));

    server.answer<getEquipDebrisList>({});
    // Leaving the tab and opening it again makes the scene ask anew, this time with an empty
    // answer.
    tapNamed("tab_1");
    tapNamed("tab_2");
    EXPECT_TRUE(player.waitFor("@AirPack"));
}
