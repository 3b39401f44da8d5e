// What is given for signing in, one gift a day.
#include "data/Texts.h"
#include "game/popups/RewardLayerMgr.h"
#include "game/reward/GiftList.h"

namespace {

using namespace dailyLoginReward;
using common::getLanguageString;

class SignIn final : public GiftList {
public:
    SignIn(Game& game, const Days& days)
        : GiftList(game, "@CheckInReward", {"qiandao_page_lingqu_btn", "qiandao_page_close_btn"})
    {
        game.server.onReply<Days>(*this, [this](const Days& now) { hear(now); });
        hear(days);
        // Days count from 1 and rows from 0: on day 3 the list starts at row 2.
        startAt(days.today - 1);
    }

private:
    void hear(const Days& days)
    {
        m_days = days;
        showDays();
    }
    void showDays()
    {
        std::vector<Gift> gifts;
        for (const Days::Day& day : m_days.days) {
            // A day's number is its place in the list: with two gifts already made, the next is
            // number 3.
            const int number = int(gifts.size()) + 1;
            gifts.push_back({number, titleOf(number), rewardEntries(day.item), state(number)});
        }
        show(std::move(gifts));
    }
    std::string titleOf(int number) const
    {
        // The last entry is titled by the count of days before it. In a list of 31, number 30 is
        // still called by its own number, while number 31 gets the other title, with 30 in it.
        const int last = int(m_days.days.size());
        return number < last
            ? getLanguageString("@CheckInNo") + std::to_string(number) + getLanguageString("@Day")
            : getLanguageString("@CheckIn") + std::to_string(last - 1) + getLanguageString("@CheckInDays");
    }
    // Only today's gift depends on signedToday. If today is 5, days 1 to 4 count as taken and day
    // 6 as later.
    Claim state(int number) const
    {
        if (number == m_days.today)
            return m_days.signedToday ? Claim::Taken : Claim::Ready;
        return number < m_days.today ? Claim::Taken : Claim::Later;
    }

    void take(int row) override
    {
        // The server wants the day's number, so row 4 asks for day 5.
        send(getReward{row + 1}, row, [this] {
            // Setting the flag is enough to turn today's button to Taken when the rows are
            // rebuilt.
            m_days.signedToday = true;
            showDays();
            m_game.player.m_qiandaoNum = m_game.player.m_qiandaoNum - 1;
        });
    }

    Days m_days;
};

const RewardLayer<RewardLayerMgrType::dailyLogin> layer(
    [](Game& game, const Days& days) { return std::make_unique<SignIn>(game, days); });

}
