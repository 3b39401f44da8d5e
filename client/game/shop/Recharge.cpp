// Where gold is bought: how far it is to the next VIP level, what that brings, and what is on sale.
#include "constant/Activities.h"
#include "constant/BuildSwitches.h"
#include "constant/FeatureSwitches.h"
#include "constant/Things.h"
#include "data/data_viplevel_viplevel.h"
#include "data/data_yueka_yueka.h"
#include "engine/Bar.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/PayWay.h"
#include "game/Refresher.h"
#include "game/common.h"
#include "game/popups/ItemList.h"
#include "game/shop/RechargeBoxes.h"
#include "game/shop/shop.h"
#include "utility/Motion.h"
#include "utility/MsgBoxEx.h"
#include "utility/TipLabel.h"
#include "utility/Words.h"

#include "layouts/shop/shop_chongzhi_item.h"
#include "layouts/shop/shop_chongzhi_layer.h"
#include "layouts/shop/shop_chongzhi_tier.h"

namespace {

using common::getLanguageCoin;
using common::getLanguageString;

// A tier as the page shows it: row points into the client's table for picture, order and mark,
// while entry holds by value what IapMgr is handed on a purchase.
struct TierOnSale {
    const data_chongzhi_chongzhi* row;
    RechargeTierEntry entry;
};

// Those that this client knows, in the order of its table.
std::vector<TierOnSale> tiersOnSale(const RechargeList& list)
{
    std::vector<TierOnSale> tiers;
    // A tier is left out if the table has no row for it under the pay way in use, if its order
    // lies outside 1 to the length of the received list, or if an earlier tier took the same
    // order. With a list of 8, an order of 9 is dropped.
    for (const RechargeList::Tier& tier : list.list) {
        const auto* row = rechargeTier(tier.index);
        if (!row || row->order < 1 || row->order > int(list.list.size())
            || std::ranges::any_of(
                tiers, [row](const auto& other) { return other.row->order == row->order; }))
            continue;
        // With no purchase counted so far, the extra gold is firstgold; afterwards it is
        // chixugold. The latter is kept in usual as well, so that the question before buying can
        // name both.
        const bool isFirst = tier.cnt <= 0;
        // A type of 2 and an index of 1003 make the pay item "2_1003"; the month card's has no
        // index part.
        tiers.push_back({row,
            {.payitemId = std::to_string(tier.type) + "_" + std::to_string(tier.index),
                .productName = getLanguageString("@Gold", row->basegold),
                .price = tier.coinnum,
                .basegold = row->basegold,
                .more = isFirst ? row->firstgold : row->chixugold,
                .usual = row->chixugold,
                .isFirst = isFirst}});
    }
    std::ranges::sort(tiers, {}, [](const TierOnSale& tier) { return tier.row->order; });
    return tiers;
}

std::string cardBrings()
{
    // The card's daily gold stands in the tier table under MonthCardTYPE, in chixugold; a pay way
    // without such a row shows 0.
    const auto* row = rechargeTier(MonthCardTYPE);
    return getLanguageString("@MonthDaily", row ? row->chixugold : 0);
}

std::string cardLasts(const RechargeList::MonthCard& card)
{
    // An empty text stands for a card that isn't running: showWide hides such a line, and
    // showLevel puts the daily gold in its place.
    return card.days > 0 ? getLanguageString("@DayLeft") + std::to_string(card.days) : "";
}

// Says what is paid and what comes of it.
void askAndBuy(Game& game, const RechargeTierEntry& entry)
{
    if (!ENABLE_IAP_BUY)
        return show_tip_label("@HintPause");
    const std::string gold = std::to_string(entry.basegold), more = std::to_string(entry.more),
                      price = getLanguageCoin(entry.price);
    std::vector<MsgBoxEx::Row> rows;
    // A first purchase with extra gold lists what comes, the limit to one time and the price in
    // separate rows. Otherwise price and gold share one row, and the extra follows only if there
    // is some.
    if (entry.isFirst && entry.more > 0) {
        rows.push_back(rowOf(words("@gou"), words(gold, "accent"), words("@yuanbaos"), words(more, "accent"),
            words("@yuanbao1")));
        rows.push_back(rowOf(words("@xiangou"), words("1", "accent"), words("@ci")));
        rows.push_back(rowOf(words("@Cost"), words(price, "accent")));
        if (game.get<IapMgr>().mayCome(entry.payitemId))
            rows.push_back(rowOf(words(getLanguageString("@FirstMayCome", entry.usual))));
    } else {
        rows.push_back(rowOf(words("@quedingyhf"), words(price, "accent"), words("@Buy"),
            words(gold, "accent"), words("@Goldlabel")));
        if (entry.more > 0)
            rows.push_back(rowOf(words("@BuyMore"), words(more, "accent"), words("@Goldlabel")));
    }
    // The entry is copied into the closure, since the box is answered later, when a new reply may
    // have replaced the tiers it came from.
    openPopup(std::make_unique<MsgBoxEx>(
        MsgBoxEx::Params{.resTable = std::move(rows), .confirmFunc = [&game, entry](MsgBoxEx& box) {
                             box.close();
                             game.get<IapMgr>().buyGold(entry);
                         }}));
}

// Three tiers, or what has the row for itself: a last tier that would stand alone, or the month card.
class ChongzhiItem final : public Node {
public:
    ChongzhiItem(std::function<void(size_t tier)> buy, std::function<void()> buyCard)
    {
        // The closures read m_first at the touch, not now, because rows are reused: the middle
        // tier of a row that starts at 3 buys tier 4.
        for (size_t i = 0; i < 3; i++) {
            // The price is a button for the eye: a touch on it goes on to the tier.
            m_tiers[i].tier.onTap([this, buy, i] { buy(m_first + i); });
        }
        // One button serves both wide forms, so m_isCard, set by the last showTiers or showCard,
        // decides what it buys.
        m_layout.price_lbl_4.onTap([this, buy, buyCard] { m_isCard ? buyCard() : buy(m_first); });
    }
    void showTiers(const std::vector<TierOnSale>& all, size_t first)
    {
        m_first = first;
        m_isCard = false;
        // Of 7 tiers the third row starts at 6 and holds just one, which gets the wide form. A
        // single tier in the whole list, with first at 0, keeps the narrow one.
        if (first > 0 && first + 1 == all.size())
            return showAlone(all[first]);
        // Undoes what showWide may have left on a reused row.
        m_layout.tag_4.hide();
        for (size_t i = 0; i < 3; i++) {
            m_layout.tag[i]->setVisible(first + i < all.size());
            if (first + i < all.size())
                show(m_tiers[i], all[first + i]);
        }
    }
    void showCard(const RechargeList::MonthCard& card, bool isPlainGold)
    {
        m_isCard = true;
        if (isPlainGold)
            showWide("cz_icon_6", getLanguageString("@Gold", card.goldget), card.cost, {});
        else
            showWide("icon/monthcard", getLanguageString("@Monthcard"), card.cost,
                {getLanguageString("@MonthNow", card.goldget), cardBrings(), cardLasts(card)});
    }

private:
    // The gift mark needs both a first purchase and a row with mark1 set to 1; a first purchase
    // without it shows its extra gold in the ordinary label.
    static bool isMarked(const TierOnSale& tier) { return tier.entry.isFirst && tier.row->mark1 == 1; }
    static void show(ShopShopChongzhiTierLayout& layout, const TierOnSale& tier)
    {
        layout.icon.setPicture(tier.row->icon + ".png");
        layout.gold_lbl.setText(std::to_string(tier.entry.basegold));
        layout.price_lbl.setTitle(getLanguageCoin(tier.entry.price));
        layout.gift_icon.setVisible(isMarked(tier));
        const std::string more = getLanguageString("@GivesMore", tier.entry.more);
        // One of the two labels carries the text and the other is emptied, since a reused tier may
        // still hold what it said before.
        layout.first_lbl.setText(isMarked(tier) ? more : "");
        layout.gold_give_lbl.setText(isMarked(tier) ? "" : more);
    }
    void showAlone(const TierOnSale& tier)
    {
        showWide(tier.row->icon, tier.entry.productName, tier.entry.price,
            {getLanguageString(isMarked(tier) ? "@FirstGives" : "@GivesMore", tier.entry.more)});
        // Has to follow showWide, which hides the gift.
        m_layout.gift_icon.setVisible(isMarked(tier));
    }
    void showWide(const std::string& picture, const std::string& name, int price,
        const std::array<std::string, 3>& lines)
    {
        for (Node* tier : m_layout.tag)
            tier->hide();
        m_layout.tag_4.show();
        m_layout.gift_icon.hide();
        m_layout.icon_4.setPicture(picture + ".png");
        m_layout.gold_lbl_4.setText(name);
        m_layout.price_lbl_4.setTitle(getLanguageCoin(price));
        for (size_t i = 0; i < lines.size(); i++) {
            m_layout.line[i]->setText(lines[i]);
            m_layout.line[i]->setVisible(!lines[i].empty());
        }
    }

