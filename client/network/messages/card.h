// Heroes: looking at them, making them stronger, selling them.
#pragma once

#include "network/messages/packet.h"

// All about one hero.
struct HeroDetails {
    using Form = NumberedReply;
    struct Hero : HeroRecord {
        std::vector<int> lead;  // The three values he was born with.
        std::vector<int> shenIDAry,
            shenLvAry;  // Steps and levels of his talents, in the order of the card's.
        int shenPt = 0;  // Points that he can still spend on them.

        void fields(auto& field)
        {
            HeroRecord::fields(field);
            field("lead", lead);
            field("shenIDAry", shenIDAry);
            field("shenLvAry", shenLvAry);
            field("shenPt", shenPt, 0);
        }
    };
    Hero hero;
    std::optional<int> levelLimit;  // None for the player's own.

    void fields(auto& field)
    {
        field("1", hero);
        field("2", levelLimit);
    }
};

namespace hero {

struct info {
    static constexpr auto route = "card/msg";
    using Reply = HeroDetails;
    ObjectId cid = 0;
    void fields(auto& field) { field("cid", cid); }
};

}

struct lockHero {
    static constexpr auto route = "card/lock";
    using Reply = Done<NumberedReply>;
    ObjectId id = 0;
    int lock = 0;  // 1 locks, 0 unlocks.

    void fields(auto& field)
    {
        field("id", id);
        field("lock", lock);
    }
    auto touches() const { return std::tuple(getHeroList(), hero::info{id}); }
};

struct sendSellCardRes {
    static constexpr auto route = "card/sell";
    using Reply = Sold;
    std::string ids;  // Joined ids.
    void fields(auto& field) { field("cids", ids); }
    auto touches() const { return std::tuple(getHeroList()); }
};

// A hero in one of his classes, as advancing him compares them.
struct HeroClass {
    int resId = 0;
    int cls = 0;
    int star = 1;
    int lv = 1;
    std::array<int64_t, 4> base{};  // Life, attack and both defences.

    void fields(auto& field)
    {
        field("resId", resId);
        field("cls", cls);
        field("star", star);
        field("lv", lv);
        field("base", base);
    }
};

// One thing that an advance takes, and how many of it are there.
struct AdvanceCost {
    int id = 0;
    ITEM_TYPE t = ITEM_TYPE::daoju;
    int64_t n1 = 0, n2 = 0;  // Needed, held.

    void fields(auto& field)
    {
        field("id", id);
        field("t", t);
        field("n1", n1);
        field("n2", n2);
    }
};

// The hero, and what he would be in the next class.
struct HeroAdvance {
    using Form = NumberedReply;
    struct Next {
        std::optional<int> star;
        std::optional<std::array<int64_t, 4>> base;  // None: he is in the highest class.
        std::vector<ObjectId> consumed;  // The heroes whom the step takes.
        void fields(auto& field)
        {
            field("star", star);
            field("base", base);
            field("consumed", consumed, std::vector<ObjectId>());
        }
    };
    int more = 1;  // 0: no class follows.
    HeroClass now;
    Next next;
    std::vector<AdvanceCost> costs;
    int64_t silver = 0;  // What it costs besides.
    std::vector<ObjectId> consumed;  // The heroes whom the last step took.

    void fields(auto& field)
    {
        field("1", more);
        field("2", now);
        field("3", next);
        field("4", costs, std::vector<AdvanceCost>());
        field("5", silver, 0);
        field("8", consumed, std::vector<ObjectId>());
    }
};

struct getJinJieRes {
    static constexpr auto route = "card/clsUp";
    using Reply = HeroAdvance;
    static constexpr auto Look = "1", Step = "2";  // Shows what the next class takes; takes it.
    std::string op = Look;
    ObjectId id = 0;
    std::vector<ObjectId> consumed = {};  // Those whom he was shown; the step takes no others.

    void fields(auto& field)
    {
        field("op", op);
        field("id", id);
        field("consumed", consumed, std::vector<ObjectId>());
    }
    auto touches() const { return std::tuple(getHeroList(), getBag()); }
    bool isQuestion() const { return op == Look; }
};

// What a hero is, and what the chosen food makes of him.
struct HeroFed {
    using Form = NumberedReply;
    struct Hero {
        int resId = 0;
        int cls = 0;
        int star = 1;
        int curLv = 1, lv = 1;  // Now, and with the food.
        int64_t curExp = 0, exp = 0;  // Since that level.
        int64_t limit = 0;  // From the level he has now to the next.
        std::array<int64_t, 4> base{}, add{};  // Life, attack and both defences, and what they gain.
        int64_t cost = 0;  // In silver.

        void fields(auto& field)
        {
            field("resId", resId);
            field("cls", cls);
            field("star", star);
            field("curLv", curLv);
            field("lv", lv);
            field("curExp", curExp);
            field("exp", exp);
            field("limit", limit);
            field("base", base);
            field("add", add);
            field("cost", cost);
        }
    };
    Hero hero;
    int64_t silver = 0;  // What the player has.

