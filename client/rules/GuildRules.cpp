/*
 * Searches the union table for the row of a building and a level. Costs and needs come from that
 * row, the highest level from all rows of the building, and the room for members from the rules
 * instead.
 */
#include "rules/GuildRules.h"

#include "data/data_union_union.h"
#include "rules/Rules.h"

#include <algorithm>

namespace {

struct Room {
    static constexpr auto section = "guilds";
    int first = 0, more = 0;
    void fields(auto& field)
    {
        field("room", first);
        field("room_more", more);
    }
};

const data_union_union* find(GUILD_BUILD_TYPE building, int level)
{
    const auto& rows = table<data_union_union>();
    const auto row = std::ranges::find_if(
        rows, [&](const data_union_union& row) { return row.type == int(building) && row.level == level; });
    return row == rows.end() ? nullptr : &*row;
}

}

int GuildRules::highest(GUILD_BUILD_TYPE building)
{
    int highest = 0;
    for (const auto& row : table<data_union_union>())
        if (row.type == int(building))
            highest = std::max(highest, row.level);
    return highest;
}

// 0 also stands for a level without a row, so it doesn't prove that the step is free.
int64_t GuildRules::cost(GUILD_BUILD_TYPE building, int level)
{
    const auto* row = find(building, level);
    return row ? row->usemoney : 0;
}

std::optional<GuildRules::Need> GuildRules::need(GUILD_BUILD_TYPE building, int level)
{
    const auto* row = find(building, level);
    // A building number of 0 means no condition, and a missing row gives the same answer.
    if (!row || row->requirements[0] == 0)
        return {};
    return Need{GUILD_BUILD_TYPE(row->requirements[0]), row->requirements[1]};
}

int GuildRules::room(int hall)
{
    // With first 20 and more 2, a hall of level 5 gives 30.
    return Message::asCount(rules<Room>().first + int64_t(rules<Room>().more) * hall);
}
