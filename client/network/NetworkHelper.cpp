/*
 * Sends questions over HTTP and hands the outcome to one of two callbacks. request() packs owner,
 * callbacks and the finished HTTP request into a shared Call, which send() passes on from try to
 * try. Status 200 goes to the listener, silence leads to another try, and the rest is told to the
 * player before failed is called. Without a network the Call waits in an alert until the player
 * presses. Downloads bypass all this and go straight to Http::send().
 */
#include "network/NetworkHelper.h"

#include "constant/BuildSwitches.h"
#include "data/data_url.h"
#include "engine/Coding.h"
#include "engine/Node.h"
#include "network/Servers.h"
#include "network/Voice.h"

namespace NetworkHelper {

namespace {

constexpr int s_tries = 3;
// Worked out as an int before it is widened: 1 << 30 still fits, 1 << 31 would not.
constexpr size_t s_largestDownload = 1 << 30;

struct Call {
    // Only a reference, so it must not be used once the node is gone.
    const Life& owner;
    Answer answer;
    Http::Request request;
};

std::string body(const Params& params)
{
    const Json head = Json::object({{"name", "tv"}, {"build", "appstore"}, {"version", "100"}, {"pid", ""},
        {"did", ""}, {"DID", deviceId}, {"PID", ""}, {"ReqID", 1}});
    Json fields = Json::object();
    for (const auto& [name, value] : params)
        fields.set(name, value);
    return Json::object({{"Head", head}, {"Body", fields}}).write();
}

void send(const std::shared_ptr<const Call>&, int tried);

void offline(const std::shared_ptr<const Call>& call)
{
    // send() uses the owner, so a press that comes after its end must do nothing. Starting from 0
    // grants the full number of tries again.
    Voice::get().alert({"@wufalj", "", "@Confirm", [call, owner = call->owner.watch()] {
                            if (!owner.expired())
                                send(call, 0);
                        }});
}

void fail(const Call& call)
{
    if (call.answer.failed)
        call.answer.failed();
}

// tried counts the sendings already made. The callback holds 1, 2 and then 3, and at 3 silence is
// final.
void send(const std::shared_ptr<const Call>& call, int tried)
{
    if (!Http::reachable(call->request.url))
        return offline(call);

    struct Reply {
        int status;
        Json json;
    };
    // A body that is no JSON becomes an empty Json but keeps its status, so with 200 it still
    // reaches the listener.
    const auto read = [](const Http::Answer& answer) {
        return Reply{answer.status, answer.ok() ? Json::parse(answer.body).value_or(Json()) : Json()};
    };
    Http::send(call->request, call->owner, read, [call, tried = tried + 1](const Reply& reply) {
        if (reply.status == 200)
            return call->answer.listener(reply.json);
        if (reply.status == 0 && tried < s_tries)
            return send(call, tried);
        if (reply.status == 0)
            Servers::tellSilence("@wangluoyc1");
        else
            Voice::get().alert({"@Hint", "@wangluoljyc", "@OK"});
        fail(*call);
    });
}

}

std::string query(const Params& params)
{
    std::string query;
    // The "&" is left out only while the query is empty: ac=dwurl&channel=.
    for (const auto& [name, value] : params)
        query += (query.empty() ? "" : "&") + Coding::percentEncoded(name) + "="
            + Coding::percentEncoded(value.plain());
    return query;
}

void request(const std::string& url, Params params, const Node& owner, Answer answer, Method method)
{
    Http::Request request{.url = url, .timeout = std::chrono::seconds(10)};
    if (method == Method::GET)
        request.url += "?" + query(params);
    else
        request.post = body(params);
    send(std::make_shared<const Call>(owner.life(), std::move(answer), std::move(request)), 0);
}

void download(const std::string& url, const Node& owner,
    std::function<void(size_t received, size_t total)> progress, std::function<void(Http::Answer)> finished)
{
    if (Http::network() == Http::Network::Mobile)
        Voice::get().tip("@xiazaits");
    Http::send({.url = url,
                   .timeout = std::chrono::seconds(1200),
                   .limit = s_largestDownload,
                   .progress = std::move(progress)},
        owner.life(), std::move(finished));
}

std::string versionServer()
{
    const data_url& urls = settings<data_url>();
    return Servers::placeOf(VERSION_CHECK_DEBUG ? urls.DEV_VERSION_URL : urls.VERSION_URL);
}

std::string statisticsServer()
{
    const data_url& urls = settings<data_url>();
    return Servers::placeOf(VERSION_CHECK_DEBUG ? urls.DEV_BI_URL : urls.BI_URL);
}

}
