/*
 * Shows the escort road and its popups with mostly fixed figures. Road draws the carts along the
 * map; Choice, Arrived and Detail are popups that fill themselves in their constructors. Each
 * sample calls openRoad first, which replaces the running scene, and only then opens its popup, if
 * it has one, so that the popup stands over the new road. The game from SampleGame is shared, and
 * openRoad sets its player before the scene is built.
 */
#include "data/data_config_yabiao_config_yabiao.h"
#include "data/data_ui_ui.h"
#include "data/data_yabiao_jiangli_yabiao_jiangli.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "game/popups/RewardItem.h"
#include "utility/CostTipMsgBox.h"
#include "utility/Func.h"
#include "utility/Icon.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/TableViewExt.h"

#include "layouts/huodong/yabiao_card.h"
#include "layouts/huodong/yabiao_complete.h"
#include "layouts/huodong/yabiao_item.h"
#include "layouts/huodong/yabiao_msgBox.h"
#include "layouts/huodong/yabiao_scene.h"
#include "layouts/huodong/yabiao_select.h"

namespace {

// Indexed by quality - 1, side by side with inks, so quality must be 1 to 4 and both lists change
// together.
const char* names[]{"@lvsebc", "@lansebc", "@zisebc", "@jinsebc"};
const Color inks[]{Color::hex(0x146a2b), Color::hex(0x0d5c99), Color::hex(0x7b1fa2), Color::hex(0x835600)};

// seconds is the time left of a run of 1800, lane the place across the road as a fraction of 640.
struct Cart {
    int quality;
    const char* name;
    int level, seconds;
    float lane;
};
const Cart carts[]{{2, "沈青崖", 61, 1640, 0.2f}, {1, "叶红绫", 41, 1500, 0.8f},
    {1, "江上渔火不眠", 60, 1290, 0.4f}, {4, "顾长河", 57, 1180, 0.6f}, {3, "江晚照", 58, 1010, 0.2f},
    {2, "白鹤翁", 44, 960, 0.8f}, {1, "阿苇", 39, 700, 0.4f}, {3, "铁山", 52, 420, 0.6f},
    {4, "苏小棠", 55, 120, 0.2f}};

void place(Node& road, const Cart& cart, bool own)
{
    Node& node = road.add<Node>();
    HuodongYabiaoItemLayout layout(node);
    // The less time left, the higher the cart: 1640 seconds give about 136, 120 seconds about
    // 1233. At 1800 it would stand at 20.
    node.setPosition(640 * cart.lane, 1300 * (1 - float(cart.seconds) / 1800) + 20);
    // Quality 4 gives car_04.png, or car_04_h.png for the player's own.
    layout.carBtn.setPicture("car_0" + std::to_string(cart.quality) + (own ? "_h" : "") + ".png");
    layout.carBtn.setSize(119, 84);
    layout.nameLabel.setText(cart.name);
    layout.levelLabel.setText("Lv:" + std::to_string(cart.level));
    layout.timeLabel.setText(format_time(cart.seconds));
    if (own)
        layout.nameLabel.setColor(Color::hex(0xc9ffb0));
}

struct Road final : BaseScene {
    Road(Game& game, bool running, float start)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        m_layout.mapView.setContentSize(m_layout.road.size());
        m_layout.mapView.setOffset({0, start});
        for (const Cart& cart : carts)
            place(m_layout.carts, cart, false);
        if (running) {
            // Added after the others, so it lies over a cart it meets.
            place(m_layout.carts, {4, "燕归来", 42, 1375, 0.5f}, true);
            m_layout.yabiaoBtn.setTitle(common::wordsOf("@EscortHurry"));
            // While the own cart is on the road this button only shows a time and cannot be
            // tapped.
            m_layout.shuaxinBtn.setTitle("00:00:24");
            m_layout.shuaxinBtn.setEnabled(false);
        }
    }

    HuodongYabiaoSceneLayout m_layout{content()};
};

void openRoad(bool running, float start = 0)
{
    Game& game = SampleGame::get();
    // Set before the scene is built, so that whatever it reads from the player is there. Choice
    // reckons with the same level, 42.
    game.player.m_level = 42;
    game.player.m_battlepoint = 186520;
    Stage::get().replace(std::make_unique<Road>(game, running, start));
}

