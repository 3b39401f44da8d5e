/*
 * Runs requests against a local server, a socket that hangs up, or a network that is only
 * pretended to be missing. The fixture is the player's Voice as well: it writes down what he is
 * told and keeps the alert's button for the test to press. ask() collects replies and counts
 * failures, and comes() waits until one of them is there. So a test can tell an empty reply from
 * no reply.
 */
#include "network/NetworkHelper.h"

#include "engine/StageTest.h"
#include "network/Voice.h"
#include "server/Server.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

class NetworkHelperTest : public StageTest, public Voice {
protected:
    // Takes the pretended network back, so that it doesn't reach into the next test.
    ~NetworkHelperTest() override { Http::pretend({}); }
    void tip(std::string_view key) override { told.emplace_back(key); }
    void alert(Alert alert) override
    {
        // Title and message are joined without a gap, which gives "@Hint@wangluoljyc" below.
        told.push_back(alert.title + alert.message);
        press = alert.pressed;
    }

    void ask(const std::string& url, NetworkHelper::Params params = {{"ac", "dwurl"}})
    {
        NetworkHelper::request(url, std::move(params), scene(),
            {[this](const Json& reply) { replies.push_back(reply); }, [this] { ended++; }},
            NetworkHelper::Method::GET);
    }

    std::vector<std::string> told;
    std::vector<Json> replies;
    std::function<void()> press;
    int ended = 0;
};

}

TEST_F(NetworkHelperTest, QuestionsTravelAsTheyWereAsked)
{
    Server server;
    server.answer("dwurl", 200, R"({"st":6})");
    ask(server.address(), {{"ac", "dwurl"}, {"channel", ""}, {"package", "a&b=小 c"}, {"buildFlag", 100}});
    ASSERT_TRUE(comes([&] { return !replies.empty(); }));
    EXPECT_EQ(replies[0]["st"].integer(), 6);
    // A query knows only texts, so the number 100 arrives as "100". The empty channel arrives too.
    EXPECT_EQ(server.last("dwurl"),
        Json::object({{"ac", "dwurl"}, {"buildFlag", "100"}, {"channel", ""}, {"package", "a&b=小 c"}}));
}

TEST_F(NetworkHelperTest, AnUnreadableAnswerIsAnEmptyReply)
{
    Server server;
    server.answer("dwurl", 200, "ok");
    ask(server.address());
    ASSERT_TRUE(comes([&] { return !replies.empty(); }));
    EXPECT_FALSE(replies[0]);
    EXPECT_EQ(ended, 0);
}

TEST_F(NetworkHelperTest, AnErrorStatusIsToldAndNotAskedAgain)
{
    Server server;
    server.answer("dwurl", 404, "");
    ask(server.address());
    ASSERT_TRUE(comes([&] { return ended > 0; }));
    EXPECT_EQ(told, std::vector<std::string>{"@Hint@wangluoljyc"});
    EXPECT_EQ(server.received("dwurl"), 1);
    EXPECT_TRUE(replies.empty());
}

TEST_F(NetworkHelperTest, SilenceIsToldAfterThreeTries)
{
    // Without a port of its own the socket gets a free one from bind(), and getsockname() finds
    // out which. It doesn't block, so accept() returns at once when nobody has come and the
    // condition can go on to look at ended.
    const int door = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(door, reinterpret_cast<sockaddr*>(&address), size);
    listen(door, 8);
    getsockname(door, reinterpret_cast<sockaddr*>(&address), &size);

    int tries = 0;
    ask("http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)));
    ASSERT_TRUE(comes([&] {
        if (const int guest = accept(door, nullptr, nullptr); guest >= 0) {
            tries++;
            // Hanging up without a word is the silence that is worth another try.
            close(guest);
        }
        return ended > 0;
    }));
    close(door);
    EXPECT_EQ(tries, 3);
    EXPECT_EQ(told, std::vector<std::string>{"@wangluoyc1"});
    EXPECT_TRUE(replies.empty());
}

TEST_F(NetworkHelperTest, WithoutANetworkThePlayerTriesAgainHimself)
{
    Server server;
    Http::pretend(Http::Network::None);
    ask(server.address());
    press();
    // The first came from ask(), the second from the press while the network was still missing.
    EXPECT_EQ(told, (std::vector<std::string>{"@wufalj", "@wufalj"}));
    Http::pretend(Http::Network::Free);
    press();
    ASSERT_TRUE(comes([&] { return !replies.empty(); }));
    // Still the same two: once the network is back, nothing more is told.
    EXPECT_EQ(told.size(), 2u);
}
