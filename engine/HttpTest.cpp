/*
 * Checks the web requests against a small server on this device, which picks its reply by the
 * start of the request. The fixture's ask() puts the server's address before a path, sends the
 * request on behalf of the scene and waits for the answer. Tests that watch threads, sleep or the
 * end of an owner call Http::send() themselves. The server's counters tell what the client did
 * with a connection, which no answer would show.
 */
#include "engine/Http.h"

#include "engine/StageTest.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <deque>
#include <thread>

namespace {

// Answers every request by its first line, each on a thread of its own.
class TinyServer {
public:
    TinyServer()
    {
        // The port is left at 0, so the system picks a free one; getsockname() then tells which,
        // and the address is built from it.
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(m_socket, reinterpret_cast<sockaddr*>(&address), size);
        listen(m_socket, 8);
        getsockname(m_socket, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        m_threads.emplace_back([this] {
            for (int client; (client = accept(m_socket, nullptr, nullptr)) >= 0;)
                m_threads.emplace_back([this, client] { answer(client); });
        });
    }
    ~TinyServer()
    {
        // The flag goes first, so that answers still waiting in /never and /work end. shutdown()
        // then wakes accept() with an error, and the accepting thread is joined before the others
        // because it is the one that adds to the list.
        m_over = true;
        shutdown(m_socket, SHUT_RDWR);
        m_threads.front().join();
        for (size_t i = 1; i < m_threads.size(); i++)
            m_threads[i].join();
        close(m_socket);
    }

    std::string url;
    std::atomic<int> hungUp = 0, worked = 0;

private:
    void answer(int client)
    {
        std::string request(4096, '\0');
        request.resize(size_t(std::max<ssize_t>(0, recv(client, request.data(), request.size(), 0))));
        const auto asks = [&](std::string_view line) { return request.starts_with(line); };
        if (asks("GET /never")) {
            char byte;
            // Without waiting, recv() gives -1 while nothing has come and 0 once the client has
            // hung up, so this goes on until then or until the server ends.
            while (!m_over && recv(client, &byte, 1, MSG_DONTWAIT) != 0)
                std::this_thread::sleep_for(5ms);
            hungUp++;
        } else if (asks("POST /moved")) {
            reply(client, "307 Temporary Redirect\r\nLocation: /work", "");
        } else if (asks("GET /there")) {
            reply(client, "302 Found\r\nLocation: /long", "");
        } else if (asks("GET /file")) {
            reply(client, "302 Found\r\nLocation: file:///etc/passwd", "");
        } else if (asks("GET /late")) {
            std::this_thread::sleep_for(100ms);
            reply(client, "200 OK", "late");
        } else if (asks("GET /long")) {
            reply(client, "200 OK", std::string(100'000, 'x'));
        } else if (asks("POST /echo")) {
            reply(client, "200 OK", request.substr(request.find("\r\n\r\n") + 4));
        } else if (asks("POST /work")) {
            // The connection stays open, but dies as soon as it is used again.
            worked++;
            const std::string_view done = "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\ndone";
            send(client, done.data(), done.size(), MSG_NOSIGNAL);
            char again = 0;
            while (!m_over && recv(client, &again, 1, MSG_DONTWAIT) < 0)
                std::this_thread::sleep_for(5ms);
            // The byte stays 0 when the client just hangs up. The first byte of another request on
            // this connection counts as work too, so a POST sent again after the connection died
            // would make the sum one too high.
            worked += again != 0;
        } else {
            reply(client, "404 Not Found", "nothing here");
        }
        close(client);
    }
    void reply(int client, const std::string& head, const std::string& body)
    {
        const std::string all = "HTTP/1.1 " + head
            + "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body;
        // The client may have hung up by now; without the flag that would raise SIGPIPE and end
        // the test program.
        send(client, all.data(), all.size(), MSG_NOSIGNAL);
    }

    int m_socket = socket(AF_INET, SOCK_STREAM, 0);
    std::atomic<bool> m_over = false;
    std::deque<std::thread> m_threads;
};

class HttpTest : public StageTest {
protected:
    Http::Answer ask(Http::Request request)
    {
        std::optional<Http::Answer> got;
        request.url = server.url + request.url;
        Http::send(std::move(request), scene().life(), [&](Http::Answer answer) { got = std::move(answer); });
        EXPECT_TRUE(comes([&] { return got.has_value(); }));
        return got.value_or(Http::Answer());
    }

    TinyServer server;
};

}

TEST_F(HttpTest, AnswersAndFailuresBothArrive)
{
    EXPECT_EQ(ask({.url = "/echo", .post = "a=1&b=2"}).body, "a=1&b=2");
    EXPECT_EQ(ask({.url = "/there"}).body.size(), 100'000u);
    EXPECT_EQ(ask({.url = "/missing"}).status, 404);

    // Each has to end without a status or a body, but with an error. The limit is one byte short
    // of what /long sends.
    const std::pair<Http::Request, const char*> failures[] = {
        {{.url = "/file"}, "a redirect may not open files"},
        {{.url = "/long", .limit = 99'999}, "too long"},
        {{.url = "/never", .timeout = 50ms}, "too slow"},
    };
    for (const auto& [request, why] : failures) {
        const Http::Answer answer = ask(request);
        EXPECT_EQ(answer.status, 0) << why;
        EXPECT_TRUE(answer.body.empty()) << why;
        EXPECT_FALSE(answer.error.empty()) << why;
    }
}

TEST_F(HttpTest, NothingIsPostedTwice)
{
    ask({.url = "/work", .post = "buy"});
    ask({.url = "/work", .post = "buy"});
    EXPECT_EQ(server.worked, 2);
    // Had the redirect been followed, /work would have counted a third time.
    EXPECT_EQ(ask({.url = "/moved", .post = "buy"}).status, 307);
    EXPECT_EQ(server.worked, 2);
}

TEST_F(HttpTest, AnswersAreReadOnAnotherThread)
{
    // A unique_ptr can't be copied, so this also shows that a result is moved all the way to the
    // stage.
    std::thread::id reader, teller;
    size_t shown = 0;
    Http::send(
        {.url = server.url + "/long"}, scene().life(),
        [&](Http::Answer answer) {
            reader = std::this_thread::get_id();
            return std::make_unique<size_t>(answer.body.size());
        },
        [&](std::unique_ptr<size_t> size) {
            teller = std::this_thread::get_id();
            shown = *size;
        });
    EXPECT_TRUE(comes([&] { return shown > 0; }));
    EXPECT_EQ(shown, 100'000u);
    EXPECT_EQ(teller, std::this_thread::get_id());
    EXPECT_NE(reader, teller);
}

TEST_F(HttpTest, WhatArrivesWhileTheDeviceSleepsIsInTime)
{
    std::optional<Http::Answer> got;
    Http::send({.url = server.url + "/late", .timeout = 1s}, scene().life(),
        [&](Http::Answer answer) { got = std::move(answer); });
    // /late answers after 100 ms, well within its second, but this read holds up the requests'
    // thread for 2.5 s. The deadline has passed when that thread gets to the answer, which still
    // has to count.
    Http::send(
        {.url = server.url + "/long"}, scene().life(),
        [](const Http::Answer&) {
            std::this_thread::sleep_for(2500ms);  // Requests stand still, as in sleep.
            return 0;
        },
        [](int) {});
    EXPECT_TRUE(comes([&] { return got.has_value(); }));
    EXPECT_EQ(got->body, "late");
}

TEST_F(HttpTest, ProgressEndsAtTheWholeSize)
{
    size_t last = 0;
    ask({.url = "/long", .progress = [&](size_t received, size_t total) {
             EXPECT_LE(received, total);
             last = received;
         }});
    EXPECT_EQ(last, 100'000u);
}

TEST_F(HttpTest, ARequestEndsWithItsOwner)
{
    Node& owner = scene().add<Node>();
    bool called = false;
    Http::send({.url = server.url + "/never", .timeout = 1h}, owner.life(),
        [&](const Http::Answer&) { called = true; });
    // The request has to reach the server before the owner goes, or there would be no connection
    // to hang up. With a timeout of an hour, only the removal can end it here.
    stage.frame(100ms);
    std::this_thread::sleep_for(50ms);
    owner.remove();
    EXPECT_TRUE(comes([&] { return server.hungUp == 1; }));
    pass(2);
    EXPECT_FALSE(called);
}

TEST_F(HttpTest, ThisDeviceIsReachableWithoutANetwork)
{
    EXPECT_TRUE(Http::reachable("http://127.0.0.1:8080/version.php"));
    Http::pretend(Http::Network::None);
    EXPECT_FALSE(Http::reachable(server.url));
    Http::pretend({});
}
