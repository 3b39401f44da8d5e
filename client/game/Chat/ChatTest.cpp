/*
 * Plays the chat through its screens against a test server, with a second player who speaks on the
 * server's side. The fixture makes the two friends and enters the game; the tests then type, tap
 * and wait until something appears. They check both what can be read on the screen and how many
 * requests the server got. Several hold, lose or refuse the answer to a sent line, to try the
 * orders in which answer and news can arrive.
 */
#include "game/Chat/Chat.h"
#include "engine/Files.h"
#include "game/Friend/FriendModel.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/popups/RewardLayerMgr.h"
#include "network/Servers.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/chat/Talk.h"
#include "server/game/friend/Friends.h"

namespace {

struct ChatTest : PlayerTest {
    ChatTest()
    {
        Servers::setAll(server.address());  // Reports go to the statistics server.
        // The friend has to exist before the visitor's role is changed, because accept looks him
        // up by his account. The game is entered last, when the friendship is already there.
        friendly
            = server.enter("叶红绫", [](Role& role) { role.get<Profile>() = {.level = 20, .resId = 2}; });
        server.change(visitor, [this](Role& role) {
            role.get<Profile>().level = 20;
            accept(role, *role.world.findAccount(friendly.account));
            friendEntry = friendsOf(role).at(0);
        });
        enter();
    }
    // The addresses are set for the whole program, so they must be reset for the tests that
    // follow.
    ~ChatTest() override { Servers::setAll({}); }

    void openWorld()
    {
        RewardLayerMgr::createLayerByType(game, RewardLayerMgrType::chat, scene());
        ASSERT_TRUE(player.waitFor("@HomeWorld"));
        rest();
    }
    void type(std::string_view text)
    {
        player.pass(4s);  // Nobody is heard more often.
        tapNamed("chatBox");
        player.type(text);
    }
    // Until the box is empty again.
    void say(std::string_view text)
    {
        // The empty box shows its hint again, which is the sign that the line was taken. A line
        // that is refused would keep this waiting in vain.
        type(text);
        tap("@Send");
        EXPECT_TRUE(comes([&] { return player.sees("@Input"); }, 16ms)) << text;
    }
    // Acts on the server only, so the text can reach the screen only by way of the client's own
    // requests.
    void hears(std::string_view text, const std::function<void(Role& player, Role& friendly)>& act)
    {
        server.change(visitor, [&](Role& role) { act(role, *role.world.findAccount(friendly.account)); });
        EXPECT_TRUE(comes([&] { return player.sees(text); }, 100ms)) << text;
    }
    int shown(std::string_view text)
    {
        // Counts every text on the screen that contains the words, the one in the input box
        // included.
        return int(std::ranges::count_if(
            player.reads(), [&](const std::string& read) { return read.find(text) != read.npos; }));
    }

    // Larger values are higher on the screen. The text must be visible, as the result of find is
    // used unchecked.
    float heightOf(std::string_view text) { return player.find(text)->screenBounds().y; }

    Server::Player friendly;
    friend_::Entry friendEntry;
};

}

// Closing and opening again brings the talk from the device and from the server, and still each
// line may stand there only once.
TEST_F(ChatTest, FriendsHearEachOtherOnceAndFindItAgain)
{
    openChat(game, friendEntry);
    hears("桥头等你。", [](Role& role, Role& other) { sayTo(role, other, "桥头等你。"); });
    say("这就来。");
    hears("不急。", [](Role& role, Role& other) {
        // Looks at the friend's side of the talk, so the line has really arrived and wasn't only
        // drawn here.
        EXPECT_EQ(talkWith(other, role.id).back().text, "这就来。");
        sayTo(role, other, "不急。");
    });
    for (const char* line : {"桥头等你。", "这就来。", "不急。"})
        EXPECT_EQ(shown(line), 1) << line;

    tapNamed("tag_close");
    rest();
    openChat(game, friendEntry);
    rest();
    for (const char* line : {"桥头等你。", "这就来。", "不急。"})
        EXPECT_EQ(shown(line), 1) << line;
}

