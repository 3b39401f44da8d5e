/*
 * Computes what quenching adds to a piece, what a click costs and how likely it lifts the class.
 * bonus() depends on the position; costs and bar are read from one row for all positions. luck()
 * builds on quarter(), classExp() and click().
 */
#include "rules/QuenchRules.h"

#include "constant/Things.h"
#include "data/data_equipquench_equipquench.h"
#include "data/data_quenchcrit_quenchcrit.h"

namespace QuenchRules {

int bonus(int position, int cls, int attribute)
{
    const data_equipquench_equipquench& row = table<data_equipquench_equipquench>().get(position);
    // In the order of the first four in EQUIP_BASE_PROP_MAPPPING; an attribute that isn't among
    // them gets 0.
    const std::array gains{&row.arr_hp, &row.arr_attack, &row.arr_defense, &row.arr_defenseM};
    const auto place
        = std::ranges::find(EQUIP_BASE_PROP_MAPPPING, attribute) - EQUIP_BASE_PROP_MAPPPING.begin();
    return cls > 0 && place < int(gains.size()) ? (*gains[size_t(place)])[cls - 1] : 0;
}

EquipmentRules::Base quenched(EquipmentRules::Base base, int position, int cls)
{
    for (size_t i = 0; i < base.size(); i++)
        if (const int more = bonus(position, cls, EQUIP_BASE_PROP_MAPPPING[i]))
            base[i] = (base[i] * (10000 + more) + 9999) / 10000;
    return base;
}

Click click(int cls)
{
    const data_equipquench_equipquench& row = table<data_equipquench_equipquench>()[1];
    return {row.arr_get_exp[cls], row.arr_quench[cls], row.arr_silver[cls]};
}

int classExp(int cls)
{
    return table<data_equipquench_equipquench>()[1].arr_exp[cls];
}

int quarter(int cls, int exp)
{
    const int full = classExp(cls);
    // With a bar of 100, 49 is in quarter 2 and 50 in quarter 3. A full bar counts as quarter 1.
    return exp < full ? int(int64_t(std::max(exp, 0)) * 4 / full) + 1 : 1;
}

double luck(int cls, int exp)
{
    if (cls >= topClass)
        return 0;
    const data_quenchcrit_quenchcrit& row = table<data_quenchcrit_quenchcrit>()[cls + 1];
    const std::array starts{row.crit_start1, row.crit_start2, row.crit_start3, row.crit_start4};
    const std::array gains{row.crit_add1, row.crit_add2, row.crit_add3, row.crit_add4};
    const int at = quarter(cls, exp) - 1;
    // Clicks since the quarter began: with a bar of 200, clicks of 10 and 120 gathered, quarter 3
    // began at 100, so 2.
    const double clicks = (exp - classExp(cls) * at / 4.0) / click(cls).exp;
    return (starts[size_t(at)] + clicks * gains[size_t(at)]) / 10000;
}

}
