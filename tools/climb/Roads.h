// What a player gets on other roads than the campaign, as content/world/rules.json reckons it.
#pragma once

#include "rules/Rules.h"
#include "server/World.h"

class Roads {
public:
    void walk(Role&);  // Once a day: books, true qi, meridians and pets.
    static void earn(Role&);  // Silver, gold and class pills, once a day.

private:
    void read(Role&);
    void breathe(Role&);
    void open(Role&);
    void keepPets(Role&);

    int64_t m_bookExp = 0, m_orbExp = 0, m_petExp = 0;
    int m_petDays = 0;
    int64_t m_silverYesterday = 0;
};
