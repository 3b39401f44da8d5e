// The gift for the first gold that is bought.
#include "constant/NoticeKey.h"
#include "data/data_channelid.h"
#include "data/data_yueka_yueka.h"
#include "game/nbactivity/Gifts.h"
#include "game/nbactivity/Hall.h"
#include "game/shop/shop.h"
#include "sdk/CSDKShell.h"

#include "layouts/nbhuodong/shouchong_libao_layer.h"

namespace {

class FirstRechargePage final : public HallPage {
public:
    // The same flag that the observer below reads: once gold has been bought, the page is no
    // longer for this player.
    static bool isFor(const Player& player) { return !player.m_isHasBuyGold; }

    explicit FirstRechargePage(const HallPlace& place)
        : HallPage(place)
    {
        showGifts(m_game, m_layout.listView, giftsOf(table<data_yueka_yueka>()[1]));
        const auto& channels = settings<data_channelid>().CHANNELID;
        const auto channel = CSDKShell::get().getRZChannelID();
        // Both comparisons must hold, so being on either of the two channels is enough to hide the
        // tag.
        m_layout.tag_zuigaofanli.setVisible(
            channel != channels.IOS_APP_HANS && channel != channels.IOS_BR_APP_HANS);
        m_layout.buyBtn.onTap([this] { openRecharge(m_game); });
        m_layout.received.show(Claim::Taken);
        // Button and mark follow one flag with opposite sense, so after this has run just one of
        // them is seen. A purchase made while the page is open thus needs no new page.
        observe(NoticeKey::MainMenuScene_Shouchong, [this] {
            m_layout.buyBtn.setVisible(!m_game.player.m_isHasBuyGold);
            m_layout.received.setVisible(m_game.player.m_isHasBuyGold);
        });
    }

private:
    NbhuodongShouchongLibaoLayerLayout m_layout{*this};
};

const HallEntry<FirstRechargePage> entry(nbActivityShowType::VipShouchong);

}
