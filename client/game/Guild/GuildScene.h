// The frame of screens inside the guild, with its own bar below. Its constants are told by GuildMgr:
//
//     const StateScreen log(GAME_STATE::STATE_GUILD_DYNAMIC, [](StateChange& change) {
//         enterGuild(change, [&change] {
//             change.ask(Guild::showDynamicList(), [&change](const GuildEvents& events) {
//                 change.show(std::make_unique<GuildDynamicScene>(change.game, events));
//             });
//         });
//     });
#pragma once

#include "game/BaseScene.h"
#include "game/Guild/GuildMgr.h"

class GuildScene : public BaseScene {
public:
    enum class Bar { Inside, Land };  // On the guild's land the last button leads home.
    explicit GuildScene(Game&, const BaseLayer::Params& = {.bgImage = "ui_common/common_bg.png"}, Bar = Bar::Inside);

protected:
    void back() { leave(GAME_STATE::STATE_GUILD); }

private:
    void leave(GAME_STATE);
};

// What the buttons of the land and of the bar open. Each stands in a file of its own.
void openWorkshop(Game&);
void openWelfare(Game&);
void openStartTimes(Game&);  // Of what starts by itself.
void openDragonHall(Game&);

// Asks an officer whether a building shall be raised for the guild's funds, if they are enough and nothing is
// lacking. Whoever asks sends it, then writes what has changed into GuildMgr.
void askToRaise(Game&, GUILD_BUILD_TYPE, const Node& owner, std::function<void()> raise);
