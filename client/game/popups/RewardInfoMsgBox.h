// Shows what the player has bought or exchanged, over all that he sees:
//     RewardInfoMsgBox::open(m_game, {.cellDatas = {goods}, .num = count});
#pragma once

#include "game/popups/RewardInfoCell.h"
#include "utility/ShadeLayer.h"

#include "layouts/huodong/reward_information_msg_box.h"

class RewardInfoMsgBox final : public ShadeLayer {
public:
    struct Params {
        std::vector<RewardEntry> cellDatas;
        int num = 1;  // How often each was bought.
    };
    RewardInfoMsgBox(Game&, Params);

    static void open(Game&, Params);

private:
    const std::vector<RewardEntry> m_things;
    Node& m_frame;
    HuodongRewardInformationMsgBoxLayout m_layout;
};
