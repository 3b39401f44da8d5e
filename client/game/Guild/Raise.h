// The guild's buildings have screens of their own, which show how the building stands and raise it. List is
// what tells of that screen, in case the answer is lost:
//
//     raiseBuilding<Guild::enterMainBuilding>(m_game, GUILD_BUILD_TYPE::dadian, *this,
//         [this](const BuildingRaised& hall) { ... });
//
// GuildMgr knows of it before.
#pragma once

#include "data/Texts.h"
#include "game/Guild/GuildScene.h"
#include "network/messages/union/buildings.h"
#include "rules/GuildRules.h"
#include "utility/Amount.h"
#include "utility/ResMgr.h"

template <class Layout> void showBuilding(Layout& layout, const GuildMgr& mgr, GUILD_BUILD_TYPE building)
{
    const int level = mgr.level(building);
    layout.level_lbl.setText("LV." + std::to_string(level));
    layout.gold_lbl.setText(shownAmount(mgr.guild().funds));
    layout.cost_lbl.setText(level >= GuildRules::highest(building)
            ? common::getLanguageString("@GuildLvMax")
            : std::to_string(GuildRules::cost(building, level)));
    layout.levelup_btn.setVisible(mgr.guild().job >= GUILD_JOB_TYPE::assistant);
}

template <class List, class Owner, class Raised>
void raiseBuilding(Game& game, GUILD_BUILD_TYPE building, const Owner& owner, Raised raised)
{
    const int level = game.get<GuildMgr>().level(building) + 1;
    askToRaise(game, building, owner, [&game, building, level, &owner, raised] {
        game.server.send(
            Guild::raise<List>{{game.get<GuildMgr>().guild().id, building, level}}, owner,
            [&game, building, raised](const BuildingRaised& reply) {
                constexpr int s_done = 2900083;
                ResMgr::showErr(s_done);
                game.get<GuildMgr>().raised(building, reply);
                raised(reply);
            },
            [](const Failure& failure) { failure.tip(); });
    });
}
