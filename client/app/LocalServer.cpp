#include "app/LocalServer.h"

#include "engine/Files.h"
#include "network/Servers.h"
#include "server/Server.h"

#include <cstdlib>

LocalServer::LocalServer()
{
    if (const char* named = std::getenv("SHOUDENGLU_SERVER"))
        Servers::setAll(named);
    Servers::setLocal([this] {
        if (!m_server)
            m_server = std::make_unique<Server>(Server::Place{.folder = Files::writableFolder() / "server"});
        return m_server->address();
    });
}

LocalServer::~LocalServer()
{
    Servers::setLocal({});
}
