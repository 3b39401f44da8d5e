// What is to be done for gifts while the welfare event runs, and its news.
#include "data/Texts.h"
#include "engine/Date.h"
#include "game/nbactivity/EventMissions.h"

#include "layouts/nbhuodong/task_item.h"
#include "layouts/public/window_content_scene.h"

namespace {

using dialyTask::MissionList;

// Rounds up to a whole second before writing the minute. An end at 23:59:59.999 thus reads 00:00
// of the next day, while a time that is already whole stays as it is.
std::string shownTime(int64_t milliseconds)
{
    return Date::written((milliseconds + 999) / 1000, "%Y年%m月%d日 %H:%M");
}

// The table asks for rows by index, and its callbacks read m_goals, so the goals must be in place
// before the table is told to build or reload anything.
class WelfarePage final : public EventMissionsPage {
public:
    // The same list is named when asking for the goals and when taking a gift, so both speak of
    // the same missions.
    static constexpr auto list = dialyTask::getTaskList::Welfare;
    static auto asks() { return std::tuple(dialyTask::getTaskList{list}); }

    explicit WelfarePage(const HallPlace& place)
        : EventMissionsPage(place)
        , m_list(m_layout.listView.add<TableViewExt>(TableViewExt::Params{.size = m_layout.listView.size(),
              .direction = Scroll::Way::Down,
              .createFunc =
                  [this](int i) {
                      // A new row is filled by the same method that refreshes a used one, so the
                      // two can't come to look different.
                      auto row = std::make_unique<Node>();
                      fill(*row, i);
                      return row;
                  },
              .refreshFunc = [this](Node& row, int i) { fill(row, i); },
              .gap = 4,
              .cellSizeFunc = [this](int i) { return sizeOf(m_goals[size_t(i)]); }}))
    {
    }
    void show(const MissionList& missions)
    {
        // The goals are replaced before the table learns the new number, because sizes and rows
        // are read from them by index.
        m_goals = goalsOf(missions);
        m_list.resetListByNumChange(int(m_goals.size()));
        showGoals();
    }

private:
    void showGoals() override { m_list.reloadData(); }

    // The height of the text is known only once it is laid out, so a scratch row is built,
    // measured and dropped. A description 40 high gives a row of 145, or of 345 with gifts.
    Size sizeOf(const Goal& goal)
    {
        Node scratch;
        NbhuodongTaskItemLayout row(scratch);
        row.descLabel.setText(goal.description);
        constexpr float bare = 105, withGifts = 305;
        return {m_layout.listView.size().width,
            row.descLabel.size().height + (goal.things.empty() ? bare : withGifts)};
    }
    // Rows are as high as what they say, so each is laid out anew.
    void fill(Node& row, int i)
    {
        const Goal& goal = m_goals[size_t(i)];
        // Rows are used again for other goals; without this the new layout would lie over the old
        // one.
        row.removeChildren();
        row.setSize(sizeOf(goal));
        NbhuodongTaskItemLayout layout(row);
        layout.titleLabel.setText(goal.name);
        layout.timeLabel.setText(
            common::getLanguageString("@ActivityTime", shownTime(goal.startTime), shownTime(goal.endTime)));
        layout.descLabel.setText(goal.description);
        layout.rewardNode.setVisible(!goal.things.empty());
        // A goal without gifts has nothing to count or claim here, so its list, numbers and button
        // are not set.
        if (goal.things.empty())
            return;
        layout.listView.add<ItemList>(m_game, layout.listView.size().width, goal.things);
        const bool isReached = goal.done >= goal.target;
        // What is done is capped at the target: 7 of 5 reads 5/5. The colour goes by the uncapped
        // number.
        layout.doneLabel.setText(std::to_string(std::min(goal.done, goal.target)));
        layout.doneLabel.setColor(textStyle(isReached ? "accent" : "value").color);
        layout.totalLabel.setText("/" + std::to_string(goal.target));
        layout.rewardBtn.show(goal.claim());
        // The id is copied, since goal refers into m_goals, which the next show() replaces.
        layout.rewardBtn.onTap([this, id = goal.id] { take(id, list); });
    }

    // Must stay above m_list: members are made in this order, and m_list refers to a table added
    // to this layout.
    PublicWindowContentSceneLayout m_layout{*this};
    TableViewExt& m_list;
};

const HallEntry<WelfarePage> entry(nbActivityShowType::DialyActivity);

}
