// The clock of the machine on which a server runs. It may stand wrong: a month is quickly mistyped, and with
// an empty battery it begins in the year 2000. What a player owns for some days would be gone at once. So the
// server notes with every change when it was, and a clock that is far from that is doubted: which of the two
// dates is right only people know.
#pragma once

#include "engine/Clock.h"
#include "server/Database.h"

#include <optional>

class MachineClock {
public:
    explicit MachineClock(Database& database)
        : m_database(database)
    {
    }
    std::optional<Clock::Moment> doubt() const;  // When something changed last, if that is far from now.

    Clock::Moment now() const;  // It never goes back by less than an hour.
    void note(Clock::Moment);

private:
    std::optional<Clock::Moment> changed() const;

    Database& m_database;
};
