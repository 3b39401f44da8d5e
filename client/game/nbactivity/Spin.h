// The way of an arrow over a wheel of ten places, in turns: about two rounds, to the place that was won, and
// a little to one side of its middle, as arrows stop. It takes 190 steps of 0.01 s, faster for 40 of them and
// slower for the others.
#pragma once

#include <chrono>

class Spin {
public:
    static constexpr std::chrono::milliseconds beat{10};
    static constexpr int places = 10, steps = 190;

    void start(int place, double aside)  // Places from 1; aside is a part of a turn.
    {
        m_turns = 2 + double(place - m_place) / places + aside - m_aside;
        m_place = place;
        m_aside = aside;
        m_step = 0;
        m_speed = 0;
        m_isHurried = false;
    }
    // Who has seen it often needn't wait. While it gathers speed the touch may be half of a double click.
    void hurry() { m_isHurried = m_isHurried || m_step > s_rising; }
    bool isOver() const { return m_step == steps; }
    void step()
    {
        constexpr int hurried = 6;  // Steps at once.
        for (int left = m_isHurried ? hurried : 1; left > 0 && !isOver(); left--) {
            m_step++;
            const double fastest = 2 * m_turns / steps;
            m_speed += m_step <= s_rising ? fastest / s_rising : -fastest / (steps - s_rising);
            m_angle += m_speed;
        }
    }
    double angle() const { return m_angle; }  // In turns, from the first place on.

private:
    static constexpr int s_rising = 40;
    int m_place = 1, m_step = steps;
    bool m_isHurried = false;
    double m_aside = 0, m_turns = 0, m_speed = 0, m_angle = 0;
};
