/*
 * Computes what orbs give and how they grow by eating others. Experience is read from one curve,
 * by level and by the orb's quality: single steps serve fed(), sums serve foodExp() and needed(),
 * so both columns must agree.
 */
#include "rules/OrbRules.h"

#include "data/data_item_item.h"
#include "data/data_soul_soul.h"
#include "rules/Strength.h"

namespace OrbRules {

namespace {

// Levels begin at 0 and rows at 1.
const data_soul_soul& curve(int level)
{
    return table<data_soul_soul>().get(level + 1);
}

int qualityOf(int item)
{
    return table<data_item_item>().get(item).quality;
}

}

Attributes attributes(int item, int level)
{
    const data_item_item& orb = table<data_item_item>().get(item);
    Attributes attributes;
    // The three lists run side by side; an attribute named twice is summed.
    for (size_t i = 0; i < orb.arr_nature.size(); i++)
        attributes[orb.arr_nature[i]] += orb.arr_value[i] + int64_t(level) * orb.arr_addition[i];
    return attributes;
}

bool onlyFeeds(int item)
{
    constexpr int s_experience = 51;
    return table<data_item_item>().get(item).pos == s_experience;
}

bool isFoodFor(int food, int eater)
{
    // Only the eater must be wearable; food of equal quality will do.
    return !onlyFeeds(eater) && qualityOf(food) <= qualityOf(eater);
}

int64_t stepExp(int item, int level)
{
    // Qualities count from 1, columns from 0.
    return curve(level).arr_exp[qualityOf(item) - 1];
}

int64_t foodExp(int item, Experience trained)
{
    return table<data_item_item>().get(item).price + curve(trained.level).arr_sumexp[qualityOf(item) - 1]
        + trained.exp;
}

Experience fed(int item, Experience now, int64_t food)
{
    return grow(now, food, limitOf(Limit::Orb), [item](int level) { return stepExp(item, level); });
}

int64_t needed(int item, Experience now)
{
    const int quality = qualityOf(item) - 1;
    // What the whole way takes, less the way to his level and what is gathered since.
    return curve(limitOf(Limit::Orb)).arr_sumexp[quality] - curve(now.level).arr_sumexp[quality] - now.exp;
}

}

static const Contribution orbs([](const LineUp&, const LineUp::Place& place, Points& points) {
    for (const LineUp::Orb& orb : place.orbs)
        addTo(points, OrbRules::attributes(orb.item, orb.level));
});
