#include "app/LocalServer.h"

#include "engine/Files.h"
#include "game/TrialStore.h"
#include "game/login/DateQuestion.h"
#include "network/Servers.h"
#include "server/Server.h"

#include <cstdlib>

LocalServer::LocalServer(Clock clock)
{
    if (const char* named = std::getenv("SHOUDENGLU_SERVER"))
        Servers::setAll(named);
    Servers::setLocal([this, clock] {
        // One that can't start counts as a server that doesn't answer: the player is told, and may try again.
        if (!m_server)
            guarded([this, clock] {
                m_server = std::make_unique<Server>(Server::Place{
                    .folder = Files::writableFolder() / "server", .doubtsClock = clock == Clock::Doubted});
                m_store = std::make_unique<TrialStore>(
                    [this](const std::string& order, std::chrono::seconds later) {
                        return m_server->pay(order, later);
                    });
                if (clock == Clock::Doubted)
                    m_question = std::make_unique<DateQuestion>(
                        [this] { return m_server->doubt(); }, [this] { m_server->noteTime(); });
            });
        return m_server ? m_server->address() : "http://127.0.0.1:0";
    });
}

LocalServer::~LocalServer()
{
    Servers::setLocal({});
}
