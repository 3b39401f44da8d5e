/*
 * Leads from the title screen into the game. Once it is shown, the scene waits for the SDK's
 * login, asks the login server for servers and roles, and picks a default server; then the player
 * may change account or server, or enter. The steps share m_lists and the player's m_serverID, and
 * while no server is known the buttons ask the login server again. m_asking and m_entering hold
 * back doubled requests, and m_unreached makes the next press fetch the list before it enters.
 */
#include "game/login/LoginScene.h"
#include "game/PayWay.h"

#include "constant/version.h"
#include "data/data_channelid.h"
#include "engine/Device.h"
#include "engine/Settings.h"
#include "engine/UsualFolder.h"
#include "game/Accounts.h"
#include "game/DateQuestion.h"
#include "game/GameStateManager.h"
#include "game/UIManager.h"
#include "game/common.h"
#include "game/login/AccountLayer.h"
#include "game/login/Entering.h"
#include "game/login/RoadIntoGame.h"
#include "game/login/ServerChooseLayer.h"
#include "game/login/WatchedPhrases.h"
#include "game/login/login.h"
#include "sdk/CSDKShell.h"
#include "utility/Func.h"
#include "utility/GameAudio.h"
#include "utility/MsgBox.h"
#include "utility/TipLabel.h"

#include <set>

namespace {

bool isDesktop()
{
    return Device::platform() != "android" && Device::platform() != "ios";
}

std::string loginServer()
{
    return common::getLoginUrl() + "/";
}

// Older clients remembered the server chosen last by its place, in front of which new ones were put.
int placeOfLast(int place, int countThen, int count)
{
    // Places count from 1. The 2nd of 4 servers is the 4th once there are 6: 2 + (6 - 4). Without
    // both old figures the place is left as it is, merely brought into range. count must be at
    // least 1, or clamp has no valid range.
    if (place > 0 && countThen > 0 && countThen < count)
        place += count - countThen;
    return std::clamp(place, 1, count);
}

void tell(std::string words)
{
    openPopup(std::make_unique<MsgBox>(MsgBox::Params{.content = std::move(words)}));
}

// What happened to the player's accounts before he came.
void tellLosses()
{
    using Damage = SaveFile::Damage;
    const Damage damage = Settings::takeDamage();
    if (damage != Damage::None)
        tell(damage == Damage::Recalled    ? "@SettingsRecalled"
                : damage == Damage::Mended ? "@SettingsMended"
                                           : "@SettingsLost");
    // Asked apart from the damage, so both messages may appear: one about the settings, one about
    // a folder that couldn't be written and the one used instead.
    const Files::Path home = Files::takeUnwritable();
    if (!home.empty())
        tell(common::getLanguageString(
            "@HomeClosed", Files::shownPlace(home), Files::shownPlace(Files::writableFolder())));
}

// Some channels have their own title figures, whose names end in 2.
std::string second(std::string_view figure)
{
    const bool other = CSDKShell::get().getRZChannelID() == settings<data_channelid>().CHANNELID.ANDROID_XM
        || TargetPlatForm == "tamvo2";
    return std::string(figure) + (other ? "2" : "");
}

}

static const StateScreen again(GAME_STATE::STATE_LOGIN, [](StateChange& change) {
    change.game.get<UIManager>().releaseUI();
    change.show(std::make_unique<LoginScene>(change.game));
});

std::unique_ptr<Scene> loginScene(Game& game, const std::string& chn_flag)
{
    return std::make_unique<LoginScene>(game, chn_flag);
}

LoginScene::LoginScene(Game& game, const std::string& chn_flag)
    : m_game(game)
{
    GameAudio::init();
    m_game.player.chn_flag = chn_flag;
    // The uid and server key of the last player must not go out with the requests of the next one,
    // as the scene is also shown again after playing.
    m_game.player.m_uid.clear();  // Whoever comes next may be somebody else.
    m_game.player.m_serverKey.clear();
    resetState(m_game);

    auto& ground = add<Image>("ui/jpg_bg/gamelogo.jpg");
    // Added after the layout, so it needs a lower place to lie behind it.
    ground.setZ(-1);
    ground.cover(size());
    if (size().height < 900) {  // The leads' heads stay below the title.
        Node& leads = m_layout.tag_anim_pos;
        leads.setScale(0.8f);
        leads.setPosition(leads.position().x, leads.position().y * 0.8f);
    }
    // On tall screens the lower controls keep to 6.5 percent of the height, about 74 at 1136.
    if (size().height > 960)
        m_layout.bottomNode.setPosition(size().width / 2, 0.065f * size().height);
    m_layout.VersionNumber.setText(common::getLanguageString("@VersionNumber", DISPLAY_VERSION));
    showTitle();

    const auto& names = settings<data_channelid>();
    // The desktop changes accounts in its own window; the others named here do it through the SDK.
    m_layout.switchAccBtn.setVisible(isDesktop() || TargetPlatForm == names.PLATFORMS.TW
        || CSDKShell::get().getRZChannelID() == names.CHANNELID.IOS_APP_HANS);
    m_layout.switchAccBtn.onTap([this] { pressAccount(); });
    m_layout.selectServer.onTap([this] { openServers(); });
    m_layout.enterGameBtn.onTap([this] { pressEnter(); });
}

