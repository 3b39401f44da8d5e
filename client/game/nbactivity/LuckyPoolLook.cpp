// The lucky pool with its two rings of prizes, and its ranking.
#include "data/data_lucky_jiangli_lucky_jiangli.h"
#include "engine/Sample.h"
#include "game/nbactivity/HubLook.h"

#include "layouts/nbhuodong/lucky_pool_item.h"
#include "layouts/nbhuodong/lucky_pool_layer.h"
#include "layouts/nbhuodong/lucky_pool_rank_item.h"
#include "layouts/nbhuodong/lucky_pool_rank_layer.h"

namespace {

using common::getLanguageString;

// The lit place counts from 0 here, and -1 lights none. Ten prizes are needed, since they are read
// without a check.
void fill(Node& panel, const std::vector<RewardEntry>& prizes, int lit)
{
    for (int i = 0; i < 10; i++) {
        Node& place = panel.add<Node>();
        NbhuodongLuckyPoolItemLayout item(place);
        // The same clockwise order as on the real page: five from the left above, then five back
        // from the right below.
        place.setPosition(8 + 125 * float(i < 5 ? i : 9 - i), i < 5 ? 118 : 0);
        item.reward_icon.refreshIcon(prizes[size_t(i)]);
        item.luckypool_item_effect.setVisible(i == lit);
    }
}

// Puts the page on the stage with made-up data and returns its game, which the ranking needs for
// its rows. The great ring is goodsPanel_2; both are filled, but only one is visible.
Game& pool(bool great, int points)
{
    auto scene = std::make_unique<HubPage<NbhuodongLuckyPoolLayerLayout>>(22);
    auto& layout = scene->layout;
    layout.activityTime.setText(getLanguageString("@ActivityTime", "05月01日", "05月07日"));
    layout.timeCountDown.setText("5" + getLanguageString("@Day") + "5:03:07");
    layout.time_lbl.setText(getLanguageString(great ? "@Luckysm1" : "@Luckysm2"));
    layout.btn_common.setEnabled(great);
    layout.btn_supper.setEnabled(!great);
    layout.goodsPanel.setVisible(!great);
    layout.goodsPanel_2.setVisible(great);
    // The three lists are read side by side as type, id and number, so they must be equally long.
    // The parentheses in std::vector(10, 1) matter: they make ten ones, braces would make the two
    // numbers 10 and 1.
    fill(layout.goodsPanel,
        things(std::vector{7, 12, 7, 7, 11, 12, 7, 12, 6, 7},
            std::vector{2, 4012, 4007, 4001, 4902, 53, 4003, 55, 6303, 4016}, std::vector(10, 1)),
        -1);
    fill(layout.goodsPanel_2,
        things(std::vector{14, 12, 7, 6, 8, 12, 7, 1, 6, 14},
            std::vector{10028, 4093, 4001, 6409, 155, 4092, 4004, 2501, 6414, 10019}, std::vector(10, 1)),
        3);
    // The 12 points of the poor sample fill 12 / 20 = 0.6 of the bar and change the button's
    // title; the 240 of the great one are capped at a full bar.
    const int price = great ? 100 : 20;
    layout.energyBg.setPart(std::min(1.f, float(points) / float(price)));
    layout.mValue.setText(std::to_string(points) + "/" + std::to_string(price));
    layout.btn_charge.setTitle(getLanguageString(points >= price ? "@Luckycq" : "@Luckyqzm"));
    Game& game = *HubLook::shown;
    Stage::get().replace(std::move(scene));
    return game;
}

const Sample great("look: game, lucky pool", [](Scene&) { pool(true, 240); });
const Sample poor("look: game, lucky pool, few points", [](Scene&) { pool(false, 12); });

struct RankRow final : Node {
    explicit RankRow(Game& game)
        : m_game(game)
    {
    }
    void refresh(int index)
    {
        static const char* names[]{"沈青崖", "顾长河", "燕归来", "叶红绫", "柳疏影", "江晚照"};
        layout.label_title[1]->setText(std::to_string(index + 1));
        layout.label_title[3]->setText(names[index % 6]);
        // Points fall evenly, from 98640 in the first row to 98640 - 11 * 3870 = 56070 in the
        // twelfth, so the order looks like a ranking.
        layout.label_title[5]->setText(std::to_string(98640 - index * 3870));
        layout.reward_list.removeChildren();
        // The table's keys are places from 1, so it must have entries for the twelve rows shown.
        const auto& row = table<data_lucky_jiangli_lucky_jiangli>()[index + 1];
        layout.reward_list.add<ItemList>(
            m_game, layout.reward_list.size().width, things(row.rewardTypes, row.rewardIds, row.rewardNums));
    }
    Game& m_game;
    NbhuodongLuckyPoolRankItemLayout layout{*this};
};

// The page is placed first, because the popup opens above it. The player's own rank of 128 lies
// outside the twelve rows.
const Sample ranking("look: game, lucky pool, ranking", [](Scene&) {
    Game& game = pool(true, 240);
    auto popup = std::make_unique<PopupLook<NbhuodongLuckyPoolRankLayerLayout>>(
        Size{632, Stage::get().size().height - 110});
    popup->layout.label_lucky_num.setText("240");
    popup->layout.label_rank_num.setText("128");
    addRows<RankRow>(
        popup->layout.listView, 12, [](RankRow& row, int index) { row.refresh(index); },
        [&game] { return std::make_unique<RankRow>(game); });
    openPopup(std::move(popup));
});

}
