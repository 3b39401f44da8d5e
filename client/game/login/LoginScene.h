// Between the version check and the game: logs the account in, lets the player choose a server, and enters
// it.
#pragma once

#include "game/Game.h"
#include "network/messages/login.h"

#include "layouts/login/login_scene.h"

class LoginScene final : public Scene {
public:
    explicit LoginScene(Game&, const std::string& chn_flag = {});

    void reLogin();  // At the store, then here.
    void verifyLogin(std::function<void()> then = {});
    void refreshServerList(std::function<void()> then);
    void onSelectedServer(int idx);
    void enterGame();

protected:
    void onEnter() override;
    void onShown() override;

private:
    void showTitle();
    void logIn();
    void takeAccount();
    void takeLists(login::Lists);
    void noteRole();
    void chooseDefaultServer();
    bool isClosed();
    void showServer(const login::GameServer&);
    void showNoServer(std::string_view why);
    void openServers();
    void showChooser();
    void pressAccount();
    void useAccount(const std::string& account, std::function<void()> then);
    void pressEnter();

    Game& m_game;
    LoginLoginSceneLayout m_layout{*this};
    login::Lists m_lists;  // Empty until the login server has let the account in.
    bool m_asking = false;  // The login server.
    bool m_entering = false;  // Just pressed.
    bool m_unreached = false;  // The game server gave no answer.
    int m_poll = 0;
    bool m_isOther = false;  // The account is another than before, and not let in yet.
    bool m_isTyped = false;  // Nobody had used it here before.
};
