// The month as a calendar of gifts, four days a row.
#include "network/messages/activity/calendar.h"
#include "data/Texts.h"
#include "data/data_yueqian_yueqian.h"
#include "game/nbactivity/Gifts.h"
#include "game/nbactivity/Hall.h"
#include "game/popups/RewardMsgBox.h"
#include "utility/ClaimButton.h"
#include "utility/Effects.h"
#include "utility/Motion.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/yueqian_item.h"
#include "layouts/nbhuodong/yueqian_layer.h"
#include "layouts/nbhuodong/yueqian_msgbox.h"

namespace {

using common::getLanguageString;
using Day = data_yueqian_yueqian;

// The slots of a row, the rounding of the row count and the first scroll all use this number. It
// must agree with the slots that the row's layout has.
constexpr size_t s_week = 4;

RewardEntry giftOf(const Day& day)
{
    return {.type = ITEM_TYPE(day.type), .id = day.itemid, .num = day.num};
}

// What a day brings. It can be taken, or only looked at.
class DayBox final : public ShadeLayer {
public:
    // An empty take means the day can only be looked at: the confirm button then replaces the get
    // button, and both it and the close button merely close the box.
    DayBox(const Day& day, std::function<void()> take)
    {
        const RewardEntry gift = giftOf(day);
        m_layout.dayLabel.setText(getLanguageString("@AccumulateSignInRewards", day.time));
        m_layout.reward_icon.refreshIcon(gift);
        showName(m_layout.nameLabel, gift);
        m_layout.descLabel.setText(gift.shownDescribe());
        m_layout.numLabel.setText(getLanguageString("@Quantity") + std::to_string(gift.num));
        m_layout.vip_node.setVisible(day.vip > 0);
        m_layout.vipLabel.setText(getLanguageString("@UpgradeDoubleRewards", "VIP", day.vip));
        m_layout.getBtn.setVisible(bool(take));
        m_layout.confirmBtn.setVisible(!take);
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.confirmBtn.onTap([this] { close(); });
        // The lambda keeps its own copy of take. The box closes before the request is sent, so the
        // gift is not left on offer while the answer is awaited.
        m_layout.getBtn.onTap([this, take] {
            close();
            take();
        });
        popUp(m_window);
    }

private:
    Node& m_window{addFrame({540, 400})};
    NbhuodongYueqianMsgboxLayout m_layout{m_window};
};

class WeekRow final : public Node {
public:
    // Listeners are added once per row and hold only the slot number. The day is looked up in
    // m_days at the moment of the touch, so a row that has been refreshed for another week reports
    // the day it shows now.
    explicit WeekRow(std::function<void(const Day&)> touched)
    {
        for (size_t i = 0; i < s_week; i++)
            addTouchListener(*m_layout.boss_node[i], [this, i, touched](Node& place, EventType type) {
                // Any event but began restores the full size, so a touch that ends in some other
                // way does not leave the day shrunk.
                place.setScale(type == EventType::began ? 0.97f : 1);
                if (type == EventType::ended)
                    touched(*m_days[i]);
            });
    }
    void refresh(size_t slot, const Day* day, Claim state)
    {
        // A null day marks a slot past the end of the month. It is stored too, so the slot does
        // not keep the day of an earlier refresh, and the slot is hidden.
        m_days[slot] = day;
        m_layout.boss_node[slot]->setVisible(day != nullptr);
        // The old effect goes before the early return and before a new one is added. Otherwise a
        // refreshed row would keep the frame of another day or pile up several.
        m_layout.effect_node[slot]->removeChildren();
        if (!day)
            return;
        m_layout.day[slot]->setText(getLanguageString("@CalendarDay", day->time));
        m_layout.bg_icon[slot]->refreshIcon(giftOf(*day));
        m_layout.vip_icon[slot]->setVisible(day->vip > 0);
        if (day->vip > 0)
            m_layout.vip_icon[slot]->setPicture("yueqian_vip_" + std::to_string(day->vip) + ".png");
        m_layout.hasGet_node[slot]->setVisible(state == Claim::Taken);
        if (state == Claim::Ready)
            m_layout.effect_node[slot]->add(
                ResMgr::createArma({.armaName = "yueqiandaobiankuang", .isRetain = true}));
    }

private:
    std::array<const Day*, s_week> m_days{};
    NbhuodongYueqianItemLayout m_layout{*this};
};

class CalendarPage final : public HallPage {
public:
    static auto asks() { return std::tuple(yueqian::monthSignStatus()); }

