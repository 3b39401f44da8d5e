/*
 * Tells the time from the system until hold() sets a moment; from then on it moves only by pass()
 * or another hold(). An At puts its own moment above both for now() and seconds() on its thread,
 * while steady() takes no notice of it.
 */
#include "engine/Clock.h"

#include <atomic>
#include <utility>

namespace Clock {

namespace {

std::atomic<bool> s_held = false;
std::atomic<int64_t> s_now = 0;  // Nanoseconds of a held clock.
std::atomic<int64_t> s_passed = 0;
thread_local std::optional<Moment> t_at;
const auto s_start = std::chrono::steady_clock::now();

}

Moment now()
{
    if (t_at)
        return *t_at;
    if (s_held)
        return Moment(std::chrono::duration_cast<Moment::duration>(std::chrono::nanoseconds(s_now)));
    return std::chrono::system_clock::now();
}

int64_t seconds()
{
    return std::chrono::system_clock::to_time_t(now());
}

double steady()
{
    if (s_held)
        return double(s_passed) / 1e9;
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - s_start).count();
}

void hold(Moment moment)
{
    // Set before s_held, so that a thread which finds the clock held also finds its moment.
    s_now = std::chrono::duration_cast<std::chrono::nanoseconds>(moment.time_since_epoch()).count();
    s_held = true;
}

void pass(std::chrono::duration<double> time)
{
    const auto nanoseconds = std::chrono::duration_cast<std::chrono::nanoseconds>(time).count();
    s_now += nanoseconds;
    s_passed += nanoseconds;
}

bool held()
{
    return s_held;
}

At::At(Moment moment)
    : m_before(std::exchange(t_at, moment))
{
}

At::~At()
{
    t_at = m_before;
}

}
