// Home as it is at level 42, with every event that can run.
#include "engine/Figure.h"
#include "engine/Sample.h"
#include "game/BaseLayer.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/common.h"
#include "game/popups/RewardMsgBox.h"
#include "utility/Effects.h"
#include "utility/Motion.h"

#include "layouts/mainmenu/bottom_icons.h"
#include "layouts/mainmenu/mainmenu.h"
#include "layouts/mainmenu/mainmenu_night.h"
#include "layouts/mainmenu/mm_top_layer.h"
#include "layouts/mainmenu/top_icons.h"

// Declared ahead of its definition below, which stands outside the unnamed namespaces so that
// other files can call it.
Game& showHomeLook(Scene&);

namespace {

// A picture of home made from the layouts alone: texts, bars and badges are fixed here and aren't
// read from the player. Scenery is the layout for day or night and must have the nodes "stand" and
// "figure".
template <class Scenery> class HomeLook final : public BaseLayer {
public:
    explicit HomeLook(Game& game)
        : BaseLayer(game, {.ownTop = true})
    {
        // Enlarges the scenery on screens higher than 960 and never shrinks it: a height of 1200
        // gives 1.25, one of 800 stays at 1.
        m_scenery.stand.setScale(std::max(1.f, size().height / 960));
        breathe(m_scenery.figure);
        showPlayer();
        showNews();
        showEvents();
        showFunctions();
    }

private:
    // Text and bar are set apart from each other, so whoever changes one must work out the other:
    // 86/120 is about 0.72, 24/30 is 0.8 and 8640/12000 is 0.72.
    void showPlayer()
    {
        m_board.player_name.setText("燕归来");
        m_board.tag_lv.setText("42");
        m_board.label_vip.setText("6");
        m_board.label_zhanli.setText("186520");
        m_board.label_gold.setText("12860");
        m_board.label_silver.setText("986400");
        m_board.label_tili.setText("86/120");
        m_board.tag_tili_bar.setPart(0.72f);
        m_board.label_naili.setText("24/30");
        m_board.tag_naili_bar.setPart(0.8f);
        m_board.label_exp.setText("8640/12000");
        m_board.tag_exp_bar.setPart(0.72f);
        m_board.tag_time.setText("21:35");
    }

    void showNews()
    {
        // The line is made of one label for each colour, set side by side in a row. The row is
        // anchored at the middle of its left edge, so it grows to the right from x = 14.
        Row& line = m_board.broadcast_tag.template add<Row>();
        line.setPosition(14, 15);
        line.setAnchor(0, 0.5f);
        // The first entry spells out std::pair; the type of the others, given in bare braces,
        // follows from it.
        for (const auto& [text, color] : {std::pair{"恭喜", Color(255, 255, 255)},
                 {"叶红绫", Color(217, 179, 234)}, {"将侠客", Color(255, 255, 255)},
                 {"岳沉舟", Color(255, 213, 106)}, {"进阶到了+5，战力大增！", Color(255, 255, 255)}})
            line.add<Label>(text, textStyle("banner")).setColor(color);
    }

    // Times and counts are texts that stand still: no timer runs behind them.
    void showEvents()
    {
        m_events.tag_onlineTime.show();
        m_events.tag_onlineTimeLbl.setText("00:12:05");
        m_events.tag_hongbaoTime.show();
        m_events.tag_hongbaoTimeLbl.setText("00:42:18");
        // A badge and its number are separate nodes, so both have to be set.
        const auto count = [](Node& badge, Label& number, const char* text) {
            badge.show();
            number.setText(text);
        };
        count(m_events.kaifu_notice, m_events.kaifu_num, "2");
        count(m_events.dengji_notice, m_events.dengji_num, "1");
        count(m_events.kuanghuan_notice, m_events.kuanhuan_num, "3");
        count(m_events.cjqitianle_notice, m_events.cjqitianle_num, "12");
        count(m_events.qiandao_notice, m_events.qiandao_num, "1");
        count(m_events.rewardcenter_notice, m_events.rewardcenter_num, "4");
        // The element type is spelled out so that pointers to different kinds of nodes can stand
        // in one list.
        for (Node* node :
            std::initializer_list<Node*>{&m_events.tag_kaifukuanghuan_node, &m_events.tag_hefukuanghuan_node,
                &m_events.tag_cjqitianle_node, &m_events.tag_hongbao_node, &m_events.chengzhangzhilu_notice,
                &m_events.mail_notice, &m_events.jingcai_eff, &m_events.qiandao_eff})
            node->show();
    }

    void showFunctions()
    {
        // The number becomes part of the picture's name: 7 gives "2015_03_03_7.png". The order
        // here is the order in which the buttons are added.
        for (const int event : {1, 2, 7, 3, 13})
            m_functions.quickAccessNode[0]->template add<Button>(
                "2015_03_03_" + std::to_string(event) + ".png");
        m_functions.chat_text.setText(common::getLanguageString("@HomeUnread", 12));
        m_functions.moreFunc_btn.setTitle(common::getLanguageString("@HomeFold"), Button::Look::Selected);
        for (Node* node : std::initializer_list<Node*>{&m_functions.moreFunc_notice,
                 &m_functions.challenge_notice, &m_functions.guild_notice, &m_functions.friend_red_point,
                 &m_functions.chat_notice, &m_functions.chat_eff, &m_functions.mail_notice_bottom})
            node->show();
        // Opens and folds the panel as FunctionPanel does, with the state kept in the button's
        // look. The dot on the button shows while the panel is folded.
        m_functions.moreFunc_btn.onTap([this] {
            const bool open = !m_functions.moreFunc_btn.selected();
            m_functions.moreFunc_btn.setSelected(open);
            m_functions.moreFunc_notice.setVisible(!open);
            m_functions.moreFunc_node.setVisible(open);
            m_functions.play("open");
        });
    }

    // The order of these members matters: m_events hangs on a node of m_board, which must have
    // been built before it.
    Scenery m_scenery{*this};
    MainmenuMmTopLayerLayout m_board{*this};
    MainmenuTopIconsLayout m_events{m_board.tag_zhanli};
    MainmenuBottomIconsLayout m_functions{*this};
};

// The layer's texts are fixed, so these values are for code that asks the game itself, such as a
// popup opened over home. Both the day and the night sample start from here.
Game& home()
{
    Game& game = SampleGame::get();
    game.currentState = GAME_STATE::STATE_MAIN_MENU;
    game.player.m_level = 42;
    game.player.m_choukaNum = game.player.m_JiangHuBoxNum = game.player.m_betterEquip = 1;
    return game;
}

}

