// What many buy together, in three groups, for those who have recharged while it's on sale.
#include "network/messages/activity/groupBuying.h"
#include "data/Texts.h"
#include "game/nbactivity/Hall.h"
#include "game/owned/Things.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/RewardMsgBox.h"
#include "game/shop/shop.h"
#include "utility/CountBox.h"
#include "utility/Effects.h"
#include "utility/Func.h"
#include "utility/ResMgr.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "data/data_error_error.h"
#include "layouts/nbhuodong/tuangou_item.h"
#include "layouts/nbhuodong/tuangou_layer.h"

namespace {

using common::getLanguageString;

constexpr int s_soldOut = 3700002, s_vipTooLow = 3700004, s_goldLacks = 400004;  // Of the error table.

RewardEntry thingOf(const GroupBuyGoods& goods, int times = 1)
{
    return RewardEntry{.type = goods.type, .id = goods.itemId, .num = goods.num}.times(times);
}

class GoodsCell final : public Node {
public:
    GoodsCell(Game& game, std::function<void(int id)> buy)
    {
        m_layout.reward_icon_effect.add(
            ResMgr::createArma({.armaName = "yueqiandaobiankuang", .isRetain = true}));
        // m_goods is read at the tap, so a cell that is used again buys what it shows now.
        m_layout.btn_buy.onTap([this, buy] { buy(m_goods.id); });
        addPressListener(
            m_layout.reward_icon, [this, &game] { ItemInformation::open(game, thingOf(m_goods)); });
    }
    void refresh(const GroupBuyGoods& goods)
    {
        // A copy, because the tap and the press come later, when the page's offer may have been
        // replaced.
        m_goods = goods;
        m_layout.vip_level_lbl.setText(std::to_string(goods.vip));
        m_layout.reward_icon.refresh(thingOf(goods));
        m_layout.reward_icon_effect.setVisible(goods.showHalo == 1);
        m_layout.price_old.setText(std::to_string(goods.price));
        m_layout.price_now.setText(std::to_string(goods.salPrice));
        m_layout.remain_lbl.setText(getLanguageString("@tgtimeremain", goods.lastNum));
    }

private:
    GroupBuyGoods m_goods;
    NbhuodongTuangouItemLayout m_layout{*this};
};

// The reply is kept in m_offer, and the list shows the group that m_group names. A tap goes
// through choose(), CountBox and buy(); the answer changes the count in m_offer, from which the
// list is drawn again.
class GroupBuyingPage final : public HallPage {
public:
    static auto asks() { return std::tuple(tuanGouSystem::getBaseInfo()); }

    explicit GroupBuyingPage(const HallPlace& place)
        : HallPage(place)
        , m_list(addGoods())
    {
        placePicture(place.size);
        CtrlBtnGroupAsMenu({&m_layout.btn_common, &m_layout.btn_supper, &m_layout.btn_vip}, [this](int tab) {
            // Tabs are counted from 0 and groups from 1: the third tab shows group 3.
            m_group = tab + 1;
            showGoods();
            m_list.toTop();
        });
        m_layout.btn_charge.onTap([this] { openRecharge(m_game); });
    }
    void show(const GroupBuying& reply)
    {
        m_offer = reply;
        m_layout.timeLabel.setText(reply.startTime + getLanguageString("@DateTo") + reply.endTime);
        constexpr Color fulfilled = Color::hex(0x2c7d45), lacking = Color::hex(0x6d5840);
        // The colour tells beforehand what choose() checks by the same paystatus: without it no
        // purchase is offered.
        m_layout.conditionLabel.setColor(reply.paystatus ? fulfilled : lacking);
        showGoods();
    }

private:
    // Where there is room for it, what is bought together shines above the goods, else it stands beside the
    // title.
    void placePicture(Size page)
    {
        constexpr float panel = 412, tabs = 49, title = 90;
        // What is left above the goods. A page 900 high leaves 900 - 412 - 49 - 90 = 349, enough
        // for the large picture, whose middle then lies at 412 + 49 + 174.5 = 635.5.
        const float room = page.height - panel - tabs - title;
        const float half = m_layout.picture.size().width / 2;
        if (room > 300) {
            for (Node* node : std::initializer_list<Node*>{&m_layout.rays, &m_layout.picture}) {
                node->setPosition(page.width / 2, panel + tabs + room / 2);
                node->show();
            }
            m_layout.picture.setScale(1.4f);
        } else if (const float scale = (page.height - panel) / (2 * half + 12); scale < 1) {
            // Shrinks the picture to the strip above the panel. With a width of 200 and a page 571
            // high, the scale is 159 / 212 = 0.75, and the middle lies 75 above the panel. At a
            // scale of 1 or more the layout's own place is kept.
            m_layout.picture.setScale(scale);
            m_layout.picture.setPosition(page.width - 16 - half * scale, panel + half * scale);
        }
    }
    // Runs while m_list is being initialised, so it must not touch m_list. What the cells read,
    // m_offer and m_group, is declared earlier and ready by then.
    TableViewExt& addGoods()
    {
        const auto show = [this](Node& cell, int i) {
            static_cast<GoodsCell&>(cell).refresh(m_offer.groups[m_group][size_t(i)]);
        };
        return m_layout.goodsPanel.add<TableViewExt>(TableViewExt::Params{.size = m_layout.goodsPanel.size(),
            .createFunc =
                [this, show](int i) {
                    auto cell = std::make_unique<GoodsCell>(m_game, [this](int id) { choose(id); });
                    // A new cell is filled at once by the same function that refreshes it later,
                    // so both ways show the same.
                    show(*cell, i);
                    return cell;
                },
            .refreshFunc = show,
            .cellSize = {130, 310}});
    }
    void showGoods()
    {
        // The length comes before the reload, else cells could be asked for places that a shorter
        // group doesn't have.
        m_list.resetListByNumChange(int(m_offer.groups[m_group].size()));
        m_list.reloadData();
    }
    // Takes the group from the caller, since the player may have changed the tab while a box was
    // open or a reply was on its way. The pointer goes into m_offer and is lost with the next
    // reply.
    GroupBuyGoods* find(int group, int id)
    {
        auto& all = m_offer.groups[group];
        const auto goods = std::ranges::find(all, id, &GroupBuyGoods::id);
        return goods == all.end() ? nullptr : &*goods;
    }

