// The war of the servers, which players of linked game servers fight week after week.
#pragma once

#include "network/messages/ShownHero.h"
#include "network/messages/TeamSlot.h"
#include "network/messages/VersusReply.h"
#include "network/messages/fmt.h"
#include "network/messages/packet.h"

#include <tuple>

// Of a season: rows of data_kuafuzhanconfig_kuafuzhanconfig. Bets are taken before each round.
enum class WarStage : int {
    Closed = 0,
    Selection = 1,
    SignUp = 2,
    Knockout = 3,
    BetOn16 = 4,
    Of16 = 5,
    BetOn8 = 6,
    Of8 = 7,
    BetOn4 = 8,
    Of4 = 9,
    BetOn2 = 10,
    Of2 = 11,
    Show = 12,
};

namespace cross {

enum Refusal : int {  // Rows of data_error_error.
    IsOver = 3800001,
    IsPause = 3800002,
    ListChanged = 3800003,
    IsFighting = 3800004
};

struct checkOpen {
    static constexpr auto route = "cross/checkOpen";
    struct Reply {
        using Form = ReturnReply;
        WarStage stage = WarStage::Closed;
        int season = 0;  // Counted from 1.
        std::vector<std::string> servers;  // Their names.

        void fields(auto& field)
        {
            field("stateId", stage);
            field("phase", season, 0);
            field("serverNames", servers, std::vector<std::string>());
        }
    };
    void fields(auto&) { }
};

// A list that stands in a reply as a text.
template <class T> std::string writtenList(std::vector<T> list)
{
    return Message::write(list).write();
}
template <class T> std::vector<T> readList(std::string_view text)  // Empty when it can't be read.
{
    Message::Fault fault;
    const auto json = Json::parse(text);
    return json
        ? Message::read<std::vector<T>>(*json, Message::Reading::Loose, fault).value_or(std::vector<T>())
        : std::vector<T>();
}

struct Player {
    std::string account;
    int server = 0;
    std::string serverName;
    std::string name;
    int level = 1;
    int points = 0;
    int rank = 0;
    std::string guild;  // Empty for none.
    int64_t power = 0;
    std::string team;  // A written list.

    std::vector<ShownHero> heroes() const { return readList<ShownHero>(team); }
    void fields(auto& field)
    {
        field("account", account);
        field("serverId", server);
        field("serverName", serverName);
        field("roleName", name);
        field("level", level);
        field("point", points);
        field("rank", rank);
        field("faction", guild, "");
        field("battle_point", power);
        field("resTeam", team);
    }
};

// Whom the player can challenge, or the best of all.
struct Players {
    using Form = ReturnReply;
    std::vector<Player> players;
    int rank = 0, points = 0;  // The player's own.

    // Of those who can be challenged:
    int used = 0, bought = 0;  // Challenges of today.
    double nextList = 0;  // When others can be asked for, in milliseconds since 1970.
    std::string sign;  // Goes with each challenge from this list.
    std::map<std::string, bool> open;  // Who wasn't beaten yet, as keyOf() names him.

    static std::string keyOf(const Player& player)
    {
        return std::to_string(player.server) + "#" + player.account;
    }
    bool isOpen(const Player& player) const
    {
        const auto found = open.find(keyOf(player));
        return found != open.end() && found->second;
    }
    void fields(auto& field)
    {
        field("result", players);
        field("rank", rank);
        field("point", points);
        field("battleNumber", used, 0);
        field("buyNumber", bought, 0);
        field("battleRefresh", nextList, 0);
        field("sign", sign, "");
        field("battleTags", open, std::map<std::string, bool>());
    }
};

struct crossRankList {
    static constexpr auto route = "cross/crossRankList";
    using Reply = Players;
    enum Which : int { Rivals = 0, Best = 1 };
    int which = Rivals;
    void fields(auto& field) { field("type", which); }
};

struct crossReset {  // Others to challenge.
    static constexpr auto route = "cross/crossReset";
    using Reply = Players;
    void fields(auto&) { }
    auto touches() const { return std::tuple(crossRankList()); }
};

struct buyBattleNumber {
    static constexpr auto route = "cross/buyBattleNumber";
    struct Reply {
        using Form = FlatReply;
        enum Answer : int { SoldOut = 1, TooMany = 2, Bought = 3 };
        int answer = Bought;
        void fields(auto& field) { field("rtnObj", answer); }
    };
    int number = 1;
    void fields(auto& field) { field("number", number); }
    auto touches() const { return std::tuple(crossRankList()); }
};

// Who has attacked the player's defence.
struct Attack {
    enum Revenge : int { Open = 0, Won = 1, Lost = 2 };
    int64_t id = 0;
    Player attacker;
    int revenge = Open;

