/*
 * Registers a sample of the common frame, with tabs and one panel as its content. It writes a few
 * counts and the current state into the sample game, so the bars have something to tell.
 */
#include "engine/Image.h"
#include "engine/Sample.h"
#include "game/BaseScene.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "utility/Func.h"

#include "layouts/samples/screen_tabs.h"

namespace {

struct Screen final : BaseScene {
    explicit Screen(Game& game)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
    {
        game.player.m_choukaNum = game.player.m_JiangHuBoxNum = game.player.m_betterEquip = 1;
        game.currentState = GAME_STATE::STATE_BEIBAO;
        CtrlBtnGroupAsMenu(m_tabs.tab);
        auto& row = content().add<Image>("theme/panel.png");
        row.setSize(616, 150);
        // 160 below the content's upper edge, which is 10 more than the panel's height.
        row.setPosition(12, content().size().height - 160);
    }

    SamplesScreenTabsLayout m_tabs{subTop()};
};

const Sample frame(
    "BaseScene", [](Scene&) { Stage::get().replace(std::make_unique<Screen>(SampleGame::get())); });

}