class Choice final : public ShadeLayer {
public:
    Choice(int chosen, bool free, bool bonus)
    {
        Node& window = addFrame({});
        HuodongYabiaoSelectLayout layout(window);
        for (int quality = 1; quality <= 4; quality++) {
            HuodongYabiaoCardLayout card(*layout.card[size_t(quality) - 1]);
            card.carImage.setPicture("card_car_0" + std::to_string(quality) + ".png");
            card.selectFrame.setVisible(quality == chosen);
            card.nameLabel.setText(common::wordsOf(names[quality - 1]));
            card.nameLabel.setColor(inks[quality - 1]);
            const auto& row = table<data_yabiao_jiangli_yabiao_jiangli>()[quality];
            for (size_t i = 0; i < 2; i++) {
                card.rewardName[i]->setText(RewardEntry{.id = row.rewardIds[i]}.shownName());
                // The amount is fix plus ratio times level 42, cut to a whole number: fix 100 and
                // ratio 2.5 would give 205. The bonus is only written behind it, not multiplied
                // in.
                card.rewardNum[i]->setText(
                    std::to_string(int(row.fix[i] + float(row.ratio[i]) * 42)) + (bonus ? "X1.5" : ""));
            }
            card.callBtn.setVisible(quality == 4);
            card.callCost.setText("50");
        }
        layout.timesLabel.setText("3");
        layout.robLabel.setText("2");
        // Just one of the two shows: a free roll or a paid one.
        layout.freeBtn.setVisible(free);
        layout.rollBtn.setVisible(!free);
        layout.rollCost.setText("10");
        layout.helpLabel.setText(table<data_ui_ui>()[9].content);
        popUp(window);
    }
};

class Arrived final : public ShadeLayer {
public:
    Arrived()
    {
        Node& window = addFrame({});
        HuodongYabiaoCompleteLayout layout(window);
        for (const RewardEntry& reward :
            {RewardEntry{.id = 2, .num = 76800}, RewardEntry{.id = 5, .num = 183}})
            layout.listView.add<RewardItem>(SampleGame::get(), reward);
        popUp(window);
    }
};

// own decides the name and the buttons: leaving or robbing for a stranger's cart, going back for
// one's own. The rest is the same for both.
class Detail final : public ShadeLayer {
public:
    explicit Detail(bool own)
    {
        Node& window = addFrame({});
        HuodongYabiaoMsgBoxLayout layout(window);
        layout.carImage.setPicture("card_car_04.png");
        layout.nameLabel.setText(own ? "燕归来" : "江上渔火不眠");
        layout.levelLabel.setText("LV:57");
        layout.guildLabel.setText(common::wordsOf("@GuildName") + ":[青云帮]");
        layout.powerLabel.setText("1865200");
        layout.qualityLabel.setText(common::wordsOf(names[3]));
        layout.qualityLabel.setColor(inks[3]);
        layout.robbedLabel.setText("1 / 2");
        // Three quarters of the amounts in Arrived: 76800 becomes 57600, and 183 becomes 137.25,
        // cut to 137.
        const RewardEntry rewards[]{{.id = 2, .num = 57600}, {.id = 5, .num = 137}};
        for (size_t i = 0; i < 2; i++) {
            layout.rewardName[i]->setText(rewards[i].shownName());
            layout.rewardNum[i]->setText(std::to_string(rewards[i].num));
        }
        const int64_t team[]{1, 101, 102, 201, 301, 401};
        for (int i = 0; i < 6; i++) {
            auto& icon
                = layout.heroList.add<Icon>(Icon::Look{.type = ITEM_TYPE::xiake, .id = team[i], .cls = 2});
            icon.setSize(78, 78);
            // Icons of 78 stand 83 apart, which leaves a gap of 5; the sixth runs from 415 to 493.
            icon.setPosition(float(i) * 83.f, 5);
        }
        layout.leaveBtn.setVisible(!own);
        layout.robBtn.setVisible(!own);
        layout.backBtn.setVisible(own);
        popUp(window);
    }
};

const Sample road("look: escort", [](Scene&) { openRoad(false); });
const Sample running("look: escort, on the road", [](Scene&) { openRoad(true); });
// The negative offset moves the road down by 828, which brings its upper part into view.
const Sample goal("look: escort, far up", [](Scene&) { openRoad(true, -828); });
const Sample choice("look: escort carts", [](Scene&) {
    openRoad(false);
    openPopup(std::make_unique<Choice>(1, true, false));
});
const Sample rolled("look: escort carts, rolled", [](Scene&) {
    openRoad(false);
    openPopup(std::make_unique<Choice>(3, false, true));
});
const Sample hurry("look: escort, hurry", [](Scene&) {
    openRoad(true);
    openPopup(std::make_unique<CostTipMsgBox>(
        20, "@lijiwcyb", [] {}, [] {}));
});
const Sample arrived("look: escort arrived", [](Scene&) {
    openRoad(false);
    openPopup(std::make_unique<Arrived>());
});
const Sample detail("look: escort cart", [](Scene&) {
    openRoad(false);
    openPopup(std::make_unique<Detail>(false));
});
// The road runs with the player's own cart on it, so that road and popup agree.
const Sample ownDetail("look: escort cart, own", [](Scene&) {
    openRoad(true);
    openPopup(std::make_unique<Detail>(true));
});

}
