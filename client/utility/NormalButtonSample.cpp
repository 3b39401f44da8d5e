/*
 * Shows the button movements side by side, one row for each type of NormalButton and a last row of
 * CommonButtons. Every button gives the same tip, so the moment it appears shows whether the
 * action waits for the movement.
 */
#include "engine/Row.h"
#include "engine/Sample.h"
#include "utility/NormalButton.h"
#include "utility/TipLabel.h"

static const Sample buttons("NormalButton", [](Scene& scene) {
    scene.add<Image>("theme/menu_day.jpg").cover(scene.size());
    Row& rows = scene.add<Row>(true, 24.f);
    rows.setAnchor(0.5f, 0.5f);
    rows.setPosition(scene.size().width / 2, scene.size().height / 2);
    const auto tip = [] { show_tip_label("到了"); };
    // Counted across the rows, so the three types take pictures 1 to 4, 5 to 8 and 9 to 12.
    int picture = 1;
    for (const auto type :
        {NormalButton::TYPE_NORMAL, NormalButton::TYPE_BUBBLE, NormalButton::TYPE_DARKER}) {
        Row& row = rows.add<Row>(false, 8.f);
        for (int i = 0; i < 4; i++)
            row.add<NormalButton>({.image = "2015_03_03_" + std::to_string(picture++) + ".png",
                .listener = tip,
                .btnType = type});
    }
    Row& common = rows.add<Row>(false, 8.f);
    common.add<CommonButton>("2015_03_03_13.png", tip);
    common.add<CommonButton>("theme/dice.png", tip);
});
