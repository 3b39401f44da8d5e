// The bytes in which messages travel between the client and the login and game servers.
#pragma once

#include "engine/Json.h"

#include <optional>
#include <string>
#include <string_view>

struct Wire {
    std::string key = "lamp-of-ferry";  // Shared by client and server.
    bool coded = true;  // Off: plain JSON both ways, to be read in a network trace.

    std::string writeRequest(const Json& message) const;
    std::optional<Json> readRequest(std::string_view body) const;

    std::string writeReply(const Json& reply) const;
    std::optional<Json> readReply(std::string_view body) const;  // An empty answer is an empty value.
};
