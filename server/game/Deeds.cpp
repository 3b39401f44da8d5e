/*
 * Raises both tallies before it tells the listeners, who thus find the deed counted.
 */
#include "server/game/Deeds.h"

void count(Role& role, Deed deed, int64_t times)
{
    auto& deeds = role.get<Deeds>();
    deeds.ever[int(deed)] += times;
    (*deeds.today)[int(deed)] += times;
    Adds<Deed>::to(deed, role);
}
