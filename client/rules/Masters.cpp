/*
 * Turns the least of a hero's things into a master's level, and that level into attributes.
 * level() and need() both go by topLevel(), which climbs the table through tier() from level 1 and
 * stops at the first gap. The contribution at the end adds what the three masters give to the
 * points of a place.
 */
#include "rules/Masters.h"

#include "data/data_equipmaster_equipmaster.h"
#include "rules/BookRules.h"
#include "rules/Steps.h"
#include "rules/Strength.h"

namespace MasterRules {

namespace {

// Columns that a row leaves empty for a master become null pointers here, as when there is no row.
// The pointers lead into the table; nothing is copied.
struct Tier {
    std::optional<int> need;
    const std::vector<int>* attributes = nullptr;
    const std::vector<int>* amounts = nullptr;
};

Tier tier(Master master, int level)
{
    const data_equipmaster_equipmaster* row = table<data_equipmaster_equipmaster>().find(level);
    if (!row)
        return {};
    const auto given = [](const auto& list) { return list ? &*list : nullptr; };
    switch (master) {
    case Master::Quench:
        return {row->que_stage, given(row->arr_que_nature), given(row->arr_que_value)};
    case Master::Strengthen:
        return {row->str_level, &row->arr_str_nature, &row->arr_str_value};
    case Master::Refine:
        return {row->ref_level, given(row->arr_ref_nature), given(row->arr_ref_value)};
    }
    return {};
}

}

int level(Master master, int least)
{
    int level = 0;
    // The top is checked first: beyond it `need` can be empty, and an empty optional counts as
    // less than any number.
    while (level < topLevel(master) && least >= tier(master, level + 1).need)
        level++;
    return level;
}

int level(Master master, const LineUp::Place& place)
{
    int least = std::numeric_limits<int>::max();
    if (master == Master::Quench) {
        // With fewer than four pieces the classes of the place count for nothing.
        if (place.equipment.size() < place.quench.size())
            return 0;
        least = *std::ranges::min_element(place.quench);
    } else {
        if (place.books.size() < 2)
            return 0;
        for (const LineUp::Book& book : place.books)
            least = std::min(least,
                master == Master::Strengthen ? book.level : BookRules::refineLevel(book.item, book.refined));
    }
    return level(master, least);
}

int topLevel(Master master)
{
    const int most = master == Master::Strengthen ? limitOf(Limit::Book) : std::numeric_limits<int>::max();
    int level = 0;
    // `attributes` ends the climb where the table does, since an empty `need` would pass the
    // comparison.
    while (tier(master, level + 1).attributes && tier(master, level + 1).need <= most)
        level++;
    return level;
}

std::optional<int> need(Master master, int level)
{
    return level > topLevel(master) ? std::nullopt : tier(master, level).need;
}

Attributes gain(Master master, int level)
{
    // The row already holds the sum up to its level, so lower rows aren't added. Without a row the
    // gain stays empty.
    const Tier tier = MasterRules::tier(master, level);
    Attributes gain;
    for (size_t i = 0; tier.attributes && i < tier.attributes->size(); i++)
        gain[(*tier.attributes)[i]] += (*tier.amounts)[i];
    return gain;
}

}

static const Contribution masters([](const LineUp&, const LineUp::Place& place, Points& points) {
    for (const Master master : {Master::Quench, Master::Strengthen, Master::Refine})
        addTo(points, MasterRules::gain(master, MasterRules::level(master, place)));
});