    void fields(auto& field)
    {
        field("1", hero);
        field("2", silver);
    }
    PlayerNumbers changes() const { return {.silver = silver}; }
};

struct getCardQianghuaRes {
    static constexpr auto route = "card/lvUp";
    using Reply = HeroFed;
    enum : int { Look = 1, Feed = 2 };  // Shows what it would bring; does it.
    int op = Look;
    std::string cids;  // Joined ids. The hero, then those that he is fed with.

    void fields(auto& field)
    {
        field("op", op);
        field("cids", cids);
    }
    auto touches() const { return std::tuple(getHeroList()); }
    bool isQuestion() const { return op == Look; }
};

// What a hero is, and what his next level takes and brings.
struct HeroSoul {
    using Form = NumberedReply;
    struct Hero {
        int resId = 0;
        int cls = 0;
        int star = 1;
        int lv = 1;
        std::array<int64_t, 4> base{}, add{};
        int64_t cost = 0;  // In silver.
        int64_t exp = 0;
        std::array<int64_t, 2> hun{};  // Hero soul: held, needed.

        void fields(auto& field)
        {
            field("resId", resId);
            field("cls", cls);
            field("star", star);
            field("lv", lv);
            field("base", base);
            field("add", add);
            field("cost", cost);
            field("exp", exp);
            field("hun", hun);
        }
    };
    Hero hero;
    int64_t silver = 0;  // What the player has.

    void fields(auto& field)
    {
        field("1", hero);
        field("2", silver);
    }
    PlayerNumbers changes() const { return {.silver = silver}; }
};

struct getXiaHunQianghuaRes {
    static constexpr auto route = "card/soulUp";
    using Reply = HeroSoul;
    enum : int { Look = 1, Raise = 2 };
    int op = Look;
    ObjectId id = 0;
    int n = 1;  // At most so many levels.

    void fields(auto& field)
    {
        field("op", op);
        field("id", id);
        field("n", n);
    }
    auto touches() const { return std::tuple(getHeroList()); }
    bool isQuestion() const { return op == Look; }
};

// Who the player is and what he has, for the window about him.
struct RoleInfo {
    using Form = NumberedReply;
    struct Numbers {
        std::array<int, 2> fmtCnt{};  // Heroes in the line-up, and its places.
        int64_t gold = 0, silver = 0;
        int64_t soul = 0;  // Of heroes.
        int64_t hunYuVal = 0;  // Soul jade.
        int64_t petSoul = 0;
        int physVal = 0, physValLimit = 0;  // Stamina and the most of it.
        int resisVal = 0, resisValLimit = 0;  // Endurance and the most of it.
        std::array<int, 2> physValTime{}, resisValTime{};  // Seconds until the next point, and until all.

        void fields(auto& field)
        {
            field("fmtCnt", fmtCnt);
            field("gold", gold);
            field("silver", silver);
            field("soul", soul);
            field("hunYuVal", hunYuVal);
            field("petSoul", petSoul);
            field("physVal", physVal);
            field("physValLimit", physValLimit);
            field("resisVal", resisVal);
            field("resisValLimit", resisValLimit);
            field("physValTime", physValTime);
            field("resisValTime", resisValTime);
        }
    } role;
    void fields(auto& field) { field("1", role); }
    PlayerNumbers changes() const { return {.naili = role.resisVal, .tili = role.physVal}; }
};

struct getPlayerInfo {
    static constexpr auto route = "card/uinfo";
    using Reply = RoleInfo;
    void fields(auto&) { }
};

namespace hero {

struct TalentRaised {
    using Form = NumberedReply;
    int talent = 0;  // A row of data_talent_talent.
    int level = 0;
    int points = 0;  // That are left.

    void fields(auto& field)
    {
        field("1", talent);
        field("2", level);
        field("3", points);
    }
};

struct shentongUpgrade {
    static constexpr auto route = "card/shenUp";
    using Reply = TalentRaised;
    ObjectId cid = 0;
    int ind = 0;  // The talent's tree, from 0.

    void fields(auto& field)
    {
        field("id", cid);
        field("ind", ind);
    }
    auto touches() const { return std::tuple(info{cid}); }
};

struct TalentsReset {
    using Form = NumberedReply;
    std::vector<int> talents, levels;  // In the order of the card's talents.
    int points = 0;

    void fields(auto& field)
    {
        field("1", talents);
        field("2", levels);
        field("3", points);
    }
};

struct shentongReset {
    static constexpr auto route = "card/shenReset";
    using Reply = TalentsReset;
    ObjectId cid = 0;
    void fields(auto& field) { field("id", cid); }
    auto touches() const { return std::tuple(info{cid}); }
};

}
