/*
 * Plays the mailbox as a visitor would, tapping and reading texts, against a test server that
 * holds written letters or gives prepared pages. The tests cover paging and lost answers, letters
 * without a template, names that look like markup, and the unread counts that mark the tabs and
 * choose the first one.
 */
#include "engine/Visitor.h"
#include "game/GameStateManager.h"
#include "game/GameTest.h"
#include "network/messages/usr.h"
#include "server/game/Mails.h"

namespace {

struct MailTest : GameTest {
    void open(const std::function<void(Role&)>& write)
    {
        // The letters must be there before the heartbeat, because the unread counts it brings
        // decide which tab opens.
        server.change(visitor, write);
        const Hearing<Broadcast::updateList> heart(game);  // It tells him at home what is unread.
        game.currentState = GAME_STATE::STATE_MAIN_MENU;
        ASSERT_TRUE(comes([&] { return heart.times == 1; }, 100ms));
        ChangeState(game, GAME_STATE::STATE_MAIL);
        ASSERT_TRUE(player.waitFor("@MailNotices"));
        player.pass(500ms);
    }
    Visitor player{stage};
};

// Each rank makes its letter recognisable. Ranks rise in the order of sending, so the highest is
// the newest and stands on top.
void sendReports(Role& role, int from, int until)
{
    for (int rank = from; rank <= until; rank++)
        sendMail(role, Letter::ArenaLost, {"沈青崖", rank});
}

}

TEST_F(MailTest, OlderLettersFollowWhereThePlayerHasRead)
{
    // Fifteen letters make two pages: 115 down to 106, then 105 down to 101.
    open([](Role& role) { sendReports(role, 101, 115); });
    EXPECT_TRUE(player.sees("第115名"));
    player.drag({320, 300}, {0, 2000});
    player.pass(1s);
    // The first tap gets no answer. Once the failure has been told and nothing is pending, the
    // same row must still be there to ask again.
    server.lose<Mail::getMailList>();
    ASSERT_TRUE(player.tap("@MailOlder"));
    EXPECT_TRUE(comes([this] { return !told.empty() && waiting == 0; }, 16ms));
    server.lose<Mail::getMailList>(false);
    ASSERT_TRUE(player.tap("@MailOlder"));
    EXPECT_TRUE(player.waitFor("第105名"));
    EXPECT_TRUE(player.sees("第106名"));  // The last one that he had.
    // The list has moved so that 106 is at the top, which puts 107 out of sight.
    EXPECT_FALSE(player.sees("第107名"));
    player.drag({320, 300}, {0, 2000});
    player.pass(1s);
    EXPECT_TRUE(player.sees("第101名"));
    EXPECT_FALSE(player.sees("@MailOlder"));
}

TEST_F(MailTest, UnknownLettersAreLeftOutAndThoseBehindThemStillCome)
{
    // Letter 999 has no template, yet counts towards the total of 3 and is the last of its page.
    Mail::Page page{.total = 3, .mails = {{Mail::Battle, 1, 0, {}, 9}, {Mail::Battle, 999, 0, {}, 8}}};
    server.answer<Mail::getMailList>(page);
    open([](Role&) {});
    page.mails = {{Mail::Battle, 10, 3, {}, 7}};
    server.answer<Mail::getMailList>(page);
    ASSERT_TRUE(player.tap("@MailOlder"));
    EXPECT_TRUE(player.waitFor("镖车守住了"));
    // The next page starts after id 8, that of the letter left out, and not after 9, the last one
    // shown.
    EXPECT_EQ(server.last<Mail::getMailList>()->after, 8);
    EXPECT_FALSE(player.sees("@MailOlder"));
}

TEST_F(MailTest, NamesOfPlayersAreNeverReadAsMarkup)
{
    // The name holds both a tag and a slot, and has to appear letter for letter.
    server.answer<Mail::getMailList>({.total = 1,
        .mails = {{Mail::Battle, 1, 0, {{.type = Mail::Value::Player, .text = "<font size=\"99\">%s"}}, 1}}});
    open([](Role&) {});
    EXPECT_TRUE(player.sees("<font size=\"99\">%s来竞技场挑战您"));
}

TEST_F(MailTest, ATabIsReadWhenItsLettersHaveCome)
{
    // One letter of each kind: opening clears the count of the reports alone, and the notices stay
    // unread until their tab is tapped and answered.
    open([](Role& role) {
        sendReports(role, 7, 7);
        sendMail(role, Letter::Welcome);
    });
    EXPECT_TRUE(player.sees("第7名"));
    EXPECT_EQ(game.player.m_mail_battle, 0);
    EXPECT_EQ(game.player.m_mail_system, 1);
    player.tap("@MailNotices");
    EXPECT_TRUE(player.waitFor("渡口来信"));
    EXPECT_EQ(game.player.m_mail_system, 0);
}

TEST_F(MailTest, WhereOnlyTheGameHasWrittenItsLettersComeFirst)
{
    // With no report unread the notices open by themselves. The visitor then switches to the
    // reports, which are empty and say so.
    open([](Role& role) { sendMail(role, Letter::Welcome); });
    EXPECT_TRUE(player.waitFor("渡口来信"));
    player.tap("@Reports");
    EXPECT_TRUE(player.waitFor("@MailNone"));
}