// A picture of the title goes first if there is one. Otherwise a figure is played, and the usual
// one gives way to its looping part when it is completed.
void LoginScene::showTitle()
{
    m_layout.tag_anim_pos.add<Figure>("jiemian_dadoudonghua").play();
    Node& place = m_layout.tag_logo_pos;
    if (Pictures::exists("ui/TagLogo.png")) {
        place.add<Image>("ui/TagLogo.png").setAnchor(0.5f, 0.5f);
    } else if (istesnaproj()) {
        place.add<Figure>("jiemian_biaotidonghua_tesna").play();
    } else {
        auto& title = place.add<Figure>(second("jiemian_biaotidonghua"));
        title.completed.connect([&place, &title] {
            title.remove();
            place.add<Figure>(second("jiemian_biaotidonghua_xunhuan")).play();
        });
        title.play();
    }
}

void LoginScene::onEnter()
{
    GameAudio::playMainmenuMusic(false);
    m_game.player.m_logout = false;
    askPayWay(*this);
}

// --- The account ---

void LoginScene::onShown()
{
    tellLosses();
    if (m_lists.servers.empty())  // Else only the story lay over it.
        DateQuestion::ask(life().bind([this] { logIn(); }));
}

// The login may still hold from before, and then the SDK's window isn't opened again.
void LoginScene::logIn()
{
    if (!CSDKShell::get().isLogined())
        return reLogin();
    CSDKShell::get().showToolbar();
    takeAccount();
}

void LoginScene::reLogin()
{
    CSDKShell::get().Login();
    // Ends an earlier wait, so that pressing enter repeatedly leaves one timer and takeAccount
    // isn't run by several.
    stopTimer(m_poll);
    m_poll = every(100ms, [this] {
        if (!CSDKShell::get().isLogined())
            return;
        // Stopped before going on, or the account would be taken again every 100 ms.
        stopTimer(m_poll);
        takeAccount();
    });
}

void LoginScene::takeAccount()
{
    m_game.player.initBaseInfo(CSDKShell::get().userInfo());
    verifyLogin();
}

// Asks for the account's servers and roles. While one request is under way, a further call does
// nothing and its `then` is dropped. `then` runs only after success, when the lists and the
// default server are in place.
void LoginScene::verifyLogin(std::function<void()> then)
{
    if (std::exchange(m_asking, true))
        return;
    if (m_lists.servers.empty())
        showNoServer("@ServerAsked");
    const auto answered = [this, then = std::move(then)](const login::LoggedIn& reply) {
        m_asking = false;
        Player& player = m_game.player;
        player.m_loginName = reply.user.lac;
        // On the desktop the uid was made up before the request and stays; elsewhere the server
        // says who he is.
        if (!isDesktop()) {
            player.m_uid = reply.user.acc;
            for (const auto& [name, value] : reply.user.extend)
                player.m_extendData.set(name, value);
        }
        // The order counts: noteRole reads the new lists and may store a server, which
        // chooseDefaultServer then reads.
        takeLists(reply);
        noteRole();
        chooseDefaultServer();
        if (then)
            then();
    };
    const auto failed = [this](const Failure& failure) {
        m_asking = false;
        // With the lists empty, the next press on enter or on the server asks again instead of
        // using servers of another account.
        m_lists = {};
        showNoServer("@ServerSilent");
        // Only an account he has just switched to is given up, not the one the scene began with.
        if (std::exchange(m_isOther, false))
            Accounts::giveUp(m_isTyped);
        tellWhy(failure);
    };

    Player& player = m_game.player;
    CSDKShell& shell = CSDKShell::get();
    if (isDesktop()) {
        const std::string account = Accounts::inUse();
        // An account without an underscore gets the prefix: "7" is sent as "simulate__7", while
        // "a_7" stays. `uac` carries the account as it was typed.
        player.m_uid = (account.find('_') == account.npos ? "simulate__" : "") + account;
        login::login message{.platformID = shell.getChannelID(), .chn_flag = player.chn_flag};
        message.deviceinfo = shell.GetDeviceInfo();
        message.SessionId = player.m_sessionID;
        message.acc = player.m_uid;
        message.uac = account;
        message.loginName = player.m_loginName;
        message.packetTag = PacketTag;
        m_game.server.send(std::move(message), *this, answered, failed, loginServer());
    } else {
        login::loginQuelo message{.platformID = shell.getChannelID(), .chn_flag = player.chn_flag};
        message.deviceinfo = shell.GetDeviceInfo();
        message.channelId = shell.getRZChannelID();
        message.token = player.m_sessionID;
        message.version = shell.getVersion();
        message.packetTag = PacketTag;
        m_game.server.send(std::move(message), *this, answered, failed, loginServer());
    }
}

