// The missions of the day, whose points open chests, and the road to growth, where each one has its reward.
#include "data/Texts.h"
#include "data/data_jifenjiangli_jifenjiangli.h"
#include "game/DialyTask/DialyTask.h"
#include "game/DialyTask/TaskModel.h"
#include "game/popups/JifenRewordBox.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardLayerMgr.h"
#include "game/popups/RewardMsgBox.h"
#include "utility/Func.h"
#include "utility/Guide.h"
#include "utility/Motion.h"
#include "utility/TableViewExt.h"

#include "layouts/task/task_item.h"
#include "layouts/task/task_popup.h"

namespace {

using namespace dialyTask;
using common::getLanguageString;

constexpr int s_lastCoin = 13;  // Of data_item_item; things follow.

// One row of either list. The button handlers are set once and read m_mission at the tap, so
// refresh() must have run before, and it has to set every part that differs between missions, as
// the row may have shown another one.
class TaskRow final : public Node {
public:
    TaskRow(std::function<void(const data_missiondefine_missiondefine&)> go,
        std::function<void(int mission)> claim)
    {
        m_layout.goBtn.onTap([this, go] { go(*m_mission); });
        m_layout.rewardBtn.onTap([this, claim] { claim(m_mission->id); });
    }
    void refresh(const MissionRow& row)
    {
        // Points into the table and not into the list of rows, so it stays good when show()
        // replaces that list.
        m_mission = row.mission;
        const bool daily = m_mission->category == MissionRules::Daily;
        const std::string quality = std::to_string(m_mission->quality.value_or(2));
        m_layout.iconBg.setPicture("icon_frame_bg_" + quality + ".png");
        m_layout.icon.setPicture("items/icon/" + m_mission->icon + ".png");
        m_layout.iconBoard.setPicture("icon_frame_board_" + quality + ".png");
        m_layout.nameLabel.setText(m_mission->name);
        m_layout.disLabel.setText(m_mission->description);
        // A daily mission done 7 times of 5 reads 5/5, while the road shows the whole count, as
        // 42/35.
        showProgress(daily ? std::min(row.done, row.goal) : row.done, row.goal);

        m_layout.scoreNode.setVisible(daily);
        m_layout.scoreLabel.setText(std::to_string(m_mission->jifen));
        m_layout.rewardNode.setVisible(!daily);
        if (!daily)
            showRewards();

        // goToMission() may read the navigation without asking whether there is one, so a mission
        // without it gets no button.
        m_layout.goBtn.setVisible(daily && row.status == MissionRecord::Running && m_mission->navigation);
        m_layout.complete.setVisible(daily && row.status == MissionRecord::Taken);
        m_layout.rewardBtn.setVisible(!daily && row.status == MissionRecord::Reached);
        m_layout.rewardBtn.show(Claim::Ready);
    }

private:
    // Cuts and doesn't round: 19,999 becomes 1 with the text of "@Wan", and 9,999 is written in
    // full.
    static std::string shortNumber(int64_t number)
    {
        constexpr int wan = 10'000;
        return number < wan ? std::to_string(number)
                            : std::to_string(number / wan) + getLanguageString("@Wan");
    }
    void showProgress(int64_t done, int64_t goal)
    {
        m_layout.doneLabel.setText(shortNumber(done));
        m_layout.doneLabel.setColor(textStyle(done < goal ? "accent" : "good").color);
        m_layout.totalLabel.setText("/" + shortNumber(goal));
    }
    void showRewards()
    {
        const auto things = rewardEntries(rewardsOf(*m_mission));
        // Goes over the places of the layout, not over the rewards: places left over are hidden,
        // and rewards beyond the last place aren't shown.
        for (size_t i = 0; i < m_layout.reward.size(); i++) {
            m_layout.reward[i]->setVisible(i < things.size());
            if (i >= things.size())
                continue;
            const RewardEntry& thing = things[i];
            const bool isCoin = thing.id <= s_lastCoin;
            m_layout.coin[i]->setVisible(isCoin);
            if (isCoin)
                m_layout.coin[i]->setPicture(ResMgr::getMoneyImage(thing.id));
            m_layout.rewardName[i]->setVisible(!isCoin);
            showName(*m_layout.rewardName[i], thing);
            m_layout.rewardNum[i]->setText(std::to_string(thing.num));
        }
    }

    const data_missiondefine_missiondefine* m_mission = nullptr;
    TaskTaskItemLayout m_layout{*this};
};

// Everything on show comes from m_missions. hear() replaces it, and show() derives the two row
// lists, the tips and the chests from it again. A claim doesn't ask for the list anew but changes
// a copy of it and passes that to hear(), the same way that the server's news takes.
class TaskPopup final : public ShadeLayer {
public:
    TaskPopup(Game& game, const MissionList& missions)
        : m_game(game)
        , m_missions(missions)
        , m_dailyList(addList(m_layout.dailyList, m_daily))
        , m_roadList(addList(m_layout.roadList, m_road))
    {
        m_layout.closeBtn.onTap([this] { close(); });
        CtrlBtnGroupAsMenu({&m_layout.tab1, &m_layout.tab2}, [this](int tab) { turnTo(tab == 0); });
        // The boxes count from 0 and the chests of the table from 1, here and in showChests().
        for (size_t i = 0; i < m_layout.box.size(); i++)
            m_layout.box[i]->onTap([this, i] { look(int(i) + 1); });
        // Hears every answer to this message, whoever asked, and takes those for the player's own
        // missions.
        game.server.onReply<getTaskList>(*this, [this](const MissionList& now, const getTaskList& asked) {
            if (asked.missionType == getTaskList::Own)
                hear(now);
        });
        turnTo(true);
        show();
        popUp(m_layout.window);
        screenReady();
    }

private:
    // The list keeps a reference to the vector, so show() may assign new rows to m_daily and
    // m_road but they must live as long as the lists. It starts with no rows; show() sets the
    // number.
    TableViewExt& addList(Node& place, const std::vector<MissionRow>& rows)
    {
        return addRows<TaskRow>(
            place, 0, [&rows](TaskRow& row, int i) { row.refresh(rows[size_t(i)]); },
            [this] {
                return std::make_unique<TaskRow>(
                    [this](const auto& mission) { goToMission(m_game, mission, this); },
                    [this](int mission) { claim(mission); });
            });
    }
    void hear(const MissionList& missions)
    {
        m_missions = missions;
        show();
        // Has to follow each change of the list, or the flag would still announce a reward that
        // was just taken.
        m_game.player.m_isShowChengzhang = hasChest(m_missions) || hasReward(m_missions);
    }

