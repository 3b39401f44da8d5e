// What a role has for a day or a week, as tries and purchases: it begins anew by itself. A member of a part:
//
//     Daily<int> tries;
//     void fields(auto& field) { field("tries", tries); }
//
//     if (*role.get<Tower>().tries >= 5)
//         refuse(...);
//     ++*role.get<Tower>().tries;
#pragma once

#include "server/game/Times.h"

template <class T, class Unit> class Renewed {
public:
    T& operator*()
    {
        if (m_period.renew())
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
    Counted<Unit> m_period;
    T m_value{};
};
template <class T> using Daily = Renewed<T, EachDay>;
template <class T> using Weekly = Renewed<T, EachWeek>;
