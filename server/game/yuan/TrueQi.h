// True qi of a role: who gathers it for him, and what is left of orbs that he didn't want.
#pragma once

#include "network/messages/yuan.h"
#include "server/World.h"

struct TrueQi {
    static constexpr auto part = "trueQi";
    int master = 1;  // Who gathers next: a row of data_collect_collect.
    int convertExp = 0;
    bool hasGathered = false;

    void fields(auto& field)
    {
        field("master", master);
        field("convertExp", convertExp);
        field("hasGathered", hasGathered);
    }
};

int gather(Role&);  // The kind of an orb. Its master makes way for the next one, or for the first.
std::vector<int> gatherTen(Role&);  // By masters whose price they pay.
int drawOrb(Role&, int master);  // One of those that he can yield.
std::vector<SpiritRecord> keep(Role&, const std::vector<int>& kinds);  // As new ones of his own.
bool hasRoom(Role&, int orbs);
