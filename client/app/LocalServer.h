// Gives this run its servers: those that SHOUDENGLU_SERVER names ("http://host:port"), or a server inside the
// client for all that nobody runs. It starts when it is first needed, and brings a store to try.
#pragma once

#include <memory>

class Server;
class TrialStore;

class LocalServer {
public:
    LocalServer();
    ~LocalServer();

private:
    std::unique_ptr<Server> m_server;
    std::unique_ptr<TrialStore> m_store;
};
