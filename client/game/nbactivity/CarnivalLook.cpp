// The seven-day carnival on its fourth day.
#include "data/data_card_card.h"
#include "data/data_kaifukuanghuan_kaifukuanghuan.h"
#include "data/data_kaifurenwu_kaifurenwu.h"
#include "data/data_kaifushuoming_sheet1.h"
#include "data/data_missiondefine_missiondefine.h"
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "game/popups/ItemList.h"
#include "utility/Func.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/nbhuodong/kaifukuanghuan_item.h"
#include "layouts/nbhuodong/kaifukuanghuan_item_detail.h"
#include "layouts/nbhuodong/kaifukuanghuan_main.h"
#include "layouts/nbhuodong/kaifukuanghuan_preview_line.h"
#include "layouts/nbhuodong/kaifukuanghuan_seven_getpopup.h"
#include "layouts/nbhuodong/kaifukuanghuan_seven_prepopup.h"

namespace {

using common::getLanguageString;

// Days after this one are shown as closed.
constexpr int today = 4;

// The texts and gifts come from the tables, while the state is made up from the index, so one list
// shows each kind of button: 0 and 1 can be claimed, 2 has the go button, 3 the recharge button, 4
// is taken, and the rest are not done.
struct TaskRow final : Node {
    void refresh(int task, int index)
    {
        const auto& row = table<data_kaifurenwu_kaifurenwu>()[task];
        // The row's achieve_id is optional and is read unchecked, so only tasks that have one may
        // be passed.
        const auto& mission = table<data_missiondefine_missiondefine>()[*row.achieve_id];
        // The first and last characters of prams are cut off, so a text such as "[10]" would give
        // "(3/10)". The 3 is a fixed progress. An empty prams would make substr throw for a row
        // that shows its count.
        m_layout.titleLabel.setText(mission.description
            + (row.show ? "(3/" + mission.prams.substr(1, mission.prams.size() - 2) + ")" : ""));
        std::vector<RewardEntry> things;
        // The three reward lists run side by side, so types and numbers must be at least as long
        // as the ids.
        for (size_t i = 0; i < mission.rewardIds.size(); i++)
            things.push_back({.type = ITEM_TYPE(mission.rewardTypes[i]),
                .id = mission.rewardIds[i],
                .num = mission.rewardNums[i]});
        // Refreshing a row again would otherwise add a second list of gifts over the first.
        m_layout.listView.removeChildren();
        m_layout.listView.add<ItemList>(SampleGame::get(), m_layout.listView.size().width, things);
        m_layout.claimBtn.setVisible(index < 2 || index == 4);
        // For the rows where the button is hidden the state set here does not matter. Among the
        // visible ones, 0 and 1 are ready and 4 is taken.
        m_layout.claimBtn.show(index < 2 ? Claim::Ready : Claim::Taken);
        m_layout.goBtn.setVisible(index == 2);
        m_layout.rechargeBtn.setVisible(index == 3);
        m_layout.notDone.setVisible(index > 4);
    }
    NbhuodongKaifukuanghuanItemLayout m_layout{*this};
};

struct Carnival final : ShadeLayer {
    // kind, from 0 to 2, picks one of three backgrounds with its title. day counts from 1, as the
    // rows of the table do, and is compared with i + 1 below.
    Carnival(size_t kind, int day, int tab)
        : layout(addFrame(Stage::get().size()))
    {
        for (size_t i = 0; i < 3; i++) {
            layout.bg[i]->setVisible(i == kind);
            layout.title[i]->setVisible(i == kind);
        }
        layout.actTimeLabel.setText("3天04:05:06");
        layout.acceptTimeLabel.setText("5天04:05:06");
        for (int i = 0; i < 7; i++) {
            // Only the third look has day pictures of its own, so the others keep those of the
            // layout.
            if (kind == 2)
                layout.day[size_t(i)]->setPicture("chunjie_day" + std::to_string(i + 1) + ".png");
            layout.chosen[size_t(i)]->setVisible(i + 1 == day);
            // With today at 4, indexes 4 to 6 are closed, which are days 5 to 7.
            layout.closed[size_t(i)]->setVisible(i >= today);
            // Of the open days 1 to 4, the second goes without a dot, so that both cases can be
            // seen.
            layout.day_dot[size_t(i)]->setVisible(i < today && i != 1);
        }
        const auto& row = table<data_kaifukuanghuan_kaifukuanghuan>()[day];
        // The second and third labels are optional in the table but read unchecked, so the chosen
        // day must have both.
        const std::string labels[]{row.label1, *row.label2, *row.label3, row.label4};
        for (size_t i = 0; i < 4; i++)
            layout.tab[i]->setTitle(getLanguageString("@" + labels[i]));
        layout.tab_dot[0]->show();
        layout.tab_dot[3]->show();
        CtrlBtnGroupAsMenu(layout.tab, {}, tab);
    }
    NbhuodongKaifukuanghuanMainLayout layout;
};

// Fills the page with the tasks of day 4, which is also the day marked as chosen. The caller
// receives the carnival unopened and passes it on to openPopup.
std::unique_ptr<Carnival> tasks(size_t kind = 0)
{
    auto carnival = std::make_unique<Carnival>(kind, 4, 1);
    addRows<TaskRow>(carnival->layout.pageNode, 9, [](TaskRow& row, int i) {
        // Nine rows are asked for, so act_id2 of that day must be set and hold at least nine
        // tasks. A shorter list would make at throw.
        row.refresh(table<data_kaifukuanghuan_kaifukuanghuan>()[4].act_id2->at(size_t(i)), i);
    });
    return carnival;
}

const Sample carnival("look: carnival", [](Scene&) { openPopup(tasks()); });
// Kind 2 also swaps the seven day pictures for those of the spring look.
const Sample spring("look: carnival, spring", [](Scene&) { openPopup(tasks(2)); });

// Uses the same frame as the tasks but puts a single offer on the page node instead of a list of
// rows.
const Sample half("look: carnival, half price", [](Scene&) {
    auto carnival = std::make_unique<Carnival>(1, 3, 3);
    NbhuodongKaifukuanghuanItemDetailLayout page(carnival->layout.pageNode);
    // The shop fields are optional in this table. They are read unchecked below, so the row chosen
    // here must be one that has them all.
    const auto& goods = table<data_kaifurenwu_kaifurenwu>()[47];
    const RewardEntry thing{
        .type = ITEM_TYPE(*goods.shop_type), .id = *goods.shop_id, .num = *goods.shop_num};
    page.reward_icon.refreshIcon(thing);
    showName(page.nameLabel, thing);
    page.oldPriceLabel.setText(std::to_string(*goods.shop_price));
    // The width comes from the label, so the price must be set first. The line is then 4 wider
    // than the number, however many digits that has.
    page.oldPriceLine.setSize(page.oldPriceLabel.size().width + 4, 2);
    page.priceLabel.setText(std::to_string(*goods.shop_sale));
    page.limitLabel.setText(getLanguageString("@Buylimit", *goods.limit_cnt));
    page.leftLabel.setText(getLanguageString("@LeftPlayers", 1286));
    openPopup(std::move(carnival));
});

// Puts any layout of a popup into a frame of the given size, with no behaviour of its own. The
// samples fill it through its public layout.
template <class Shown> struct Popup final : ShadeLayer {
    explicit Popup(Size size)
        : layout(addFrame(size))
    {
    }
    Shown layout;
};

const Sample pick("look: carnival, choice", [](Scene&) {
    // The task page is opened first, so that it lies beneath the choice.
    openPopup(tasks());
    auto shown = std::make_unique<Popup<NbhuodongKaifukuanghuanSevenGetpopupLayout>>(Size{616, 520});
    auto& layout = shown->layout;
    layout.titleLabel.setText(getLanguageString("@SelectThisHero"));
    layout.aboutLabel.setText(getLanguageString("@LoginContinuePresent"));
    layout.kindLabel.setText(getLanguageString("@HighestKinga"));
    // Heroes and their descriptions come from the same row and are matched by index, so card_id
    // and card_des both need four entries.
    const auto& shown4 = table<data_kaifushuoming_sheet1>()[1];
    for (size_t i = 0; i < 4; i++) {
        layout.reward[i]->refresh(RewardEntry{.type = ITEM_TYPE::xiake, .id = shown4.card_id[i]});
        layout.about[i]->setText(shown4.card_des[i]);
    }
    // Ticks the second hero, so that the chosen and unchosen looks can be compared.
    layout.tick[1]->setSelected(true);
    openPopup(std::move(shown));
});

struct Line final : Node {
    // The index counts from 0 and the day shown from 1: row 0 is day 1, with the first entries of
    // shop_des and shop_limit.
    void refresh(int i)
    {
        const auto& all = table<data_kaifushuoming_sheet1>()[1];
        m_layout.dayLabel.setText(getLanguageString("@CalendarDay", i + 1));
        m_layout.goodsLabel.setText(all.shop_des[size_t(i)]);
        m_layout.limitLabel.setText(getLanguageString("@limit") + std::to_string(all.shop_limit[size_t(i)])
            + getLanguageString("@limitNum"));
    }
    NbhuodongKaifukuanghuanPreviewLineLayout m_layout{*this};
};

const Sample preview("look: carnival, preview", [](Scene&) {
    openPopup(tasks());
    auto shown = std::make_unique<Popup<NbhuodongKaifukuanghuanSevenPrepopupLayout>>(Size{616, 640});
    for (size_t i = 0; i < 4; i++)
        shown->layout.hero[i]->refresh(
            RewardEntry{.type = ITEM_TYPE::xiake, .id = table<data_kaifushuoming_sheet1>()[1].card_id[i]});
    // Seven lines mean that shop_des and shop_limit must each hold seven entries.
    addRows<Line>(shown->layout.listView, 7, [](Line& line, int i) { line.refresh(i); });
    openPopup(std::move(shown));
});

}
