// The local server: version, statistics, login and game server in one. It runs inside the client, alone as a
// program, or in a test, which may replace single answers:
//
//     server.answer<buyBatTimes>({.spend = 50, .gold = 49});
//     server.refuse<buyBatTimes>();
//     EXPECT_EQ(server.received<buyBatTimes>(), 1);
#pragma once

#include "network/Message.h"
#include "network/Wire.h"
#include "server/Listener.h"
#include "server/Settings.h"
#include "server/World.h"

#include <condition_variable>
#include <mutex>
#include <set>

class Server {
public:
    struct Place {
        std::filesystem::path
            folder;  // Holds the accounts and server.json. Empty: nothing outlives the server.
        int port = 0;  // 0: any free one.
        Wire wire;
    };
    Server();
    explicit Server(Place);
    ~Server();

    void start();  // On the same port as before.
    void stop();  // Requests under way get no answer.

    int port() const { return m_settings.port; }
    std::string address() const;  // "http://127.0.0.1:41234"

    void change(const std::function<void(Settings&)>&);

    // A player who is in the game, made when there is none of that name: what the client would know of
    // itself.
    struct Player {
        std::string account;
        std::string secret;  // SessionId
        std::string serverKey;
        int idx = 1;
    };
    Player enter(const std::string& name, const std::function<void(Role&)>& change = {}, int idx = 1);
    void change(const Player&, const std::function<void(Role&)>&);

    // These hold until the next one for the same message, and ask for no login.
    template <class Message> void answer(typename Message::Reply reply)
    {
        replace(Message::route, ::Message::reply(std::move(reply)));
    }
    template <class Message> void refuse(int code = 1310, std::string text = {})
    {
        replace(Message::route, ::Message::refusal({code, std::move(text)}, typename Message::Reply::Form()));
    }
    template <class Message> void answerReally() { replace(Message::route, Json()); }

    // The work is done, but its answer never arrives, or not before it is let go.
    template <class Message> void lose(bool lost = true) { mark(m_lost, Message::route, lost); }
    template <class Message> void hold(bool held = true) { mark(m_held, Message::route, held); }

    template <class Message> int received() const { return received(Message::route); }
    template <class Message> std::optional<Message> last() const
    {
        ::Message::Fault fault;
        return ::Message::read<Message>(last(Message::route), ::Message::Reading::Loose, fault);
    }

    // The version and statistics servers' services, by the name that "ac" gives.
    void answer(const std::string& service, int status, std::string body);
    int received(std::string_view messageOrService) const;
    Json last(std::string_view messageOrService) const;

private:
    struct Seen {
        int times = 0;
        Json last;
    };
    Listener::Answer answer(const Listener::Request&);
    Listener::Answer answerService(const std::string& service, const Listener::Request&);
    Listener::Answer answerMessage(const Listener::Request&);
    Json work(const Json& message);
    void replace(std::string_view route, Json reply);
    void mark(std::set<std::string, std::less<>>&, std::string_view route, bool);

    const Place m_place;
    mutable std::mutex m_mutex;  // Guards all below but the listener.
    std::condition_variable m_letGo;
    bool m_stopping = false;
    Settings m_settings;
    Database m_database;
    std::map<std::string, Seen, std::less<>> m_seen;
    std::map<std::string, Json, std::less<>> m_replies;
    std::map<std::string, Listener::Answer, std::less<>> m_services;
    std::set<std::string, std::less<>> m_lost, m_held;
    std::unique_ptr<Listener> m_listener;
};
