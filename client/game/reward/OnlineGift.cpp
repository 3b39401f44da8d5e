// What is given next for staying in the game, and when.
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardLayerMgr.h"
#include "game/popups/RewardMsgBox.h"
#include "utility/ClaimButton.h"
#include "utility/Func.h"
#include "utility/Motion.h"

#include "layouts/reward/online_reward_layer.h"

namespace {

using namespace onlineReward;

class OnlineGift final : public ShadeLayer {
public:
    using Next = getRewardList::Reply;

    OnlineGift(Game& game, const Next& next)
        : m_game(game)
    {
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.getRewardBtn.onTap([this] { take(); });
        // The same kind of reply that opened the popup can come again while it is open, and then
        // refreshes it or closes it.
        game.server.onReply<Next>(*this, [this](const Next& now) {
            if (!now.running)
                return close();  // The last one was taken, although no answer came.
            show(now);
        });
        show(next);
        popUp(m_window);
    }

private:
    void show(const Next& next)
    {
        m_next = next;
        // show() runs again for a later reply, so the things of the former gift have to go first.
        m_layout.rewards.removeChildren();
        for (const RewardEntry& thing : rewardEntries(next.items))
            m_layout.rewards.add<RewardItem>(m_game, thing);
        // With 0 seconds left and the gift running, the button is ready at once. With 12 left it
        // shows Later, until the end of the countdown makes it ready.
        m_layout.getRewardBtn.show(next.running && next.seconds <= 0 ? Claim::Ready : Claim::Later);
        countDown(m_layout.time_label, next.seconds, [this] { m_layout.getRewardBtn.show(Claim::Ready); });
    }
    void take()
    {
        // Bags already known to be full stop the claim here, before anything is sent.
        if (!m_next.fullBags.empty())
            return LackBagSpaceLayer::makeRoom(m_game, m_next.fullBags, *this);
        m_game.server.send(
            getReward(), *this, [this](const getReward::Reply& reply) { answered(reply); },
            [](const Failure& failure) { failure.alert("Tip"); });
    }
    void answered(const getReward::Reply& reply)
    {
        // The answer's bags replace the old ones, so the next tap checks the newer state. If some
        // are full, the popup stays open and no reward is shown.
        m_next.fullBags = reply.fullBags;
        if (!m_next.fullBags.empty())
            return LackBagSpaceLayer::makeRoom(m_game, m_next.fullBags, *this);
        RewardMsgBox::open(m_game, m_next.items);
        close();
    }

    Game& m_game;
    Next m_next;
    // Must be declared before m_layout, which is built inside this frame.
    Node& m_window{addFrame({560, 424})};
    RewardOnlineRewardLayerLayout m_layout{m_window};
};

const RewardLayer<RewardLayerMgrType::onlineReward> layer(
    [](Game& game, const OnlineGift::Next& next) { return std::make_unique<OnlineGift>(game, next); });

}