void LoginScene::pressAccount()
{
    if (!isDesktop())
        return CSDKShell::get().switchAccount();
    // The lower controls make room for the window and return through the callback given to
    // openPopup.
    m_layout.bottomNode.hide();
    auto layer = std::make_unique<AccountLayer>(AccountLayer::Login{
        .use = [this](const std::string& account, auto then) { useAccount(account, std::move(then)); },
        .enter = [this] { pressEnter(); },
    });
    openPopup(std::move(layer), [this] { m_layout.bottomNode.show(); });
}

void LoginScene::useAccount(const std::string& account, std::function<void()> then)
{
    m_isOther = true;
    // Asked before use(), which may make the account a known one. If the login fails, giveUp is
    // told whether it was typed.
    m_isTyped = !Accounts::isKnown(account);
    Accounts::use(account);
    verifyLogin(std::move(then));
}

// By its latest role the account is found again. Whoever has changed accounts, or lost his settings, is led
// to that role's server.
void LoginScene::noteRole()
{
    // Cleared before any return, so that a later login isn't taken for a change of account.
    const bool isOther = std::exchange(m_isOther, false);
    const bool isChosen = Settings::has("server") || Settings::has("dfs");
    if (!isDesktop() || m_lists.serverList.empty())
        return;
    const login::LastLogin& role = m_lists.serverList.front();
    // The role is noted only if its server is in the list, since the name shown beside it comes
    // from there.
    if (const login::GameServer* server = common::getServerInfoByIdx(m_lists.servers, role.idx))
        Accounts::remember(role.roleName, server->name);
    if (isOther || !isChosen)
        Settings::set("server", role.idx);
}

// --- The server ---

void LoginScene::takeLists(login::Lists lists)
{
    if (!isDesktop()) {
        // Phones get only the entries whose debug is 1; the desktop sees them all.
        std::erase_if(lists.servers, [](const login::GameServer& server) { return server.debug != 1; });
        std::erase_if(lists.serverList, [](const login::LastLogin& role) { return role.debug != 1; });
    }
    m_lists = std::move(lists);
}

void LoginScene::chooseDefaultServer()
{
    auto& servers = m_lists.servers;
    const int count = int(servers.size());
    if (count == 0)
        return showNoServer("@ServerSilent");
    int last = int(Settings::integer("server"));
    // 0 stands for nothing stored, and then the older settings decide. The place counts from 1,
    // the vector from 0, hence the - 1.
    if (last == 0)
        last = servers[size_t(placeOfLast(
                           int(Settings::integer("dfs", 1)), int(Settings::integer("serlen")), count))
            - 1]
                   .idx;
    // Set before the selection, which compares with it: if the stored server is gone and the first
    // one is taken instead, the player counts as having changed servers.
    m_game.player.m_defaultServer = last;
    onSelectedServer(common::getServerInfoByIdx(servers, last) ? last : servers[0].idx);
}

void LoginScene::onSelectedServer(int idx)
{
    const login::GameServer* server = common::getServerInfoByIdx(m_lists.servers, idx);
    // An unknown server leaves the choice as it was.
    if (!server)
        return;
    // A closed server is selected all the same, after its message is shown; pressEnter is what
    // holds him back.
    if (server->status == login::Status::Closed)
        show_tip_label(server->msg);
    Player& player = m_game.player;
    // Once true it stays true here, even if he returns to the server he began with.
    player.m_isChangedServer = player.m_isChangedServer || server->idx != player.m_defaultServer;
    player.m_serverID = server->idx;
    player.m_serverName = server->name;
    player.m_zoneID = server->zoneId;
    player.m_defaultServer = server->idx;
    player.SERVER_URL = "http://" + server->ip + ":" + std::to_string(server->port) + "/";
    Settings::set("server", server->idx);

    showServer(*server);
}

