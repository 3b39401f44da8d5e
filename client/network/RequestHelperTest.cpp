/*
 * Sends messages through game.server to a test server that can be told to lose, hold or refuse one
 * kind of them, and checks what reaches the game and the player. ask sends one message and ends
 * waits until it is answered or has failed; told, waiting and released record what the player
 * would notice. Many cases are about order: an answer from before an action, or one overtaken by a
 * newer one, must not undo what the game knows. Buns and stamina show it, since using a bun
 * changes both on the server.
 */
#include "constant/FeatureSwitches.h"
#include "constant/version.h"
#include "engine/Http.h"
#include "engine/Settings.h"
#include "game/GameTest.h"
#include "network/messages/card.h"
#include "network/messages/help.h"
#include "network/messages/packet.h"
#include "network/messages/usr.h"
#include "server/Network.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

class RequestHelperTest : public GameTest {
protected:
    // Whatever network a case has pretended is taken back here, also when an ASSERT has left the
    // case early.
    ~RequestHelperTest() override { Http::pretend({}); }

    // Starts the counts anew, so one message is followed at a time: ask, then ends, then look at
    // answers and failures. The scene is the owner, and once it is gone neither function is
    // called.
    template <class M = getBaseInfo> void ask(M message = {})
    {
        answers = 0;
        failures.clear();
        game.server.send(
            std::move(message), scene(), [this](const auto&) { answers++; },
            [this](const Failure& failure) { failures.push_back(failure); });
    }
    bool ends()
    {
        return comes([this] { return answers || !failures.empty(); });
    }

    int answers = 0;
    std::vector<Failure> failures;
};

// What a player's record would be if the server had forgotten a field.
struct Incomplete {
    // The route is a real one, so the server answers with a proper record. Only the reading fails,
    // for want of field "9", and that counts as Lost.
    static constexpr auto route = getBaseInfo::route;
    struct Reply {
        using Form = NumberedReply;
        int missing = 0;
        void fields(auto& field) { field("9", missing); }
    };
    void fields(auto&) { }
};

// "another" differs from the account of the session, which is what setSender stops at. Without
// GAME_DEBUG the field would simply be overwritten.
struct Misnamed : getBaseInfo {
    std::string account = "another";
    void fields(auto& field) { field("acc", account); }
};

}

// The numbers of a reply are applied before the owner is looked at, and the waiting ends whether
// he is there or not. So the gold arrives while answers stays 0.
TEST_F(RequestHelperTest, WhatAReplyChangesIsAppliedEvenWhenNobodyWaitsForIt)
{
    server.change(visitor, [](Role& role) { role.get<Purse>().gold = 77; });
    server.hold<getBaseInfo>();
    ask();
    stage.replace(std::make_unique<Scene>());
    pass(1);  // Only now is the old scene gone.
    server.hold<getBaseInfo>(false);
    EXPECT_TRUE(comes([this] { return game.player.m_gold == 77; }));
    EXPECT_EQ(answers, 0);
    EXPECT_EQ(waiting, 0);
}

TEST_F(RequestHelperTest, ALateAnswerLeavesWhatALaterQuestionHasTold)
{
    int hearts = 0;
    const auto poll = [&] {
        game.server.poll(
            Broadcast::updateList(), scene(), [&](const HeartReply&) { hearts++; }, [](const Failure&) {});
    };
    const auto grow = [this] { server.change(visitor, [](Role& role) { role.get<Stamina>().add(7); }); };
    // The heart is held with the stamina from before grow. If that is s, the question after it
    // tells s + 7, and the late heart with its s must change nothing. The second heart, asked
    // after another grow, brings s + 14.
    server.hold<Broadcast::updateList>();
    poll();
    ASSERT_TRUE(comes([this] { return server.received<Broadcast::updateList>() == 1; }));
    grow();
    ask();
    ASSERT_TRUE(ends());
    const int newer = game.player.m_strength;
    server.hold<Broadcast::updateList>(false);
    ASSERT_TRUE(comes([&] { return hearts == 1; }));
    EXPECT_EQ(game.player.m_strength, newer);
    grow();
    poll();
    ASSERT_TRUE(comes([&] { return hearts == 2; }));
    EXPECT_EQ(game.player.m_strength, newer + 7);
}

