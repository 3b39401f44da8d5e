/*
 * Asks whether to draw one hero or ten and hands the count to the caller's callback. It neither
 * draws nor checks the price; that is left to whoever opened it.
 */
#include "data/Texts.h"
#include "game/Game.h"
#include "game/shop/Coin.h"
#include "game/shop/RecruitPopups.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/ShadeLayer.h"

#include "layouts/shop/shop_zhaojiang.h"

namespace {

class RecruitChoice final : public ShadeLayer {
public:
    RecruitChoice(
        const Player& player, bool oneIsFree, int untilSure, const std::function<void(int count)>& chosen)
        : m_frame(addFrame({580, 476}))
        , m_layout(m_frame)
    {
        for (Image* icon : {&m_layout.leftCostIcon, &m_layout.rightCost})
            icon->setPicture(ShopCoin(player).picture);
        m_layout.leftCost.setVisible(!oneIsFree);
        m_layout.leftFree_lbl.setVisible(oneIsFree);
        // Above 0 the text names the number of draws left; at 0 another text without a number
        // takes its place.
        m_layout.tag_left_times.setText(untilSure > 0 ? common::getLanguageString("@zhaomubd1", untilSure)
                                                      : common::getLanguageString("@zhaomubd"));
        // The popup is closed before the choice is passed on, so what the draw opens doesn't have
        // to share the screen with it.
        const auto choose = [this, chosen](int count) {
            close();
            chosen(count);
        };
        m_layout.tag_zhaojiang_1.onTap([choose] { choose(1); });
        m_layout.tag_zhaojiang_10.onTap([choose] { choose(10); });
        m_layout.tag_close.onTap([this] { close(); });
        // An empty name leaves the button out of the guidance, so a lesson leads here only while
        // the draw is free.
        guided(m_layout.tag_zhaojiang_1, oneIsFree ? "shangcheng_haojie_yici" : "");
        popUp(m_frame);
    }

private:
    Node& m_frame;
    ShopShopZhaojiangLayout m_layout;
};

}

void openRecruitChoice(
    Game& game, bool oneIsFree, int untilSure, const Node& owner, std::function<void(int count)> chosen)
{
    // Bound to the owner's life, so a choice made after the owner is gone doesn't call back into
    // it.
    openPopup(std::make_unique<RecruitChoice>(
        game.player, oneIsFree, untilSure, owner.life().bind(std::move(chosen))));
}