// A server missing from the list doesn't count as closed; pressEnter deals with that case before.
bool LoginScene::isClosed()
{
    const login::GameServer* server = common::getServerInfoByIdx(m_lists.servers, m_game.player.m_serverID);
    return server && server->status == login::Status::Closed;
}

void LoginScene::showServer(const login::GameServer& server)
{
    m_layout.chooseServerName.setText(server.name);
    m_layout.serverState.setPicture("login_state_" + std::to_string(int(server.status)) + ".png");
    m_layout.serverState.show();
}

void LoginScene::showNoServer(std::string_view why)
{
    m_layout.chooseServerName.setText(common::getLanguageString(why));
    m_layout.serverState.hide();
}

// The chooser opens only after an answer, so its list is fresh. Without any servers the whole
// login is repeated, since there may be no valid account yet.
void LoginScene::openServers()
{
    if (m_lists.servers.empty())
        verifyLogin([this] { showChooser(); });
    else
        refreshServerList([this] { showChooser(); });
}

// If this fails, the old lists stay, `then` isn't called and the player is told why.
void LoginScene::refreshServerList(std::function<void()> then)
{
    const Player& player = m_game.player;
    login::list message{.platformID = CSDKShell::get().getChannelID(), .chn_flag = player.chn_flag};
    message.SessionId = player.m_sessionID;
    message.acc = player.m_uid;
    message.packetTag = PacketTag;
    m_game.server.send(
        std::move(message), *this,
        [this, then = std::move(then)](const login::Lists& reply) {
            takeLists(reply);
            then();
        },
        tellWhy, loginServer());
}

void LoginScene::showChooser()
{
    m_layout.bottomNode.hide();
    // No idx means that he left without choosing: the controls return and the selection stays.
    const auto chosen = [this](std::optional<int> idx) {
        m_layout.bottomNode.show();
        if (idx)
            onSelectedServer(*idx);
    };
    add(std::make_unique<ServerChooseLayer>(m_lists, chosen), 100);
}

// --- Into the game ---

void LoginScene::pressEnter()
{
    if (!CSDKShell::get().isLogined())
        return reLogin();
    const login::GameServer* server = common::getServerInfoByIdx(m_lists.servers, m_game.player.m_serverID);
    if (!server) {
        show_tip_label("@Connecting");
        return verifyLogin();
    }
    if (m_unreached || isClosed())  // It may have moved, or opened since.
        return refreshServerList([this] {
            // Cleared before pressEnter is called again: m_unreached would lead to another
            // refresh, m_entering would end the call at once.
            m_unreached = m_entering = false;
            onSelectedServer(m_game.player.m_serverID);  // Tells why it is still closed.
            if (!isClosed())
                pressEnter();
        });
    // Lets through one press a second, though the answer may take longer.
    if (std::exchange(m_entering, true))
        return;
    after(1s, [this] { m_entering = false; });
    enterGame();
}

void LoginScene::enterGame()
{
    // Developers on the desktop enter under the name stored by the name windows; elsewhere the
    // login's own name stays.
    m_game.player.m_loginName = isDesktop() ? Settings::text("playerName") : m_game.player.m_loginName;
    m_game.server.send(
        enterGameAs(m_game.player), *this,
        [this](const EnterReply& reply) {
            CSDKShell::get().setDebug(reply.orderDebug);
            // A new player goes through the prologue, for which the reply brings what is needed;
            // others go straight home.
            if (reply.player == EnterReply::Player::New)
                tellPrologue(m_game, *this, reply.prologue);
            else
                goHome(m_game, *this, false);
        },
        [this](const Failure& failure) {
            // A refusal shows that the server was reached. After other failures its address may be
            // out of date, so the next press fetches the list first.
            m_unreached = failure.why != Failure::Refused;
            // The store no longer knows its user.
            static const std::set<std::string> loggedOut{"91_11", "91_5", "91_0", "PP_0xE0000101"};
            if (loggedOut.contains(failure.reply["0"].plain()))
                CSDKShell::get().Login();
            else
                tellWhy(failure);
        });
    // Started right after the request is sent, without waiting for its answer.
    fetchWatchedPhrases();
}
