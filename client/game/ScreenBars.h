// What the bars of a screen show and do, wherever their layouts have a place for it: the player's numbers,
// the news, the clock, red dots, and the six buttons of the bottom bar.
#pragma once

#include "engine/Node.h"

class Game;

class ScreenBars : public Node {
public:
    // On a light frame numbers beat whenever they are told, and no button is marked as chosen.
    enum class Kind { Full, Light };
    ScreenBars(Game&, Node& top, Node& bottom, Kind = Kind::Full);

protected:
    void onEnter() override;
    void onExit() override;

private:
    void showNumbers();
    void beat(std::string_view label, std::string number, float scale);
    void showDots();
    void bindButtons();
    void guide();

    Game& m_game;
    Node &m_top, &m_bottom;
    const Kind m_kind;
    bool m_leadsOn = false;  // To the campaign. Who is stuck comes through other rooms as well.
};
