/*
 * Shows messages that remove themselves at the end of their own actions. show_tip_label() turns a
 * key into words, logs them, fades the tips already on the overlay and adds the new one. A
 * TipLabel sizes itself around its text and starts moving in its constructor, while a NormalBanner
 * leaves its position to the caller.
 */
#include "utility/TipLabel.h"

#include "engine/Label.h"
#include "engine/Layout.h"
#include "engine/Log.h"
#include "engine/Stage.h"

TipLabel::TipLabel(std::string_view text, Seconds delayTime)
    : Image("ui_common/tip_bg2.png")
{
    const Size stage = Stage::get().size();
    auto& label = add<Label>(text, textStyle("tip"));
    label.setAlign(Across::Middle);
    if (const float widest = stage.width - 80; label.size().width > widest)
        label.setWrapWidth(widest);
    // On a screen 640 wide, a label of 100 gives 130, which is under a third and becomes 256; a
    // label of 560 gives 728, cut to 640 below.
    float width = label.size().width * 1.3f;
    if (width < stage.width / 3)
        width = stage.width * 0.4f;
    setSize({std::min(width, stage.width), label.size().height + 40});
    setAnchor(0.5f, 0.5f);
    setPosition(stage.width / 2, stage.height / 2);
    label.setAnchor(0.5f, 0.5f);
    label.setPosition(size().width / 2, size().height / 2);
    run(moveBy({0, stage.height / 6}, 500ms).then(delay(delayTime)).then(fadeOut(2s)).then(removeSelf()));
}

NormalBanner::NormalBanner(const Params& params)
{
    auto& ground = add<Image>("ui_common/tip_bg.png");
    ground.setAnchor(0.5f, 0.5f);
    ground.setZ(100000);
    auto& label = ground.add<Label>(common::wordsOf(params.tipContext), textStyle("banner"));
    label.setAnchor(0.5f, 0.5f);
    label.setPosition(ground.size().width / 2, ground.size().height / 2);
    ground.setScale(0.1f);
    // The actions run on the ground, so the last one must remove the banner itself, or an empty
    // node would stay.
    ground.run(scaleTo(1, 300ms).then(delay(params.delayTime)).then(scaleTo(0.2f, 200ms)).then(call([this] {
        remove();
    })));
}

void show_tip_label(std::string_view wordsOrKey, Seconds delay)
{
    constexpr int belowAlerts = -1;
    const std::string text = common::wordsOf(wordsOrKey);
    logLine(text);
    Node& overlay = Stage::get().overlay();  // The screen may be about to change.
    // They come to the same place, where only the newest can be read.
    overlay.eachChild([](Node& child) {
        if (dynamic_cast<TipLabel*>(&child))
            child.run(fadeOut(100ms).then(hide()));  // Hidden, since its own fading may still be under way.
    });
    // Added after the loop, or the new tip would be faded with the old ones.
    overlay.add(std::make_unique<TipLabel>(text, delay), belowAlerts);
}

void tellClosed(const std::function<void()>& closed)
{
    show_tip_label("@HintPause");
    if (closed)
        closed();
}
