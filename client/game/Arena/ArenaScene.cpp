// The arena: whom the player can challenge, who stands above all, and what prestige buys.
#include "data/Texts.h"
#include "game/Arena/ArenaPopups.h"
#include "game/Arena/PlayerRow.h"
#include "game/BaseScene.h"
#include "game/Battle/Battle.h"
#include "game/GameStateManager.h"
#include "game/OpenLayer.h"
#include "game/PageMemoModel.h"
#include "game/Refresher.h"
#include "game/form/form.h"
#include "game/popups/ExchangePage.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/Refreshment.h"
#include "rules/EnduranceRules.h"
#include "utility/Func.h"
#include "utility/GameAudio.h"
#include "utility/Guide.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"

#include "layouts/arena/arena_bg.h"
#include "layouts/arena/arena_item.h"
#include "layouts/arena/arena_up_tab.h"
#include "layouts/arena/rank_item.h"

using common::getLanguageString;

namespace {

// Serves both kinds of row, so the layout must have these four labels. An empty guild sets an
// empty text: no bare brackets appear, and a row refreshed for another player doesn't keep the old
// guild.
void showRanked(auto& layout, const ArenaPlayer& player)
{
    showPlayer(layout, player);
    layout.guildLabel.setText(player.guild.empty() ? "" : "【" + player.guild + "】");
    layout.rankLabel.setText(getLanguageString("@Ranking", player.rank));
    layout.silverLabel.setText(std::to_string(player.silver));
    layout.prestigeLabel.setText("x" + std::to_string(player.prestige));
}

class RivalRow final : public Node {
public:
    using Challenge = std::function<void(const ArenaPlayer&)>;
    explicit RivalRow(Challenge challenge)
    {
        // Reads m_player at the tap, so this one handler serves whichever player refresh stored
        // last.
        m_layout.challengeBtn.onTap([this, challenge] { challenge(m_player); });
    }
    void refresh(const ArenaPlayer& player, bool isOwn, std::string_view guidedBy)
    {
        m_player = player;
        showRanked(m_layout, player);
        m_layout.itemBg.setPicture(isOwn ? "arena_itemBg_5.png" : "arena_itemBg_4.png");
        m_layout.challengeBtn.setVisible(!isOwn);
        m_layout.timeNode.setVisible(isOwn);
        // showRival passes a name for one row at most and an empty one for the others.
        guided(m_layout.challengeBtn, guidedBy);
    }
    void showTime(std::string_view caption, const std::string& time)
    {
        m_layout.timeCaption.setText(getLanguageString(caption));
        m_layout.timeLabel.setText(time);
    }

private:
    // A copy, because the scene replaces its list while rows live on.
    ArenaPlayer m_player;
    ArenaArenaItemLayout m_layout{*this};
};

class BestRow final : public Node {
public:
    explicit BestRow(Game& game)
    {
        // Takes the account at the tap, like the challenge button above. The game is held by
        // reference and must outlive the row.
        m_layout.formBtn.onTap([this, &game] { openRankedLineUp(game, m_account); });
    }
    void refresh(const ArenaPlayer& player, int place, bool isOwn)
    {
        m_account = player.account;
        showRanked(m_layout, player);
        showPlace(m_layout, place);
        m_layout.formBtn.setVisible(!isOwn);
    }

private:
    std::string m_account;
    ArenaRankItemLayout m_layout{*this};
};

class ArenaScene final : public BaseScene {
public:
    // Both tables start with 0 rows, as their row callbacks index lists that are still empty here.
    // The callbacks capture the scene itself, and rows get their players only when show sets a
    // count.
    ArenaScene(Game& game, const ArenaList& first)
        : BaseScene(game, {.bgImage = "ui_common/common_bg.png", .isOther = true})
        , m_rivals(addRows<RivalRow>(
              m_layout.listView, 0, [this](RivalRow& row, int i) { showRival(row, size_t(i)); },
              [this] {
                  return std::make_unique<RivalRow>([this](const ArenaPlayer& rival) { challenge(rival); });
              }))
        , m_best(addRows<BestRow>(
              m_layout.listView, 0,
              [this](BestRow& row, int i) {
                  const ArenaPlayer& player = m_bestPlayers[size_t(i)];
                  row.refresh(player, i + 1, isOwn(player));
              },
              [this] { return std::make_unique<BestRow>(m_game); }))
        , m_shop(m_layout.listView.add<ExchangePage>(m_game, m_layout.listView.size(), PrestigeShop::Arena,
              [this](int64_t prestige) { showPrestige(prestige); }))
    {
        CtrlBtnGroupAsMenu(m_tabs.tab, [this](int tab) { open(Tab(tab)); });
        m_tabs.backBtn.onTap([this] { ChangeState(m_game, GAME_STATE::STATE_HUODONG); });
        // Replies are taken by type, whoever asked for them. That is why ask passes nothing but a
        // failure handler.
        m_game.server.onReply<ArenaList>(*this, [this](const ArenaList& list) { show(list); });
        m_game.server.onReply<ArenaBest>(*this, [this](const ArenaBest& best) { show(best); });
        // Not open, which would ask for the list that is already in hand.
        reveal(Tab::Rivals);
        show(first);
        // Comes after show(first), because ownPlace searches m_list. Without a remembered position
        // the list starts at the player's own row.
        if (!m_game.get<PageMemoModel>().keep("Arena_list", m_rivals))
            m_rivals.scrollTo(ownPlace(), false);
    }

private:
    enum class Tab { Rivals, Best, Shop };