    size_t m_first = 0;
    bool m_isCard = false;
    ShopShopChongzhiItemLayout m_layout{*this};
    // Built on the nodes of m_layout, so it has to be declared after it: members are initialised
    // in the order of declaration.
    ShopShopChongzhiTierLayout m_tiers[3]{ShopShopChongzhiTierLayout(*m_layout.tag[0]),
        ShopShopChongzhiTierLayout(*m_layout.tag[1]), ShopShopChongzhiTierLayout(*m_layout.tag[2])};
};

const data_viplevel_viplevel* levelAfter(int vip)  // None after the highest.
{
    // Goes by the vip value, not by the row's place. A next level that isn't open counts as none,
    // so the page then treats the player's level as the highest.
    for (const data_viplevel_viplevel& level : table<data_viplevel_viplevel>())
        if (level.vip == vip + 1 && level.open == 1)
            return &level;
    return nullptr;
}

float heightOfWindow(const RechargeList& list)  // With room for the title above its edge.
{
    // A stage 960 high gives 915 while there is a next level, and 868 at the highest; a low stage
    // still gets 650. The height is taken once, from the first list, and later replies don't
    // resize the window.
    return std::clamp(Stage::get().size().height - 45, 650.f, levelAfter(list.vipData.level) ? 940.f : 868.f);
}

class ChongzhiLayer final : public ShadeLayer {
public:
    // The list starts with 0 rows, as showRow needs m_tiers and m_tierRows; these and the number
    // of rows come with the first call of show, at the end of the constructor.
    ChongzhiLayer(Game& game, const RechargeList& first)
        : m_game(game)
        , m_frame(addFrame({632, heightOfWindow(first)}))
        , m_layout(m_frame)
        , m_list(addRows<ChongzhiItem>(
              m_layout.listView_node, 0, [this](ChongzhiItem& row, int index) { showRow(row, index); },
              [this] {
                  return std::make_unique<ChongzhiItem>(
                      [this](size_t tier) {
                          if (tier < m_tiers.size())  // The list may have changed under the finger.
                              askAndBuy(m_game, m_tiers[tier].entry);
                      },
                      [this] { cardTapped(); });
              }))
    {
        m_layout.tag_close.onTap([this] { close(); });
        m_layout.checkVipBtn.onTap([this] { openPrivileges(m_reply.vipData); });
        m_layout.month_checkBtn.onTap([this] { openCardPage(); });
        m_layout.month_chongzhiBtn.onTap([this] { buyMonthCard(m_game, m_reply.yueData); });
        add<Refresher>(game, GameIap::main{.payway = CurrentPayWay});
        game.server.onReply<RechargeList>(*this, [this](const RechargeList& reply) { show(reply); });
        show(first);
        popUp(m_frame);
    }

private:
    void show(const RechargeList& reply)
    {
        // Kept whole, since buttons and rows read it long after this call. The feature switches
        // have to be taken over before isAppOpen is asked, here and in showTiers, and showLevel
        // sizes the list before showTiers fills it.
        m_reply = reply;
        if (reply.extend)
            m_game.player.setAppOpenData(*reply.extend);
        m_layout.checkVipBtn.setVisible(m_game.player.isAppOpen("c_vipbtn"));
        const auto* next = levelAfter(reply.vipData.level);
        showLevel(!next);
        if (next)
            showGift(*next);
        showTiers();
    }

