// What lies between this program's servers and their clients. Tests put a bad network there, which has a
// message done as often as it likes and may change the answer. Set before a server starts.
#pragma once

#include "engine/Json.h"
#include "server/Listener.h"

struct Network {
    using Between = std::function<Listener::Answer(
        const Json& message, const std::function<Listener::Answer()>& haveItDone)>;
    static inline Between between;
};