TEST_F(RequestHelperTest, AMessageThatNamesSomebodyElseAsItsSenderStopsTheDevelopersBuild)
{
    if (GAME_DEBUG) {
        // The abort happens in a child process of the death test, so the other cases still run.
        // The pattern is matched against what the child logs.
        EXPECT_DEATH(ask(Misnamed()), "usr/playerInfo has a field acc");
    }
}

TEST_F(RequestHelperTest, EachMessageSaysWhoSendsItAndWithWhatClient)
{
    const auto last = [this] {
        ask();
        EXPECT_TRUE(ends());
        return server.last(getBaseInfo::route);
    };
    const Json own = last();
    EXPECT_EQ(own["acc"].text(), visitor.account);
    EXPECT_EQ(own["serverKey"].text(), visitor.serverKey);
    EXPECT_EQ(own["idx"], Json(1));
    EXPECT_EQ(own["v"].text(), getlocalversion());

    // Takes effect without a new login. It has to go again before the checks, or later messages
    // would carry the tester's account too.
    Settings::set("accid", "abc");
    const Json tester = last();
    Settings::remove("accid");
    EXPECT_EQ(tester["acc"].text(), "simulate__abc");
    EXPECT_EQ(tester["uac"].text(), "abc");
}

TEST_F(RequestHelperTest, RefusalsAreToldAsTheErrorTableSays)
{
    struct Case {
        int code;
        // told is what the player has heard by the time the request ends; left is what remains in
        // the text of the failure for the screen to tell.
        std::string told, left;
    };
    // 1310 has a row in the error table, the next three lead back to the login, 10000 is kept
    // quiet, and 987654 has no row, so its number is put behind the general text.
    for (const Case& c :
        {Case{1310, "服务器忙，请重试", ""}, {100011, "@chongxindl", ""}, {100014, "@banbencw", ""},
            {101, "@HintSDKError", ""}, {10000, "", ""}, {987654, "操作没有成功，代码：987654", ""}}) {
        told.clear();
        server.refuse<login::list>(c.code);
        ask(login::list());
        ASSERT_TRUE(ends());
        EXPECT_EQ(told, c.told.empty() ? std::vector<std::string>() : std::vector{c.told});
        EXPECT_EQ(failures[0].text, c.left);
        // While the alert that leads back still stands, leave says nothing more. Unless it is
        // pressed here, 100014 after 100011 would go untold.
        if (press)
            std::exchange(press, {})();
    }

    // Where an action has its own way of refusing, its screen tells the player.
    told.clear();
    // This refusal carries a field "0", at which tell stops early: nothing is told and the text
    // stays with the failure.
    server.refuse<getBaseInfo>(1310);
    ask();
    ASSERT_TRUE(ends());
    EXPECT_TRUE(told.empty());
    EXPECT_EQ(failures[0].text, "服务器忙，请重试");
}

TEST_F(RequestHelperTest, WhoeverHearsFirstThatTheSessionIsOverLeadsBackAndNobodySaysItAgain)
{
    GAME_STATE wanted{};
    game.server.stateWanted.connect([&](GAME_STATE state) { wanted = state; });
    int refused = 0;
    const auto poll = [&] {
        game.server.poll(
            getBag(), scene(), [](const auto&) {},
            [&](const Failure& failure) { refused += failure.code && failure.text.empty(); });
    };
    server.enter("摆渡人");  // From elsewhere.
    // Both polls are refused, but the second finds the alert of the first standing. So does the
    // ask after them, although the player waits for that one.
    poll();
    poll();
    ASSERT_TRUE(comes([&] { return refused == 2; }));
    ask();
    ASSERT_TRUE(ends());
    EXPECT_EQ(told, std::vector<std::string>{"@chongxindl"});
    press();
    EXPECT_EQ(wanted, GAME_STATE::STATE_VERSIONCHECK);
    // The alert is pressed and no longer stands. Now it is the remembered session key that keeps
    // this poll quiet, and further down the empty key does.
    poll();  // On the way to the login.
    ASSERT_TRUE(comes([&] { return refused == 3; }));
    game.Game::player.m_serverKey.clear();
    poll();  // While he waits there.
    ASSERT_TRUE(comes([&] { return refused == 4; }));
    EXPECT_EQ(told.size(), 1u);
    // Somebody waits for this one, so neither the remembered nor the empty key silences it, and
    // the player is led back a second time.
    ask();
    ASSERT_TRUE(ends());
    EXPECT_EQ(told.size(), 2u);
}

