/*
 * Runs an HTTP server on the loopback address in a thread of its own and passes GET and POST
 * requests to one function. That function is called from up to four pool threads at once, so it
 * has to lock what it shares. The constructor returns when the server runs, and the destructor
 * stops it and waits for its thread.
 */
#include "server/Http.h"

#include <httplib.h>

#include <stdexcept>
#include <thread>

struct Http::Listener {
    httplib::Server server;
    std::thread thread;
    int port = 0;
};

Http::Http(int port, Answer answer)
    : m_listener(std::make_unique<Listener>())
{
    httplib::Server& server = m_listener->server;
    // The port is free again as soon as a server has stopped, but never shared by two.
    server.set_socket_options([](int socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    server.set_keep_alive_max_count(1);  // Or stopping would wait for clients that keep a connection.
    server.set_payload_max_length(4 << 20);
    server.new_task_queue = [] { return new httplib::ThreadPool(4); };

    const auto handle
        = [answer = std::move(answer)](const httplib::Request& request, httplib::Response& response) {
              HttpRequest asked {request.path, {}, request.body};
              // Of a name that comes twice the last value stays: ?a=1&a=2 gives a = 2.
              for (const auto& [name, value] : request.params)
                  asked.query.insert_or_assign(name, value);
              const HttpAnswer given = answer(asked);
              response.status = given.status;
              // One byte is promised and the provider fails, so the library breaks off instead of
              // finishing the answer.
              if (given.lost)
                  response.set_content_provider(1, "text/plain", [](size_t, size_t, auto&) { return false; });
              else
                  response.set_content(given.body, "application/octet-stream");
          };
    server.Get(".*", handle);
    server.Post(".*", handle);

    const char* here = "127.0.0.1";
    if (port == 0)
        port = server.bind_to_any_port(here);
    else if (!server.bind_to_port(here, port))
        port = -1;
    // Thrown before the thread starts, as destroying a thread that nobody joined would end the
    // program.
    if (port <= 0)
        throw std::runtime_error("the local server can't listen on its port");
    m_listener->port = port;
    m_listener->thread = std::thread([this] { m_listener->server.listen_after_bind(); });
    while (!server.is_running())
        std::this_thread::yield();  // A stop before it runs would be missed.
}

Http::~Http()
{
    m_listener->server.stop();
    m_listener->thread.join();
}

int Http::port() const
{
    return m_listener->port;
}
