// The way from the start-up scenes to the login: the game hangs its login in here.
#pragma once

#include "engine/Stage.h"
#include "network/messages/version.h"

#include <functional>
#include <memory>
#include <string>

struct LoginMessage {
    std::string chn_flag;  // Empty when the version server gave none.
    VersionCheckReply versionInfo;  // Its last reply.
};

using LoginScreen = std::function<std::unique_ptr<Scene>(const LoginMessage&)>;
LoginScreen& loginScreen();
