// The tournament: its tabs, and the way into a fight that they share.
#include "game/Arena/ArenaPopups.h"
#include "game/Arena/TournamentPage.h"
#include "game/BaseScene.h"
#include "game/Battle/Battle.h"
#include "game/GameStateManager.h"
#include "game/OpenLayer.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/Refreshment.h"
#include "rules/EnduranceRules.h"
#include "utility/Func.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/TipLabel.h"

#include "layouts/arena/biwu_up_tab.h"

using namespace biwuSystem;

namespace {

// Holds one page at a time under the tabs and runs each fight for it: challenge asks whether it
// may be, fight fetches the result, and watch plays it. After that, or after a refusal, the page
// asks anew.
class TournamentScene final : public BaseScene {
public:
    TournamentScene(Game& game, const BaseInfo& first, int tab)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .isOther = true})
        , m_page(&content().add(makeDuels(place(), first)))
    {
        CtrlBtnGroupAsMenu(
            m_tabs.tab, [this](int chosen) { open(size_t(chosen)); }, tab);
        m_tabs.backBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_HUODONG); });
        // Tab 0 is already there, filled from first; another one takes its place and asks for its
        // own answers.
        if (tab > 0)
            open(size_t(tab));
    }

private:
    using Page = TournamentPage;

    void onEnter() override  // Also after a fight.
    {
        BaseScene::onEnter();
        GameAudio::playMainmenuMusic(true);
        OpenLayer::showNews(m_game, *this);
        screenReady();
    }

    // What a page gets to know of the scene: the game, its size, and a way to name a foe.
    Page::Place place()
    {
        return {m_game, content().size(), [this](const Page::Foe& foe) { challenge(foe); }};
    }
    // m_page has to point at the new page before anything is asked, since the handlers of a fight
    // also reach the page through it. A tab beyond the four makes at throw.
    void open(size_t tab)
    {
        constexpr std::array<std::unique_ptr<Page> (*)(const Page::Place&), 4> s_pages{
            makeDuels, makeEnemies, makeHonourShop, makeRanking};
        m_page->remove();
        m_page = &content().add(s_pages.at(tab)(place()));
        m_page->ask();
    }

    // A check before the fight, as the page may be out of date. If the foe has changed the player
    // is asked: a yes fights him all the same, the other answer loads the page anew. Full bags end
    // it here.
    void challenge(const Page::Foe& foe)
    {
        m_game.server.send(
            checkFight{foe.roleId, foe.why}, *this,
            [this, foe](const FoeChecked& reply) {
                switch (reply.answer) {
                case FoeChecked::May:
                    return fight(foe);
                case FoeChecked::Changed:
                    return askWhetherToFight(
                        *this, [this, foe] { fight(foe); }, [this] { m_page->ask(); });
                case FoeChecked::BagsFull:
                    return LackBagSpaceLayer::open(m_game, reply.fullBags);
                }
            },
            [this](const Failure& failure) { m_page->failed(failure); });
    }
    void fight(const Page::Foe& foe)
    {
        if (!canFightPlayers(m_game))
            return;
        m_game.server.send(
            getFightData{foe.roleId, foe.why}, *this,
            [this, foe, level = m_game.player.m_level](
                const Fought& reply) { watch(reply, foe.name, level); },
            [this](const Failure& failure) {
                askAfterFight(m_game);
                m_page->failed(failure);
            });
    }
    void watch(const Fought& reply, const std::string& name, int levelBefore)
    {
        // Without told figures just the foe's name is known, from the page, and the rest keeps its
        // defaults.
        const FightersTold told = reply.told.value_or(FightersTold{.name2 = name});
        openVersus(m_game,
            {.fought = reply,
                .own = {told.name1, told.attack1},
                .foe = {told.name2, told.attack2},
                .endurance = rules<EnduranceRules>().aFight,
                .money = {Coins::Honour, Coins::Experience},
                .levelBefore = levelBefore,
                .leave = life().bind([this, score = reply.score] {
                    leaveBattle();
                    m_page->ask();
                    after(100ms, [score] { show_tip_label("@TheGetScore", score); });
                })});
    }

    ArenaBiwuUpTabLayout m_tabs{subTop()};
    // Owned by the content node; replaced in open and not null after the constructor.
    Page* m_page;
};

// The base info is asked for whatever the tab, because the scene is built with the page of duels
// first.
const StateScreen tournament(GAME_STATE::STATE_BIWU, {OPENCHECK_TYPE::BiWu}, [](StateChange& change) {
    change.ask(biwuSystem::getBaseInfo(), [&change, tab = change.message<int>()](const BaseInfo& first) {
        change.show(std::make_unique<TournamentScene>(change.game, first, tab));
    });
});

}
