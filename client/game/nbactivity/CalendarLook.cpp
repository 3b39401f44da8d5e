// The calendar of gifts, in a May in which twelve days have been taken.
#include "data/data_yueqian_yueqian.h"
#include "engine/Sample.h"
#include "game/nbactivity/HubLook.h"
#include "utility/Effects.h"

#include "layouts/nbhuodong/yueqian_item.h"
#include "layouts/nbhuodong/yueqian_layer.h"
#include "layouts/nbhuodong/yueqian_msgbox.h"

namespace {

using common::getLanguageString;

// Together these give all three states: days 1 to 12 are taken, 13 and 14 are ready, and 15
// onwards are still to come.
constexpr int month = 5, taken = 12, today = 14;

// The list is gathered again on each call and keeps the order of the table. It holds pointers to
// the table's rows, not copies.
std::vector<const data_yueqian_yueqian*> days()
{
    std::vector<const data_yueqian_yueqian*> all;
    for (const auto& day : table<data_yueqian_yueqian>())
        if (day.month == month)
            all.push_back(&day);
    return all;
}

struct Week final : Node {
    // Row 3 covers indexes 12 to 15. Those past the end of the month only have their slot hidden,
    // and the day is not read.
    void refresh(int row)
    {
        const auto all = days();
        for (size_t i = 0; i < 4; i++) {
            const size_t index = size_t(row) * 4 + i;
            m_layout.boss_node[i]->setVisible(index < all.size());
            if (index < all.size())
                show(i, *all[index]);
        }
    }

private:
    void show(size_t i, const data_yueqian_yueqian& day)
    {
        m_layout.day[i]->setText(getLanguageString("@CalendarDay", day.time));
        m_layout.bg_icon[i]->refreshIcon({.type = ITEM_TYPE(day.type), .id = day.itemid, .iconNum = day.num});
        m_layout.vip_icon[i]->setVisible(day.vip > 0);
        if (day.vip > 0)
            m_layout.vip_icon[i]->setPicture("yueqian_vip_" + std::to_string(day.vip) + ".png");
        m_layout.hasGet_node[i]->setVisible(day.time <= taken);
        // A refreshed row may still carry the effect of another day, so it is cleared whether or
        // not this day gets one.
        m_layout.effect_node[i]->removeChildren();
        // Only days 13 and 14 pass this test.
        if (day.time > taken && day.time <= today)
            m_layout.effect_node[i]->add(
                ResMgr::createArma({.armaName = "yueqiandaobiankuang", .isRetain = true}));
    }
    NbhuodongYueqianItemLayout m_layout{*this};
};

void showCalendar()
{
    auto scene = std::make_unique<HubPage<NbhuodongYueqianLayerLayout>>(9);
    scene->layout.cur_month_lbl.setText(std::to_string(month));
    scene->layout.total_day_lbl.setText(std::to_string(taken));
    // Adding 3 before dividing rounds up, so 31 days give 34 / 4 = 8 rows.
    auto& list = addRows<Week>(scene->layout.listViewNode, int(days().size() + 3) / 4,
        [](Week& week, int row) { week.refresh(row); });
    // The offset is set 366 above the least one, 2 * 168 + 30, so the list is shown partly
    // scrolled and not at that end.
    list.setOffset({0, list.leastOffset().y + 2 * 168 + 30});
    Stage::get().replace(std::move(scene));
}

const Sample calendar("look: hub, calendar", [](Scene&) { showCalendar(); });

void showDay(int time, bool ready)
{
    // The calendar replaces the scene first, and the popup then opens over it.
    showCalendar();
    auto shown = std::make_unique<PopupLook<NbhuodongYueqianMsgboxLayout>>(Size{540, 400});
    auto& layout = shown->layout;
    // Day 13 is read at index 12. This holds only if the table lists the month's days in order,
    // from 1 and without gaps. The time must also lie within the month, as the index is not
    // checked.
    const auto& day = *days()[size_t(time - 1)];
    const RewardEntry gift{.type = ITEM_TYPE(day.type), .id = day.itemid, .num = day.num};
    layout.dayLabel.setText(getLanguageString("@AccumulateSignInRewards", time));
    layout.reward_icon.refreshIcon(gift);
    showName(layout.nameLabel, gift);
    layout.descLabel.setText(gift.shownDescribe());
    layout.numLabel.setText(getLanguageString("@Quantity") + std::to_string(gift.num));
    layout.vip_node.setVisible(day.vip > 0);
    layout.vipLabel.setText(getLanguageString("@UpgradeDoubleRewards", "VIP", day.vip));
    layout.getBtn.setVisible(ready);
    layout.confirmBtn.setVisible(!ready);
    openPopup(std::move(shown));
}

// Whether the day is ready is passed in and not worked out, so it has to agree with the numbers
// above: 13 lies between the days taken and today.
const Sample day("look: hub, calendar day", [](Scene&) { showDay(13, true); });
// Day 20 comes after today, 14, so the box offers only the confirm button.
const Sample later("look: hub, calendar later", [](Scene&) { showDay(20, false); });

}
