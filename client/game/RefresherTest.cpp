/*
 * Runs a refresher against the local server and counts how often the friend list is asked for. The
 * fixture keeps the expected number in m_asked, and asks() raises it by one, so each check also
 * shows that nothing was asked in excess since the last.
 */
#include "game/Refresher.h"

#include "engine/Clock.h"
#include "game/GameModel.h"
#include "game/GameTest.h"
#include "network/messages/friend.h"
#include "server/game/Player.h"
#include "utility/ShadeLayer.h"

namespace {

struct RefresherTest : GameTest {
    RefresherTest() { scene().add<Refresher>(game, friend_::getFriendList()); }

    // Waits for the count to reach the new expectation, then goes on watching, since a second
    // question could follow the first.
    bool asks()  // Once more, and no more than that.
    {
        m_asked++;
        const bool comes = GameTest::comes([this] { return asked() >= m_asked; }, 100ms);
        return comes && !asksMore();
    }
    bool asksMore()
    {
        // A question not asked can't be waited for, so the stage gets 40 short turns in which a
        // surplus one would reach the server.
        for (int i = 0; i < 40; i++) {
            std::this_thread::sleep_for(1ms);
            pass(1);
        }
        return asked() > m_asked;
    }

private:
    int asked() { return server.received<friend_::getFriendList>(); }

    int m_asked = 0;
};

}

TEST_F(RefresherTest, AWindowIsAskedAnewWhenItMayBeOutdated)
{
    EXPECT_FALSE(asksMore()) << "it was opened a moment ago";
    Clock::pass(15min);
    EXPECT_TRUE(asks()) << "a quarter is over";
    stage.push(std::make_unique<Scene>());
    pass(1);
    stage.pop();
    EXPECT_TRUE(asks()) << "he is back from a fight";
    stage.push(std::make_unique<Scene>());
    pass(1);
    stage.pop();
    bool isKnown = false;
    // Stands for the screen's own question. The server has counted it before asks() raises the
    // expectation, so asks() holds only if the refresher adds none of its own.
    game.server.poll(
        friend_::getFriendList(), stage.overlay(), [&](const auto&) { isKnown = true; },
        [](const Failure&) {});
    ASSERT_TRUE(comes([&] { return isKnown; }));
    EXPECT_TRUE(asks()) << "the screen itself has asked on his return";
    stage.foreground.emit();
    EXPECT_TRUE(asks()) << "he is back from another program";
    // This message isn't among the refresher's questions, so its being outdated must not set
    // anything off.
    game.get<GameModel>().outdated.emit(typeid(friend_::sendNaili));
    EXPECT_FALSE(asksMore());
    game.get<GameModel>().outdated.emit(typeid(friend_::getFriendList));
    EXPECT_TRUE(asks()) << "others have changed it";
    become([](Role& role) { role.get<Profile>().vip = 3; });
    EXPECT_TRUE(asks()) << "a payment has come, however late, and with it a higher limit of many things";
}

TEST_F(RefresherTest, WhatIsRefusedIsOverAndItsPopupCloses)
{
    ShadeLayer& popup = scene().add<ShadeLayer>();
    popup.add<Refresher>(game, friend_::getFriendList());
    const auto life = popup.life().watch();
    server.refuse<friend_::getFriendList>();  // The server is busy, which says nothing about the list.
    Clock::pass(15min);
    ASSERT_TRUE(comes([this] { return server.received<friend_::getFriendList>() > 0; }, 100ms));
    pass(20);
    EXPECT_FALSE(life.expired());
    // With this code the refusal is expected to count as news. Neither a tell nor a refused
    // handler is set, so failed() climbs the parents to the popup and closes it.
    server.refuse<friend_::getFriendList>(2800005);
    EXPECT_TRUE(comes([&] { return life.expired(); }, 100ms));
}

TEST_F(RefresherTest, OnlyWhatLiesBelowAPopupWaits)
{
    ShadeLayer& opened = scene().add<ShadeLayer>();
    game.get<GameModel>().outdated.emit(typeid(friend_::getFriendList));
    EXPECT_FALSE(asksMore());
    opened.add<Refresher>(game, friend_::getFriendList());
    // The covered refresher hears this as well, its second reason to ask. The popup's asks now,
    // and after close() the lower one asks just once for both, which makes two in all.
    game.get<GameModel>().outdated.emit(typeid(friend_::getFriendList));
    EXPECT_TRUE(asks());
    opened.close();
    EXPECT_TRUE(asks());
}

TEST_F(RefresherTest, ALostAnswerIsAskedForAgain)
{
    server.lose<friend_::getFriendList>();
    Clock::pass(15min);
    // The first question is the quarter's, whose answer is lost; the second is the retry that
    // askLater() has planned.
    EXPECT_TRUE(comes([this] { return server.received<friend_::getFriendList>() == 2; }, 100ms));
}
