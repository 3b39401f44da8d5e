// The level fund: bought once, it pays at each of its levels.
#include "network/messages/activity/fund.h"
#include "data/Texts.h"
#include "data/data_config_config.h"
#include "data/data_touzi_touzi.h"
#include "engine/RichText.h"
#include "game/OpenCheck.h"
#include "game/nbactivity/Gifts.h"
#include "game/nbactivity/Hall.h"
#include "game/popups/RewardMsgBox.h"
#include "game/shop/shop.h"
#include "utility/ClaimButton.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"
#include "utility/richtext/richText.h"

#include "layouts/nbhuodong/dengjiTouzi_buyMsgbox.h"
#include "layouts/nbhuodong/dengjiTouzi_item.h"
#include "layouts/nbhuodong/dengjiTouzi_layer.h"

namespace {

using common::getLanguageString;
using Step = data_touzi_touzi;

// Both are shown through ResMgr::showErr(), which serves here for the news of a purchase as well
// as for a refusal.
constexpr int s_goldLacks = 100004, s_bought = 1500505;  // Of the error table.

int price()
{
    return table<data_config_config>()[1].jijincost;
}

// Asks before the fund is bought.
class FundBuyBox final : public ShadeLayer {
public:
    explicit FundBuyBox(std::function<void()> confirmed)
    {
        write(*m_layout.label_node[0], "@TesnaFundCostTips");
        write(*m_layout.label_node[1], "@TesnaFundCostTips1");
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.cancelBtn.onTap([this] { close(); });
        m_layout.confirmBtn.onTap([this, confirmed] {
            close();
            confirmed();
        });
        popUp(m_window);
    }

private:
    // The price is handed to both texts. Anchor and position together put the middle of the text
    // on the middle of its place.
    static void write(Node& place, std::string_view key)
    {
        Node& text = place.add(getRichText(readMarkup(getLanguageString(key, price())), place.size().width));
        text.setAnchor(0.5f, 0.5f);
        text.setPosition(place.size().width / 2, place.size().height / 2);
    }

    // Must stay above m_layout, which is built into this frame.
    Node& m_window{addFrame({520, 300})};
    NbhuodongDengjiTouziBuyMsgboxLayout m_layout{m_window};
};

class FundRow final : public Node {
public:
    explicit FundRow(std::function<void(const Step&)> take)
    {
        // m_step is read at the tap, not when the row is made, so a row that is used again for
        // another step takes the one it shows now. It begins as null: refresh() has to come before
        // a tap.
        m_layout.rewardBtn.onTap([this, take] { take(*m_step); });
    }
    void refresh(const Step& step, Claim state)
    {
        // Only the address is kept, so the step must outlive the row; the page passes entries of
        // the table, not copies.
        m_step = &step;
        m_layout.level_top.setText(std::to_string(step.level) + getLanguageString("@BetReward"));
        m_layout.level_bottom.setText(getLanguageString("@BetRewardReceive", step.level));
        m_layout.reward_icon.refreshIcon(
            {.type = ITEM_TYPE(step.type), .id = step.itemid, .iconNum = step.num});
        m_layout.rewardBtn.show(state);
    }

private:
    const Step* m_step = nullptr;
    NbhuodongDengjiTouziItemLayout m_layout{*this};
};

// The reply reaches show(), which keeps it in m_fund and reloads the rows; these get their state
// from stateOf(). Buying and taking change m_fund and go through show() again, so the page is
// drawn from one place.
class FundPage final : public HallPage {
public:
    static auto asks() { return std::tuple(dengjiTouzi::getData()); }

    explicit FundPage(const HallPlace& place)
        : HallPage(place)
        , m_list(addRows<FundRow>(
              m_layout.listView, table<Step>().count(),
              [this](FundRow& row, int i) {
                  // The i-th entry in the table's order, which needn't be the one of level i.
                  const Step& step = *(table<Step>().begin() + i);
                  row.refresh(step, stateOf(step));
              },
              [this] { return std::make_unique<FundRow>([this](const Step& step) { take(step); }); }))
    {
        m_layout.needGold_lbl.setText(std::to_string(price()));
        m_layout.chongzhiBtn.onTap([this] { openRecharge(m_game); });
        m_layout.buyBtn.onTap([this] {
            // The box isn't part of the page, so what it calls is bound to the page's life.
            OpenCheck::runFuncByOpenCheck(OPENCHECK_TYPE::DengjiTouzi_buy, m_game.player,
                [this] { openPopup(std::make_unique<FundBuyBox>(life().bind([this] { buy(); }))); });
        });
    }
    void show(const dengjiTouzi::Fund& fund)
    {
        // Stored before the reload, because the rows read m_fund while they are refreshed.
        m_fund = fund;
        m_layout.buyBtn.setEnabled(fund.hasBuy != 1);
        m_list.reloadData();
    }

private:
    Claim stateOf(const Step& step) const
    {
        // Without the fund a step is Later, even if the level has been reached. With it, claimOf()
        // weighs the step's level against lv and the levels already paid.
        return m_fund.hasBuy == 1 ? claimOf(step.level, m_fund.lv, m_fund.hasGet) : Claim::Later;
    }
    void buy()
    {
        // Checked after the confirmation, so it goes by the gold held at that moment and not when
        // the box was opened.
        if (m_game.player.m_gold < price())
            return ResMgr::showErr(s_goldLacks);
        send(dengjiTouzi::buy(), [this](const dengjiTouzi::Bought& bought) {
            if (bought.result != 1)
                return askAnew();
            ResMgr::showErr(s_bought);
            m_fund.hasBuy = 1;
            // A copy, since show() assigns its argument to m_fund.
            show(dengjiTouzi::Fund(m_fund));
        });
    }
    void take(const Step& step)
    {
        // The step is captured by reference and used when the reply comes; that holds because it
        // is an entry of the table.
        send(dengjiTouzi::getReward{step.level}, [this, &step](const dengjiTouzi::Paid& paid) {
            if (paid.result != 1)
                return askAnew();
            askNumbers();
            RewardMsgBox::open(m_game,
                {.title = "@RewardList",
                    .cellDatas = {{.type = ITEM_TYPE(step.type), .id = step.itemid, .num = step.num}}});
            // This entry is what changes the row: show() reloads, and stateOf() passes the longer
            // list to claimOf().
            m_fund.hasGet.push_back(step.level);
            show(dengjiTouzi::Fund(m_fund));
        });
    }

    // Stands above m_list because making the list may already call stateOf(), which reads it.
    // m_layout must precede m_list too, as it gives the list its place.
    dengjiTouzi::Fund m_fund;
    NbhuodongDengjiTouziLayerLayout m_layout{*this};
    TableViewExt& m_list;
};

const HallEntry<FundPage> entry(nbActivityShowType::DengjiTouzi);

}