TEST_F(RequestHelperTest, WhateverGoesWrongThePlayerIsToldAndCanGoOn)
{
    // Takes told and released back to nothing as it checks them, so that each failure is counted
    // by itself: one message, one release, and no waiting left over.
    const auto fails = [this](Failure::Why why) {
        EXPECT_TRUE(ends());
        EXPECT_EQ(failures.at(0).why, why);
        EXPECT_EQ(std::exchange(told, {}), std::vector<std::string>{"@wangluoyc"});
        EXPECT_EQ(std::exchange(released, 0), 1);
        EXPECT_EQ(waiting, 0);
    };
    ask();
    EXPECT_EQ(waiting, 1);
    EXPECT_TRUE(ends());

    server.lose<setGuide>();
    ask(setGuide{5});
    fails(Failure::Lost);
    EXPECT_EQ(server.received<setGuide>(), 1);  // It may have been done, so it isn't sent again.

    ask(Incomplete());
    fails(Failure::Lost);

    // Without a network, and with the server stopped, nothing has reached the server. That is
    // Unsent and not Lost, so nothing comes into doubt and the last ask goes straight through.
    Http::pretend(Http::Network::None);
    ask();
    fails(Failure::Unsent);
    Http::pretend({});

    server.stop();
    ask();
    fails(Failure::Unsent);
    server.start();
    ask();
    EXPECT_TRUE(ends());
    EXPECT_EQ(answers, 1);
}

TEST_F(RequestHelperTest, SeveralMessagesAreAnsweredTogetherOrNotAtAll)
{
    std::string heard;
    const auto askAll = [&] {
        heard.clear();
        // The replies come in the order of the messages, whichever arrives first. One that was
        // refused is empty, and the others still come.
        game.server.sendAll(
            scene(),
            [&](const auto& guide, const auto& info, const auto& steps) {
                heard = (guide ? "guide " : "") + std::string(info ? "info " : "") + (steps ? "steps" : "");
            },
            [&](const Failure&) { heard += "lost"; }, getGuide(), getBaseInfo(), getDramaValue());
        // The batch waits once for all three, since its single messages go out as polls.
        EXPECT_EQ(waiting, 1);
        EXPECT_TRUE(comes([&] { return !heard.empty(); }));
        EXPECT_EQ(waiting, 0);
        return heard;
    };
    EXPECT_EQ(askAll(), "guide info steps");
    server.refuse<getBaseInfo>(1310);
    EXPECT_EQ(askAll(), "guide steps");
    EXPECT_EQ(std::exchange(told, {}), std::vector<std::string>{"服务器忙，请重试"});
    // Two of the three are lost. The first loss sets the batch's count to 0, and whatever ends
    // after it finds nothing left to call; the pause below gives it time to try.
    server.lose<getGuide>();
    server.lose<getUserParam>();
    EXPECT_EQ(askAll(), "lost");
    pass(20);
    EXPECT_EQ(heard, "lost");
}

