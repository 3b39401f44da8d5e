/*
 * Joins the start-up scenes to the game. The game is made at the first login and stays on the
 * stage's overlay, where later logins find it by name; wishes for another state from its server or
 * from the store bridge end in the same ChangeState(). Two screens lead back to the logo and to
 * the version check.
 */
#include "app/Login.h"

#include "app/scenes/LogoScene.h"
#include "app/scenes/VersionCheckScene.h"
#include "game/GameStateManager.h"
#include "game/UIManager.h"
#include "game/login/login.h"
#include "sdk/CSDKShell.h"

namespace {

RoleRecord roleOf(const Player& player)
{
    return {
        .roleId = player.m_uid,
        .roleName = player.m_name,
        .roleLevel = player.m_level,
        .zoneId = player.m_zoneID,
        .zoneName = player.m_serverName,
        .vipLevel = player.m_vip,
        .goldCount = player.m_gold,
        .gender = player.m_gender,
        .newZoneId = player.m_serverID,
        .playerId = player.m_playerID,
        .token = player.m_extendData["token"].plain(),
    };
}

// The game lives on the stage's overlay, from the first login to the end of the run.
class RunningGame final : public Node {
public:
    RunningGame()
    {
        setName(s_name);
        const auto change = [this](GAME_STATE state) { ChangeState(m_game, state); };
        m_game.server.stateWanted.connect(*this, change);
        CSDKShell::get().stateWanted.connect(*this, change);
        // Read anew at each call, so the bridge gets the player as he is at that moment. The
        // function holds this, which is why the destructor empties it.
        CSDKShell::get().role = [this] { return roleOf(m_game.player); };
    }
    ~RunningGame() override { CSDKShell::get().role = {}; }

    static Game& get()
    {
        Node& overlay = Stage::get().overlay();
        Node* running = overlay.find(s_name);
        // The cast is unchecked: no other node on the overlay may bear this name.
        return (running ? static_cast<RunningGame&>(*running) : overlay.add<RunningGame>()).m_game;
    }

private:
    static constexpr std::string_view s_name = "RunningGame";
    Game m_game;
};

const StateScreen logo(
    GAME_STATE::STATE_LOGO, [](StateChange& change) { change.show(std::make_unique<LogoScene>()); });

const StateScreen versionCheck(GAME_STATE::STATE_VERSIONCHECK, [](StateChange& change) {
    change.game.player.m_logout = true;
    change.game.player.m_serverKey.clear();  // His session has ended: nothing is asked in it.
    change.game.get<UIManager>().releaseUI();
    change.show(std::make_unique<VersionCheckScene>());
});

}

LoginScreen& loginScreen()
{
    // Callers get a reference and may put another login in its place. The game is looked up when
    // the function is called, not when it is stored.
    static LoginScreen s_screen
        = [](const LoginMessage& message) { return loginScene(RunningGame::get(), message.chn_flag); };
    return s_screen;
}
