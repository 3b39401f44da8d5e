// Brings one message to a server and its reply back.
#pragma once

#include "network/Message.h"

#include <any>
#include <chrono>
#include <functional>
#include <string>

class Life;
struct Session;

namespace GameHTTPNetWork {

constexpr std::chrono::seconds patience{20};  // As long as the player's screen waits.

struct Outcome {
    enum class Kind {
        Answered,
        Refused,
        Unsent,
        Lost,  // Nobody knows whether the server has done it.
    };
    Kind kind = Kind::Lost;
    std::any result;  // What was read from an answer.
    Json reply;  // The whole of a refusal.
    std::string error;
};

// Called on another thread; gives nothing when the reply is faulty.
using Read = std::any (*)(const Json& reply, Message::Fault&);

// An empty address is the chosen game server's.
void SendRequest(Json message, const Session&, const std::string& address, const Life& owner, Read,
    std::function<void(const Outcome&)> then, std::chrono::seconds patience = GameHTTPNetWork::patience);

}
