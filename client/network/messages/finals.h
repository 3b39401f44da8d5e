// The finals of the war of the servers: who signs up, the two trees of sixteen players, their bouts, bets on
// them, and the toast to those who have won.
#pragma once

#include "network/messages/cross.h"

namespace cross {

enum class Division : int { Supreme = 0, Renowned = 1 };

struct SignedUp {
    using Form = FlatReply;
    bool isIn = false;
    void fields(auto& field) { field("rtnObj", isIn, false); }
};
struct isSignedUp {
    static constexpr auto route = "cross/crossApply";
    using Reply = SignedUp;
    void fields(auto& field)
    {
        int question = 0;
        field("type", question);
    }
};
struct crossApply {
    static constexpr auto route = "cross/crossApply";
    using Reply = SignedUp;
    enum What : int { Ask = 0, SignUp = 1 };
    int what = SignUp;
    void fields(auto& field) { field("type", what); }
    auto touches() const { return std::tuple(isSignedUp()); }
};

struct crossReportSize {
    static constexpr auto route = "cross/crossReportSize";
    struct Reply {
        using Form = FlatReply;
        int signedUp = 0;
        void fields(auto& field) { field("rtnObj", signedUp); }
    };
    void fields(auto&) { }
};

struct Finalist {
    std::string account;
    int server = 0;
    std::string serverName;
    std::string name;
    int64_t power = 0;
    std::string team;  // A written list.

    std::vector<ShownHero> heroes() const { return readList<ShownHero>(team); }
    std::string key() const { return std::to_string(server) + "#" + account; }
    void fields(auto& field)
    {
        field("account", account);
        field("serverId", server);
        field("serverName", serverName);
        field("name", name);
        field("point", power);
        field("res", team);
    }
};

struct crossStakeList {
    static constexpr auto route = "cross/crossStakeList";
    struct Reply {
        using Form = ReturnReply;
        std::vector<std::vector<Finalist>> divisions;  // Sixteen each, as they stand in the tree.
        std::vector<std::vector<std::vector<std::string>>>
            won;  // By round and division: keys, in the same order.
        std::vector<std::string> bets;  // By division: the key of whom the player bets on now.

        void fields(auto& field)
        {
            field("all", divisions);
            field("rem", won, std::vector<std::vector<std::vector<std::string>>>());
            field("stakeKey", bets, std::vector<std::string>());
        }
    };
    void fields(auto&) { }
};

// A bout of the knockout or the finals, or a bet on a match.
struct Bout {
    enum Winner : int { First = 1, Second = 2 };
    enum State : int { Open = 0, Claimable = 1, Lost = 2, Claimed = 3 };  // Of a bet.
    enum { Knockout = 16 };
    struct Fighter {
        std::string account;
        int server = 0;
        std::string name, serverName;  // Those of the finals are known by the tree.
        std::string hero;  // Who stands for him, written by itself.

        std::optional<ShownHero> shown() const;  // Nothing when it can't be read.
    };

    int64_t id = 0;
    int winner = 0;
    int left = 0;  // How many players are left after its round: 8, 4, 2 or 1, or Knockout.
    Division division = Division::Supreme;
    std::array<Fighter, 2> fighters;

    int state = Open;
    int64_t staked = 0, won = 0;
    int betOn = 0;

    void fields(auto& field)
    {
        field("id", id);
        field("win", winner, 0);
        field("action", state, 0);
        field("set", staked, 0);
        field("get", won, 0);
        field("select", betOn, 0);
        field("popNum", left);
        field("actionType", division, Division::Supreme);
        field("sourceAccount", fighters[0].account, "");
        field("sourceServerId", fighters[0].server, 0);
        field("sourceName", fighters[0].name, "");
        field("sourceServerName", fighters[0].serverName, "");
        field("sourceRes", fighters[0].hero, "");
        field("targetAccount", fighters[1].account, "");
        field("targetServerId", fighters[1].server, 0);
        field("targetName", fighters[1].name, "");
        field("targetServerName", fighters[1].serverName, "");
        field("targetRes", fighters[1].hero, "");
    }
};
struct Bouts {
    using Form = FlatReply;
    std::vector<Bout> all;  // The latest first.
    void fields(auto& field) { field("rtnObj", all, std::vector<Bout>()); }
};

// The bouts of a match, or all of one player.
struct crossBattleInfoHistory {
    static constexpr auto route = "cross/crossBattleInfoHistory";
    using Reply = Bouts;
    enum { AllOfFirst = -1 };
    std::string first;
    int firstServer = 0;
    std::optional<std::string> second = {};
    std::optional<int> secondServer = {};
    int division = AllOfFirst;

    void fields(auto& field)
    {
        field("sourceAcc", first);
        field("sourceIdx", firstServer);
        field("targetAcc", second);
        field("targetIdx", secondServer);
        field("type", division);
    }
};

struct crossBattleInfoShow {
    static constexpr auto route = "cross/crossBattleInfoShow";
    struct Reply {
        using Form = FlatReply;
        std::string written;
        void fields(auto& field) { field("rtnObj", written); }

        std::optional<BattleRecord> record() const;  // Nothing when it can't be read.
    };
    int64_t id = 0;
    void fields(auto& field) { field("id", id); }
};

struct crossStake {
    static constexpr auto route = "cross/crossStake";
    struct Reply {
        using Form = FlatReply;
        bool isTaken = false;
        void fields(auto& field) { field("rtnObj", isTaken, false); }
    };
    std::string account;
    int server = 0;
    Division division = Division::Supreme;

    void fields(auto& field)
    {
        field("targetAcc", account);
        field("targetIdx", server);
        field("type", division);
    }
    auto touches() const { return std::tuple(crossStakeList()); }
};

struct crossStakeHistory {
    static constexpr auto route = "cross/crossStakeHistory";
    struct Reply : Bouts { };
    void fields(auto&) { }
};

struct crossStakeHistoryBonus {
    static constexpr auto route = "cross/crossStakeHistoryBonus";
    struct Reply {
        using Form = FlatReply;
        int64_t silver = 0;
        void fields(auto& field) { field("rtnObj", silver); }
    };
    int64_t id = 0;
    void fields(auto& field) { field("id", id); }
    auto touches() const { return std::tuple(crossStakeHistory()); }
};

struct crossToast {
    static constexpr auto route = "cross/crossToast";
    struct Reply {
        using Form = FlatReply;
        std::vector<RewardTriple> rewards;
        void fields(auto& field) { field("rtnObj", rewards, std::vector<RewardTriple>()); }
    };
    enum Cups : int { One = 0, Ten = 1 };
    int cups = One;
    void fields(auto& field) { field("operType", cups); }
    auto touches() const { return std::tuple(crossHeroHistory()); }
};

}
