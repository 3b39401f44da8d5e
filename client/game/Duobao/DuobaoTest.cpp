/*
 * Plays through the torn books as a player would, by taps and swipes on real scenes, against a
 * test server whose answers can be replaced, lost or counted. A test usually calls come() to shape
 * the role and open the books, goes on to the holders through openHolders(), and then checks what
 * is seen and how many requests arrived. Replaced answers serve the cases that the server's own
 * rules would not surely bring about. Checks that depend on a reply wait with comes() or
 * waitFor(), and many also want waiting to be 0, so that no request is left open.
 */
#include "network/messages/snatch.h"

#include "data/Texts.h"
#include "engine/Scroll.h"
#include "game/Duobao/DuobaoPopups.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/Tutorial/Tutorial.h"
#include "game/owned/BookModel.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/fight/SampleFights.h"
#include "server/game/snatch/Pages.h"
#include "utility/Guide.h"

using common::getLanguageString;

namespace {

struct DuobaoTest : PlayerTest {
    // Opens the books with a trained role. The change runs last, after training and after the
    // others are made, so nothing here overwrites what it gives. With won at 0 the role's first
    // snatch succeeds.
    void come(int level, int won = 3, const std::function<void(Role&)>& change = {})
    {
        enter();
        server.roll(3);
        become([&](Role& role) {
            train(role, level, 1.3);
            role.get<Snatching>() = {.hasBegun = true, .won = won};
            people(role);  // Makes the others, which takes a busy machine longer than clients wait.
            if (change)
                change(role);
        });
        ChangeState(game, GAME_STATE::STATE_DUOBAO);
        ASSERT_TRUE(player.waitFor("@Compound"));
        rest();
    }
    // rest() goes first so that the node has stopped moving before its middle is taken.
    void press(std::string_view node)  // The first one that is seen.
    {
        rest();
        player.tap(scene().find(node)->screenBounds().middle());
    }
    // Needs a shown book of three pages, since it taps the second page of that ring and then looks
    // who has it.
    void openHolders()
    {
        press("three_2");
        tap("@Snatch");
        ASSERT_TRUE(player.waitFor("@SnatchCost"));
    }
    // Skips to the choice of cards and turns the second one, then lets time pass for the cards to
    // be shown.
    void winFight()
    {
        ASSERT_TRUE(skipFight("@PickCard"));
        rest();
        player.tap(scene().find("cards")->children().at(1)->screenBounds().middle());
        player.pass(1500ms);
    }
};

// The player stands first, so press("snatchBtn") hits him, and with a running shield that brings
// up the question. The second is of another type, which is attacked without it.
Duobao::Holders twoHolders()
{
    return {.holders = {{.name = "沈青崖", .account = "p1", .heroes = {{.resId = 101}}},
                {.type = Duobao::Holder::Enemy, .name = "水匪", .account = "7", .heroes = {{.resId = 101}}}},
        .effort = {2, 50, 50}};
}

}

TEST_F(DuobaoTest, GuidanceLeadsABeginnerToHisFirstBook)
{
    enter();
    become([](Role& role) { role.get<Profile>().level = 10; });
    game.get<TutoMgr>().resume(897);
    game.currentState = GAME_STATE::STATE_LOGIN;
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    // Waits for the words, gives the pointer a second to settle and taps where it points, so each
    // step proves both the text and the target.
    const auto follow = [this](std::string_view words) {
        ASSERT_TRUE(player.waitFor(words)) << words;
        player.pass(1s);
        player.tapNamed("arrow");
    };
    for (const char* words : {"师父死得比教得快", "少的那几页", "缺这一页", "看看谁有", "挑个好说话的"})
        follow(words);
    winFight();
    for (const char* words :
        {"人家说下回会来拿回去", "页数齐了", "有点歪", "看书要坐着看", "放这儿", "就这本"})
        follow(words);
    EXPECT_TRUE(comes([this] { return game.get<TutoMgr>().plot() >= 996; }));
    EXPECT_EQ(waiting, 0);
}

TEST_F(DuobaoTest, ASwipeOfAThirdTurnsToTheNextBook)
{
    come(45);
    const auto swipe = [this](float way) {
        player.drag({320, 500}, {way, 0});
        rest();
    };
    const std::string first = shown("nameLabel");
    // The first book has none before it, so even a long swipe to the right must slide home. After
    // it -205 falls short of a third of the width, and -230 passes it.
    swipe(300);
    EXPECT_EQ(shown("nameLabel"), first);
    swipe(-205);
    EXPECT_EQ(shown("nameLabel"), first);
    swipe(-230);
    const std::string second = shown("nameLabel");
    EXPECT_NE(second, first);
    swipe(230);
    EXPECT_EQ(shown("nameLabel"), first);
    // The middle of the book is free of pages, so the tap opens the book itself.
    press("base");
    EXPECT_TRUE(player.waitFor("@KungfuInfo"));
}