    void fields(auto& field)
    {
        field("id", id);
        field("targetAccount", attacker.account);
        field("targetServerId", attacker.server);
        field("targetServerName", attacker.serverName);
        field("targetName", attacker.name);
        field("targetLevel", attacker.level);
        field("targetPoint", attacker.points);
        field("targetRank", attacker.rank);
        field("targetFaction", attacker.guild, "");
        field("targetBattlePoint", attacker.power);
        field("resTeam", attacker.team);
        field("revengen", revenge, 0);
    }
};

struct battleResult {
    static constexpr auto route = "cross/battleResult";
    struct Reply {
        using Form = ReturnReply;
        std::string info;  // A written list, the latest first.
        int held = 0, lost = 0;  // Defences.

        std::vector<Attack> attacks() const { return readList<Attack>(info); }
        void fields(auto& field)
        {
            field("info", info);
            field("winNum", held);
            field("loseNum", lost);
        }
    };
    void fields(auto&) { }
};

struct crossPvp {
    static constexpr auto route = "cross/crossPvp";
    struct Reply {
        using Form = ReturnReply;
        int outcome = VersusReply::Lost;
        BattleRecord record;
        std::vector<RewardTriple> cards, coins;
        int64_t power = 0;  // Of those who fought.
        int points = 0;  // Less than none after a defeat.

        VersusReply versus() const
        {
            return {.outcome = {{outcome}}, .records = {record}, .cards = cards, .coins = coins};
        }
        void fields(auto& field)
        {
            field("win", outcome);
            field("battleInfo", record);
            field("item", cards, std::vector<RewardTriple>());
            field("coin", coins, std::vector<RewardTriple>());
            field("battlePoint", power);
            field("winPoint", points);
        }
    };
    enum Why : int { Challenge = 1, Revenge = 2 };
    std::string fmt;  // A written team.
    int why = Challenge;
    std::string sign;  // Of the list, or the attack's id.
    std::string account;
    int server = 0;

    void fields(auto& field)
    {
        field("fmt", fmt);
        field("type", why);
        field("z", sign);
        field("targetAcc", account);
        field("targetIdx", server);
    }
    auto touches() const { return std::tuple(crossRankList(), battleResult()); }
};

// Who fights for the player while others attack him, and in the finals.
struct getTeam {
    static constexpr auto route = "cross/getTeam";
    struct Place {
        ObjectId hero = 0;
        int pos = 0;
        void fields(auto& field)
        {
            field("onlyId", hero);
            field("pos", pos);
        }
    };
    struct Reply {
        using Form = ReturnReply;
        std::string info;  // A written list.

        static Reply of(const std::vector<TeamSlot>&);
        std::vector<TeamSlot> team() const;
        void fields(auto& field) { field("info", info); }
    };
    void fields(auto&) { }
};

struct saveTeam {
    static constexpr auto route = "cross/saveTeam";
    using Reply = Done<ReturnReply>;
    std::string fmt;
    void fields(auto& field) { field("fmt", fmt); }
    auto touches() const { return std::tuple(getHeroList()); }  // Whom it names can't be spared.
};

// The three best of a past season.
struct Champion {
    int season = 0, rank = 0;
    std::string name, serverName;
    std::string guild;  // Empty for none.
    std::string hero;  // Who stands for him, written by itself.

    static std::string written(ShownHero hero) { return Message::write(hero).write(); }
    std::optional<ShownHero> shown() const;  // Nothing when it can't be read.

    void fields(auto& field)
    {
        field("phase", season);
        field("rank", rank);
        field("name", name);
        field("server_name", serverName);
        field("faction", guild, "");
        field("res", hero);
    }
};

struct crossHeroHistory {
    static constexpr auto route = "cross/crossHeroHistory";
    struct Reply {
        using Form = ReturnReply;
        std::vector<Champion> champions;
        bool mayToast = false;
        int cups = 0;  // What a toast takes, as many as he has.

        void fields(auto& field)
        {
            field("info", champions);
            field("tag", mayToast, false);
            field("numer", cups, 0);
        }
    };
    void fields(auto&) { }
};

struct showTeam {
    static constexpr auto route = "cross/showTeam";
    struct Reply {
        using Form = ReturnReply;
        std::string info;  // The fields of fmt/list's reply as a list, written as JSON.
        void fields(auto& field) { field("info", info); }

        static Reply of(OthersFormation);
        std::optional<OthersFormation> lineUp() const;  // Nothing when it can't be read.
    };
    std::string account;
    int server = 0;

    void fields(auto& field)
    {
        field("targetAcc", account);
        field("targetIdx", server);
    }
};

}
