// The challenge dungeons: three kinds under three tabs, each with the tries that are left today.
#include "constant/NoticeKey.h"
#include "game/BaseScene.h"
#include "game/GameStateManager.h"
#include "game/OpenCheck.h"
#include "game/OpenLayer.h"
#include "game/Refresher.h"
#include "game/challenge/DungeonModel.h"
#include "game/challenge/Lists.h"
#include "game/challenge/Tries.h"
#include "utility/Func.h"
#include "utility/Guide.h"
#include "utility/TipLabel.h"

#include "layouts/challenge/challenge_bg.h"
#include "layouts/challenge/challenge_up_tab.h"

namespace {

// A tab is shown in two steps: choose() notes it in m_chosen and asks for its list, and the reply,
// caught by hear(), builds the list and notes it in m_shown. Between the two the old list is still
// there, so the fields can differ.
class ChallengeScene final : public BaseScene {
public:
    ChallengeScene(Game& game, CHALLENGE_TYPE first)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .isOther = true})
        , m_chosen(first)
    {
        constexpr int s_trueBodyLevel = 60;
        const bool isExamined = !m_game.player.isAppOpen("appstore");
        // While "appstore" isn't open, the elites are the one tab that stays. The third tab needs
        // level 60 as well: at 59 it is hidden even when the flag is open.
        m_tabs.tab2.setVisible(!isExamined);
        m_tabs.tab3.setVisible(!isExamined && m_game.player.m_level >= s_trueBodyLevel);
        // The button's place gives the kind, counted from 1, so m_buttons must keep the order of
        // CHALLENGE_TYPE.
        for (size_t i = 0; i < m_buttons.size(); i++)
            m_buttons[i]->onTap([this, i] { choose(CHALLENGE_TYPE(i + 1)); });
        m_tabs.jingying_plus_btn.onTap([this] { buyEliteTry(m_game, *this); });
        m_layout.zhenshen_plus_btn.onTap([this] {
            // Checked here again, because the tab of the true bodies can be seen while its gate is
            // still closed.
            OpenCheck::runFuncByOpenCheck(gateOf(CHALLENGE_TYPE::ZHENSHEN_VIEW), m_game.player,
                [this] { buyTrueBodyTry(m_game, *this); });
        });
        m_tabs.backBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_MAIN_MENU); });
        m_tabs.today_rest_node.hide();
        m_layout.zhenShenNode.hide();

        showTries();
        m_game.get<DungeonModel>().changed.connect(*this, [this] { showTries(); });
        // The listeners are set in the constructor, before onEnter() sends the first question, so
        // that its answer finds them.
        hear<JingyingFuBenList>(CHALLENGE_TYPE::JINGYING_VIEW, makeEliteList);
        hear<HuoDongFuBenList>(CHALLENGE_TYPE::HUODONG_VIEW, makeActivityList);
        hear<ZhenShenFuBenList>(CHALLENGE_TYPE::ZHENSHEN_VIEW, makeTrueBodyList);
        observe(NoticeKey::MainMenuScene_challenge, [this] { showTries(); });
    }

