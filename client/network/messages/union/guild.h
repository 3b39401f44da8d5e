// The player's guild and all others: entering, looking for one, founding it, and who leads it.
#pragma once

#include "constant/Guild.h"
#include "network/Message.h"
#include "network/messages/PlayerNumbers.h"

#include <tuple>

// Where the answer holds nothing else: 0 when it was done.
struct GuildDone {
    using Form = ReturnReply;
    int success = 0;
    void fields(auto& field) { field("success", success); }
};

// The player's own.
struct OwnGuild {
    using Form = ReturnReply;
    int id = 0;
    std::string name;
    int level = 0;  // Of the hall.
    int room = 0, members = 0;
    int64_t power = 0;
    std::string leader;  // The id of his role.
    std::string notice;  // For members.
    std::string manifesto;  // For everybody else.
    int64_t funds = 0;
    int workshop = 0, shop = 0, dragonHall = 0, dungeon = 0;  // Levels.
    int64_t contribution = 0;  // That the player can spend.
    GUILD_JOB_TYPE job = GUILD_JOB_TYPE::normal;  // His own.
    std::optional<int64_t> gold;  // What he has left after founding it.

    void fields(auto& field)
    {
        field("id", id);
        field("name", name, "");
        field("level", level, 0);
        field("roleNum", room, 0);
        field("nowRoleNum", members, 0);
        field("sumAttack", power, 0);
        field("bossId", leader, "");
        field("unionIndes", notice, "");
        field("unionOutdes", manifesto, "");
        field("currentUnionMoney", funds, 0);
        field("workShopLevel", workshop, 0);
        field("shopLevel", shop, 0);
        field("greenDragonTempleLevel", dragonHall, 0);
        field("fblevel", dungeon, 0);
        field("selfMoney", contribution, 0);
        field("jopType", job, GUILD_JOB_TYPE::normal);
        field("surplusGold", gold);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

// As lists show it.
struct ListedGuild {
    int id = 0;
    std::string name;
    int level = 1;
    int rank = 0;
    std::string leader;
    int leaderLevel = 1;
    int members = 0, room = 0;
    int64_t power = 0;
    std::string manifesto;
    bool applied = false;  // By this player.

    void fields(auto& field)
    {
        field("id", id);
        field("name", name);
        field("level", level);
        field("rank", rank, 0);
        field("leaderName", leader);
        field("leaderLevel", leaderLevel);
        field("nowRoleNum", members, 0);
        field("roleNum", room, 0);
        field("sumAttack", power);
        field("unionOutdes", manifesto, "");
        field("apply", applied, false);
    }
};

// A leader stays away, and others may take his seat.
struct LeaderWanted {
    using Form = ReturnReply;
    enum class May { Not = 0, Nominate = 1, HasNominated = 2 };
    May state = May::Not;
    std::vector<std::string> names;  // Who want it.
    int seconds = 0;  // Until it is decided.

    void fields(auto& field)
    {
        field("state", state);
        field("names", names, std::vector<std::string>());
        field("time", seconds, 0);
    }
};

struct GuildEntered {
    using Form = ReturnReply;
    bool isMember = false;
    std::optional<OwnGuild> guild;
    std::optional<std::vector<ListedGuild>> list;  // Who has none sees the first of all.
    int total = 0;
    int applications = 0;  // Guilds that the player waits for.
    bool isLeaderWanted = false;
    std::optional<LeaderWanted> wanted;

    void fields(auto& field)
    {
        field("inUnion", isMember);
        field("union", guild);
        field("unionList", list);
        field("totalNum", total, 0);
        field("applyNum", applications, 0);
        field("changeCover", isLeaderWanted, false);
        field("coverVO", wanted);
    }
};

struct GuildPage {
    using Form = ReturnReply;
    std::vector<ListedGuild> list;
    int total = 0;  // On all pages.
    std::optional<GUILD_JOB_TYPE> job;

    void fields(auto& field)
    {
        field("unionList", list, std::vector<ListedGuild>());
        field("totalNum", total, 0);
        field("jopType", job);
    }
};

struct GuildRanking {
    using Form = ReturnReply;
    int hasNone = 1;  // 0: the player has a guild, and here is where it stands.
    int rank = 0;
    int64_t power = 0;
    std::vector<ListedGuild> list;  // The strongest first.

    void fields(auto& field)
    {
        field("isInUnion", hasNone);
        field("myrank", rank, 0);
        field("mysumAttack", power, 0);
        field("unionList", list, std::vector<ListedGuild>());
    }
};

struct SeatTime {
    using Form = ReturnReply;
    std::optional<int> seconds;  // Nothing when it is decided.
    void fields(auto& field) { field("time", seconds); }
};

namespace Guild {

struct main {
    static constexpr auto route = "union/enterUnion";
    using Reply = GuildEntered;
    int num = 30;  // Guilds a page.
    void fields(auto& field) { field("num", num); }
};

struct search {
    static constexpr auto route = "union/searcheUnion";
    using Reply = GuildPage;
    std::string unionName;  // Part of it. Empty: all.
    int startIndex = 0;
    int total = 30;

    void fields(auto& field)
    {
        field("unionName", unionName);
        field("start", startIndex);
        field("total", total);
    }
};

struct apply {
    static constexpr auto route = "union/applyUnion";
    using Reply = GuildDone;
    int id = 0;
    int type = 0;  // 0 applies, 1 takes it back.

    void fields(auto& field)
    {
        field("uid", id);
        field("type", type);
    }
    auto touches() const { return std::tuple(main{100}); }  // Also of those further down.
};

struct create {
    static constexpr auto route = "union/createUnion";
    using Reply = OwnGuild;
    std::string name;
    int type = 0;  // For gold.

    void fields(auto& field)
    {
        field("name", name);
        field("type", type);
    }
    auto touches() const { return std::tuple(main()); }
};

struct rank {
    static constexpr auto route = "union/showUnionRank";
    using Reply = GuildRanking;
    void fields(auto&) { }
};

struct modify {
    static constexpr auto route = "union/updateUnionIndes";
    using Reply = GuildDone;
    enum Text : int { Notice = 0, Manifesto = 1 };
    std::string text;
    Text type = Notice;

    void fields(auto& field)
    {
        field("msg", text);
        field("type", type);
    }
    auto touches() const { return std::tuple(main()); }
};

struct demise {
    static constexpr auto route = "union/abdication";
    using Reply = GuildDone;
    void fields(auto&) { }
    auto touches() const { return std::tuple(main()); }
};

struct zijian {
    static constexpr auto route = "union/coverLeader";
    using Reply = LeaderWanted;
    std::string leaderId;
    void fields(auto& field) { field("leaderId", leaderId); }
    auto touches() const { return std::tuple(main()); }
};

struct updateUnionLeader {
    static constexpr auto route = "union/updateUnionLeader";
    using Reply = SeatTime;
    void fields(auto&) { }
};

}
