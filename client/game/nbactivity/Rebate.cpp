// What buying gold brings while the rebate event runs.
#include "data/Texts.h"
#include "game/nbactivity/EventMissions.h"
#include "game/nbactivity/EventTime.h"
#include "utility/Attention.h"
#include "utility/Func.h"

#include "layouts/nbhuodong/huikui_item.h"
#include "layouts/nbhuodong/huikui_layer.h"

namespace {

using common::getLanguageString;
using dialyTask::MissionList;
using dialyTask::MissionRecord;

// Colours of the progress text: goal reached, not yet reached, and a goal that repeats and so has
// no final state.
constexpr Color s_enough{201, 255, 176}, s_short{255, 190, 160}, s_plain{255, 233, 168};

class RebatePage final : public EventMissionsPage {
public:
    // The same list is named in the first request and in each claim, which keeps the two from
    // drifting apart.
    static constexpr auto list = dialyTask::getTaskList::Rebate;
    static auto asks() { return std::tuple(dialyTask::getTaskList{list}); }

    explicit RebatePage(const HallPlace& place)
        : EventMissionsPage(place)
        , m_list(addRows<Row>(
              m_layout.listView, 0, [this](Row& row, int i) { row.refresh(m_goals[size_t(i)]); },
              [this] { return std::make_unique<Row>(m_game, [this](int id) { take(id, list); }); }))
    {
    }
    // With no goals the two time labels keep their text, since the times are read from the first
    // goal; the list is still emptied.
    void show(const MissionList& missions)
    {
        m_goals = goalsOf(missions);
        if (!m_goals.empty()) {
            // Times are in milliseconds. Taking off one second keeps an event that ends at
            // midnight from showing the following day as its last.
            m_layout.timeLabel.setText(eventDays(m_goals[0].startTime, m_goals[0].endTime - 1000));
            // The countdown uses the server's own now rather than the device clock, and is divided
            // down to seconds. At its end the page asks for its state again.
            countDown(
                m_layout.leftLabel, (m_goals[0].endTime - missions.now) / 1000, [this] { askAnew(); },
                eventLeft);
        }
        // The new row count goes first, because showGoals() reloads rows that index into m_goals.
        m_list.resetListByNumChange(int(m_goals.size()));
        showGoals();
    }

private:
    // A reusable row for one goal. Its item group is created once in the constructor and refilled
    // by refresh(), and the claim handler reads m_id when tapped.
    class Row final : public Node {
    public:
        Row(Game& game, std::function<void(int id)> take)
            : m_things(m_layout.listView.add<RewardItemGroup>(game, m_layout.listView.size()))
        {
            m_layout.rewardBtn.onTap([this, take] { take(m_id); });
        }
        void refresh(const Goal& goal)
        {
            m_id = goal.id;
            m_layout.titleLabel.setText(goal.name);
            showProgress(goal);
            m_things.refresh(goal.things);
            // Bounded by both lists, as there may be more things than item nodes or the reverse.
            // wobble() gets false as well as true, so a reused row does not keep the motion of an
            // earlier goal.
            for (size_t i = 0; i < goal.things.size() && i < m_things.items().size(); i++)
                wobble(m_things.items()[i]->icon(), isChoice(goal.things[i]));
            m_layout.rewardBtn.show(goal.claim());
        }

    private:
        void showProgress(const Goal& goal)
        {
            Label& label = m_layout.progressLabel;
            // A repeated goal shows its counts in a sentence and in the plain colour, as it is not
            // finished by one success.
            if (goal.isRepeated()) {
                label.setText(getLanguageString("@SingleRecharge", goal.done, goal.target));
                return label.setColor(s_plain);
            }
            // From Reached on, the target itself is shown: with a target of 100 and done at 130 or
            // 0, the text is 100/100 in the colour for enough. Before that the real count appears.
            const int64_t done = goal.status >= MissionRecord::Reached ? goal.target : goal.done;
            label.setText("【" + std::to_string(done) + "/" + std::to_string(goal.target) + "】");
            label.setColor(done >= goal.target ? s_enough : s_short);
        }

        int m_id = 0;
        NbhuodongHuikuiItemLayout m_layout{*this};
        RewardItemGroup& m_things;
    };

    // Redraws the rows without changing their number, which show() has set.
    void showGoals() override { m_list.reloadData(); }

    NbhuodongHuikuiLayerLayout m_layout{*this};
    // Refers to the table that the constructor adds to m_layout.listView, so it must stay declared
    // after m_layout.
    TableViewExt& m_list;
};

const HallEntry<RebatePage> entry(nbActivityShowType::chongzhihuikui);

}
