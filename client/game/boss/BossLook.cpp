/*
 * Offers four samples that show the world boss screens filled with fixed values. Each puts a new
 * scene on the stage: Awake for the fight or Asleep for the wait before it, with a flag that picks
 * one of two states. All of them draw on the one game that player() prepares, and the scenes fill
 * their layouts once, in the constructor.
 */
#include "data/data_bossguwu_bossguwu.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "utility/richtext/richText.h"

#include "layouts/huodong/worldBoss_hurt_node.h"
#include "layouts/huodong/worldBoss_layer.h"
#include "layouts/huodong/worldBoss_normal_layer.h"

namespace {

// The game is only referred to and outlives the call, so level and battle power are set again each
// time rather than relied on.
Game& player()
{
    Game& game = SampleGame::get();
    game.player.m_level = 42;
    game.player.m_battlepoint = 186520;
    return game;
}

void showLine(Node& place, const std::string& markup)
{
    place.add(getRichText(markup, 584));
}

// x and y are shares of the place's size, not pixels: 0.62 and 0.5 in an area of 600 by 400 give
// 372 and 200. The node stays with the place, while the layout is just a local means of filling
// it.
void hit(Node& place, float x, float y, const std::string& name, int hurt, bool own = false)
{
    Node& node = place.add<Node>();
    HuodongWorldBossHurtNodeLayout layout(node);
    node.setPosition(place.size().width * x, place.size().height * y);
    layout.nameLabel.setText(name);
    layout.hurtLabel.setText("-" + std::to_string(hurt));
    if (own)
        layout.nameLabel.setColor(Color::hex(0xc9ffb0));
}

struct Awake final : BaseScene {
    Awake(Game& game, bool down)
        : BaseScene(game, {.bgImage = "bg/weijiao_yishou_bg.jpg", .isHideBottom = true})
    {
        // Only the two prices come from the table, from its entry 1.
        const auto& price = table<data_bossguwu_bossguwu>()[1];
        m_layout.bossName.setText("烛龙");
        m_layout.bossLevel.setText("LV.68");
        m_layout.endTimeLabel.setText("00:21:45");
        // The bar doesn't follow the label below: 320486400 of 500000000 is about 0.64, so change
        // both together.
        m_layout.addBar.setPart(0.64f);
        m_layout.bloodLabel.setText("320486400/500000000");
        showLine(m_layout.hurtLine, common::getLanguageString("@WordBossHurt1", 12, 128640000, "2.4%"));
        m_layout.hurtAddLabel.setText(down ? "85%" : "0%");
        m_layout.rankLabel.setText(down ? "128" : common::wordsOf("@NotHave"));
        m_layout.silverNum.setText(std::to_string(price.silver));
        m_layout.goldNum.setText(std::to_string(price.coin));
        m_layout.reliveNum.setText("10");
        // These parts are switched on here and nowhere off again, which is enough because each run
        // of a sample makes a new scene.
        if (down) {
            m_layout.attackBtn.setTitle("00:00:25");
            m_layout.fuhuoLight.show();
            m_layout.silverTimeLabel.show();
            m_layout.silverTimeLabel.setText("00:00:18");
            m_layout.autoBtn.setTitle(common::wordsOf("@AutoAttackCancel"));
        }
        hit(m_layout.hurtArea, 0.15f, 0.78f, "沈青崖", 386400);
        hit(m_layout.hurtArea, 0.62f, 0.5f, "燕归来", 1286400, true);
        hit(m_layout.hurtArea, 0.2f, 0.2f, "江上渔火不眠", 98640);
    }

    // Needs content(), so it is built after BaseScene, yet before the constructor's body, which
    // fills it.
    HuodongWorldBossLayerLayout m_layout{content()};
};

struct Asleep final : BaseScene {
    Asleep(Game& game, bool ready)
        : BaseScene(game, {.bgImage = "bg/weijiao_yishou_bg.jpg", .isHideBottom = true})
    {
        // Here bossName is a range of labels, not a single one as in Awake.
        for (Label* name : m_layout.bossName)
            name->setText("烛龙");
        m_layout.bossLevel.setText("LV.68");
        m_layout.openTimeLabel.setText("21:00");
        m_layout.top3Label.setText(common::wordsOf("@shangciwjqsm") + "沈青崖、江晚照、顾长河");
        m_layout.killerLabel.setText(common::wordsOf("@shangcijsz") + "江晚照");
        showLine(*m_layout.reward[0], common::getLanguageString("@BattleRewards", "烛龙"));
        showLine(*m_layout.reward[1], common::getLanguageString("@BattleRewards2", "烛龙"));
        m_layout.timeLabel.setText("02:13:45");
        // Countdown and fight button exclude each other: exactly one of them is set visible.
        m_layout.countDownNode.setVisible(!ready);
        m_layout.fightBtn.setVisible(ready);
    }

    HuodongWorldBossNormalLayerLayout m_layout{content()};
};

const Sample awake(
    "look: world boss", [](Scene&) { Stage::get().replace(std::make_unique<Awake>(player(), false)); });
const Sample down(
    "look: world boss, down", [](Scene&) { Stage::get().replace(std::make_unique<Awake>(player(), true)); });
const Sample asleep("look: world boss asleep",
    [](Scene&) { Stage::get().replace(std::make_unique<Asleep>(player(), false)); });
const Sample ready("look: world boss asleep, ready",
    [](Scene&) { Stage::get().replace(std::make_unique<Asleep>(player(), true)); });

}
