/*
 * Opens the count box once with a price and a limit, and once free of charge. The chosen number
 * comes back as a tip.
 */
#include "data/Texts.h"
#include "engine/Image.h"
#include "engine/Sample.h"
#include "utility/CountBox.h"
#include "utility/TipLabel.h"

static void ask(Scene& scene, CountBox::Params params)
{
    scene.add<Image>("ui_common/common_bg.png").cover(scene.size());
    CountBox::open(std::move(params), scene, [](int count) { show_tip_label(std::to_string(count)); });
}

static const Sample price("CountBox", [](Scene& scene) {
    // Money runs out before the limit of 25: 11 cost 495000 of the 500000, 12 would cost 540000
    // and bring the tip tooDear.
    ask(scene,
        {.name = common::getLanguageString("@ExchangeNumber", "十二个字的名字也要放得下"),
            .have = common::getLanguageString("@HaveTxt", 999999),
            .most = 25,
            .beyond = "@MaxExchange",
            .cost = [](int count) { return int64_t(count) * 45000; },
            .coin = "icon_shengwang.png",
            .money = 500000,
            .tooDear = "@PrestigeNotEnough"});
});

static const Sample use("CountBox, free", [](Scene& scene) {
    // Without a cost the price is hidden and the frame is 360 high instead of 410.
    ask(scene, {.name = common::getLanguageString("@SelectNumber", "热包子"), .most = 50});
});
