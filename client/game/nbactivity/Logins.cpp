// A gift for each day with a login while the event runs.
#include "network/messages/activity/logins.h"
#include "data/Texts.h"
#include "game/nbactivity/Gifts.h"
#include "game/nbactivity/Hall.h"
#include "game/popups/RewardMsgBox.h"
#include "utility/ClaimButton.h"

#include "layouts/nbhuodong/leijiLogin_item.h"
#include "layouts/nbhuodong/leijiLogin_layer.h"

namespace {

using common::getLanguageString;

class LoginRow final : public Node {
public:
    LoginRow(Game& game, std::function<void(int day)> take)
        : m_game(game)
    {
        // The day is read when the button is tapped, so a row that was refreshed for another day
        // claims that one.
        m_layout.rewardBtn.onTap([this, take] { take(m_day); });
    }
    void refresh(int day, std::vector<RewardEntry> things, Claim state)
    {
        m_day = day;
        m_layout.title_lbl.setText(
            getLanguageString("@LoginDayNo") + std::to_string(day) + getLanguageString("@LoginReward"));
        ItemList::fill(m_game, m_layout.reward_list, std::move(things));
        m_layout.rewardBtn.show(state);
    }

private:
    Game& m_game;
    int m_day = 0;
    NbhuodongLeijiLoginItemLayout m_layout{*this};
};

// Two replies feed this page: the gifts give the number of rows and their things, the status gives
// the state of each button. Rows read both members when they are drawn, so after a change it's
// enough to reload the list.
class LoginsPage final : public HallPage {
public:
    static auto asks() { return std::tuple(leijiLogin::getListData(), leijiLogin::getStatusData()); }

    // Rows count from 0 and days from 1. The list starts empty and grows when the gifts arrive.
    explicit LoginsPage(const HallPlace& place)
        : HallPage(place)
        , m_list(addRows<LoginRow>(
              m_layout.listView, 0,
              [this](LoginRow& row, int i) { row.refresh(i + 1, things(i + 1), stateOf(i + 1)); },
              [this] { return std::make_unique<LoginRow>(m_game, [this](int day) { take(day); }); }))
    {
    }
    void show(const leijiLogin::Gifts& gifts)
    {
        m_gifts = gifts;
        // Row i stands for day i + 1, so five gifts must be those of days 1 to 5 to be seen.
        m_list.resetListByNumChange(int(gifts.days.size()));
    }
    void show(const leijiLogin::Status& status)
    {
        // This must be read before m_status is replaced. Once a status with days has come, later
        // ones leave the list where the player scrolled it.
        const bool isFirst = m_status.days == 0;
        m_status = status;
        // The reply may hold fewer than two dates; a missing one is shown as nothing.
        const auto time = [&](size_t i) { return i < status.activeTime.size() ? status.activeTime[i] : ""; };
        m_layout.time_lbl.setText(getLanguageString("@ActivityTime", time(0), time(1)));
        m_layout.time_lbl_2.setText(std::to_string(status.days));
        m_list.reloadData();
        if (isFirst)
            m_list.showFromTop(firstWaiting() - 1);
    }

private:
    // A day without a gift gives an empty list.
    std::vector<RewardEntry> things(int day) const
    {
        const auto gift = m_gifts.days.find(day);
        return gift == m_gifts.days.end() ? std::vector<RewardEntry>() : rewardEntries(gift->second);
    }
    Claim stateOf(int day) const { return claimOf(day, m_status.days, m_status.hasGet); }
    // If day 3 is the first that is ready, the list is scrolled to row 2. When no day is ready, 1
    // leads to the top row.
    int firstWaiting() const
    {
        for (int day = 1; day <= m_status.days; day++)
            if (stateOf(day) == Claim::Ready)
                return day;
        return 1;
    }
    void take(int day)
    {
        // A result other than 1 changes nothing here and the page asks for its data again. On
        // success the day is noted locally, before the reload, because stateOf() reads it from
        // m_status.
        send(leijiLogin::getReward{day}, [this, day](const leijiLogin::Taken& taken) {
            if (taken.result != 1)
                return askAnew();
            m_status.hasGet.push_back(day);
            m_list.reloadData();
            RewardMsgBox::open(m_game, {.cellDatas = things(day)});
        });
    }

    leijiLogin::Gifts m_gifts;
    leijiLogin::Status m_status;
    NbhuodongLeijiLoginLayerLayout m_layout{*this};
    // Members are built in the order of their declaration. The list is made from
    // m_layout.listView, so it has to stay below m_layout.
    TableViewExt& m_list;
};

const HallEntry<LoginsPage> entry(nbActivityShowType::LeijiLogin);

}
