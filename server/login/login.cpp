/*
 * Lets players log in and tells them which servers there are and where they have roles. Desktop
 * and device logins go through open(), so an unknown account is made on the way; asking for the
 * lists again goes through check() and makes none.
 */
#include "network/messages/login.h"

#include "engine/Coding.h"
#include "server/Handler.h"
#include "server/login/Accounts.h"

namespace login {

namespace {

Message::Readable<GameServer> servers(const ServerSettings& settings)
{
    Message::Readable<GameServer> servers(settings.servers.begin(), settings.servers.end());
    for (GameServer& server : servers) {
        // Port 0 stands for this very server. Only the copy is filled in, and the settings stay as
        // they are.
        if (server.port == 0) {
            server.ip = "127.0.0.1";
            server.port = settings.port;
        }
    }
    return servers;
}

Lists lists(Visit& visit, std::string_view account)
{
    Lists lists{servers(visit.world.settings), {}};
    const auto roles = visit.database.run(
        "SELECT server, name FROM roles WHERE account = ? ORDER BY entered DESC", {account});
    // Roles are the outer loop, so the list keeps their order, the last entered first. A role on a
    // server that isn't listed is left out.
    for (const auto& role : roles)
        for (const GameServer& server : lists.servers)
            if (server.idx == role[0].integer())
                lists.serverList.push_back(
                    {server.idx, role[1].plain(), server.status, server.msg, server.debug});
    return lists;
}

LoggedIn onDesktop(Visit& visit, const login& message)
{
    open(visit, message.acc, message.SessionId);
    const std::string& name = message.loginName.empty() ? message.uac : message.loginName;
    return {lists(visit, message.acc), {.lac = name, .acc = message.acc}};
}

// The store would say whose token it is; here everybody with a token is somebody.
LoggedIn onDevice(Visit& visit, const loginQuelo& message)
{
    // The same token gives the same account each time, and serves as its secret too.
    const std::string account = "store_" + Coding::md5(message.token);
    open(visit, account, message.token);
    return {lists(visit, account), {.lac = account, .acc = account, .extend = {{"token", message.token}}}};
}

Lists listsAgain(Visit& visit, const list& message)
{
    check(visit, message.acc, message.SessionId);
    return lists(visit, message.acc);
}

const Handler desktop(onDesktop);
const Handler device(onDevice);
const Handler again(listsAgain);

}

}
