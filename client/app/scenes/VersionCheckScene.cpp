/*
 * Asks the version server what has to happen before the login and acts on its answer: offer an
 * update, send the player to a new package, or go on through the notices to the login. The answer
 * is kept in m_reply, so a later press on the button repeats the decision without asking again.
 * Once goOn() has run, m_ready makes the button lead straight to the login.
 */
#include "app/scenes/VersionCheckScene.h"

#include "app/Login.h"
#include "app/scenes/DownloadTipLayer.h"
#include "app/scenes/GameNote.h"
#include "constant/BuildSwitches.h"
#include "constant/version.h"
#include "data/Texts.h"
#include "data/ZipLoader.h"
#include "engine/Device.h"
#include "engine/Image.h"
#include "engine/Layout.h"
#include "engine/Log.h"
#include "network/NetworkHelper.h"
#include "sdk/CSDKShell.h"
#include "update/UpdatingScene.h"
#include "utility/LoadingLayer.h"
#include "utility/Motion.h"

// What can't be read counts as nothing to do. A notice that can't be read costs the notices, not the update.
static VersionCheckReply readReply(Json json)
{
    Message::Fault fault;
    const auto reply = Message::read<VersionCheckReply>(json, Message::Reading::Stored, fault);
    if (fault)
        logLine("the version server's answer: " + fault.text());
    // Runs once more at most, as the second reading no longer has a noticelist to take away.
    if (!reply && json.has("noticelist")) {
        json.remove("noticelist");
        return readReply(std::move(json));
    }
    return reply.value_or(VersionCheckReply());
}

VersionCheckScene::VersionCheckScene()
    : m_login(add<Button>("com_btn_dark_blue.png", common::getLanguageString("@Login")))
{
    auto& ground = add<Image>("ui/jpg_bg/gamelogo.jpg");
    ground.setZ(-1);
    ground.cover(size());
    m_login.setTag(10000);
    m_login.setSize(157, 69);
    m_login.setAnchor(0.5f, 0.5f);
    m_login.setPosition(size().width / 2, 80);
    TextStyle letters = textStyle("blue");
    letters.size = 30;
    m_login.title().setStyle(letters);
    m_login.onTap([this] { pressed(); });
}

VersionCheckScene::~VersionCheckScene()
{
    // The scene may go while a question is open; its hold on the loading layer would then stay for
    // good, as the layer isn't this scene's own.
    if (m_asking)
        LoadingLayer::letGo();
}

void VersionCheckScene::request()
{
    // One question at a time: an impatient player doesn't ask twice.
    if (m_asking)
        return;
    const NetworkHelper::Params params{{"ac", "dwurl"}, {"channel", ""},
        {"package", CSDKShell::get().GetBoundleID()}, {"version", getlocalversion()}, {"buildFlag", 100},
        {"packType", PackType}, {"packetTag", PacketTag}, {"os", Device::platform()}};
    // Success and failure both pass here, so the hold is released and the player can ask again.
    // After a failure m_reply is still empty, and the next press calls request().
    const auto ended = [this] {
        m_asking = false;
        LoadingLayer::letGo();
    };
    const auto answered = [this, ended](const Json& reply) {
        ended();
        m_reply = readReply(reply);
        checkforupdate(*m_reply);
    };
    NetworkHelper::request(
        NetworkHelper::versionServer(), params, *this, {answered, ended}, NetworkHelper::Method::GET);
    m_asking = true;
    LoadingLayer::hold(800ms);
}

void VersionCheckScene::checkforupdate(const VersionCheckReply& reply)
{
    // An empty version or 1.1.0 leaves the displayed one as it is.
    if (!reply.vn_dis.empty() && reply.vn_dis != "1.1.0")
        DISPLAY_VERSION = reply.vn_dis;
    // An update that isrefused() names is passed over and the player goes on to the login with
    // what he has; so is a step that comes without an address.
    if (reply.st == VersionCheckReply::Step::Update && !reply.url.empty() && !isrefused(reply.vn))
        askForUpdate(reply);
    else if (reply.st == VersionCheckReply::Step::NewPackage && !reply.url.empty())
        askForPackage(reply.url);
    else
        goOn(reply);
}

void VersionCheckScene::askForUpdate(const VersionCheckReply& reply)
{
    // Version and address are copied, since replacing the scene may take m_reply with it before
    // they are used.
    const auto accepted = [version = reply.vn, url = reply.url] {
        Stage::get().replace(std::make_unique<UpdatingScene>(version, url));
    };
    add(std::make_unique<DownloadTipLayer>(reply.pkgsize, accepted), 10);
}

void VersionCheckScene::askForPackage(const std::string& url)
{
    m_login.disable();
    // The same answer can be acted on again after a press on the button; without this a second
    // dialog would lie over the first.
    if (Node* earlier = find("newPackage"))
        earlier->remove();
    Node& dialog = add(std::make_unique<Node>(), 100);
    dialog.setName("newPackage");
    dialog.setSize(size());
    PublicUpdateTipLayout layout(dialog);
    popUp(layout.tag_bg);
    layout.cancelBtn.hide();
    layout.confirmBtn.setPosition(
        (layout.tag_bg.size().width - layout.confirmBtn.size().width) / 2, layout.confirmBtn.position().y);
    // The login button comes back to life, so a player who returns from the store without the
    // package can call up the dialog again. On the desktop he goes on to the login.
    layout.confirmBtn.onTap([this, url] {
        Device::open(url, Device::Link::Store);
        m_login.enable();
        if (Device::platform() != "android" && Device::platform() != "ios")
            gotoLoginScene();
    });
}

void VersionCheckScene::goOn(const VersionCheckReply& reply)
{
    // The archives are loaded before anything can lead from here to the login, and m_ready is set
    // after them.
    ziploader("game/game.zip");
    ziploader("game/data.zip");
    m_ready = true;
    // The commas on both sides make whole entries match: 1.2 is found in 1.1,1.2 but not in
    // 1.2.0,1.3. Blanks in the list would spoil the match. Without a list the switch keeps its
    // value.
    if (reply.verify)
        SHEN_BUILD = ("," + *reply.verify + ",").find("," + std::string(VERSION) + ",") != std::string::npos;
    if (reply.noticelist.empty())
        return gotoLoginScene();
    m_channelFlag = reply.chn_flag;
    auto board = std::make_unique<GameNote>(reply.noticelist);
    // The login waits for the board to be closed; close() has removed it by the time this is
    // called.
    board->setCallBackFun([this] { gotoLoginScene(); });
    add(std::move(board), 1000);
}

void VersionCheckScene::gotoLoginScene()
{
    // Needs an answer in m_reply, which is read unchecked. The ways here all come after one:
    // through checkforupdate(), or by m_ready, which goOn() sets.
    Stage::get().replace(loginScreen()({m_channelFlag, *m_reply}));
}

void VersionCheckScene::pressed()
{
    // Readiness is looked at first, so that a press after the notices doesn't load the archives
    // and show the board anew.
    if (m_ready)
        gotoLoginScene();
    else if (m_reply)
        checkforupdate(*m_reply);
    else
        request();
}