TEST_F(ChatTest, WhatMayNotBeSaidIsntHeard)
{
    // One entry with two phrases, parted by a line end. The first ends in a full stop, which as a
    // pattern would also match the x typed below.
    Files::writeFile(
        Files::writableFolder() / "chatPingbi.json", R"([{"id":1,"content":"去别处.\r\n暗号"}])");
    openWorld();
    say("有外挂吗");
    EXPECT_TRUE(player.waitFor("有**吗"));
    say("去别处x");  // Phrases are no patterns.
    // The line with the stars and the one with the x were both sent.
    EXPECT_EQ(server.received<chat::sendMsg>(), 2);
    say("对暗号");
    EXPECT_TRUE(comes([&] { return server.received("jfaddclient") == 1; }, 16ms));
    // The same phrase again: the counts below show that it is neither sent nor reported a second
    // time.
    say("对暗号");
    EXPECT_EQ(shown("对暗号"), 2);  // He thinks that he was heard.
    hears("谁在说话", [](Role&, Role& other) { sayToAll(other, "谁在说话"); });
    EXPECT_LT(heightOf("谁在说话"), heightOf("对暗号"));  // And what others say comes after it.
    EXPECT_EQ(server.received("jfaddclient"), 1);
    EXPECT_EQ(server.received<chat::sendMsg>(), 2);
    // A file that can't be read as a list watches nothing, so this line goes out as the third.
    Files::writeFile(Files::writableFolder() / "chatPingbi.json", "damaged");
    say("对暗号呢");
    EXPECT_EQ(server.received<chat::sendMsg>(), 3);
}

TEST_F(ChatTest, WhatWasTypedMeanwhileStaysAndARefusedLineToo)
{
    openWorld();
    // The refused line must stay in the box, from where it is sent again below without being typed
    // anew.
    server.refuse<chat::sendMsg>(1700003);
    type("有人吗");
    tap("@Send");
    EXPECT_TRUE(comes([&] { return !told.empty(); }, 16ms));
    EXPECT_EQ(shown("有人吗"), 1);  // In the box.
    server.answerReally<chat::sendMsg>();
    server.hold<chat::sendMsg>();
    player.pass(4s);
    tap("@Send");
    // The first line is still in the box while its answer is held, so the new words are added
    // behind it. When the answer comes, only the part that was sent may leave.
    type("我在桥头");
    server.hold<chat::sendMsg>(false);
    EXPECT_TRUE(comes([&] { return !player.sees("有人吗我在桥头"); }, 16ms));
    // Told back before the answer has come, the line waits for its turn among the others'.
    EXPECT_TRUE(comes([&] { return player.sees("有人吗"); }, 16ms));
    rest();
    // One of them now stands in the talk and the other is still kept, neither of them doubled.
    EXPECT_EQ(shown("有人吗"), 1);
    EXPECT_EQ(shown("我在桥头"), 1);
}

TEST_F(ChatTest, ALineWhoseAnswerWasLostIsSaidOnce)
{
    openWorld();
    server.lose<chat::sendMsg>();
    // Two orders: in the first round the answer is lost at once, in the second it is held until
    // the line has come back among the news. Either way the box must empty and the line appear
    // once.
    for (const bool isToldBackFirst : {false, true}) {
        const std::string line = isToldBackFirst ? "灯还亮着" : "有人吗";
        server.hold<chat::sendMsg>(isToldBackFirst);
        type(line);
        tap("@Send");
        if (isToldBackFirst)
            player.pass(12s, 100ms);  // News come every few seconds.
        server.hold<chat::sendMsg>(false);
        EXPECT_TRUE(comes([&] { return player.sees("@Input"); }, 16ms)) << line;
        rest();
        EXPECT_EQ(shown(line), 1);
    }
    // One request for each round, so a lost answer didn't lead to a second sending.
    EXPECT_EQ(server.received<chat::sendMsg>(), 2);
    server.lose<chat::sendMsg>(false);
    say("在的");
}

TEST_F(ChatTest, ALostLineLeavesTheBoxAlsoWhenItIsFoundOnTheWayBack)
{
    server.change(visitor, [](Role& role) { role.get<Profile>().guild = 1; });
    openWorld();
    server.lose<chat::sendMsg>();
    server.hold<chat::sendMsg>();
    type("有人吗");
    tap("@Send");
    tap("@GuildName");
    // The guild's talk is open by now, so the one place where the words can be read is the box.
    EXPECT_TRUE(comes([this] { return waiting == 0 && shown("有人吗") == 1; }, 16ms));
    server.hold<chat::sendMsg>(false);
    // The world's list now holds the line, which tells that it was heard after all; the box
    // empties and the line stands in the talk.
    tap("@HomeWorld");
    EXPECT_TRUE(player.waitFor("@Input"));
    EXPECT_EQ(shown("有人吗"), 1);
}

TEST_F(ChatTest, WhoIsBlockedIsHeardNoMoreAndWhatHeSaidIsGone)
{
    openWorld();
    hears("上门代写家书", [](Role&, Role& other) { sayToAll(other, "上门代写家书"); });
    game.get<FriendModel>().block(friendEntry.account);
    EXPECT_TRUE(comes([&] { return !player.sees("上门代写家书"); }, 100ms));
    // The blocked player speaks first and the visitor after him. Once the later line is visible,
    // the earlier one was left out and isn't merely late.
    hears("渡口清静了", [](Role& role, Role& other) {
        sayToAll(other, "真的很便宜");
        sayToAll(role, "渡口清静了");
    });
    EXPECT_FALSE(player.sees("真的很便宜"));
    EXPECT_FALSE(player.sees("上门代写家书"));
}

