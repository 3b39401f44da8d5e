/*
 * Looks up in the tables what type an item is and how far each kind of growth may go.
 */
#include "rules/Steps.h"

#include "data/data_item_item.h"
#include "data/data_shangxiansheding_shangxiansheding.h"

RewardTriple itemNeeded(int item, int count)
{
    return {ITEM_TYPE(table<data_item_item>()[item].type), item, count};
}

int limitOf(Limit limit)
{
    return table<data_shangxiansheding_shangxiansheding>()[limit].level;
}
