/*
 * Lists what a book unlocks as its level rises, with names and amounts as ready text, leaving out
 * whatever lies beyond the level in row 8 of the limits.
 */
#include "game/skill/BookTexts.h"

#include "data/data_refine_refine.h"
#include "data/data_shangxiansheding_shangxiansheding.h"
#include "utility/ExactValue.h"
#include "utility/Things.h"

std::vector<Unlock> unlocksOf(int book, int level)
{
    constexpr int unlocks = 8;  // A row of the limits.
    const int last = table<data_shangxiansheding_shangxiansheding>()[unlocks].level;
    std::vector<Unlock> all;
    // An unknown book finds no row and gives an empty list.
    const data_refine_refine* row = table<data_refine_refine>().find(book);
    for (size_t i = 0; row && i < row->arr_nature1.size(); i++)
        if (const int needed = row->arr_level[i]; needed <= last)
            all.push_back({ResMgr::getNatureName(row->arr_nature1[i]),
                "+" + ResMgr::getExactValue(row->arr_nature1[i], row->arr_value1[i]), needed,
                level >= needed});
    return all;
}
