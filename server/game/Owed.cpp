/*
 * Keeps, for each role, the rewards owed to him until he fetches them or their time is over. owe()
 * puts a dated record at the front of the role's debts. The two handlers and the red dot read them
 * through waiting(), which first starts the days of those that await him and throws out what is
 * too old. Whatever else reads the debts has to go through it too, or expired ones would be shown
 * and paid.
 */
#include "server/game/Owed.h"

#include "engine/Clock.h"
#include "engine/Date.h"
#include "network/messages/gift.h"
#include "rules/Piles.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/RedDots.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/Times.h"

namespace {

constexpr int64_t s_kept = 7 * 24 * 60 * 60;

struct Debts {
    static constexpr auto part = "owed";
    struct Debt {
        Since since;
        rewardCenter::Waiting::Record record;
        bool awaitsHim = false;  // Its days begin when he comes.
        void fields(auto& field)
        {
            field("since", since);
            field("record", record);
            field("awaitsHim", awaitsHim);
        }
    };
    // Saved and only counted up, so the id of a debt that is gone isn't given to a later one.
    int lastId = 0;
    std::vector<Debt> all;  // The latest first.

    void fields(auto& field)
    {
        field("lastId", lastId);
        field("all", all);
    }
};

bool isEarned(Owed kind)
{
    return kind == Owed::Event || kind == Owed::LimitedHeroPoints || kind == Owed::GuildDungeon
        || kind == Owed::WarBets;
}

std::string written(int64_t time)
{
    return Date::written(time, "%Y年%m月%d日 %H:%M");
}

// Only his own messages ask, so he is here.
std::vector<Debts::Debt>& waiting(Role& role)
{
    auto& debts = role.get<Debts>().all;
    // The days must be started before the age is looked at. An Event debt made on day 0 for one
    // who comes on day 20 is dated day 20 here and goes on day 27; an ArenaRank debt of day 0 goes
    // on day 7.
    std::erase_if(debts, [](Debts::Debt& debt) {
        if (std::exchange(debt.awaitsHim, false))
            debt.since = Since::now();
        return debt.since.gone() >= s_kept;
    });
    return debts;
}

std::vector<RewardTriple> allOf(const std::vector<Debts::Debt>& debts)
{
    std::vector<RewardTriple> things;
    for (const Debts::Debt& debt : debts)
        things.insert(things.end(), debt.record.rewards.begin(), debt.record.rewards.end());
    return things;
}

rewardCenter::Waiting list(Role& role, const rewardCenter::getInfo&)
{
    rewardCenter::Waiting reply;
    for (const Debts::Debt& debt : waiting(role)) {
        reply.records.push_back(debt.record);
        if (reply.fullBags.empty())
            reply.fullBags = fullBags(role, debt.record.rewards);
    }
    reply.bagIsFull = !reply.fullBags.empty();
    return reply;
}

rewardCenter::Fetched fetch(Role& role, const rewardCenter::getReward& message)
{
    auto& debts = waiting(role);
    // A copy, because the erasing below still compares with it.
    std::vector<Debts::Debt> wanted = debts;
    if (message.which != rewardCenter::getReward::All)
        std::erase_if(
            wanted, [&](const Debts::Debt& debt) { return std::to_string(debt.record.id) != message.id; });
    if (wanted.empty())
        refuse(Error::Outdated);
    const auto things = allOf(wanted);
    // Checked for everything wanted together and before anything is changed: with full bags all
    // debts stay, and no part of them is given.
    if (auto full = fullBags(role, things); !full.empty())
        return {.money = moneyLeft(role), .fullBags = std::move(full)};
    std::erase_if(debts, [&](const Debts::Debt& debt) {
        return std::ranges::any_of(
            wanted, [&](const Debts::Debt& one) { return one.record.id == debt.record.id; });
    });
    give(role, things);
    return {.money = moneyLeft(role), .rewards = piled(things)};
}

const Handler listing(list);
const Handler fetching(fetch);
const RedDot dot([](Role& role, RedDots& dots) {
    dots.rewardCentre.count = int(waiting(role).size());
    dots.rewardCentre.shown = dots.rewardCentre.count > 0;
});

}

void owe(Role& role, Owed kind, const std::vector<RewardTriple>& rewards, std::vector<std::string> values)
{
    if (role.isMadeUp() || rewards.empty())
        return;  // The others need nothing that features owe them.
    auto& debts = role.get<Debts>();
    debts.all.insert(debts.all.begin(),
        {Since::now(),
            {++debts.lastId, int(kind), written(Clock::seconds()), piled(rewards), std::move(values)},
            isEarned(kind)});
}
