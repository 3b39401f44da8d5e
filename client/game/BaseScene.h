// The scene of most screens: see BaseLayer.h.
#pragma once

#include "game/BaseLayer.h"

// Holds one BaseLayer and hands on its places, so that a screen's layouts are built into the frame
// and not into the scene itself.
class BaseScene : public Scene {
public:
    BaseScene(Game& game, const BaseLayer::Params& params)
        : m_game(game)
        , m_frame(add<BaseLayer>(game, params))
    {
    }
    Node& top() { return m_frame.top(); }
    Node& subTop() { return m_frame.subTop(); }
    Node& content() { return m_frame.content(); }
    Node& bottom() { return m_frame.bottom(); }

protected:
    Game& m_game;
    BaseLayer& m_frame;
};
