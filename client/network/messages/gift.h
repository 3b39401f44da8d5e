// Gifts for coming back every day, for levels and for time spent in the game.
#pragma once

#include "network/messages/GiftReply.h"
#include "network/messages/packet.h"

namespace dailyLoginReward {

struct Days {
    using Form = NumberedReply;
    struct Day {
        int id = 0;
        std::vector<RewardTriple> item;
        void fields(auto& field)
        {
            field("id", id);
            field("item", item);
        }
    };
    // Take 1 off before using it as an index into a vector: row 3 lies at index 2.
    int today = 1;  // A row, counted from 1.
    bool bagIsFull = false;
    bool signedToday = false;
    std::vector<Day> days;
    std::vector<FullBag> fullBags;

    void fields(auto& field)
    {
        field("1", today);
        field("2", bagIsFull, false);
        // Has no fallback, unlike bagIsFull. Taking a missing value for false would offer a reward
        // that may have been fetched already.
        field("3", signedToday);
        field("4", days);
        field("5", fullBags, std::vector<FullBag>());
    }
};

// levelReward and rewardCenter have a getInfo too. The touches() of each getReward finds the one
// of its own namespace, so moving a getReward elsewhere could make it name the wrong list.
struct getInfo {
    static constexpr auto route = "gift/signCheck";
    using Reply = Days;
    void fields(auto&) { }
};

struct getReward {
    static constexpr auto route = "gift/signGet";
    using Reply = GiftReply;
    int day = 0;
    void fields(auto& field) { field("day", day); }
    // signedToday changes with the reward, so the days have to be asked for again.
    auto touches() const { return std::tuple(getInfo()); }
};

}

namespace levelReward {

struct Levels {
    using Form = NumberedReply;
    struct Level {
        int id = 0;
        int level = 0;
        std::vector<RewardTriple> item;
        void fields(auto& field)
        {
            field("id", id);
            field("level", level);
            field("item", item);
        }
    };
    // A Level carries no mark of its own, so whether its reward is still open is found by looking
    // in here.
    std::vector<int> taken;
    bool bagIsFull = false;
    std::vector<Level> levels;
    std::vector<FullBag> fullBags;

    void fields(auto& field)
    {
        field("1", taken);
        field("2", bagIsFull, false);
        field("3", levels);
        field("4", fullBags, std::vector<FullBag>());
    }
};

struct getInfo {
    static constexpr auto route = "gift/lvCheck";
    using Reply = Levels;
    void fields(auto&) { }
};

struct getReward {
    static constexpr auto route = "gift/lvGet";
    using Reply = GiftReply;
    int level = 0;
    // The key is lv, although the list sends the same thing as level. A reward is asked for by its
    // level and not by the id that stands beside it.
    void fields(auto& field) { field("lv", level); }
    auto touches() const { return std::tuple(getInfo()); }
};

}

namespace onlineReward {

struct getRewardList {
    static constexpr auto route = "gift/onLineCheck";
    struct Reply {
        using Form = NumberedReply;
        int id = 0;
        bool bagIsFull = false;
        // Look at running first. When that is false, 0 seconds doesn't mean that a gift is ready,
        // but that none is left.
        int seconds = 0;  // Until it can be taken.
        bool running = false;  // False when all have been taken.
        std::vector<RewardTriple> items;
        std::vector<FullBag> fullBags;

        void fields(auto& field)
        {
            // This and the items may be left out, as there is no gift to describe once all are
            // taken. The seconds and running have no fallback.
            field("1", id, 0);
            field("2", bagIsFull, false);
            field("3", seconds);
            field("4", running);
            field("5", items, std::vector<RewardTriple>());
            field("6", fullBags, std::vector<FullBag>());
        }
    };
    void fields(auto&) { }
};

// It doesn't say which gift is meant; the server knows which one is due.
struct getReward {
    static constexpr auto route = "gift/onLineGet";
    struct Reply {
        using Form = NumberedReply;
        MoneyLeft money;
        bool running = false;
        int seconds = 0;  // Until the next one.
        std::vector<FullBag> fullBags;  // There was no room, and the gift still waits.

