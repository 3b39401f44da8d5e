// The frame of screens inside the guild, and what they open over each other:
//
//     const StateScreen log(GAME_STATE::STATE_GUILD_DYNAMIC, [](StateChange& change) {
//         enterGuild(change, [&change] {
//             change.ask(Guild::showDynamicList(), [&change](const GuildEvents& events) {
//                 change.show(std::make_unique<GuildDynamicScene>(change.game, events));
//             });
//         });
//     });
//
// Their buttons "back" lead to STATE_GUILD.
#pragma once

#include "game/BaseScene.h"
#include "game/Guild/GuildMgr.h"
#include "game/Refresher.h"

constexpr int OTHERS_ACT = 20;  // In seconds: so long a window may be behind what other members do.

// The bar below. Who holds an office has one button more.
class GuildBar : public Node {
public:
    enum class Where { Inside, Land };  // On the guild's land the last button is an arrow.
    explicit GuildBar(Game&, Where = Where::Inside);

protected:
    void onEnter() override;

private:
    void build();
    void press(std::string_view button);
    void showDot();

    Game& m_game;
    Where m_where;
    std::string m_layout;
};

// On a screen that only members see: leads out who isn't one any more, once he is back from a fight.
class MembersOnly final : public Node {
public:
    explicit MembersOnly(Game&);

private:
    void onEnter() override { look(); }
    void look();
    void leadOut();

    Game& m_game;
    Refresher& m_refresher{add<Refresher>(m_game, Guild::main())};
    bool m_leadsOut = false;
};

class GuildScene : public BaseScene {
public:
    explicit GuildScene(Game&, BaseLayer::Params = {.bgImage = "ui_common/common_bg.png"},
        GuildBar::Where = GuildBar::Where::Inside);
};

void openWorkshop(Game&);
void openWelfare(Game&);
void openStartTimes(Game&);  // Of what starts by itself.
void openDragonHall(Game&);
void openManager(Game&);  // What officers do.
void openText(Game&, Guild::modify::Text);  // The notice or the manifesto, to be written anew.

// Asks whether a building shall be raised for the guild's funds, when they are enough and nothing is lacking.
// Whoever opens it sends that, then writes into GuildMgr what has changed.
void askToRaise(Game&, GUILD_BUILD_TYPE, const Node& owner, std::function<void()> raise);
