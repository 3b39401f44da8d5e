// What the client asks an iPhone itself. Elsewhere there is nobody to ask: the answers are empty.
#pragma once

#include "engine/Json.h"

#include <chrono>
#include <string>

class NativeHost;

namespace GameDevice {

enum class Capacity { DEVICE_CAPACITY_LOW = 1, DEVICE_CAPACITY_MEDIUM = 2, DEVICE_CAPACITY_HIGH = 3 };
struct Bundle {
    std::string boundleID, channelName;
};
struct Notification {
    std::chrono::seconds dt;  // From now on.
    std::string cont;
    std::string bt_txt;  // The button's caption.
};

void bind(NativeHost*);

Json GetDeviceInfo();
Capacity GetDeviceType();
Bundle GetBoundleID();
bool isContainsEmoji(const std::string& text);

void AddNotification(const Notification&);
void CancelAllNotifications();

}
