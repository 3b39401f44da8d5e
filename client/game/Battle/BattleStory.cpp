/*
 * Finds the dramas for a moment of a fight. The constructor takes them from the stage's row, and
 * at() searches them by wave and number.
 */
#include "game/Battle/BattleStory.h"

#include "data/data_battle_battle.h"
#include "data/data_drama_battle_battle.h"

// Kinds other than these two, or an id without a row, leave both members empty, and at() then
// answers with an empty list.
BattleStory::BattleStory(FightType kind, int id)
{
    using enum BattleMoment;
    if (kind == DRAMA_FUBEN) {
        const auto& row = table<data_drama_battle_battle>()[1];
        m_first = row.arr_bef_arise;
        m_hooks = {{AfterOneArose, row.arr_aft_one_arise}, {AfterEvent, row.arr_aft_move}};
    } else if (const auto* row = kind == NORMAL_FUBEN ? table<data_battle_battle>().find(id) : nullptr) {
        m_first = row->arr_bef_arise;
        m_hooks = {{BeforeWalk, row->arr_bef_walk}, {AfterWalk, row->arr_aft_walk},
            {AfterEvent, row->arr_aft_move}, {AfterBattle, row->arr_aft_battle}};
    }
}

std::vector<int> BattleStory::at(BattleMoment moment, int wave, int number) const
{
    if (moment == BattleMoment::BeforeArise)
        return m_first;
    const auto hooks = m_hooks.find(moment);
    // The first hook that fits wins. Number 0 fits every number of its wave, so such a hook hides
    // those after it.
    if (hooks != m_hooks.end())
        for (const Hook& hook : hooks->second)
            if (hook.wave == wave && (hook.number == 0 || hook.number == number))
                return hook.dramas;
    return {};
}
