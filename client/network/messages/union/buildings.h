// The guild's hall, workshop and shop, and what has happened in the guild.
#pragma once

#include "constant/Guild.h"
#include "network/messages/packet.h"
#include "network/messages/union/guild.h"

// Who has given what to the guild.
struct GuildGift {
    std::string name;
    int paid = 0;  // Silver or gold.
    int contribution = 0;  // What he got for it,
    int funds = 0;  // and what the guild got.

    void entries(auto& entry)
    {
        entry(name);
        entry(paid);
        entry(contribution);
        entry(funds);
    }
};

struct GuildHall {
    using Form = ReturnReply;
    int vip = 0;
    int given = 0;  // Members who have given today, of so many.
    int members = 0;
    int hasGiven = 0;  // 0: the player hasn't given today.
    int level = 1;
    int64_t funds = 0;
    std::vector<GuildGift> gifts;  // The latest first.

    void fields(auto& field)
    {
        field("viplevel", vip);
        field("contributed", given);
        field("roleMaxNum", members);
        field("isCon", hasGiven);
        field("unionLevel", level);
        field("currentUnionMoney", funds);
        field("dynamciList", gifts, std::vector<GuildGift>());
    }
    PlayerNumbers changes() const { return {.vip = vip}; }
};

struct GuildDonation {
    using Form = ReturnReply;
    int64_t silver = 0, gold = 0;  // What the player has left.

    void fields(auto& field)
    {
        field("surplusSliver", silver);
        field("surplusGod", gold);
    }
    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
};

// What the workshop can make.
struct WorkshopLine {
    int id = 0;  // A row of data_union_gongfang_union_gongfang.
    int isLocked = 0;  // 0: it is open.
    int itemId = 0;
    ITEM_TYPE itemType = {};
    int normalNum = 0, fastNum = 0;  // What a run gives.

    void fields(auto& field)
    {
        field("id", id);
        field("isOpen", isLocked);
        field("itemId", itemId);
        field("itemType", itemType);
        field("normalNum", normalNum);
        field("fastNum", fastNum);
    }
};

enum class WorkshopPace { Fast = 0, Normal = 1 };

struct GuildWorkshop {
    using Form = ReturnReply;
    std::vector<RewardTriple> rewards;  // What was made while the player was away.
    int level = 0;
    int64_t funds = 0;
    int64_t gold = 0;  // The player's own.
    int freeRuns = 0, extraRuns = 0;  // What he has left today,
    int extraCost = 0;  // and what one more takes in gold.
    std::vector<WorkshopLine> lines;
    int isIdle = 1;  // 0: something is being made, and the rest tells of it.
    int line = 0;
    int64_t seconds = 0;  // Left.
    WorkshopPace pace = WorkshopPace::Normal;

