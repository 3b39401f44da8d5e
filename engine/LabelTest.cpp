/*
 * Checks line breaking, the measuring and drawing of labels, and the fonts beneath them. Layout
 * tests compare sizes in points, and most get by without a stage. Drawing tests call show() for a
 * hidden window and compare whole pictures byte by byte, so they need no stored images. The
 * expected sizes rest on Chinese letters being as wide as the letter size and lines being 1.2
 * times as high.
 */
#include "engine/Label.h"
#include "engine/Image.h"
#include "engine/Stage.h"
#include "engine/TestFolder.h"

#include <gtest/gtest.h>

#include <fstream>
#include <future>

namespace {

std::vector<std::string> linesOf(std::string_view text, float lettersARow)
{
    std::vector<TextLine> lines;
    breakLines(text, lettersARow, lines, [](size_t, char32_t c) { return Font::text().advance(c); });
    std::vector<std::string> parts;
    for (const TextLine& line : lines)
        parts.emplace_back(text.substr(line.begin, line.end - line.begin));
    return parts;
}

TEST(TextLinesTest, BreakWhereAReaderExpectsIt)
{
    using Lines = std::vector<std::string>;
    EXPECT_EQ(linesOf("春夏秋冬山水", 4), (Lines{"春夏秋冬", "山水"}));
    // The comma would be the fifth letter of a row of four. It may not start a line, so it takes
    // the letter before it along.
    EXPECT_EQ(linesOf("春夏秋冬，山水", 4), (Lines{"春夏秋", "冬，山水"}))
        << "no closing mark at a line's start";
    EXPECT_EQ(linesOf("春夏秋《冬》", 4), (Lines{"春夏秋", "《冬》"})) << "no opening mark at a line's end";
    EXPECT_EQ(linesOf("春 flying sword", 4), (Lines{"春 flying", "sword"}));
    EXPECT_EQ(linesOf("春\n\n夏", 4), (Lines{"春", "", "夏"}));
    EXPECT_EQ(linesOf("春夏", 0.4f), (Lines{"春", "夏"})) << "a line takes at least one character";
    // Here no break would be allowed, so the width alone decides.
    EXPECT_EQ(linesOf("，，，，", 2), (Lines{"，，", "，，"}));
    EXPECT_EQ(linesOf("", 4), Lines{});
}

// scene() and picture() need a stage, so show() has to come first in tests that use them.
class LabelTest : public testing::Test {
protected:
    void show(float pixelsPerPoint = 1)
    {
        // The old stage goes before the new one is made. Assigning alone would have both alive for
        // a moment.
        stage.reset();
        stage = std::make_unique<Stage>(Screen::Options{
            .width = int(640 * pixelsPerPoint), .height = int(960 * pixelsPerPoint), .hidden = true});
        stage->replace(std::make_unique<Scene>());
        stage->frame(0s);
    }
    Node& scene() { return *stage->scene(); }
    std::vector<uint8_t> picture()
    {
        stage->paint();
        return stage->picture().rgba;
    }

