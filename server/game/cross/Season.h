// The war of the servers: its season, who takes part in it, and how many points each has. All of this stands
// between the servers, so a player is known by his server and his role:
//
//     for (const War::Standing& standing : War::standings(role.world))  // The best first.
//         reply.players.push_back(War::tell(role, War::roleOf(role.world, standing)));
#pragma once

#include "engine/Clock.h"
#include "network/messages/cross.h"
#include "rules/LineUp.h"
#include "rules/WarCalendar.h"
#include "server/game/fight/Duel.h"

namespace War {

using enum cross::Refusal;

WarStage stage(const World&);  // Closed while the operators keep it so: "open": { "war": 0 }.
int season(World&);  // Counted from 1; it begins on Monday's morning.
std::vector<int> servers(const World&);  // That fight each other: those of the same zone.
std::string serverName(const World&, int server);

// A part that these servers have together.
int zone(const World&);
template <class T> struct ByZone {
    static constexpr auto part = T::part;
    std::map<int, T> all;
    void fields(auto& field) { field("all", all); }
};
template <class T> T& shared(World& world)
{
    return world.everywhere.get<ByZone<T>>().all[zone(world)];
}
template <class T> T& ofSeason(World& world)  // One that says when its season began.
{
    T& part = shared<T>(world);
    part.began = WarCalendar::begunHere(part.began, Clock::seconds());
    return part;
}

// Refuses in another stage, and players for whom the war isn't open yet. Whoever comes takes part from then
// on.
void enter(Role&, WarStage);
void enter(Role&);  // While there is a war at all.

struct Standing {
    int server = 0;
    int64_t role = 0;
    int points = 0;
    void entries(auto& entry)
    {
        entry(server);
        entry(role);
        entry(points);
    }
};
const std::vector<Standing>& standings(World&);  // Of the selection, also after its end.
int rankOf(Role&);
int pointsOf(Role&);

Role& roleOf(World&, const Standing&);
cross::Player tell(Role& viewer, Role& other);

// Who fights for a player while he is away: those whom he has chosen, as far as he still has them, or else
// his line-up.
std::vector<TeamSlot> defenders(Role&);
void defendBy(Role&, const std::vector<TeamSlot>&);
LineUp defence(Role&);
// The team that a message names, without those he has no more. Refuses an empty one.
std::vector<TeamSlot> sentTeam(Role&, std::string_view fmt);

struct Contest {
    Duel duel;
    int points = 0;  // For who attacked: less than none after a defeat.
};
Contest contest(Role& attacker, const LineUp& attacking, Role& foe);

// Attacks on a player's defence, the latest first.
struct Attacks {
    static constexpr auto part = "warAttacks";
    struct Attack {
        int64_t id = 0;
        int server = 0;
        int64_t role = 0;
        int revenge = cross::Attack::Open;
        void fields(auto& field)
        {
            field("id", id);
            field("server", server);
            field("role", role);
            field("revenge", revenge);
        }
    };
    int season = 0;
    int held = 0, lost = 0;
    std::vector<Attack> all;

    void fields(auto& field)
    {
        field("season", season);
        field("held", held);
        field("lost", lost);
        field("all", all);
    }
};
Attacks& attacksOn(Role&);  // Of this season.

}
