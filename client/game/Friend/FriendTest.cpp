/*
 * Plays the friends screen against a server with two players: the visitor, whom the fixture's
 * client plays, and a friend who gets a client of her own where a test needs one. Tests prepare
 * both roles on the server with change or become, tap through the screen, and then compare what is
 * shown, what the model holds and what the server keeps. What changes on the server while the
 * screen is open reaches it by polls, so such checks wait with comes or waitFor. A friendship
 * needed from the start is made by befriend before open, so that the first lists have it.
 */
#include "game/Friend/FriendModel.h"
#include "game/GameModel.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "network/messages/chat.h"
#include "network/messages/usr.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/chat/Talk.h"
#include "server/game/friend/Friends.h"
#include "server/game/owned/Team.h"

namespace {

struct FriendTest : PlayerTest {
    FriendTest()
    {
        friendly = server.enter("叶红绫", [](Role& role) { train(role, 20); });
        server.change(visitor, [](Role& role) {
            train(role, 20);
            people(role);  // Makes the others, which takes a busy machine longer than clients wait.
        });
        enter();
    }
    // As the server sees them both.
    void change(const std::function<void(Role& role, Role& other)>& act)
    {
        // Her role is looked up by account at each call, so she must have entered before; the
        // constructor sees to that.
        server.change(visitor, [&](Role& role) { act(role, *role.world.findAccount(friendly.account)); });
    }
    void befriend()
    {
        change([](Role& role, Role& other) { accept(role, other); });
    }
    void open() { open(game); }
    void open(Game& whose)
    {
        // The scene changes only after the server has answered with the lists, so the old one is
        // remembered before the state is set, and a different one means that the screen is there.
        const Scene* const before = stage.scene();
        setState(whose, GAME_STATE::STATE_FRIENDS);
        ASSERT_TRUE(comes([&] { return stage.scene() != before; }));
        rest();
    }
    // With a client of his own.
    void join(Game& client, const Server::Player& who)
    {
        // The client takes over the player's account and key and the address of the fixture's
        // server before it sends its login.
        client.player.m_uid = who.account;
        client.player.m_serverKey = who.serverKey;
        client.player.SERVER_URL = game.player.SERVER_URL;
        bool entered = false;
        client.server.send(
            ::game::loginGame{.SessionId = who.secret, .uac = who.account}, scene(),
            [&](const EnterReply&) { entered = true; }, [](const Failure&) { FAIL(); });
        ASSERT_TRUE(comes([&] { return entered; }));
    }
    void say(std::string_view text)
    {
        // The line counts as sent when the input's prompt can be read again.
        tapNamed("chatBox");
        player.type(text);
        tap("@Send");
        EXPECT_TRUE(player.waitFor("@Input")) << text;
    }
    // Counts whole texts that are equal, so a line shown twice gives 2.
    int shown(std::string_view text) { return int(std::ranges::count(player.reads(), text)); }

    Server::Player friendly;
};

}

TEST_F(FriendTest, TwoPlayersFindEachOtherTalkAndSendGifts)
{
    // Both clients draw on the same stage: after open(hers) the taps are hers, and after the next
    // open() they are his again.
    Game hers;
    join(hers, friendly);
    // Leaves room for the endurance that her gift brings; at full it would be refused.
    become([](Role& role) { role.get<Endurance>().add(-3); });
    open();
    tap("@FriendMeetTab");
    tap("@FriendByName");
    tapNamed("edit");
    player.type("红绫");
    tap("@Search");
    ASSERT_TRUE(player.waitFor("叶红绫"));
    tapNamed("apply_btn");
    tapNamed("confirm_btn");
    EXPECT_TRUE(player.waitFor("好友申请已送出"));

    open(hers);
    tapNamed("tab4");
    tap("@Agreed");
    tapNamed("tab1");
    tap("@SendEndurance");
    EXPECT_TRUE(player.waitFor("@SentMark"));
    tapNamed("headIcon");
    tap("@Chat");
    say("桥头等你。");

    open();
    EXPECT_TRUE(stage.scene()->find("bubble_node")->visible());
    tapNamed("headIcon");
    EXPECT_TRUE(player.waitFor("桥头等你。"));
    say("这就来。");
    tapNamed("tag_close");
    tap("@FriendGiftTab");
    tap("@ClaimAll");
    EXPECT_TRUE(player.waitFor("耐力已全部领取"));

    // A new client for the same account has nothing of the talk in memory, so both lines must come
    // from the server.
    Game restarted;
    join(restarted, friendly);
    open(restarted);
    tapNamed("headIcon");
    EXPECT_TRUE(player.waitFor("这就来。"));
    // Lets late answers arrive before counting, so that a line added a second time would be
    // noticed.
    rest();
    EXPECT_EQ(shown("桥头等你。"), 1);
    EXPECT_EQ(shown("这就来。"), 1);
}

