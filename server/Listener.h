// The server's ear on the loopback address: one function answers every request, on a few threads at once.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

class Listener {
public:
    struct Request {
        std::string path;
        std::map<std::string, std::string> query;
        std::string body;
    };
    struct Answer {
        std::string body;
        int status = 200;
        bool lost = false;  // The connection breaks and nothing arrives.
    };
    using Work = std::function<Answer(const Request&)>;

    Listener(int port, Work);  // Port 0 takes any free one. Throws when the port is taken.
    ~Listener();  // Waits for the requests that are being answered.

    int port() const;

private:
    struct Ear;
    std::unique_ptr<Ear> m_ear;
};
