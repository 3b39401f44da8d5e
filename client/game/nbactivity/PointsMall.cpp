// Goods for the points that recharges bring while the mall is open.
#include "data/Texts.h"
#include "game/nbactivity/EventTime.h"
#include "game/nbactivity/GoodsPage.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/SplitDescLayer.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/integ_ralmall.h"
#include "layouts/nbhuodong/integral_item.h"

namespace {

// A reusable row. The handlers read m_id and m_thing when touched, so refresh() has to update both
// along with the labels, or a tap would concern the good shown before.
class GoodRow final : public Node {
public:
    GoodRow(Game& game, std::function<void(int id)> buy)
    {
        m_layout.rewardBtn1.onTap([this, buy] { buy(m_id); });
        addPressListener(m_layout.reward_icon, [this, &game] { ItemInformation::open(game, m_thing); });
    }
    void refresh(const LimitedGood& good)
    {
        m_id = good.id;
        m_thing = good.thing;
        // The same numbers are shown for both kinds of limit; just the wording changes between
        // today and the whole event.
        const bool isDaily = good.isDaily();
        write(m_layout.titlename, isDaily ? "@Act_ServerDayItemLeft" : "@Act_ServerAllItemLeft");
        m_layout.reward_icon.refresh(good.thing);
        write(m_layout.leftNum1, isDaily ? "@TodayTotalLeftNum" : "@TotalLeftNum");
        write(m_layout.leftNum2, isDaily ? "@ExchangnableTodayTime" : "@ExchangnableTime");
        m_layout.reward_na1.setText(std::to_string(good.leftNum));
        m_layout.reward_na2.setText("/" + std::to_string(good.row->sum1));
        // Reads as bought out of the limit: with 2 bought and a limit of 5, the two labels show 2
        // and /5.
        m_layout.reward1.setText(std::to_string(good.bought()));
        m_layout.leftNum3.setText("/" + std::to_string(good.limit));
        m_layout.reward_name1.setText(std::to_string(good.needPoint));
        m_layout.rewardBtn1.setEnabled(good.isLeft());
    }

private:
    static void write(Label& label, std::string_view key) { label.setText(common::getLanguageString(key)); }

    int m_id = 0;
    RewardEntry m_thing;
    NbhuodongIntegralItemLayout m_layout{*this};
};

// Supplies GoodsPage with the points as its money, the price of a good and the request to buy. The
// page itself keeps the balance, set by each full reply and lowered after each purchase.
class PointsMallPage final : public GoodsPage {
public:
    static auto asks() { return std::tuple(creditShopSystem::getBaseInfo()); }

    explicit PointsMallPage(const HallPlace& place)
        : GoodsPage(place)
    {
        m_layout.desc_btn.onTap([] { SplitDescLayer::open(HelpText::PointsMall); });
        addGoods<GoodRow>(m_layout.listview);
    }
    void show(const LimitedGoods& reply)
    {
        m_layout.timeLabel.setText(eventDays(reply.sDate, reply.eDate));
        // The balance is set before the goods are shown, so that money() already gives the new
        // points.
        showPoints(reply.point);
        showGoods(reply);
    }

private:
    void showPoints(int64_t points)
    {
        m_points = points;
        m_layout.mNumber.setText(std::to_string(points));
    }
    // Reads m_points at each call, so showPoints() is the one place where the balance has to
    // change.
    Money money() const override
    {
        constexpr int pointsLack = 100018;
        return {"jifen.png", m_points, pointsLack};
    }
    int price(const LimitedGood& good) const override { return good.needPoint; }
    void buy(int id, int count) override
    {
        send(creditShopSystem::getReword{id, count}, [this, id, count](const LimitedPurchase& purchase) {
            // bought() runs for every reply, even if the good is no longer found, since it stands
            // first in the condition. Points are taken off when it accepts the purchase and the
            // good is known.
            if (const LimitedGood* good = find(id); bought(id, count, purchase) && good)
                showPoints(m_points - int64_t(count) * good->needPoint);
        });
    }

    int64_t m_points = 0;
    NbhuodongIntegRalmallLayout m_layout{*this};
};

const HallEntry<PointsMallPage> entry(nbActivityShowType::creditShop);

}