TEST_F(ChatTest, EachChannelKeepsToItself)
{
    openWorld();
    // The line to the world stays unanswered while the channels are changed.
    server.hold<chat::sendMsg>();
    type("世界听得见");
    tap("@Send");
    // Without a guild the switch fails, and the world's talk must remain.
    server.change(visitor, [](Role& role) { role.get<Profile>().guild = 0; });
    tap("@GuildName");
    EXPECT_TRUE(player.waitFor("请先加入帮派"));
    EXPECT_TRUE(player.sees("世界听得见"));
    server.change(visitor, [](Role& role) {
        role.get<Profile>().guild = 1;
        sayToGuild(role, "灯油我添过了");
    });
    tap("@GuildName");
    EXPECT_TRUE(player.waitFor("灯油我添过了"));
    server.hold<chat::sendMsg>(false);
    EXPECT_TRUE(comes([&] { return player.sees("@Input"); }, 16ms));  // Sent, if to another channel.
    // The answer arrived while the guild's talk was shown, where the line has no place.
    EXPECT_EQ(shown("世界听得见"), 0);
    tap("@HomeWorld");
    EXPECT_TRUE(player.waitFor("世界听得见"));
    rest();
    EXPECT_EQ(shown("世界听得见"), 1);
}

TEST_F(ChatTest, WhatWasReadIsNoNewsToHome)
{
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    openWorld();
    // With its list held, the open talk can't learn of the new line, so the count rises through
    // home's own request. Once the list comes, the talk is read and the count returns to 0.
    server.hold<chat::getList>();
    server.change(
        visitor, [this](Role& role) { sayToAll(*role.world.findAccount(friendly.account), "灯会见"); });
    EXPECT_TRUE(comes([this] { return game.player.m_chatNewNum == 1; }, 1s)) << "home asks each minute";
    server.hold<chat::getList>(false);
    EXPECT_TRUE(comes([this] { return game.player.m_chatNewNum == 0; }));
}

TEST_F(ChatTest, AnHourOfTalkKeepsItsLastLinesAndStaysWhereThePlayerReads)
{
    openWorld();
    for (int i = 0; i < 150; i++) {
        server.change(visitor, [i](Role& role) {
            sayToAll(*role.world.find(people(role)[3].id), "第" + std::to_string(i) + "句");
        });
        // Waits at every tenth line, so the talk grows in many small steps and not by one long
        // list.
        if (i % 10 == 9) {
            EXPECT_TRUE(comes([&] { return player.sees("第" + std::to_string(i) + "句"); }, 100ms));
        }
    }
    const int asked = server.received<chat::getList>();
    // Drags far enough to reach the oldest line that is kept.
    for (int i = 0; i < 30; i++)
        player.drag({320, 750}, {0, -500});
    player.pass(2s);
    // Of 150 lines the last hundred are 50 to 149, so 49 must be gone.
    EXPECT_TRUE(player.sees("第54句"));  // Others have said something, too.
    EXPECT_FALSE(player.sees("第49句"));
    server.change(visitor, [](Role& role) { sayToAll(*role.world.find(people(role)[3].id), "很晚了"); });
    // Waits for further requests, so that the new line had its chance to arrive before the view is
    // checked. The player reads far above the end, and the view must not move.
    EXPECT_TRUE(comes([&] { return server.received<chat::getList>() > asked + 1; }, 100ms));
    rest();
    EXPECT_FALSE(player.sees("很晚了"));
    EXPECT_TRUE(player.sees("第54句"));
    tapNamed("tag_close");
    rest();
    // A closed talk must stop asking: half a minute passes without another request.
    const int last = server.received<chat::getList>();
    player.pass(30s, 100ms);
    EXPECT_EQ(server.received<chat::getList>(), last);
}

TEST_F(ChatTest, HistoriesStayInTheirFolder)
{
    server.answer<chat::getList>({{{.name = "x", .msg = "听见了", .account = "p1", .t = 1700000000000}}});
    // Used in a path as it is, this account would lead two folders up. The count below looks only
    // into the folder itself, not into those beneath it.
    friendEntry.account = "../../聂无舟";
    openChat(game, friendEntry);
    EXPECT_TRUE(comes([&] { return player.sees("听见了"); }, 16ms));
    int histories = 0;
    for (const auto& file : std::filesystem::directory_iterator(Files::writableFolder()))
        histories += file.path().filename().string().find("_chatWith_") != std::string::npos;
    EXPECT_EQ(histories, 1);
}
