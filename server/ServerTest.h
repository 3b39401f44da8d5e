// For tests that play against the server as a client does, over HTTP.
#pragma once

#include "engine/Clock.h"
#include "engine/Date.h"
#include "network/messages/login.h"
#include "network/messages/usr.h"
#include "server/Server.h"

#include <gtest/gtest.h>

#include <unistd.h>

struct Fetched {
    long status = 0;  // 0: no answer.
    std::string body;
};

// With nothing passed as posted there is no body to send; post() below passes the message it has
// written.
Fetched fetch(const std::string& url, const std::string* posted = nullptr);

// Gives each test a fresh server in a folder of its own and a player to send messages as. The
// folder's name carries the process id, so test programs that run side by side don't meet in it.
// The clock is held at 22:13 of a fixed Tuesday, so results don't hang on when the tests run.
struct ServerTest : testing::Test {
    const std::filesystem::path folder
        = std::filesystem::temp_directory_path() / ("server" + std::to_string(getpid()));
    std::unique_ptr<Server> server;
    Server::Player player{"simulate__ferry", "a secret of this installation"};

    ServerTest()
    {
        // An earlier run with the same process id may have been cut short and left its files.
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        constexpr int s_tuesday = 19'675;
        Clock::hold(Clock::Moment::clock::from_time_t(Date::moment(s_tuesday, 22 * 60 + 13)));
        restart();
    }
    ~ServerTest() override
    {
        // The server goes before its folder does, since it works in there.
        server.reset();
        std::filesystem::remove_all(folder);
    }
    void restart()
    {
        // Without this the new server would be built while the old one still stood, both on the
        // same folder; make_unique runs before the assignment drops the old one.
        server.reset();
        server = std::make_unique<Server>(Server::Place{.folder = folder});
    }

    std::optional<Json> post(Json message)
    {
        // The player is read anew for each message, so a test changes who sends, and to which game
        // server, by changing the player between two calls.
        message.set("acc", player.account).set("serverKey", player.serverKey).set("idx", player.idx);
        const std::string body = Wire().writeRequest(message);
        const Fetched page = fetch(server->address() + "/", &body);
        return page.status == 200 ? Wire().readReply(page.body) : std::nullopt;
    }
    // A refusal or an unreadable reply fails the test without ending it: the caller goes on with a
    // default reply.
    template <class M> typename M::Reply ask(const M& message)
    {
        const Json reply = post(Message::request(message)).value_or(Json());
        EXPECT_FALSE(Message::refused(reply)) << reply.write();
        Message::Fault fault;
        auto result = Message::result<typename M::Reply>(reply, fault);
        EXPECT_TRUE(result) << fault.text();
        return result.value_or(typename M::Reply());
    }
    template <class M> int refusal(const M& message)
    {
        const auto refused = Message::refused(post(Message::request(message)).value_or(Json()));
        return refused ? refused->code : 0;
    }

    login::LoggedIn logIn() { return ask(login::login{.SessionId = player.secret, .acc = player.account}); }
    EnterReply enter()
    {
        EnterReply reply = ask(game::loginGame{.SessionId = player.secret, .uac = player.account});
        // Later messages carry this key through post(). Each entering makes a new one, and the one
        // before it is no longer accepted.
        player.serverKey = reply.serverKey;
        return reply;
    }
    // 0 when the role was made, otherwise the code of the refusal.
    int make(const std::string& name)
    {
        return refusal(
            game::register_{.SessionId = player.secret, .uac = player.account, .name = name, .rid = 2});
    }
};
