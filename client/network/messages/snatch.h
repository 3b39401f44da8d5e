// Treasure snatching: books are put together of pages, and pages are taken from others.
#pragma once

#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"
#include "network/messages/ShownHero.h"
#include "network/messages/VersusReply.h"

#include <map>
#include <tuple>

namespace Duobao {

struct Books {
    using Form = NumberedReply;
    struct Book {
        int id = 0;
        std::map<int, int> pages;  // How many the player has of each.
        void fields(auto& field)
        {
            field("id", id);
            field("items", pages);
        }
    };
    struct Shield {
        int64_t gold = 0;
        int tokens = 0;
        int64_t seconds = 0;  // In which nobody may take anything from the player.
        void fields(auto& field)
        {
            field("gold", gold);
            field("warFreeCnt", tokens);
            field("warFreeTime", seconds);
        }
    } shield;
    std::vector<Book> inner, outer;

    void fields(auto& field)
    {
        field("1", shield);
        field("2", inner);
        field("3", outer);
    }
    PlayerNumbers changes() const { return {.gold = shield.gold}; }
};

struct getNeiWaiGongList {
    static constexpr auto route = "snatch/list";
    using Reply = Books;
    void fields(auto&) { }
};

// Somebody who has a page that the player lacks.
struct Holder {
    enum Type : int { Player = 1, Enemy = 2 } type = Player;
    std::string name;
    int level = 1;
    std::string account;  // Of an enemy, his row of data_npc_npc.
    int chance = 1;  // 1, very likely to lose it, to 5.
    std::vector<ShownHero> heroes;

    void fields(auto& field)
    {
        field("type", type);
        field("name", name);
        field("lv", level);
        field("acc", account);
        field("easyType", chance);
        field("card", heroes);
    }
};

struct Holders {
    using Form = NumberedReply;
    struct Effort {  // Endurance.
        int cost = 0, now = 0, most = 0;
        void entries(auto& entry)
        {
            entry(cost);
            entry(now);
            entry(most);
        }
    };
    std::vector<Holder> holders;
    Effort effort;
    bool bagIsFull = false;
    std::vector<FullBag> fullBags;

    void fields(auto& field)
    {
        field("1", holders);
        field("2", effort);
        field("3", bagIsFull, false);
        field("4", fullBags, std::vector<FullBag>());
    }
    PlayerNumbers changes() const { return {.naili = effort.now, .maxNaili = effort.most}; }
};

struct getSnatchList {
    static constexpr auto route = "snatch/sList";
    using Reply = Holders;
    std::string id;  // The page's item.
    void fields(auto& field) { field("id", id); }
};

struct Snatched : VersusReply {
    enum Status : int { Fought = 1, Gone = 2, Shielded = 3 };  // The last two: somebody else must be chosen.
    int page = 0;  // That the win has brought; 0: none.
    int endurance = 0;  // That it took.
    int64_t foesPower = 0;
    int status = Fought;
    std::optional<int> level;
    std::optional<int64_t> exp;

    void fields(auto& field)
    {
        VersusReply::fields(field);
        field("5", page, 0);
        field("6", endurance, 0);
        field("7", foesPower, 0);
        field("8", status);
        field("9", level);
        field("10", exp);
    }
    PlayerNumbers changes() const { return {.exp = exp, .lv = level}; }
};

struct snatch {
    static constexpr auto route = "snatch/snatch";
    using Reply = Snatched;
    int id = 0;  // The page.
    Holder data;  // As the list gave him.

    void fields(auto& field)
    {
        field("id", id);
        field("data", data);
    }
    auto touches() const { return std::tuple(getSnatchList{std::to_string(id)}); }
};

struct TenTries {
    using Form = ReturnReply;
    struct Try {
        std::vector<RewardTriple> coins;  // What it took, too.
        std::optional<RewardTriple> found;  // Nothing after a defeat.
        void fields(auto& field)
        {
            field("coinAry", coins);
            field("probItem", found);
        }
    };
    int endurance = 0;
    bool hasPage = false;
    int lastTry = 0;  // Which has brought it.
    std::vector<Try> tries;
    int level = 1;
    int64_t exp = 0;

    void fields(auto& field)
    {
        field("naili", endurance);
        field("isGetItem", hasPage);
        field("getIndex", lastTry, 0);
        field("rtnAry", tries);
        field("level", level);
        field("exp", exp);
    }
    PlayerNumbers changes() const { return {.naili = endurance, .exp = exp, .lv = level}; }
};

// Up to ten tries against an enemy, until the page is there.
struct rob10 {
    static constexpr auto route = "snatch/snatchTen";
    using Reply = TenTries;
    int id = 0;
    Holder data;

    void fields(auto& field)
    {
        field("id", id);
        field("data", data);
    }
    auto touches() const { return std::tuple(getSnatchList{std::to_string(id)}); }
};

struct Bound {
    using Form = NumberedReply;
    int book = 0, count = 0;
    bool bagIsFull = false;  // Then nothing was made.
    std::vector<FullBag> fullBags = {};

    void fields(auto& field)
    {
        field("1", book, 0);
        field("2", count, 0);
        field("3", bagIsFull, false);
        field("4", fullBags, std::vector<FullBag>());
    }
};

struct synth {
    static constexpr auto route = "snatch/synth";
    using Reply = Bound;
    int id = 0;  // A book.
    std::string t = "1";  // "1" one, "2" as many as there are pages for.

    void fields(auto& field)
    {
        field("id", id);
        field("t", t);
    }
    auto touches() const { return std::tuple(getNeiWaiGongList()); }
};

struct ShieldUp {
    using Form = NumberedReply;
    enum { Unneeded = 1 };
    int64_t seconds = 0;  // That it holds from now on.
    std::optional<int64_t> gold;
    int refusal = 0;  // Unneeded: the last one holds long enough.

    void fields(auto& field)
    {
        field("2", seconds, 0);
        field("3", gold);
        field("4", refusal, 0);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct useMianzhan {
    static constexpr auto route = "snatch/use";
    using Reply = ShieldUp;
    std::string t = "1";  // "1" takes a token, "2" gold.
    void fields(auto& field) { field("t", t); }
    auto touches() const { return std::tuple(getNeiWaiGongList()); }
};

}
