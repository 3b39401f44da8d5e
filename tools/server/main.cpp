// The local server alone, for clients on this machine: serve [port] [folder] [date-is-right]
#include "engine/Clock.h"
#include "engine/Date.h"
#include "engine/Log.h"
#include "server/Server.h"

#include <charconv>
#include <csignal>
#include <string_view>

#include <unistd.h>

namespace {

constexpr const char* s_dateIsRight = "date-is-right";
constexpr unsigned s_hour = 60 * 60;

std::string written(Clock::Moment moment)
{
    return Date::written(Clock::Moment::clock::to_time_t(moment), "%Y-%m-%d %H:%M");
}

bool isPort(std::string_view word, int& port)
{
    const auto [end, fault] = std::from_chars(word.data(), word.data() + word.size(), port);
    return fault == std::errc() && end == word.data() + word.size() && port >= 0 && port < 65536;
}

}

int main(int count, char** all)
{
    std::vector<std::string> words(all + 1, all + count);
    const bool dateIsRight = std::erase(words, s_dateIsRight) > 0;
    Server::Place place;
    place.port = 8001;
    if (!words.empty() && !isPort(words[0], place.port)) {
        logLine(words[0] + " is no port: it has to be a number below 65536");
        return 2;
    }
    place.folder = words.size() > 1 ? words[1] : "server-data";

    // Before any thread starts, so that none of them takes the signals.
    sigset_t ends;
    sigemptyset(&ends);
    sigaddset(&ends, SIGINT);
    sigaddset(&ends, SIGTERM);
    sigaddset(&ends, SIGALRM);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    try {
        const auto changed = dateIsRight ? std::nullopt : Server::doubt(place.folder);
        if (changed) {
            logLine("The clock shows " + written(Clock::now()) + ", but the server last worked here at "
                + written(*changed)
                + ".\nA wrong date takes what players own for some days. Put the clock right, or, if it is "
                  "right, start the server with the word "
                + s_dateIsRight + ".");
            return 1;
        }
        Server server(place);
        server.noteTime();
        logLine(
            "the local server listens on " + server.address() + ", accounts are in " + place.folder.string());
        const auto note = [&server] {
            if (!server.doubt())  // A clock that has jumped meanwhile would count as right.
                server.noteTime();
        };
        // Three weeks without visitors are no wrong clock, even if the machine fails after them.
        int signal = 0;
        for (alarm(s_hour); sigwait(&ends, &signal) == 0 && signal == SIGALRM; alarm(s_hour))
            guarded(note);
        note();
    } catch (const std::exception& error) {
        logLine(error.what());
        return 1;
    }
}
