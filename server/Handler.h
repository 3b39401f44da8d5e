// What answers an action of the login or game server: a function that gets the message and returns the reply;
// a constant beside it makes it known:
//
//     buyBatTimes::Reply buy(Role& role, const buyBatTimes& message) { ... }
//     const Handler handler(buy);
//
// The first parameter says who may ask: a Role has entered the game, a Visit is anybody.
#pragma once

#include "network/Message.h"
#include "server/World.h"

#include <functional>
#include <string_view>

// Ends the action; what it has changed is undone. The player reads the code's row in the error table.
[[noreturn]] void refuse(int code, std::string text = {});

namespace Error {
enum : int { BadMessage = -2, Busy = 1310, NotOpen = 2800001, LoginOver = 100011, WrongSecret = 101 };
}

class Handler {
public:
    enum class For { Everybody, Developers };

    template <class Who, class M>
    explicit Handler(typename M::Reply (*work)(Who&, const M&), For = For::Everybody);

    // The reply or a refusal. Throws only what is an error of the server itself.
    static Json answer(Visit&, const Json& message);
    static bool answers(std::string_view route) { return entries().contains(route); }

private:
    struct Entry {
        std::function<Json(Visit&, const Json& message)> answer;
        Json (*refusal)(const Refusal&);
        bool entered;
        For who;
    };
    static std::map<std::string, Entry, std::less<>>& entries();
    static void add(std::string_view route, Entry);
    [[noreturn]] static void unreadable(std::string_view route, const Message::Fault&);
};

template <class Who, class M> Handler::Handler(typename M::Reply (*work)(Who&, const M&), For who)
{
    constexpr bool entered = std::same_as<Who, Role>;
    const auto answer = [work](Visit& visit, const Json& json) {
        Message::Fault fault;
        const auto message = Message::read<M>(json, Message::Reading::Loose, fault);
        if (!message)
            unreadable(M::route, fault);
        if constexpr (entered)
            return Message::reply(work(visit.role(), *message));
        else
            return Message::reply(work(visit, *message));
    };
    const auto refusal
        = [](const Refusal& refusal) { return Message::refusal(refusal, typename M::Reply::Form()); };
    add(M::route, {answer, refusal, entered, who});
}
