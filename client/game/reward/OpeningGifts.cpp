// What is given on each of a role's first days.
#include "data/Texts.h"
#include "game/popups/RewardLayerMgr.h"
#include "game/reward/GiftList.h"

namespace {

using namespace kaifuReward;
using common::getLanguageString;

// The best heroes and pieces of equipment are something to look forward to.
std::vector<RewardEntry> thingsOf(const Days::Day& day)
{
    std::vector<RewardEntry> things = rewardEntries(day.item);
    for (RewardEntry& thing : things) {
        const auto kind = ResMgr::getResType(thing.type);
        // Both conditions count: a hero with five stars shines, one with four does not, and a
        // thing of another kind does not even if it has five. The stars are looked up for heroes
        // and equipment only.
        thing.shines = (kind == ResMgr::HERO || kind == ResMgr::EQUIP)
            && ResMgr::getItemStar(thing.type, thing.id) == 5;
    }
    return things;
}

class OpeningGifts final : public GiftList {
public:
    OpeningGifts(Game& game, const Days& days)
        : GiftList(game, "@NewServerReward")
    {
        game.server.onReply<Days>(*this, [this](const Days& now) { showDays(now); });
        // Fills the list before startAtNext() is called on it.
        showDays(days);
        startAtNext();
    }

private:
    void showDays(const Days& days)
    {
        m_days = days;
        std::vector<Gift> gifts;
        for (const Days::Day& day : m_days.days)
            gifts.push_back(
                {day.day, getLanguageString("@DI") + std::to_string(day.day) + getLanguageString("@Day"),
                    thingsOf(day), claimOf(day.day, m_days.today, m_days.taken)});
        show(std::move(gifts));
    }
    void take(int row) override
    {
        // Rows and days have the same order, but the server is asked for the day's own number and
        // not for the row.
        const int day = m_days.days[size_t(row)].day;
        send(getReward{day}, row, [this, day] {
            // The taken day is added to a copy, which showDays() then stores as m_days and turns
            // into new rows. So a day just taken goes the same way as a list from the server.
            Days days = m_days;
            days.taken.push_back(day);
            showDays(days);
            // This is the number on the icon's badge in EventIcons::showGifts().
            m_game.player.m_kaifulibao = m_game.player.m_kaifulibao - 1;
        });
    }

    Days m_days;
};

const RewardLayer<RewardLayerMgrType::kaifuReward> layer(
    [](Game& game, const Days& days) { return std::make_unique<OpeningGifts>(game, days); });

}
