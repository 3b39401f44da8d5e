/*
 * Opens the help window for several kinds, compares title and text, and closes it again.
 */
#include "game/popups/SplitDescLayer.h"
#include "engine/StageTest.h"
#include "engine/Visitor.h"

namespace {

struct SplitDescLayerTest : StageTest {
    Visitor player{stage};
};

}

TEST_F(SplitDescLayerTest, EachScreenHasItsTextUnderItsTitle)
{
    // One case for each way through helpOf(): a title of its own, the other table, the usual
    // title, and a kind that is its own row. The last two share a title, so the text tells them
    // apart.
    const std::tuple<HelpText, std::string_view, std::string_view> cases[]{
        {HelpText::Melting, "@lianhuasm", "熔炼后东西就没有了"},
        {HelpText::Escort, "@yabiaosm", "每天可以押镖三次"},
        {HelpText::PointsMall, "@ActivityHelpTitle", "积分可以在这里兑换货物"},
        {HelpText::Fishing, "@ActivityHelpTitle", "每次抛竿花费元宝"},
    };
    for (const auto& [kind, title, text] : cases) {
        SplitDescLayer::open(kind);
        player.pass(1s);
        EXPECT_TRUE(player.sees(title)) << text;
        EXPECT_TRUE(player.sees(text));
        player.tapNamed("closeBtn");
        player.pass(1s);
        EXPECT_FALSE(player.sees(text));
    }
}
