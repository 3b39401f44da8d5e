/*
 * Copies the marquee's table row by row into line templates; a row without arr_color gets an empty
 * list there.
 */
#include "network/messages/broad.h"

#include "data/data_guangbo_guangbo.h"

std::vector<Broadcast::LineTemplate> Broadcast::templatesOfTable()
{
    std::vector<LineTemplate> templates;
    const Values<int> none;
    for (const data_guangbo_guangbo& row : table<data_guangbo_guangbo>())
        templates.push_back({row.id, row.type, row.Content, row.color, row.arr_color.value_or(none)});
    return templates;
}
