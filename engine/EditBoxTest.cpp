/*
 * Drives a box through a test stage as a player would, with taps, keys and typed text, and checks
 * its text and the order of its signals. The fixture writes every signal as a word into events, so
 * one comparison covers both number and order.
 */
#include "engine/EditBox.h"
#include "engine/StageTest.h"

namespace {

class EditBoxTest : public StageTest {
protected:
    // The tap at the end gives the box the focus, so each test starts with "began" in events.
    EditBoxTest()
        : box(scene().add<EditBox>(Size{200, 50}))
    {
        box.setPosition(100, 100);
        box.setStyle(TextStyle(20));
        // The word is kept as a view, which is enough for the literals given here.
        const auto hear = [this](Signal<>& signal, std::string_view word) {
            signal.connect([this, word] { (events += word) += ' '; });
        };
        hear(box.began, "began"), hear(box.changed, "changed"), hear(box.ended, "ended"),
            hear(box.returned, "returned");
        tap({150, 120});
    }
    // Needs a focused box; without one there is no target to type into.
    void type(std::string_view text) { stage.focused()->typed(text); }
    // Looks through the node and all below it, since the box doesn't hand out its label.
    static bool reads(const Node& node, std::string_view text)
    {
        const auto children = node.children();
        return (node.seen() && node.readable() == text)
            || std::any_of(
                children.begin(), children.end(), [&](const Node* child) { return reads(*child, text); });
    }

    EditBox& box;
    std::string events;
};

TEST_F(EditBoxTest, TypesMovesAndDeletesWholeCharacters)
{
    type("春秋");
    stage.key(Key::Left);
    type("夏");
    EXPECT_EQ(box.text(), "春夏秋");
    stage.key(Key::Backspace);
    stage.key(Key::Delete);
    EXPECT_EQ(box.text(), "春");
    // At the end of the text there is nothing to delete, so this adds no "changed" below.
    stage.key(Key::Delete);
    EXPECT_EQ(box.text(), "春");
    stage.key(Key::Home);
    stage.key(Key::End, true);
    type("冬\n");
    EXPECT_EQ(box.text(), "冬") << "what is marked is replaced, line ends are left out";
    EXPECT_EQ(events, "began changed changed changed changed changed ");
}

TEST_F(EditBoxTest, TheLimitCountsCharacters)
{
    box.setLimit(4);
    type("春夏秋冬山水");
    EXPECT_EQ(box.text(), "春夏秋冬");
    type("x");
    EXPECT_EQ(box.text(), "春夏秋冬");
    // Marks the last character, which makes room for one: of "ab" only the "a" fits.
    stage.key(Key::Left, true);
    type("ab");
    EXPECT_EQ(box.text(), "春夏秋a");
}

TEST_F(EditBoxTest, UnfinishedTextOfAnInputMethodIsShownButNotTaken)
{
    type("大");
    stage.focused()->composing("xia", 3);
    EXPECT_EQ(box.text(), "大");
    EXPECT_TRUE(reads(box, "大xia"));
    stage.key(Key::Backspace);  // Belongs to the input method.
    EXPECT_EQ(box.text(), "大");
    type("侠");
    EXPECT_TRUE(reads(box, "大侠"));
    box.setSecret(true);
    EXPECT_TRUE(reads(box, "●●"));
}

TEST_F(EditBoxTest, ATouchElsewhereEndsIt)
{
    type("名");
    tap({120, 130});
    EXPECT_TRUE(box.focused());
    tap({400, 500});
    EXPECT_FALSE(box.focused());
    // Without focus the key reaches no box and events stay as they are.
    stage.key(Key::Left);
    EXPECT_EQ(events, "began changed ended ");
    tap({150, 120});
    stage.key(Key::Enter);
    EXPECT_EQ(events, "began changed ended began ended returned ");
}

TEST_F(EditBoxTest, ALetterIsFoundByTouchAlsoInLongText)
{
    box.setText("一二三四五六七八九十一二三四五六七八九十");
    stage.key(Key::End);
    type("终");  // The text has scrolled: its end shows at the right edge.
    // The visible part is 180 wide and 2 of it belong to the caret. The text of 21 letters is 420
    // wide, so it is scrolled by 242. The tap is 157 into the view, so at 399 in the text: past
    // the middle of the 20th letter (390), before that of the 21st (410).
    tap({100 + 200 - 10 - 2 - 20 - 1, 120});
    type("*");
    EXPECT_TRUE(box.text().ends_with("十*终"));
    stage.key(Key::Home);
    // 41 into the text lies between the middles of the second and third letters, at 30 and 50.
    tap({100 + 10 + 41, 120});
    type("*");
    EXPECT_TRUE(box.text().starts_with("一二*三"));
}

TEST_F(EditBoxTest, ABoxThatGoesAwayGivesTheKeyboardBack)
{
    box.remove();
    // The focus is looked at only after a frame has followed the removal.
    stage.frame(0s);
    EXPECT_EQ(stage.focused(), nullptr);
}

}
