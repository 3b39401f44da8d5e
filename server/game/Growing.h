// A number that grows by one every so often until it is full, as stamina does. It can be raised beyond that.
#pragma once

#include "engine/Clock.h"

#include <algorithm>
#include <chrono>
#include <cstdint>

template <int most_, int seconds> class Growing {
public:
    static constexpr int most = most_;  // Of a new player.
    int limit() const { return most + m_raised; }
    void raise(int by)  // Above the most of a new player.
    {
        now();
        m_raised = by;
    }

    int now()
    {
        const int64_t time = Clock::seconds();
        if (m_amount >= limit() || m_since > time) {
            m_since = time;
        } else {
            const int64_t points = std::min<int64_t>((time - m_since) / seconds, limit() - m_amount);
            m_amount += int(points);
            m_since += points * seconds;
        }
        return m_amount;
    }
    int untilNext()  // In seconds; 0 when it is full.
    {
        if (now() >= limit())
            return 0;
        return std::max(1, seconds - int(Clock::seconds() - m_since));
    }
    void add(int points) { m_amount = now() + points; }

    void fields(auto& field)
    {
        field("amount", m_amount);
        field("since", m_since);
        field("raised", m_raised, 0);
    }

private:
    int m_amount = most;
    int m_raised = 0;
    int64_t m_since = 0;  // When the last point came.
};