    void onEnter() override  // Also after a fight.
    {
        BaseScene::onEnter();
        GameAudio::playMainmenuMusic(true);
        OpenLayer::showNews(m_game, *this);
        screenReady();
    }

    // reveal has to go first: it sets the questions that ask then sends. The shop page asks for
    // itself.
    void open(Tab tab)
    {
        reveal(tab);
        if (tab == Tab::Shop)
            m_shop.ask();
        else
            ask();
    }
    void reveal(Tab tab)
    {
        m_layout.rankHead.setVisible(tab != Tab::Shop);
        m_layout.timeNode.setVisible(tab == Tab::Rivals);
        m_layout.shopHead.setVisible(tab == Tab::Shop);
        m_rivals.setVisible(tab == Tab::Rivals);
        m_best.setVisible(tab == Tab::Best);
        m_shop.setVisible(tab == Tab::Shop);
        // The shop takes the else branch too, so while it is open the refresher holds the question
        // for the rivals' list.
        if (tab == Tab::Best)
            m_refresher.setQuestions(getArenaRank());
        else
            m_refresher.setQuestions(getArenaData());
    }

    void ask()
    {
        m_refresher.askSeen([](const Failure& failure) { failure.alert(); });
    }
    void show(const ArenaList& list)
    {
        // Stored before anything else, since the row callbacks, ownPlace and the countdown all
        // read m_list.
        m_list = list;
        m_layout.rankLabel.setText(std::to_string(list.rank));
        showPrestige(list.prestige);
        m_rivals.resetListByNumChange(int(list.players.size()));
        countDown(
            m_layout.timeLabel, list.seconds,
            [this] {
                // At zero the period flips here, 1 to 2 and anything else to 1, so the captions
                // are right before the server sends a new list.
                m_list.period = m_list.period == 1 ? 2 : 1;
                showTime("00:00:00");
            },
            [this](int64_t left) {
                // showTime keeps the text in m_time for rows that are built later, and the same
                // text goes back to the countdown for its label.
                showTime(format_time(left));
                return m_time;
            });
        // The exchange empties m_risen at once, so another list within this second can't open the
        // popup twice. The best rank is read when the popup opens, from the list held then.
        if (const auto risen = std::exchange(m_risen, {}))
            after(1s, [this, risen] { openRisen(*risen, m_list.best); });
    }
    void show(const ArenaBest& best)
    {
        // Stored before the count is set, because the row callback indexes m_bestPlayers.
        m_bestPlayers = best.players;
        m_best.resetListByNumChange(int(m_bestPlayers.size()));
        m_best.reloadData();
    }
    // The shop page calls this through its callback, which keeps the label above the list in step
    // with the shop's.
    void showPrestige(int64_t prestige)
    {
        m_layout.prestigeLabel.setText(std::to_string(prestige));
        m_layout.shopPrestigeLabel.setText(std::to_string(prestige));
    }

    // The same moment brings both, ranks and rewards: above the list and in the player's own row it is called
    // by the one and by the other.
    void showTime(const std::string& time)
    {
        m_time = time;
        m_layout.timeCaption.setText(getLanguageString(m_list.period == 1 ? "@GiveOut" : "@Countdown"));
        // There may be no such row, as when the player isn't in the list. A row refreshed later
        // gets the time from showRival.
        if (Node* own = m_rivals.cellAtIndex(ownPlace()))
            showOwnTime(static_cast<RivalRow&>(*own));
    }
    // Swapped against the caption above the list: period 1 puts @GiveOut there and @Countdown
    // here.
    void showOwnTime(RivalRow& row) { row.showTime(m_list.period == 1 ? "@Countdown" : "@GiveOut", m_time); }

