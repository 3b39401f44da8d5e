// Guessing fingers with the swordsman in the tavern. Each win turns one of three cards.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"

struct GuessInfo {
    using Form = ReturnReply;
    int guessCount = 0, chooseCount = 0;  // Guesses and cards that are left.
    std::vector<RewardTriple> itemList;  // What the cards can show.
    std::map<int, int>
        choosePosList;  // Those that lie open, from 0, and the place in itemList of what they show.
    int allGuessCount = 0, buyCount = 0;  // Of today.
    int buyGold = 0;  // What one more guess costs.
    int64_t endTime = 0;  // Milliseconds until he leaves.

    void fields(auto& field)
    {
        field("guessCount", guessCount);
        field("chooseCount", chooseCount);
        field("itemList", itemList);
        field("choosePosList", choosePosList, std::map<int, int>());
        field("allGuessCount", allGuessCount, 0);
        field("buyCount", buyCount, 0);
        field("buyGold", buyGold);
        field("endTime", endTime);
    }
};

struct getGuessInfo {
    static constexpr auto route = "activity/guessinfo";
    using Reply = GuessInfo;
    void fields(auto&) { }
};

struct Guessed {
    using Form = ReturnReply;
    int win = 0;  // 1: the player has.
    int guessCount = 0, chooseCount = 0;

    void fields(auto& field)
    {
        field("win", win);
        field("guessCount", guessCount);
        field("chooseCount", chooseCount);
    }
};

struct guessing {
    static constexpr auto route = "activity/guessing";
    using Reply = Guessed;
    void fields(auto&) { }
    auto touches() const { return std::tuple(getGuessInfo()); }
};

struct CardTurned {
    using Form = ReturnReply;
    int chooseCnt = 0;  // That are left.
    RewardTriple item;
    int index = 0;  // Its place in itemList, from 0.

    void fields(auto& field)
    {
        field("chooseCnt", chooseCnt);
        field("item", item);
        field("index", index);
    }
};

struct guessChoseCard {
    static constexpr auto route = "activity/guesschoose";
    using Reply = CardTurned;
    int pos = 0;  // From 0.
    void fields(auto& field) { field("pos", pos); }
    auto touches() const { return std::tuple(getGuessInfo()); }
};

struct GuessBought {
    using Form = ReturnReply;
    int64_t gold = 0;  // That the player has left.
    int spend = 0;  // What the next one costs.

    void fields(auto& field)
    {
        field("gold", gold);
        field("spend", spend);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct buyGuessTime {
    static constexpr auto route = "activity/guessbuy";
    using Reply = GuessBought;
    void fields(auto&) { }
    auto touches() const { return std::tuple(getGuessInfo()); }
};
