// The one door to the store's login, payment and account services. What stands behind it depends on the
// platform.
#pragma once

#include "constant/GameState.h"
#include "engine/Json.h"
#include "engine/Signal.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

class NativeHost;

// What stores are told about the player.
struct RoleRecord {
    std::string roleId;  // The account
    std::string roleName;
    int roleLevel = 0;
    int zoneId = 0;
    std::string zoneName;
    int vipLevel = 0;
    int64_t goldCount = 0;
    int gender = 0;
    int newZoneId = 0;  // The server's index
    std::string playerId;
    std::string token;
};

class CSDKShell {
public:
    struct RoleFlags {
        bool isNewUser = false, isLevelUp = false, isPaySuc = false;
    };
    using EventCallback = std::function<void(const std::string& event)>;

    virtual ~CSDKShell() = default;
    static CSDKShell& get();
    static void choose(
        std::string_view platform, NativeHost* = nullptr);  // "android", "ios"; all others: desktop.

    // Takes the place of a store where there is none: gets what payForCoins() was asked for, and says how it
    // went by one of the store's events. Without one, paying on a desktop does nothing.
    using Till = std::function<void(const Json& payRequest, EventCallback told)>;
    static void setTill(Till);

    // Filled by the player's record; asked whenever the store is told.
    std::function<RoleRecord()> role;
    // Logging out, here or in the store's own screens, leads to another screen.
    Signal<GAME_STATE> stateWanted;

    virtual void init() = 0;
    virtual bool isInit() { return m_inited; }
    virtual int getGameDebugFlag() { return 100; }
    virtual std::string getVersion() { return {}; }
    virtual void setDebug(bool) { }
    virtual std::string getAD() { return {}; }
    virtual void pause(std::function<void()> /*callback*/) { }
    void exit();

    // Where this copy of the client comes from.
    virtual std::string getRZChannelID() = 0;  // One of data_channelid's CHANNELID.
    virtual std::string GetBoundleID() = 0;
    virtual std::string GetChannelName() { return {}; }
    std::string getChannelID() { return GetBoundleID(); }
    std::string GetSDKTYPE() { return GetBoundleID(); }
    virtual Json GetDeviceInfo() = 0;

    // The account.
    virtual void Login(int loginType = 0) = 0;
    virtual bool isLogined() = 0;
    virtual Json userInfo() = 0;  // Nothing while logged out.
    virtual void switchAccount() { }
    virtual void onLogout() = 0;
    virtual void submitExtData(const RoleFlags&) { }

    // The store's own screens.
    virtual void enterPlatform() { }
    virtual void enterAppBBS() { }
    virtual void userFeedback() { }
    virtual void showToolbar() { }
    virtual void HideToolbar() { }
    virtual void openAdvertisement() { }

    // Paying. The outcome comes as a "payEvent".
    virtual Json payForCoins(const Json& /*payRequest*/) { return {}; }
    virtual void purchase(int /*price*/) { }
    virtual void addEventCallBack(const std::string& /*name*/, EventCallback) { }
    virtual void delEventCallBack(const std::string& /*name*/) { }

protected:
    void hear(const std::string& event);
    Json roleRecord(const RoleFlags&) const;

    bool m_inited = false;
};
