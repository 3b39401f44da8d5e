/*
 * Plays a visitor at the board: he opens and closes notices, scrolls a long list, follows a link
 * and leaves. Titles and texts carry the notice's number, so a test can tell by the words on the
 * screen which one is open.
 */
#include "app/scenes/GameNote.h"
#include "engine/Device.h"
#include "engine/StageTest.h"
#include "engine/Visitor.h"

namespace {

struct GameNoteTest : StageTest {
    GameNoteTest()
    {
        // The comma keeps the address and then answers true, and no browser is started. The
        // function holds this, so the destructor takes it back.
        Device::setOpener([this](const std::string& address) { return opened = address, true; });
    }
    ~GameNoteTest() override { Device::setOpener({}); }

    GameNote& board(int count, const std::string& description = "正文")
    {
        std::vector<VersionNotice> notices;
        for (int i = 1; i <= count; i++)
            notices.push_back({.title = "告示" + std::to_string(i),
                .tcolor = "7a1b12",
                .status = "new",
                .description = "<font size=\"22\">" + std::to_string(i) + description + "</font>"});
        GameNote& made = scene().add<GameNote>(notices);
        player.pass(100ms);
        return made;
    }

    Visitor player{stage};
    std::string opened;
};

TEST_F(GameNoteTest, OneNoticeIsOpenAtMost)
{
    board(3);
    EXPECT_TRUE(player.sees("1正文"));
    // The first notice is open from the start and must close for the third; a second tap on the
    // third leaves none open.
    player.tap("告示3");
    player.pass(200ms);
    EXPECT_FALSE(player.sees("1正文"));
    EXPECT_TRUE(player.sees("3正文"));
    player.tap("告示3");
    EXPECT_FALSE(player.sees("3正文"));
}

TEST_F(GameNoteTest, ATappedNoticeComesToTheMiddleOfALongList)
{
    board(30);
    // The notice is far down a list of 30, so the player scrolls first, and the pause lets the
    // list come to rest before its place is measured.
    player.drag({300, 300}, {0, 400});
    player.pass(3s);
    const Rect before = player.find("告示15")->screenBounds();
    player.tap("告示15");
    player.pass(200ms);
    const float middle = player.find("告示15")->screenBounds().middle().y;
    EXPECT_NE(before.middle().y, middle);
    // The list is centred by the headlines' height and not by the screen, hence the wide
    // tolerance.
    EXPECT_NEAR(middle, stage.size().height / 2, 120);
}

TEST_F(GameNoteTest, LinksOpenTheBrowserWithTheWholeAddress)
{
    // board() wraps this in a font tag; the text closes that tag before the link and opens another
    // after it, so the tags stay in pairs.
    board(1,
        "</font><a href=\"https://example.org/news?id=7\"><font size=\"22\">看看</font></a><font "
        "size=\"22\">");
    player.tap("看看");
    EXPECT_EQ(opened, "https://example.org/news?id=7");
}

TEST_F(GameNoteTest, ATitleThatNamesNoColourIsDarkOnItsPaper)
{
    // With no colour given the title must take the heading's, and the empty description must do no
    // harm.
    scene().add<GameNote>(std::vector{VersionNotice{.title = "停船"}});
    player.pass(100ms);
    EXPECT_NE(dynamic_cast<Label&>(*player.find("停船")).style().color, Color::hex(0xffffff));
}

TEST_F(GameNoteTest, ClosingTellsWhoeverAskedAndTakesTheBoardAway)
{
    int closed = 0;
    // The count shows that the callback came once, not just that it came.
    board(1).setCallBackFun([&] { closed++; });
    player.tapNamed("btn_know");
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(player.sees("告示1"));
}

}
