#include "game/scenes/MainMenuLayer.h"

#include "constant/NoticeKey.h"
#include "data/data_card_card.h"
#include "game/GameStateManager.h"
#include "game/UIManager.h"
#include "sdk/CSDKShell.h"
#include "utility/GameAudio.h"
#include "utility/Motion.h"

static const StateScreen home(GAME_STATE::STATE_MAIN_MENU, [](StateChange& change) {
    change.show(change.game.get<UIManager>().newScene<MainMenuLayer>("MainMenuScene"));
});

MainMenuLayer::MainMenuLayer(Game& game)
    : BaseLayer(game, {.bgImage = "theme/menu_day.jpg", .isOther = true})
{
    breathe(m_layout.figure);
    m_layout.leaveBtn.onTap([] { CSDKShell::get().onLogout(); });
}

void MainMenuLayer::onEnter()
{
    GameAudio::playMainmenuMusic(true);
    observe(NoticeKey::MainMenuScene_Update, [this] { showPlayer(); });
    showPlayer();
    m_game.updateBaseData(*this, [] {});
}

void MainMenuLayer::showPlayer()
{
    const Player& player = m_game.player;
    const auto& card = table<data_card_card>().get(player.m_gender);
    m_layout.figure.setPicture("hero/large/" + card.arr_body.at(size_t(player.m_class)) + ".png");
    Label& name = m_layout.nameLabel;
    name.setSize({});
    name.setText(player.m_name);
    if (name.size().width > 190)  // Twelve letters.
        name.setSize(190, name.size().height);
    m_layout.levelLabel.setText("LV." + std::to_string(player.m_level));
    m_layout.goldLabel.setText(std::to_string(player.m_gold));
    m_layout.silverLabel.setText(std::to_string(player.m_silver));
}
