// A boss whom many fight at once: the world's dragon. What is told of the fight itself has names that hold
// for the bosses of guilds as well.
#pragma once

#include "network/messages/BattleRecord.h"
#include "network/messages/PlayerNumbers.h"
#include "network/messages/Reward.h"
#include "network/messages/VersusReply.h"

enum class BossFinish { Runs = 1, Over = 2 };

// What a player has done, and what he has to wait for.
struct BossStanding {
    int strikes = 0;
    int64_t damage = 0;
    std::string share;  // Of the boss's life.
    int bonus = 0;  // To the damage, in per cent.
    int rank = 0;  // 0: none yet.
    int64_t revival = 0;  // Its price in gold.
    int silverWait = 0, wait = 0;  // Seconds, until silver inspires again and until he is back on his feet.
    int64_t lastDamage = 0;

    void fields(auto& field)
    {
        field("num", strikes);
        field("hurt", damage);
        field("hurtR", share);
        field("hurtAdd", bonus);
        field("rank", rank, 0);
        field("nxtLiveGold", revival);
        field("silverWait", silverWait, 0);
        field("battleWait", wait, 0);
        field("curHurt", lastDamage, 0);
    }
};

struct BossState {
    using Form = NumberedReply;
    struct Boss {
        int left = 0;  // Seconds.
        std::string name;
        int level = 0;
        int64_t life = 0, fullLife = 0;
        void fields(auto& field)
        {
            field("endTime", left);
            field("name", name);
            field("level", level);
            field("life", life);
            field("lifeTotal", fullLife);
        }
    };
    struct Hit {
        std::string name;
        int64_t damage = 0;
        void fields(auto& field)
        {
            field("name", name);
            field("hurt", damage);
        }
    };
    Boss boss;
    BossStanding own;
    std::vector<Hit> hits;  // Of others, since the player asked last.

    void fields(auto& field)
    {
        field("1", boss);
        field("2", own);
        field("3", hits, std::vector<Hit>());
    }
};

struct BossStrike {
    using Form = NumberedReply;
    std::optional<VersusReply::One<BattleRecord>> records;  // Nothing when there was no fight.
    std::vector<RewardTriple> rewards;
    std::optional<BossStanding> own;
    int wait = 0;  // He isn't back on his feet yet.
    BossFinish finish = BossFinish::Runs;
    std::optional<int64_t> gold;
    std::optional<int> found;  // So many things besides the coins.

    BattleRecord record() const { return records ? records->value : BattleRecord(); }
    PlayerNumbers changes() const { return {.gold = gold}; }
    void fields(auto& field)
    {
        field("2", records);
        field("3", rewards, std::vector<RewardTriple>());
        field("4", own);
        field("5", wait, 0);
        field("6", finish);
        field("7", gold);
        field("8", found);
    }
};

struct BossPaid {
    using Form = NumberedReply;
    BossStanding own;
    BossFinish finish = BossFinish::Runs;
    int64_t gold = 0, silver = 0;
    int outcome = 0;  // 0: it has inspired, 1: it was in vain. When it was to revive, 1: he is on his feet.

    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
    void fields(auto& field)
    {
        field("1", own);
        field("2", finish);
        field("3", gold);
        field("4", silver);
        field("5", outcome, 0);
    }
};

struct BossResult {
    using Form = NumberedReply;
    struct Told {
        std::string slayer;  // Empty: he went by himself.
        int64_t damage = 0;
        int rank = 0;
        int left = 0;
        int64_t life = 0, fullLife = 0;
        void fields(auto& field)
        {
            field("kill", slayer, "");
            field("hurt", damage);
            field("rank", rank, 0);
            field("endTime", left, 0);
            field("bossLife", life);
            field("lifeTotal", fullLife);
        }
    };
    Told told;
    std::vector<RewardTriple> rewards;
    BossFinish finish = BossFinish::Runs;

    void fields(auto& field)
    {
        field("1", told);
        field("2", rewards, std::vector<RewardTriple>());
        field("3", finish);
    }
};

struct BossRanking {
    using Form = NumberedReply;
    struct Row {
        int rank = 0;  // 0: he struck last.
        std::string account, name;
        int level = 0;
        int64_t damage = 0;
        std::string guild;
        void fields(auto& field)
        {
            field("rank", rank);
            field("acc", account, "");
            field("name", name);
            field("lv", level);
            field("hurt", damage, 0);
            field("faction", guild, "");
        }
    };
    std::vector<Row> rows;
    void fields(auto& field) { field("1", rows); }
};

namespace worldBoss {

struct History {
    using Form = NumberedReply;
    struct Last {
        int level = 0;
        std::string name;
        std::vector<std::string> best;  // Up to three, by their damage.
        std::string slayer;
        void fields(auto& field)
        {
            field("level", level);
            field("name", name);
            field("top3Name", best, std::vector<std::string>());
            field("killName", slayer, "");
        }
    };
    int seconds = 0;  // Until he wakes; 0: he is awake.
    std::optional<Last> last;
    void fields(auto& field)
    {
        field("1", seconds);
        field("2", last);
    }
};

struct history {
    static constexpr auto route = "bossbattle/history";
    using Reply = History;
    void fields(auto&) { }
};

struct rank {
    static constexpr auto route = "bossbattle/top";
    using Reply = BossRanking;
    void fields(auto&) { }
};

struct state {
    static constexpr auto route = "bossbattle/state";
    using Reply = BossState;
    void fields(auto&) { }
};

struct pay {
    static constexpr auto route = "bossbattle/pay";
    using Reply = BossPaid;
    enum Use : int { InspireSilver = 1, InspireGold, Revive };
    int use = 0;
    void fields(auto& field) { field("use", use); }
    auto touches() const { return std::tuple(state()); }
};

struct battle {
    static constexpr auto route = "bossbattle/pve";
    using Reply = BossStrike;
    void fields(auto&) { }
    auto touches() const { return std::tuple(state()); }
};

struct result {
    static constexpr auto route = "bossbattle/result";
    using Reply = BossResult;
    void fields(auto&) { }
};

}
