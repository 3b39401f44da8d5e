// What may be done some times a day, and for gold a few times more. A member of a part:
//
//     Daily<Tries> duels;
//
//     if (role.get<Ladder>().duels->left(5) < 1)
//         refuse(...);
//     role.get<Ladder>().duels->used++;
#pragma once

#include "server/game/Player.h"

#include <algorithm>

struct Tries {
    int used = 0, bought = 0;

    int left(int aDay) const { return std::max(0, aDay + bought - used); }
    void fields(auto& field)
    {
        field("used", used);
        field("bought", bought);
    }
};

// Of numbers that rise with the VIP level, from level 0 on; the last one holds on.
inline int byVip(Role& role, const std::vector<int>& numbers)
{
    return numbers[std::min(size_t(role.get<Profile>().vip), numbers.size() - 1)];
}
