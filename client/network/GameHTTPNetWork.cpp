/*
 * Sends a JSON message by HTTP and sorts whatever comes of it into one Outcome. SendRequest()
 * completes the message, chooses the URL and packs all that a try needs into an Exchange. post()
 * sends it and has outcome() judge the answer before the caller's function gets the result. The
 * sorting matters most for failures: Unsent is kept for what can't have reached the server, and
 * only that is tried again.
 */
#include "network/GameHTTPNetWork.h"

#include "constant/version.h"
#include "engine/Clock.h"
#include "engine/Device.h"
#include "engine/Http.h"
#include "engine/Log.h"
#include "engine/Settings.h"
#include "engine/Stage.h"
#include "network/Session.h"
#include "network/Wire.h"

namespace GameHTTPNetWork {

namespace {

struct Exchange {
    // All tries share one Exchange, so began marks the start of the first and is not set anew by a
    // repeat.
    Http::Request request;
    const Life& owner;
    Read read;
    std::function<void(const Outcome&)> then;
    double began = Clock::steady();
};

bool isDesktop()
{
    return Device::platform() != "android" && Device::platform() != "ios";
}

// The account that a tester has set for this machine.
void setTestAccount(Json& message)
{
    const std::string account = Settings::text("accid");
    // An account of 7 gives uac 7 and acc simulate__7. An empty one, or one with an underscore,
    // leaves the message as it is.
    if (!account.empty() && account.find('_') == account.npos)
        message.set("uac", account).set("acc", "simulate__" + account);
}

std::string target(const Session& session, const std::string& address)
{
    const std::string ip = isDesktop() ? Settings::text("ip") : "";
    // The address from the settings goes before both the given one and the session's, but only on
    // a desktop.
    if (!ip.empty())
        return "http://" + ip;
    return address.empty() ? session.SERVER_URL : address;
}

Outcome outcome(const Http::Answer& answer, Read read)
{
    // Status 0 with nothing sent is Unsent. Status 500, or status 0 after sending, is Lost, since
    // the server may have acted.
    if (answer.status != 200)
        return {.kind = answer.status || answer.sent ? Outcome::Kind::Lost : Outcome::Kind::Unsent,
            .error = answer.status ? "status " + std::to_string(answer.status) : answer.error};
    const auto reply = Wire().readReply(answer.body);
    if (!reply || !*reply)
        return {.kind = Outcome::Kind::Lost, .error = "the reply is no JSON object"};
    if (Message::refused(*reply))
        return {.kind = Outcome::Kind::Refused, .reply = *reply};
    Message::Fault fault;
    std::any result = read(*reply, fault);
    // A reply that can't be read is Lost and not Refused, because the action may well have been
    // done.
    if (!result.has_value())
        return {.kind = Outcome::Kind::Lost, .error = fault.text()};
    return {.kind = Outcome::Kind::Answered, .result = std::move(result)};
}

void post(const std::shared_ptr<const Exchange>& exchange, int tries)
{
    Http::send(
        exchange->request, exchange->owner,
        [read = exchange->read](const Http::Answer& answer) { return outcome(answer, read); },
        [exchange, tries](const Outcome& outcome) {
            // Only what can't have reached the server, and not after a long wait for a dead network.
            const bool early = Clock::steady() - exchange->began < 1;
            if (outcome.kind == Outcome::Kind::Unsent && tries > 1 && early)
                return post(exchange, tries - 1);
            exchange->then(outcome);
        });
}

}

void SendRequest(Json message, const Session& session, const std::string& address, const Life& owner,
    Read read, std::function<void(const Outcome&)> then, std::chrono::seconds patience)
{
    if (isDesktop())
        setTestAccount(message);
    message.set("idx", session.m_serverID).set("v", getlocalversion());
    const std::string url = target(session, address);
    if (url.empty() || !Http::reachable(url)) {
        // The owner may be gone by the time this runs, so its life is watched and the callback is
        // dropped if it has ended.
        Stage::post([then = std::move(then), life = owner.watch()] {
            if (!life.expired())
                then({.kind = Outcome::Kind::Unsent, .error = "no network"});
        });
        return;
    }
    const std::string name = Message::route(message);
    // Where a test holds the clock, no time passes for the player meanwhile, however busy the machine is.
    if (Clock::held())
        patience = std::chrono::minutes(5);
    Http::Request request{
        .url = url, .post = Wire().writeRequest(message), .timeout = patience, .silence = patience};
    // The 2 counts all tries, so a message is repeated once at most.
    post(std::make_shared<const Exchange>(std::move(request), owner, read,
             [name, then = std::move(then)](const Outcome& outcome) {
                 if (!outcome.error.empty())
                     logLine(name + ": " + outcome.error);
                 then(outcome);
             }),
        2);
}

}
