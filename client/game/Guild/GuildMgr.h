// The player's guild, for all who look at it:
//
//     const OwnGuild& guild = m_game.get<GuildMgr>().guild();
//     m_game.get<GuildMgr>().changed.connect(*this, [this] { show(); });
//
// What a reply tells of it, its screen writes into it:
//
//     m_game.get<GuildMgr>().change([&](OwnGuild& guild) { guild.funds = reply.funds; });
#pragma once

#include "game/Game.h"
#include "network/messages/union/buildings.h"
#include "network/messages/union/guild.h"

class StateChange;

class GuildMgr {
public:
    explicit GuildMgr(Game&);

    Signal<> changed;
    Signal<> wantedChanged;  // Whether the guild looks for a leader, and who wants to be it.

    bool isMember() const { return m_isMember; }
    const OwnGuild& guild() const { return m_guild; }
    template <class Change> void change(Change change)
    {
        change(m_guild);
        changed.emit();
    }
    void raised(GUILD_BUILD_TYPE, const BuildingRaised&);
    const std::optional<LeaderWanted>& leaderWanted() const { return m_wanted; }

    int level(GUILD_BUILD_TYPE) const;  // 0 for those that can't be raised.
    std::string lacking(GUILD_BUILD_TYPE) const;  // What must be raised before it. Empty: nothing.

    const Life& life() const { return m_life; }

private:
    void hear();
    void hearBuildings();

    Game& m_game;
    bool m_isMember = false;
    OwnGuild m_guild;
    std::optional<LeaderWanted> m_wanted;
    Life m_life;
};

// On the way to a screen inside the guild: goes on once its record is there. Who has no guild sees the
// others'.
void enterGuild(StateChange&, std::function<void()> then);

std::string_view buildingName(GUILD_BUILD_TYPE);  // A text key, as
std::string_view officeName(GUILD_JOB_TYPE);
