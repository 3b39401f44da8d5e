// A thing with its count and what it is, in a row as lists of bought things show it. A tap on its icon opens
// its information.
#pragma once

#include "utility/RewardEntry.h"

#include "layouts/huodong/reward_information_item.h"

class Game;

class RewardInfoCell : public Node {
public:
    explicit RewardInfoCell(Game&);

    void refresh(const RewardEntry&);

private:
    RewardEntry m_entry;
    HuodongRewardInformationItemLayout m_layout{*this};
};
