// What both ends know of the war of servers.
#pragma once

#include "data/data_kuafu_configelse_kuafu_configelse.h"
#include "rules/RisingPrice.h"
#include "rules/Rules.h"

// Brings together numbers from two sources: members with defaults, which fields() hands with their
// names to whatever visits them, and settings that are read from a table. The settings are static
// and looked up at each call, so they need no WarRules object.
struct WarRules {
    static constexpr auto section = "war";
    int won = 0, lost = 0, apart = 1, least = 0, most = 0;
    double taken = 0;
    int othersCount = 1, othersADay = 0, reach = 1;
    int ranked = 0;
    int heroLevel = 1;

    // Rows of data_kuafu_configelse_kuafu_configelse.
    enum Setting {
        Challenges = 1,
        Price = 2,
        Dearer = 3,
        ForSale = 4,
        FirstPoints = 5,
        Rivals = 6,
        Pause = 7,
        Attacks = 8
    };
    static int setting(Setting row)
    {
        // A row without a value counts as 0.
        return table<data_kuafu_configelse_kuafu_configelse>()[int(row)].value.value_or(0);
    }

    static RisingPrice price()  // Of another challenge.
    {
        return {setting(Price), setting(Dearer), setting(ForSale)};
    }

    // A new member has to be added here as well, or no visitor learns of it. The names are written
    // differently from the members, as in "others_a_day".
    void fields(auto& field)
    {
        field("won", won);
        field("lost", lost);
        field("apart", apart);
        field("least", least);
        field("most", most);
        field("taken", taken);
        field("others_count", othersCount);
        field("others_a_day", othersADay);
        field("reach", reach);
        field("ranked", ranked);
        field("hero_level", heroLevel);
    }
};
