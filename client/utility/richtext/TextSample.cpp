/*
 * Builds three sample scenes, each in a function given to a static Sample: plain labels with an
 * edit box, rich text with a link, and a RichLabel with pieces to tap. Nodes made outside a scene
 * are moved into it last, once they are placed.
 */
#include "utility/richtext/richText.h"

#include "data/Texts.h"
#include "engine/EditBox.h"
#include "engine/Sample.h"
#include "utility/TipLabel.h"
#include "utility/richtext/RichLabel.h"

// Every look that text has, and an edit box to type into.
static const Sample sample("Text", [](Scene& scene) {
    scene.add<Fill>(Color::hex(0xf8f0dc), scene.size());
    const Color brown = Color::hex(0x5f4c36);
    // Counts down from the top: four rows of 44 and four of 60 put the box 476 below the scene's
    // upper edge.
    float y = scene.size().height - 60;
    for (const float size : {20.f, 22.f, 26.f, 32.f}) {
        scene.add<Label>("侠客江湖，第3回合 12,345 Lv.30", TextStyle(size, brown)).setPosition(20, y);
        y -= 44;
    }
    for (const char* font :
        {"fonts/font_title.fnt", "fonts/font_property.fnt", "fonts/font_red.fnt", "fonts/font_green.fnt"}) {
        scene.add<Label>("-12860", TextStyle::named(font)).setPosition(20, y);
        y -= 60;
    }

    auto& box = scene.add<EditBox>(Size{400, 54}, "theme/input.png");
    box.setPosition(20, y);
    box.setStyle(TextStyle(24, brown));
    box.setPlaceholder("名字二至十二个字");
    box.setLimit(12);

    auto words = getRichText(
        "<font size=\"22\" color=\"#5f4c36\">江湖告示：灯会今晚开始，</font><a href=\"https://example.org/\">"
        "<font size=\"22\" color=\"#0d5c99\">点这里</font></a>"
        "<font size=\"22\" color=\"#5f4c36\">看看有哪些花灯，</font>"
        "<font size=\"30\" color=\"#7a1b12\">头奖</font><font size=\"22\" "
        "color=\"#5f4c36\">是一盏琉璃灯。</font>",
        400);
    // Replaces the anchor that getRichText set at the first line, so here the text's upper edge
    // hangs 30 below the box's position.
    words->setAnchor(0, 1);
    words->setPosition(20, y - 30);
    scene.add(std::move(words));
});

static const Sample links("RichTextScene", [](Scene& scene) {
    auto words = getRichText(
        "<a href=\"https://example.org/\"><font size=\"30\" color=\"#ff0000\">第1盏灯 lamp</font></a>"
        "<font size=\"24\" color=\"#ffff00\">by the river 渡口</font><font size=\"36\" "
        "color=\"#ff00ff\">有人在等</font>",
        300, [](const std::string& href) { show_tip_label(common::getLanguageString("@dian") + href); });
    // The anchor stays as getRichText set it, so this places the lower edge of the first line.
    words->setPosition(0, scene.size().height - 60);
    scene.add(std::move(words));
});

static const Sample pieces("RichLabel", [](Scene& scene) {
    scene.add<Fill>(Color::hex(0xf8f0dc), scene.size());
    // The label itself makes no use of the id; it goes to the listener with its piece. The letter
    // in the image piece gives the picture its room.
    auto& label = scene.add<RichLabel>(
        {.str = "[color=7a1b12 id=7]阿苇[/color][color=5f4c36]在渡口拾到[/color]"
                "[image=mm_silver.png]银[/image][color=0d5c99 "
                "size=30]三千两[/color][color=5f4c36]，问了一夜，没有人来认领。[/color]",
            .fontSize = 24,
            .rowWidth = 400,
            .rowSpace = 6});
    label.setPosition(60, 600);
    label.setClilckEventListener([](const RichLabel::Piece& piece) { show_tip_label(piece.text); });
});
