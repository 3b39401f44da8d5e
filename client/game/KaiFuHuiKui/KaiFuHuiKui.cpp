/*
 * Shows a carnival of several days, in which tasks are claimed and each day's bargain is bought.
 * openCarnival() asks the server for the state and opens a layer that keeps a copy of it. Replies
 * and the player's own claims change that copy, and refresh() draws days, tabs, rows and dots from
 * it. Turning to a day or tab goes through showPage(), which also forgets the order of the rows.
 * The layer keeps the player's count of waiting gifts in step as well.
 */
#include "game/KaiFuHuiKui/KaiFuHuiKui.h"

#include "data/Texts.h"
#include "game/DialyTask/DialyTask.h"
#include "game/Game.h"
#include "game/KaiFuHuiKui/CarnivalPopups.h"
#include "game/Refresher.h"
#include "game/popups/ItemInformation.h"
#include "game/popups/LackBagSpaceLayer.h"
#include "game/popups/RewardMsgBox.h"
#include "game/shop/shop.h"
#include "network/messages/iap.h"
#include "network/messages/revelry.h"
#include "network/messages/usr.h"
#include "rules/TableTexts.h"
#include "utility/Attention.h"
#include "utility/ClaimButton.h"
#include "utility/CostTipMsgBox.h"
#include "utility/Func.h"
#include "utility/Motion.h"
#include "utility/ResMgr.h"
#include "utility/TableViewExt.h"
#include "utility/TipLabel.h"
#include "utility/TouchListener.h"

#include "layouts/nbhuodong/kaifukuanghuan_item.h"
#include "layouts/nbhuodong/kaifukuanghuan_item_detail.h"
#include "layouts/nbhuodong/kaifukuanghuan_main.h"

namespace {

using namespace CarnivalRules;
using common::getLanguageString;
using kaifukuanghuan::Carnival;
using Status = Carnival::Mission::Status;

constexpr int s_day = 24 * 60 * 60;

std::string shownTime(int64_t seconds)  // 3天04:05:06
{
    // 273906 seconds are 3 days and 14706 seconds; only that rest goes to format_time and gives
    // 04:05:06.
    return std::to_string(seconds / s_day) + getLanguageString("@Day") + format_time(seconds % s_day);
}

// One task as a row shows it, worked out by stateOf() for a certain day. The task itself is only
// pointed to.
struct TaskState {
    const Task* task = nullptr;
    int status = Status::Running;
    int64_t done = 0;
    bool isOver = false;  // What hasn't been reached won't be.
};

// One row of the list. It may show one task after another, so whatever refresh() sets must be set
// for each of them.
class TaskRow final : public Node {
public:
    // What the buttons lead to. The layer supplies it, so a row sends nothing itself.
    struct Ways {
        std::function<void(const data_missiondefine_missiondefine&)> go;
        std::function<void()> recharge;
        std::function<void(const Task&)> claim;
    };
    TaskRow(Game& game, const Ways& ways)
        : m_things(m_layout.listView.add<RewardItemGroup>(game, m_layout.listView.size()))
    {
        // The task is looked up at the tap, not here, where m_task is still null.
        m_layout.goBtn.onTap([this, go = ways.go] { go(missionOf(*m_task)); });
        m_layout.rechargeBtn.onTap(ways.recharge);
        m_layout.claimBtn.onTap([this, claim = ways.claim] { claim(*m_task); });
    }
    void refresh(const TaskState& state)
    {
        m_task = state.task;
        const auto& mission = missionOf(*m_task);
        // Progress is cut at the goal: 45 fights of 30 read (30/30). The numbers stand only with
        // tasks whose show is set.
        const int64_t goal = missionTarget(mission.prams);
        m_layout.titleLabel.setText(mission.description
            + (m_task->show
                    ? "(" + std::to_string(std::min(state.done, goal)) + "/" + std::to_string(goal) + ")"
                    : ""));
        const auto things = carnivalThings(*m_task);
        m_things.refresh(things);
        // Told for each icon, also with false, since the row may have shown another task before.
        for (size_t i = 0; i < things.size(); i++)
            wobble(m_things.items()[i]->icon(), isChoice(things[i]));
        // A way to go needs a mission that leads somewhere and time left to fulfil it.
        showButtons(state.status, !state.isOver && mission.navigation, !state.isOver);
    }

private:
    // Exactly one of the claim button, the way to go, the recharge button and the "not done" mark
    // is visible. Claiming excludes the rest, and going and paying belong to different types of
    // task.
    void showButtons(int status, bool canGo, bool canRecharge)
    {
        const bool claims = status != Status::Running || isGift(*m_task);
        const bool goes = !claims && m_task->type == Feat && canGo;
        const bool pays
            = !claims && (m_task->type == Payment || m_task->type == PaymentChoice) && canRecharge;
        m_layout.claimBtn.setVisible(claims);
        m_layout.claimBtn.show(status == Status::Taken ? Claim::Taken
                : status == Status::Reached            ? Claim::Ready
                                                       : Claim::Later);
        m_layout.goBtn.setVisible(goes);
        m_layout.rechargeBtn.setVisible(pays);
        m_layout.notDone.setVisible(!claims && !goes && !pays);
    }

