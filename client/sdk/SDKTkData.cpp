/*
 * Sends game events to the analytics class of the host, or drops them quietly. The application's
 * id doubles as the switch: bind() clears it, onStart() sets it if channel and edition fit, and
 * tell() does nothing while it is empty. So bind() and the choice of the shell have to come before
 * onStart(), and events before that are lost.
 */
#include "sdk/SDKTkData.h"

#include "constant/version.h"
#include "data/data_channelid.h"
#include "engine/Settings.h"
#include "sdk/CSDKShell.h"
#include "sdk/NativeHost.h"

namespace SDKTKData {

namespace {

NativeHost* s_host = nullptr;
std::string s_applicationId;  // Empty while nothing is sent.

Json tell(const std::string& method, const Json& arguments = {})
{
    // The id is set only when there is a host, so testing it first keeps a null host from being
    // used.
    return s_applicationId.empty() ? Json() : s_host->call({"KxAnalytics", method, arguments}).value;
}

}

void bind(NativeHost* host)
{
    s_host = host;
    s_applicationId.clear();
}

void onStart()
{
    const data_channelid& codes = settings<data_channelid>();
    if (!s_host || CSDKShell::get().getRZChannelID() != codes.CHANNELID.IOS_APP_HANS
        || TargetPlatForm == codes.PLATFORMS.TW || TargetPlatForm == codes.PLATFORMS.VN)
        return;
    // Has to come before the two calls below, since it is what lets tell() pass them on.
    s_applicationId = Settings::text("analytics_application", std::string(32, '0'));
    tell("setVerboseLogDisabled");
    tell("initWithDictionary", Json::object({{"appID", s_applicationId}, {"channelId", "AppStore"}}));
}

void onRegister(const std::string& account)
{
    tell("onRegister", Json::object({{"account", account}}));
}

void onCreateRole(const std::string& name)
{
    tell("onCreateRole", Json::object({{"name", name}}));
}

void onLogin(const std::string& account)
{
    tell("onLogin", Json::object({{"account", account}}));
}

void onPlaceOrder(const Json& order)
{
    Json known = Json::object();
    // Picks out these four, so that other fields of the order, such as a price, stay behind.
    for (const char* name : {"orderId", "total", "currencyType", "account"})
        known.set(name, order[name]);
    tell("onPlaceOrder", known);
}

void onPay(const Json& order)
{
    tell("onPay", order);
}

void onOrderPaySucc(const Json& order)
{
    tell("onOrderPaySucc", order);
}

void onCustEvent(int number)
{
    tell("onCustEvent" + std::to_string(number));
}

std::string getDeviceId()
{
    return tell("getDeviceId").plain();
}

std::string getTkID()
{
    return s_applicationId;
}

}
