/*
 * Looks prices up whenever they are asked for: a master's in his own row, those for ten orbs and
 * for calling in row 1 of the config table, and an orb's experience in the rules.
 */
#include "rules/GatheringRules.h"

#include "data/data_collect_collect.h"
#include "data/data_config_config.h"
#include "rules/Rules.h"

namespace GatheringRules {

namespace {

struct Exchange {
    static constexpr auto section = "true_qi";
    int exp = 0;
    void fields(auto& field) { field("orb_exp", exp); }
};

}

int price(int master)
{
    return table<data_collect_collect>().get(master).price;
}

int priceOfTen()
{
    return table<data_config_config>()[1].collTenSilver;
}

int callingPrice()
{
    return table<data_config_config>()[1].juYuanGold;
}

int orbExp()
{
    return rules<Exchange>().exp;
}

}
