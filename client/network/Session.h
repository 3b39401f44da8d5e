// Who speaks to which game server: what every message carries.
#pragma once

#include <string>

struct Session {
    std::string m_uid;  // The account. Empty until somebody has logged in.
    std::string m_serverKey;  // Given by the game server when he enters.
    int m_serverID = 1;  // The server's idx.
    std::string SERVER_URL;  // Empty until a server is chosen.
};
