/*
 * Splits joined ids into the eater, who comes first, and up to five others, or refuses.
 */
#include "server/game/owned/Meal.h"

#include "server/Handler.h"

#include <set>

Meal::Meal(std::string_view ids)
    : food(parted(ids))
{
    constexpr size_t most = 5;
    // The eater counts among the six ids and in the set, so he can't be his own food.
    if (food.empty() || food.size() > 1 + most || std::set(food.begin(), food.end()).size() != food.size())
        refuse(Error::BadMessage);
    eater = food.front();
    food.erase(food.begin());
}
