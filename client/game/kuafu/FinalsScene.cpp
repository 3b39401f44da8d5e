// The finals of the war of servers: two trees of sixteen players, in which matches are bet on and seen again.
#include "data/Texts.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/kuafu/Finals.h"
#include "game/kuafu/WarPage.h"
#include "game/popups/TeamWindow.h"
#include "utility/Func.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/ShadeLayer.h"
#include "utility/TipLabel.h"

#include "layouts/kuafu/kuafu_competition_layer.h"
#include "layouts/kuafu/kuafu_competition_player.h"

using cross::Division;

namespace {

// Runs the finals screen: it keeps the trees of both divisions, draws the chosen one and lets its
// matches be bet on or seen again. Answers with the trees meet in take(), which rebuilds both and
// calls show(). follow() looks at the war's stage once a second, asks anew when it has moved on
// and leaves the scene when the season is over. A tap on a match goes to press(), which either
// lists its bouts or asks for a bet. FinalistBox is one player's place in the tree.
class FinalistBox final : public Node {
public:
    // The comma expression sets the node's size before the layout is built on it.
    FinalistBox(Size size, std::function<void()> tapped)
        : m_layout((setSize(size), *this))
    {
        m_layout.box.onTap(std::move(tapped));
    }
    void refresh(const FinalsTree::Player& player, bool isOut)
    {
        m_layout.server_label.setText(player.serverName);
        m_layout.name_label.setText(player.name);
        m_layout.power_label.setText(std::to_string(player.power));
        m_layout.box.setPicture(isOut ? "ui/ui_9Sprite/ui_sh_bg_30.png" : "ui/ui_9Sprite/ui_sh_bg_22.png");
        m_layout.server_label.setColor(Color::hex(isOut ? s_grey : 0xa6f900));
        m_layout.name_label.setColor(Color::hex(isOut ? s_grey : 0xffd300));
        m_layout.power_label.setColor(Color::hex(isOut ? s_grey : 0xff2600));
    }

private:
    static constexpr uint32_t s_grey = 0x7f7f7f;
    KuafuKuafuCompetitionPlayerLayout m_layout;
};

class FinalsScene final : public Scene {
public:
    explicit FinalsScene(Game& game)
        : m_game(game)
        , m_war(game.get<WarModel>())
        , m_stage(m_war.stage())
    {
        m_layout.title_label.setText(seasonTitle(m_war.season()));
        m_layout.backBtn.onTap([] { pop_scene(); });
        // The button's index is cast straight to a Division, so the order of the buttons here has
        // to match the order of the enum.
        CtrlBtnGroupAsMenu({&m_layout.MasterHero_btn, &m_layout.NameDynamic_btn},
            [this](int division) { choose(Division(division)); });
        m_layout.my_race_btn.onTap([this] { listOwnBouts(); });
        m_layout.my_bet_btn.onTap([this] { listBets(); });
        // Box i belongs to place i of whichever tree is chosen. The place is looked up at the tap,
        // so the boxes needn't be bound again when the division changes.
        for (size_t i = 0; i < m_layout.player.size(); i++)
            m_boxes.push_back(&m_layout.player[i]->add<FinalistBox>(
                m_layout.player[i]->size(), [this, i] { showTeam(i); }));
        bind(1, m_layout.race_btn_1);
        bind(2, m_layout.race_btn_2);
        bind(3, m_layout.race_btn_3);
        // The last round has a single button, put into an array so that the same loop can bind it.
        bind(4, std::array{&m_layout.race_btn_4_1});
        m_layout.tree.hide();
        // Registered before load() sends the first question. Since answers are taken here, the
        // handlers passed along with the questions can stay empty.
        m_game.server.onReply<cross::crossStakeList::Reply>(
            *this, [this](const cross::crossStakeList::Reply& reply) { take(reply); });
        add<Refresher>(game, cross::crossStakeList());
        every(1s, [this] { follow(); });
        load();
    }

private:
    void onEnter() override  // Also after a bout.
    {
        GameAudio::playMainmenuMusic(true);
        screenReady();
    }
    bool keyPressed(Key key) override
    {
        if (key == Key::Back)
            pop_scene();
        return key == Key::Back;
    }

    // --- What is known ---

    const FinalsTree& tree() const { return m_trees[size_t(m_division)]; }

