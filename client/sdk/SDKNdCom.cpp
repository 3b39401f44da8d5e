/*
 * Passes the shell's requests to one class of the iPhone's host, in two ways: ask() needs an
 * answer and throws without one, tell() ignores how the call went. Events come back through the
 * single handler that init() registers, and dispatch() gives each to all callbacks, whatever name
 * they were added under.
 */
#include "sdk/SDKNdCom.h"

#include "data/data_channelid.h"
#include "sdk/GameDevice.h"
#include "sdk/SDKTkData.h"

#include <stdexcept>

void SDKNdCom::init()
{
    tell("initSdk");
    // Callbacks from before are lost here, so others have to be added after init().
    m_callbacks.clear();
    // The handler comes before initPlatform, so that the store's report of being ready finds a
    // listener.
    tell("registerScriptHandler", {}, [this](const Json& event) { dispatch(std::string(event.text())); });
    addEventCallBack("initEvent", [this](const std::string& event) { hear(event); });
    if (!m_inited)
        tell("initPlatform");
}

std::string SDKNdCom::GetBoundleID()
{
    return GameDevice::GetBoundleID().boundleID;
}

std::string SDKNdCom::GetChannelName()
{
    return GameDevice::GetBoundleID().channelName;
}

Json SDKNdCom::GetDeviceInfo()
{
    return GameDevice::GetDeviceInfo();
}

Json SDKNdCom::userInfo()
{
    if (!isLogined())
        return {};
    Json user = ask("getUserinfo");
    user.set("platformID", getChannelID());
    return user;
}

void SDKNdCom::submitExtData(const RoleFlags& flags)
{
    Json record = roleRecord(flags);
    // Goes to this store only: Android's record is sent without it.
    record.set("isPaySuc", flags.isPaySuc);
    ask("submitExtData", record);
}

void SDKNdCom::openAdvertisement()
{
    const auto& channels = settings<data_channelid>().CHANNELID;
    const std::string channel = getRZChannelID();
    if (channel == channels.IOS_APP_HANS || channel == channels.IOS_BR_APP_HANS)
        ask("openAdvertisement");
}

Json SDKNdCom::payForCoins(const Json& payRequest)
{
    if (!isLogined()) {
        Login(0);
        return {};
    }
    // Counted before the store is asked, so a payment that the host refuses with an exception is
    // counted too.
    SDKTKData::onCustEvent(6);
    return ask("payForCoins", payRequest);
}

void SDKNdCom::addEventCallBack(const std::string& name, EventCallback callback)
{
    m_callbacks.insert_or_assign(name, std::move(callback));
}

Json SDKNdCom::ask(const char* method, const Json& arguments)
{
    const NativeHost::Answer answer = m_host.call({"SDKMeSdkCom", method, arguments});
    if (!answer.ok)
        throw std::runtime_error("SDKNdCom." + std::string(method)
            + "() - call API failure, error code: " + std::to_string(answer.error));
    return answer.value;
}

void SDKNdCom::tell(const char* method, const Json& arguments, std::function<void(const Json&)> callback)
{
    m_host.call({"SDKMeSdkCom", method, arguments, "", std::move(callback)});
}

void SDKNdCom::dispatch(const std::string& event)
{
    const auto told = m_callbacks;  // They may come and go meanwhile.
    for (const auto& [name, callback] : told)
        callback(event);
}