    const Task* m_task = nullptr;
    NbhuodongKaifukuanghuanItemLayout m_layout{*this};
    // Made inside the list of m_layout, so it has to be declared after it.
    RewardItemGroup& m_things;
};

// m_carnival is the state, m_day and m_tab are the place in it, and m_tabs and m_tasks are worked
// out from these. Claims and purchases are written into m_carnival as soon as they are answered; a
// whole new state replaces it through hear().
class CarnivalLayer final : public ShadeLayer {
public:
    CarnivalLayer(Game& game, KUANGHUAN_TYPE kind, const Carnival& carnival)
        : m_game(game)
        , m_kind(kind)
        , m_carnival(carnival)
        , m_day(std::clamp(carnival.day, 1, days))
    {
        dress();
        m_layout.closeBtn.onTap([this] { back(); });
        m_layout.previewBtn.onTap([this] { previewCarnival(m_game, m_kind); });
        for (int day = 1; day <= days; day++)
            m_layout.day[size_t(day - 1)]->onTap([this, day] { choose(day); });
        game.server.onReply<kaifukuanghuan::getBaseInfo>(
            *this, [this](const Carnival& now, const kaifukuanghuan::getBaseInfo& asked) {
                // Carnivals of other kinds are answered by the same message; theirs are passed
                // over.
                if (asked.type == int(m_kind))
                    hear(now);
            });
        // A recharge may fulfil payment tasks, and only the server knows which.
        game.server.onReply<RechargeList>(*this, [this](const RechargeList&) { m_refresher.ask(); });
        show();
        // After show(), as the tabs must be there when refresh() draws them. It starts the
        // countdowns, and if the time is already out it says so now.
        hear(carnival);
        fadeUp(m_frame);
    }

private:
    void back() override  // Home hears what has changed.
    {
        // Without a namespace this getBaseInfo is the player's, not the carnival's. The scene is
        // the owner, because this layer closes on the next line.
        m_game.server.poll(
            getBaseInfo(), *Stage::get().scene(), [](const PlayerInfo&) {}, [](const Failure&) {});
        close();
    }
    void dress()
    {
        for (size_t i = 0; i < m_layout.title.size(); i++) {
            m_layout.bg[i]->setVisible(i == size_t(m_kind));
            m_layout.title[i]->setVisible(i == size_t(m_kind));
        }
        if (m_kind == KUANGHUAN_TYPE::CHUNJIE)
            for (size_t i = 0; i < m_layout.day.size(); i++)
                m_layout.day[i]->setPicture("chunjie_day" + std::to_string(i + 1) + ".png");
    }

    // The two countdowns come before refresh(), which needs m_isOver to know whether tasks can
    // still be fulfilled. m_tasks is left alone, so the rows keep their order.
    void hear(const Carnival& carnival)
    {
        m_carnival = carnival;
        run(m_layout.actTimeLabel, carnival.timeLeft, m_isOver, [this] {
            m_tab = 0;
            show();
        });
        run(m_layout.acceptTimeLabel, carnival.claimLeft, m_isClosed, [this] { hideIcon(); });
        refresh();
    }
    // Shows the time left and calls end once when it runs out. The exchange makes later replies
    // that find it still over change only the label. The flag is lowered when a reply brings time
    // again.
    void run(Label& label, int64_t milliseconds, bool& isOver, std::function<void()> end)
    {
        const auto over = [&label, &isOver, end] {
            label.setText(getLanguageString("@ActivityOver"));
            if (std::exchange(isOver, true))
                return;
            show_tip_label("@ActivityOver");
            end();
        };
        if (milliseconds <= 0)
            return over();
        isOver = false;
        // Rounded up to whole seconds, so 1 ms still counts as 1 s and zero is not shown early.
        countDown(label, (milliseconds + 999) / 1000, over, shownTime);
    }
    void hideIcon()
    {
        // The flag belongs to the player, by kind, and is lowered once claiming has ended too, not
        // when the tasks end.
        Player& player = m_game.player;
        (m_kind == KUANGHUAN_TYPE::KAIFU         ? player.m_isKaiFuKuangHuan
                : m_kind == KUANGHUAN_TYPE::HEFU ? player.m_isHeFuKuangHuan
                                                 : player.m_isCJQiTianLe)
            = false;
    }