    void load()
    {
        // A failure is told once here and then handed to loadLater(), which goes on trying without
        // tips.
        m_game.server.send(
            cross::crossStakeList(), *this, [](const cross::crossStakeList::Reply&) {},
            [this](const Failure& failure) {
                failure.tip();
                loadLater();
            });
    }
    void loadLater()  // Without the answer nothing can be bet on.
    {
        // Stops the try still waiting, so that no more than one is pending, however often this is
        // called.
        stop(m_loading);
        m_loading = after(5s, [this] {
            m_game.server.poll(
                cross::crossStakeList(), *this, [](const cross::crossStakeList::Reply&) {},
                [this](const Failure&) { loadLater(); });
        });
    }
    void take(const cross::crossStakeList::Reply& reply)
    {
        // An answer has come, whoever asked for it, so the waiting try isn't needed.
        stop(m_loading);
        for (const Division division : {Division::Supreme, Division::Renowned})
            m_trees[size_t(division)] = FinalsTree(reply, division);
        // Compares the rounds fought in the shown tree with those that should be over by now: with
        // one fought where two are due, it asks again in five seconds. What has come is still
        // shown meanwhile.
        if (tree().fought() < FinalsRules::over(m_war.stage()))
            loadLater();  // The server's clock is a little behind, and the round isn't fought yet.
        show();
    }
    void follow()
    {
        const WarStage now = m_war.stage();
        // m_isOver matters because the timer runs on during the last second, and a further change
        // of stage must not start a second farewell.
        if (now == m_stage || m_isOver)
            return;
        m_stage = now;
        // Stages are compared by their order: a later one than the knockout means the finals go on
        // and new results may be there, anything else that the war has started over.
        if (now > WarStage::Knockout)
            return load();
        m_isOver = true;  // The next season has begun.
        show_tip_label(common::getLanguageString("@kuafuStateChangeTip"), 1s);
        after(1s, [] { pop_scene(); });
    }

    // --- What is shown ---

    void choose(Division division)
    {
        m_division = division;
        show();
    }
    void show()
    {
        m_layout.tree.setVisible(!tree().players.empty());
        // Nothing below may run on an empty tree, since players are indexed by box. This happens
        // when the division is chosen before the first answer.
        if (tree().players.empty())
            return;
        for (size_t i = 0; i < m_boxes.size(); i++)
            m_boxes[i]->refresh(tree().players[i], tree().isOut(tree().players[i]));
        showRound(1, m_layout.race_line_1, m_layout.race_btn_1);
        showRound(2, m_layout.race_line_2, m_layout.race_btn_2);
        showRound(3, m_layout.race_line_3, m_layout.race_btn_3);
        showRound(4, m_layout.race_line_4, std::array{&m_layout.race_btn_4_1});
        showChampion();
    }
    void showRound(int round, const auto& lines, const auto& buttons)
    {
        const bool isFinal = round == FinalsRules::rounds;
        const std::string lit = isFinal ? "kuafu_competition_ui_06.png" : "kuafu_competition_ui_03.png",
                          dim = isFinal ? "kuafu_competition_ui_05.png" : "kuafu_competition_ui_04.png";
        for (size_t i = 0; i < buttons.size(); i++) {
            // Empty as long as the pair isn't known; both lines are then dim and the button is
            // disabled.
            const auto match = tree().match(round, int(i));
            const bool isOver = match && match->winner;
            lines[2 * i]->setPicture(match && (!isOver || match->winner == match->first) ? lit : dim);
            lines[2 * i + 1]->setPicture(match && (!isOver || match->winner == match->second) ? lit : dim);
            buttons[i]->setPicture(isOver ? "kuafu_competition_ui_02.png"
                    : tree().bet          ? "kuafu_competition_ui_08.png"  // A tap tells on whom.
                                          : "kuafu_competition_ui_01.png");
            // A fought match can be tapped to see its bouts, an unfought one only while its round
            // takes bets. A bet already made doesn't disable the button.
            buttons[i]->setEnabled(isOver || (match && FinalsRules::betsOn(m_stage) == round));
        }
    }
    void showChampion()
    {
        const FinalsTree::Player* champion = tree().champion();
        m_layout.state_label.setVisible(!champion);
        m_layout.state_label.setText(finalsCaption(m_stage));
        // Has to be worked out before the visibility and m_crowned change, as it reads the old
        // values of both. So the crowning plays when another champion appears, also by a change of
        // division, but not on each refresh of the same one.
        const bool isNew = champion && (!m_layout.champion.visible() || m_crowned != champion->key());
        m_layout.champion.setVisible(champion);
        if (!champion)
            return;
        m_crowned = champion->key();
        m_layout.champion_name.setText(champion->name);
        m_layout.champion_server.setText("[" + champion->serverName + "]");
        // The list may be empty, and heroes[0] must not be read then.
        if (const auto heroes = champion->heroes(); !heroes.empty())
            m_layout.champion_icon.refreshIcon(
                {.type = ITEM_TYPE::xiake, .id = heroes[0].resId, .cls = heroes[0].cls});
        if (isNew)
            m_layout.play("crown");
    }
    void showTeam(size_t place)
    {
        const FinalsTree::Player& player = tree().players[place];
        openPopup(std::make_unique<TeamWindow>(
            TeamWindow::Team{seasonTitle(m_war.season()), player.name, player.power, player.heroes()}));
    }

    // --- Matches ---

