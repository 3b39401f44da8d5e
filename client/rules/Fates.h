// Fates: companions in the line-up, a weapon or a book that suits a hero.
#pragma once

#include "rules/LineUp.h"

// Rows of data_jiban_jiban that hold for him. He needn't stand in the line-up: then they tell what he would
// find there.
std::vector<int> activeFates(const LineUp&, const LineUp::Place&);
