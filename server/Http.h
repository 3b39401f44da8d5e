// The server's ear on the loopback address: one function answers every request, on a few threads at once.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

struct HttpRequest {
    std::string path;
    std::map<std::string, std::string> query;
    std::string body;
};

struct HttpAnswer {
    std::string body;
    int status = 200;
    bool lost = false;  // The connection breaks and nothing arrives.
};

class Http {
public:
    using Answer = std::function<HttpAnswer(const HttpRequest&)>;

    Http(int port, Answer);  // Port 0 takes any free one. Throws when the port is taken.
    ~Http();  // Waits for the requests that are being answered.

    int port() const;

private:
    struct Listener;
    std::unique_ptr<Listener> m_listener;
};
