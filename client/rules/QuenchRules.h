// Quenching: a place of the line-up makes helmet, weapon, jewel and armour better, whatever piece is worn
// there.
#pragma once

#include "rules/EquipmentRules.h"

namespace QuenchRules {

constexpr int topClass = 10;
constexpr int stone = 4088;  // A row of data_item_item.

// Positions are 1 helmet, 2 weapon, 3 jewel, 4 armour.
int bonus(int position, int cls, int attribute);  // In hundredths of a per cent.
EquipmentRules::Base quenched(EquipmentRules::Base, int position, int cls);  // Each value rounded up.

// One click of the button.
struct Click {
    int exp = 0;
    int stones = 0;
    int64_t silver = 0;
};
Click click(int cls);
int classExp(int cls);  // What fills the bar.

// The chance that a click lifts the class at once, by what the piece has after it. It grows with each quarter
// of the bar, from 1.
int quarter(int cls, int exp);
double luck(int cls, int exp);

}
