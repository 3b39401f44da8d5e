// Shows what the player has got, over all that he sees:
//     RewardMsgBox::open(m_game, reply.rewards);
//     RewardMsgBox::open(m_game,
//         {.title = "@huodejl", .cellDatas = rewardEntries(reply.rewards), .confirmFunc = [this] { ... }});
#pragma once

#include "game/popups/RewardItem.h"
#include "utility/ShadeLayer.h"

#include "layouts/reward/reward_msg_box.h"

class RewardMsgBox final : public ShadeLayer {
public:
    struct Params {
        std::string title = "@GetRewards";
        std::vector<RewardEntry> cellDatas;
        std::function<void()> confirmFunc = {};
    };
    RewardMsgBox(Game&, Params);

    static void open(Game&, Params);  // Where there is nothing to show, it's confirmed already.
    static void burst(Game&, Params);  // Out of a light that gathers first; a touch hurries it.
    template <class Things> static void open(Game& game, const Things& things)
    {
        open(game, Params{.cellDatas = rewardEntries(things)});
    }

    void close() override;

private:
    std::span<const RewardEntry> row(int index) const;
    void fillList(Game&);

    Params m_params;
    const int m_rows;
    Node& m_frame;
    RewardRewardMsgBoxLayout m_layout;
};
