// The store services of an Android phone.
#pragma once

#include "sdk/CSDKShell.h"
#include "sdk/NativeHost.h"

// Answers the shell's requests by asking the Android host anew, and itself stores nothing but that
// host. Simple requests are single calls of ask() with a method's name, its JNI signature and at
// most one argument. Those that reshape data or wait for an outcome are in the source file.
class SDKHelper final : public CSDKShell {
public:
    explicit SDKHelper(NativeHost& host)
        : m_host(host)
    {
    }

    void init() override;
    bool isInit() override { return ask("isInit", "()I").integer() == 1; }
    // 100 also stands for a call that failed.
    int getGameDebugFlag() override { return int(ask("getGameDebugFlag", "()I").integer(100)); }
    std::string getVersion() override { return std::string(ask("getMeSDKVersion", s_text).text()); }
    void setDebug(bool on) override { ask("setDebug", "(I)V", on ? 1 : 0); }
    std::string getAD() override { return std::string(ask("getAD", s_text).text()); }
    void pause(std::function<void()> callback) override;

    std::string getRZChannelID() override { return std::string(ask("getChannelID", s_text).text()); }
    std::string GetBoundleID() override { return std::string(ask("getPackageName", s_text).text()); }
    Json GetDeviceInfo() override;

    void Login(int loginType) override { ask("login", "(I)V", loginType); }
    // A failed call counts as logged out, so payForCoins() then opens the login instead of paying.
    bool isLogined() override { return ask("isLogined", "()I").integer() == 1; }
    Json userInfo() override;
    void switchAccount() override { ask("switchAccount", "()V"); }
    void onLogout() override { ask("onLogout"); }
    void submitExtData(const RoleFlags&) override;

    void enterPlatform() override { ask("enterPlatform"); }
    void enterAppBBS() override { ask("enterBBS"); }
    void userFeedback() override { ask("userFeedback"); }
    void showToolbar() override { ask("showToolBar"); }
    void HideToolbar() override { ask("hideToolBar"); }

    Json payForCoins(const Json& payRequest) override;
    void purchase(int price) override { ask("purchase", "(I)V", price); }
    void addEventCallBack(const std::string& name, EventCallback) override;

private:
    // In JNI's notation the arguments stand in the brackets and the result behind them. They have
    // to match the Java method exactly, or it isn't found.
    static constexpr const char *s_text = "()Ljava/lang/String;", *s_map = "()Ljava/util/HashMap;",
                                *s_takesMap = "(Ljava/util/HashMap;)V";

    // Nothing when the host fails.
    Json ask(const char* method, const char* signature = "", const Json& argument = {},
        std::function<void(const Json&)> callback = {});
    void initPushNotice();

    // Borrowed, so the host has to outlive this object.
    NativeHost& m_host;
};
