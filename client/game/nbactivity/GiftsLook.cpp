// The pages that are one gift, and the inn.
#include "data/data_qiandao_haohua_haohua.h"
#include "data/data_viplevel_viplevel.h"
#include "data/data_yueka_yueka.h"
#include "engine/Sample.h"
#include "game/nbactivity/HubLook.h"
#include "utility/Effects.h"

#include "layouts/nbhuodong/month_card_layer.h"
#include "layouts/nbhuodong/nbhuodong_scene.h"
#include "layouts/nbhuodong/shouchong_libao_layer.h"
#include "layouts/nbhuodong/vipFuli_layer.h"
#include "layouts/nbhuodong/vip_qiandao.h"

namespace {

using common::getLanguageString;

std::vector<RewardEntry> entries(const auto& types, const auto& items, const auto& counts)
{
    std::vector<RewardEntry> things;
    for (size_t i = 0; i < items.size(); i++)
        things.push_back({.type = ITEM_TYPE(types[i]), .id = items[i], .num = counts[i]});
    return things;
}

const Sample first("look: hub, first recharge", [](Scene&) {
    auto scene = std::make_unique<HubPage<NbhuodongShouchongLibaoLayerLayout>>(1);
    // One table holds both gifts shown here: row 1 is the first recharge, row 2 the month card.
    const auto& gift = table<data_yueka_yueka>()[1];
    showThings(scene->layout.listView, entries(gift.arr_type, gift.arr_item, gift.arr_num), true);
    Stage::get().replace(std::move(scene));
});

// What the two month card samples share; they differ in the number of days and in the state of the
// button.
void showMonthCard(int days, Claim state)
{
    auto scene = std::make_unique<HubPage<NbhuodongMonthCardLayerLayout>>(3);
    auto& layout = scene->layout;
    const auto& gift = table<data_yueka_yueka>()[2];
    layout.day_num_lbl.setText(std::to_string(days));
    // A fixed 3 that doesn't follow days: in the sample of the taken card the figure above is 2
    // while this text still gets 3.
    layout.msg_lbl[0]->setText(getLanguageString("@MonthcardLeft", 3));
    showThings(layout.listView, entries(gift.arr_type, gift.arr_item, gift.arr_num), true);
    layout.getRewardBtn.show(state);
    Stage::get().replace(std::move(scene));
}

const Sample card("look: hub, month card", [](Scene&) { showMonthCard(12, Claim::Ready); });
const Sample cardTaken("look: hub, month card taken", [](Scene&) { showMonthCard(2, Claim::Taken); });

const Sample welfare("look: hub, vip welfare", [](Scene&) {
    auto scene = std::make_unique<HubPage<NbhuodongVipFuliLayerLayout>>(2);
    const auto& level = table<data_viplevel_viplevel>()[7];
    // Written by hand, not read from the row chosen above, so another row needs another text here.
    scene->layout.vip_level_lbl.setText("6");
    // The three lists are dereferenced, so the chosen row must have all of them.
    showThings(scene->layout.listView, entries(*level.arr_type2, *level.arr_item2, *level.arr_num2), true);
    scene->layout.getRewardBtn.show(Claim::Ready);
    Stage::get().replace(std::move(scene));
});

// With state 1 the gift is still to be bought, with 2 it can be taken, and from 3 on it has been
// taken. With 0 neither button would be made visible.
void showLuxury(int state)
{
    auto scene = std::make_unique<HubPage<NbhuodongVipQiandaoLayout>>(19);
    auto& layout = scene->layout;
    const auto& gift = table<data_qiandao_haohua_haohua>()[9];
    const auto things = entries(gift.arr_type, gift.arr_item, gift.arr_num);
    // Goes by the places of the layout: places without a thing are hidden, and things beyond the
    // last place aren't shown.
    for (size_t i = 0; i < layout.reward.size(); i++) {
        layout.reward[i]->setVisible(i < things.size());
        if (i < things.size())
            layout.reward[i]->refresh(things[i]);
    }
    // Buying and taking exclude each other: state 1 shows this button, a higher one shows
    // rewardBtn.
    layout.buyBtn.setVisible(state == 1);
    layout.rewardBtn.setVisible(state > 1);
    layout.rewardBtn.show(state == 2 ? Claim::Ready : Claim::Taken);
    Stage::get().replace(std::move(scene));
}

const Sample luxury("look: hub, luxury sign-in", [](Scene&) { showLuxury(1); });
// State 3 stands for the gift already taken; the state in between, with the button ready, has no
// sample.
const Sample luxuryTaken("look: hub, luxury sign-in taken", [](Scene&) { showLuxury(3); });

// --- The inn ---

const Sample inn("look: hub, inn",
    [](Scene&) { Stage::get().replace(std::make_unique<HubPage<NbhuodongNbhuodongSceneLayout>>(5)); });

// Starts from the same page as the inn above and switches its parts by hand, since no game stands
// behind a sample to put the inn to sleep.
const Sample asleep("look: hub, inn asleep", [](Scene&) {
    auto scene = std::make_unique<HubPage<NbhuodongNbhuodongSceneLayout>>(5);
    auto& layout = scene->layout;
    layout.restBtn.hide();
    layout.girlSprite.hide();
    layout.leftLian.show();
    layout.rightLian.show();
    layout.night.show();
    layout.play("sleepAnim");
    // Two effects share the node and run together, over the animation started before.
    layout.particleNode.add(ResMgr::createParticle("p_kezhan_xiuxi_1"));
    layout.particleNode.add(ResMgr::createParticle("p_kezhan_xiuxi_2"));
    Stage::get().replace(std::move(scene));
});

}
