// The moment before a rage skill: the field goes dark, the hero steps out of his frame, the skill's name
// falls.
#pragma once

class BattleCard;
class BattleField;
struct data_battleskill_battleskill;
struct data_special_special;

void prepareRage(const data_battleskill_battleskill&);  // Its picture is read while others strike.
void showRage(BattleField&, BattleCard&, const data_battleskill_battleskill&, const data_special_special&);
