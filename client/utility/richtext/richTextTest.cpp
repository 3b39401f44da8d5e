/*
 * Checks how markup is read and values are filled in, how high and where text stands, what taps
 * report, and how text is cut to a width. Many of the numbers rest on Chinese letters being as
 * wide as their size, which is 24 in plain text. The tap tests run a hidden Stage and let a frame
 * pass between placing the text and pressing.
 */
#include "utility/richtext/richText.h"
#include "utility/richtext/RichLabel.h"
#include "utility/richtext/globalFunction.h"

#include "engine/Label.h"
#include "engine/Stage.h"

#include <gtest/gtest.h>

namespace {

TEST(RichTextTest, MarkupIsReadAsTheTablesWriteIt)
{
    // A br breaks the line in its end form, while the self-closing form is unknown and shows
    // nothing. The first p adds no break, since no run stands before it.
    const std::pair<const char*, const char*> cases[] = {
        {"a/b", "ab"},
        {"1#8260;2", "1/2"},
        {"a</br>b", "a\nb"},
        {"a<br/>b", "ab"},
        {"<p>a</p><p>b</p>", "a\nb"},
        {"a<u>b</u>", "ab"},
        {"a<font size=\"22\"", "a"},
        {"", ""},
    };
    for (const auto& [markup, shown] : cases)
        EXPECT_EQ(getRichText(markup)->readable(), shown) << markup;

    const auto runs = readMarkup(
        "<font size=\"30\" font=\"x.ttf\" color=\"#ff8001\">x</font>y<font color=#ff8001 size='z'>z");
    ASSERT_EQ(runs.size(), 3u);
    EXPECT_EQ(runs[0].style.size, 30);
    EXPECT_EQ(runs[0].style.color, Color::hex(0xff8001));
    // The end tag has put the plain look back.
    EXPECT_EQ(runs[1].style.size, 24);
    EXPECT_EQ(runs[1].style.color, Color{});
    // The letter z is no number, so the size stays as it was; the colour counts without quotes.
    EXPECT_EQ(runs[2].style.size, 24);
    EXPECT_EQ(runs[2].style.color, Color::hex(0xff8001));
    EXPECT_LE(readMarkup("<font size=\"1e9\">x")[0].style.size, 200);

    const Color dark = Color::hex(0x5f4c36);  // For paper.
    // Neither a font tag without a colour nor its end may lose the plain colour that was given.
    for (const TextRun& run : readMarkup("a<font size=\"22\">b</font>c", {}, dark))
        EXPECT_EQ(run.style.color, dark) << run.text;
}

TEST(RichTextTest, NamesOfPlayersAreNoMarkup)
{
    // Holds what would matter in markup: a break, a quoted link, a placeholder and a slash. It
    // must come back letter for letter.
    const std::string name = "</br><a href=\"x\">#v2#/龙";
    const auto runs = readMarkup("<font color=\"#v2#\">#v1#</font>来了#v3#", {name, "#102030"});
    ASSERT_EQ(runs.size(), 2u);
    EXPECT_EQ(runs[0].text, name);
    EXPECT_EQ(runs[0].style.color, Color::hex(0x102030));
    // Two values were given, so the third placeholder stays as text.
    EXPECT_EQ(runs[1].text, "来了#v3#");
}

TEST(RichTextTest, EveryLineThatHoldsTextCountsForTheHeight)
{
    const float line = Font::lineHeight(24);
    const std::string twenty = "一二三四五六七八九十一二三四五六七八九十";
    const auto height = [](const std::string& text, float width) {
        return getRichText(text, width, {}, 10)->size().height;
    };
    EXPECT_EQ(height("一", 400), line + 10);
    // Twenty letters of 24 need 480; 400 holds 16 of them, which take 384.
    EXPECT_EQ(height(twenty, 400), 2 * (line + 10)) << "16 letters have room on the first line";
    // substr counts bytes, and these letters take three each in UTF-8.
    EXPECT_EQ(height(twenty.substr(0, 16 * 3), 400), line + 10);
    // The unknown tag splits the text into two runs. 384 + 24 is more than 400, so the second run
    // needs a new line.
    EXPECT_EQ(height(twenty.substr(0, 16 * 3) + "<u>一</u>", 400), 2 * (line + 10));
    EXPECT_EQ(height("<p>一", 400), line + 10);
    EXPECT_EQ(height("一二三", 5), 3 * (line + 10)) << "a line takes at least one letter";

    const auto mixed = getRichText("一<font size=\"48\">二</font>");
    // 24 + 48 wide, and as high as a line of the larger letters.
    EXPECT_EQ(mixed->size(), (Size{72, Font::lineHeight(48)}));
    EXPECT_EQ(mixed->offset(), Font::lineHeight(48));
}

TEST(RichTextTest, TextInALayoutsBoxHangsFromItsUpperEdge)
{
    RichText text;
    text.setPosition(10, 100);
    text.setSize(100, 200);
    // Whatever the words, the top must stay at 100 + 200 and the width at 100, while the height
    // follows the text.
    for (const char* words : {"一二三四五六", "一"}) {
        text.setRuns(readMarkup(words));
        EXPECT_EQ(text.bounds().top(), 300);
        EXPECT_EQ(text.size().width, 100);
    }
    EXPECT_EQ(text.size().height, Font::lineHeight(24));
}

TEST(RichTextTest, ATapOnALinkGivesItsAddress)
{
    Stage stage{{.hidden = true}};
    stage.replace(std::make_unique<Scene>());
    stage.frame(0s);
    std::string opened;
    auto text = getRichText("公告：<a href=\"https://example.org/a?b=1&c=2\">点这里</a>", 400,
        [&](const std::string& href) { opened = href; });
    Node& shown = stage.scene()->add(std::move(text));
    shown.setPosition(100, 500);
    stage.frame(1s);
    // Three plain letters reach from 100 to 172, and the link from there to 244. Letter 1 gives x
    // = 124 and letter 4 gives 196. The y is 10 above the lower edge of the first line, which is
    // where the node's position lies.
    const auto tap = [&](float letter) {
        stage.press({100 + 24 * letter, 510});
        stage.release({100 + 24 * letter, 510});
    };
    tap(1);
    EXPECT_EQ(opened, "");
    tap(4);
    EXPECT_EQ(opened, "https://example.org/a?b=1&c=2");
}

TEST(RichTextTest, TextIsCutToAWidthInWholeCharacters)
{
    const auto cut = [](const char* text, float size, float width) {
        return std::string(getSubStrByWidth(text, "fonts/FZCuYuan-M03S.ttf", size, width).part);
    };
    EXPECT_EQ(cut("一二三四", 20, 80), "一二三四");
    // 79 / 20 rounds to 4 letters, which need 80, so one goes.
    EXPECT_EQ(cut("一二三四", 20, 79), "一二三");
    // 9 / 20 rounds to 0, and nothing is tried.
    EXPECT_EQ(cut("一二三四", 20, 9), "");
    EXPECT_EQ(cut("一二三四", 20, 15), "一") << "the search stops at one character";
    EXPECT_EQ(cut("11111111", 20, 60), "1111") << "five would fill the width, which is for the next line";
    // Two letters take 40 of the 45; a third would need 60.
    EXPECT_EQ(getWrapStr("一二三", "fonts/FZCuYuan-M03S.ttf", 20, 45).text, "一二\n三\n");
    EXPECT_EQ(getWrapStr("一二三", "fonts/FZCuYuan-M03S.ttf", 20, 5).lines, 3);
}

TEST(RichTextTest, APieceInBracketsKeepsItsLookAndTellsWhichOneWasTapped)
{
    Stage stage{{.hidden = true}};
    stage.replace(std::make_unique<Scene>());
    stage.frame(0s);
    RichLabel& label
        = stage.scene()->add<RichLabel>({.str = "问[color=ff0000 id=7]阿苇[/color][size=20]去哪[/size]",
            .fontSize = 20,
            .rowWidth = 80,
            .rowSpace = 0});
    std::string tapped;
    label.setClilckEventListener([&](const RichLabel::Piece& piece) {
        const auto id = piece.keys.find("id");
        tapped += piece.text + (id == piece.keys.end() ? "" : id->second) + " ";
    });
    EXPECT_EQ(label.size().height, 2 * Font::lineHeight(20));
    EXPECT_EQ(dynamic_cast<Label&>(*label.children()[1]).style().color, Color::hex(0xff0000));
    stage.frame(1s);
    // The first two pieces take 60 of the 80, which leaves room for one letter of the third. The
    // second tap hits the letter below and still reports the whole piece.
    for (const Vec2 at : {Vec2{50, 36}, Vec2{10, 12}}) {  // The last letter has gone to the second row.
        stage.press(at);
        stage.release(at);
    }
    EXPECT_EQ(tapped, "阿苇7 去哪 ");
}

}
