/*
 * Asks for decimals by trailing zeros: 1225 two, 1250 one, 1200 none.
 */
#include "utility/ExactValue.h"

#include "utility/Things.h"

std::string ResMgr::getExactValue(int64_t nature, int64_t value)
{
    const int decimals = value % 10 ? 2 : value % 100 ? 1 : 0;
    return getNatureValue(nature, double(value), decimals);
}