    // --- Days and their tabs ---

    int today() const { return std::min(m_carnival.day, days); }
    // A day for which the table has no tabs gives an empty Tab, and so a page without rows instead
    // of a bad index.
    Tab tab() const { return m_tabs.empty() ? Tab() : m_tabs[size_t(m_tab)]; }
    void choose(int day)
    {
        // today() stops at the last day, so when the carnival is over each of its days can still
        // be turned to.
        if (day > today())
            return show_tip_label("@HintActivityPause");
        m_day = day;
        m_tab = 0;
        show();
    }
    void show()
    {
        // The tabs depend on the day, so buttons beyond their number are hidden and only the
        // others form the group.
        m_tabs = tabsOf(m_kind, m_day);
        std::vector<Button*> buttons;
        for (size_t i = 0; i < m_layout.tab.size(); i++) {
            m_layout.tab[i]->setVisible(i < m_tabs.size());
            if (i < m_tabs.size()) {
                m_layout.tab[i]->setTitle("@" + m_tabs[i].label);
                buttons.push_back(m_layout.tab[i]);
            }
        }
        CtrlBtnGroupAsMenu(
            buttons,
            [this](int tab) {
                m_tab = tab;
                showPage();
            },
            m_tab);
        showPage();
    }
    void showPage()
    {
        // Forgetting the old rows lets showTasks() put what can be taken first again. News go
        // straight to refresh() and keep both the order and the place scrolled to.
        m_tasks.clear();
        m_list.toTop();
        refresh();
    }
    // Draws the page again from m_carnival, without moving the player away from it.
    void refresh()
    {
        for (int day = 1; day <= days; day++) {
            m_layout.chosen[size_t(day - 1)]->setVisible(day == m_day);
            m_layout.closed[size_t(day - 1)]->setVisible(day > today());
        }
        const bool sells = tab().sells();
        m_list.setVisible(!sells);
        // The bargain's page is built anew each time, so the former one has to go first.
        m_layout.goodsNode.removeChildren();
        sells ? showGoods() : showTasks();
        showDots();
    }
    void showDots()
    {
        for (size_t i = 0; i < m_layout.tab_dot.size(); i++)
            m_layout.tab_dot[i]->setVisible(i < m_tabs.size() && waits(m_tabs[i], m_day));
        // The tabs' dots are for the day shown, but the days' dots need all days, whose tabs are
        // fetched for this.
        bool any = false;
        for (int day = 1; day <= days; day++) {
            const bool waiting = day <= today()
                && std::ranges::any_of(tabsOf(m_kind, day), [&](const Tab& tab) { return waits(tab, day); });
            m_layout.day_dot[size_t(day - 1)]->setVisible(waiting);
            any |= waiting;
        }
        // If nothing waits on any day, the home screen must not claim otherwise, whatever the
        // steps of one have left there.
        if (!any)
            countAtHome() = 0;
    }
    Count& countAtHome()  // Of gifts that wait here.
    {
        Player& player = m_game.player;
        return m_kind == KUANGHUAN_TYPE::KAIFU ? player.m_kuangHuanNum
            : m_kind == KUANGHUAN_TYPE::HEFU   ? player.m_hefukuangHuanNum
                                               : player.m_CJQitianLeNum;
    }
    // A bargain waits until it is bought, a task only while it is reached and not taken. The day
    // is handed in because showDots() also asks about days that are not shown.
    bool waits(const Tab& tab, int day) const
    {
        if (tab.sells())
            return !m_carnival.bought.contains(day);
        return std::ranges::any_of(tab.tasks, [&](const Task* task) {
            const auto state = stateOf(*task, day);
            return state && state->status == Status::Reached;
        });
    }
    std::optional<TaskState> stateOf(const Task& task, int day) const
    {
        const auto mission
            = std::ranges::find(m_carnival.missions, task.achieve_id.value_or(0), &Carnival::Mission::id);
        // The server has not told of this mission, so the task gets neither a row nor a dot.
        if (mission == m_carnival.missions.end())
            return {};
        // A payment counts only on its own day: on day 4 the one of day 3 is over, though the
        // carnival goes on.
        const bool wasForItsDay = task.type == Payment && day < today();
        TaskState state{&task, mission->status, mission->done, m_isOver || wasForItsDay};
        if (isGift(task)) {
            // Gifts do not go by their mission's status. They are taken once a day, and the days
            // are noted in two lists: one for gifts with a choice, one for the others.
            const auto& taken = isChoice(task) ? m_carnival.choices : m_carnival.logins;
            state.status = std::ranges::count(taken, day) ? Status::Taken : Status::Reached;
        }
        return state;
    }
    // What can be taken stands first. From then on the rows keep their order until the page is opened again.
    void showTasks()
    {
        // Taken out before the new rows are gathered, as the old order is needed for sorting them.
        const auto before = std::exchange(m_tasks, {});
        for (const Task* task : tab().tasks)
            if (const auto state = stateOf(*task, m_day))
                m_tasks.push_back(*state);
        // With no rows before, the key is 0 for what can be taken and 1 for the rest. With three
        // rows before, a task keeps its old place, 0 to 2, and a new one gets 3 or 4, behind them.
        // Being stable, the sort leaves equals in the order of the table.
        std::ranges::stable_sort(m_tasks, {}, [&before](const TaskState& state) {
            const auto old = std::ranges::find(before, state.task, &TaskState::task);
            return old - before.begin() + (old == before.end() && state.status != Status::Reached);
        });
        m_list.resetListByNumChange(int(m_tasks.size()));
    }

