#include "utility/richtext/richText.h"

#include "engine/EditBox.h"
#include "engine/Sample.h"

// Every look that text has, and an edit box to type into.
static const Sample sample("Text", [](Scene& scene) {
    scene.add<Fill>(Color::hex(0xf8f0dc), scene.size());
    const Color brown = Color::hex(0x5f4c36);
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
    words->setAnchor(0, 1);
    words->setPosition(20, y - 30);
    scene.add(std::move(words));
});