    void showRival(RivalRow& row, size_t place)
    {
        const ArenaPlayer& player = m_list.players[place];
        // Guidance points at the row just above the player: own index 4 marks row 3. Who stands
        // first has nobody above, so row 1 is marked. For a player not in the list ownPlace is the
        // size, which marks the last row.
        const bool isNextAbove = int(place) + 1 == ownPlace() || (place == 1 && ownPlace() == 0);
        row.refresh(player, isOwn(player), isNextAbove ? "jingjichang_challenge_btn" : "");
        // Set in every row, though refresh shows the time in the player's own row only.
        showOwnTime(row);
    }
    bool isOwn(const ArenaPlayer& player) const { return m_game.player.checkIsSelfByAcc(player.account); }
    // Gives the number of rows when the player isn't in the list, so the result must not index
    // m_list.players unchecked.
    int ownPlace() const
    {
        return int(std::ranges::find_if(m_list.players, [this](const auto& player) { return isOwn(player); })
            - m_list.players.begin());
    }

    // Two steps: the server first checks that the rival still holds the rank, then fight goes by
    // rank alone. The rank is copied because the rival is a reference into a row, which may show
    // someone else when the reply comes.
    void challenge(const ArenaPlayer& rival)
    {
        if (!canFightPlayers(m_game))
            return;
        m_game.server.send(
            sendCheckRankList{rival.account, rival.rank}, *this,
            [this, rank = rival.rank](const FoeChecked& reply) {
                switch (reply.answer) {
                case FoeChecked::May:
                    return fight(rank);
                case FoeChecked::Changed:
                    // Going on fights whoever holds the rank now; declining fetches a fresh list.
                    return askWhetherToFight(
                        *this, [this, rank] { fight(rank); }, [this] { ask(); });
                case FoeChecked::BagsFull:
                    return LackBagSpaceLayer::open(m_game, reply.fullBags);
                }
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void fight(int rank)
    {
        m_game.server.send(
            ArenaBattle{rank}, *this,
            [this, level = m_game.player.m_level](const ArenaFought& reply) {
                switch (reply.status) {
                case ArenaFought::Fought:
                    return watch(reply, level);
                case ArenaFought::RanksChanged:
                    show_tip_label("@RankingChange");
                    return ask();
                case ArenaFought::PaysNow:
                    return show_tip_label("@Grant");
                }
            },
            [this](const Failure& failure) {
                // A failure doesn't prove that no fight took place, since only the answer may have
                // been lost. So the state is asked for again.
                askAfterFight(m_game);
                failure.tip();
            });
    }
    void watch(const ArenaFought& reply, int levelBefore)
    {
        const int endurance = rules<EnduranceRules>().aFight;
        // Taken off here without waiting for the server, and never below zero: at a cost of 2, 10
        // becomes 8 and 1 becomes 0.
        m_game.player.m_energy = std::max<int64_t>(0, m_game.player.m_energy - endurance);
        const ArenaFought::Told told = reply.told.value_or(ArenaFought::Told());
        openVersus(m_game,
            {.fought = reply,
                .own = {told.name1, told.attack1},
                .foe = {told.name2, told.attack2},
                .endurance = endurance,
                .money = {Coins::Silver, Coins::Prestige, Coins::Experience},
                .levelBefore = levelBefore,
                .leave = life().bind([this, told] {
                    leaveBattle();
                    // A fight without a climb leaves m_risen empty, and the next list then opens
                    // no popup. It must be set before ask, because show(list) is what picks it up.
                    if (told.climbed > 0)
                        m_risen = {told.newRank, told.climbed, told.gold};
                    ask();
                })});
    }

    ArenaList m_list;
    std::vector<ArenaPlayer> m_bestPlayers;
    std::string m_time;
    std::optional<Risen> m_risen;  // Told with the next list.
    Refresher& m_refresher{add<Refresher>(m_game)};  // Asks for the tab that is seen.
    ArenaArenaUpTabLayout m_tabs{subTop()};
    ArenaArenaBgLayout m_layout{content()};
    // These are built inside m_layout.listView, and members are initialised in the order of
    // declaration, so they must stay below m_layout.
    TableViewExt &m_rivals, &m_best;
    ExchangePage& m_shop;
};

// The scene is made in the reply, so it has its first list from the start.
const StateScreen arena(GAME_STATE::STATE_ARENA, {OPENCHECK_TYPE::JingJiChang}, [](StateChange& change) {
    change.ask(getArenaData(),
        [&change](const ArenaList& first) { change.show(std::make_unique<ArenaScene>(change.game, first)); });
});

}
