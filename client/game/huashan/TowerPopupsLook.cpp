/*
 * Shows the popups of the tower with fixed values: the defenders, the rules, the reset and the
 * rewards. Each one adds a frame, fills a layout inside it and pops it up last, and its buttons
 * are given nothing to do. over() puts the tower sample on the stage first and opens the popup on
 * top of it.
 */
#include "data/data_card_card.h"
#include "data/data_lunjian_lunjian.h"
#include "engine/Sample.h"
#include "game/common.h"
#include "utility/Icon.h"
#include "utility/IconSprite.h"
#include "utility/Motion.h"
#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/huashan/huashan_desc.h"
#include "layouts/huashan/huashan_form_layer.h"
#include "layouts/huashan/huashan_reset_msg.h"
#include "layouts/huashan/huashan_reward_item.h"
#include "layouts/reward/normal_reward_bg.h"

namespace {

using common::getLanguageString;

struct Defenders final : ShadeLayer {
    // The samples fill these in order: id, cls, level, pos. pos counts from 1.
    struct Card {
        int64_t id;
        int cls, level, pos;
    };
    Defenders(std::string_view name, const std::vector<Card>& cards)
    {
        Node& window = addFrame({584, 598});
        HuashanHuashanFormLayerLayout it(window);
        it.titleLabel.setText(getLanguageString("@TalkSwordLevel", 7));
        it.enemyName.setText(name);
        it.enemyName.setColor(ResMgr::getNameColor(4));
        it.combatLabel.setText("168400");
        // All places are hidden first, and then just those with a card are shown again. With cards
        // at 2 and 5 the others stay empty.
        for (Node* slot : it.slot)
            slot->hide();
        for (const Card& card : cards) {
            // Place 1 is slot 0. A pos of 0 would wrap to a huge index.
            const size_t i = size_t(card.pos - 1);
            const auto& row = ResMgr::getCardData(card.id);
            it.slot[i]->show();
            it.heroIcon[i]->refreshIcon({.type = ITEM_TYPE::xiake, .id = card.id, .cls = card.cls});
            it.jobIcon[i]->setPicture(ResMgr::getJobImage(row.job));
            it.jobIcon[i]->setSize(27, 27);
            it.lvLabel[i]->setText(std::to_string(card.level));
            it.nameLabel[i]->setText(row.name);
            it.nameLabel[i]->setColor(ResMgr::getHeroNameColor(card.id, card.cls));
            // At cls 0 the label is emptied rather than showing "+0"; cls 3 gives "+3".
            it.clsLabel[i]->setText(card.cls ? "+" + std::to_string(card.cls) : "");
        }
        popUp(window);
    }
};

struct Rules final : ShadeLayer {
    Rules()
    {
        Node& window = addFrame({616, 396});
        HuashanHuashanDescLayout it(window);
        it.descLabel.setText(getLanguageString("@HuashanText"));
        // The label's height depends on its text, so the text must be set before this. The extra
        // 20 leaves a margin, and the label starts 10 into it.
        it.scrollView.setContentSize({512, it.descLabel.size().height + 20});
        it.descLabel.setPosition(0, 10);
        // Higher parts of a scroll have lower offsets, so the least one shows the beginning of the
        // text.
        it.scrollView.setOffset(it.scrollView.leastOffset());
        popUp(window);
    }
};

struct Reset final : ShadeLayer {
    explicit Reset(bool paid)
    {
        Node& window = addFrame({500, 300});
        HuashanHuashanResetMsgLayout it(window);
        // Just one of the two nodes is seen, though the labels are filled in both cases.
        it.freeNode.setVisible(!paid);
        it.costNode.setVisible(paid);
        it.costLabel.setText(getLanguageString("@SwordfightReset", 50));
        it.remainLabel.setText(getLanguageString("@SwordfightTime", 3));
        popUp(window);
    }
};

class FloorRow final : public Node {
public:
    void refresh(const data_lunjian_lunjian& floor)
    {
        m_layout.titleLabel.setText(floor.title);
        // itemid, type and num belong together by index. Icons beyond the last item are hidden, as
        // a row may have fewer items than icons.
        for (size_t i = 0; i < m_layout.icon.size(); i++) {
            m_layout.icon[i]->setVisible(i < floor.itemid.size());
            if (i < floor.itemid.size())
                m_layout.icon[i]->refresh(RewardEntry{.type = ITEM_TYPE(floor.type[i]),
                    .id = floor.itemid[i],
                    .num = floor.num[i] * (floor.itemid[i] == 2 ? 42 : 1)
                        + (floor.itemid[i] == 2 ? floor.silver : 0)});
        }
    }

private:
    HuashanHuashanRewardItemLayout m_layout{*this};
};

struct Rewards final : ShadeLayer {
    Rewards()
    {
        const Size screen = Stage::get().size();
        // The window is as tall as the screen up to 960: a screen of 1136 gives 960, one of 800
        // gives 800.
        Node& window = addFrame({screen.width, std::min(screen.height, 960.f)});
        RewardNormalRewardBgLayout it(window);
        it.titleLabel.setText(getLanguageString("@TalkSwordReward"));
        // Rows count from 0 and the table from 1, so the 15 rows show floors 1 to 15.
        addRows<FloorRow>(it.listView, 15,
            [](FloorRow& row, int index) { row.refresh(table<data_lunjian_lunjian>()[index + 1]); });
        popUp(window);
    }
};

template <class T, class... Args> void over(const Args&... args)
{
    // The name must be exactly the one the tower sample is registered under. It is looked up when
    // a sample runs, not while the samples are being registered, so the order of registration
    // doesn't matter.
    Sample::all().at("look: tower, a chest")(*Stage::get().scene());
    openPopup(std::make_unique<T>(args...));
}

const Sample defenders("look: tower defenders", [](Scene&) {
    // Six cards take places 1 to 6; the one with cls 0 shows the label without a plus.
    over<Defenders>("沈青崖",
        std::vector<Defenders::Card>{{407, 3, 44, 1}, {105, 2, 43, 2}, {203, 4, 45, 3}, {301, 1, 42, 4},
            {158, 0, 40, 5}, {452, 2, 44, 6}});
});
const Sample few("look: tower defenders, few", [](Scene&) {
    over<Defenders>("守台人", std::vector<Defenders::Card>{{407, 0, 24, 2}, {105, 0, 22, 5}});
});
const Sample rules("look: tower rules", [](Scene&) { over<Rules>(); });
const Sample reset("look: tower reset", [](Scene&) { over<Reset>(false); });
const Sample paid("look: tower reset, paid", [](Scene&) { over<Reset>(true); });
const Sample rewards("look: tower rewards", [](Scene&) { over<Rewards>(); });

}
