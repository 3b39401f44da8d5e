// What many replies share: things that a player gets or could get.
#pragma once

#include "constant/Things.h"
#include "network/Message.h"

struct RewardTriple {
    ITEM_TYPE type = {};  // 0 for a currency.
    int id = 0;
    int num = 1;

    // Some replies call them t and n, others type and num. Either is read; whoever reads finds his own.
    void fields(auto& field)
    {
        field("id", id);
        field("t", type, ITEM_TYPE());
        field("type", type, type);
        field("n", num, 0);
        field("num", num, num);
    }
};

// What the player has after he got something.
struct MoneyLeft {
    int64_t silver = 0;
    int64_t gold = 0;

    void fields(auto& field)
    {
        field("silver", silver);
        field("gold", gold);
    }
};

// How much fits into a bag, as its list and each extension tell it.
struct BagRoom {
    int slots = 0;
    int cost = -1;  // The next extension's price in gold; -1: it can't grow any more.
    int size = 0;  // Slots that it adds.

    BagRoom() = default;
    explicit BagRoom(const auto& reply)
        : slots(reply.room)
        , cost(reply.cost)
        , size(reply.size)
    {
    }
};

// A bag without room for what the player would get. Many replies tell it in place of what was asked for.
struct FullBag {
    BAG_TYPE type = {};
    int size = 0;  // Slots that an extension adds,
    int cost = 0;  // and its price in gold; -1: the bag can't grow any more.
    int curCnt = 0;  // Slots in use.

    void fields(auto& field)
    {
        field("type", type);
        field("size", size);
        field("cost", cost);
        field("curCnt", curCnt, 0);
    }
};

struct GiftTaken {
    using Form = NumberedReply;
    MoneyLeft money;
    void fields(auto& field) { field("1", money); }
};
