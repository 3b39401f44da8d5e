// What a role has for a day or a week, as tries and purchases: it begins anew by itself. A member of a part:
//
//     Daily<int> tries;
//     void fields(auto& field) { field("tries", tries); }
//
//     if (*role.get<Tower>().tries >= 5)
//         refuse(...);
//     ++*role.get<Tower>().tries;
#pragma once

#include "server/game/Days.h"

#include <utility>

template <class T, int (*period)()> class Renewed {
public:
    T& operator*()
    {
        if (const int now = period(); std::exchange(m_period, now) != now)
            m_value = T();
        return m_value;
    }
    T* operator->() { return &**this; }

    void fields(auto& field)
    {
        field("period", m_period);
        field("value", m_value);
    }

private:
    int m_period = 0;
    T m_value{};
};
template <class T> using Daily = Renewed<T, Days::today>;
template <class T> using Weekly = Renewed<T, Days::week>;