TEST_F(FriendTest, WhoIsKnownByNumberIsTheOnlyOneFound)
{
    int64_t number = 0;
    change([&](Role&, Role& other) { number = other.id; });
    open();
    tap("@FriendMeetTab");
    tapNamed("edit");
    // The blanks around the number must not keep it from being found. No way of searching is
    // tapped, as the screen starts with the search by number.
    player.type(" " + std::to_string(number) + " ");
    tap("@Search");
    const auto& found = game.get<FriendModel>().list(FriendModel::Strangers);
    // The list held other strangers until now, so exactly one entry shows that the answer is in.
    // found is a reference and sees the new content.
    ASSERT_TRUE(comes([&] { return found.size() == 1; }, 16ms));
    EXPECT_EQ(found[0].name, "叶红绫");
}

TEST_F(FriendTest, GiftsAreTakenAsFarAsTheDayAndEnduranceAllow)
{
    befriend();
    // Four gifts wait, and endurance is 3 short. With 2 for each gift it goes from -3 to -1 and
    // then to +1; there taking stops, and 4 - 2 = 2 gifts stay. The last gift may thus go past the
    // maximum, but none is taken once it is reached.
    change([](Role& role, Role& other) {
        for (int i = 0; i < 4; i++)
            sendGift(other, role);
    });
    become([](Role& role) { role.get<Endurance>().add(-3); });
    open();
    tap("@SendEndurance");
    EXPECT_TRUE(player.waitFor("@SentMark"));
    tap("@FriendGiftTab");
    tap("@ClaimAll");
    EXPECT_TRUE(comes([&] { return player.sees("耐力已满，还有2份礼物留着"); }, 16ms));
    change([](Role& role, Role& other) {
        EXPECT_EQ(role.get<Friends>().gifts.size(), 2u);
        EXPECT_EQ(role.get<Endurance>().now(), Endurance::most + 1);
        EXPECT_EQ(other.get<Friends>().gifts.size(), 1u);
    });
    // The client's own count has to agree with the server's, one above the maximum.
    EXPECT_EQ(game.player.m_energy, game.player.m_maxEnergy + 1);
    EXPECT_EQ(ask(Broadcast::updateList()).times->friendActive, 0) << "what waits can't be taken now";
    // Taking a single gift is refused for the same reason as taking them all.
    tapNamed("get_naili");
    EXPECT_TRUE(player.waitFor("耐力已满"));
}

TEST_F(FriendTest, WhoHasSomethingToSayIsMarkedAndHeardFirst)
{
    befriend();
    open();
    EXPECT_FALSE(player.sees("@Qiecuo"));
    // Said after the screen has opened, so only a poll can bring the mark.
    change([](Role& role, Role& other) { sayTo(role, other, "桥头等你。"); });
    // The reference is used until the badge is checked again below, which holds as long as this
    // scene stays on the stage.
    Node& badge = *stage.scene()->find("redBg_1");
    EXPECT_TRUE(comes([&] { return badge.visible(); }, 100ms));
    EXPECT_TRUE(stage.scene()->find("bubble_node")->visible());
    tapNamed("headIcon");
    EXPECT_TRUE(player.waitFor("桥头等你。"));
    EXPECT_FALSE(badge.visible());
    // Reading clears the mark on the server too, or the next poll would bring it back.
    change([](Role& role, Role&) { EXPECT_TRUE(role.get<Friends>().unread.empty()); });
    tapNamed("tag_close");
    tapNamed("headIcon");
    // While something was unread, the same tap led straight to the talk; now it opens the box that
    // offers a duel.
    EXPECT_TRUE(player.waitFor("@Qiecuo"));
}

