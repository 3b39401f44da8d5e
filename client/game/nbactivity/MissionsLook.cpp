// The pages that list what an activity gives for what.
#include "data/data_touzi_touzi.h"
#include "engine/RichText.h"
#include "engine/Sample.h"
#include "game/nbactivity/HubLook.h"
#include "utility/Func.h"
#include "utility/richtext/richText.h"

#include "layouts/nbhuodong/dengjiTouzi_buyMsgbox.h"
#include "layouts/nbhuodong/dengjiTouzi_item.h"
#include "layouts/nbhuodong/dengjiTouzi_layer.h"
#include "layouts/nbhuodong/huikui_item.h"
#include "layouts/nbhuodong/huikui_layer.h"
#include "layouts/nbhuodong/leijiLogin_item.h"
#include "layouts/nbhuodong/leijiLogin_layer.h"
#include "layouts/nbhuodong/task_item.h"
#include "layouts/public/window_content_scene.h"

namespace {

using common::getLanguageString;

// Shortens the lists of things below, where most entries are of this type.
constexpr ITEM_TYPE item = ITEM_TYPE::daoju;

// --- Welfare missions ---

struct Mission {
    std::string title, about;
    int done = 0, total = 0;
    Claim state = Claim::Later;
    std::vector<RewardEntry> things = {};
};
// One mission for each look of a cell: ready, unfinished with a long text, a mere notice without
// things, and taken.
const std::vector<Mission> s_missions{
    {"百炼成钢", "活动期间累计强化装备50次，即可领取。", 50, 50, Claim::Ready,
        {{item, 1, 100}, {item, 4012, 20}, {item, 4007, 5}, {ITEM_TYPE::zhuangbei, 1507, 1}}},
    {"以武会友", "活动期间在竞技场获胜20场，即可领取。点到为止，打坏的桌椅由各自赔付。", 13, 20, Claim::Later,
        {{item, 2, 20000}, {item, 4016, 2}, {ITEM_TYPE::canhun, 209, 10}}},
    {"夜里有灯", "五月七日午夜之前，各地客栈一律留灯。赶路的人不必敲门，推门即可。", 0, 0, Claim::Later},
    {"同舟共济", "活动期间向好友赠送耐力30次。", 30, 30, Claim::Taken, {{item, 1, 50}, {item, 4088, 5}}},
};

// Serves new cells and reused ones, so the old content is removed first. The layout object ends
// with this function, while the nodes it made stay in the cell.
void fillMission(Node& cell, const Mission& mission)
{
    cell.removeChildren();
    NbhuodongTaskItemLayout layout(cell);
    layout.titleLabel.setText(mission.title);
    layout.timeLabel.setText(
        getLanguageString("@ActivityTime", "2026-05-01,00:00:00", "2026-05-07,23:59:59"));
    layout.descLabel.setText(mission.about);
    layout.rewardNode.setVisible(!mission.things.empty());
    // A notice has no progress and no button, and its whole reward part stays hidden.
    if (mission.things.empty())
        return;
    showThings(layout.listView, mission.things);
    layout.doneLabel.setText(std::to_string(mission.done));
    layout.totalLabel.setText("/" + std::to_string(mission.total));
    layout.rewardBtn.show(mission.state);
}

const Sample welfare("look: hub, welfare", [](Scene&) {
    auto scene = std::make_unique<HubPage<PublicWindowContentSceneLayout>>(12);
    Node& place = scene->layout.listView;
    // The length is in bytes, and a Chinese character takes three in UTF-8, so more than 30 of
    // them get the space of a second line. The first mission is 305 + 27 = 332 high, the second
    // 359, and the notice with its long text 105 + 54 = 159.
    const auto height = [](int i) {
        const Mission& mission = s_missions[size_t(i)];
        return float((mission.things.empty() ? 105 : 305) + (mission.about.size() > 90 ? 54 : 27));
    };
    // The table keeps these functions after the sample has returned, so they capture by value.
    // Creating and refreshing share this one, which keeps both alike.
    const auto fill = [=](Node& cell, int i) {
        cell.setSize(616, height(i));
        fillMission(cell, s_missions[size_t(i)]);
    };
    place.add<TableViewExt>(TableViewExt::Params{.size = place.size(),
        .direction = Scroll::Way::Down,
        .createFunc =
            [=](int i) {
                auto cell = std::make_unique<Node>();
                fill(*cell, i);
                return cell;
            },
        .refreshFunc = fill,
        .cellNum = int(s_missions.size()),
        .gap = 4,
        .cellSizeFunc =
            [=](int i) {
                // This must agree with the size set in fill, or cells would overlap or leave gaps.
                return Size{616, height(i)};
            }});
    Stage::get().replace(std::move(scene));
});

// --- Recharging ---

struct Rebate {
    std::string title, progress;
    Color colour;
    Claim state;
    std::vector<RewardEntry> things;
};
// These stand above s_rebates because its entries copy them while it is being built.
const Color s_enough{201, 255, 176}, s_short{255, 190, 160}, s_plain{255, 233, 168};
// Shows the three button states and both kinds of progress text. The colour is given by hand and
// has to fit the numbers: s_enough for 60/60, s_short for 180/300.
const std::vector<Rebate> s_rebates{
    {"单笔充值30元", "已完成2/5", s_plain, Claim::Ready,
        {{item, 4007, 5}, {item, 4012, 20}, {item, 2, 50000}}},
    {"累计充值100元", "【100/100】", s_enough, Claim::Ready,
        {{item, 4001, 1}, {item, 4012, 40}, {item, 4088, 10}, {item, 2, 80000}, {item, 4016, 2}}},
    {"累计充值300元", "【180/300】", s_short, Claim::Later,
        {{item, 4308, 1}, {item, 4206, 1}, {item, 2, 200000}}},
    {"累计充值60元", "【60/60】", s_enough, Claim::Taken, {{item, 4013, 1}, {item, 2, 30000}}},
    {"累计充值1000元", "【180/1000】", s_short, Claim::Later,
        {{ITEM_TYPE::xiake, 151, 1}, {item, 4308, 2}, {item, 2, 500000}}},
};

// Each field is set on every refresh, the colour too, so nothing remains from the rebate shown
// before.
struct RebateRow final : Node {
    void refresh(const Rebate& rebate)
    {
        m_layout.titleLabel.setText(rebate.title);
        m_layout.progressLabel.setText(rebate.progress);
        m_layout.progressLabel.setColor(rebate.colour);
        showThings(m_layout.listView, rebate.things);
        m_layout.rewardBtn.show(rebate.state);
    }
    NbhuodongHuikuiItemLayout m_layout{*this};
};

const Sample rebate("look: hub, rebate", [](Scene&) {
    auto scene = std::make_unique<HubPage<NbhuodongHuikuiLayerLayout>>(17);
    scene->layout.timeLabel.setText("2026年05月01日至2026年05月07日");
    scene->layout.leftLabel.setText("25时01分01秒");
    addRows<RebateRow>(scene->layout.listView, int(s_rebates.size()),
        [](RebateRow& row, int i) { row.refresh(s_rebates[size_t(i)]); });
    Stage::get().replace(std::move(scene));
});

// --- A gift for each login ---

struct LoginRow final : Node {
    void refresh(int day)
    {
        m_layout.title_lbl.setText(
            getLanguageString("@LoginDayNo") + std::to_string(day) + getLanguageString("@LoginReward"));
        // The gifts grow with the day: day 3 gives 60000, 15 and 3, and as a multiple of three one
        // thing more.
        std::vector<RewardEntry> things{{item, 2, day * 20000}, {item, 4012, day * 5}, {item, 4007, day}};
        if (day % 3 == 0)
            things.push_back({item, 4001, 1});
        showThings(m_layout.reward_list, things);
        m_layout.rewardBtn.show(day < 3 ? Claim::Taken : day == 3 ? Claim::Ready : Claim::Later);
    }
    NbhuodongLeijiLoginItemLayout m_layout{*this};
};

const Sample logins("look: hub, logins", [](Scene&) {
    auto scene = std::make_unique<HubPage<NbhuodongLeijiLoginLayerLayout>>(8);
    scene->layout.time_lbl.setText(getLanguageString("@ActivityTime", "2026-05-01", "2026-05-07"));
    scene->layout.time_lbl_2.setText("3");
    // Row 0 is day 2, so the seven rows are days 2 to 8. The list thus begins with one taken gift
    // and the ready one of day 3, which fits the 3 logins above.
    addRows<LoginRow>(scene->layout.listView, 7, [](LoginRow& row, int i) { row.refresh(i + 2); });
    Stage::get().replace(std::move(scene));
});

// --- The level fund ---

struct FundRow final : Node {
    void refresh(const data_touzi_touzi& step, bool bought)
    {
        m_layout.reward_icon.refreshIcon({.id = step.itemid, .iconNum = step.num});
        m_layout.level_top.setText(std::to_string(step.level) + getLanguageString("@BetReward"));
        m_layout.level_bottom.setText(getLanguageString("@BetRewardReceive", step.level));
        // Before the purchase no step can be claimed. Afterwards levels below 35 are taken, 35 to
        // 42 are ready and higher ones come later, so the three states can be seen in one list.
        m_layout.rewardBtn.show(!bought || step.level > 42 ? Claim::Later
                : step.level < 35                          ? Claim::Taken
                                                           : Claim::Ready);
    }
    NbhuodongDengjiTouziItemLayout m_layout{*this};
};

void showFund(bool bought)
{
    auto scene = std::make_unique<HubPage<NbhuodongDengjiTouziLayerLayout>>(10);
    scene->layout.needGold_lbl.setText("1000");
    scene->layout.buyBtn.setEnabled(!bought);
    // Table rows are numbered from 1 without gaps, list rows from 0. The flag is captured by value
    // because rows may be refreshed after this function has returned.
    addRows<FundRow>(scene->layout.listView, int(table<data_touzi_touzi>().size()),
        [bought](FundRow& row, int i) { row.refresh(table<data_touzi_touzi>()[i + 1], bought); });
    Stage::get().replace(std::move(scene));
}

const Sample fund("look: hub, fund", [](Scene&) { showFund(false); });
const Sample bought("look: hub, fund bought", [](Scene&) { showFund(true); });

// The fund page is shown first, not yet bought, and the question opens above it.
const Sample buyFund("look: hub, buy fund", [](Scene&) {
    showFund(false);
    auto shown = std::make_unique<PopupLook<NbhuodongDengjiTouziBuyMsgboxLayout>>(Size{520, 300});
    // Both texts are given the price of 1000, the same as on the page. They wrap at 440 to fit the
    // popup's width of 520.
    const auto put = [](Node& place, std::string_view key) {
        Node& text = place.add(getRichText(readMarkup(getLanguageString(key, 1000)), 440));
        // With the anchor in its middle the text is centred whatever size it has after wrapping.
        text.setAnchor(0.5f, 0.5f);
        text.setPosition(place.size().width / 2, place.size().height / 2);
    };
    put(*shown->layout.label_node[0], "@TesnaFundCostTips");
    put(*shown->layout.label_node[1], "@TesnaFundCostTips1");
    openPopup(std::move(shown));
});

}
