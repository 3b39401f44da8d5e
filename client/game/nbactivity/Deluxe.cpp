// A gift for each day on which the player has bought gold.
#include "network/messages/activity/deluxe.h"
#include "game/nbactivity/Gifts.h"
#include "game/nbactivity/Hall.h"
#include "game/popups/RewardMsgBox.h"
#include "game/shop/shop.h"
#include "rules/DeluxeRules.h"
#include "utility/ClaimButton.h"

#include "layouts/nbhuodong/vip_qiandao.h"

namespace {

using vipqiandao::Today;

class DeluxePage final : public HallPage {
public:
    static auto asks() { return std::tuple(vipqiandao::vipqiandaoStatus()); }

    explicit DeluxePage(const HallPlace& place)
        : HallPage(place)
    {
        m_layout.buyBtn.onTap([this] { openRecharge(m_game); });
        m_layout.rewardBtn.onTap([this] { take(); });
    }
    // The gifts depend on the level alone, not on the state, so they can be seen before anything
    // is bought.
    void show(const Today& today)
    {
        showState(today.state);
        showGifts(m_game, m_layout.listView, giftsOf(DeluxeRules::giftAt(today.level)));
    }

private:
    // A player who must still recharge sees only the buy button. Ready and Taken share the other
    // button, which show then tells apart. Any other state hides both.
    void showState(int state)
    {
        m_layout.buyBtn.setVisible(state == Today::MustRecharge);
        m_layout.rewardBtn.setVisible(state == Today::Ready || state == Today::Taken);
        m_layout.rewardBtn.show(state == Today::Ready ? Claim::Ready : Claim::Taken);
    }
    // Once the server answers, the page moves to Taken by itself without asking for its status
    // again. The popup lists the things from the answer, not those shown on the page.
    void take()
    {
        send(vipqiandao::getReward(), [this](const std::vector<RewardTriple>& things) {
            askNumbers();
            showState(Today::Taken);
            RewardMsgBox::open(m_game, things);
        });
    }

    NbhuodongVipQiandaoLayout m_layout{*this};
};

const HallEntry<DeluxePage> entry(nbActivityShowType::chongzhiqiandao);

}
