#include "Journey.h"

#include "engine/Clock.h"
#include "engine/Workers.h"

namespace {

enum class Time { Noon, Evening };

Clock::Moment moment(int day, Time time)
{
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
    for (const auto& part : parts)
        part.wait();
    for (const auto& part : parts)
        part.get();  // Throws what went wrong.
}

Journey::Journey(int players, const Player::Way& way)
{
    Clock::hold(moment(1, Time::Evening));
    for (int seed = 1; seed <= players; seed++)
        this->players.push_back(std::make_unique<Player>(uint32_t(seed), way));
}

void Journey::playDay()
{
    m_day++;
    for (const Time time : {Time::Noon, Time::Evening}) {
        if (m_day == 1 && time == Time::Noon)
            continue;
        Clock::hold(moment(m_day, time));
        onAllCores(int(players.size()), [&](int i) {
            Player& player = *players[size_t(i)];
            const Player::Way& way = player.way();
            if ((time == Time::Evening || way.visits > 1) && (m_day < way.leaves || m_day >= way.returns))
                player.visit();
        });
    }
}