TEST_F(RequestHelperTest, WhatALostActionTouchedIsAskedAnewBeforeTheNextOne)
{
    constexpr int bun = 4007;
    int held = -1;
    game.server.onReply<getBag::Reply>(
        scene(), [&](const getBag::Reply& bag) { held = bag.things.empty() ? 0 : bag.things.at(0).itemCnt; });
    server.change(visitor, [](Role& role) { give(role, {ITEM_TYPE::daoju, bun, 3}); });
    const int stamina = game.player.m_strength;

    // The server does use the bun and only its answer is lost: 3 become 2. ends returns after the
    // lists have been asked anew, so held and the stamina are already right.
    server.lose<useItem>();
    ask(useItem{bun});
    ASSERT_TRUE(ends());
    EXPECT_EQ(failures.at(0).why, Failure::Lost);
    EXPECT_EQ(held, 2);
    EXPECT_GT(game.player.m_strength, stamina);

    // While the network is away nobody knows; once it's back, the player looks before he presses again.
    server.lose<getBag>();
    // Used again, so the server has 1 bun, but the bag is silent too and the game still believes
    // in 2.
    ask(useItem{bun});
    ASSERT_TRUE(ends());
    EXPECT_EQ(held, 2);
    server.lose<useItem>(false);
    // Neither press is sent, as the bag is in doubt when it comes. The first learns nothing and
    // held stays 2; the second gets the bag, and held becomes 1. Only the press after the loop is
    // the third useItem.
    for (const bool lost : {true, false}) {
        server.lose<getBag>(lost);
        ask(useItem{bun});
        ASSERT_TRUE(ends());
        EXPECT_EQ(failures.at(0).why, Failure::Unsent);
        EXPECT_EQ(held, lost ? 2 : 1);
    }
    EXPECT_EQ(server.received<useItem>(), 2);
    ask(useItem{bun});
    ASSERT_TRUE(ends());
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(waiting, 0);
}

TEST_F(RequestHelperTest, WhatIsInDoubtAsksAgainByItselfAndAPressMeanwhileIsNeverSent)
{
    constexpr int bun = 4007;
    const Hearing<getBag> bag(game);
    server.change(visitor, [](Role& role) { give(role, {ITEM_TYPE::daoju, bun, 3}); });
    // The division counts whole rounds: after 5 requests it is still 1, and the sixth makes it 2.
    const auto tries = [this] { return server.received<getBag>() / 3; };  // It has touched three lists.
    const auto isTried = [&](int times) { return comes([&, times] { return tries() == times; }, 100ms); };
    server.lose<useItem>();
    server.lose<getBag>();
    ask(useItem{bun});
    ASSERT_TRUE(ends());
    pass(9);
    EXPECT_EQ(tries(), 1);
    EXPECT_TRUE(isTried(2));
    server.lose<getBag>(false);
    // A busy refusal isn't news, so it puts the question off as silence would, and a third round
    // follows.
    server.refuse<getBag>(1310);  // The server is busy: that is no answer.
    EXPECT_TRUE(isTried(3));
    pass(1);

    told.clear();
    server.answerReally<getBag>();
    server.hold<getBag>();
    // Coming back to the game asks at once, without the pause between rounds. The held answers
    // keep the question open for the press that follows.
    stage.foreground.emit();
    EXPECT_TRUE(isTried(4));
    ask(useItem{bun});  // It joins the question.
    EXPECT_EQ(waiting, 1);
    server.hold<getBag>(false);
    ASSERT_TRUE(ends());
    EXPECT_EQ(failures.at(0).why, Failure::Unsent);
    EXPECT_EQ(told, std::vector<std::string>{"@LookAgain"});
    EXPECT_EQ(bag.times, 1);
    EXPECT_EQ(waiting, 0);
    // Once answered, the lists are asked for no more, and the one useItem is the first: the press
    // was dropped and not kept for later.
    pass(300);
    EXPECT_EQ(tries(), 4);
    EXPECT_EQ(server.received<useItem>(), 1);
}

TEST_F(RequestHelperTest, WhoseSessionIsOverAsksNothingMoreByItself)
{
    server.lose<useItem>();
    server.lose<getBag>();
    ask(useItem{4007});
    ASSERT_TRUE(ends());
    server.lose<getBag>(false);
    told.clear();
    server.enter("摆渡人");  // From elsewhere.
    // The repeated question is what hears that the session is over. From then on the alert stands,
    // isInGame is false, and neither time nor the foreground sends anything.
    ASSERT_TRUE(comes([this] { return !told.empty(); }, 100ms));
    EXPECT_EQ(told, std::vector<std::string>{"@chongxindl"});
    pass(10);
    const int asked = server.received<getBag>();
    stage.foreground.emit();
    pass(600);
    EXPECT_EQ(server.received<getBag>(), asked);
}

