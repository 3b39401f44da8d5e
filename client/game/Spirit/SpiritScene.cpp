// Where true qi is gathered. Five masters take their turn on a ring; what they have gathered floats on the
// lake. A second page lists all orbs, worn ones first.
#include "data/Texts.h"
#include "game/BaseScene.h"
#include "game/GameStateManager.h"
#include "game/OpenCheck.h"
#include "game/Spirit/Conversion.h"
#include "game/Spirit/GatheredTip.h"
#include "game/Spirit/Introduction.h"
#include "game/Spirit/Masters.h"
#include "game/Spirit/OrbGrid.h"
#include "game/Spirit/Spirit.h"
#include "game/form/form.h"
#include "game/owned/SpiritModel.h"
#include "game/popups/OrbItem.h"
#include "network/messages/yuan.h"
#include "rules/GatheringRules.h"
#include "rules/OrbRules.h"
#include "utility/Func.h"
#include "utility/Guide.h"
#include "utility/ResMgr.h"
#include "utility/ScrollArrows.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/richtext/richText.h"

#include "layouts/spirit/spirit_scene.h"
#include "layouts/spirit/tab_view.h"

#include "data/data_open_open.h"

namespace {

constexpr int s_tenPlacesNeeded = 2300011, s_tooLittleSilver = 1407;

// An orb in the list of all.
class OrbRow final : public OrbItem {
public:
    explicit OrbRow(Game& game)
        : OrbItem(game)
    {
        // The orb is asked for at the tap, as the row may have been filled anew since. At the
        // limit a tip takes the place of the window.
        button().onTap([this, &game] {
            if (orb().level >= limitOf(Limit::Orb))
                return show_tip_label("@zhenqidjzd");
            openSpiritUpgrade(game, orb().id);
        });
    }
    void refresh(const SpiritRecord& orb)
    {
        OrbItem::refresh(orb);
        // Set both ways, because a row that hid its button for one orb may have to show it for the
        // next.
        button().setVisible(!OrbRules::onlyFeeds(orb.resId));
    }
};

// Two streams keep the scene up to date. The orb model's changed signal leads to showOrbs, for
// lake, list and counts; the server's replies lead to showNow, for master, price and pills. What
// the player does merely sends a request, so the same redraw serves whichever button the change
// came from.
class SpiritScene final : public BaseScene {
public:
    // The tabs count from 0, so a page is the tab's index plus Collect.
    enum Page { Collect = 1, All };

    // The ring is made with the collector of now in front already, so the first showNow finds no
    // step to turn and frees the buttons at once.
    SpiritScene(Game& game, int page, const spirit::Gathered& now)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png"})
        , m_master(now.collector)
    {
        showPrices();
        showNow(now.collector, now.pills);
        showArrows(m_grid.list(), m_layout.upArrow, m_layout.downArrow);
        CtrlBtnGroupAsMenu(
            m_tabs.tab, [this](int tab) { turnTo(tab + Collect); }, page - Collect);
        turnTo(page);
        showOrbs();
        // The grid doesn't scroll by itself at its first filling, so the latest orbs are brought
        // into sight here.
        m_grid.toEnd();

        m_layout.startOneBtn.onTap([this] { gatherOnce(); });
        m_layout.start10Btn.onTap([this] {
            OpenCheck::runFuncByOpenCheck(
                OPENCHECK_TYPE::LianShici_Zhenqi, m_game.player, [this] { gatherTenTimes(); });
        });
        m_layout.superStartBtn.onTap([this] { callMaster(); });
        m_layout.spiritInfoBtn.onTap([this] { openIntroduction(m_game); });
        m_layout.equipSpiritBtn.onTap([this] {
            ChangeState(m_game, GAME_STATE::STATE_ZHENRONG, LineUpView{.type = 2, .isChosen = true});
        });
        m_layout.convertsBtn.onTap([this] {
            OpenCheck::runFuncByOpenCheck(
                OPENCHECK_TYPE::Zhenqi_ZhuanHuan, m_game.player, [this] { openConversion(m_game); });
        });

        m_orbs.changed.connect(*this, [this] { showOrbs(); });
        m_game.server.onReply<spirit::Gathered>(
            *this, [this](const auto& reply) { showNow(reply.collector, reply.pills); });
        m_game.server.onReply<spirit::MasterCalled>(
            *this, [this](const auto& reply) { showNow(reply.collector, reply.pills); });
        // Pills are not taken from this reply; the last known count stays.
        m_game.server.onReply<spirit::Converted>(
            *this, [this](const auto& reply) { showNow(reply.collector, m_pills); });
    }

private:
    void turnTo(int page)
    {
        m_layout.infoView.setVisible(page == Collect);
        m_layout.listView.setVisible(page == All);
    }

