// The arena, and the shops that take its points.
#pragma once

#include "network/messages/FoeChecked.h"
#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"
#include "network/messages/ShownHero.h"
#include "network/messages/VersusReply.h"

#include <tuple>

struct ArenaPlayer {
    std::string account;
    std::string name;
    int level = 1;
    int rank = 0;
    int64_t power = 0;
    std::string guild;  // Empty for none.
    int silver = 0, prestige = 0;  // What this rank brings in the evening.
    std::vector<ShownHero> heroes;

    void fields(auto& field)
    {
        field("acc", account);
        field("name", name);
        field("level", level);
        field("rank", rank);
        field("attrack", power);
        field("faction", guild, "");
        field("getSilver", silver);
        field("getPopual", prestige);
        field("card", heroes);
    }
};

// Whom the player may challenge, himself among them.
struct ArenaList {
    using Form = NumberedReply;
    std::vector<ArenaPlayer> players;
    int rank = 0;
    int64_t prestige = 0;
    int64_t seconds = 0;  // Until the rewards for ranks.
    int period = 1;  // 1 or 2: which of two captions the time has.
    int best = 0;  // His highest rank ever.

    void fields(auto& field)
    {
        field("1", players);
        field("2", rank);
        field("3", prestige);
        field("4", seconds);
        field("5", period);
        field("6", best);
    }
};

struct getArenaData {
    static constexpr auto route = "arena/list";
    using Reply = ArenaList;
    void fields(auto&) { }
};

struct ArenaBest {
    using Form = NumberedReply;
    std::vector<ArenaPlayer> players;
    void fields(auto& field) { field("1", players); }
};

struct getArenaRank {
    static constexpr auto route = "arena/rlist";
    using Reply = ArenaBest;
    void fields(auto&) { }
};

struct ArenaFought : VersusReply {
    enum Status : int { Fought = 1, RanksChanged = 2, PaysNow = 3 };
    struct Told : FightersTold {
        int climbed = 0;  // Places.
        int newRank = 0;
        int gold = 0;  // For the climb.

        void fields(auto& field)
        {
            FightersTold::fields(field);
            field("upperRank", climbed, 0);
            field("newRank", newRank, 0);
            field("gold", gold, 0);
        }
    };

    std::optional<Told> told;
    int status = Fought;
    std::optional<int> level;
    std::optional<int64_t> exp;

    void fields(auto& field)
    {
        VersusReply::fields(field);
        field("5", told);
        field("6", status);
        field("7", level);
        field("8", exp);
    }
    PlayerNumbers changes() const { return {.exp = exp, .lv = level}; }
};

// Fights whoever the last check has found at this rank.
struct ArenaBattle {
    static constexpr auto route = "arena/dare";
    using Reply = ArenaFought;
    int rank = 0;
    void fields(auto& field) { field("rank", rank); }
    auto touches() const { return std::tuple(getArenaData()); }
};

struct sendCheckRankList {
    static constexpr auto route = "arena/check";
    using Reply = FoeChecked;
    std::string acc2;
    int rank = 0;

    void fields(auto& field)
    {
        field("acc2", acc2);
        field("rank", rank);
    }
};

struct getRewardCenter {
    static constexpr auto route = "arena/reward";
    using Reply = Done<NumberedReply>;
    void fields(auto&) { }
};

// Whose goods: they are told and sold by the same messages.
enum class PrestigeShop : int { Arena = 1, Tower = 2, War = 3 };

namespace exchange {

struct Left {
    int id = 0;  // A row of the shop's table.
    int left = -1;  // Exchanges; -1: as many as he wants.
    int64_t had = 0;  // How many he owns of what it gives.

    void fields(auto& field)
    {
        field("id", id);
        field("num1", left);
        field("had", had);
    }
};

struct List {
    using Form = NumberedReply;
    std::vector<Left> goods;
    int64_t money = 0;  // What he has to pay with.

    void fields(auto& field)
    {
        field("1", goods);
        field("2", money);
    }
};

struct getData {
    static constexpr auto route = "arena/excList";
    using Reply = List;
    std::optional<PrestigeShop> shopType;  // Without it, the arena's.

    PrestigeShop shop() const { return shopType.value_or(PrestigeShop::Arena); }
    void fields(auto& field) { field("shopType", shopType); }
};

struct Exchanged {
    using Form = NumberedReply;
    Left goods;
    std::vector<FullBag> fullBags;  // Then nothing was exchanged.
    int64_t money = 0;

    void fields(auto& field)
    {
        field("1", goods);
        field("2", fullBags, std::vector<FullBag>());
        field("3", money);
    }
};

struct exchange {
    static constexpr auto route = "arena/exchange";
    using Reply = Exchanged;
    int id = 0;
    std::optional<PrestigeShop> shopType;
    int num = 1;

    PrestigeShop shop() const { return shopType.value_or(PrestigeShop::Arena); }
    void fields(auto& field)
    {
        field("id", id);
        field("shopType", shopType);
        field("num", num);
    }
    auto touches() const { return std::tuple(getData{shopType}); }
};

}
