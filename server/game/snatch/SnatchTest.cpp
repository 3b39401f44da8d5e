/*
 * Plays snatching through the messages a client sends: looking at the books, asking who holds a
 * page, robbing, joining pages into a book and raising a shield. The fixture enters one player and
 * sets the dice, begin gives him strength, wins and endurance, and the helpers read lists and
 * holdings back. The order inside a test matters, as a snatch answers to a list asked for before,
 * and the clock stays moved for whatever follows.
 */
#include "network/messages/snatch.h"

#include "network/messages/mail.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"
#include "server/game/snatch/Pages.h"

using namespace std::chrono_literals;
using Duobao::Holder;

namespace {

constexpr int s_page = 50032, s_book = 5003;

struct SnatchServerTest : ServerTest {
    SnatchServerTest()
    {
        player = server->enter("摆渡人");
        server->roll(7);
    }
    // With won above 0 he can himself be robbed once no shield is up.
    void begin(int level, int won)
    {
        server->change(player, [&](Role& role) {
            train(role, level, 1.3);
            role.get<Snatching>().won = won;
            give(role, {.id = Money::endurance, .num = 500});
        });
    }
    Duobao::Holders holders(int page = s_page) { return ask(Duobao::getSnatchList{std::to_string(page)}); }
    std::optional<Holder> findPlayer()  // The weakest of a list.
    {
        // A list need not name a player, so up to 20 are asked for; within one list a later player
        // overwrites an earlier. Nothing comes back when none of them names one.
        std::optional<Holder> found;
        for (int i = 0; i < 20 && !found; i++)
            for (const Holder& holder : holders().holders)
                if (holder.type == Holder::Player)
                    found = holder;
        return found;
    }
    int64_t has(int item)
    {
        int64_t count = 0;
        server->change(player, [&](Role& role) { count = held(role, item); });
        return count;
    }
};

}

TEST_F(SnatchServerTest, ABeginnersFirstSnatchBringsTheOnePageThatIsMissing)
{
    server->change(player, [](Role& role) { role.get<Profile>().level = 9; });
    EXPECT_EQ(refusal(Duobao::getNeiWaiGongList()), Error::Told);
    server->change(player, [](Role& role) { role.get<Profile>().level = 10; });
    const Duobao::Books books = ask(Duobao::getNeiWaiGongList());
    ASSERT_FALSE(books.inner.empty() || books.outer.empty());
    EXPECT_EQ(books.inner[0].id, s_book);
    // The first visit has given pages one and three; the second is what he must rob.
    EXPECT_EQ(books.inner[0].pages, (std::map<int, int>{{50031, 1}, {50032, 0}, {50033, 1}}));
    EXPECT_NE(refusal(Duobao::synth{s_book}), 0);

    const Duobao::Holders all = holders();
    ASSERT_FALSE(all.holders.empty());
    EXPECT_EQ(all.effort.cost, 2);
    const Duobao::Snatched won = ask(Duobao::snatch{s_page, all.holders[0]});
    EXPECT_TRUE(won.isWon());
    EXPECT_EQ(won.page, s_page);
    EXPECT_EQ(has(Money::endurance), 48);
    EXPECT_EQ(ask(Duobao::synth{s_book}).count, 1);
    EXPECT_EQ(has(50031) + has(50032) + has(50033), 0);
    server->change(player, [](Role& role) {
        EXPECT_TRUE(std::ranges::any_of(
            role.get<Books>().all, [](const auto& own) { return own.second.item == s_book; }));
    });
}