    void choose(int id)
    {
        const GroupBuyGoods* goods = find(m_group, id);
        if (!goods)
            return;
        // The order decides which reason is told when several apply: first the missing recharge,
        // then sold out, then the VIP level. Gold isn't checked here, but handed to CountBox.
        if (!m_offer.paystatus)
            return show_tip_label("@huodongqjczbz");
        if (goods->lastNum < 1)
            return ResMgr::showErr(s_soldOut);
        if (m_game.player.m_vip < goods->vip)
            return ResMgr::showErr(s_vipTooLow);
        // The good is copied, as m_offer may change while the box is open. Name and price stay
        // those of the copy; the count left is looked up anew, and a good that has gone counts as
        // 0.
        const auto offer = [this, group = m_group, chosen = *goods] {
            const GroupBuyGoods* now = find(group, chosen.id);
            const int left = now ? now->lastNum : 0;
            return CountBox::Params{
                .name = getLanguageString("@SelectBuyNumber", thingOf(chosen).shownName()),
                .have = getLanguageString("@tgtimeremain", left),
                .most = left,
                .beyond = "@MaxExchange",
                .cost = [price = chosen.salPrice](int count) { return int64_t(price) * count; },
                .money = m_game.player.m_gold,
                .tooDear = table<data_error_error>()[s_goldLacks].prompt};
        };
        CountBox::open(offer, *this, [this, group = m_group, id](int count) { buy(group, id, count); });
    }
    void buy(int group, int id, int count)
    {
        send(tuanGouSystem::buyGoodsInfo{id, count, group},
            [this, group, id, count](const GroupPurchase& purchase) {
                // Searched again instead of keeping the pointer from choose(), which a newer reply
                // would have made invalid.
                GroupBuyGoods* goods = find(group, id);
                // If the good has gone from the page or the answer doesn't contain it, there is no
                // count to take over, so the whole page is asked for anew.
                if (!goods || !purchase.has(group, id))
                    return askAnew();
                // Taken over before the refusal is looked at, so even a refused purchase brings
                // the count on the page up to date.
                goods->lastNum = purchase.left();
                showGoods();
                if (purchase.refusal())
                    return ResMgr::showErr(purchase.refusal());
                // Reached when nothing was refused: things and numbers have changed, and the
                // reward shown is that of all count purchases together.
                outdateThings(m_game);
                askNumbers();
                RewardMsgBox::open(m_game, {.title = "@RewardList", .cellDatas = {thingOf(*goods, count)}});
            });
    }

    GroupBuying m_offer;
    // Begins at 1, the group of the first tab, because groups aren't counted from 0.
    int m_group = 1;
    // Must stay above m_list, which is added to its goodsPanel during construction.
    NbhuodongTuangouLayerLayout m_layout{*this};
    TableViewExt& m_list;
};

const HallEntry<GroupBuyingPage> entry(nbActivityShowType::tuanGousai);

}