    // --- What is shown ---

    void showPrices()
    {
        m_layout.start10CostSilverLabel.setText(std::to_string(GatheringRules::priceOfTen()));
        m_layout.SpiritCondition.add(
            getRichText(common::getLanguageString("@SpiritCondition", GatheringRules::callingPrice(), 1)));
        const OPENCHECK_TYPE tenTimes = OPENCHECK_TYPE::LianShici_Zhenqi;
        // Seen while ten at once is not open to the player. It is set once, when the scene is
        // made.
        m_layout.vip_level_10.setVisible(!OpenCheck::getOpenLevelById(tenTimes, m_game.player).open);
        // Without a row, or with no level in it, the label keeps what its layout gave it.
        if (const data_open_open* row = OpenCheck::find(tenTimes); row && !row->level.empty())
            m_layout.tenFromLabel.setText(
                common::getLanguageString("@SpiritTenFrom", row->level[0], row->vip));
    }
    void showNow(int master, int pills)
    {
        m_master = master;
        m_pills = pills;
        // The price of one gathering depends on the master in front, so it is worked out anew with
        // each reply.
        const int price = GatheringRules::price(master);
        m_layout.startOneCostSilverLabel.setText(std::to_string(price));
        // The guide's name for the button is left empty while there is too little silver for one
        // gathering.
        guided(m_layout.startOneBtn, m_game.player.m_silver < price ? "" : "zhenqi_btn_juqi");
        m_layout.TokrnNum.setText(common::getLanguageString("@TokrnNum", pills));
        // The lock has to come before the turn: if the master hasn't changed, turnTo calls back at
        // once, and a lock set after it would stay.
        letGather(false);
        m_masters.turnTo(master, [this] { letGather(true); });
    }
    void letGather(bool may)  // Not while the ring turns.
    {
        for (Button* button : {&m_layout.startOneBtn, &m_layout.start10Btn, &m_layout.superStartBtn})
            button->setTouchable(may);
    }
    void showOrbs()
    {
        std::vector<SpiritRecord> free;
        // Worn orbs have a pos and are left off the lake, though they count in the number below
        // and stand in the list.
        for (const SpiritRecord& orb : m_orbs.all())
            if (!orb.pos)
                free.push_back(orb);
        // New ones thus land at the end, which is where the grid scrolls to show them.
        std::ranges::sort(free, {}, &SpiritRecord::id);  // As they have come.
        // Asked before free is moved into the grid.
        m_layout.emptyLabel.setVisible(free.empty());
        m_grid.show(std::move(free));
        // Measures the grid's content, so it has to follow the filling.
        showShore();
        m_layout.iconCountLabel.setText(std::to_string(m_orbs.all().size()));
        m_layout.maxIconCountLabel.setText(std::to_string(m_orbs.room().slots));
        m_layout.noneLabel.setVisible(m_orbs.all().empty());
        m_list.resetListByNumChange(int(m_orbs.all().size()));
        m_list.reloadData();
    }