    void bind(int round, const auto& buttons)
    {
        // Only round and number are kept; the match is looked up at the tap. So the buttons stay
        // right when the trees are replaced or the division changes.
        for (size_t i = 0; i < buttons.size(); i++)
            buttons[i]->onTap([this, round, i] { press(round, int(i)); });
    }
    // The order of the checks decides what a tap means. A fought match lists its bouts even if
    // there is a bet; next, a bet in this tree is named, as one is the limit; then the round must
    // be open for bets.
    void press(int round, int number)
    {
        const auto match = tree().match(round, number);
        if (!match)
            return;
        const auto &first = tree().players[size_t(match->first)],
                   &second = tree().players[size_t(match->second)];
        if (match->winner)
            return listBouts(first, second);
        // The bet is kept as an index into the tree's players, from which the name is read.
        if (tree().bet)
            return show_tip_label("@BetTip2", tree().players[size_t(*tree().bet)].name);
        if (FinalsRules::betsOn(m_war.stage()) != round)
            return show_tip_label("@BetTip4");
        askForBet(m_game, first, second, life().bind([this, round](const FinalsTree::Player& player) {
            if (FinalsRules::betsOn(m_war.stage()) != round)  // Or it would stand on his next match.
                return show_tip_label("@BetTip4");
            bet(player);
        }));
    }
    void bet(const FinalsTree::Player& player)
    {
        m_game.server.send(
            cross::crossStake{player.account, player.server, m_division}, *this,
            [this, player, division = m_division](const cross::crossStake::Reply& reply) {
                show_tip_label(common::getLanguageString("@Bet")
                    + common::getLanguageString(reply.isTaken ? "@SuccessLabel" : "@FailedLabel"));
                if (!reply.isTaken)
                    return load();  // Something else stands there than the player has seen.
                // The stake is taken off the client's silver here, and only when the server has
                // accepted the bet.
                m_game.player.m_silver -= FinalsRules::amount(FinalsRules::Stake).num;
                FinalsTree& tree = m_trees[size_t(division)];
                // The trees may have been rebuilt since the tap, so the player is searched again
                // by account and server. The distance from the first player is his index: the
                // fourth gives 3.
                if (const auto* on = tree.find(player.account, player.server))
                    tree.bet = int(on - tree.players.data());
                show();
            },
            [](const Failure& failure) { failure.tip(); });
    }

    void listBouts(const FinalsTree::Player& first, const FinalsTree::Player& second)
    {
        // Names both players and the division, which narrows the list to their bouts against each
        // other; listOwnBouts() names one player only.
        const cross::crossBattleInfoHistory question{
            first.account, first.server, second.account, second.server, int(m_division)};
        m_game.server.send(
            question, *this,
            [this, question](
                const cross::Bouts& reply) { openBouts(m_game, "@RaceReplay", question, reply, m_trees); },
            [](const Failure& failure) { failure.tip(); });
    }
    void listOwnBouts()
    {
        const std::string own = m_game.player.m_uid;
        const int server = m_game.player.m_serverID;
        const cross::crossBattleInfoHistory question{own, server};
        m_game.server.send(
            question, *this,
            [this, question, own, server](const cross::Bouts& reply) {
                // Looks in both trees, whichever is shown. A finalist without bouts so far still
                // gets the window; the tip is for those who have no bouts and are in neither tree.
                const bool isIn = std::ranges::any_of(
                    m_trees, [&](const FinalsTree& tree) { return tree.find(own, server); });
                if (reply.all.empty() && !isIn)
                    return show_tip_label("@kuafuNotHaveRace");
                openBouts(m_game, "@MyComp", question, reply, m_trees);
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void listBets()
    {
        m_game.server.send(
            cross::crossStakeHistory(), *this,
            [this](const cross::crossStakeHistory::Reply& reply) {
                // Without bets there is a tip instead of an empty window.
                if (reply.all.empty())
                    return show_tip_label("@BetTip3");
                openBets(m_game, reply, m_trees);
            },
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    WarModel& m_war;
    // The stage follow() last acted on, which buttons and caption are drawn for. Before a bet
    // press() asks m_war instead, as this one may be up to a second behind.
    WarStage m_stage;
    bool m_isOver = false;
    // The waiting try of loadLater(), kept so that take() can stop it.
    int m_loading = 0;
    Division m_division = Division::Supreme;
    FinalsTrees m_trees;
    std::string m_crowned;  // Whose crowning was shown.
    std::vector<FinalistBox*> m_boxes;
    // Made before m_layout, which is built on it, so the order of these two must stay.
    Node& m_page{pageOfScreen()};
    KuafuKuafuCompetitionLayerLayout m_layout{m_page};

    // Called while the members are still being initialized, so it must not touch those declared
    // after m_page, such as m_layout. The scene gets its size first, because the page copies it.
    Node& pageOfScreen()
    {
        setSize(Stage::get().size());
        Node& page = add<Node>();
        page.setSize(size());
        return page;
    }
};

}

void openFinals(Game& game)
{
    push_scene(std::make_unique<FinalsScene>(game));
}
