/*
 * Checks card lookups, percentage texts and icons that are filled again. The icon tests reduce a
 * tree of nodes to the set of pictures and words seen in it, and compare a reused icon with a new
 * one, so that anything left over shows as a difference. A set knows neither order nor place, so
 * those aren't compared.
 */
#include "utility/Things.h"
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_item_nature.h"
#include "engine/List.h"
#include "engine/StageTest.h"
#include "utility/Icon.h"

#include <set>

namespace {

TEST(Things, AnEnemysCardComesFromItsOwnTable)
{
    const data_card_card& enemy = ResMgr::getCardData(11011);

    EXPECT_EQ(enemy.name, "金国官兵");
    EXPECT_EQ(enemy.arr_icon[0], "foe_11011");
    // Compares addresses: a second lookup must return the same object, not another equal one.
    EXPECT_EQ(&enemy, &ResMgr::getCardData(11011));
    EXPECT_EQ(ResMgr::getCardData(101).star[0], 5);
    // An unknown card is named by its id instead of failing.
    EXPECT_EQ(ResMgr::getCardData(99999999).name, "99999999");
}

TEST(Things, PercentagesAreKeptInHundredths)
{
    EXPECT_EQ(ResMgr::percent(1250), "12%");
    EXPECT_EQ(ResMgr::percent(1250, 1), "12.5%");
    // In floating point this comes out just below 29, which a plain cut would write as 0.28%.
    EXPECT_EQ(ResMgr::percent(29, 2), "0.29%");
    EXPECT_EQ(ResMgr::percent(-250, 1), "-2.5%");
    for (const data_item_nature& nature : table<data_item_nature>())
        EXPECT_EQ(ResMgr::getNatureValue(nature.id, 1250), nature.type == 1 ? "1250" : "12%") << nature.id;
}

struct IconTest : StageTest {
    // The pictures and words that can be seen of it.
    static std::set<std::string> look(const Node& node)
    {
        std::set<std::string> seen;
        // Ends here for a hidden node, since its children can't be seen either, even if they are
        // marked visible.
        if (!node.visible())
            return seen;
        const auto* image = dynamic_cast<const Image*>(&node);
        seen.insert(image ? image->picture() : node.readable());
        node.eachChild([&](const Node& child) { seen.merge(look(child)); });
        return seen;
    }
};

TEST_F(IconTest, FilledAnewItShowsNothingOfWhatItShowedBefore)
{
    const Icon::Look plain{.type = ITEM_TYPE::daoju, .id = 4001, .iconNum = 1};
    const auto fresh = look(Icon(plain));
    // Differs from the plain look in kind, number, corner and greyness, so that refilling has
    // something to undo.
    Icon icon({.type = ITEM_TYPE::canhun, .id = 101, .iconNum = 20, .hasCorner = true, .isGray = true});
    EXPECT_TRUE(look(icon).contains("20"));

    icon.clear();
    EXPECT_EQ(look(icon), look(Icon()));
    icon.refreshIcon(plain);
    EXPECT_EQ(look(icon), fresh);
}

TEST_F(IconTest, ALongListShowsTheRightThingsAfterTenReversals)
{
    const auto thing = [](int index) {
        // Indexes run up to 799, so the table needs at least 800 rows.
        const data_item_item& item = table<data_item_item>().begin()[index];
        return Icon::Look{.type = ITEM_TYPE(item.type), .id = item.id, .iconNum = index};
    };
    List& list = scene().add<List>(Size{120, 900}, Scroll::Way::Down,
        List::Source{.make = [&](int index) { return std::make_unique<Icon>(thing(index)); },
            .refresh = [&](Node& cell, int index) { static_cast<Icon&>(cell).refreshIcon(thing(index)); },
            .cell = {Icon::side, Icon::side}});
    list.setCount(800);
    pass(1);

    for (int i = 0; i < 10; i++) {
        // Even rounds drag by 700 from 100, odd ones by -600 from 800. A pair leaves 100 over, so
        // the list doesn't just return to its start.
        drag({60, i % 2 ? 800.f : 100.f}, {0, i % 2 ? -600.f : 700.f}, 3);
        pass(3);
    }

    int seen = 0;
    for (int i = 0; i < 800; i++)
        if (const Node* cell = list.cell(i)) {
            EXPECT_EQ(look(*cell), look(Icon(thing(i))));
            seen++;
        }
    // Without this count the loop would also pass if no cell existed.
    EXPECT_GE(seen, 8);
    EXPECT_FALSE(list.cell(0));
}

}