    // --- Gifts ---

    void claim(const Task& task)
    {
        // Option 0 says that there was nothing to choose; real options count from 1.
        if (!isChoice(task))
            return take(task, 0);
        chooseGift(m_kind, task, *this, [this, &task](int option) { take(task, option); });
    }
    void take(const Task& task, int option)
    {
        // Kept for the answer, since the player may have turned to another day by then.
        const int day = m_day;
        m_game.server.send(
            kaifukuanghuan::getItem{option, day, *task.achieve_id, int(m_kind)}, *this,
            [this, &task, day](const kaifukuanghuan::CarnivalGift& gift) {
                // With full bags nothing is marked as taken, so the gift can be claimed again once
                // there is room.
                if (!gift.fullBags.empty())
                    return LackBagSpaceLayer::open(m_game, gift.fullBags);
                RewardMsgBox::open(m_game, {.title = "@RewardList", .cellDatas = rewardEntries(gift.things)});
                taken(task, day);
            },
            [this](const Failure& failure) { failed(failure); });
    }
    // Writes the claim into the state kept here, so no new one has to be asked for. A gift is
    // noted by its day, a mission by its status.
    void taken(const Task& task, int day)
    {
        if (isGift(task))
            (isChoice(task) ? m_carnival.choices : m_carnival.logins).push_back(day);
        for (Carnival::Mission& mission : m_carnival.missions)
            if (mission.id == task.achieve_id)
                mission.status = Status::Taken;
        countAtHome() = countAtHome() - 1;
        refresh();
    }
    void failed(const Failure& failure)
    {
        failure.tip();
        // A refusal suggests that the state here no longer agrees with the server's, so it is
        // asked for again. Other failures are only told.
        if (failure.why == Failure::Refused)
            m_refresher.ask();
    }

    // --- A day's bargain ---

