/*
 * Sends a typed gift code to the server and shows what it brought. The button and the return key
 * both lead to exchange(), which empties the box when it sends. The code comes back into the box
 * where another try makes sense: if bags are full, or if the request failed without being refused.
 */
#include "game/settings/CDKeyRewardLayer.h"

#include "game/Game.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardMsgBox.h"
#include "network/messages/gift.h"
#include "sdk/CSDKShell.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"

CDKeyRewardLayer::CDKeyRewardLayer(Game& game)
    : m_game(game)
    , m_frame(addFrame({520, 320}))
    , m_layout(m_frame)
{
    m_layout.exchangeBtn.onTap([this] { exchange(); });
    m_layout.codeBox.returned.connect(*this, [this] { exchange(); });
    for (Button* button : {&m_layout.confirmBtn, &m_layout.closeBtn})
        button->onTap([this] { close(); });
    popUp(m_frame);
}

void CDKeyRewardLayer::exchange()
{
    constexpr int nothingTyped = 1303;
    const std::string code = m_layout.codeBox.text();
    if (code.empty())
        return ResMgr::showErr(nothingTyped);
    // Emptied before the answer comes, so a second tap meets an empty box and gets the error above
    // instead of sending the code twice.
    m_layout.codeBox.setText("");
    m_game.server.send(
        getCDKeyReward{CSDKShell::get().getChannelID(), code, m_game.player.chn_flag}, *this,
        [this, code](const GiftCodeTaken& gift) {
            if (gift.fullBags.empty())
                return RewardMsgBox::open(m_game, gift.rewards);
            // Nothing was handed out if bags are full; with the code back in the box the player
            // can make room and try again.
            m_layout.codeBox.setText(code);
            LackBagSpaceLayer::open(m_game, gift.fullBags);
        },
        [this, code](const Failure& failure) {
            failure.tip();
            // A refused code stays out of the box, since the server has judged it. Other failures
            // say nothing about the code, so it is put back.
            if (failure.why != Failure::Refused)
                m_layout.codeBox.setText(code);
        });
}