TEST_F(FriendTest, WhatOthersSendIsThereWhileThePlayerLooksAndStrangersStay)
{
    open();
    tap("@FriendMeetTab");
    // Copies the names, so that before keeps its content when the model's list changes.
    const auto shown = [this] {
        std::vector<std::string> names;
        for (const auto& entry : game.get<FriendModel>().list(FriendModel::Strangers))
            names.push_back(entry.name);
        return names;
    };
    const auto before = shown();
    ASSERT_FALSE(before.empty());
    change([](Role& role, Role& other) { ::ask(other, role, "同路"), sendGift(other, role); });
    const auto waits = [this](const char* badge) { return stage.scene()->find(badge)->visible(); };
    // The badges are numbered like List: 3 for the gifts, 4 for the requests. Once both are lit,
    // new lists have arrived, and only then does it mean something that the strangers are the
    // same.
    EXPECT_TRUE(comes([&] { return waits("redBg_3") && waits("redBg_4"); }, 100ms));
    EXPECT_EQ(shown(), before);
}

TEST_F(FriendTest, HomesMarkGoesOutWithTheLastRequest)
{
    change([](Role& role, Role& other) { ::ask(other, role, "同路"); });
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    ASSERT_TRUE(player.waitFor("@HomeMail"));
    // Lights the mark by hand, so that the last check can fail if accepting doesn't put it out.
    game.get<GameModel>().updateData({.friendActive = 1});
    // Looks the node up each time, because home is a new scene after the friends screen.
    const auto isMarked = [this] { return scene().find("friend_red_point")->visible(); };
    EXPECT_TRUE(isMarked());
    open();
    tapNamed("tab4");
    tapNamed("agree_all");
    ASSERT_TRUE(player.waitFor("已全部同意"));
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    ASSERT_TRUE(player.waitFor("@HomeMail"));
    EXPECT_FALSE(isMarked());
}

TEST_F(FriendTest, WhoIsBlockedIsntHeardAndComesBackAsAFriend)
{
    befriend();
    open();
    tapNamed("headIcon");
    tap("@BlackAdd");
    tapNamed("confirm_btn");
    EXPECT_TRUE(player.waitFor("已列入黑名单"));
    EXPECT_FALSE(player.sees("叶红绫"));
    // A request from someone blocked must not light home's mark, though she did send it.
    change([](Role& role, Role& other) { ::ask(other, role, "同路"); });
    EXPECT_EQ(ask(Broadcast::updateList()).times->friendActive, 0)
        << "home's mark speaks of what can be seen";

    Game other;
    join(other, friendly);
    std::string account;
    // Blocking is one-sided: she still has him among her friends, and his account is read from
    // there.
    change([&](Role&, Role& friendly) { account = friendsOf(friendly).at(0).account; });
    int refused = 0;
    // Her message has to be refused by the server itself, so it is sent without any screen.
    other.server.poll(
        chat::sendMsg{.recname = account, .type = std::string(chat::friend_), .msg = "在吗"}, scene(),
        [](const auto&) { FAIL(); }, [&](const Failure& failure) { refused = failure.code; });
    EXPECT_TRUE(comes([&] { return refused == 3200013; }));

    tapNamed("tab5");
    tap("@BlackRemove");
    tapNamed("confirm_btn");
    EXPECT_TRUE(player.waitFor("已移出黑名单"));
    tapNamed("tab1");
    EXPECT_TRUE(player.waitFor("叶红绫"));
    tapNamed("headIcon");
    EXPECT_TRUE(player.waitFor("(3)")) << "her duels are those of today again";
}

