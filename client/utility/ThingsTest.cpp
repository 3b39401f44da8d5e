#include "utility/Things.h"
#include "data/Table.h"
#include "data/data_card_card.h"
#include "data/data_item_nature.h"
#include "engine/StageTest.h"
#include "engine/Visitor.h"
#include "utility/Icon.h"

namespace {

TEST(Things, AnEnemysCardComesFromItsOwnTable)
{
    const data_card_card& enemy = ResMgr::getCardData(11011);

    EXPECT_EQ(enemy.name, "金国官兵");
    EXPECT_EQ(enemy.arr_icon[0], "foe_11011");
    EXPECT_EQ(&enemy, &ResMgr::getCardData(11011));
    EXPECT_EQ(ResMgr::getCardData(101).star[0], 5);
    EXPECT_EQ(ResMgr::getCardData(99999999).name, "99999999");
}

TEST(Things, PercentagesAreKeptInHundredths)
{
    EXPECT_EQ(ResMgr::percent(1250), "12%");
    EXPECT_EQ(ResMgr::percent(1250, 1), "12.5%");
    EXPECT_EQ(ResMgr::percent(29, 2), "0.29%");
    EXPECT_EQ(ResMgr::percent(-250, 1), "-2.5%");
    for (const data_item_nature& nature : table<data_item_nature>())
        EXPECT_EQ(ResMgr::getNatureValue(nature.id, 1250), nature.type == 1 ? "1250" : "12%") << nature.id;
}

struct IconTest : StageTest {
    Visitor player{stage};
};

TEST_F(IconTest, FilledAnewItShowsNothingOfWhatItShowedBefore)
{
    Icon& icon = scene().add<Icon>();
    const auto pictures = [&] {
        std::vector<std::string> seen;
        const std::function<void(const Node&)> walk = [&](const Node& node) {
            if (!node.visible())
                return;
            if (const auto* image = dynamic_cast<const Image*>(&node))
                seen.push_back(image->picture());
            node.eachChild(walk);
        };
        walk(icon);
        return seen;
    };
    icon.refreshIcon({.type = ITEM_TYPE::daoju, .id = 4001});
    const auto fresh = pictures();

    icon.refreshIcon(
        {.type = ITEM_TYPE::canhun, .id = 101, .iconNum = 20, .hasCorner = true, .isGray = true});
    EXPECT_TRUE(player.sees("20"));
    EXPECT_NE(pictures(), fresh);
    icon.refreshIcon({.type = ITEM_TYPE::daoju, .id = 4001, .iconNum = 1});

    EXPECT_EQ(pictures(), fresh);
    EXPECT_FALSE(player.sees("20"));
    EXPECT_FALSE(player.sees("1"));
}

}
