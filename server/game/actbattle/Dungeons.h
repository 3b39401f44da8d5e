// What a role has of the challenge dungeons: today's tries, the teams that were saved, and the fight that is
// under way. Each kind has a file of its own.
#pragma once

#include "data/data_huodongfuben_huodongfuben.h"
#include "network/messages/TeamSlot.h"
#include "network/messages/actbattle.h"
#include "rules/Fighter.h"
#include "server/World.h"
#include "server/game/Daily.h"
#include "server/game/Tries.h"

struct Dungeons {
    static constexpr auto part = "dungeons";
    enum Refused {
        BoughtAll = 1602,
        NoTries = 800004,
        BagsFull = 800005,
        TriesLeft = 800006,
        NobodyFights = 800016,
        LeadStays = 2900088,
        NotNow = 2900094,
    };

    struct Today {
        Tries elites, trueBodies;
        std::map<int, Tries> activities;
        void fields(auto& field)
        {
            field("elites", elites);
            field("trueBodies", trueBodies);
            field("activities", activities);
        }
    };
    struct Fight {
        std::string what;  // A new one takes its place.
        int wave = 0;  // The next.
        std::string team;
        std::vector<int> fallen;  // By their places on the board.

        void fields(auto& field)
        {
            field("what", what);
            field("wave", wave);
            field("team", team);
            field("fallen", fallen);
        }
    };

    Daily<Today> today;
    int climbed = 0;  // Steps of the elite ladder.
    std::map<int, std::string> teams;  // By activity.
    Fight fight;

    void fields(auto& field)
    {
        field("today", today);
        field("climbed", climbed);
        field("teams", teams);
        field("fight", fight);
    }
};

const data_huodongfuben_huodongfuben& activityOf(int id);  // Refuses one that isn't there.

// Fights one wave. The first begins with a team; the others go on with those who still stand, and only after
// the one before was won.
struct Wave {
    BattleRecord record;
    bool isLast = true;
    int64_t power = 0;  // Of the whole team.

    bool isWon() const { return isLast && record.isWon(); }  // All of them.
};
Wave fightWave(Role&, const std::string& what, const std::vector<int>& foes, int wave, int rounds,
    const std::vector<TeamSlot>& team);

std::vector<TeamSlot> ownTeam(Role&);  // The line-up.
std::vector<TeamSlot> sentTeam(std::string_view fmt);  // Refuses what is no team, and one of nobody.
bool hasCard(Role&, const std::vector<TeamSlot>&, int card);
bool hasLead(Role&, const std::vector<TeamSlot>&);