TEST_F(DuobaoTest, AnEmptyListIsAnEmptyTab)
{
    enter();
    // Inner arts are left empty and one outer book is given. Its scarcest page is held twice,
    // which is just enough for the button that binds all.
    server.answer<Duobao::getNeiWaiGongList>({.outer = {{5001, {{50011, 2}, {50012, 3}, {50013, 2}}}}});
    become([](Role& role) { role.get<Profile>().level = 10; });
    ChangeState(game, GAME_STATE::STATE_DUOBAO);
    ASSERT_TRUE(player.waitFor("@NoBooks"));
    EXPECT_FALSE(player.sees("@Compound"));
    tap("@AlbumOuter");
    EXPECT_TRUE(player.waitFor("@CompoundAll"));
    EXPECT_FALSE(player.sees("@NoBooks"));
    EXPECT_EQ(waiting, 0);
}

TEST_F(DuobaoTest, BindingAllTakesThePagesAndShowsTheBook)
{
    // Two complete sets with one page over: binding all takes two of each and leaves 0, 1 and 0,
    // read below as "010".
    come(20, 3, [](Role& role) {
        for (const auto& [page, count] : std::map<int, int>{{50031, 2}, {50032, 3}, {50033, 2}})
            give(role, {ITEM_TYPE::neigong_suipian, page, count});
    });
    tap("@CompoundAll");
    ASSERT_TRUE(player.waitFor("@KungfuInfo"));
    tap("@OK");
    rest();
    EXPECT_EQ(shown("threeNum_1") + shown("threeNum_2") + shown("threeNum_3"), "010");
    EXPECT_FALSE(player.sees("@CompoundAll"));
    tap("@Compound");
    EXPECT_TRUE(player.waitFor("@FragmentEnough"));
    // Still one request: the second tap found no complete set and ended in a tip before anything
    // was sent.
    EXPECT_EQ(server.received<Duobao::synth>(), 1);
    EXPECT_EQ(waiting, 0);
}

TEST_F(DuobaoTest, ABoundBookIsShownAlsoWhenItsEffectNeverEnds)
{
    come(20, 3, [](Role& role) { give(role, {Pages::one(50031), Pages::one(50032), Pages::one(50033)}); });
    tap("@Compound");
    Node& effects = *scene().find("effectNode");
    ASSERT_FALSE(effects.children().empty());
    // Without the effect nobody reports its end, and the test doesn't touch the mask, so the timer
    // alone must open the book.
    effects.removeChildren();
    EXPECT_TRUE(player.waitFor("@KungfuInfo"));
}

TEST_F(DuobaoTest, ABookWhoseAnswerWasLostCanBeWorn)
{
    come(20, 3, [](Role& role) { give(role, {Pages::one(50031), Pages::one(50032), Pages::one(50033)}); });
    // Loading answers later, so the optional tells a count that has come from one that hasn't; a
    // count of zero would look the same otherwise.
    const auto books = [this] {
        std::optional<size_t> count;
        load<BookModel>(game, scene(), [&] { count = game.get<BookModel>().all().size(); });
        EXPECT_TRUE(comes([&] { return count.has_value(); }));
        return count.value_or(0);
    };
    const size_t before = books();
    server.lose<Duobao::synth>();
    tap("@Compound");
    EXPECT_TRUE(comes([this] { return shown("threeNum_2") == "0" && waiting == 0; }));
    // The server did bind the book although its answer was lost. The client must find this out by
    // asking again, for the pages as well as for the books.
    EXPECT_EQ(books(), before + 1);
}

TEST_F(DuobaoTest, OnlyAPlayersAttackEndsTheShieldAndAsksBefore)
{
    come(45, 3, [](Role& role) { role.get<Snatching>().shieldedUntil = Until::in(3600); });
    server.answer<Duobao::getSnatchList>(twoHolders());
    openHolders();
    press("snatchBtn");
    ASSERT_TRUE(player.waitFor("@IsContinue"));
    tap("@NO");
    EXPECT_EQ(server.received<Duobao::snatch>(), 0);
    // The server refuses because the target is shielded, so no fight takes place and the player's
    // own shield must last. The list is fetched once more, and the next press has to ask again.
    server.answer<Duobao::snatch>([] {
        Duobao::Snatched gone;
        gone.status = Duobao::Snatched::Shielded;
        return gone;
    }());
    const int lists = server.received<Duobao::getSnatchList>();
    press("snatchBtn");
    tap("@Confirm");
    EXPECT_TRUE(player.waitFor("@Reselect2"));
    EXPECT_TRUE(comes([&] { return server.received<Duobao::getSnatchList>() == lists + 1 && waiting == 0; }));
    press("snatchBtn");  // The shield still holds.
    EXPECT_TRUE(player.waitFor("@IsContinue"));
}

