// What a player gets on other roads than the campaign, as content/world/rules/income.json reckons it.
#pragma once

#include "rules/Rules.h"
#include "server/World.h"

class Roads {
public:
    struct Income {  // A day.
        double silver = 0, gold = 0, pills = 0, souls = 0;
    };
    static Income incomeAt(int level, bool signingInAlone = false);

    // Once a day: books, true qi, meridians and pets. Who plays the campaign alone has no books and no pets.
    void walk(Role&, bool campaignAlone);
    // Once a day: so much of what is usual, or for signing in alone.
    static void earn(Role&, double share, bool signingInAlone);

private:
    void read(Role&);
    void breathe(Role&);
    void open(Role&);
    void keepPets(Role&);

    int64_t m_bookExp = 0, m_orbExp = 0, m_petExp = 0;
    int m_petDays = 0;
};