TEST_F(RequestHelperTest, AListThatWasSilentIsAskedForAgainAlsoAfterALogin)
{
    server.lose<useItem>();
    server.lose<getBag>();
    ask(useItem{4007});
    ASSERT_TRUE(ends());
    pass(50);  // It holds up nothing any more.
    // Without a key the player counts as logged out. askLater then goes on waiting at the same
    // interval instead of asking, and takes up the question once the key is back.
    const std::string key = std::exchange(game.Game::player.m_serverKey, {});
    const int asked = server.received<getBag>();
    pass(300);
    EXPECT_EQ(server.received<getBag>(), asked);
    game.Game::player.m_serverKey = key;
    EXPECT_TRUE(comes([&] { return server.received<getBag>() > asked; }, 100ms));
}

TEST_F(RequestHelperTest, WhoOnlyLooksIsAnsweredWhateverIsInDoubt)
{
    const ObjectId nobody = 1;
    server.lose<useItem>();
    server.lose<getBag>();
    ask(useItem{4007});
    ASSERT_TRUE(ends());
    // Look makes the message a question, so the doubt doesn't stop it. Refused shows that it went
    // to the server; an action would have ended as Unsent.
    ask(getJinJieRes{getJinJieRes::Look, nobody});
    ASSERT_TRUE(ends());
    EXPECT_EQ(failures.at(0).why, Failure::Refused);
}

TEST_F(RequestHelperTest, AListFromBeforeAnActionIsAskedForOnceMore)
{
    constexpr int bun = 4007;
    std::vector<int> held;
    server.change(visitor, [](Role& role) { give(role, {ITEM_TYPE::daoju, bun, 3}); });
    // The held answer still has 3 buns. It comes after the action has ended, isn't believed, and
    // the bag is asked for again, so the poll hears 2 and never 3.
    server.hold<getBag>();
    game.server.poll(
        getBag(), scene(), [&](const getBag::Reply& bag) { held.push_back(bag.things.at(0).itemCnt); },
        [](const Failure&) {});
    ASSERT_TRUE(comes([this] { return server.received<getBag>() == 1; }));
    ask(useItem{bun});
    ASSERT_TRUE(ends());
    server.hold<getBag>(false);
    ASSERT_TRUE(comes([&] { return !held.empty(); }));
    EXPECT_EQ(held, std::vector{2});
}

TEST_F(RequestHelperTest, AListThatComesWhileAnActionIsUnderWayIsAskedForAfterIt)
{
    constexpr int bun = 4007;
    std::vector<int> held;
    server.change(visitor, [](Role& role) { give(role, {ITEM_TYPE::daoju, bun, 3}); });
    server.hold<useItem>();  // Done, but the game hasn't heard of it.
    ask(useItem{bun});
    ASSERT_TRUE(comes([this] { return server.received<useItem>() == 1; }));
    game.server.poll(
        getBag(), scene(),
        [&](const getBag::Reply& bag) {
            // The poll may hear of the bag only after the action has been answered.
            EXPECT_EQ(answers, 1);
            held.push_back(bag.things.at(0).itemCnt);
        },
        [](const Failure&) {});
    const int64_t stamina = game.player.m_strength;
    bool isAnswered = false;  // By now the bag would be here.
    // This heart is sent after the bag and serves as a clock. It is delivered itself, but its
    // numbers are not applied while the action is under way; the stamina comes later, from the
    // player's record asked anew.
    game.server.poll(
        Broadcast::updateList(), scene(), [&](const auto&) { isAnswered = true; }, [](const Failure&) {});
    ASSERT_TRUE(comes([&] { return isAnswered; }));
    EXPECT_EQ(game.player.m_strength, stamina);
    server.hold<useItem>(false);
    ASSERT_TRUE(comes([&] { return !held.empty(); }));
    EXPECT_EQ(held, std::vector{2});
    EXPECT_TRUE(comes([&] { return game.player.m_strength > stamina; }));
}