TEST_F(SnatchServerTest, WhoeverHasLostHisOnlyPageIsNoHolderAnyMore)
{
    begin(45, 3);
    bool taken = false;
    // A robbery may fail by the duel or by the dice, so up to 60 tries wait for one that takes the
    // page.
    for (int i = 0; i < 60 && !taken; i++) {
        const auto victim = findPlayer();
        ASSERT_TRUE(victim);
        // Raised anew for each try: robbing a player has to bring it down, which the 0 seconds
        // below show.
        server->change(player, [](Role& role) { role.get<Snatching>().shieldedUntil = Until::in(3600); });
        const int64_t before = has(s_page);
        const Duobao::Snatched fought = ask(Duobao::snatch{s_page, *victim});
        ASSERT_EQ(fought.status, Duobao::Snatched::Fought);
        EXPECT_EQ(ask(Duobao::getNeiWaiGongList()).shield.seconds, 0);
        taken = fought.page != 0;
        EXPECT_EQ(has(s_page), before + taken);
        if (taken) {
            EXPECT_EQ(ask(Duobao::snatch{s_page, *victim}).status, Duobao::Snatched::Gone);
            // Lists can differ from one request to the next, so a single one without him would
            // prove little.
            for (int k = 0; k < 10; k++)
                for (const Holder& holder : holders().holders)
                    EXPECT_NE(holder.account, victim->account);
        }
    }
    EXPECT_TRUE(taken);
}

TEST_F(SnatchServerTest, OnlyWhomTheListHasNamedIsRobbedAndOnlyWithRoomInTheBag)
{
    begin(45, 3);
    const auto victim = findPlayer();
    ASSERT_TRUE(victim);
    EXPECT_EQ(refusal(Duobao::rob10{s_page, *victim}), Error::BadMessage);
    // The list was asked for s_page, so it names nobody for another page of the same book.
    EXPECT_EQ(ask(Duobao::snatch{50031, *victim}).status, Duobao::Snatched::Gone);
    Holder unknown = *victim;
    unknown.account = "p999999";
    EXPECT_EQ(ask(Duobao::snatch{s_page, unknown}).status, Duobao::Snatched::Gone);
    unknown.type = Holder::Enemy;
    unknown.account = "1";
    EXPECT_EQ(refusal(Duobao::rob10{s_page, unknown}), Error::BadMessage);
    // Among these are the id of a whole book, which is no page, and a number too large for a
    // 32-bit int.
    for (const char* nothing : {"", "abc", "1", "5003", "99999999999999"})
        EXPECT_EQ(refusal(Duobao::getSnatchList{nothing}), Error::BadMessage) << nothing;

    server->change(player, [](Role& role) { fill(role, BAG_TYPE::daoju); });
    const Duobao::Holders full = holders();
    EXPECT_TRUE(full.bagIsFull && !full.fullBags.empty());
    const int64_t endurance = has(Money::endurance);
    // Each holder listed is refused before the endurance is charged, as the comparison below
    // shows.
    for (const Holder& holder : full.holders)
        EXPECT_EQ(refusal(Duobao::snatch{s_page, holder}), 800005);
    EXPECT_EQ(has(Money::endurance), endurance);
}

TEST_F(SnatchServerTest, WhoFindsAPageEarlyCanLookForTheOthers)
{
    begin(12, 3);
    const int found = 51011, lacking = 51012;
    EXPECT_EQ(refusal(Duobao::getSnatchList{std::to_string(lacking)}), Error::Outdated);
    // One page in the bag opens the book whatever his level, by the second half of areAbout.
    server->change(player, [](Role& role) { give(role, Pages::one(found)); });
    const Duobao::Books books = ask(Duobao::getNeiWaiGongList());
    EXPECT_TRUE(
        std::ranges::any_of(books.outer, [&](const auto& book) { return book.pages.contains(found); }));
    EXPECT_FALSE(holders(lacking).holders.empty());
}

