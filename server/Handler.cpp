/*
 * Keeps a table of handlers by route, runs the one that a message asks for and turns refusals into
 * replies. Handler's constructor fills the table through add, and answer looks routes up in it. A
 * Refusal thrown while an action is checked or worked out becomes a reply here; other exceptions
 * go on to the caller.
 */
#include "server/Handler.h"

#include "engine/Log.h"
#include "engine/Unique.h"
#include "server/game/Online.h"

void refuse(int code, std::string text)
{
    throw Refusal{code, std::move(text)};
}

std::map<std::string, Handler::Entry, std::less<>>& Handler::entries()
{
    // Made at its first use: handlers are constants of different files, and C++ doesn't say which
    // file sets up its own first.
    static std::map<std::string, Entry, std::less<>> entries;
    return entries;
}

void Handler::add(std::string_view route, Entry entry)
{
    addUnique(entries(), route, std::move(entry), "handlers of");
}

void Handler::unreadable(std::string_view route, const Message::Fault& fault)
{
    logLine("server: " + std::string(route) + ": " + fault.text());
    refuse(Error::BadMessage);
}

Json Handler::answer(Visit& visit, const Json& message)
{
    const std::string route = Message::route(message);
    const auto found = entries().find(route);
    if (found == entries().end()) {
        logLine("server: nothing answers " + route);
        return Message::refusal({Error::NotOpen, "no action " + route});
    }
    const Entry& entry = found->second;
    try {
        if (entry.entered)
            stayOnline(visit.role());
        if (entry.who == For::Developers && !visit.isDeveloper())
            refuse(Error::NotOpen, "for developers only");
    } catch (const Refusal& refusal) {
        return Message::refusal(refusal);
    }
    try {
        return entry.answer(visit, message);
    } catch (const Refusal& refusal) {
        // An old session concerns no action in particular: the client hears of it in one form alone.
        return refusal.code == Error::LoginOver ? Message::refusal(refusal) : entry.refusal(refusal);
    }
}
