/*
 * Checks which popup ItemInformation opens for an entry, what it shows and how it reports its end.
 * The fixture opens entries on behalf of an owner node in the scene, counts the ends in a callback
 * and plays the user through a Visitor. Two tests go another way: one passes a counter instead of
 * an owner, one opens the hero layer directly with a card of its own.
 */
#include "game/popups/ItemInformation.h"
#include "data/Texts.h"
#include "data/data_card_card.h"
#include "data/data_jiban_jiban.h"
#include "engine/Button.h"
#include "engine/Visitor.h"
#include "game/GameTest.h"
#include "game/popups/BaseHeroInfoLayer.h"

namespace {

struct ItemInformationTest : GameTest {
    // Waits after opening, so that the popup has appeared before a test reads or taps. The count
    // goes up when the popup reports its end, not when it opens.
    void open(const RewardEntry& thing)
    {
        ItemInformation::open(game, thing, owner, [this] { ended++; });
        player.pass(400ms);
    }
    bool isOpen() { return scene().find("closeBtn"); }
    // Accepts either the key itself or the words it stands for, so one table of cases serves
    // titles from both sources.
    bool seesText(const std::string& key) const  // Layouts show the bare keys in tests.
    {
        return player.sees(key) || player.sees(common::getLanguageString(key));
    }