        void fields(auto& field)
        {
            // Expected even when there was no room, so changes() can pass it on without looking at
            // fullBags.
            field("1", money);
            field("2", running);
            field("3", seconds);
            field("4", fullBags, std::vector<FullBag>());
        }
        // Named initializers must keep the order in which PlayerNumbers declares its members:
        // silver before gold.
        PlayerNumbers changes() const { return {.silver = money.silver, .gold = money.gold}; }
    };
    void fields(auto&) { }
    // The reply tells when the next gift comes but not what it is; its items come only with the
    // list.
    auto touches() const { return std::tuple(getRewardList()); }
};

}

// Rewards that wait until they are fetched.
namespace rewardCenter {

struct Waiting {
    using Form = NumberedReply;
    struct Record {
        // A number here, but getReward sends it as text: record 17 is fetched with "17".
        int id = 0;
        int kind = 0;  // A row of data_lingjiang_lingjiang.
        std::string time;
        std::vector<RewardTriple> rewards;
        std::vector<std::string> values;  // They fill the slots of the kind's description.

        void fields(auto& field)
        {
            field("_id", id);
            field("type", kind);
            field("time", time);
            field("item", rewards);
            field("otherData", values, std::vector<std::string>());
        }
    };
    std::vector<Record> records;
    bool bagIsFull = false;  // For one of them at least.
    std::vector<FullBag> fullBags;

    void fields(auto& field)
    {
        field("1", records);
        field("2", bagIsFull, false);
        field("3", fullBags, std::vector<FullBag>());
    }
};

struct getInfo {
    static constexpr auto route = "gift/cList";
    using Reply = Waiting;
    void fields(auto&) { }
};

struct Fetched {
    using Form = NumberedReply;
    MoneyLeft money;
    std::vector<RewardTriple> rewards;  // Also of what has come since he looked.
    std::vector<FullBag> fullBags;  // There was no room, and everything still waits.

    void fields(auto& field)
    {
        field("1", money);
        // Left out when nothing was handed over. Look at fullBags before showing rewards, since an
        // empty list here may mean that the bag was full.
        field("2", rewards, std::vector<RewardTriple>());
        field("3", fullBags, std::vector<FullBag>());
    }
    PlayerNumbers changes() const { return {.silver = money.silver, .gold = money.gold}; }
};

struct getReward {
    static constexpr auto route = "gift/cGet";
    using Reply = Fetched;
    enum Which : int { One = 1, All = 2 };
    // To be set together with id: One with "17" fetches record 17, All goes with an empty id. A
    // request as it is first made says One but names no record, so one of the two has to be
    // changed.
    Which which = One;
    std::string id;  // Of the record; empty for all.

    void fields(auto& field)
    {
        field("t", which);
        field("objId", id);
    }
    // Rewards can be of many kinds, and the request doesn't know which. So it names every list
    // that one could land in, besides the waiting records themselves.
    auto touches() const
    {
        return std::tuple(
            getInfo(), getBag(), gift::list(), getKongFuList(), getHeroList(), getEquipList(), getPetList());
    }
};

}

struct GiftCodeTaken {
    using Form = NumberedReply;
    struct Money {
        int64_t gold = 0, silver = 0;
        // Read by position and not by key, so the order of these lines is the format: 50 and then
        // 2000 is 50 gold and 2000 silver. Swapping them would swap the player's money.
        void entries(auto& entry)
        {
            entry(gold);
            entry(silver);
        }
    };
    std::vector<RewardTriple> rewards;
    std::optional<Money> money;  // What the player has now.
    std::vector<FullBag> fullBags;  // There was no room, and the code still holds.

    void fields(auto& field)
    {
        field("1", rewards, std::vector<RewardTriple>());
        field("2", money);
        field("3", fullBags, std::vector<FullBag>());
    }
    // Without money it returns numbers with nothing set. Passing on the zeros of an empty Money
    // instead would show the player as having neither gold nor silver.
    PlayerNumbers changes() const
    {
        return money ? PlayerNumbers{.silver = money->silver, .gold = money->gold} : PlayerNumbers();
    }
};

struct getCDKeyReward {
    static constexpr auto route = "gift/cdkey";
    using Reply = GiftCodeTaken;
    std::string pfid;
    std::string cdkey;
    std::string chn_flag;

    void fields(auto& field)
    {
        field("pfid", pfid);
        field("cdkey", cdkey);
        field("chn_flag", chn_flag);
    }
    // The same lists as for the getReward of rewardCenter, but without its getInfo(), as no
    // waiting record is used up by a code.
    auto touches() const
    {
        return std::tuple(
            getBag(), gift::list(), getKongFuList(), getHeroList(), getEquipList(), getPetList());
    }
};
