/*
 * Registers two callbacks with Servers: one gives the address of the server inside the client, the
 * other the words for what keeps it from answering. The server is made at the first call for its
 * address, together with the store and, for a doubted clock, the question about the date. A failed
 * start leaves its words in m_trouble, and the next call tries again.
 */
#include "app/LocalServer.h"

#include "data/Texts.h"
#include "engine/UsualFolder.h"
#include "game/DateQuestion.h"
#include "game/TrialStore.h"
#include "network/Servers.h"
#include "server/Server.h"
#include "server/Unfit.h"

#include <cctype>
#include <cstdlib>

namespace {

std::string_view keyFor(Unfit::Why why)
{
    switch (why) {
    case Unfit::Why::Damaged:
        return "@LocalDamaged";
    case Unfit::Why::InUse:
        return "@LocalInUse";
    case Unfit::Why::Closed:
        return "@LocalClosed";
    case Unfit::Why::Slip:
        return "@LocalSlip";
    }
    return "@LocalBroken";
}

std::string wordsFor(const Unfit& unfit)
{
    // A place that begins with a digit is taken for a line number and gets its own wording;
    // another, such as open.fisching, is shown as it stands.
    const bool isLine = std::isdigit(uint8_t(unfit.place[0]));
    return common::getLanguageString(keyFor(unfit.why), unfit.file.filename().string(),
        Files::shownPlace(unfit.file.parent_path()),
        isLine ? common::getLanguageString("@LocalSlipLine", unfit.place) : unfit.place);
}

}

LocalServer::LocalServer(Clock clock)
    : m_clock(clock)
{
    if (const char* named = std::getenv("SHOUDENGLU_SERVER"))
        Servers::setAll(named);
    Servers::setLocal([this] { return address(); }, [this] { return trouble(); });
    Unfit::found = [this](const Unfit& unfit) {
        if (unfit.why == Unfit::Why::Damaged)  // Others may pass, and have to be looked for anew.
            tell(wordsFor(unfit));
    };
}

LocalServer::~LocalServer()
{
    // The callbacks hold this and must be gone before the members are. The server is stopped while
    // Unfit::found is still set, so damage met in closing still finds its handler.
    Servers::setLocal({});
    m_server.reset();
    Unfit::found = {};
}

// One that can't start counts as a server that doesn't answer: the player is told why, and may try again.
std::string LocalServer::address()
{
    if (m_server)
        return m_server->address();
    try {
        m_server = std::make_unique<Server>(Server::Place{
            .folder = Files::writableFolder() / "server", .doubtsClock = m_clock == Clock::Doubted});
        m_store = std::make_unique<TrialStore>([this](const std::string& order, std::chrono::seconds later) {
            return m_server->pay(order, later);
        });
        if (m_clock == Clock::Doubted)
            m_question = std::make_unique<DateQuestion>(
                [this] { return m_server->doubt(); }, [this] { m_server->noteTime(); });
        // Wipes the words of an earlier failed start, which would otherwise outlive their cause.
        tell({});
        return m_server->address();
    } catch (const Unfit& unfit) {
        logLine(unfit.what());
        tell(wordsFor(unfit));
    } catch (const std::exception& error) {
        reportError(error.what());
        tell(common::getLanguageString("@LocalBroken"));
    }
    // Nothing can be reached at port 0, so the request fails like one to a silent server, and
    // trouble() has the reason.
    return "http://127.0.0.1:0";
}

std::string LocalServer::trouble()
{
    const std::lock_guard lock(m_mutex);
    return m_trouble;
}

void LocalServer::tell(std::string words)
{
    const std::lock_guard lock(m_mutex);
    m_trouble = std::move(words);
}
