#include "server/MachineClock.h"

#include "server/game/Times.h"

std::optional<Clock::Moment> MachineClock::changed() const
{
    const auto rows = m_database.run("SELECT value FROM parts WHERE owner = 'clock' AND part = 'saved'");
    if (rows.empty())
        return {};
    return Clock::Moment{std::chrono::microseconds(rows[0][0].integer())};
}

std::optional<Clock::Moment> MachineClock::doubt() const
{
    // Players are away for two weeks more often than a clock is wrong by that.
    constexpr std::chrono::seconds s_mostBehind(mostPutBack), s_mostAhead = std::chrono::days(20);
    const auto before = changed();
    const Clock::Moment now = Clock::now();
    return before && (now < *before - s_mostBehind || now > *before + s_mostAhead) ? before : std::nullopt;
}

// What was given today would be given again if it were yesterday once more. So time stands still while the
// clock is put back by a little; by more, it was wrong before.
Clock::Moment MachineClock::now() const
{
    constexpr auto s_putRight = std::chrono::hours(1);
    const Clock::Moment now = Clock::now(), before = changed().value_or(now);
    return now < before && before - now <= s_putRight ? before : now;
}

void MachineClock::note(Clock::Moment moment)
{
    const auto time = std::chrono::duration_cast<std::chrono::microseconds>(moment.time_since_epoch());
    m_database.run(
        "INSERT OR REPLACE INTO parts VALUES ('clock', 'saved', ?)", {Json(std::to_string(time.count()))});
}
