/*
 * Puts questions about the device to the native host, each as a call with a method name and
 * arguments. bind() has to come first: without a host ask() answers with an empty Json, and the
 * functions return what can be read from that.
 */
#include "sdk/GameDevice.h"

#include "sdk/NativeHost.h"

namespace GameDevice {

namespace {

NativeHost* s_host = nullptr;

Json ask(const char* method, const Json& arguments = {})
{
    return s_host ? s_host->call({"GameDevice", method, arguments}).value : Json();
}

}

void bind(NativeHost* host)
{
    s_host = host;
}

Json GetDeviceInfo()
{
    Json info = ask("GetDeviceInfo");
    // An empty answer, as without a host, leaves here; the use of s_host further down relies on
    // it.
    if (!info)
        return info;
    std::string type(info["deviceType"].text());
    // "iPhone3,1" becomes "iPhone3_1".
    std::ranges::replace(type, ',', '_');
    info.set("deviceType", type);
    // A "0" counts as no id, and the host's open id takes its place.
    if (info["deviceUUID"].plain() == "0")
        info.set("deviceUUID", s_host->openDeviceId());
    return info;
}

Capacity GetDeviceType()
{
    // Types that contain "iPhone3" are low; whatever else comes, even no answer, counts as medium.
    const bool old = GetDeviceInfo()["deviceType"].text().find("iPhone3") != std::string_view::npos;
    return old ? Capacity::DEVICE_CAPACITY_LOW : Capacity::DEVICE_CAPACITY_MEDIUM;
}

Bundle GetBoundleID()
{
    const Json bundle = ask("GetBoundleID");
    return {std::string(bundle["boundleID"].text()), std::string(bundle["channelName"].text())};
}

bool isContainsEmoji(const std::string& text)
{
    return ask("isContainsEmoji", Json::object({{"str", text}})).truth();
}

void AddNotification(const Notification& notification)
{
    ask("AddNotification",
        Json::object(
            {{"dt", notification.dt.count()}, {"cont", notification.cont}, {"bt_txt", notification.bt_txt}}));
}

void CancelAllNotifications()
{
    ask("CancelAllNotifications");
}

}
