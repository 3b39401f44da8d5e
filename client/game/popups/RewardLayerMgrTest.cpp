/*
 * Tries the way from request to popup with a type that belongs to the tests alone. It borrows the
 * sign-in's request and shows the day in a label. The tests cover a second call at different
 * moments, a refusal, a parent that goes away and a type nobody registered. The chat requests are
 * compared as the text that is sent.
 */
#include "game/popups/RewardLayerMgr.h"

#include "engine/Label.h"
#include "engine/Visitor.h"
#include "game/GameTest.h"

// A popup of the tests' own, which shows the sign-in's list.
constexpr auto s_test = RewardLayerMgrType(99);
// Has to stand before testLayer, whose constructor uses request<s_test>; a specialization may not
// follow its first use.
template <> auto RewardLayerMgr::request<s_test>(const Player&)
{
    return dailyLoginReward::getInfo();
}

namespace {

const RewardLayer<s_test> testLayer([](Game&, const dailyLoginReward::Days& days) {
    return std::make_unique<Label>("day " + std::to_string(days.today));
});

struct RewardLayerMgrTest : GameTest {
    void open(Node& parent, RewardLayerMgrType type = s_test)
    {
        RewardLayerMgr::createLayerByType(game, type, parent, 5, 113);
    }
    bool ends()
    {
        return comes([this] { return waiting == 0; });
    }
    Visitor player{stage};
};

}

TEST_F(RewardLayerMgrTest, APopupOpensWithItsListAndNoSecondOneMeanwhile)
{
    open(scene());
    // No popup is open yet, so this call isn't stopped at the start; only the check at the answer
    // keeps a second one away.
    open(scene());
    ASSERT_TRUE(comes([this] { return scene().child(113); }));
    ASSERT_TRUE(ends());
    EXPECT_TRUE(player.sees("day 1"));
    open(scene());
    // With the popup open, not even a request goes out.
    EXPECT_EQ(waiting, 0);
    scene().child(113)->remove();
    // Had both answers opened a popup, the other would now be found under the same tag.
    EXPECT_FALSE(scene().child(113)) << "two popups at once";
    open(scene());
    EXPECT_TRUE(comes([this] { return scene().child(113); }));
}

TEST_F(RewardLayerMgrTest, NothingOpensWithoutAListAPopupOrAPlaceForIt)
{
    // Code 0 means that the words are for developers: they go to the log and the player is told
    // nothing.
    server.refuse<dailyLoginReward::getInfo>(0, "for developers");
    open(scene());
    ASSERT_TRUE(ends());
    EXPECT_TRUE(told.empty());
    server.answerReally<dailyLoginReward::getInfo>();

    Node& closed = scene().add<Node>();
    open(closed);
    // The parent goes while its request is under way, so the answer has no place to open a popup
    // in.
    closed.remove();
    ASSERT_TRUE(ends());

    open(scene(), RewardLayerMgrType(98));
    EXPECT_EQ(waiting, 0);
    EXPECT_FALSE(scene().child(113));
}

TEST(RewardLayerRequest, ChatsAreAskedForByChannelAndSinceTheLastMessage)
{
    Player player;
    player.m_name = "阿苇";
    // Only the guild's channel gets a time; the world's request below shows the default,
    // 1000000000000.
    player.updateLastTime(CHAT_TYPE::guild, "1700000000000");
    const auto world = RewardLayerMgr::request<RewardLayerMgrType::chat>(player);
    const auto guild = RewardLayerMgr::request<RewardLayerMgrType::chatGuild>(player);
    EXPECT_EQ(Message::request(world).write(),
        R"({"type":"1","name":"阿苇","lasttime":"1000000000000","m":"chat","a":"list"})");
    EXPECT_EQ(Message::request(guild).write(),
        R"({"type":"3","name":"阿苇","lasttime":"1700000000000","m":"chat","a":"list"})");
}
