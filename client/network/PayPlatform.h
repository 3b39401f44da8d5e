// Asks the payment platform. Whatever happens, one of the two functions is called, unless the owner is gone.
//     PayPlatform::ask(address, queryOrder{order}, m_life, [this](const auto& reply) { ... },
//         [](const Failure& failure) { failure.tip(); });
// Each question is sent once. Whoever needs an answer and can do nothing without one has the player told what
// keeps it from coming; others ask in the background.
#pragma once

#include "network/NetworkHelper.h"
#include "network/RequestHelper.h"

namespace PayPlatform {

enum class Telling { Everything, Nothing };

// The address without a path. The message's fields stand in the query, in their order.
void start(const std::string& address, const Json& message, const Life& owner, Telling,
    std::function<void(const Json& reply)> answered, std::function<void(const Failure&)> failed);

template <class M, class Answered, class Failed>
void ask(const std::string& address, M message, const Life& owner, Answered answered, Failed failed,
    Telling telling = Telling::Nothing)
{
    const auto read = [answered, failed](const Json& reply) {
        Message::Fault fault;
        if (const auto result = Message::result<typename M::Reply>(reply, fault))
            return answered(*result);
        logLine(std::string(M::route) + ": " + fault.text());
        failed(Failure{.why = Failure::Lost});
    };
    start(address, Message::request(std::move(message)), owner, telling, read, failed);
}

}