TEST_F(DuobaoTest, OthersAreShownFromTheTop)
{
    come(45);
    openHolders();
    const auto& list = dynamic_cast<Scroll&>(*scene().find("listView")->children().front());
    player.drag({320, 300}, {0, 250});
    rest();
    // Makes sure that the list has really been scrolled; otherwise the final check for 0 would
    // hold without any return to the top.
    ASSERT_GT(list.scrolledAway().y, 0);
    tapNamed("changeBtn");
    EXPECT_TRUE(comes([&] { return list.scrolledAway().y == 0 && waiting == 0; }));
}

TEST_F(DuobaoTest, AFightWhoseAnswerWasLostLeadsBackToTheBooksWhichKnowWhetherThePageIsWon)
{
    come(45, 0);  // The first snatch succeeds.
    openHolders();
    const int64_t silver = game.player.m_silver;
    // The fight takes place on the server, but its answer doesn't arrive. The holders' scene
    // closes itself, and the books ask anew on entry and show the page.
    server.lose<Duobao::snatch>();
    press("snatchBtn");
    EXPECT_TRUE(player.waitFor("@Compound"));
    EXPECT_TRUE(comes([&] { return shown("threeNum_2") == "1" && waiting == 0; }, 16ms));
    // The lost request must not be sent a second time, as that would be another fight.
    EXPECT_EQ(server.received<Duobao::snatch>(), 1);
    EXPECT_GT(game.player.m_silver, silver);
}

TEST_F(DuobaoTest, ThePageThatWasWonLeadsBackToItsBook)
{
    come(45, 0);  // The first snatch succeeds.
    openHolders();
    press("snatchBtn");
    winFight();
    // With the page won, leaving the result skips the list of holders and goes straight to the
    // books.
    tap("@OK");
    ASSERT_TRUE(player.waitFor("@Compound"));
    EXPECT_TRUE(comes([this] { return shown("threeNum_2") == "1"; }));
    EXPECT_EQ(game.player.m_energy, 48);
}

TEST_F(DuobaoTest, WhoeverSnatchesAgainInVainFindsHimselfBeforeTheFreshList)
{
    come(45);
    server.answer<Duobao::getSnatchList>(twoHolders());
    openHolders();
    Duobao::Snatched won;
    // A victory without the page, which is what offers another try on the result screen. The
    // second answer then says Gone, so the player lands on the list with a tip and without a
    // second battle.
    won.outcome = {{VersusReply::Won}};
    won.records
        = {SampleFights::record(SampleFights::team({1, 101, 405}, 60), SampleFights::team({155}, 5), 7)};
    won.cards = {{ITEM_TYPE::cailiao, 4012, 2}, {ITEM_TYPE::daoju, 4016}, {ITEM_TYPE::daoju, 2, 500}};
    won.endurance = 2;
    server.answer<Duobao::snatch>(won);
    press("snatchBtn");
    winFight();
    Duobao::Snatched gone;
    gone.status = Duobao::Snatched::Gone;
    server.answer<Duobao::snatch>(gone);
    tap("@SnatchAgain");
    EXPECT_TRUE(player.waitFor("@Reselect1"));
    EXPECT_TRUE(comes([this] { return player.sees("@SnatchCost") && waiting == 0; }));
    EXPECT_EQ(server.received<Duobao::snatch>(), 2);
}

TEST_F(DuobaoTest, TenTriesThatBringThePageLeadBackToItsBook)
{
    come(45, 0);
    openHolders();
    // Hidden buttons don't count, so this is the first holder who isn't a player.
    press("tenBtn");
    ASSERT_TRUE(player.waitFor("@TotalDeprive"));
    EXPECT_TRUE(player.sees("@Exp"));
    tap("@OK");
    ASSERT_TRUE(player.waitFor("@Compound"));
    EXPECT_TRUE(comes([this] { return shown("threeNum_2") == "1"; }));
}

TEST_F(DuobaoTest, TriesThatBringNoExperienceSpeakOfNone)
{
    // Silver alone was earned, so the line for experience has to stay away.
    openTenTries(game, 0, {.tries = {{.coins = {{.id = Money::silver, .num = 900}}}}}, [](bool) {});
    EXPECT_TRUE(player.waitFor("+900"));
    EXPECT_FALSE(player.sees("@Exp"));
}
