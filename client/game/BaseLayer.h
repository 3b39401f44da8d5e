// The frame of most screens: a top bar, tabs if the screen has some, what the screen is about, and the bottom
// bar. The screen builds its own layouts into the places between, in this order:
//
//     class MailScene final : public BaseScene {
//         MailTabsLayout m_tabs{subTop()};
//         MailListLayout m_layout{content()};
//     };
#pragma once

#include "engine/Stage.h"

#include <string>

class Game;

class BaseLayer : public Node {
public:
    struct Params {
        std::string bgImage;
        Size adjustSize;  // What the content is larger than its place.
        bool isOther = false;  // Stamina and endurance above, in place of gold and silver.
        bool ownTop = false;  // The screen builds its top bar itself, into top().
        bool ownBottom = false;
        bool isHideBottom = false;
    };
    BaseLayer(Game&, const Params&);

    Node& top() { return m_top; }
    Node& subTop();
    Node& content();
    Node& bottom() { return m_bottom; }

    float getTopHeight() const { return m_top.size().height; }
    float getSubtop_Height() const { return m_subTop ? m_subTop->size().height : 0; }
    float getBottomHeight() const { return m_bottom.size().height; }
    float getCenterHeight() const { return size().height - getTopHeight() - getBottomHeight(); }
    float getCenterHeightWithSubTop() const { return getCenterHeight() - getSubtop_Height(); }

protected:
    Game& m_game;

private:
    const Params m_params;
    Node &m_top, &m_bottom;
    Node *m_subTop = nullptr, *m_content = nullptr;
};
