// Raises a building of the guild from its own screen. List is what tells of that screen, in case the answer
// is lost:
//
//     raiseBuilding<Guild::enterMainBuilding>(m_game, GUILD_BUILD_TYPE::dadian, *this,
//         [this](const BuildingRaised& hall) { ... });
//
// GuildMgr knows of it before.
#pragma once

#include "game/Guild/GuildScene.h"
#include "network/messages/union/buildings.h"
#include "utility/ResMgr.h"

template <class List, class Owner, class Raised>
void raiseBuilding(Game& game, GUILD_BUILD_TYPE building, const Owner& owner, Raised raised)
{
    askToRaise(game, building, owner, [&game, building, &owner, raised] {
        game.server.send(
            Guild::raise<List>{{game.get<GuildMgr>().guild().id, building}}, owner,
            [&game, building, raised](const BuildingRaised& reply) {
                constexpr int s_done = 2900083;
                ResMgr::showErr(s_done);
                game.get<GuildMgr>().raised(building, reply);
                raised(reply);
            },
            [](const Failure& failure) { failure.tip(); });
    });
}
