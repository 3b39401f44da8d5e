// The bosses of the guild's dungeon. One stands in front; whoever strikes him takes from the life that all
// members share:
//
//     const Struck struck = strike(role, boss, teamOf(role, team));
//
// On Monday everybody is paid for the damage of the week and for the slain whose reward he hasn't taken, and
// the dungeon begins anew.
#pragma once

#include "data/data_union_fuben_union_fuben.h"
#include "network/messages/BattleRecord.h"
#include "network/messages/union/dungeon.h"
#include "rules/LineUp.h"
#include "server/game/People.h"
#include "server/game/union/Guild.h"

struct GuildBosses {
    using Row = data_union_fuben_union_fuben;
    struct Striker {
        int strikes = 0;
        int64_t damage = 0;
        int64_t since = 0;  // In seconds since 1970.
        bool rewarded = false;  // Has taken what the boss's death brings.
        void fields(auto& field)
        {
            field("strikes", strikes);
            field("damage", damage);
            field("since", since);
            field("rewarded", rewarded);
        }
    };
    struct Hit {
        int64_t role = 0;
        int64_t damage = 0;
        void fields(auto& field)
        {
            field("role", role);
            field("damage", damage);
        }
    };
    struct Boss {
        int64_t life = 0;
        std::map<int64_t, Striker> strikers;  // By role.
        std::vector<Hit> hits;  // The latest last; of a dead one, his death.
        void fields(auto& field)
        {
            field("life", life);
            field("strikers", strikers);
            field("hits", hits);
        }
    };
    std::map<int, Boss> struck;  // By row.
    void fields(auto& field) { field("struck", struck); }

    int64_t lifeOf(const Row&) const;
    GuildBoss::State stateOf(const Row&, int dungeonLevel) const;
    Striker strikerOf(const Row&, int64_t role) const;
    int chapter(int dungeonLevel) const;  // The furthest with a boss who isn't closed.
};
GuildBosses& bossesOf(World&, int guild);
void deepen(GuildRecord&, const std::vector<const Person*>& members);  // Its bosses have to last them a week.
bool isRewarded(Role&, const GuildBosses::Row&);  // In whichever guild he was this week.

struct Struck {
    BattleRecord record;
    int64_t damage = 0;
};
Struck strike(Role&, const GuildBosses::Row&, const LineUp& team);
