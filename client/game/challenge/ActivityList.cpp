// The activity dungeons: those that are open today first, with their tries and tickets.
#include "data/data_huodongfuben_huodongfuben.h"
#include "game/Game.h"
#include "game/challenge/DungeonLayer.h"
#include "game/challenge/DungeonModel.h"
#include "game/challenge/Lists.h"
#include "game/challenge/Robbing.h"
#include "game/challenge/Tries.h"
#include "rules/RobbingRules.h"
#include "utility/RewardEntry.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/challenge/jingying_item.h"

namespace {

using Activity = data_huodongfuben_huodongfuben;

// The rich can be robbed from a level on; whether it is the day for it is told when somebody tries.
bool isPlayable(const Activity& activity, const ActivityDungeonState& state, int level)
{
    // With prebattle at 30, level 29 gives false and level 30 true, whatever openCnt says; a
    // missing prebattle counts as 0 and admits every level from 0 up. The other activities look at
    // openCnt alone.
    return activity.id == RobbingRules::dungeon ? level >= activity.prebattle.value_or(0) : state.openCnt > 0;
}

class ActivityRow final : public Node {
public:
    // The handlers are set once and read m_activity when pressed, so a row that is refreshed for
    // another activity opens and buys for that one.
    ActivityRow(const std::function<void(int)>& open, const std::function<void(int)>& buy)
    {
        addPressListener(m_layout.bg_node, [this, open] { open(m_activity); });
        m_layout.plusBtn.onTap([this, buy] { buy(m_activity); });
    }
    void refresh(const Activity& activity, const ActivityDungeonState& state, bool isPlayable)
    {
        m_activity = activity.id;
        m_layout.picture.setPicture("ui/ui_huodong_fb/" + activity.icon + ".png");
        m_layout.shade.setVisible(isPlayable);
        m_layout.indexLabel.setText(activity.index.value_or(""));
        m_layout.timesNode.setVisible(isPlayable);
        m_layout.restLabel.setText(common::getLanguageString("@ToDayNumber", state.tries.left));
        m_layout.plusBtn.setVisible(activity.isbuy);
        m_layout.itemNode.setVisible(isPlayable && state.itemId);
        // An itemId of 0 means that no ticket is needed. The item node is hidden by then, so its
        // old name, icon and number may stay.
        if (!state.itemId)
            return;
        const RewardEntry ticket{.id = state.itemId};
        showName(m_layout.itemName, ticket, ResMgr::Ground::Dark);
        m_layout.itemIcon.setPicture(ResMgr::getIconImage(ticket.type, ticket.id));
        m_layout.itemIcon.setSize(26, 26);
        m_layout.haveLabel.setText(common::getLanguageString("@ChallengeHave", state.num));
    }

private:
    int m_activity = 0;
    ChallengeJingyingItemLayout m_layout{*this};
};

// Copies the order of activities from DungeonModel and builds rows from it; a change in the model
// leads to refresh(), which reads everything again.
class ActivityList final : public Node {
public:
    ActivityList(Game& game, Size size)
        : m_game(game)
        , m_model(game.get<DungeonModel>())
        , m_list((setSize(size),
              addRows<ActivityRow>(
                  *this, 0, [this](ActivityRow& row, int index) { show(row, m_activities[size_t(index)]); },
                  [this] {
                      return std::make_unique<ActivityRow>([this](int activity) { open(activity); },
                          [this](int activity) { buyActivityTry(m_game, activity, *this); });
                  })))
    {
        refresh();
        m_model.changed.connect(*this, [this] { refresh(); });
    }

private:
    void refresh()
    {
        // The list is replaced before the table learns the new number, because show() takes
        // m_activities[index] without a check.
        m_activities = m_model.activities();
        m_list.resetListByNumChange(int(m_activities.size()));
        m_list.reloadData();
    }
    void show(ActivityRow& row, int activity) const
    {
        const auto& state = m_model.activity(activity);
        row.refresh(table<Activity>()[activity], state, mayPlay(activity));
    }
    bool mayPlay(int activity) const
    {
        return isPlayable(table<Activity>()[activity], m_model.activity(activity), m_game.player.m_level);
    }

    void open(int activity)
    {
        if (activity == RobbingRules::dungeon)
            return rob();
        // An activity without a sys_id sends its own id in both fields. The dungeon opens with the
        // reply, and a failure leaves the list as it was.
        m_game.server.send(
            challengeFuben::actDetail{activity, table<Activity>()[activity].sys_id.value_or(activity)}, *this,
            [this, activity](const ActivityDetailReply& detail) { openDungeon(m_game, activity, detail); },
            [](const Failure& failure) { failure.tip(); });
    }
    // The first hurdle that applies gives the message: level, then day, then tries. A ticket
    // stands in for a try, so 0 tries with 2 tickets still leads to the rules, while 0 and 0 is
    // refused.
    void rob()
    {
        const auto& state = m_model.activity(RobbingRules::dungeon);
        if (!mayPlay(RobbingRules::dungeon))
            show_tip_label(table<Activity>()[RobbingRules::dungeon].tips);
        else if (state.openCnt <= 0)
            show_tip_label("@ActivityOpen");
        else if (state.tries.left < 1 && state.num < 1)
            show_tip_label("@ToDayChallengeRunOut");
        else
            openRobbingRules(m_game);
    }

    Game& m_game;
    DungeonModel& m_model;
    std::vector<int> m_activities;
    TableViewExt& m_list;
};

}

std::unique_ptr<Node> makeActivityList(Game& game, Size size)
{
    return std::make_unique<ActivityList>(game, size);
}
