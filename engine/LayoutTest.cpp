/*
 * Writes small layouts and themes into a test folder and checks what Layout makes of them: places
 * and sizes, rows, timelines, and faults with their line. The fixture's owner is 200 by 100, which
 * percentages and edges of a root count against. A write also reloads, so a layout that is already
 * open takes over the new text and a test can change the file under it.
 */
#include "engine/Layout.h"
#include "engine/LayoutNodes.h"
#include "engine/StageTest.h"

namespace {

struct LayoutTest : StageTest {
    LayoutTest()
    {
        Files::addSearchPath(folder);
        owner.setSize(200, 100);
    }
    ~LayoutTest() override { Layout::reload(); }
    void write(std::string_view text)
    {
        Files::writeFile(folder / "res/ccbi/test/box.layout", text);
        Layout::reload();
    }
    // Gives the fault as "line: text", or an empty string when the text parses.
    static std::string fault(std::string_view text)
    {
        try {
            parseLayout(text, Theme::parse("red = button letters 26"));
        } catch (const LayoutFault& fault) {
            return std::to_string(fault.line) + ": " + fault.what();
        }
        return {};
    }

    Node& owner = scene().add<Node>();
};

TEST_F(LayoutTest, ALookHasOnePlace)
{
    EXPECT_THROW(Theme::parse("red = button letters 26\ndark = fill\nred = label"), LayoutFault);
}

TEST_F(LayoutTest, PlacesCountAgainstTheParentsEdges)
{
    write("node box size 100%x50%\n"
          "    node corner at right-14,top-4 size 10x10\n"
          "    node middle at middle,middle anchor 0.5,0.5 size 50%+20x30\n");
    // The root is 200 wide and half of 100 high. So corner stands at 200 - 14 and 50 - 4, and
    // middle, 50% + 20 = 120 wide and 30 high, begins at 100 - 60 = 40 and 25 - 15 = 10.
    Layout layout(owner, "test/box");
    EXPECT_EQ(layout.root().size(), (Size{200, 50}));
    EXPECT_EQ(layout.find("corner")->position(), (Vec2{186, 46}));
    EXPECT_EQ(layout.find("middle")->bounds(), (Rect{40, 10, 120, 30}));
}

TEST_F(LayoutTest, ARowShrinksWhenAChildHides)
{
    write("row r gap 5\n"
          "    node a size 10x10\n"
          "    node b size 30x40\n");
    Layout layout(owner, "test/box");
    // With both children the row is 10 + 5 + 30 = 45 wide and 40 high; the hidden one takes its
    // gap along.
    layout.find("b")->hide();
    EXPECT_EQ(layout.find("r")->size(), (Size{10, 10}));
}

TEST_F(LayoutTest, ANameHasWhatTheOthersOfItsRowLeave)
{
    write("row r size 250x0 gap 10\n"
          "    node level size 50x20\n"
          "    label name letters 27 cut\n"
          "    node guild size 60x20\n");
    Layout layout(owner, "test/box");
    auto& name = layout.node<Label>("name");
    name.setText("燕归来");
    EXPECT_EQ(name.letterSize(), 27);
    // 50 + 10 + three letters of 27 + 10 = 151.
    EXPECT_NEAR(layout.find("guild")->position().x, 151, 0.1f) << "it stands where the name ends";
    name.setText("一蓑烟雨任平生不见旧渡口");
    // The name is left 250 - 50 - 60 - two gaps of 10 = 120. Twelve letters need 216 even at 18,
    // so the size stops there and the text is cut.
    EXPECT_NEAR(name.letterSize(), 18, 0.01f);
    EXPECT_LE(layout.find("guild")->bounds().right(), 250);
    // The size is found anew from the layout's 27, not from the shrunken one.
    name.setText("燕归来");
    EXPECT_EQ(name.letterSize(), 27);
}

TEST_F(LayoutTest, ARowPlacesItsChildrenAlsoWhenItIsReadAgain)
{
    const char* text = "row r gap 5\n"
                       "    node a size 10x10\n"
                       "    node b size 10x10\n";
    write(text);
    Layout layout(owner, "test/box");
    EXPECT_EQ(layout.find("b")->position().x, 15);
    write(text);
    EXPECT_EQ(layout.find("b")->position().x, 15);
}

TEST_F(LayoutTest, WhereAnUpdateLacksWhatTheCodeAsksForTheOwnLooksStay)
{
    Files::setContentFolder(folder / "own");
    Files::addSearchPath("");
    Files::writeFile(folder / "own/res/ccbi/theme.theme", "red = button letters 26");
    Files::writeFile(folder / "own/res/ccbi/test/box.layout", "node\n    red ok size 10x10");
    // A width of 20 shows that the update's layout was taken, 10 that the client's own stayed.
    const auto widthWith = [&](const char* theme, const char* layout) {
        Files::writeFile(folder / "res/ccbi/theme.theme", theme);
        write(layout);
        return Layout(owner, "test/box").node<Button>("ok").size().width;
    };
    EXPECT_EQ(widthWith("red = button letters 30", "node\n    red ok size 20x10"), 20);
    EXPECT_EQ(widthWith("red = button letters 30", "node\n    red other size 20x10"), 10);
    EXPECT_EQ(widthWith("", "node"), 10);
    // A red that has become a label is refused with its theme, yet the layout is judged apart and
    // taken: its ok is still a button, by the client's own red.
    EXPECT_EQ(widthWith("red = label letters 30", "node\n    red ok size 20x10"), 20);
}

TEST_F(LayoutTest, WrongLinesAreNamed)
{
    // An empty expectation stands for a line that is accepted.
    const std::vector<std::pair<const char*, const char*>> cases{
        {"node a\n    red b\n        lable c", "3: there is no kind \"lable\", nor does the theme know it"},
        {"node a\n    node b sise 3x3", "2: there is no property \"sise\""},
        {"node a\n   node b", "2: children are indented by four spaces"},
        {"node a\n        node b", "2: this child has no parent"},
        {"node a\nnode b", "2: a layout has one root"},
        {"label a text \"open", "1: a text lacks its closing quote"},
        {"", "1: a layout needs a root"},
        {"node a at middle-8;20", "1: \"at\" can't be \"middle-8;20\"; it reads like middle,top-12"},
        {"node a at right-14,-5 size 50%+20x30 anchor 0.5,1 tint #ffffff80", ""},
        {"red a outline #2b1216 align midle", "1: \"align\" can't be \"midle\"; it reads like left,top"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(fault(text), expected);
}

TEST_F(LayoutTest, ADamagedLayoutStillGivesTheNodesThatItsScreenAsksFor)
{
    write("node a\n  broken");
    Layout layout(owner, "test/box");
    // node gives a button even when the layout has none of that name, so screens use it without a
    // check; optional gives nullptr instead.
    layout.node<Button>("confirm").setTitle("好");
    Label* missing = layout.optional<Label>("price");
    EXPECT_EQ(missing, nullptr);
}

TEST_F(LayoutTest, TimelinesMoveNodesAndCallAtTheirFrame)
{
    write("node box\n"
          "    node lamp at 10,10\n"
          "timeline open 30 auto\n"
          "    lamp  x  0 0 30 60\n"
          "    lamp  a  0 0 15 1\n"
          "    ready  call  15\n");
    Layout layout(owner, "test/box");
    int calls = 0;
    bool ended = false;
    layout.onCall("ready", [&] { calls++; });
    // The first key holds before any time has passed.
    EXPECT_EQ(layout.find("lamp")->opacity(), 0);
    pass(4);
    // Four steps stay short of frame 15, six are past it.
    EXPECT_EQ(calls, 0);
    pass(2);
    EXPECT_EQ(calls, 1);
    pass(5);
    // Keys are pairs of frame and value, and x adds to the lamp's own place: 10 + 60 = 70.
    EXPECT_EQ(layout.find("lamp")->position(), (Vec2{70, 10}));
    layout.play("open", [&] { ended = true; });
    pass(11);
    // Played again, the timeline calls ready a second time.
    EXPECT_EQ(calls, 2);
    EXPECT_TRUE(ended);
}

TEST_F(LayoutTest, AnOpenLayoutTakesOverWhatHasChanged)
{
    write("node box\n    node lamp at 10,10\n");
    Layout layout(owner, "test/box");
    write("node box\n    node lamp at 30,40\n");
    EXPECT_EQ(layout.find("lamp")->position(), (Vec2{30, 40}));
}

}
