/*
 * Draws a name, stores it, and starts the login over with a fresh account. The name is kept in the
 * settings under "playerName", where LoginScene finds it on the desktop when it enters the game.
 */
#include "game/login/GenNamelayer.h"

#include "engine/Chance.h"
#include "engine/Settings.h"
#include "game/Accounts.h"
#include "game/login/ChoosePlayerNameLayer.h"
#include "game/login/LoginScene.h"

GenNamelayer::GenNamelayer(Game& game)
    : m_game(game)
{
    const Size stage = Stage::get().size();
    setAnchor(0.5f, 0.5f);
    setPosition(stage.width / 2, stage.height * 0.6f);
    m_layout.diceBtn.onTap([this] {
        // Decides only from which table the name is drawn; the sex isn't kept.
        const bool boy = chance()() % 2;
        m_layout.nameLabel.setText(ChoosePlayerNameLayer::genName(boy ? PLAYERTYPE::BOY : PLAYERTYPE::GIRL));
    });
    m_layout.confirmBtn.onTap([this] { confirm(); });
}

// Without a name nothing happens. The new account is put in use before the new LoginScene appears,
// because that scene logs in with whichever account is in use.
void GenNamelayer::confirm()
{
    if (m_layout.nameLabel.text().empty())
        return;
    Settings::set("playerName", m_layout.nameLabel.text());
    Accounts::use(Accounts::makeNew());
    Stage::get().replace(std::make_unique<LoginScene>(m_game));
    remove();
}