    // The list starts with no rows, since the month is not known until show is called. Rows are
    // built by the second function, which hands them the page's open, and filled by showWeek.
    explicit CalendarPage(const HallPlace& place)
        : HallPage(place)
        , m_list(addRows<WeekRow>(
              m_layout.listViewNode, 0, [this](WeekRow& row, int i) { showWeek(row, size_t(i)); },
              [this] { return std::make_unique<WeekRow>([this](const Day& day) { open(day); }); }))
    {
    }
    void show(const yueqian::Month& month)
    {
        // Compared before m_month is overwritten. Only a change of month scrolls the list, so
        // taking a gift leaves the player where they were.
        const bool isNew = month.month != m_month.month;
        m_month = month;
        m_days.clear();
        // Pointers to the table's own rows are kept, so the table must stay in place as long as
        // the page uses them.
        for (const Day& day : table<Day>())
            if (day.month == month.month)
                m_days.push_back(&day);
        m_layout.cur_month_lbl.setText(std::to_string(month.month));
        m_layout.total_day_lbl.setText(std::to_string(month.hasGet.size()));
        // Rounded up, so that a last week which is not full still gets a row: 31 days give (31 +
        // 3) / 4 = 8 rows, the last with three days.
        m_list.resetListByNumChange(int((m_days.size() + s_week - 1) / s_week));
        m_list.reloadData();
        // The index of a day becomes that of its row: if the first twelve days are taken, index 12
        // leads to row 3.
        if (isNew)
            m_list.showFromTop(firstWaiting() / int(s_week));
    }

private:
    void showWeek(WeekRow& row, size_t week)
    {
        for (size_t slot = 0; slot < s_week; slot++) {
            const size_t i = week * s_week + slot;
            // Slots past the last day get null, and the state passed with it is not used by the
            // row.
            const Day* day = i < m_days.size() ? m_days[i] : nullptr;
            row.refresh(slot, day, day ? stateOf(*day) : Claim::Later);
        }
    }
    Claim stateOf(const Day& day) const { return claimOf(day.time, m_month.dayCnt, m_month.hasGet); }
    // Days that are still to come count as waiting too. When all are taken, or the month has no
    // days, the list starts from the top.
    int firstWaiting() const
    {
        const auto found
            = std::ranges::find_if(m_days, [this](const Day* day) { return stateOf(*day) != Claim::Taken; });
        return found == m_days.end() ? 0 : int(found - m_days.begin());
    }

    // A taken day does not open at all, a ready one opens with a way to take it, and a later one
    // opens with an empty function, which DayBox shows as only to be looked at.
    void open(const Day& day)
    {
        const Claim state = stateOf(day);
        if (state == Claim::Taken)
            return;
        std::function<void()> take;
        // The box is a popup apart from the page, so the callback is bound to the page's life.
        if (state == Claim::Ready)
            take = life().bind([this, &day] { this->take(day); });
        openPopup(std::make_unique<DayBox>(day, take));
    }
    void take(const Day& day)
    {
        send(yueqian::getReward{day.time, day.month}, [this, &day](const auto&) {
            askNumbers();
            // The day is recorded here without asking for the month again, and must be in hasGet
            // before show counts the days and works out their states.
            m_month.hasGet.push_back(day.time);
            // A copy is passed because show assigns its argument to m_month. The month is the
            // same, so the list does not scroll.
            show(yueqian::Month(m_month));
            // The gift is listed twice if the day has a VIP level and the player has reached it: a
            // day with vip 2 gives two entries at level 3 and one at level 1.
            const bool twice = day.vip > 0 && m_game.player.m_vip >= day.vip;
            RewardMsgBox::open(m_game,
                {.title = "@huodejl", .cellDatas = std::vector<RewardEntry>(twice ? 2 : 1, giftOf(day))});
        });
    }

    yueqian::Month m_month;
    std::vector<const Day*> m_days;
    NbhuodongYueqianLayerLayout m_layout{*this};
    // Declared after m_layout because its initializer uses a node of that layout, and members are
    // built in the order of declaration.
    TableViewExt& m_list;
};

const HallEntry<CalendarPage> entry(nbActivityShowType::Yueqian);

}
