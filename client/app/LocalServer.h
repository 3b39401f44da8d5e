// Gives this run its servers: those that SHOUDENGLU_SERVER names ("http://host:port"), or a server inside the
// client for all that nobody runs. It starts when it is first needed, and brings a store to try.
#pragma once

#include <memory>

class DateQuestion;
class Server;
class TrialStore;

class LocalServer {
public:
    enum class Clock { Trusted, Doubted };  // Tools move it; a player's may stand wrong, and he is asked.
    explicit LocalServer(Clock = Clock::Trusted);
    ~LocalServer();

private:
    std::unique_ptr<Server> m_server;
    std::unique_ptr<TrialStore> m_store;
    std::unique_ptr<DateQuestion> m_question;
};
