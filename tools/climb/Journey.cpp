/*
 * Moves simulated players through held points in time, the visits of one moment running side by
 * side on the workers. Journey::playDay counts the day up and hands its visits to the free
 * playDay, which sets the clock and waits for everyone before the next moment.
 */
#include "Journey.h"

#include "engine/Clock.h"
#include "engine/Workers.h"

namespace {

Clock::Moment moment(int day, Time time)
{
    // Midnight UTC plus 19 hours; noon is 390 minutes earlier, at 12:30.
    const auto evening = std::chrono::system_clock::from_time_t(1'700'000'000 / 86400 * 86400 + 19 * 3600);
    return evening + std::chrono::hours(24 * day)
        - (time == Time::Noon ? std::chrono::minutes(390) : std::chrono::minutes());
}

}

void onAllCores(int count, const std::function<void(int)>& work)
{
    std::vector<std::shared_future<bool>> parts;
    for (int i = 0; i < count; i++)
        parts.push_back(Workers::start([&work, i] {
            work(i);
            return true;
        }));
    // Waits for all parts before get() can throw, because the tasks still refer to work.
    for (const auto& part : parts)
        part.wait();
    for (const auto& part : parts)
        part.get();  // Throws what went wrong.
}

void playDay(int day, int players, const std::function<void(int player, Time)>& visit)
{
    for (const Time time : {Time::Noon, Time::Evening})
        if (day > 1 || time == Time::Evening) {
            Clock::hold(moment(day, time));
            onAllCores(players, [&](int i) { visit(i, time); });
        }
}

Journey::Journey(int players, const Player::Way& way)
{
    Clock::hold(moment(1, Time::Evening));
    for (int seed = 1; seed <= players; seed++)
        this->players.push_back(std::make_unique<Player>(uint32_t(seed), way));
}

void Journey::playDay()
{
    ::playDay(++m_day, int(players.size()), [&](int i, Time time) {
        Player& player = *players[size_t(i)];
        const Player::Way& way = player.way();
        // He is away from day leaves up to the day before returns.
        if ((time == Time::Evening || way.visits > 1) && (m_day < way.leaves || m_day >= way.returns))
            player.visit();
    });
}
