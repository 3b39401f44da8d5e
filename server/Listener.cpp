#include "server/Listener.h"

#include <httplib.h>

#include <condition_variable>
#include <mutex>
#include <stdexcept>
#include <thread>

namespace {

constexpr size_t s_longest = 4 << 20;  // Bytes of a request.

// A thread for each connection, so that silent ones hold up nobody else.
class Threads final : public httplib::TaskQueue {
public:
    void enqueue(std::function<void()> work) override
    {
        {
            const std::lock_guard lock(m_mutex);
            m_running++;
        }
        const auto run = [this, work = std::move(work)] {
            work();
            const std::lock_guard lock(m_mutex);
            m_running--;
            m_ended.notify_all();
        };
        try {
            std::thread(run).detach();
        } catch (const std::system_error&) {  // There are no more.
            run();
        }
    }
    void shutdown() override
    {
        std::unique_lock lock(m_mutex);
        m_ended.wait(lock, [this] { return m_running == 0; });
    }

private:
    std::mutex m_mutex;
    std::condition_variable m_ended;
    int m_running = 0;
};

}

struct Listener::Ear {
    httplib::Server server;
    std::thread thread;
    int port = 0;
    int deaf = -1;  // A socket that only holds the port.
};

static int holdPort(int port)
{
    const int socket = ::socket(AF_INET, SOCK_STREAM, 0);
    const int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in here{};
    here.sin_family = AF_INET;
    here.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    here.sin_port = htons(uint16_t(port));
    ::bind(socket, reinterpret_cast<const sockaddr*>(&here), sizeof here);
    return socket;
}

Listener::Listener(int port, Work work)
    : m_ear(std::make_unique<Ear>())
{
    if (!work) {  // Nobody is heard, and no other program gets the port.
        m_ear->port = port;
        m_ear->deaf = holdPort(port);
        return;
    }
    httplib::Server& server = m_ear->server;
    // The port is free again as soon as a server has stopped, but never shared by two.
    const auto bound = std::make_shared<int>(-1);
    server.set_socket_options([bound](int socket) {
        *bound = socket;
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    server.set_keep_alive_max_count(1);  // Or stopping would wait for clients that keep a connection.
    server.set_payload_max_length(s_longest);
    server.new_task_queue = [] { return new Threads; };

    const auto answer = [work = std::move(work)](
                            const httplib::Request& request, std::string body, httplib::Response& response) {
        Request asked{request.path, {}, std::move(body)};
        for (const auto& [name, value] : request.params)
            asked.query.insert_or_assign(name, value);
        const Answer given = work(asked);
        response.status = given.status;
        if (given.lost)
            response.set_content_provider(1, "text/plain", [](size_t, size_t, auto&) { return false; });
        else
            response.set_content(given.body, "application/octet-stream");
    };
    server.Get(".*", [answer](const auto& request, auto& response) { answer(request, "", response); });
    server.Post(".*", [answer](const auto& request, auto& response, const auto& read) {
        std::string body;  // Read by hand, or it would be taken for the fields of a form.
        const bool whole = read([&body](const char* bytes, size_t size) {
            if (body.size() + size > s_longest)  // Its length needn't have been announced.
                return false;
            body.append(bytes, size);
            return true;
        });
        if (!whole) {
            response.status = 413;
            return;
        }
        answer(request, std::move(body), response);
    });

    const char* here = "127.0.0.1";
    if (port == 0)
        port = server.bind_to_any_port(here);
    else if (!server.bind_to_port(here, port))
        port = -1;
    if (port <= 0)
        throw std::runtime_error("the local server can't listen on its port");
    // The library's own queue holds 5: whoever came sixth at once would wait a second.
    constexpr int longestQueue = 128;
    ::listen(*bound, longestQueue);
    m_ear->port = port;
    m_ear->thread = std::thread([this] { m_ear->server.listen_after_bind(); });
    while (!server.is_running())
        std::this_thread::yield();  // A stop before it runs would be missed.
}

Listener::~Listener()
{
    if (m_ear->deaf >= 0)
        ::close(m_ear->deaf);
    if (!m_ear->thread.joinable())
        return;
    m_ear->server.stop();
    m_ear->thread.join();
}

int Listener::port() const
{
    return m_ear->port;
}