TEST_F(RequestHelperTest, WhatIsOvertakenIsAskedForOnceMoreButNothingIsSaidTwice)
{
    std::atomic<int> come;
    std::atomic<bool> isHeld;
    // Runs beside the test, hence the atomics. The first answer is made before it is held, so it
    // is older than the second one, which passes it.
    Network::between = [&](const Json&, const auto& haveItDone) {
        const auto answer = haveItDone();
        if (come++ == 0) {
            Http::heldBack++;
            isHeld.wait(true);
            Http::heldBack--;
        }
        return answer;
    };
    const auto timesAsked = [&](auto message) {
        int heard = 0;
        come = 0;
        isHeld = true;
        // Sends the second message only when the first is held at the server, and goes on only
        // when the second alone has been heard.
        for (const int before : {0, 1}) {
            game.server.poll(
                message, scene(), [&](const auto&) { heard++; }, [](const Failure&) {});
            EXPECT_TRUE(comes([&] { return come > before && heard == before; }));
        }
        isHeld = false;
        isHeld.notify_all();
        EXPECT_TRUE(comes([&] { return heard == 2; }));
        return int(come);
    };
    // The overtaken bag is asked for once more, which makes 3 requests. A setDramaValue would be
    // done twice that way, so its late reply is taken as it is, and there are 2.
    EXPECT_EQ(timesAsked(getBag()), 3);
    EXPECT_EQ(timesAsked(setDramaValue({1, 2, 3})), 2);
    Network::between = {};
}

TEST_F(RequestHelperTest, AHeartFromBeforeAnActionUndoesNothingWhenItComesAfterIt)
{
    constexpr int bun = 4007;
    become([](Role& role) { give(role, {ITEM_TYPE::daoju, bun, 3}); });
    server.hold<Broadcast::updateList>();
    bool isAnswered = false;
    game.server.poll(
        Broadcast::updateList(), scene(), [&](const auto&) { isAnswered = true; }, [](const Failure&) {});
    ASSERT_TRUE(comes([this] { return server.received<Broadcast::updateList>() == 1; }));
    ask(useItem{bun});
    ASSERT_TRUE(ends());
    int stamina = 0;
    server.change(visitor, [&](Role& role) { stamina = role.get<Stamina>().now(); });
    // The reply to useItem doesn't tell the new stamina, so the game is behind here until the next
    // line sets it.
    EXPECT_GT(stamina, game.player.m_strength);
    game.Game::player.m_strength = stamina;  // As screens reckon what it has brought.
    server.hold<Broadcast::updateList>(false);
    ASSERT_TRUE(comes([&] { return isAnswered; }));
    // Numbers are applied before the poll hears its answer, so an old stamina would already show
    // here.
    EXPECT_EQ(game.player.m_strength, stamina);
}

TEST_F(RequestHelperTest, WhatARefusedActionTouchedIsAskedAnewUnseen)
{
    constexpr int bun = 4007;
    int held = -1;
    game.server.onReply<getBag::Reply>(
        scene(), [&](const getBag::Reply& bag) { held = bag.things.empty() ? 0 : bag.things.at(0).itemCnt; });
    const Hearing<getBag> bag(game);
    const Hearing<getKongFuList> books(game);
    const Hearing<gift::list> gifts(game);
    server.change(visitor, [](Role& role) { give(role, {ITEM_TYPE::daoju, bun, 3}); });
    // A refusal may mean that the screen was out of date, so the touched lists are asked for in
    // the background. That isn't doubt: the second useItem is sent while the bag is still held.
    server.refuse<useItem>();
    server.hold<getBag>();
    ask(useItem{bun});
    ASSERT_TRUE(ends());
    server.answerReally<useItem>();
    ask(useItem{bun});  // It holds up nothing.
    ASSERT_TRUE(ends());
    EXPECT_EQ(answers, 1);
    server.hold<getBag>(false);  // What comes now was told before the second one, and is asked for again.
    EXPECT_TRUE(comes([&] { return held >= 0; }));
    EXPECT_EQ(held, 2);

    constexpr int tooFast = 10000;
    // All three touched lists must have come first, or a late request would raise the count taken
    // next.
    ASSERT_TRUE(comes([&] { return bag.times && books.times && gifts.times; }));
    const int before = server.received<getBag>();
    server.refuse<useItem>(tooFast);
    ask(useItem{bun});
    ASSERT_TRUE(ends());
    // Gives a request for the bag time to arrive, if there were one. After code 10000 there is
    // none, as it tells nothing about what is shown.
    ask();
    ASSERT_TRUE(ends());
    EXPECT_EQ(server.received<getBag>(), before);
}
