// What others do while a player is away or looks elsewhere. Each feature brings it in a file beside its
// handlers: how often everybody does it, and then the same functions that a player's message calls:
//
//     const Habit duels("arenaDuel", {.every = 8h, .during = "arena"}, [](Role& other) {
//         Role& foe = oneAbove(other);
//         if (mayAttack(foe, "arena"))
//             dare(other, foe);
//     });
//
// What ends with a run of an event (server/game/Schedule.h) is paid by an Ending. A run that the operators
// stop ends when somebody next comes. Opened again, it ends once more, with what has been gathered since:
//
//     const Ending season("luckyPool", [](World& world) { payBest(world, takeScores(world, "luckyPool")); });
//
// What ends at times that its feature keeps itself, like the end of what a guild has begun, is a Deadline:
//
//     const Deadline dragons("guildDragon", endsToCome, [](World& world) { payWhatHasEnded(world); });
//
// What a player has reached and can't take any more when a day is over waits for him in the reward centre.
// Pages of events say what that is when their event ends (server/game/activity/Hall.h), everything else by an
// Evening:
//
//     const Evening chests("missionChests", "每日积分的宝箱还没有打开：", takeOpenChests);
//
// Each server has its own others and its own endings, and only the one that is visited catches up. So an
// ending of what is played between servers pays this server's players, and whichever server comes first
// closes what stands in `world.everywhere`.
//
// Nothing of this runs by itself: before a message is answered, everything since the last one is caught up
// with in the order of its times, and Clock::now() is each time's own.
#pragma once

#include "network/messages/Reward.h"
#include "server/World.h"

#include <chrono>

class Habit {
public:
    struct Often {
        std::chrono::seconds every;  // For each of the others.
        std::string_view during = {};  // An event; empty: at any time.
        // What was done before that leaves no trace, and isn't done after a longer absence: he who comes back
        // waits for it.
        std::chrono::seconds trace = std::chrono::hours(24 * 7);
    };
    using Act = void (*)(Role& other);  // What it refuses is undone, and life goes on.
    Habit(std::string_view name, Often, Act);
};

class Ending {
public:
    using Work = std::function<void(World&)>;
    struct How {
        // The clock shows the end, when the day may be another. Or it shows the second before it, while all
        // that is the day's own is still there.
        bool inLastSecond = false;
        // What stays when it has been paid, as a rank does, is paid once for each run.
        bool onceARun = false;
    };
    Ending(std::string_view event, Work, How);
    Ending(std::string_view event, Work);
};

class Deadline {
public:
    using Times = std::vector<int64_t> (*)(World&);  // In seconds since 1970. Those behind us don't count.
    using Work = void (*)(World&);
    Deadline(std::string_view name, Times, Work);
};

// In the last second of a day, while all that is the day's own is still there.
class Evening {
public:
    using Left = std::function<std::vector<RewardTriple>(Role&)>;  // Nobody else gives it from then on.
    Evening(std::string_view name, std::string_view says, Left);
};

// Whether this player can be attacked by one of the others, and counts it: whoever is played by somebody is
// left in peace after three times a day in each feature, and when he hasn't been in the game for a week.
bool mayAttack(Role& victim, std::string_view feature);
int attackedToday(Role& victim);  // By the others, in all features.

bool catchUp(World&);  // False: nothing has happened.
