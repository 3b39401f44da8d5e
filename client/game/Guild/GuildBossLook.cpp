/*
 * Puts the guild boss's screens on the stage with made-up values, so that their layouts can be
 * looked at without a server. Three samples open the hall as a popup over the guild's land, for a
 * leader before and after the boss and for a member before it. The other two replace the stage
 * with the fight, one of them laying the result over it. Texts and prices partly come from the
 * data tables, so those must be loaded.
 */
#include "data/data_bossguwu_bossguwu.h"
#include "data/data_ui_ui.h"
#include "game/BaseScene.h"
#include "game/Guild/GuildLook.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"
#include "utility/richtext/richText.h"

#include "layouts/guild/guild_qinglong_layer.h"
#include "layouts/guild/guild_worldBoss_layer.h"
#include "layouts/guild/guild_worldBoss_result_layer.h"
#include "layouts/huodong/worldBoss_hurt_node.h"

namespace {

// The hall before or after the fight. The two flags are independent: leader decides which controls
// are there, over decides the state texts and whether the boss can be opened.
class Hall final : public ShadeLayer {
public:
    Hall(bool leader, bool over)
    {
        Node& window = addFrame({});
        GuildGuildQinglongLayerLayout layout(window);
        layout.levelLabel.setText("LV.4");
        layout.bossLevelLabel.setText("LV.12");
        layout.stateLabel.setText(common::wordsOf(over ? "@ChaIsOver" : "@ChaNotBegin"));
        layout.stateLabel.setColor(Color::hex(over ? 0xff9a7a : 0xc9ffb0));
        // The wording with a time in it is used while the fight is still to come; once it is over
        // a fixed text without a time takes its place.
        layout.autoTimeLabel.setText(over ? common::wordsOf("@contentcancelAuto")
                                          : common::getLanguageString("@contentAutoqinglong", "21:30"));
        layout.coinLabel.setText("186400");
        layout.needCoinLabel.setText("24000");
        layout.ruleLabel.setText(table<data_ui_ui>()[13].content);
        // Has to follow the setting of the rule text, since the height to scroll through is taken
        // from the label that holds it.
        layout.scrollView.setContentSize({layout.scrollView.size().width, layout.ruleLabel.size().height});
        layout.openCostLabel.setText("5000");
        layout.levelup_btn.setVisible(leader);
        layout.open_btn.setVisible(leader);
        // A leader still sees the button after the fight, but disabled. For a member the line
        // above has hidden it, and the notice stands in its stead.
        layout.open_btn.setEnabled(!over);
        layout.noticeNode.setVisible(!leader);
        layout.noticeLabel[0]->setText(common::wordsOf("@GuildLead"));
        layout.noticeLabel[1]->setText(common::wordsOf("@ChaToBeUnlock"));
        popUp(window);
    }
};

// The fight as a whole scene, with the bottom bar hidden. Its layout is a member built in
// content(), so it exists before the constructor's body fills it.
struct Fight final : BaseScene {
    explicit Fight(Game& game)
        : BaseScene(game, {.bgImage = "bg/weijiao_yishou_bg.jpg", .isHideBottom = true})
    {
        const auto& price = table<data_bossguwu_bossguwu>()[1];
        m_layout.bossName.setText("青龙");
        m_layout.bossLevel.setText("LV.12");
        m_layout.endTimeLabel.setText("00:21:45");
        // Matches the label below: 32048640 of 50000000 is about 0.64.
        m_layout.addBar.setPart(0.64f);
        m_layout.bloodLabel.setText("32048640/50000000");
        m_layout.hurtLine.add(
            getRichText(common::getLanguageString("@WordBossHurt1", 12, 1286400, "2.4%"), 584));
        m_layout.hurtAddLabel.setText("85%");
        m_layout.rankLabel.setText("3");
        m_layout.silverNum.setText(std::to_string(price.silver));
        m_layout.goldNum.setText(std::to_string(price.coin));
        m_layout.reliveNum.setText("10");
        Node& node = m_layout.hurtArea.add<Node>();
        // The layout object is needed just while the two texts are set; the node it fills belongs
        // to hurtArea.
        HuodongWorldBossHurtNodeLayout hit(node);
        node.setPosition(90, 250);
        hit.nameLabel.setText("沈青崖");
        hit.hurtLabel.setText("-386400");
    }

    GuildGuildWorldBossLayerLayout m_layout{content()};
};

void openFight()
{
    // The sample game is shared, so the level and battle points set here stay on its player after
    // this scene is gone. They are set before the scene is built from that game.
    Game& game = SampleGame::get();
    game.player.m_level = 42;
    game.player.m_battlepoint = 186520;
    Stage::get().replace(std::make_unique<Fight>(game));
}

class Gone final : public ShadeLayer {
public:
    Gone()
    {
        Node& window = addFrame({});
        GuildGuildWorldBossResultLayerLayout layout(window);
        layout.stateLabel.setText("江晚照" + common::wordsOf("@QingLongKilled"));
        layout.hurtLabel.setText("1286400");
        layout.rankLabel.setText("第3名");
        layout.silverLabel.setText("64800");
        layout.prestigeLabel.setText("400");
        layout.contributionLabel.setText("400");
        popUp(window);
    }
};

void openHall(bool leader, bool over)
{
    // The land comes first because the popup is to lie over it.
    showGuildLand();
    openPopup(std::make_unique<Hall>(leader, over));
}

const Sample hall("look: dragon hall", [](Scene&) { openHall(true, false); });
const Sample over("look: dragon hall, over", [](Scene&) { openHall(true, true); });
const Sample member("look: dragon hall, member", [](Scene&) { openHall(false, false); });
const Sample fight("look: guild boss", [](Scene&) { openFight(); });
// The fight is put on the stage before the popup opens, so that the result has its scene behind
// it.
const Sample gone("look: guild boss gone", [](Scene&) {
    openFight();
    openPopup(std::make_unique<Gone>());
});

}
