/*
 * Sells one pack for each VIP level. The packs come from the game's own table, while the server's
 * state says which have been bought and what level the player has; show joins both into the rows.
 * The icon of a row opens the contents, its button a question, and only a confirmed question that
 * passes mayBuy sends the purchase. Rows and questions point to table entries instead of copying
 * them, so those entries must stay in place as long as the page lives.
 */
#include "game/shop/PackPage.h"

#include "data/data_config_config.h"
#include "data/data_viplevel_viplevel.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/popups/ItemList.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardInfoCell.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/ShadeLayer.h"
#include "utility/TouchListener.h"

#include "layouts/shop/shop_vipLibao_buy_msgBox.h"
#include "layouts/shop/shop_vipLibao_item.h"
#include "layouts/shop/shop_vipLibao_reward_layer.h"

namespace {

using Pack = data_viplevel_viplevel;

std::vector<RewardEntry> contents(const Pack& pack)
{
    std::vector<RewardEntry> entries;
    // Three arrays read side by side: types and numbers must be at least as long as the items.
    for (size_t i = 0; i < pack.arr_item1.size(); i++)
        entries.push_back(
            {.type = ITEM_TYPE(pack.arr_type1[i]), .id = pack.arr_item1[i], .num = pack.arr_num1[i]});
    return entries;
}

// --- What is in it ---

class PackContents final : public ShadeLayer {
public:
    PackContents(Game& game, const Pack& pack)
        : m_things(contents(pack))
        , m_frame(addFrame({560, 640}))
        , m_layout(m_frame)
    {
        m_layout.vip_level_lbl.setText(std::to_string(pack.vip));
        m_layout.title_lbl.setText(pack.type);
        addRows<RewardInfoCell>(
            m_layout.listView, int(m_things.size()),
            [this](RewardInfoCell& row, int i) { row.refresh(m_things[size_t(i)]); },
            [&game] { return std::make_unique<RewardInfoCell>(game); });
        m_layout.closeBtn.onTap([this] { close(); });
        popUp(m_frame);
    }

private:
    // Kept by the popup, because its rows fetch their entries from here whenever they are filled.
    const std::vector<RewardEntry> m_things;
    Node& m_frame;
    ShopShopVipLibaoRewardLayerLayout m_layout;
};

// --- Before it is bought ---

class PackQuestion final : public ShadeLayer {
public:
    PackQuestion(Game& game, const Pack& pack, std::function<bool()> confirm)  // True: it closes.
        : m_frame(addFrame({600, 476}))
        , m_layout(m_frame)
    {
        m_layout.vip_lbl_top.setText(std::to_string(pack.vip));
        m_layout.top_title_lbl.setText(pack.type);
        m_layout.itemDesLbl.setText(pack.describe);
        m_layout.price_lbl.setText(std::to_string(pack.new_price));
        m_layout.ownedLabel.setText(std::to_string(game.player.m_gold));
        m_layout.vipInfoNode.add<ItemList>(game, m_layout.vipInfoNode.size().width, contents(pack));
        m_layout.confirmBtn.onTap([this, confirm] {
            // If confirm says no, the question stays open and the player can still leave it by
            // either of the other buttons.
            if (confirm())
                close();
        });
        for (Button* leave : {&m_layout.cancelBtn, &m_layout.closeBtn})
            leave->onTap([this] { close(); });
        popUp(m_frame);
    }

private:
    Node& m_frame;
    ShopShopVipLibaoBuyMsgBoxLayout m_layout;
};

// --- The list ---

RewardEntry pictureOf(const Pack& pack)
{
    // Picked by level: 0 to 3 give 4013, 4 to 7 give 4307, and from 8 on it's 4308. Level 5, for
    // instance, fails the first test and passes the second.
    return {.id = pack.vip < 4 ? 4013 : pack.vip < 8 ? 4307 : 4308};
}

class PackRow final : public Node {
public:
    PackRow(Game& game, std::function<void(const Pack&)> buy)
    {
        addPressListener(
            m_layout.itemIcon, [this, &game] { openPopup(std::make_unique<PackContents>(game, *m_pack)); });
        // m_pack is null until the first refresh, so a row must be filled before it can be
        // pressed. It is followed at the tap and thus names the pack shown now.
        m_layout.buyBtn.onTap([this, buy] { buy(*m_pack); });
    }
    void refresh(const Pack& pack, bool isBought)
    {
        m_pack = &pack;
        m_layout.itemIcon.refreshIcon(pictureOf(pack));
        m_layout.vip_level_lbl.setText(std::to_string(pack.vip));
        m_layout.title_lbl.setText(pack.type);
        m_layout.itemDesLbl.setText(pack.describe);
        const auto things = contents(pack);
        // The row has a fixed number of places: those left over are hidden, and things beyond them
        // are seen only in the full list of contents.
        for (size_t i = 0; i < m_layout.item.size(); i++) {
            m_layout.item[i]->setVisible(i < things.size());
            if (i < things.size())
                m_layout.item[i]->refreshIcon({.type = things[i].type, .id = things[i].id});
        }
        m_layout.oldPrice_lbl.setText(std::to_string(pack.old_price));
        m_layout.newPrice_lbl.setText(std::to_string(pack.new_price));
        m_layout.buyBtn.setVisible(!isBought);
        m_layout.has_buy_tag.setVisible(isBought);
    }

private:
    const Pack* m_pack = nullptr;
    ShopShopVipLibaoItemLayout m_layout{*this};
};

}

