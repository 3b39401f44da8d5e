/*
 * Turns the shell's requests into calls of one Java class, and the store's answers into shell
 * events and notices. The calls go through ask(), which gives an empty Json when the host fails,
 * so that the callers fall back on defaults instead of catching errors. What the store reports
 * after init() goes to hear(), while a payment's outcome travels as a notice from postPayResult()
 * to the listener that addEventCallBack() has set.
 */
#include "sdk/SDKHelper.h"

#include "constant/NoticeKey.h"
#include "data/Texts.h"
#include "data/data_msg_push_msg_push.h"
#include "engine/Notices.h"
#include "engine/Stage.h"

namespace {

void postPayResult(const Json& result)
{
    constexpr std::array outcomes{
        "SDKMESDKCOM_PAY_SUCCESS", "SDKMESDKCOM_PAY_FAILED", "SDKMESDKCOM_PAY_CANCEL"};
    // The result is the place in the list. A negative one turns into a huge size_t, so the one
    // comparison drops -1 as well as 3, while 1 posts SDKMESDKCOM_PAY_FAILED.
    const size_t outcome = size_t(result.integer(-1));
    if (outcome < outcomes.size())
        Notices::post(NoticeKey::CommonUpdate_PAY_RESULT, outcomes[outcome]);
}

}

void SDKHelper::init()
{
    // The int in the signature has no counterpart in the arguments: it goes with the callback, as
    // in pause() and payForCoins().
    ask("initPlatform", "(I)V", {}, [this](const Json& event) { hear(std::string(event.text())); });
    initPushNotice();
}

void SDKHelper::initPushNotice()
{
    for (const data_msg_push_msg_push& row : table<data_msg_push_msg_push>())
        ask("addPushNotice", s_takesMap,
            Json::object({{"time", std::to_string(row.time)},
                {"title", row.title.empty() ? common::getLanguageString("@chijile") : row.title},
                {"msg", row.text}, {"id", std::to_string(row.id)}}));
}

void SDKHelper::pause(std::function<void()> callback)
{
    ask("pause", "(I)V", {}, [callback](const Json&) {
        if (callback)
            callback();
    });
}

Json SDKHelper::GetDeviceInfo()
{
    const Json info = ask("getDeviceInfo", s_map);
    return info ? info : Json::object();
}

Json SDKHelper::userInfo()
{
    Json user = ask("getUserinfo", s_map);
    if (user)
        user.set("platformID", getChannelID());
    return user;
}

void SDKHelper::submitExtData(const RoleFlags& flags)
{
    ask("submitExtData", s_takesMap, roleRecord(flags));
}

Json SDKHelper::payForCoins(const Json& payRequest)
{
    if (!isLogined()) {
        Login(0);
        return {};
    }
    // The values travel as texts: 6 becomes "6", while flags and nested objects are left out.
    Json texts = Json::object();
    for (const auto& [name, value] : payRequest.members())
        if (value.kind() == Json::Kind::Text || value.kind() == Json::Kind::Integer
            || value.kind() == Json::Kind::Real)
            texts.set(name, common::fill("#v1#", value));
    return ask("payForCoins", "(Ljava/util/HashMap;I)Ljava/util/HashMap;", texts, postPayResult);
}

void SDKHelper::addEventCallBack(const std::string& name, EventCallback callback)
{
    if (name != "payEvent")
        return;
    const Node& ears = Stage::get().overlay();  // The player may go elsewhere before the store answers.
    // Stops listening at the first outcome, so a later one isn't taken for this purchase.
    const auto once = [&ears, callback](const NoticeValue& outcome) {
        Notices::forget(&ears, NoticeKey::CommonUpdate_PAY_RESULT);
        callback(std::get<std::string>(outcome));
    };
    // Observing again with the same node and key replaces the earlier listener.
    Notices::observe(&ears, ears.life(), NoticeKey::CommonUpdate_PAY_RESULT, once);
}

Json SDKHelper::ask(const char* method, const char* signature, const Json& argument,
    std::function<void(const Json&)> callback)
{
    const Json arguments = argument ? Json::list({argument}) : Json::list();
    const NativeHost::Answer answer
        = m_host.call({"com/melvo/common/SDKCom", method, arguments, signature, std::move(callback)});
    return answer.ok ? answer.value : Json();
}
