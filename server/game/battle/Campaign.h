// How far a role has come in the campaign, and what he has left there today. Whoever lets him fight asks
// first and says what came of it:
//
//     const data_battle_battle& stage = openStage(role, message.id, message.type);
//     if (triesLeft(role, stage) < 1)
//         refuse(Campaign::NoTries);
//     ...
//     won(role, stage, message.type);
#pragma once

#include "network/messages/packet.h"
#include "rules/CampaignRules.h"
#include "server/World.h"
#include "server/game/Daily.h"

struct data_battle_battle;
struct data_field_field;

struct Campaign {
    static constexpr auto part = "campaign";
    enum Refused { NoTries = 800004, BagsFull = 800005, TriesLeft = 800006 };
    struct Today {  // By stage.
        std::map<int, int> won, bought;
        void fields(auto& field)
        {
            field("won", won);
            field("bought", bought);
        }
    };

    int furthest = CampaignRules::firstStage;  // The stage that is next; behind it nothing is open.
    std::map<int, int> grades;  // The best that was won, by stage.
    std::map<int, std::vector<int>> boxes;  // Claimed ones from 1, by field.
    Daily<Today> today;
    Until nextSweep;
    bool hasSwept = false;

    void fields(auto& field)
    {
        field("furthest", furthest);
        field("grades", grades);
        field("boxes", boxes);
        field("today", today);
        field("nextSweep", nextSweep);
        field("hasSwept", hasSwept, false);
    }
};

// Refuses a stage or grade that isn't there, or isn't open for him yet.
const data_battle_battle& openStage(Role&, int stage, int grade = 1);
int bestGrade(Role&, const data_battle_battle&);  // 0 until it is won.
int triesLeft(Role&, const data_battle_battle&);
void won(Role&, const data_battle_battle&, int grade, int times = 1);  // Also opens what comes next.

int starsIn(Role&, const data_field_field&);
int boxState(Role&, const data_field_field&, int box);  // As FieldState tells it. Boxes count from 1.
int boxesReady(Role&);  // In all worlds.

// A sweep is followed by a rest, which gold ends. VIPs need none.
int sweepWait(Role&);  // In seconds.
int sweepPrice();
void restFromSweep(Role&);

std::vector<FullBag> fullForSpoils(Role&);  // Before a fight nobody knows what it will bring.
