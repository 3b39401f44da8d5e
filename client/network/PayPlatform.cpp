/*
 * Turns a message into an HTTP POST whose fields stand in the address, and sorts what comes back
 * into answered, failed as Refused or failed as Lost. start packs everything into one shared,
 * constant Call, so that a pressed alert or a late answer can still use it after start has
 * returned.
 */
#include "network/PayPlatform.h"

#include "data/data_error_error.h"
#include "network/Servers.h"
#include "network/Wire.h"

namespace PayPlatform {

namespace {

struct Call {
    const Life& owner;
    Http::Request request;
    Telling telling;
    std::function<void(const Json&)> answered;
    std::function<void(const Failure&)> failed;
};

// "a" becomes the end of the path and "m" is dropped: {m, a: "x", id: 7} gives
// "/platform/pay/x?id=7".
std::string placeOf(const Json& message)
{
    NetworkHelper::Params params;
    for (const auto& [name, value] : message.members())
        if (name != "m" && name != "a")
            params.emplace_back(name, value);
    return "/platform/pay/" + message["a"].plain() + "?" + NetworkHelper::query(params);
}

Failure refusalOf(const Refusal& refusal)
{
    const auto* row = table<data_error_error>().find(refusal.code);
    return {Failure::Refused, refusal.code, row ? row->prompt : refusal.text};
}

void send(const std::shared_ptr<const Call>& call)
{
    const bool tells = call->telling == Telling::Everything;
    if (!Http::reachable(call->request.url) && !tells)
        return call->failed({.why = Failure::Unsent});
    // Neither function is called while this alert stands. Its button runs send again, which checks
    // the network anew.
    if (!Http::reachable(call->request.url))
        return Voice::get().alert(
            {"@wufalj", "", "@Confirm", call->owner.bind([call] { send(call); })});  // Once more.
    struct Answer {
        int status;
        std::optional<Json> reply;
    };
    const auto read = [](const Http::Answer& answer) {
        return Answer{answer.status, answer.ok() ? Wire().readReply(answer.body) : std::nullopt};
    };
    Http::send(call->request, call->owner, read, [call, tells](const Answer& answer) {
        if (answer.reply && *answer.reply) {
            const auto refusal = Message::refused(*answer.reply);
            return refusal ? call->failed(refusalOf(*refusal)) : call->answered(*answer.reply);
        }
        // A status of 500 gets the alert; 0, or a 200 whose body can't be read, ends in
        // tellSilence.
        if (tells && answer.status != 0 && answer.status != 200)
            Voice::get().alert({"@Hint", "@wangluoljyc", "@OK"});
        else if (tells)
            Servers::tellSilence("@wangluoyc");
        call->failed({.why = Failure::Lost});
    });
}

}

void start(const std::string& address, const Json& message, const Life& owner, Telling telling,
    std::function<void(const Json& reply)> answered, std::function<void(const Failure&)> failed)
{
    Http::Request request{.url = address + placeOf(message), .post = "", .timeout = std::chrono::seconds(10)};
    send(std::make_shared<const Call>(
        owner, std::move(request), telling, std::move(answered), std::move(failed)));
}

}
