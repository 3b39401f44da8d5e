// The month card: bought for thirty days, it gives something each day.
#include "network/messages/activity/monthCard.h"
#include "data/Texts.h"
#include "data/data_yueka_yueka.h"
#include "game/PayWay.h"
#include "game/nbactivity/Gifts.h"
#include "game/nbactivity/Hall.h"
#include "game/popups/RewardMsgBox.h"
#include "game/shop/shop.h"
#include "utility/TipLabel.h"

#include "layouts/nbhuodong/month_card_layer.h"

namespace {

// Values of Card::isget: the claim button is ready at s_waits, and take() writes s_taken itself
// after a successful claim.
constexpr int s_waits = 2, s_taken = 1;

class MonthCardPage final : public HallPage {
public:
    static auto asks() { return std::tuple(monthCard::getData()); }

    explicit MonthCardPage(const HallPlace& place)
        : HallPage(place)
    {
        showGifts(m_game, m_layout.listView, m_gifts);
        m_layout.msg_lbl[0]->setText(common::getLanguageString("@MonthcardLeft", monthCard::Card::renewal));
        m_layout.buyBtn.onTap([this] { buy(); });
        m_layout.getRewardBtn.onTap([this] { take(); });
        if (CurrentPayWay.empty())  // Nothing is on sale before the version server has named it.
            askPayWay(*this, [this](bool answered) {
                if (answered)
                    askFromNowOn(monthCard::getData());  // With that way.
            });
    }
    void show(const monthCard::Card& card)
    {
        // The card is kept because buy() and take() read it later, on a tap.
        m_card = card;
        m_layout.day_num_lbl.setText(std::to_string(card.days));
        // The button reads Taken just when days remain and the gift does not wait. With 0 days it
        // stays Ready, so a tap still reaches take(), which answers with a tip.
        m_layout.getRewardBtn.show(card.days > 0 && card.isget != s_waits ? Claim::Taken : Claim::Ready);
    }

private:
    void buy()
    {
        auto offer = m_card.yueData.value_or(RechargeList::MonthCard());
        // Both the offer and the card must hold 1 here; any other value in either one turns the
        // flag off.
        offer.isCanBuy = offer.isCanBuy == 1 && m_card.isCanBuy == 1;
        buyMonthCard(m_game, offer);
    }
    void take()
    {
        if (m_card.days <= 0)
            return show_tip_label("@MonthcardNone");
        send(monthCard::getReward(), [this](const monthCard::Gift& gift) {
            // Any result but 1 grants nothing here, so the page asks for its state again instead
            // of marking the gift as taken.
            if (gift.getResult != 1)
                return askAnew();
            askNumbers();
            m_card.isget = s_taken;
            // show() assigns its argument to m_card, so it gets a copy and not a reference to that
            // same member.
            show(monthCard::Card(m_card));
            // The box shows the fixed gifts multiplied by the rate of this claim.
            RewardMsgBox::open(m_game, {.cellDatas = times(m_gifts, gift.rate)});
        });
    }

    const std::vector<RewardEntry> m_gifts = giftsOf(table<data_yueka_yueka>()[2]);
    monthCard::Card m_card;
    NbhuodongMonthCardLayerLayout m_layout{*this};
};

const HallEntry<MonthCardPage> entry(nbActivityShowType::MonthCard);

}