    // --- What is shown ---

    void turnTo(bool daily)
    {
        m_layout.scoreNode.setVisible(daily);
        m_layout.dailyList.setVisible(daily);
        m_layout.roadList.setVisible(!daily);
    }
    void show()
    {
        m_layout.tip[0]->setVisible(hasChest(m_missions));
        m_layout.tip[1]->setVisible(hasReward(m_missions));
        m_daily = missionRows(m_missions, MissionRules::Daily);
        m_road = missionRows(m_missions, MissionRules::Road);
        // Both vectors are already new at this point. The lists read them by index, so the number
        // of rows has to be set to the new size before the reload.
        for (const auto& [list, rows] : {std::pair(&m_dailyList, &m_daily), {&m_roadList, &m_road}}) {
            list->resetListByNumChange(int(rows->size()));
            list->reloadData();
        }
        m_layout.roadDone.setVisible(m_road.empty());
        showChests();
    }
    void showChests()
    {
        const auto& chests = table<data_jifenjiangli_jifenjiangli>();
        const MissionList::Day& day = m_missions.day;
        m_layout.scoreLabel.setText(std::to_string(day.points));
        m_layout.scoreMax.setText("/" + std::to_string(mostPoints(m_missions)));
        // As ids start at 1, the number of boxes is the id of the last chest, whose points fill
        // the bar. If that is 150, then 75 points fill half, and 180 are held at 1.
        m_layout.scoreBar.setPart(
            std::min(1.f, float(day.points) / float(chests[m_layout.box.size()].jifen)));
        for (size_t i = 0; i < m_layout.box.size(); i++) {
            const auto& chest = chests[i + 1];
            const Claim state = stateOf(chest, day);
            m_layout.boxScore[i]->setText(getLanguageString("@XXScore", chest.jifen));
            m_layout.boxIcon[i]->setPicture(state == Claim::Taken ? "gold_none.png"
                    : state == Claim::Ready                       ? "gold_open.png"
                                                                  : "gold_close.png");
            m_layout.glow[i]->setVisible(state == Claim::Ready);
        }
    }

    // --- What is taken ---

    void look(int id)
    {
        const auto& chest = table<data_jifenjiangli_jifenjiangli>()[id];
        JifenRewordBox::open(m_game,
            {.titleDis = "@GrowUpScore",
                .cellDatas = rewardEntries(rewardsOf(chest)),
                .num = chest.jifen,
                .jifen = m_missions.day.points,
                .taken = stateOf(chest, m_missions.day) == Claim::Taken,
                .confirmFunc = [this, id] { open(id); }});
    }
    void open(int chest)
    {
        // The id added to day.chests is what makes stateOf() say Taken, so the chest changes its
        // picture without a new list from the server.
        take(getGift{chest}, rewardsOf(table<data_jifenjiangli_jifenjiangli>()[chest]),
            [chest](MissionList& missions, const MissionGift&) { missions.day.chests.push_back(chest); });
    }
    void claim(int mission)
    {
        // The claimed mission leaves the list and those that the answer names as followers join
        // it, so the road goes on at once. The order doesn't matter here, since missionRows()
        // sorts.
        take(getTaskGift{mission}, rewardsOf(table<data_missiondefine_missiondefine>()[mission]),
            [mission](MissionList& missions, const MissionGift& gift) {
                std::erase_if(missions.missions, [mission](const auto& old) { return old.id == mission; });
                missions.missions.insert(
                    missions.missions.end(), gift.followers.begin(), gift.followers.end());
            });
    }
    // Sends a claim and brings the popup up to date when it succeeds. The rewards are captured by
    // value, as the answer comes after the caller has returned.
    template <class M, class Taken>
    void take(const M& message, const std::vector<RewardTriple>& things, Taken taken)
    {
        m_game.server.send(
            message, *this,
            [this, things, taken](const MissionGift& gift) {
                // With full bags the list stays as it was, so the same reward can be claimed again
                // later.
                if (!gift.fullBags.empty())
                    return LackBagSpaceLayer::open(m_game, gift.fullBags);
                // Copied when the answer comes and not when the claim is sent, so that news heard
                // in between isn't undone.
                MissionList missions = m_missions;
                taken(missions, gift);
                hear(missions);
                RewardMsgBox::open(m_game, things);
            },
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    MissionList m_missions;
    std::vector<MissionRow> m_daily, m_road;
    // This and the two vectors stand before the list references, because addList() needs all three
    // when those are initialized.
    TaskTaskPopupLayout m_layout{*this};
    TableViewExt &m_dailyList, &m_roadList;
};

// Nothing calls this object by name: constructing it at the start ties the popup to its
// RewardLayerMgrType.
const RewardLayer<RewardLayerMgrType::dailyTask> layer(
    [](Game& game, const MissionList& missions) { return std::make_unique<TaskPopup>(game, missions); });

}
