// What home asks for every minute. Each feature fills in its own:
//
//     const News boss([](Role& role, chat::Unread& news) { news.events.bossState = isAwake(role.world); });
#pragma once

#include "network/messages/chat.h"
#include "server/World.h"

class News {
public:
    using Fill = void (*)(Role&, chat::Unread&);
    explicit News(Fill);

    static chat::Unread of(Role&);
};
