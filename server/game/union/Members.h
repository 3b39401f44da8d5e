// How people come into guilds, rise in them and leave; the player and the others alike.
#pragma once

#include "server/game/People.h"
#include "server/game/union/Guild.h"

void checkFree(Role&);  // Refuses who has a guild, or has left one a short while ago.

void apply(Role&, GuildRecord&);
bool takeBack(Role&, GuildRecord&);  // False: he hasn't applied there.
int applications(Role&);  // Guilds that he waits for.
void answer(Role& officer, int64_t applicant, bool accepted);  // The applicant reads it in a mail.

void join(Role&, GuildRecord&, GUILD_JOB_TYPE = GUILD_JOB_TYPE::normal);
void leave(Role&);  // A leader's seat passes to a vice leader; with its last member a guild is gone.
void putOut(Role& member);
void appoint(Role& member, GUILD_JOB_TYPE);  // To anything but leader.
void passSeat(Role& leader);  // To the vice leader who has given most. Refuses when there is none.

// When a leader hasn't been seen for days, whoever wants his seat says so. A day after the first it is
// decided.
int64_t lastSeen(const Person&, const GuildRecord::Member&);  // In seconds since 1970.
bool isLeaderAway(World&, GuildRecord&);
void nominate(Role&);
int64_t untilSeatFree(const GuildRecord&);  // Seconds until it is decided.
void decideSeats(World&);  // Those whose time has come.
