// What the tournament's honour buys.
#include "data/data_biwu_shop_biwu_shop.h"
#include "game/Arena/TournamentPage.h"
#include "game/owned/Things.h"
#include "game/popups/ExchangeList.h"
#include "game/popups/LackBagSpaceLayer.h"

#include "layouts/arena/biwu_exchange.h"

using namespace biwuSystem;

namespace {

// Sells for honour. The server tells what is left of each good, the client's own table supplies
// the rest, and a purchase updates the list from its reply.
class HonourShopPage final : public TournamentPage {
public:
    explicit HonourShopPage(const Place& place)
        : TournamentPage(place)
        , m_goods(m_layout.listView.add<ExchangeList>(m_game, m_layout.listView.size(),
              ExchangeList::Shop{.coin = "rongyu_icon.png", .tooDear = "@HonorNotEnough"},
              [this](const ExchangeGoods& goods, int count) { exchange(goods, count); }))
    {
        // Stays hidden until the first reply, so no empty shop is seen.
        m_layout.page.hide();
        m_game.server.onReply<HonourGoods>(*this, [this](const HonourGoods& reply) { show(reply); });
        m_refresher.setQuestions(getExchangeList());
    }

private:
    void show(const HonourGoods& reply)
    {
        constexpr std::array<std::string_view, 3> s_periods{"@Total", "@Week", "@ToDay"};
        std::vector<ExchangeGoods> goods;
        for (const HonourGoods::Left& state : reply.goods)
            if (const auto* row = table<data_biwu_shop_biwu_shop>().find(state.id))
                goods.push_back(goodsOf(*row, state, s_periods));
        // false sorts before true, so goods still to be had come first, then by id: 9 with 2 left
        // stands before 5 with none.
        std::ranges::sort(
            goods, {}, [](const ExchangeGoods& one) { return std::pair(one.left == 0, one.id); });
        m_layout.page.show();
        m_layout.honourLabel.setText(std::to_string(reply.honour));
        m_goods.show(std::move(goods), reply.honour);
    }
    void exchange(const ExchangeGoods& goods, int count)
    {
        m_game.server.send(
            exChangeItem{goods.id, count}, *this,
            [this, goods, count](const HonourSpent& reply) {
                // With full bags it returns before any count or label changes.
                if (!reply.fullBags.empty())
                    return LackBagSpaceLayer::open(m_game, reply.fullBags);
                outdateThings(m_game);
                m_layout.honourLabel.setText(std::to_string(reply.honour));
                // With 5 left and 10 owned, buying 2 of a good that brings 4 leaves 3 and makes
                // 18. The count is widened before the product.
                m_goods.exchanged(goods, count, goods.left - count,
                    goods.had + int64_t(count) * goods.thing.num, reply.honour);
            },
            [this](const Failure& failure) {
                // The purchase may have gone through although its answer failed, so the things
                // held count as outdated here too.
                outdateThings(m_game);
                failure.tip();
            });
    }

    ArenaBiwuExchangeLayout m_layout{*this};
    ExchangeList& m_goods;
};

}

// The one way in from outside, as the page's class is local to these lines; callers see a
// TournamentPage.
std::unique_ptr<TournamentPage> makeHonourShop(const TournamentPage::Place& place)
{
    return std::make_unique<HonourShopPage>(place);
}
