// The store services of an iPhone.
#pragma once

#include "sdk/CSDKShell.h"
#include "sdk/NativeHost.h"

// Answers the shell's requests through an iPhone's host and turns refusals into exceptions
// wherever ask() is used. It keeps the callbacks for the store's events itself; init() empties
// them and then adds the shell's own listener as the first.
class SDKNdCom final : public CSDKShell {
public:
    explicit SDKNdCom(NativeHost& host)
        : m_host(host)
    {
    }

    void init() override;
    std::string getVersion() override { return std::string(ask("getVersion").text()); }
    void setDebug(bool on) override { ask("setDebug", Json::object({{"debug", on}})); }

    std::string getRZChannelID() override { return std::string(ask("getChannelId").text()); }
    std::string GetBoundleID() override;
    std::string GetChannelName() override;
    Json GetDeviceInfo() override;

    void Login(int) override { tell("login"); }
    // Throws when refused instead of answering false, so userInfo() and payForCoins() can end here
    // before their own call.
    bool isLogined() override { return ask("isLogined").truth(); }
    Json userInfo() override;
    void switchAccount() override { ask("switchAccount"); }
    void onLogout() override { tell("logout"); }
    void submitExtData(const RoleFlags&) override;

    void enterPlatform() override { ask("enterPlatform"); }
    void showToolbar() override { ask("showToolbar"); }
    void HideToolbar() override { ask("HideToolbar"); }
    void openAdvertisement() override;

    Json payForCoins(const Json& payRequest) override;
    void addEventCallBack(const std::string& name, EventCallback) override;
    // Erasing "initEvent" would cut off the shell's own hear() as well.
    void delEventCallBack(const std::string& name) override { m_callbacks.erase(name); }

private:
    Json ask(const char* method, const Json& arguments = {});  // Throws when the host refuses.
    void tell(const char* method, const Json& arguments = {}, std::function<void(const Json&)> callback = {});
    void dispatch(const std::string& event);

    NativeHost& m_host;
    // The name serves to replace or remove a callback, not to choose which events it gets.
    std::map<std::string, EventCallback> m_callbacks;
};
