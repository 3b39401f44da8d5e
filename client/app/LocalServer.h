// Gives this run its servers: those that SHOUDENGLU_SERVER names ("http://host:port"), or a server inside the
// client for all that nobody runs. It starts when it is first needed, and brings a store to try.
#pragma once

#include <memory>
#include <mutex>
#include <string>

class DateQuestion;
class Server;
class TrialStore;

class LocalServer {
public:
    enum class Clock { Trusted, Doubted };  // Tools move it; a player's may stand wrong, and he is asked.
    explicit LocalServer(Clock = Clock::Trusted);
    ~LocalServer();

private:
    std::string address();
    std::string trouble();  // What keeps it from answering, for the player.
    void tell(std::string words);

    const Clock m_clock;
    std::unique_ptr<Server> m_server;
    std::unique_ptr<TrialStore> m_store;
    std::unique_ptr<DateQuestion> m_question;
    std::mutex m_mutex;  // Guards what the server tells while it works.
    std::string m_trouble;
};
