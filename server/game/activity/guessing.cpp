// The swordsman in the tavern guesses fingers a few times a day. Each win turns one of three cards.
#include "network/messages/activity/guessing.h"
#include "rules/RisingPrice.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Luck.h"
#include "server/game/Things.h"
#include "server/game/Tries.h"
#include "server/game/activity/Hall.h"

namespace {

constexpr int s_cards = 3;

struct Numbers {
    static constexpr auto game = "guessing";
    int aDay = 0;
    double win = 0;
    RisingPrice wine;
    std::vector<Prize> prizes;
    void fields(auto& field)
    {
        field("a_day", aDay);
        field("win", win);
        field("first", wine.first);
        field("rise", wine.rise);
        field("rises", wine.rises);
        field("prizes", prizes);
    }
};

// A day's state. Wins and open cards are counted apart, since a card may be turned long after the
// win that pays for it.
struct Guesses {
    static constexpr auto part = "guesses";
    struct Today {
        Tries tries;
        int won = 0;
        std::map<int, int> cards;  // That lie open, from 0, and the places of their prizes.
        void fields(auto& field)
        {
            field("tries", tries);
            field("won", won);
            field("cards", cards);
        }
        int left() const { return tries.left(luckOf<Numbers>().aDay); }
        // Wins not yet used: after 2 wins with 1 card open, one may be turned. Opening a card
        // lowers this by itself, so no other counter has to be kept.
        int turns() const { return won - int(cards.size()); }
        // Depends on how many tries were bought today, so it changes as soon as one more is
        // counted.
        int price() const { return int(luckOf<Numbers>().wine.after(tries.bought)); }
    };
    Daily<Today> today;
    void fields(auto& field) { field("today", today); }
};

// The prize is drawn only now; no card has one while it lies closed. Keeps its place in the table
// for the page, but gives nothing: that is left to the caller.
RewardTriple turnOver(Role& role, Guesses::Today& today, int pos)
{
    const auto& prizes = luckOf<Numbers>().prizes;
    const size_t drawn = draw(role.world, {"guessing", prizes});
    today.cards[pos] = int(drawn);
    return prizes[drawn].thing;
}

std::vector<RewardTriple> turnRest(Role& role)  // He has won them all the same.
{
    auto& today = *role.get<Guesses>().today;
    std::vector<RewardTriple> things;
    // Opens closed cards from the first on until the wins are used up. With 2 wins and card 0 open
    // it skips 0, opens 1 and stops, as turnOver has brought turns() down to 0. A second call
    // finds none left.
    for (int pos = 0; pos < s_cards && today.turns() > 0; pos++)
        if (!today.cards.contains(pos))
            things.push_back(turnOver(role, today, pos));
    return things;
}

const EventPage page(nbActivityShowType::CaiQuan, "guessing", {"猜拳赢来的牌还没有翻：", turnRest});

// All four handlers come through here, so the page is run before the day's state is read.
Guesses::Today& today(Role& role)
{
    page.run(role);
    return *role.get<Guesses>().today;
}

GuessInfo look(Role& role, const getGuessInfo&)
{
    const auto& today = ::today(role);
    GuessInfo info{.guessCount = today.left(),
        .chooseCount = today.turns(),
        .choosePosList = today.cards,
        .allGuessCount = today.tries.used,
        .buyCount = today.tries.bought,
        .buyGold = today.price(),
        .endTime = page.run(role).left * int64_t(1000)};
    for (const Prize& prize : luckOf<Numbers>().prizes)
        info.itemList.push_back(prize.thing);
    return info;
}

Guessed guess(Role& role, const guessing&)
{
    auto& today = ::today(role);
    // Three wins are enough for all cards, so guessing ends there even if tries are left. That
    // keeps turns() within the closed cards.
    if (today.left() < 1 || today.won >= s_cards)
        refuseOld();
    // Counted before the result is known: a lost guess costs a try as well.
    today.tries.used++;
    const bool won = role.world.dice.happens(luckOf<Numbers>().win);
    today.won += won;
    return {.win = won, .guessCount = today.left(), .chooseCount = today.turns()};
}

CardTurned turn(Role& role, const guessChoseCard& message)
{
    auto& today = ::today(role);
    if (message.pos < 0 || message.pos >= s_cards)
        refuse(Error::BadMessage);
    // Needs both an unused win and a closed card; turning the same card twice would overwrite its
    // prize.
    if (today.turns() < 1 || today.cards.contains(message.pos))
        refuseOld();
    // Any prize must fit before the card is turned, because turnOver already counts it as open.
    checkBags(role, {"guessing", luckOf<Numbers>().prizes}, 1);
    const RewardTriple thing = turnOver(role, today, message.pos);
    give(role, thing);
    return {.chooseCnt = today.turns(), .item = thing, .index = today.cards[message.pos]};
}

GuessBought buy(Role& role, const buyGuessTime&)
{
    auto& today = ::today(role);
    // A try can be bought only when none is left, and not after the third win, when it would be of
    // no use.
    if (today.left() > 0 || today.won >= s_cards)
        refuseOld();
    // Paid before the count goes up, so he pays the price that look has shown him. From the next
    // line on price() is that of the following try.
    pay(role, {.id = Money::gold, .num = today.price()});
    today.tries.bought++;
    return {.gold = held(role, Money::gold), .spend = today.price()};
}

const Handler looking(look);
const Handler guesses(guess);
const Handler turning(turn);
const Handler buying(buy);

}