TEST_F(FriendTest, WhoIsPartedFromCanBeAskedAgainWhereHeWasFound)
{
    befriend();
    open();
    tap("@FriendMeetTab");
    tap("@FriendByName");
    tapNamed("edit");
    player.type("红绫");
    tap("@Search");
    ASSERT_TRUE(player.waitFor("叶红绫"));
    // The found list knows her as a friend already, so it offers no request.
    EXPECT_FALSE(scene().find("apply_btn")->seen());
    tapNamed("tab1");
    tapNamed("headIcon");
    tapNamed("break_btn");
    tapNamed("confirm_btn");
    ASSERT_TRUE(comes([&] { return game.get<FriendModel>().list(FriendModel::Friends).empty(); }, 16ms));
    tap("@FriendMeetTab");
    // The found ones stay while other tabs are open, so she is still there without a new search,
    // and now with the button to ask her.
    EXPECT_TRUE(player.waitFor("叶红绫"));
    tapNamed("apply_btn");
    EXPECT_TRUE(player.waitFor("@FriendsAC"));
}

TEST_F(FriendTest, PollsEndWithTheScreenAndALateRefusalLocksNothing)
{
    befriend();
    open();
    server.refuse<friend_::pkWithFriend>();
    tapNamed("headIcon");
    tap("@Qiecuo");
    // Waits until the refusal has been told and no request is pending; after that the box must
    // still take the tap on the talk.
    EXPECT_TRUE(comes([&] { return !told.empty() && waiting == 0; }, 16ms));
    tap("@Chat");
    EXPECT_TRUE(player.waitFor("@Send"));
    // An empty scene takes the place of the friends screen, whose timer should end with it.
    stage.replace(std::make_unique<Scene>());
    // Lets a poll that was already under way arrive before the count is taken.
    pass(2);
    const int asked = server.received<friend_::updateChatList>();
    // At a poll every 5 s, thirty steps of a second would add about six if the timer were still
    // running.
    pass(30, 1s);
    EXPECT_EQ(server.received<friend_::updateChatList>(), asked);
}

TEST_F(FriendTest, ADuelIsWatchedAndLeavesOneLess)
{
    befriend();
    // Her team is trained far less than his.
    change([](Role&, Role& other) { train(other, 5, 0.2); });
    open();
    tapNamed("headIcon");
    tap("@Qiecuo");
    ASSERT_TRUE(player.waitFor("@Replay", 120s));
    EXPECT_TRUE(player.sees("@SeeLineUp"));
    tap("@Replay");
    ASSERT_TRUE(player.waitFor("@Replay", 120s));
    tap("@OK");
    ASSERT_TRUE(player.waitFor("@FriendGiftTab"));
    tapNamed("headIcon");
    // One less than the (3) that a day starts with.
    EXPECT_TRUE(player.waitFor("(2)"));
    // The replay plays the record that is there already: the duel was seen twice but asked for
    // once.
    EXPECT_EQ(server.received<friend_::pkWithFriend>(), 1);
}

TEST_F(FriendTest, EachDuelIsFoughtByTheLineUpsOfTheHour)
{
    befriend();
    // Fights one duel without the screen and gives the ids of the player's own cards from the
    // first event of its record. The friend's account comes from the model, so open has to come
    // before.
    const auto fighters = [&] {
        std::vector<int> cards;
        bool fought = false;
        game.server.poll(
            friend_::pkWithFriend{game.get<FriendModel>().list(FriendModel::Friends).at(0).account}, scene(),
            [&](const friend_::pkWithFriend::Reply& reply) {
                for (const BattleCardEntry& card : reply.battle.record().events.at(0).init.own)
                    cards.push_back(card.id);
                fought = true;
            },
            [](const Failure&) { FAIL(); });
        EXPECT_TRUE(comes([&] { return fought; }));
        return cards;
    };
    open();
    const auto before = fighters();
    // One place less in his team between two duels must give one card less in the second record; a
    // line-up kept from the first would give the same number.
    change([](Role& role, Role&) { role.get<Team>().places.pop_back(); });
    EXPECT_EQ(fighters().size() + 1, before.size());
}
