// The buried treasury, and what a pool holds.
#include "data/data_daojuku_daojuku.h"
#include "engine/Sample.h"
#include "game/nbactivity/HubLook.h"

#include "layouts/nbhuodong/wabao_gift_item.h"
#include "layouts/nbhuodong/wabao_gift_popup.h"
#include "layouts/nbhuodong/wabao_item.h"
#include "layouts/nbhuodong/wabao_layer.h"

namespace {

using common::getLanguageString;

// The two arguments choose the state to show: freeDigs switches between the free and the paid
// look, and dug lists the opened places, counted from 1. All else is fixed, so the samples differ
// in these alone.
void dig(int freeDigs, std::vector<int> dug)
{
    auto scene = std::make_unique<HubPage<NbhuodongWabaoLayerLayout>>(15);
    auto& layout = scene->layout;
    layout.period.setText("2026年05月01日至2026年05月07日");
    layout.timeLabel.setText("125:13:45");
    layout.goldDigsLabel.setText("12");
    layout.effect.add(ResMgr::createArma({.armaName = "wabao_eff"}));
    // The count serves as a yes or no: with 2 the free label shows and the price hides, with 0 it
    // is the other way round.
    layout.freeLabel.setVisible(freeDigs);
    layout.oneCost.setVisible(!freeDigs);
    layout.freeLabel.setText(
        getLanguageString("@mianfei") + std::to_string(freeDigs) + getLanguageString("@Next"));
    layout.oneCostLabel.setText("30");
    layout.allCostLabel.setText("210");
    layout.nextFreeLabel.setText(getLanguageString("@NextFreeTime", "01:42:08"));
    layout.nextFreeLabel.setVisible(freeDigs < 3);
    layout.freeRefreshBtn.setPicture(freeDigs ? "time_btn_refresh.png" : "time_btn_refresh_grey.png");
    layout.waitLabel.setText(freeDigs ? "" : "42:17");
    layout.refreshCostLabel.setText("20");
    // Types, items and counts run in parallel, eight of each, because the loop below reads one
    // thing for each of its eight spots.
    const auto all = things(std::vector{6, 12, 7, 12, 7, 11, 7, 14},
        std::vector{6409, 4093, 2, 53, 4001, 4902, 4073, 10028}, std::vector{1, 5, 50000, 20, 1, 3, 1, 1});
    const float width = layout.treasury.size().width;
    for (int i = 0; i < 8; i++) {
        Node& place = layout.spots.add<Node>();
        NbhuodongWabaoItemLayout spot(place);
        place.setAnchor(0.5f, 1);
        // Spots lie 3 closer together than an eighth of the width. In a treasury 640 wide the
        // pitch is 77, so the first stands at 52 and the last at 591.
        place.setPosition(float(i + 1) * (width / 8 - 3) - 25, 162);
        spot.icon.refreshIcon(all[size_t(i)]);
        showName(spot.name, all[size_t(i)], ResMgr::Ground::Dark);
        // dug counts from 1 and i from 0, hence the 1 added: {2, 5} marks the spots with i = 1 and
        // i = 4.
        spot.taken.setVisible(std::ranges::count(dug, i + 1));
    }
    Stage::get().replace(std::move(scene));
}

const Sample digging("look: game, treasure digging", [](Scene&) { dig(2, {2, 5}); });
const Sample paid("look: game, treasure digging, no free dig", [](Scene&) { dig(0, {1, 2, 3, 5, 6, 7, 8}); });

struct FourOfPool final : Node {
    NbhuodongWabaoGiftItemLayout layout{*this};
};

const Sample pool("look: game, reward pool", [](Scene&) {
    // This replaces the whole scene, so it comes before the popup is opened.
    dig(2, {2, 5});
    auto popup = std::make_unique<PopupLook<NbhuodongWabaoGiftPopupLayout>>(
        Size{620, Stage::get().size().height - 100});
    const auto& row = table<data_daojuku_daojuku>()[99];
    const auto all = things(row.arr_type, row.arr_item, row.arr_num);
    // Adding 3 before the division rounds up, so a last row that is not full still gets its place:
    // 9 things make 3 rows, 8 make 2.
    addRows<FourOfPool>(popup->layout.listView, int(all.size() + 3) / 4, [all](FourOfPool& line, int index) {
        for (size_t i = 0; i < 4; i++) {
            const size_t at = size_t(index) * 4 + i;
            // In the last row some cells may have no thing. They are hidden, and the same test
            // keeps the index below within the list.
            line.layout.thing[i]->setVisible(at < all.size());
            if (at < all.size())
                line.layout.thing[i]->refresh(all[at]);
        }
    });
    openPopup(std::move(popup));
});

}
