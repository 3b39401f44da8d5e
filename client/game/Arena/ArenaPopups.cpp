/*
 * Opens two boxes over a page: one asks whether to fight although the rank of the opponent has
 * moved, the other tells how far the player has risen. Both are ShadeLayers that build a frame,
 * fill a layout on it and let it pop up in their constructor. The question answers through two
 * callbacks, which are bound to the life of the owner before the box gets them.
 */
#include "game/Arena/ArenaPopups.h"

#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/arena/arena_change_msgBox.h"
#include "layouts/arena/arena_up.h"

namespace {

class RankMovedBox final : public ShadeLayer {
public:
    RankMovedBox(std::function<void()> fight, std::function<void()> askAnew)
        : m_askAnew(std::move(askAnew))
    {
        // The box closes before the fight is called, so whatever the fight opens doesn't come
        // under it. The handler holds its own copy of fight.
        m_layout.confirmBtn.onTap([this, fight] {
            close();
            fight();
        });
        m_layout.backBtn.onTap([this] { back(); });
        popUp(m_frame);
    }

private:
    // The way back counts as an answer as well: leaving the box asks for the list anew, whether by
    // the button or by another call of back().
    void back() override
    {
        close();
        m_askAnew();
    }

    const std::function<void()> m_askAnew;
    // Must stand before m_layout, which is built on this frame; members are made in the order of
    // their declaration.
    Node& m_frame{addFrame({500, 300})};
    ArenaArenaChangeMsgBoxLayout m_layout{m_frame};
};

class RisenLayer final : public ShadeLayer {
public:
    RisenLayer(const Risen& risen, int best)
    {
        m_layout.newRank.setText(std::to_string(risen.rank));
        m_layout.upperRank.setText(std::to_string(risen.climbed));
        // Just one of the two nodes is seen: the gold if there is any, otherwise the best rank.
        m_layout.goldNode.setVisible(risen.gold > 0);
        m_layout.goldNum.setText(std::to_string(risen.gold));
        m_layout.bestNode.setVisible(risen.gold <= 0);
        m_layout.maxRank.setText(std::to_string(best));
        popUp(m_frame);
        setTouchFunc([this] { close(); });
    }

private:
    // The frame comes first here too, as the layout needs it.
    Node& m_frame{addFrame({520, 372})};
    ArenaArenaUpLayout m_layout{m_frame};
};

}

void askWhetherToFight(const Node& owner, std::function<void()> fight, std::function<void()> askAnew)
{
    openPopup(std::make_unique<RankMovedBox>(
        owner.life().bind(std::move(fight)), owner.life().bind(std::move(askAnew))));
}

void openRisen(const Risen& risen, int best)
{
    openPopup(std::make_unique<RisenLayer>(risen, best));
}
