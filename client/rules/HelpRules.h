// What makes somebody stronger now, the best first: whoever loses again and again in the campaign is led to
// it. Client and tools ask alike. Another kind of help is another line of s_order in HelpRules.cpp.
#pragma once

#include "network/messages/Reward.h"
#include "network/messages/fmt.h"

#include <functional>

enum class Helps {
    Unknown,  // Souls or pills are still being asked for, and nothing else is left.
    FreePlace,
    Souls,
    Equipment,
    NextClass,
    Silver,
    Nothing,  // But fights that he wins.
};

struct NextHelp {
    Helps what = Helps::Nothing;
    int pos = 0;  // In the line-up, from 1: whose place it is about,
    ObjectId id = 0;  // and the hero there, or the piece that silver strengthens. 0: nobody yet.

    bool operator==(const NextHelp&) const = default;
};

namespace HelpRules {

struct Means {  // What he can spend.
    int level = 0;
    int64_t silver = 0, souls = 0;
    std::function<int64_t(const RewardTriple& thing)> held = {};  // Pills and the like.
    bool mayAdvance = true;  // Heroes to their next class, at his level;
    bool mayStrengthen = true;  // and equipment.
    bool isStuck = true;  // Then small steps count. Others save silver and pills for somebody dear.
    bool isSpending = false;  // Silver has helped him last.
    bool isComplete = true;  // Else the server may tell of more.
};

std::vector<NextHelp> all(const Formation&, const Means&);  // One of each kind.
NextHelp next(const Formation&, const Means&);
NextHelp dress(const Formation&);  // Who would better wear what lies in the bag, a newcomer first.

int levelsBySouls(const Means&);  // So many at once are worth it.
bool mayRise(int card, int star, int level, const Means&);  // By souls, in the line-up.
int whoWaitsForSouls(
    const Formation&, const Means&);  // The furthest behind of them: his place, 0 for nobody.
bool mayAdvance(const LineupHeroEntry&, const Means&);  // To his next class, at once.

}
