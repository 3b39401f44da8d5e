// Martial-art books.
#pragma once

#include "network/messages/packet.h"

// What a book is now.
struct BookFed {
    using Form = NumberedReply;
    struct Book {
        int resId = 0;
        int star = 1;
        int lv = 0;
        int64_t exp = 0;  // Since the last level,
        int64_t limit = 0;  // and from that to the next.
        std::array<int, 4> baseRate{}, add{};  // As in BookRecord, and what the named food would add.
        int64_t cost = 0;  // In silver, with that food.

        void fields(auto& field)
        {
            field("resId", resId);
            field("star", star);
            field("lv", lv);
            field("exp", exp);
            field("limit", limit);
            field("baseRate", baseRate);
            field("add", add);
            field("cost", cost);
        }
    };
    Book book;
    int64_t silver = 0;  // What the player has.

    void fields(auto& field)
    {
        field("1", book);
        field("2", silver);
    }
    PlayerNumbers changes() const { return {.silver = silver}; }
};

struct sendKongFuQiangHuaRes {
    static constexpr auto route = "gong/lvUp";
    using Reply = BookFed;
    enum : int { Look = 1, Feed = 2 };  // Shows the book; feeds it.
    int op = Look;
    std::string cids;  // Joined ids. The book, then those that it is fed with.

    void fields(auto& field)
    {
        field("op", op);
        field("cids", cids);
    }
    auto touches() const { return std::tuple(getKongFuList()); }
    bool isQuestion() const { return op == Look; }
};

// How far a book is refined, and what the next time takes.
struct BookRefining {
    using Form = ReturnReply;
    struct Material {
        ITEM_TYPE t = ITEM_TYPE::daoju;
        int id = 0;
        int64_t n1 = 0, n2 = 0;  // Held, needed.

        void fields(auto& field)
        {
            field("t", t);
            field("id", id);
            field("n1", n1);
            field("n2", n2);
        }
    };
    struct Update {
        std::optional<int64_t> silver;  // What the player has.
        void fields(auto& field) { field("silver", silver); }
    };
    int allow = 0;  // 1: he has what it takes.
    int cnt = 0;  // So often.
    std::vector<Material> items;  // None when nothing is left to refine.
    int64_t silver = 0;
    Update update;  // After a refinement.

    void fields(auto& field)
    {
        field("allow", allow);
        field("cnt", cnt);
        field("items", items, std::vector<Material>());
        field("silver", silver, 0);
        field("update", update, Update());
    }
    PlayerNumbers changes() const { return {.silver = update.silver}; }
};

namespace skill {

struct refine {
    static constexpr auto route = "gong/propUp";
    using Reply = BookRefining;
    enum : int { Look = 1, Refine = 2 };
    int op = Look;
    ObjectId id = 0;

    void fields(auto& field)
    {
        field("op", op);
        field("id", id);
    }
    auto touches() const { return std::tuple(getKongFuList(), getBag()); }
    bool isQuestion() const { return op == Look; }
};

struct sell {
    static constexpr auto route = "gong/sell";
    using Reply = Sold;
    std::string ids;  // Joined ids.
    void fields(auto& field) { field("cids", ids); }
    auto touches() const { return std::tuple(getKongFuList()); }
};

}
