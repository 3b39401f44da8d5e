// What the samples of the activity hub stand on: its row of activities, and one page below.
#pragma once

#include "constant/Activities.h"
#include "data/data_jingcaihuodong_jingcaihuodong.h"
#include "game/BaseSceneExt.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/SampleParts.h"
#include "game/common.h"
#include "game/popups/ItemList.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/nbhuodong/nbhuodong_icon.h"
#include "layouts/nbhuodong/nbhuodong_top.h"
#include "layouts/public/bottom_frame.h"

#include <algorithm>

// Builds a sample scene around one activity page: a ground picture, a bar on top with a row of
// icons for the open activities, and a bar at the bottom. HubLook fills the row with HubIcon
// cells, which are refreshed by their index, and HubPage then puts a layout into the content
// between the bars. For pages that list rewards, things() joins columns of numbers into entries
// and showThings() lays them out in a node. The latter reads HubLook::shown, so a HubLook has to
// be built before it is called.
struct HubIcon final : Node {
    void refresh(const std::string& icon, bool chosen)
    {
        m_layout.icon.setPicture(icon + ".png");
        m_layout.highlight.setVisible(chosen);
    }
    NbhuodongNbhuodongIconLayout m_layout{*this};
};

class HubLook : public BaseSceneExt {
public:
    static inline Game* shown = nullptr;

    explicit HubLook(int page, std::string_view ground = "ui_common/common_bg.png")
        : BaseSceneExt(SampleGame::get())
    {
        shown = &m_game;
        m_game.player.m_level = 42;
        std::vector<const data_jingcaihuodong_jingcaihuodong*> icons;
        for (const auto& activity : table<data_jingcaihuodong_jingcaihuodong>())
            if (activity.open)
                icons.push_back(&activity);
        std::ranges::sort(icons, {}, &data_jingcaihuodong_jingcaihuodong::weight);
        // A page without an open activity gives an index equal to the number of icons, so no icon
        // is highlighted.
        const auto chosen = std::ranges::find(icons, page, &data_jingcaihuodong_jingcaihuodong::huodong);
        const int index = int(chosen - icons.begin());
        // Captures by copy, because the list calls it after the constructor has returned. The
        // copied vector holds pointers into the table's rows.
        const auto fill = [=](HubIcon& icon, int i) { icon.refresh(icons[size_t(i)]->icon, i == index); };
        auto& list
            = m_topBar.headList.add<TableViewExt>(TableViewExt::Params{.size = m_topBar.headList.size(),
                .createFunc =
                    [fill](int i) {
                        auto icon = std::make_unique<HubIcon>();
                        fill(*icon, i);
                        return icon;
                    },
                .refreshFunc = [fill](Node& cell, int i) { fill(static_cast<HubIcon&>(cell), i); },
                .cellNum = int(icons.size()),
                .cellSize = {108, 98}});
        // Keeps two icons to the left of the chosen one where there is room. With 12 icons, index
        // 5 shifts the row by 3 cells, or 324, while index 11 stops at 6.1 cells.
        list.setOffset({-108 * std::clamp(float(index) - 2, 0.f, float(icons.size()) - 5.9f), 0});
        m_ground.setPicture(ground);
        m_ground.cover({size().width, size().height - getTopHeight()});
    }

private:
    Image& m_ground{add<Image>()};
    NbhuodongNbhuodongTopLayout m_topBar{top()};
    PublicBottomFrameLayout m_bottomBar{bottom()};
};

// A page that only shows its layout.
template <class Shown> struct HubPage final : HubLook {
    using HubLook::HubLook;
    Shown layout{content()};
};

// The columns run in parallel: types and counts need at least as many elements as items.
inline std::vector<RewardEntry> things(const auto& types, const auto& items, const auto& counts)
{
    std::vector<RewardEntry> all;
    for (size_t i = 0; i < items.size(); i++)
        all.push_back({.type = ITEM_TYPE(types[i]), .id = items[i], .num = counts[i]});
    return all;
}

// In the middle while there are few.
inline void showThings(Node& place, std::vector<RewardEntry> things, bool inTheMiddle = false)
{
    place.removeChildren();
    // Measured before the entries are moved into the list. In a place 640 wide, entries that take
    // up 300 would start at 170 when centred; wider ones start at 0 and get the full width.
    const float all = float(things.size()) * RewardItem::cellSize.width, width = place.size().width;
    auto& list
        = place.add<ItemList>(*HubLook::shown, inTheMiddle ? std::min(all, width) : width, std::move(things));
    list.setPosition(inTheMiddle ? std::max(0.f, (width - all) / 2) : 0, 0);
}
