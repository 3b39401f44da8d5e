// A reward that waits in the reward centre: for what, since when, and what it is.
#pragma once

#include "network/messages/gift.h"
#include "utility/ClaimButton.h"

#include "layouts/reward/reward_center_item.h"

class Game;

class RewardCenterCell final : public Node {
public:
    using Record = rewardCenter::Waiting::Record;
    RewardCenterCell(Game&, std::function<void(int record)> take);

    void refresh(const Record&, bool isTaken);

private:
    Game& m_game;
    int m_id = 0;
    RewardRewardCenterItemLayout m_layout{*this};
};