    void showShore()  // Where few orbs would leave the lake empty.
    {
        constexpr float s_words = 90, s_house = 210;
        // With content 160 high the shore is seen if the lake is at least 160 + 210 = 370 high. A
        // lake without orbs still counts 90. Shore and spiritListNode take turns, so one of them
        // is visible at a time.
        const float taken = std::max(s_words, m_grid.list().contentSize().height);
        const bool isSeen = taken + s_house <= m_layout.itemsBg.size().height;
        m_layout.shore.setVisible(isSeen);
        m_layout.spiritListNode.setVisible(!isSeen);
    }

    // --- What the player does ---

    void gatherOnce()
    {
        // Room is checked before silver, here as with ten, and nothing is sent if either is
        // lacking.
        if (!hasRoom(1))
            return show_tip_label("@zhenqislzd");
        gather(spirit::start::Once, GatheringRules::price(m_master));
    }
    void gatherTenTimes()
    {
        if (!hasRoom(GatheringRules::tenTimes))
            return ResMgr::showErr(s_tenPlacesNeeded);
        gather(spirit::start::TenTimes, GatheringRules::priceOfTen());
    }
    // Worn orbs take up room, too. With 59 orbs and 60 slots one more fits, as 59 + 1 <= 60; with
    // 60 it doesn't.
    bool hasRoom(int orbs) const { return int(m_orbs.all().size()) + orbs <= m_orbs.room().slots; }
    void gather(int how, int price)
    {
        if (m_game.player.m_silver < price)
            return ResMgr::showErr(s_tooLittleSilver);
        // Master and pills are redrawn by the listener that the constructor set up for this reply,
        // so the callback here has nothing to do but tell what ten gatherings have brought.
        m_game.server.send(
            spirit::start{how}, *this,
            [how](const spirit::Gathered& reply) {
                if (how == spirit::start::TenTimes)
                    tellGathered(reply.orbs);
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void callMaster()
    {
        // Nothing is checked beforehand; a refusal comes back as a failure and is told. The
        // callback can be empty, since the constructor's listener shows the reply.
        m_game.server.send(
            spirit::nbstart(), *this, [](const spirit::MasterCalled&) {},
            [](const Failure& failure) { failure.tip(); });
    }
    // No change is handed over, so for an orb of the player's own that button of the window just
    // closes it.
    void tap(ObjectId orb) { openSpirit(m_game, {.id = orb}); }

    // Declared before m_masters, which takes it as the front one while it is being made.
    int m_master;
    int m_pills = 0;
    SpiritModel& m_orbs = m_game.get<SpiritModel>();
    SpiritTabViewLayout m_tabs{subTop()};
    // Masters, grid and list are built into its nodes, so it stands before them.
    SpiritSpiritSceneLayout m_layout{content()};
    Masters m_masters{m_layout.infoView, m_layout.pos, m_layout.spiritName, m_master};
    OrbGrid m_grid{m_layout.itemsBg, [this](ObjectId orb) { tap(orb); }};
    // Rows read the model by index, so their number has to follow it at every change, which
    // showOrbs sees to.
    TableViewExt& m_list{addRows<OrbRow>(
        m_layout.listView, 0, [this](OrbRow& row, int index) { row.refresh(m_orbs.all()[size_t(index)]); },
        [this] { return std::make_unique<OrbRow>(m_game); })};
};

const StateScreen screen(
    GAME_STATE::STATE_JINGYUAN, {OPENCHECK_TYPE::ZhenQi_XiTong}, [](StateChange& change) {
        // The orbs are loaded before the scene is made, because its constructor draws them right
        // away.
        loadAnew<SpiritModel>(
            change.game, change,
            [&change] {
                const int page = change.message(int(SpiritScene::Collect));
                // The collector and pills of the reply are what the scene starts with, so it is
                // made when the answer is there.
                change.ask(spirit::start(), [&change, page](const spirit::Gathered& now) {
                    // A page other than All becomes Collect; with some other number turnTo would
                    // hide both views.
                    change.show(std::make_unique<SpiritScene>(
                        change.game, page == SpiritScene::All ? page : SpiritScene::Collect, now));
                });
            },
            [&change] { change.stay(); });
    });

}
