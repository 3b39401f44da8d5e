/*
 * Shows one activity dungeon with its difficulties, its saved team and the tries that are left,
 * and leads from there into the fight. Heroes and team come from the detail reply and are replaced
 * when a new one arrives; tries and tickets are read from DungeonModel whenever it reports a
 * change. A fight passes through fight(), which looks at the tries and has the server check the
 * bags, then start(), which needs a team and has it confirmed.
 */
#include "game/challenge/DungeonLayer.h"

#include "data/Texts.h"
#include "data/data_huodongfuben_huodongfuben.h"
#include "game/Game.h"
#include "game/Refresher.h"
#include "game/challenge/DungeonCards.h"
#include "game/challenge/DungeonModel.h"
#include "game/challenge/Fights.h"
#include "game/challenge/Tries.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/RewardEntry.h"
#include "utility/TableViewExt.h"
#include "utility/Things.h"

#include "layouts/challenge/challengeFuben_item.h"
#include "layouts/challenge/challengeFuben_layer.h"

namespace {

using Activity = data_huodongfuben_huodongfuben;

// The button's handler is set once and reads m_difficulty when tapped, so refresh() must set it
// each time the row is used for another difficulty.
class DifficultyRow final : public Node {
public:
    explicit DifficultyRow(const std::function<void(int difficulty)>& fight)
    {
        m_layout.fightBtn.onTap([this, fight] { fight(m_difficulty); });
    }
    void refresh(const Activity& activity, int difficulty, int level, bool isPlayable)
    {
        m_difficulty = difficulty;
        // Difficulties count from 1, as the server is told them, while the arrays of the table
        // count from 0.
        const auto i = size_t(difficulty) - 1;
        const int needed = activity.arr_prebattle[i];
        // Two different locks: a level that is too low also changes the label to the level needed,
        // while a dungeon that is closed today just greys the row and disables its button.
        const bool isReached = level >= needed, isOpen = isReached && isPlayable;
        m_layout.itemBg.setPicture("cfb_item_bg_" + (isOpen ? activity.arr_diff_bg[i] : "gray") + ".png");
        m_layout.itemBg.setSize(568, 116);
        m_layout.titleIcon.setPicture("cfb_item_title_" + activity.arr_diff_bg[i] + ".png");
        m_layout.titleIcon.setGrey(!isOpen);
        m_layout.nameLabel.setText(activity.arr_diff_name[i]);
        m_layout.levelLabel.setText(
            isReached ? "Lv." + std::to_string(needed) : common::getLanguageString("@Open", needed));
        m_layout.powerLabel.setText(std::to_string(activity.arr_fight[i]));
        m_layout.fightBtn.setEnabled(isOpen);
    }

private:
    int m_difficulty = 0;
    ChallengeChallengeFubenItemLayout m_layout{*this};
};

class DungeonLayer final : public ShadeLayer {
public:
    DungeonLayer(Game& game, const Activity& activity, const ActivityDetailReply& detail)
        : m_game(game)
        , m_model(game.get<DungeonModel>())
        , m_activity(activity)
        , m_level(detail.level)
        , m_window(addFrame({size().width, std::min(size().height, 960.f)}))
    {
        m_layout.nameLabel.setText(
            common::getLanguageString("@Dare", activity.title.value_or(activity.name)));
        m_layout.descLabel.setText(activity.description.value_or(""));
        m_layout.closeBtn.onTap([this] { close(); });
        m_layout.buyBtn.onTap([this] { buyActivityTry(m_game, m_activity.id, *this); });
        m_layout.rewardBtn.onTap([this] { openDrops(m_game, m_activity.id); });
        m_layout.formBtn.onTap([this] { arrange(); });
        showTeam(detail);
        showTries();
        // Brings the hardest difficulty the player has reached into view. If 30, 40 and 50 are
        // needed and he is at 45, reached() is 2 and the list goes to row 1. With none reached it
        // stays at row 0.
        m_list.scrollTo(std::max(0, reached() - 1), false);
        popUp(m_window);
        after(0s, screenReady);

        m_model.changed.connect(*this, [this] { showTries(); });
        add<Refresher>(game, HuoDongFuBenList());
        m_game.server.onReply<challengeFuben::actDetail>(
            *this, [this](const ActivityDetailReply& reply, const challengeFuben::actDetail& asked) {
                // Details of other dungeons are heard here as well and must not replace this one's
                // team.
                if (asked.aid == m_activity.id)
                    showTeam(reply);
            });
    }

private:
    // A dungeon the model doesn't know yields an empty state there.
    bool isPlayable() const { return m_model.activity(m_activity.id).openCnt > 0; }
    // Counts the difficulties whose level is met. It stands for the last one reached as long as
    // the levels rise from row to row.
    int reached() const
    {
        return int(
            std::ranges::count_if(m_activity.arr_prebattle, [this](int level) { return level <= m_level; }));
    }