    Node& owner = scene().add<Node>();
    int ended = 0;
    Visitor player{stage};
};

TEST_F(ItemInformationTest, EachKindOpensWhatSuitsIt)
{
    // The title tells the kinds of popup apart, and the second text proves that the right thing
    // was looked up. Pieces are expected under the name of the whole: 2301 reads as the armour,
    // 50031 as the art.
    const struct {
        ITEM_TYPE type;
        int id;
        std::string title, seen;
    } cases[]{
        {ITEM_TYPE::daoju, 1, "@ItemInfo", "元宝"},
        {ITEM_TYPE::lipin, 4901, "@ItemInfo", "绣花荷包"},
        {ITEM_TYPE::cailiao, 51, "@ItemInfo", "赤砂石"},
        {ITEM_TYPE::zhenshen, 3101, "@ItemInfo", "钟离白石真身"},
        {ITEM_TYPE::daoju, 4010, "初见礼包", "铁十斤"},
        {ITEM_TYPE::zhuangbei, 1001, "@EquitInfo", "渡口布衣"},
        {ITEM_TYPE::zhuangbei_suipian, 2301, "@EquitInfo", "霜桥战甲"},
        {ITEM_TYPE::wuxue, 5001, "@KungfuInfo", "扁担把式"},
        {ITEM_TYPE::neigong_suipian, 50031, "@KungfuInfo", "数息法"},
        {ITEM_TYPE::waigong_suipian, 50011, "@KungfuInfo", "扁担把式"},
        {ITEM_TYPE::xiake, 101, "@HeroInfo", "钟离白石"},
        {ITEM_TYPE::canhun, 101, "@HeroInfo", "钟离白石"},
        {ITEM_TYPE::chongwu, 10001, "@PetInfo", "衔灯赤狐"},
        {ITEM_TYPE::chongwu_suipian, 10001, "@PetInfo", "衔灯赤狐"},
        {ITEM_TYPE::zhenqi, 6004, "@zhenqixx", "一丝血气"},
        // What only the server knows.
        {ITEM_TYPE::xiake, 987654, "@ItemInfo", "987654"},
        {ITEM_TYPE::zhuangbei_suipian, 987654, "@ItemInfo", "987654"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.title + " " + each.seen);
        open({.type = each.type, .id = each.id});
        EXPECT_TRUE(seesText(each.title));
        const std::vector<std::string> reads = player.reads();
        // Compares whole texts, so a name that is merely part of a longer line doesn't count.
        EXPECT_NE(std::ranges::find(reads, each.seen), reads.end());
        player.tapNamed("closeBtn");
        player.pass(400ms);
        EXPECT_FALSE(isOpen());
    }
    // One end for each case, 17 by now.
    EXPECT_EQ(ended, int(std::size(cases)));

    // A type outside the enumeration opens nothing, yet the callback still runs and makes it 18. A
    // caller that waits for the end is not left hanging.
    open({.type = ITEM_TYPE(99), .id = 1});
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(ended, int(std::size(cases)) + 1);
}

TEST_F(ItemInformationTest, EndsOnceHoweverItIsClosedAndNothingBelowHearsOfIt)
{
    int below = 0;
    auto& button = scene().add<Button>();
    button.setSize(stage.size());
    button.onPress([&] { below++; });
    // Two kinds of popup, each closed by tap and by key, make four rounds.
    for (const int id : {1, 1001})
        for (const bool byKey : {false, true}) {
            ended = 0;
            open({.type = id == 1 ? ITEM_TYPE::daoju : ITEM_TYPE::zhuangbei, .id = id});
            // Taken while the button exists; the second tap of the loop goes to the same spot
            // after the first has closed the popup.
            const Vec2 closer = scene().find("closeBtn")->screenBounds().middle();
            tap({5, 5});
            letAppear(closer);
            // Closing twice in a row must still count as one end, and the second tap must not fall
            // through to the button that fills the stage.
            for (int i = 0; i < 2; i++)
                byKey ? stage.key(Key::Back) : tapAtOnce(closer);
            EXPECT_EQ(ended, 1);
            EXPECT_EQ(below, 0);
            player.pass(600ms);
        }
    // With the popups gone the button hears taps again. The two children left are the owner and
    // this button.
    tap({5, 5});
    EXPECT_EQ(below, 1);
    EXPECT_EQ(scene().children().size(), 2u) << "something stayed behind";
}

// The callback is tied to the owner. Once he is removed the popup still closes, but the count
// stays at 0.
TEST_F(ItemInformationTest, WhoHasGoneIsNotToldOfTheEnd)
{
    open({.id = 1});
    owner.remove();
    player.tapNamed("closeBtn");
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(ended, 0);
}

// Of the counter {0, 10} the test looks for the "/10". The other texts are the whole's name,
// another part of the set and a bonus of the set.
TEST_F(ItemInformationTest, APieceShowsHowManyThereAreOfTheWholeAndWhatItsSetAdds)
{
    ItemInformation::open(game, {.type = ITEM_TYPE::zhuangbei_suipian, .id = 2413}, {0, 10});
    player.pass(400ms);
    EXPECT_TRUE(player.sees("天道宝甲"));
    EXPECT_TRUE(player.sees("/10"));
    EXPECT_TRUE(player.sees("天道剑"));
    EXPECT_TRUE(player.sees("攻击+400"));
}

TEST_F(ItemInformationTest, TheCallersWordsStandInPlaceOfTheTables)
{
    open({.id = 1, .name = "船钱", .describe = "过江要付。"});
    EXPECT_TRUE(player.sees("船钱"));
    EXPECT_TRUE(player.sees("过江要付。"));
    EXPECT_FALSE(player.sees("元宝"));
}

// In this order 1004 is the sixth fate and 1021 the seventh, so the first must be there after
// scrolling to the end and the second must not. The emptied talents must take their heading with
// them.
TEST_F(ItemInformationTest, OfEightFatesSixAreListedAndDefencesTogether)
{
    data_card_card card = ResMgr::getCardData(101);
    card.talent = {};
    card.fate1 = {1002, 1, 2, 1001, 1003, 1004, 1021, 1022};
    openPopup(std::make_unique<BaseHeroInfoLayer>(game, card));
    player.pass(400ms);
    EXPECT_FALSE(seesText("@Talents"));
    EXPECT_TRUE(player.sees("，双防+"));
    EXPECT_FALSE(player.sees("物防+"));
    player.drag({320, 200}, {0, 600});
    player.pass(2s);
    EXPECT_TRUE(player.sees(table<data_jiban_jiban>()[1004].name));
    EXPECT_FALSE(player.sees(table<data_jiban_jiban>()[1021].describe));
}

}
