/*
 * Chooses the shell that stands between the client and a store, and holds what the shells share.
 * choose() binds the native host to its helpers and builds the shell for the platform; get() hands
 * it out, and falls back on the desktop if nothing was chosen before. The desktop has no store, so
 * its payments go to the till, whose answer reaches the "payEvent" callback. hear() turns a
 * store's events into a finished start, a wish for another screen, or a notice.
 */
#include "sdk/CSDKShell.h"

#include "engine/Notices.h"
#include "engine/Stage.h"
#include "network/NetworkHelper.h"
#include "sdk/GameDevice.h"
#include "sdk/SDKHelper.h"
#include "sdk/SDKNdCom.h"
#include "sdk/SDKTkData.h"

#include <map>

namespace {

// Kept outside the shell, so it can be set before choose() and stays when another shell is chosen.
CSDKShell::Till s_till;

// No store: always ready, always logged in.
class Desktop final : public CSDKShell {
public:
    explicit Desktop(std::string_view platform)
        : m_canLogOut(platform != "mac")
    {
    }
    void init() override { m_inited = true; }
    std::string getRZChannelID() override { return "tamvo"; }
    std::string GetBoundleID() override { return "com.win32.tamvo"; }
    Json GetDeviceInfo() override { return Json::object({{"deviceUUID", "123456"}}); }
    void Login(int) override { }
    bool isLogined() override { return true; }
    Json userInfo() override { return Json::object({{"platformID", getChannelID()}}); }
    void onLogout() override
    {
        // On "mac" logging out does nothing.
        if (m_canLogOut)
            stateWanted.emit(GAME_STATE::STATE_LOGIN);
    }
    Json payForCoins(const Json& payRequest) override
    {
        if (s_till)
            s_till(payRequest, m_life.bind([this](const std::string& event) {
                // Copied out of the map before the call, so a listener may remove itself while it
                // runs. Without a listener the copy is empty and nothing is called.
                if (const EventCallback heard = m_callbacks["payEvent"])
                    heard(event);
            }));
        return {};
    }
    void addEventCallBack(const std::string& name, EventCallback call) override
    {
        m_callbacks[name] = std::move(call);
    }
    void delEventCallBack(const std::string& name) override { m_callbacks.erase(name); }

private:
    const bool m_canLogOut;
    std::map<std::string, EventCallback> m_callbacks;
    // Declared last and so destroyed first, while m_callbacks, which the till's answer uses, still
    // exists.
    Life m_life;
};

std::unique_ptr<CSDKShell> s_shell;

}

void CSDKShell::choose(std::string_view platform, NativeHost* host)
{
    // On other platforms both are unbound, so that no host from an earlier choice stays behind.
    // GameDevice keeps the bare pointer, so the host has to outlive its use there.
    GameDevice::bind(platform == "ios" ? host : nullptr);
    SDKTKData::bind(platform == "ios" ? host : nullptr);
    NetworkHelper::deviceId = host ? host->openDeviceId() : "";
    // A phone's platform without a host ends up with the desktop. Choosing again destroys the
    // former shell, and references that get() gave out before are no longer valid.
    if (platform == "ios" && host)
        s_shell = std::make_unique<SDKNdCom>(*host);
    else if (platform == "android" && host)
        s_shell = std::make_unique<SDKHelper>(*host);
    else
        s_shell = std::make_unique<Desktop>(platform);
}

void CSDKShell::setTill(Till till)
{
    s_till = std::move(till);
}

CSDKShell& CSDKShell::get()
{
    if (!s_shell)
        choose("");
    return *s_shell;
}

void CSDKShell::exit()
{
    Stage::get().quit();
}

void CSDKShell::hear(const std::string& event)
{
    // Losing the login leads to the version check, while the desktop's own logout asks for the
    // login screen. Events not named here go on to whoever listens for notices.
    if (event == "SDKMESDKCOM_INIT_PLATFORM")
        m_inited = true;
    else if (event == "SDKMESDKCOM_NOT_LOGINED" || event == "SDKMESDKCOM_LOGOUT")
        stateWanted.emit(GAME_STATE::STATE_VERSIONCHECK);
    else
        Notices::post(event);
}

Json CSDKShell::roleRecord(const RoleFlags& flags) const
{
    // Until somebody has set `role`, the store is told the defaults: empty texts and zeros.
    const RoleRecord r = role ? role() : RoleRecord();
    return Json::object(
        {{"roleId", r.roleId}, {"roleName", r.roleName}, {"roleLevel", r.roleLevel}, {"zoneId", r.zoneId},
            {"zoneName", r.zoneName}, {"isNewUser", flags.isNewUser}, {"isLevelUp", flags.isLevelUp},
            {"vipLevel", r.vipLevel}, {"goldCount", r.goldCount}, {"gender", r.gender},
            {"newZoneId", r.newZoneId}, {"playerId", r.playerId}, {"token", r.token}, {"puid", r.roleId}});
}
