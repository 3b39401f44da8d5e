// What a VIP level gives each day.
#include "data/data_viplevel_viplevel.h"
#include "game/nbactivity/Gifts.h"
#include "game/nbactivity/Hall.h"
#include "game/popups/RewardMsgBox.h"
#include "game/shop/shop.h"
#include "network/messages/activity/vipFuli.h"

#include "layouts/nbhuodong/vipFuli_layer.h"

namespace {

// The two values of isGet this page knows: the gift waits, or it was taken.
constexpr int s_waits = 2, s_taken = 1;

// m_welfare keeps the last answer. The gifts aren't part of it but are looked up by its level,
// both for the list and for the prize box.
class VipWelfarePage final : public HallPage {
public:
    static bool isFor(const Player& player) { return player.m_vip > 0; }
    static auto asks() { return std::tuple(vipFuli::getData()); }

    explicit VipWelfarePage(const HallPlace& place)
        : HallPage(place)
    {
        m_layout.checkBtn.onTap([this] {
            openPrivileges({m_welfare.curVipLevel, m_welfare.curExp, m_welfare.curExpLimit});
        });
        m_layout.getRewardBtn.onTap([this] { take(); });
    }
    void show(const vipFuli::Welfare& welfare)
    {
        m_welfare = welfare;
        m_layout.vip_level_lbl.setText(std::to_string(welfare.curVipLevel));
        // Any value but s_waits counts as taken, so the button is offered only when the gift is
        // surely waiting.
        m_layout.getRewardBtn.show(welfare.isGet == s_waits ? Claim::Ready : Claim::Taken);
        showGifts(m_game, m_layout.listView, gifts());
    }

private:
    std::vector<RewardEntry> gifts() const
    {
        const auto& levels = table<data_viplevel_viplevel>();
        const auto level = std::ranges::find(levels, m_welfare.curVipLevel, &data_viplevel_viplevel::vip);
        // A level without a row, or a row without items, gives an empty list. Where arr_item2 is
        // filled, the type and number columns must be too, as they are read untested.
        if (level == levels.end() || !level->arr_item2)
            return {};
        return giftsOf(*level->arr_type2, *level->arr_item2, *level->arr_num2);
    }
    void take()
    {
        send(vipFuli::getReward(), [this](const vipFuli::Gift& gift) {
            // Any result but 1 means no gift: no prize is shown, and the page asks for its data
            // again.
            if (gift.result != 1)
                return askAnew();
            askNumbers();
            RewardMsgBox::open(m_game, {.title = "@huodejl", .cellDatas = times(gifts(), gift.rate)});
            m_welfare.isGet = s_taken;
            // show() takes a reference and assigns it to m_welfare, so it is given a copy rather
            // than the member itself.
            show(vipFuli::Welfare(m_welfare));
        });
    }

    vipFuli::Welfare m_welfare;
    NbhuodongVipFuliLayerLayout m_layout{*this};
};

const HallEntry<VipWelfarePage> entry(nbActivityShowType::VipFuli);

}
