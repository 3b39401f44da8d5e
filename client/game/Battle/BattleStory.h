// What is said in a fight, and when: by the row of its stage.
#pragma once

#include "data/Table.h"
#include "game/Battle/BattlePlayback.h"
#include "game/GameConst.h"

class BattleStory {
public:
    BattleStory(FightType, int id);

    // The number is a place or an event, where the moment has one.
    std::vector<int> at(BattleMoment, int wave, int number) const;

private:
    std::vector<int> m_first;  // Before anybody is there.
    std::map<BattleMoment, Values<Hook>> m_hooks;
};