    void showLevel(bool isHighest)
    {
        // Bound by position, so this relies on the members of Vip standing in the order level,
        // experience, limit.
        const auto& [level, exp, limit] = m_reply.vipData;
        m_layout.cur_vip_level_lbl.setText(std::to_string(level));
        m_layout.vip_exp_lbl.setText(
            isHighest ? common::wordsOf("@LevelMax") : std::to_string(exp) + "/" + std::to_string(limit));
        // The comparison also catches a limit of 0 before it can become a divisor.
        m_layout.vip_addBar.setPart(isHighest || exp >= limit ? 1 : float(exp) / float(limit));
        m_layout.next_vip_need_node.setVisible(!isHighest);
        // Experience past the limit would make the missing amount negative, so it is held at 0.
        m_layout.tag_needGold_num_lbl.setText(
            getLanguageString("@zaichongzhi", std::max<int64_t>(0, limit - exp)));
        m_layout.top_next_vip_lbl.setText(std::to_string(level + 1));
        m_layout.tag_full_gold_lbl.setVisible(isHighest);
        m_layout.tag_full_gold_lbl.setText(getLanguageString("@yichongzhi", exp));

        m_layout.vipReward_node.setVisible(!isHighest);
        m_layout.monthCard_node.setVisible(isHighest);
        const std::string left = cardLasts(m_reply.yueData);
        m_layout.month_left_lbl.setText(left.empty() ? cardBrings() : left);
        m_layout.month_chongzhiBtn.setTitle(getLanguageCoin(m_reply.yueData.cost));

        constexpr float s_gap = 8;
        // The list reaches up to 8 below whichever block is shown: with the block at y 500 and the
        // list's place at y 100 it gets a height of 392.
        const Node& above = isHighest ? m_layout.monthCard_node : m_layout.vipReward_node;
        m_list.setSize(
            {m_list.size().width, above.position().y - s_gap - m_layout.listView_node.position().y});
    }

