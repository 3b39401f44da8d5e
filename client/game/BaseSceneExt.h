// A light frame, for screens whose bars are as high as their layouts. They are built in this order:
//
//     class RankListScene final : public BaseSceneExt {
//         RankTopLayout m_top{top()};
//         PublicBottomFrameLayout m_bottom{bottom()};
//         RankListLayout m_layout{content()};
//     };
#pragma once

#include "engine/Stage.h"

class Game;

class BaseSceneExt : public Scene {
public:
    explicit BaseSceneExt(Game&, Size adjustSize = {});

    Node& top() { return m_top; }
    Node& content();
    Node& bottom() { return m_bottom; }

    float getTopHeight() const;
    float getBottomHeight() const;
    float getContentHeight() const { return size().height - getTopHeight() - getBottomHeight(); }

protected:
    Game& m_game;

private:
    const Size m_adjustSize;  // What the content is larger than its place.
    Node &m_top, &m_bottom;
    Node* m_content = nullptr;
};
