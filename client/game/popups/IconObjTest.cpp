/*
 * Checks slots by what can be seen of them. One test compares a slot used again with a fresh one,
 * another looks for the words of each state, and the last taps twice in an ItemList.
 */
#include "game/popups/IconObj.h"
#include "engine/Visitor.h"
#include "game/GameTest.h"
#include "game/popups/ItemList.h"

namespace {

using State = IconObj::State;

// All that can be seen of a node: pictures, words and how they are dimmed.
std::string look(const Node& node)
{
    // A hidden node counts for nothing, and its children with it, so old values in hidden parts
    // make no difference.
    if (!node.visible())
        return {};
    const auto* image = dynamic_cast<const Image*>(&node);
    std::string all = (image ? image->picture() : node.readable()) + (node.tint().white() ? " " : " dimmed ");
    node.eachChild([&](const Node& child) { all += look(child); });
    return all;
}

struct IconObjTest : GameTest {
    Visitor player{stage};
};

TEST_F(IconObjTest, ASlotUsedAgainShowsNothingOfItsFirstHero)
{
    // Sets as many parts as it can, so that a part which refresh forgets would show up. Its life
    // of 0 makes it Dead in spite of InBattle.
    const IconObj::Hero everything{
        .id = 101, .cls = 10, .level = 120, .hp = {{0, 8000}}, .state = State::InBattle};
    login("十二个字的名字也放得下吧");
    enter();
    // The heroes that follow lack one part or another: no class, no level, no life, more life than
    // full, and at last the empty slot.
    for (const IconObj::Hero& next :
        {IconObj::Hero{.id = 201}, {.id = 2, .cls = 10, .level = 3}, {.id = 102, .hp = {{9, 8}}}, {}}) {
        const std::string fresh = look(IconObj(game, next));
        IconObj used(game, everything);
        // Makes sure that the two looks differ before the refresh; otherwise the comparison after
        // it would prove nothing.
        EXPECT_NE(look(used), fresh);
        used.refresh(next);
        EXPECT_EQ(look(used), fresh) << next.id;
    }
}

TEST_F(IconObjTest, TellsWhoCanFight)
{
    enter();
    IconObj& slot = scene().add<IconObj>(game);
    slot.setPosition(300, 300);
    struct Case {
        IconObj::Hero hero;
        std::vector<std::string_view> seen, unseen;
    };
    // All cases go through the same slot, so the unseen words also catch what the case before has
    // left: \"+2\" must be gone in the second, @InBattle in the third.
    for (const Case& c : {Case{{.id = 1, .cls = 2}, {"摆渡人", "+2"}, {"@InBattle", "@Dead", "@Joined"}},
             {{.id = 101, .state = State::InBattle}, {"钟离白石", "@InBattle"}, {"+", "@Dead"}},
             {{.id = 101, .hp = {{0, 9}}, .state = State::InBattle}, {"@Dead"}, {"@InBattle"}},
             {{.id = 101, .hp = {{1, 9}}, .state = State::Joined}, {"@Joined"}, {"@Dead"}}}) {
        slot.refresh(c.hero);
        for (const std::string_view text : c.seen)
            EXPECT_TRUE(player.sees(text)) << text;
        for (const std::string_view text : c.unseen)
            EXPECT_FALSE(player.sees(text)) << text;
    }
}

TEST_F(IconObjTest, TwoTapsInAListTellOfOneThing)
{
    scene().add<ItemList>(game, 480.f, std::vector<RewardEntry>{{.id = 1}, {.id = 2}}).setPosition(80, 300);
    pass(1);
    tap({127, 380});
    pass(1);
    // Counted once the first tap has had its effect. The second tap, on another place of the list,
    // must leave the number at 2.
    const size_t open = scene().children().size();
    tap({222, 380});
    pass(5);
    EXPECT_EQ(scene().children().size(), open);
    EXPECT_EQ(open, 2u);
}

}
