/*
 * Finds a stage's neighbours in the campaign and lists a field's star boxes. No table holds the
 * whole chain: it follows from the order of stages in a field, of fields in a world, and of the
 * worlds' numbers. Going forward takes a few lookups, while going back walks the chain from the
 * first stage.
 */
#include "rules/CampaignRules.h"

#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "data/data_item_item.h"
#include "data/data_world_world.h"

namespace CampaignRules {

namespace {

int next(const std::vector<int>& all, int one)  // 0 behind the last.
{
    const auto found = std::ranges::find(all, one);
    // An entry that isn't in the list gives 0 as well, like the last one.
    return found == all.end() || found + 1 == all.end() ? 0 : found[1];
}

int firstOf(int field)
{
    return table<data_field_field>().get(field).arr_battle[0];
}

}

int fieldOf(int stage)
{
    return table<data_battle_battle>().get(stage).field;
}

int worldOf(int stage)
{
    return table<data_field_field>().get(fieldOf(stage)).world;
}

int after(int stage)
{
    const auto& field = table<data_field_field>().get(fieldOf(stage));
    // The smallest step comes first: a stage of the same field, then the first of the world's next
    // field, then the first of the next world.
    if (const int inField = next(field.arr_battle, stage))
        return inField;
    if (const int nextField = next(table<data_world_world>().get(field.world).arr_field, field.id))
        return firstOf(nextField);
    // Worlds have to be numbered without a gap, since a missing number ends the campaign.
    const auto* nextWorld = table<data_world_world>().find(field.world + 1);
    return nextWorld ? firstOf(nextWorld->arr_field[0]) : 0;
}

int before(int stage)
{
    int before = 0;
    // The time grows with the stage's distance from the start. A stage that isn't on the chain, 0
    // for example, gives the campaign's last one.
    for (int one = firstStage; one && one != stage; one = after(one))
        before = one;
    return before;
}

bool isBoss(int stage)
{
    constexpr int s_boss = 3;
    return table<data_battle_battle>().get(stage).type == s_boss;
}

std::vector<StarBox> boxes(const data_field_field& field)
{
    std::vector<StarBox> boxes;
    const auto add = [&](const auto& stars, const auto& items, const auto& numbers) {
        // A field without one of the three parts has no such box, so a box's index in the result
        // needn't be its number in the table.
        if (!stars || !items || !numbers)
            return;
        StarBox& box = boxes.emplace_back(StarBox{*stars, {}});
        for (size_t i = 0; i < items->size(); i++)
            box.things.push_back({.type = ITEM_TYPE(table<data_item_item>()[(*items)[i]].type),
                .id = (*items)[i],
                .num = (*numbers)[i]});
    };
    add(field.star1, field.arr_reward1, field.arr_num1);
    add(field.star2, field.arr_reward2, field.arr_num2);
    add(field.star3, field.arr_reward3, field.arr_num3);
    return boxes;
}

}