    void showTries()
    {
        const auto& state = m_model.activity(m_activity.id);
        m_layout.leftNum.setText(std::to_string(state.tries.left));
        // Tickets are offered only when the free tries are used up: with 0 tries and 3 tickets the
        // line is shown, with 1 try it isn't.
        m_layout.ticketNode.setVisible(isPlayable() && state.tries.left < 1 && state.num > 0);
        if (m_layout.ticketNode.visible()) {
            const RewardEntry ticket{.id = state.itemId};
            m_layout.ticketIcon.setPicture(ResMgr::getIconImage(ticket.type, ticket.id));
            m_layout.ticketIcon.setSize(34, 34);
            m_layout.ticketLabel.setText(common::getLanguageString("@TicketPays", state.num));
        }
        m_layout.buyBtn.setVisible(isPlayable() && m_activity.isbuy);
        // The rows depend on isPlayable(), which may have changed together with the tries.
        m_list.reloadData();
    }

    // Both lists must be replaced before the icons are drawn, because the drawing looks up the
    // team's members among the heroes.
    void showTeam(const ActivityDetailReply& detail)
    {
        m_heroes = heroesOf(detail);
        m_team = teamOf(detail);
        showTeam(detail.attrack);
    }
    void showTeam(int64_t power)
    {
        m_layout.powerLabel.setText(std::to_string(power));
        for (size_t i = 0; i < m_layout.heroIcon.size(); i++) {
            Icon& icon = *m_layout.heroIcon[i];
            icon.setVisible(i < m_team.size());
            if (i >= m_team.size())
                continue;
            // Relies on each member of the team being in m_heroes. Both come from one reply, and a
            // newly saved team was chosen from these same heroes.
            const auto& hero = *std::ranges::find(m_heroes, m_team[i].hero, &TeamChoice::Hero::id);
            icon.refreshIcon(Icon::Look{.type = ITEM_TYPE::xiake, .id = hero.resId, .cls = hero.cls});
        }
    }

    void arrange()
    {
        chooseTeam(m_game,
            {.heroes = m_heroes,
                .team = m_team,
                .hint = m_activity.recommend.value_or(""),
                .keepsLead = m_activity.lead_role == 1,
                .purpose = TeamChoice::For::Later,
                .chosen = life().bind([this](const std::vector<TeamSlot>& team) { save(team); })});
    }
    // The team is taken over only when the server has accepted it, together with the power it
    // reports. On a failure the screen for choosing stays open and the old team remains in force.
    void save(const std::vector<TeamSlot>& team)
    {
        m_game.server.send(
            challengeFuben::save{m_activity.id, written(team), m_activity.sys_id.value_or(m_activity.id)},
            *this,
            [this, team](const TeamPower& reply) {
                m_team = team;
                showTeam(reply.power);
                leaveTeam();
            },
            [](const Failure& failure) { failure.tip(); });
    }

    void fight(int difficulty)
    {
        constexpr int s_noTries = 800004;
        const auto& state = m_model.activity(m_activity.id);
        // A ticket stands in for a try, so 0 tries with 2 tickets may go on. Nothing is sent when
        // both are missing.
        if (state.tries.left < 1 && state.num < 1)
            return ResMgr::showErr(s_noTries);
        // The bags are checked before the fight because it brings rewards. Full bags open the
        // offer to make room and end the attempt there.
        m_game.server.send(
            challengeFuben::check{m_activity.id}, *this,
            [this, difficulty](const challengeFuben::check::Reply& reply) {
                if (!reply.fullBags.empty())
                    return LackBagSpaceLayer::open(m_game, reply.fullBags);
                start(difficulty);
            },
            [](const Failure& failure) { failure.tip(); });
    }
    void start(int difficulty)
    {
        constexpr int s_nobodyFights = 800016;
        if (m_team.empty())
            return ResMgr::showErr(s_nobodyFights);
        // The team is read when the player confirms, not when he is asked, so it is the one saved
        // at that moment.
        confirmTeam(m_team.size(), life().bind([this, difficulty] {
            fightActivity(m_game, {m_activity.id, difficulty, written(m_team)});
        }));
    }

    Game& m_game;
    DungeonModel& m_model;
    const Activity& m_activity;
    const int m_level;
    std::vector<TeamChoice::Hero> m_heroes;
    std::vector<TeamSlot> m_team;
    Node& m_window;
    ChallengeChallengeFubenLayerLayout m_layout{m_window};
    // Declared last because it is built from m_layout and its rows read the model, the activity
    // and the level. Those have to be initialised before it.
    TableViewExt& m_list = addRows<DifficultyRow>(
        m_layout.listView, m_activity.diff_cnt,
        [this](DifficultyRow& row, int index) { row.refresh(m_activity, index + 1, m_level, isPlayable()); },
        [this] { return std::make_unique<DifficultyRow>([this](int difficulty) { fight(difficulty); }); });
};

}

// The layer keeps a reference to the table's row, not a copy.
void openDungeon(Game& game, int activity, const ActivityDetailReply& detail)
{
    openPopup(std::make_unique<DungeonLayer>(game, table<Activity>()[activity], detail));
}