PackPage::PackPage(Game& game, Size size, const vipLibao::Packs& first)
    : m_game(game)
    , m_rows(addRows<PackRow>((setSize(size), *this), 0,
          [this](PackRow& row, int i) {
              const Pack& pack = *m_packs[size_t(i)];
              const auto& bought = m_state.getLevelGiftAry;
              // Bought packs are recorded by VIP level, so the level serves as the pack's key.
              row.refresh(pack, std::ranges::find(bought, pack.vip) != bought.end());
          },
          [this] { return std::make_unique<PackRow>(m_game, [this](const Pack& pack) { ask(pack); }); }))
{
    // Any such reply redraws the page, whoever asked for it, including those the Refresher brings.
    game.server.onReply<vipLibao::Packs>(*this, [this](const vipLibao::Packs& state) { show(state); });
    add<Refresher>(game, vipLibao::getData());
    show(first);
}

void PackPage::show(const vipLibao::Packs& state)
{
    m_state = state;
    m_packs.clear();
    // Looks a few levels ahead: at VIP 2 with a vip_disnum of 3, packs up to 2 + 3 = 5 are listed,
    // provided they are open.
    const int last = m_game.player.m_vip + table<data_config_config>()[1].vip_disnum;
    for (const Pack& pack : table<data_viplevel_viplevel>())
        if (pack.open && pack.vip <= last)
            m_packs.push_back(&pack);
    // After m_packs is filled, since the rows use their number as an index into it.
    m_rows.resetListByNumChange(int(m_packs.size()));
    m_rows.reloadData();
}

void PackPage::ask(const Pack& pack)
{
    // The pack is captured by reference to its table entry, not to a place in m_packs, so a redraw
    // under the open question does no harm. Level and gold are checked at the moment of
    // confirming, not when the question opens.
    openPopup(std::make_unique<PackQuestion>(m_game, pack, [this, &pack] {
        if (!mayBuy(pack))
            return false;
        // The question closes without waiting for the answer; how it went is told by buy.
        buy(pack.vip);
        return true;
    }));
}

bool PackPage::mayBuy(const Pack& pack) const
{
    constexpr int vipTooLow = 1900003, tooLittleGold = 100004;
    // The level comes first: a player who lacks both level and gold hears about the level. Gold
    // equal to the price is enough.
    if (pack.vip > m_state.curVipLevel)
        ResMgr::showErr(vipTooLow);
    else if (m_game.player.m_gold < pack.new_price)
        ResMgr::showErr(tooLittleGold);
    else
        return true;
    return false;
}

void PackPage::buy(int vip)
{
    // Success is announced through showErr as well, by its own number.
    constexpr int bought = 2700001;
    m_game.server.send(
        vipLibao::getReward{vip}, *this,
        [this, vip](const vipLibao::PackBought& reply) {
            if (!reply.fullBags.empty())
                return LackBagSpaceLayer::open(m_game, reply.fullBags);
            // Another result changes nothing here, and the pack can still be bought.
            if (reply.result != 1)
                return;
            // Noted in the local state so that the reload swaps the button for the bought tag at
            // once; the next state from the server replaces it.
            m_state.getLevelGiftAry.push_back(vip);
            m_rows.reloadData();
            ResMgr::showErr(bought);
        },
        [](const Failure& failure) { failure.tip(); });
}
