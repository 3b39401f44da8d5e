/*
 * Adds the stars of each campaign field to those a role has won, counted anew whenever asked.
 */
#include "server/game/battle/Campaign.h"
#include "data/data_field_field.h"
#include "server/game/channel/Meridians.h"

static const Adds<WonStars> stars([](Role& role, WonStars& stars) {
    for (const data_field_field& field : table<data_field_field>())
        stars.count += starsIn(role, field);
});
