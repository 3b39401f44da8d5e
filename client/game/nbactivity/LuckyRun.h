// The light that runs round the ten prizes of a ring, about three times, and stops on the one that was won.
// It gathers speed at first and slows down at the end; the steps in between come with the frames.
#pragma once

#include "engine/Action.h"

class LuckyRun {
public:
    LuckyRun(int from, int to)  // Prizes, from 1.
        : m_steps(30 + to - from % 10)
    {
    }

    // Who has seen it often needn't wait. While it gathers speed the touch may be half of a double click.
    void hurry() { m_isHurried = m_isHurried || !isRising(); }
    bool isOver() const { return m_step == m_steps; }
    Seconds wait() const { return m_isHurried ? shortest : std::max(m_wait, shortest); }  // For a step.
    void step()
    {
        m_step++;
        if (isRising())
            m_wait -= 10ms;
        else if (gone() > 0.7f)
            m_wait += 25ms;
    }

private:
    float gone() const { return float(m_step) / float(m_steps); }
    bool isRising() const { return gone() < 0.3f; }

    static constexpr Seconds shortest = 1ms;
    const int m_steps;
    int m_step = 0;
    bool m_isHurried = false;
    Seconds m_wait = 80ms;
};
