/*
 * Finds gold tiers for the pay way in use and shows the boxes before and after a purchase. The
 * month card goes through buyMonthCard, which turns the player away if buying is switched off or
 * the card can't be bought now, and otherwise opens a question whose confirm button hands the
 * entry to IapMgr. The other box only reports, choosing its lines by the entry it is given. Both
 * fill their layout before popUp.
 */
#include "game/shop/RechargeBoxes.h"

#include "constant/BuildSwitches.h"
#include "constant/FeatureSwitches.h"
#include "constant/Things.h"
#include "engine/RichText.h"
#include "game/Game.h"
#include "game/common.h"
#include "game/shop/shop.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/TipLabel.h"
#include "utility/richtext/richText.h"

using common::getLanguageCoin;
using common::getLanguageString;

namespace {

constexpr int s_cardRuns = 1800;  // Of the error table.

// From the upper edge of its place: in its middle, or from its left.
void fill(Node& place, const std::string& markup, float across)
{
    // The text wraps at the width of its place. Anchor and position use the same share, so 0.5 in
    // a place 400 wide centres it on x 200.
    Node& text = place.add(getRichText(readMarkup(markup), place.size().width));
    text.setAnchor(across, 1);
    text.setPosition(place.size().width * across, place.size().height);
}

}

const data_chongzhi_chongzhi* rechargeTier(int index)
{
    const auto& tiers = table<data_chongzhi_chongzhi>();
    const auto found = std::ranges::find_if(
        tiers, [index](const auto& tier) { return tier.payway == CurrentPayWay && tier.index == index; });
    // Points into the table, so the caller doesn't own it and must check for null. The answer
    // depends on CurrentPayWay at the time of the call.
    return found == tiers.end() ? nullptr : &*found;
}

ChongzhiBuyEndMsgbox::ChongzhiBuyEndMsgbox(const RechargeTierEntry& bought)
    : m_frame(addFrame({500, 376}))
    , m_layout(m_frame)
{
    m_layout.normal_buy_node.setVisible(!bought.isMonthCard);
    m_layout.monthCard_node.setVisible(bought.isMonthCard);
    m_layout.getMonthCard_lbl_normal.setText(getLanguageString("@Gold", bought.basegold));
    m_layout.buyGold_lbl.setText(getLanguageString("@Gold", bought.basegold));
    // At most one of the two extra lines is seen, the first-time one or the usual one, and neither
    // when more is 0. Their labels are filled regardless.
    m_layout.shouchong_node.setVisible(bought.more > 0 && bought.isFirst);
    m_layout.getGold_lbl_first.setText(getLanguageString("@Gold", bought.more));
    m_layout.normal_node.setVisible(bought.more > 0 && !bought.isFirst);
    m_layout.getGold_lbl_normal.setText(getLanguageString("@Gold", bought.more));
    m_layout.closeBtn.onTap([this] { close(); });
    m_layout.confirmBtn.onTap([this] { close(); });
    popUp(m_frame);
}

ChongzhiBuyMonthCardMsgbox::ChongzhiBuyMonthCardMsgbox(const Params& params)
    : m_frame(addFrame({520, 356}))
    , m_layout(m_frame)
{
    fill(m_layout.mTextRangeTitle, getLanguageString("@BuyMonthcardConfirm", getLanguageCoin(params.price)),
        0.5f);
    fill(m_layout.mTextRange, getLanguageString("@BuyVipNotice", params.goldNow, params.goldDaily), 0);
    m_layout.leftDay_lbl.setText(getLanguageString("@DayLeft") + std::to_string(params.leftDay));
    m_layout.closeBtn.onTap([this] { close(); });
    m_layout.cancelBtn.onTap([this] { close(); });
    // The callback is copied into the closure, so params need not outlive the constructor.
    m_layout.confirmBtn.onTap([this, confirmed = params.confirmListen] {
        close();
        confirmed();
    });
    popUp(m_frame);
}

void buyMonthCard(Game& game, const RechargeList::MonthCard& card)
{
    if (!ENABLE_IAP_BUY)
        return show_tip_label("@HintPause");
    if (card.isCanBuy != 1)
        return ResMgr::showErr(s_cardRuns);
    // The row supplies the daily gold alone, 0 if there is none; price, immediate gold and days
    // come with the card.
    const auto* row = rechargeTier(MonthCardTYPE);
    // The card is captured by value, because the caller's reply may be replaced while the question
    // is open. The game is held by reference and has to outlive the box.
    openPopup(
        std::make_unique<ChongzhiBuyMonthCardMsgbox>(ChongzhiBuyMonthCardMsgbox::Params{.price = card.cost,
            .goldNow = card.goldget,
            .goldDaily = row ? row->chixugold : 0,
            .leftDay = card.days,
            .confirmListen = [&game, card] {
                game.get<IapMgr>().buyGold({.payitemId = std::to_string(card.type),
                    .productName = getLanguageString("@Monthcard"),
                    .price = card.cost,
                    .basegold = card.goldget,
                    .isMonthCard = true});
            }}));
}