private:
    void onEnter() override  // Also after a fight.
    {
        BaseScene::onEnter();
        OpenLayer::showNews(m_game, *this);
        // Asks anew for the chosen list; if that list is shown already, it stays and isn't
        // rebuilt.
        choose(m_chosen);
    }

    void choose(CHALLENGE_TYPE kind)
    {
        const auto gate = OpenCheck::getOpenLevelById(gateOf(kind), m_game.player);
        if (!gate.open)
            show_tip_label(gate.prompt);
        // No question goes out here, so no answer would report the screen as ready; it has to be
        // done at once. m_chosen and the buttons keep the former tab.
        if (!gate.open && kind != CHALLENGE_TYPE::ZHENSHEN_VIEW)  // True bodies may be looked at.
            return screenReady();
        m_chosen = kind;
        // The chosen button is disabled and the others enabled, so the tab that is open can't be
        // pressed again.
        for (size_t i = 0; i < m_buttons.size(); i++)
            m_buttons[i]->setEnabled(CHALLENGE_TYPE(i + 1) != kind);
        switch (kind) {
        case CHALLENGE_TYPE::JINGYING_VIEW:
            return ask(JingyingFuBenList());
        case CHALLENGE_TYPE::HUODONG_VIEW:
            return ask(HuoDongFuBenList());
        case CHALLENGE_TYPE::ZHENSHEN_VIEW:
            return ask(ZhenShenFuBenList());
        }
    }
    static OPENCHECK_TYPE gateOf(CHALLENGE_TYPE kind)
    {
        return kind == CHALLENGE_TYPE::JINGYING_VIEW ? OPENCHECK_TYPE::JiYing_FuBen
            : kind == CHALLENGE_TYPE::HUODONG_VIEW   ? OPENCHECK_TYPE::HuoDong_FuBen
                                                     : OPENCHECK_TYPE::ZhenShen_FuBen;
    }

    template <class M> void ask(M list)
    {
        // Replaces the questions of the former tab, so that the refresher goes on with the new
        // list alone.
        m_refresher.setQuestions(list);
        m_refresher.askSeen([this](const Failure& failure) {
            failure.tip();
            // If the elites are shown and the request for activities fails, the elites are
            // removed. If it was the elites' own refresh that failed, their list stays.
            if (m_shown != m_chosen)
                clear();  // What belongs to another tab isn't pressed here.
            screenReady();
        });
    }
    // A list that is there already has heard the answer and stays where it is.
    template <class M> void hear(CHALLENGE_TYPE kind, std::unique_ptr<Node> (*make)(Game&, Size))
    {
        m_game.server.onReply<M>(*this, [this, kind, make](const typename M::Reply&, const M&) {
            // An answer that comes after the player has moved to another tab is dropped, or it
            // would build its list under the wrong button.
            if (kind != m_chosen)
                return;
            if (m_shown != kind)
                show(make);
            screenReady();
        });
    }
    void show(std::unique_ptr<Node> (*make)(Game&, Size))
    {
        const bool isTrueBody = m_chosen == CHALLENGE_TYPE::ZHENSHEN_VIEW;
        // Comes before m_shown is set, because clear() resets it and hides the nodes that the next
        // lines may show.
        clear();
        m_shown = m_chosen;
        m_layout.zhenShenNode.setVisible(isTrueBody);
        m_tabs.today_rest_node.setVisible(m_chosen == CHALLENGE_TYPE::JINGYING_VIEW);
        Node& place = isTrueBody ? m_layout.zhenShenListView : m_layout.listView;
        place.add(make(m_game, place.size()));
    }

    void clear()
    {
        m_shown.reset();
        m_layout.listView.removeChildren();
        m_layout.zhenShenListView.removeChildren();
        m_layout.zhenShenNode.hide();
        m_tabs.today_rest_node.hide();
    }

    // Called at the start, on a change in the model and on the notice, so it sets everything anew.
    // A badge needs both tries and an open gate: 2 tries behind a closed gate stay hidden, though
    // the number is written.
    void showTries()
    {
        const Player& player = m_game.player;
        const auto show = [&](Node& badge, Label& number, int tries, CHALLENGE_TYPE kind) {
            badge.setVisible(tries > 0 && OpenCheck::getOpenLevelById(gateOf(kind), player).open);
            number.setText(std::to_string(tries));
        };
        show(
            m_tabs.jingying_num_bg, m_tabs.jingying_num, player.m_jingyingNum, CHALLENGE_TYPE::JINGYING_VIEW);
        show(m_tabs.active_num_bg, m_tabs.huodong_num, player.m_huodongNum, CHALLENGE_TYPE::HUODONG_VIEW);
        show(
            m_tabs.zhenshen_num_bg, m_tabs.zhenshen_num, player.m_zhenshenNum, CHALLENGE_TYPE::ZHENSHEN_VIEW);
        m_tabs.today_rest_num.setText(std::to_string(int(player.m_jingyingNum)));
        m_layout.zhenshen_label[1]->setText(std::to_string(int(player.m_zhenshenNum)));
    }

    CHALLENGE_TYPE m_chosen;
    // Empty as long as no list stands there: before the first answer and after a failed change of
    // tab.
    std::optional<CHALLENGE_TYPE> m_shown;
    Refresher& m_refresher{add<Refresher>(m_game)};
    ChallengeChallengeUpTabLayout m_tabs{subTop()};
    // Points into m_tabs, so it must be declared after it.
    const std::array<Button*, 3> m_buttons{&m_tabs.tab1, &m_tabs.tab2, &m_tabs.tab3};
    ChallengeChallengeBgLayout m_layout{content()};
};

const StateScreen challenges(GAME_STATE::STATE_TIAOZHAN,
    {OPENCHECK_TYPE::JiYing_FuBen, OPENCHECK_TYPE::HuoDong_FuBen}, [](StateChange& change) {
        // The state's message picks the first tab; the elites are the default.
        change.show(
            std::make_unique<ChallengeScene>(change.game, change.message(CHALLENGE_TYPE::JINGYING_VIEW)));
    });

}
