// Asks the version server what this client has to do, and does it: update, new package, or on to the login.
#pragma once

#include "engine/Button.h"
#include "engine/Stage.h"
#include "network/messages/version.h"

#include <optional>

class VersionCheckScene : public Scene {
public:
    VersionCheckScene();
    ~VersionCheckScene() override;

    void request();
    void checkforupdate(const VersionCheckReply&);
    void gotoLoginScene();

protected:
    void onShown() override { request(); }

private:
    void pressed();
    void askForUpdate(const VersionCheckReply&);
    void askForPackage(const std::string& url);
    void goOn(const VersionCheckReply&);

    Button& m_login;
    std::optional<VersionCheckReply> m_reply;  // The last one; empty until one has come.
    std::string m_channelFlag;
    bool m_ready = false, m_asking = false;
};
