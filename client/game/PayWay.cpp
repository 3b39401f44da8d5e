/*
 * Asks the version server for the way of paying and keeps it in CurrentPayWay before the caller
 * hears true. When the request fails the caller hears false, and CurrentPayWay stays as it was.
 */
#include "game/PayWay.h"

#include "constant/BuildSwitches.h"
#include "constant/version.h"
#include "data/data_channelid.h"
#include "network/NetworkHelper.h"
#include "sdk/CSDKShell.h"
#include "utility/TipLabel.h"

static void initPayWay(const Json& reply)
{
    CurrentPayWay = reply["rechargemode"].text();
    if (TargetPlatForm == settings<data_channelid>().PLATFORMS.VN && !VERSION_CHECK_DEBUG && SHEN_BUILD)
        CurrentPayWay = "appstore_nv";
    // An empty way only shows a tip; the caller still hears that it was answered.
    if (CurrentPayWay.empty())
        show_tip_label("@wangluoyc1");
}

void askPayWay(const Node& owner, std::function<void(bool answered)> then)
{
    NetworkHelper::request(NetworkHelper::versionServer(),
        {{"ac", "dwrechargemode"}, {"package", CSDKShell::get().GetBoundleID()}, {"packetTag", PacketTag}},
        owner,
        {[then](const Json& reply) {
             initPayWay(reply);
             then(true);
         },
            [then] { then(false); }},
        NetworkHelper::Method::GET);
}