    void fields(auto& field)
    {
        field("rewardList", rewards, std::vector<RewardTriple>());
        field("workShopLevel", level);
        field("currentUnionMoney", funds);
        field("gold", gold);
        field("freeCount", freeRuns);
        field("extNum", extraRuns);
        field("extGoldNum", extraCost);
        field("typeList", lines);
        field("isWork", isIdle);
        field("workType", line, 0);
        field("surplusTime", seconds, 0);
        field("overtimeflag", pace, WorkshopPace::Normal);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct WorkshopStarted {
    using Form = ReturnReply;
    int64_t seconds = 0;
    int64_t gold = 0;
    int freeRuns = 0, extraRuns = 0;
    int extraCost = 0;

    void fields(auto& field)
    {
        field("surplusTime", seconds);
        field("surplusGold", gold);
        field("freeCount", freeRuns);
        field("extCount", extraRuns);
        field("extCostGold", extraCost);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct WorkshopFinished {
    using Form = ReturnReply;
    int64_t gold = 0;
    std::vector<RewardTriple> rewards;

    void fields(auto& field)
    {
        field("gold", gold);
        field("rewardList", rewards, std::vector<RewardTriple>());
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct WorkshopTime {
    using Form = ReturnReply;
    int stillRuns = 0;  // 0: it is over, and here is what was made.
    int64_t seconds = 0;
    std::vector<RewardTriple> rewards;

    void fields(auto& field)
    {
        field("isOver", stillRuns);
        field("leftTime", seconds, 0);
        field("rewardList", rewards, std::vector<RewardTriple>());
    }
};

// A building after it was raised. What only one of them has, the others leave out.
struct BuildingRaised {
    using Form = ReturnReply;
    int level = 0;
    int64_t funds = 0;
    std::optional<int> members;  // That the guild can have: of the hall.
    std::optional<std::vector<WorkshopLine>> lines;  // Of the workshop.

    void fields(auto& field)
    {
        field("buildLevel", level);
        field("currentUnionMoney", funds);
        field("roleMaxNum", members);
        field("typeList", lines);
    }
};

struct GuildEvent {
    int id = 0;  // A row of data_union_dongtai_union_dongtai.
    int64_t time = 0;  // In milliseconds since 1970.
    std::vector<Json> values;  // What stands in its slots.
    int level = 1;  // Of the member whom it is about.
    int resId = 0;  // The hero card that stands for him, and its class.
    int cls = 0;
    std::string account;

    void fields(auto& field)
    {
        field("id", id);
        field("createTime", time);
        field("desList", values, std::vector<Json>());
        field("roleLevel", level);
        field("resId", resId);
        field("cls", cls, 0);
        field("roleAcc", account);
    }
};

struct GuildEvents {
    using Form = ReturnReply;
    Message::Readable<GuildEvent> events;  // The latest first.
    std::optional<GUILD_JOB_TYPE> job;

    void fields(auto& field)
    {
        field("dynamicList", events);
        field("jopType", job);
    }
};

// The two shelves of the guild's shop: treasures change every few hours, goods open with its level.
enum class GuildShelf { Treasures = 1, Goods = 2, Both = 3 };

struct GuildGoods {
    int id = 0;
    int itemId = 0;
    ITEM_TYPE type = {};
    int cost = 0;  // In contribution.
    int left = 0;  // Of a treasure for the whole guild, of other goods for the player.
    int held = 0;
    int num = 1;
    int mayBuy = 1;  // 0: the player has bought this treasure.
    int openLevel = 0;  // Of the shop.
    int limit = 1;  // 1: so many a day, 2: so many at all.

    void fields(auto& field)
    {
        field("id", id);
        field("itemId", itemId);
        field("type", type);
        field("cost", cost);
        field("exchange", left);
        field("had", held, 0);
        field("num", num, 1);
        field("hasBuy", mayBuy, 1);
        field("openLevel", openLevel, 0);
        field("exchangeType", limit, 1);
    }
};

struct GuildShop {
    using Form = ReturnReply;
    int64_t seconds = 0;  // Until other treasures come.
    int64_t contribution = 0;  // That the player can spend.
    int level = 0;
    int64_t funds = 0;
    std::optional<std::vector<GuildGoods>> treasures, goods;  // Those that were asked for.
    std::optional<GUILD_JOB_TYPE> job;

    void fields(auto& field)
    {
        field("surplusTime", seconds);
        field("lastContribute", contribution);
        field("shopLevel", level);
        field("unionCurrentMoney", funds);
        field("shopListA", treasures);
        field("shopListB", goods);
        field("jopType", job);
    }
};

struct GuildTreasures {
    using Form = ReturnReply;
    int64_t seconds = 0;
    std::vector<GuildGoods> treasures;

    void fields(auto& field)
    {
        field("leftTime", seconds);
        field("shopListA", treasures);
    }
};

struct GuildPurchase {
    using Form = ReturnReply;
    std::vector<FullBag> fullBags;  // Then nothing was bought.
    int hasChanged = 0;  // 1: nothing was bought, since the goods are others by now.
    int left = 0, held = 0;  // Of what was bought, unless it is a treasure.
    std::optional<std::vector<GuildGoods>> treasures, goods;
    std::optional<int64_t> contribution;

    void fields(auto& field)
    {
        field("checkBagList", fullBags, std::vector<FullBag>());
        field("isrefresh", hasChanged, 0);
        field("leftNum", left, 0);
        field("hadNum", held, 0);
        field("shopListA", treasures);
        field("shopListB", goods);
        field("lastContribute", contribution);
    }
};

namespace Guild {

struct enterMainBuilding {
    static constexpr auto route = "union/enterMainBuilding";
    using Reply = GuildHall;
    void fields(auto&) { }
};

struct unionDonate {
    static constexpr auto route = "union/unionDonate";
    using Reply = GuildDonation;
    int unionid = 0;
    int donatetype = 0;

    void fields(auto& field)
    {
        field("unionid", unionid);
        field("donatetype", donatetype);
    }
    auto touches() const { return std::tuple(enterMainBuilding()); }
};

struct showDynamicList {
    static constexpr auto route = "union/showDynamicList";
    using Reply = GuildEvents;
    void fields(auto&) { }
};

struct enterWorkShop {
    static constexpr auto route = "union/enterWorkShop";
    using Reply = GuildWorkshop;
    void fields(auto&) { }
    auto touches() const { return std::tuple(getBag()); }  // What was made comes with the answer.
};

struct unionWorkShopProduct {
    static constexpr auto route = "union/unionWorkShopProduct";
    using Reply = WorkshopStarted;
    int unionid = 0;
    WorkshopPace pace = WorkshopPace::Normal;
    int line = 0;

    void fields(auto& field)
    {
        field("unionid", unionid);
        field("overtimeflag", pace);
        field("worktype", line);
    }
    auto touches() const { return std::tuple(enterWorkShop()); }
};

struct unionWorkShopGetReward {
    static constexpr auto route = "union/unionWorkShopGetReward";
    using Reply = WorkshopFinished;
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
    auto touches() const { return std::tuple(enterWorkShop()); }
};

struct checkWorkShopTime {
    static constexpr auto route = "union/checkWorkShopTime";
    using Reply = WorkshopTime;
    int type = 1;
    void fields(auto& field) { field("type", type); }
};

struct unionShopList {
    static constexpr auto route = "union/unionShopList";
    using Reply = GuildShop;
    GuildShelf shopflag = GuildShelf::Both;
    int unionId = 0;

    void fields(auto& field)
    {
        field("shopflag", shopflag);
        field("unionId", unionId);
    }
};

struct checkUnionShopTime {
    static constexpr auto route = "union/checkUnionShopTime";
    using Reply = GuildTreasures;
    void fields(auto&) { }
};

struct exchangeGoods {
    static constexpr auto route = "union/exchangeGoods";
    using Reply = GuildPurchase;
    int id = 0;
    int count = 1;
    GuildShelf type = GuildShelf::Treasures;

    void fields(auto& field)
    {
        field("id", id);
        field("count", count);
        field("type", type);
    }
    auto touches() const { return std::tuple(unionShopList(), getBag()); }
};

// Raises a building for the guild's funds.
struct unionLevelUp {
    static constexpr auto route = "union/unionLevelUp";
    using Reply = BuildingRaised;
    int unionid = 0;
    GUILD_BUILD_TYPE buildtype = {};
    int level = 0;  // To which, as the player has read it: another officer may raise it meanwhile.

    void fields(auto& field)
    {
        field("unionId", unionid);
        field("buildtype", buildtype);
        field("level", level);
    }
};
// The same from the screen of a building, which List tells of.
template <class List> struct raise : unionLevelUp {
    auto touches() const { return std::tuple(List(), main()); }
};

}