TEST_F(SnatchServerTest, TenTriesEndWithThePageOrWithTheEndurance)
{
    begin(45, 3);
    const int page = 51012;  // Of the best quality: unlikely.
    for (int i = 0; i < 20; i++) {
        // Endurance is emptied and set afresh, 9 in odd rounds and 30 in even ones, and the bag is
        // cleared so that a page found later is from this round.
        server->change(player, [&](Role& role) {
            pay(role, {.id = Money::endurance, .num = int(held(role, Money::endurance))});
            give(role, {.id = Money::endurance, .num = i % 2 ? 9 : 30});
            role.get<Bag>().counts.clear();
        });
        const Duobao::Holders all = holders(page);
        // Ten tries are refused against a player, so the last of the list has to be somebody else.
        const Duobao::TenTries tried = ask(Duobao::rob10{page, all.holders.back()});
        EXPECT_EQ(tried.hasPage, has(page) == 1);
        // Without the page, 9 endurance pays for 4 tries at 2 each with 1 left over, and 30 is
        // enough for all 10. With it, the tries end at the one that won.
        EXPECT_EQ(tried.hasPage ? tried.lastTry : i % 2 ? 4 : 10, int(tried.tries.size()));
        EXPECT_EQ(tried.endurance, (i % 2 ? 9 : 30) - 2 * int(tried.tries.size()));
    }
}

TEST_F(SnatchServerTest, OthersRobWhoeverIsAwayButNobodyWithAShield)
{
    begin(45, 3);
    server->change(player, [](Role& role) {
        // One of each page, so that thieves find something to take.
        for (const auto& item : table<data_item_item>())
            if (Pages::bookOf(item.id))
                give(role, {ITEM_TYPE(item.type), item.id, 1});
        people(role);
        role.get<Snatching>().shieldedUntil = Until::in(4 * 60 * 60);
    });
    const auto letters = [&] {
        std::pair<int, int> stolenAndKept;
        // Mails come ten at a time, and the last id seen asks for the next ten; a shorter page is
        // the end.
        for (int last = 0;;) {
            const Mail::Page mails = ask(Mail::getMailList{Mail::Battle, last});
            for (const Mail::Entry& mail : mails.mails) {
                stolenAndKept.first += mail.letter == 5;
                stolenAndKept.second += mail.letter == 6;
                last = mail.id;
            }
            if (mails.mails.size() < 10)
                return stolenAndKept;
        }
    };
    const auto pages = [&] {
        int64_t count = 0;
        server->change(player, [&](Role& role) {
            for (const auto& [item, number] : role.get<Bag>().counts)
                count += Pages::bookOf(item) ? number : 0;
        });
        return count;
    };
    const int64_t before = pages();
    // One minute of the shield is left, so nobody may have come yet.
    Clock::pass(4h - 1min);
    EXPECT_EQ(letters(), std::pair(0, 0));
    EXPECT_EQ(pages(), before);
    Clock::pass(24h * 2);
    const auto [stolen, kept] = letters();
    EXPECT_GT(stolen + kept, 0);
    EXPECT_LE(stolen + kept, 3 * 4);
    EXPECT_EQ(pages(), before - stolen);
}

TEST_F(SnatchServerTest, AShieldIsPaidOnceAndRenewedNearItsEnd)
{
    begin(20, 1);
    server->change(player, [](Role& role) { role.get<Purse>().gold = 20; });
    // "1" pays with an item, which he lacks; "2" pays with gold and takes all 20.
    EXPECT_NE(refusal(Duobao::useMianzhan{"1"}), 0);
    const Duobao::ShieldUp up = ask(Duobao::useMianzhan{"2"});
    EXPECT_EQ(up.seconds, 4 * 60 * 60);
    EXPECT_EQ(up.gold, 0);
    server->change(player, [](Role& role) { give(role, {.id = 4015, .num = 2}); });
    // A shield just raised isn't renewed, and both items stay with him.
    EXPECT_EQ(ask(Duobao::useMianzhan{"1"}).refusal, Duobao::ShieldUp::Unneeded);
    EXPECT_EQ(has(4015), 2);
    // 59 minutes are left. Renewal sets four hours afresh instead of adding them to the rest, and
    // takes one item.
    Clock::pass(3h + 1min);
    EXPECT_EQ(ask(Duobao::useMianzhan{"1"}).seconds, 4 * 60 * 60);
    EXPECT_EQ(has(4015), 1);
}
