// The top lists.
#pragma once

#include "network/Message.h"

// The numbers are fixed by hand because sendRankListReq passes this on as "type"; reordering the
// names leaves them alone.
enum class TopList : int { Arena = 1, Level = 2, Power = 3, Campaign = 4 };

struct RankListEntry {
    int rank = 0;
    std::string name;
    std::string account;
    int level = 0;
    int64_t power = 0;
    int resId = 0, cls = 1;  // The hero who stands for him.
    std::string guild;  // Empty for none.
    int stars = 0;  // In the campaign,
    int stage = 0;  // and how far he has come there.
    int64_t roleId = 0;

    void fields(auto& field)
    {
        // The third argument repeats each member's initial value, 1 for cls and 0 or empty for the
        // others, so change both together.
        field("rank", rank, 0);
        field("name", name, "");
        field("account", account, "");
        field("grade", level, 0);
        field("attack", power, 0);
        field("resId", resId, 0);
        field("cls", cls, 1);
        field("faction", guild, "");
        field("battleStars", stars, 0);
        field("battleId", stage, 0);
        field("roleId", roleId, 0);
    }
};

struct RankListReply {
    using Form = ReturnReply;
    // Kept apart from the players, so his own numbers have a place even when rank is 0 and he
    // isn't among them.
    struct Own {
        int rank = 0;  // 0: not placed.
        int level = 0;
        int64_t power = 0;
        int stars = 0;
        int64_t prestige = 0;

        void fields(auto& field)
        {
            field("rank", rank, 0);
            field("grade", level, 0);
            field("attack", power, 0);
            field("battleStars", stars, 0);
            field("prestige", prestige, 0);
        }
    };
    std::vector<RankListEntry> players;
    Own own;

    void fields(auto& field)
    {
        field("infos", players);
        field("myRank", own);
    }
};

// The reply doesn't say which list it holds, so whoever asks must remember listType. Left alone,
// it asks for Arena.
struct sendRankListReq {
    static constexpr auto route = "rank/list";
    using Reply = RankListReply;
    TopList listType = TopList::Arena;
    void fields(auto& field) { field("type", listType); }
};
