// The local server alone, for clients on this machine: serve [port] [folder]
#include "engine/Log.h"
#include "server/Server.h"

#include <csignal>
#include <cstdlib>

int main(int count, char** words)
{
    Server::Place place;
    place.port = count > 1 ? std::atoi(words[1]) : 8001;
    place.folder = count > 2 ? words[2] : "server-data";

    // Before any thread starts, so that none of them takes the signals.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    try {
        const Server server(place);
        logLine(
            "the local server listens on " + server.address() + ", accounts are in " + place.folder.string());
        int signal = 0;
        sigwait(&ends, &signal);
    } catch (const std::exception& error) {
        logLine(error.what());
        return 1;
    }
}
