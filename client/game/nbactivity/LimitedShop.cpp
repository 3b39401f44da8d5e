// Goods that are sold for gold, for a few days, to the first who come.
#include "data/Texts.h"
#include "game/nbactivity/EventTime.h"
#include "game/nbactivity/GoodsPage.h"
#include "game/popups/ItemInformation.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/xianshishangdian_layer.h"
#include "layouts/nbhuodong/xianshishop_item.h"

namespace {

// Handlers are set once and read m_id and m_thing at the moment of the touch, so refresh() must
// set both before a row can be bought or looked at.
class GoodRow final : public Node {
public:
    GoodRow(Game& game, std::function<void(int id)> buy)
        : m_player(game.player)
    {
        m_layout.rewardBtn.onTap([this, buy] { buy(m_id); });
        addPressListener(m_layout.reward_icon, [this, &game] { ItemInformation::open(game, m_thing); });
    }
    void refresh(const LimitedGood& good)
    {
        m_id = good.id;
        m_thing = good.thing;
        // A good is counted either by the day or over the whole event, and the headings follow
        // that. The VIP level is read from the player on each refresh, so a raised one counts from
        // the next refresh on.
        const bool isDaily = good.isDaily(), isTooLow = m_player.m_vip < good.row->vip;
        write(m_layout.titlename, isDaily ? "@Act_ServerDayItemLeft" : "@Act_ServerAllItemLeft");
        m_layout.reward_icon.refresh(good.thing);
        write(m_layout.title_01, isDaily ? "@TodayTotalLeftNum" : "@TotalLeftNum");
        write(m_layout.title_02, isDaily ? "@TodayBuyNum" : "@TotalBuyNum");
        // The stock reads like "37/100" in one label. What was bought and its limit stand in two
        // labels that join to "2/5".
        m_layout.timeleft.setText(std::to_string(good.leftNum) + "/" + std::to_string(good.row->sum1));
        m_layout.timeleft1.setText(std::to_string(good.bought()));
        m_layout.timeleftall.setText("/" + std::to_string(good.limit));
        m_layout.price.setText(std::to_string(good.row->price));
        m_layout.buy_tag.setVisible(isTooLow);
        m_layout.viptag.setText(std::to_string(good.row->vip));
        // Both stock and VIP level must allow the purchase. A row that is locked only by the level
        // also shows buy_tag.
        m_layout.rewardBtn.setEnabled(good.isLeft() && !isTooLow);
        m_layout.xianshi_tag.setVisible(good.row->discount > 0);
        // A discount of 7 takes "xianshishop_07.png". Without a discount the tag is hidden and may
        // keep its last picture.
        if (good.row->discount > 0)
            m_layout.xianshi_tag.setPicture("xianshishop_0" + std::to_string(good.row->discount) + ".png");
    }

private:
    static void write(Label& label, std::string_view key) { label.setText(common::getLanguageString(key)); }

    const Player& m_player;
    int m_id = 0;
    RewardEntry m_thing;
    NbhuodongXianshishopItemLayout m_layout{*this};
};

class LimitedShopPage final : public GoodsPage {
public:
    static auto asks() { return std::tuple(xianshiShopSystem::getBaseInfo()); }

    explicit LimitedShopPage(const HallPlace& place)
        : GoodsPage(place)
    {
        // The list belongs to m_layout, which is built after the base class, so it can't be handed
        // to GoodsPage's constructor.
        addGoods<GoodRow>(m_layout.listview);
    }
    void show(const LimitedGoods& reply)
    {
        m_layout.timelabel.setText(eventDays(reply.sDate, reply.eDate));
        countEvent(m_layout.timelabel1, reply.countDown);
        showGoods(reply);
    }

private:
    // Gold is read anew on each call, so the caller gets the present amount and not the one from
    // when the page opened.
    Money money() const override
    {
        constexpr int goldLacks = 400004;
        return {"theme/gold.png", m_game.player.m_gold, goldLacks};
    }
    int price(const LimitedGood& good) const override { return good.row->price; }
    void buy(int id, int count) override
    {
        // The id and count travel with the callback, so that bought() gets exactly what was asked
        // for.
        send(xianshiShopSystem::getReword{id, count},
            [this, id, count](const LimitedPurchase& purchase) { bought(id, count, purchase); });
    }

    NbhuodongXianshishangdianLayerLayout m_layout{*this};
};

// The page class is local to this file; this entry is what ties it to its activity type and its
// opening check.
const HallEntry<LimitedShopPage> entry({nbActivityShowType::xianshiShop, OPENCHECK_TYPE::SHOP});

}
