// The shop: heroes are recruited, items and gift packs are sold.
#include "constant/NoticeKey.h"
#include "game/BaseScene.h"
#include "game/GameStateManager.h"
#include "game/shop/ItemPage.h"
#include "game/shop/PackPage.h"
#include "game/shop/RecruitPage.h"
#include "game/shop/shop.h"
#include "utility/Func.h"
#include "utility/Guide.h"

#include "layouts/shop/shop_tabs.h"

namespace {

// Holds the three pages of the shop in one content node and shows one at a time. The page of
// recruitment is built at once from the first state, the other two when their first reply arrives.
// A tab goes through open, which asks the server where needed, and then through show, the one
// place where m_page changes; a failed request therefore leaves the old page standing.
class ShopScene final : public BaseScene {
public:
    ShopScene(Game& game, const RecruitState& first)
        : BaseScene(game, {.bgImage = "ui/jpg_bg/zhaojiang_bg.jpg"})
        , m_recruiting(content().add<RecruitPage>(game, content().size(), first))
    {
        CtrlBtnGroupAsMenu(m_tabs.tab, [this](int tab) { open(Page(tab)); });
        m_tabs.payBtn.onTap([this] {
            // Asks the server anew for the page in view, even for items that are already there.
            openRecharge(m_game, life().bind([this] { open(m_page, true); }));  // VIP levels bring more.
        });
        observe(NoticeKey::BottomLayer_Chouka, [this] { showFreeDraws(); });
        showFreeDraws();
        after(0ms, [] { screenReady(); });
    }
    void show(const ShopList& goods)
    {
        // The first list builds the page; after that this only brings it to the front.
        if (!m_items)
            m_items = &content().add<ItemPage>(m_game, listSize(), goods);
        show(Page::Items);
    }

private:
    // The values are the numbers of the tabs, cast both ways, so their order must follow the order
    // of the tabs.
    enum class Page { Recruiting, Items, Packs };

    void showFreeDraws()
    {
        const int free = m_game.player.m_choukaNum;
        m_tabs.chouka_notice_top.setVisible(free > 0);
        m_tabs.chouka_num_top.setText(std::to_string(free));
    }
    Size listSize() { return {content().size().width, content().size().height - 10}; }

    // Recruitment and packs ask the server each time. Items ask only if their page isn't built yet
    // or anew is true; otherwise the page is shown at once.
    void open(Page page, bool anew = false)
    {
        // After the tip it shows the present page again, which puts the mark back from the tapped
        // tab to the page still in view.
        const auto stay = [this](const Failure& failure) {
            failure.tip();
            show(m_page);
        };
        if (page == Page::Recruiting)  // The other pages sell tokens.
            m_game.server.send(
                getPubStat(), *this, [this](const RecruitState&) { show(Page::Recruiting); }, stay);
        else if (page == Page::Packs)
            m_game.server.send(
                vipLibao::getData(), *this, [this](const vipLibao::Packs& packs) { show(packs); }, stay);
        else if (page == Page::Items && (anew || !m_items))
            m_game.server.send(
                getShopList(), *this, [this](const ShopList& goods) { show(goods); }, stay);
        else
            show(page);
    }
    void show(const vipLibao::Packs& packs)
    {
        if (!m_packs)
            m_packs = &content().add<PackPage>(m_game, listSize(), packs);
        show(Page::Packs);
    }
    void show(Page page)
    {
        // Set before the delayed step below, which reads m_page when it runs. If two pages are
        // shown in quick succession, the mark ends on the last one.
        m_page = page;
        m_recruiting.setVisible(page == Page::Recruiting);
        // Null until the first list has come, so a page never opened is passed over.
        if (m_items)
            m_items->setVisible(page == Page::Items);
        if (m_packs)
            m_packs->setVisible(page == Page::Packs);
        after(0ms, [this] {  // Not while a tab still hears its tap.
            CtrlBtnGroupAsMenu(
                m_tabs.tab, [this](int tab) { open(Page(tab)); }, int(m_page));
        });
    }

    Page m_page = Page::Recruiting;
    ShopShopTabsLayout m_tabs{subTop()};
    RecruitPage& m_recruiting;
    ItemPage* m_items = nullptr;
    PackPage* m_packs = nullptr;
};

// Told true, it opens with its items.
const StateScreen shop(GAME_STATE::STATE_SHOP, {OPENCHECK_TYPE::ZhaoMu_XiaKe}, [](StateChange& change) {
    // The scene appears only when its answers are there: one for recruitment, two if it opens with
    // items. The inner callback copies the state, as the reference it came by isn't sure to last
    // until the second reply.
    change.ask(getPubStat(), [&change](const RecruitState& state) {
        if (!change.message(false))
            return change.show(std::make_unique<ShopScene>(change.game, state));
        change.ask(getShopList(), [&change, state](const ShopList& goods) {
            auto scene = std::make_unique<ShopScene>(change.game, state);
            // Given before the scene is shown, so the items are already in front when it appears.
            scene->show(goods);
            change.show(std::move(scene));
        });
    });
});

}
