// The phone's own side: store, login, payment, device. A phone's build implements it; the desktop has none.
#pragma once

#include "engine/Json.h"

#include <functional>
#include <string>

class NativeHost {
public:
    struct Call {
        std::string place;  // The host's class.
        std::string method;
        Json arguments = {};  // A list on Android, a map on iOS.
        std::string signature = {};  // Android's, for calls that take or return something.
        std::function<void(const Json&)> callback = {};  // Called on the stage's thread.
    };
    struct Answer {
        bool ok = false;
        int error = 0;
        Json value = {};
    };

    virtual ~NativeHost() = default;
    virtual Answer call(const Call&) = 0;
    virtual std::string openDeviceId() = 0;
};
