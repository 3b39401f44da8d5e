// Web requests that never hold up a frame: they run on a thread of their own, several at once, and their
// answers come in turn with the stage's other events. When the owner ends, the request is dropped and nobody
// is called.
//     Http::send({.url = url, .timeout = 10s}, life(), [this](Http::Answer answer) { show(answer); });
// A large answer is read before it gets to the stage:
//     Http::send({.url = url}, life(), [](Http::Answer answer) { return Json::parse(answer.body); },
//         [this](std::optional<Json> reply) { show(reply); });
#pragma once

#include "engine/Signal.h"

#include <atomic>
#include <chrono>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace Http {

struct Request {
    std::string url;  // http or https. Redirects are followed, but not to anything else, and never by a POST.
    std::optional<std::string> post = {};  // The body of a POST; without one it's a GET.
    std::chrono::milliseconds timeout = std::chrono::seconds(30);  // For all of it.
    std::chrono::seconds silence{30};  // So long without any data, and it is given up.
    size_t limit = 32 << 20;  // Bytes of the answer; a longer one counts as none.
    std::function<void(size_t received, size_t total)> progress = {};  // The total is 0 while it isn't known.
};

struct Answer {
    int status = 0;  // 0: no answer came, and the error says why.
    std::string body;
    std::string error;
    bool sent = false;  // The server may have read the request, whether or not it answered.

    bool ok() const { return status == 200; }
};

using Finish = std::function<std::function<void()>(
    Answer)>;  // Called on the requests' thread, its result on the stage's.
void start(Request, const Life& owner, Finish);

template <class Read, class Then> void send(Request request, const Life& owner, Read read, Then then)
{
    start(std::move(request), owner, [read, then](Answer answer) {
        auto result = std::make_shared<decltype(read(std::move(answer)))>(read(std::move(answer)));
        return [result, then] { then(std::move(*result)); };
    });
}

template <class Then> void send(Request request, const Life& owner, Then then)
{
    send(
        std::move(request), owner, [](Answer answer) { return answer; }, std::move(then));
}

// How many requests the stage hasn't heard the end of, and how many of them a test's server holds back.
inline std::atomic<int> underWay = 0, heldBack = 0;
inline bool isAwaited()
{
    return underWay > heldBack;
}

enum class Network { None, Mobile, Free };  // Free: Wi-Fi or a cable, where large downloads cost nothing.
Network network();
bool reachable(std::string_view url);  // This device itself always is.
void pretend(std::optional<Network>);  // For tests; None then cuts this device off from itself too.

}
