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
#include "server/MachineClock.h"
#include "server/ServerSettings.h"
#include "server/World.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <set>

class Server {
public:
    struct Place {
        // Holds the accounts and server.json. Empty: nothing outlives the server.
        std::filesystem::path folder;
        int port = 0;  // 0: any free one.
        Wire wire;
        // While its machine's clock is in doubt, nothing is worked out and each message is refused as
        // 登录已过期. Tests and tools move the clock as they like.
        bool doubtsClock = false;
    };
    Server();
    explicit Server(Place);
    ~Server();

    void start();  // On the same port as before.
    void stop();  // Requests under way get no answer.

    int port() const { return m_settings.port; }
    std::string address() const;  // "http://127.0.0.1:41234"

    void change(const std::function<void(ServerSettings&)>&);
    void roll(uint32_t seed);  // From now on chance falls as this seed lets it.

    // A player who is in the game, made when there is none of that name: what his client
    // would know.
    struct Player {
        std::string account;
        std::string secret;  // SessionId
        std::string serverKey;
        int idx = 1;
    };
    Player enter(const std::string& name, const std::function<void(Role&)>& change = {}, int idx = 1);
    void change(const Player&, const std::function<void(Role&)>&);

    // When something changed last, if the machine's clock is so far from it that it may stand wrong.
    std::optional<Clock::Moment> doubt();
    static std::optional<Clock::Moment> doubt(const std::filesystem::path& folder);  // Before it starts.
    void noteTime();  // As if something had changed now: the clock is right.

    // What a store says when somebody has paid for an order, or will have by then. Only whoever runs the
    // server can say it. False when there is no such order, or the clock is in doubt.
    bool pay(const std::string& order, std::chrono::seconds later = {});

    // These hold until the next one for the same message, and ask for no login.
    template <class M> void answer(typename M::Reply reply)
    {
        replace(M::route, Message::reply(std::move(reply)));
    }
    template <class M> void refuse(int code = 1310, std::string text = {})
    {
        replace(M::route, Message::refusal({code, std::move(text)}, typename M::Reply::Form()));
    }
    template <class M> void answerReally() { replace(M::route, Json()); }

    // The work is done, but its answer never arrives, or not before it is let go.
    template <class M> void lose(bool lost = true) { mark(m_lost, M::route, lost); }
    template <class M> void hold(bool held = true) { mark(m_held, M::route, held); }

    template <class M> int received() const { return received(M::route); }
    template <class M> std::optional<M> last() const
    {
        Message::Fault fault;
        return Message::read<M>(last(M::route), Message::Reading::Loose, fault);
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
    Listener::Answer answerMessage(const Json& message);
    Json work(const Json& message);
    void visit(int idx, const std::function<bool(World&)>& work);  // Which tells whether to keep what it did.
    void replace(std::string_view route, Json reply);
    void mark(std::set<std::string, std::less<>>&, std::string_view route, bool);

    const Place m_place;
    mutable std::mutex m_mutex;  // Guards all below but the listener.
    std::condition_variable m_letGo;
    bool m_stopping = false;
    ServerSettings m_settings;
    Database m_database;
    Dice m_dice;
    std::map<std::string, Seen, std::less<>> m_seen;
    std::map<std::string, Json, std::less<>> m_replies;
    std::map<std::string, Listener::Answer, std::less<>> m_services;
    std::set<std::string, std::less<>> m_lost, m_held;
    std::multiset<std::string> m_heldBack;  // Who waits until it is let go.
    std::unique_ptr<Listener> m_listener;
};
