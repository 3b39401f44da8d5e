// What the player can take from time to time: for days, levels and staying.
#include "data/data_dengji_dengji.h"
#include "data/data_qiandao_qiandao.h"
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "game/popups/ItemList.h"
#include "utility/ShadeLayer.h"

#include "layouts/reward/daily_login_item.h"
#include "layouts/reward/normal_reward_bg.h"
#include "layouts/reward/online_reward_layer.h"

Game& showHomeLook(Scene&);  // HomeLook.cpp

namespace {

using common::getLanguageString;

struct Row final : Node {
    void show(const std::string& title, const std::vector<RewardEntry>& things, Claim state)
    {
        m_layout.index.setText(title);
        m_layout.ready.setVisible(state == Claim::Ready);
        m_layout.rewards.removeChildren();
        // Rows can be filled more than once, so the old things are removed above before the new
        // list is added.
        m_layout.rewards.add<ItemList>(SampleGame::get(), m_layout.rewards.size().width, things);
        m_layout.rewardBtn.show(state);
    }
    RewardDailyLoginItemLayout m_layout{*this};
};

// Joins two columns of a table into entries: the thing at place i comes counts[i] times. The
// counts must be at least as many as the items, since only the length of the items is checked. The
// type keeps its default.
std::vector<RewardEntry> things(const std::vector<int>& items, const std::vector<int>& counts)
{
    std::vector<RewardEntry> all;
    for (size_t i = 0; i < items.size(); i++)
        all.push_back({.id = items[i], .num = counts[i]});
    return all;
}

// A popup with a title and a number of rows, each filled by the given function from its index. It
// stands in for the live lists and needs no server.
struct List final : ShadeLayer {
    List(std::string_view title, int count, const std::function<void(Row&, int)>& show, int first)
    {
        m_layout.titleLabel.setText(getLanguageString(title));
        auto& list = addRows<Row>(m_layout.listView, count, show);
        list.toTop();
        // The list is first put at its top and then moved by 184 for each row to be skipped: 1
        // gives 184, and 0 leaves it at the top.
        list.setOffset(list.offset() + Vec2{0, float(first) * 184});
    }
    RewardNormalRewardBgLayout m_layout{*this};
};

void signIn(Scene& scene)
{
    showHomeLook(scene);
    openPopup(std::make_unique<List>(
        "@CheckInReward", 12,
        [](Row& row, int index) {
            // The table is read from key 1 while the rows count from 0, so row 0 shows day 1.
            const auto& day = table<data_qiandao_qiandao>()[index + 1];
            row.show(getLanguageString("@CheckInNo") + std::to_string(index + 1) + getLanguageString("@Day"),
                things(day.arr_item, day.arr_num),
                index < 2       ? Claim::Taken
                    : index > 2 ? Claim::Later
                                : Claim::Ready);
        },
        1));
}

void opening(Scene& scene)
{
    showHomeLook(scene);
    openPopup(std::make_unique<List>(
        "@NewServerReward", 7,
        [](Row& row, int index) {
            // Three sets of things serve seven days by turns: rows 0, 3 and 6 show the first, rows
            // 1 and 4 the second, rows 2 and 5 the third. The shining things are marked by hand
            // here.
            const std::vector<RewardEntry> days[]{{{.id = 1, .num = 100}, {.id = 53}, {.id = 4007}},
                {{.id = 1, .num = 500}, {.id = 53}, {.type = ITEM_TYPE::xiake, .id = 160, .shines = true}},
                {{.id = 1, .num = 100}, {.id = 2, .num = 200000}, {.id = 4012, .num = 20},
                    {.type = ITEM_TYPE::zhuangbei, .id = 1503, .shines = true}}};
            row.show(getLanguageString("@DI") + std::to_string(index + 1) + getLanguageString("@Day"),
                days[index % 3],
                index == 0      ? Claim::Taken
                    : index > 2 ? Claim::Later
                                : Claim::Ready);
        },
        0));
}

void levels(Scene& scene)
{
    showHomeLook(scene);
    openPopup(std::make_unique<List>(
        "@LevelReward", 10,
        [](Row& row, int index) {
            // The row picks the entry, but the title shows the level written in it, which need not
            // be the row's number.
            const auto& level = table<data_dengji_dengji>()[index + 1];
            row.show(getLanguageString("@BetRewardReceive", level.level),
                things(level.arr_item, level.arr_num),
                index < 1       ? Claim::Taken
                    : index > 2 ? Claim::Later
                                : Claim::Ready);
        },
        0));
}

// The state is a template parameter, so that each state is a type of its own which over() can
// build without arguments.
template <bool over> struct Online final : ShadeLayer {
    Online()
    {
        // A fixed text and no countdown, so the picture stays the same however long it is looked
        // at.
        m_layout.time_label.setText(over ? "00:00:00" : "00:12:05");
        // The two lists go together by place: 20000 of 2, then 2 of 4007, 5 of 4012 and 1 of 4016.
        for (const RewardEntry& thing : things({2, 4007, 4012, 4016}, {20000, 2, 5, 1}))
            m_layout.rewards.add<RewardItem>(SampleGame::get(), thing);
        m_layout.getRewardBtn.show(over ? Claim::Ready : Claim::Later);
    }
    // Initialised before the constructor's body runs, which already fills it.
    RewardOnlineRewardLayerLayout m_layout{addFrame({560, 424})};
};

// Gives a popup type the form that Sample takes, a plain function of the scene.
template <class Popup> void over(Scene& scene)
{
    showHomeLook(scene);
    openPopup(std::make_unique<Popup>());
}

const Sample days("look: sign-in", signIn);
const Sample openingDays("look: opening days", opening);
const Sample allLevels("look: levels", levels);
const Sample online("look: online reward", over<Online<false>>);
const Sample onlineReady("look: online reward, ready", over<Online<true>>);

}