// Home as what popups are opened over.
Game& showHomeLook(Scene& scene)
{
    // The game's state and level are set before the layer is built on it. The game is returned so
    // that the caller can open something with it.
    Game& game = home();
    scene.add<HomeLook<MainmenuMainmenuLayout>>(game);
    return game;
}

namespace {

// A red packet bursts, and what was in it stands before the light.
const Sample redPacket("look: home, a red packet", [](Scene& scene) {
    // Runs in steps: the shade covers home, the first animation plays over it, and that
    // animation's frame callback brings the second one and the box with the rewards.
    Game& game = showHomeLook(scene);
    Fill& shade = scene.add<Fill>(shadeColor);
    shade.setSize(scene.size());
    // Adds an animation to the scene, centred and at 0.6 of its size. Both the burst and the light
    // that follows go through here.
    const auto inTheMiddle = [&scene](ResMgr::Arma arma) {
        Figure& figure = scene.add(ResMgr::createArma(std::move(arma)));
        figure.setPosition(scene.size().width / 2, scene.size().height / 2);
        figure.setScale(0.6f);
    };
    // The callback takes a copy of inTheMiddle, because that variable ends with this function and
    // the callback may come later.
    inTheMiddle(
        {.armaName = "xiakejinjie_qishou", .frameFunc = [inTheMiddle, &game, &shade] {
             shade.remove();  // The box has its own.
             inTheMiddle({.armaName = "xiakejinjie_xunhuan"});
             RewardMsgBox::open(game,
                 {.title = "@RedbagInfo",
                     .cellDatas = {{.id = 1, .num = 88}, {.id = 2, .num = 8888}, {.id = 4007, .num = 2}}});
         }});
});

const Sample day("look: home", [](Scene& scene) { showHomeLook(scene); });
// Builds the layer itself, since showHomeLook() is bound to the scenery by day.
const Sample night(
    "look: home by night", [](Scene& scene) { scene.add<HomeLook<MainmenuMainmenuNightLayout>>(home()); });

}