    // The first gold ever brings a gift; from then on it's the next level's pack.
    void showGift(const data_viplevel_viplevel& next)
    {
        const bool isFirst = m_reply.vipData.level == 0;
        m_layout.first_title_node.setVisible(isFirst);
        m_layout.vip_title_node.setVisible(!isFirst);
        m_layout.next_vip_level_lbl.setText(std::to_string(next.vip));
        const auto& gift = table<data_yueka_yueka>()[1];
        const auto& types = isFirst ? gift.arr_type : next.arr_type1;
        const auto& items = isFirst ? gift.arr_item : next.arr_item1;
        const auto& numbers = isFirst ? gift.arr_num : next.arr_num1;
        // The three arrays run side by side: entry i of each describes one thing. The length of
        // items sets the count, so types and numbers must be at least as long.
        std::vector<RewardEntry> things;
        for (size_t i = 0; i < items.size(); i++)
            things.push_back({.type = ITEM_TYPE(types[i]), .id = items[i], .num = numbers[i]});
        ItemList::fill(m_game, m_layout.vip_reward_listView, std::move(things));
    }

    void showTiers()
    {
        m_tiers = tiersOnSale(m_reply);
        // Rounds up: 7 tiers make 9 / 3 = 3 rows, and none make 2 / 3 = 0.
        m_tierRows = (int(m_tiers.size()) + 2) / 3;
        const bool sellsCard = m_game.player.isAppOpen("c_yueka") && m_reply.yueData.cost > 0;
        // The card, if sold, adds one row after the tiers, which showRow knows by its index. Rows
        // read m_tiers and m_tierRows, so both are set before this; reloadData follows because a
        // reply can change the tiers without changing their number.
        m_list.resetListByNumChange(m_tierRows + sellsCard);
        m_list.reloadData();
        m_layout.emptyLabel.setVisible(m_list.getCellNum() == 0);
    }
    void showRow(ChongzhiItem& row, int index)
    {
        if (index < m_tierRows)
            row.showTiers(m_tiers, size_t(index) * 3);
        else
            row.showCard(m_reply.yueData, isReviewed());
    }

    // While a store examines the client, the month card is sold as plain gold.
    bool isReviewed() const { return !m_game.player.isAppOpen("appstore"); }
    void cardTapped()
    {
        // Sold as plain gold, the card takes the same question as a tier, with its type alone as
        // pay item. From the activities state the touch leads to the card's page, and from
        // elsewhere buyMonthCard asks.
        const RechargeList::MonthCard& card = m_reply.yueData;
        if (isReviewed())
            askAndBuy(m_game,
                {.payitemId = std::to_string(card.type),
                    .productName = getLanguageString("@Gold", card.goldget),
                    .price = card.cost,
                    .basegold = card.goldget,
                    .isMonthCard = true});
        else if (m_game.currentState == GAME_STATE::STATE_JINGCAI_HUODONG)
            openCardPage();
        else
            buyMonthCard(m_game, card);
    }
    void openCardPage()
    {
        // Taken out before close(), so that nothing of the layer is read afterwards.
        Game& game = m_game;
        close();
        setState(game, GAME_STATE::STATE_JINGCAI_HUODONG, nbActivityShowType::MonthCard);
    }

    Game& m_game;
    RechargeList m_reply;
    std::vector<TierOnSale> m_tiers;
    int m_tierRows = 0;
    Node& m_frame;
    ShopShopChongzhiLayerLayout m_layout;
    TableViewExt& m_list;
};

void askForList(Game& game, std::function<void()> closed)
{
    // On success closed goes to the popup, and on failure it is called here, so a caller waiting
    // for it goes on either way. Calling an empty function would throw, hence the check.
    game.server.send(
        GameIap::main{.payway = CurrentPayWay}, *Stage::get().scene(),
        [&game, closed](
            const RechargeList& list) { openPopup(std::make_unique<ChongzhiLayer>(game, list), closed); },
        [closed](const Failure& failure) {
            failure.alert();
            if (closed)
                closed();
        });
}

}

void openRecharge(Game& game, std::function<void()> closed)
{
    // Both the request and rechargeTier go by the pay way, so it has to be known before the list
    // is asked for; without one the player chooses first.
    if (!CurrentPayWay.empty())
        return askForList(game, std::move(closed));
    Voice::get().wait();
    askPayWay(Stage::get().overlay(), [&game, closed = std::move(closed)](bool answered) {
        // Ends the wait begun before the question, whatever the answer.
        Voice::get().waitOver();
        if (answered)
            askForList(game, closed);
        else if (closed)
            closed();
    });
}