    void showGoods()
    {
        // A tab that sells has its goods as its first task, with all the optional fields of a sale
        // filled in.
        const Task& goods = *tab().tasks[0];
        const RewardEntry thing{
            .type = ITEM_TYPE(*goods.shop_type), .id = *goods.shop_id, .num = *goods.shop_num};
        NbhuodongKaifukuanghuanItemDetailLayout page(m_layout.goodsNode);
        page.reward_icon.refreshIcon(thing);
        addPressListener(page.reward_icon, [this, thing] { ItemInformation::open(m_game, thing); });
        showName(page.nameLabel, thing);
        page.oldPriceLabel.setText(std::to_string(*goods.shop_price));
        // The line through the old price is a little wider than the number, whatever its length.
        page.oldPriceLine.setSize(page.oldPriceLabel.size().width + 4, 2);
        page.priceLabel.setText(std::to_string(*goods.shop_sale));
        page.limitLabel.setText(getLanguageString("@Buylimit", *goods.limit_cnt));
        page.leftLabel.setText(getLanguageString("@LeftPlayers", goodsLeft()));
        page.buyBtn.setEnabled(!m_carnival.bought.contains(m_day));
        // Price and name are copied, as page and thing are gone when the button is tapped.
        page.buyBtn.onTap([this, price = *goods.shop_sale, name = thing.shownName()] {
            CostTipMsgBox::open(price, getLanguageString("@Buy") + name + "？", *this, [this] { buy(); });
        });
    }
    int goodsLeft() const
    {
        const auto place = size_t(m_day - 1);
        // The list counts days from 0. Where it does not reach this day, none are left.
        return place < m_carnival.goodsLeft.size() ? m_carnival.goodsLeft[place] : 0;
    }
    void buy()
    {
        m_game.server.send(
            kaifukuanghuan::halfBuy{m_day, int(m_kind)}, *this,
            [this, day = m_day](const kaifukuanghuan::CarnivalGoods& sold) { bought(sold, day); },
            [this](const Failure& failure) { failed(failure); });
    }
    void bought(const kaifukuanghuan::CarnivalGoods& sold, int day)
    {
        constexpr int soldOut = 3500005;
        if (!sold.fullBags.empty())
            return LackBagSpaceLayer::open(m_game, sold.fullBags);
        // Does not return: the number left has to be brought up to date in this case too.
        if (sold.result == sold.SoldOut)
            ResMgr::showErr(soldOut);
        if (size_t(day) <= m_carnival.goodsLeft.size())
            m_carnival.goodsLeft[size_t(day - 1)] = sold.left;
        if (sold.result == sold.Sold && sold.thing) {
            m_carnival.bought[day] = 1;
            // Only today's bargain is taken off the count at home: on day 3, buying that of day 2
            // subtracts 0.
            countAtHome() = countAtHome() - (day == m_carnival.day);
            RewardMsgBox::open(
                m_game, {.title = "@RewardList", .cellDatas = rewardEntries(std::vector{*sold.thing})});
        }
        refresh();
    }

    Game& m_game;
    const KUANGHUAN_TYPE m_kind;
    Carnival m_carnival;
    bool m_isOver = false, m_isClosed = false;  // Nothing counts any more; nothing can be claimed.
    int m_day;
    int m_tab = 0;
    std::vector<Tab> m_tabs;
    std::vector<TaskState> m_tasks;  // Of the tab.
    // Asks for this kind's state again, both after a recharge and after a refusal.
    Refresher& m_refresher{add<Refresher>(m_game, kaifukuanghuan::getBaseInfo{int(m_kind)})};
    Node& m_frame{addFrame(Stage::get().size())};
    NbhuodongKaifukuanghuanMainLayout m_layout{m_frame};
    // Stands last because it needs the page node of m_layout. Rows are filled by their place in
    // m_tasks, so m_tasks must be complete before the list is told its new length.
    TableViewExt& m_list{addRows<TaskRow>(
        m_layout.pageNode, 0, [this](TaskRow& row, int i) { row.refresh(m_tasks[size_t(i)]); },
        [this] {
            return std::make_unique<TaskRow>(m_game,
                TaskRow::Ways{[this](const auto& mission) { goToMission(m_game, mission, this); },
                    [this] { openRecharge(m_game); }, [this](const Task& task) { claim(task); }});
        })};
};

}

// The layer is made only when the state has arrived. A failure is told, and closed is still handed
// on, with no popup, so the caller's next step is not dropped here.
void openCarnival(Game& game, KUANGHUAN_TYPE kind, std::function<void()> closed)
{
    game.server.send(
        kaifukuanghuan::getBaseInfo{int(kind)}, *Stage::get().scene(),
        [&game, kind, closed](const Carnival& carnival) {
            openPopup(std::make_unique<CarnivalLayer>(game, kind, carnival), closed);
        },
        [closed](const Failure& failure) {
            failure.tip();
            openPopup(nullptr, closed);
        });
}