    std::unique_ptr<Stage> stage;
};

TEST_F(LabelTest, LongNamesShrinkToTheGreatestWidth)
{
    show();
    Label label("守灯录", TextStyle(20));
    label.setMostWidth(60);
    EXPECT_EQ(label.size(), (Size{60, 24}));
    label.setText("守灯录守灯录");
    // Six letters at size 20 are 120 wide, so they are halved to size 10.
    EXPECT_NEAR(label.size().width, 60, 0.01f);
    EXPECT_EQ(label.size().height, 24) << "what stands beside it stays in line";
    label.setText("守");
    EXPECT_EQ(label.size(), (Size{20, 24}));
}

TEST_F(LabelTest, NamesEndEarlyBeforeTheyGetTooSmallToRead)
{
    Label name("一蓑烟雨任平生", TextStyle(20));
    name.setCut(true);
    name.setMostWidth(126);
    // Seven letters need 140 points; 20 * 126 / 140 is just 18, so nothing has to be cut yet.
    EXPECT_NEAR(name.letterSize(), 18, 0.01f);
    EXPECT_NEAR(name.size().width, 126, 0.01f) << "smaller letters come first";
    name.setText("一蓑烟雨任平生不见旧渡口");
    EXPECT_NEAR(name.letterSize(), 18, 0.01f);
    // Twelve letters at 18 would take 216 points. Six take 108, and the dots add 18.
    EXPECT_NEAR(name.size().width, 126, 0.01f) << "six letters and the dots";
    EXPECT_EQ(name.readable(), "一蓑烟雨任平生不见旧渡口");
    name.setSize(126, 30);
    EXPECT_NEAR(name.letterSize(), 18, 0.01f) << "in a box, too";
    EXPECT_LE(name.textSize().width, 126);
    name.setText("守灯录");
    EXPECT_EQ(name.textSize(), (Size{60, 24}));
}

TEST_F(LabelTest, SizeIsExactAtOnceAndTheSameInEveryWindow)
{
    for (const float window : {1.f, 1.5f, 0.7f}) {
        show(window);
        Label label("守灯录", TextStyle(20));
        EXPECT_EQ(label.size(), (Size{60, 24}));
        label.setText("守灯录守灯录\n守");
        EXPECT_EQ(label.size(), (Size{120, 48}));
        label.setWrapWidth(100);
        // Five letters fit in 100 points, so the first line breaks in two and the one with a
        // single letter makes three.
        EXPECT_EQ(label.size(), (Size{100, 72}));
    }
}

TEST_F(LabelTest, TextInABoxIsMadeSmallerUntilItFits)
{
    Label label("一二三四五六七八九十", TextStyle(20));
    label.setSize(150, 30);
    EXPECT_EQ(label.size(), (Size{150, 30}));
    EXPECT_LE(label.textSize().width, 150);
    // Ten letters fit at size 15, but the sizes are tried in steps whose rounding may lead to the
    // next one, 140 wide. So only a range is checked.
    EXPECT_GT(label.textSize().width, 130);
    label.setSize(150, 60);
    // 150 points hold seven letters of 20, which leaves three for the second line.
    EXPECT_EQ(label.textSize(), (Size{140, 48})) << "two lines have room at full size";
    label.setSize(60, 30);
    EXPECT_NEAR(label.textSize().width, 60, 0.01f) << "however small";
}

TEST_F(LabelTest, LettersStandOnWholePixels)
{
    show();
    Label& label = scene().add<Label>("灯 108", TextStyle(20));
    label.setPosition(40, 40);
    const auto sharp = picture();
    // Makes sure that letters with soft edges were drawn at all; empty pictures would pass the
    // comparisons below.
    EXPECT_TRUE(std::any_of(sharp.begin(), sharp.end(), [](uint8_t p) { return p > 0 && p < 255; }));
    label.setPosition(40.3f, 39.8f);
    EXPECT_EQ(picture(), sharp);
    label.setPosition(41, 40);
    EXPECT_NE(picture(), sharp);
}

TEST_F(LabelTest, LettersAreDrawnAnewForAScaleThatStays)
{
    show();
    Label& large = scene().add<Label>("灯", TextStyle(60));
    const auto wanted = picture();
    large.remove();
    Label& scaled = scene().add<Label>("灯", TextStyle(20));
    scaled.setScale(3);
    // This first picture still shows the small letters stretched. Only the second one finds the
    // scale at rest and draws them at 60 pixels.
    picture();
    EXPECT_EQ(picture(), wanted);
}

TEST_F(LabelTest, OutlinesLieUnderAllLetters)
{
    struct Case {
        const char* text;
        float size, outline;
    };
    show();
    // The second case has a digit, beside which layersOf() reckons with half the gap.
    for (const Case& c : {Case{"口口口", 40, 8}, {"有0个", 18, 3}}) {
        TextStyle style(c.size, {255, 255, 255, 255});
        style.outline = c.outline;
        style.outlineColor = {255, 0, 0, 255};
        scene().add<Label>(c.text, style);
        const auto outlined = picture();
        style.outline = 0;
        scene().removeChildren();
        scene().add<Label>(c.text, style);
        const auto plain = picture();
        scene().removeChildren();
        int covered = 0;
        // Starts at 1 to look at green: white letters have 255 there and the red outline 0. A
        // pixel that loses its full green has been covered by an outline.
        for (size_t i = 1; i < plain.size(); i += 4)
            covered += plain[i] == 255 && outlined[i] != 255;
        EXPECT_EQ(covered, 0) << c.text;
        // Without this, a missing outline would pass as well.
        EXPECT_NE(outlined, plain);
    }
}

TEST_F(LabelTest, FullPagesOfLettersAreThrownAwayAndNothingIsMissed)
{
    show();
    Label& label = scene().add<Label>("灯下", TextStyle(30));
    const auto before = picture();
    const unsigned age = Glyphs::age();
    // Each new size needs pictures of its own, which fills the pages until the age changes. The
    // limit of 400 ends the loop if that never happens, and the check after it then fails.
    for (int size = 300; Glyphs::age() == age && size < 400; size++) {
        Label& large = scene().add<Label>("一二三四五六七八九十", TextStyle(float(size)));
        picture();
        large.remove();
        stage->frame(0s);
    }
    EXPECT_NE(Glyphs::age(), age);
    EXPECT_EQ(picture(), before);
    EXPECT_EQ(label.readable(), "灯下");
}

TEST_F(LabelTest, TwoChineseLettersAloneStandApart)
{
    TextStyle style(20);
    style.spacing = 0.5f;
    // Only the pair is spread: 2 * 20 * 1.5 is 60. Three letters reach 60 without any spacing, and
    // a single one stays at 20.
    for (const auto& [text, width] : {std::pair{"灯下", 60.f}, {"守灯录", 60.f}, {"灯", 20.f}})
        EXPECT_EQ(Label(text, style).size().width, width) << text;
}

TEST(FontTest, ADamagedFileIsReplacedByAnotherFace)
{
    const TestFolder folder;
    Files::writeFile(folder / "res/fonts/broken.ttf", "no font at all");
    Files::addSearchPath(folder);
    const Font font("broken.ttf");
    EXPECT_EQ(font.advance(U'灯'), 1);
    // A picture this wide shows that a real letter was drawn, although the file holds none.
    EXPECT_GT(font.draw(U'灯', 20, 0, 0).width, 10);
}

TEST(FontTest, AFileIsInMemoryOnceForAllThreads)
{
    const Font font("/usr/share/fonts/truetype/lxgw-wenkai/LXGWWenKai-Bold.ttf");
    const auto mappings = [&font] {
        // Drawing comes first, so that the calling thread has used the font before the mappings
        // are counted.
        EXPECT_GT(font.draw(U'灯', 20, 0, 0).width, 10);
        int count = 0;
        std::ifstream maps("/proc/self/maps");
        for (std::string line; std::getline(maps, line);)
            count += line.ends_with("LXGWWenKai-Bold.ttf");
        return count;
    };
    EXPECT_EQ(mappings(), 1);
    // Runs on a second thread while the first still holds the font. A copy for each thread would
    // raise the count to 2.
    EXPECT_EQ(std::async(std::launch::async, mappings).get(), 1);
}

}
