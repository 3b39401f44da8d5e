// The things of a gift from which its owner takes one:
//     GiftChoice::open(m_game, gift, *this, [this](int thing) { take(thing); });
// Without a function it only shows them, and a tap tells what each is.
#pragma once

#include "utility/RewardEntry.h"
#include "utility/ShadeLayer.h"

#include "layouts/reward/reward_msg_box.h"

class Game;

class GiftChoice final : public ShadeLayer {
public:
    using Chosen = std::function<void(int thing)>;
    static void open(Game&, int gift, const Node& owner, Chosen);
    GiftChoice(Game&, int gift, Chosen = {});

private:
    void touch(int place);
    void confirm();

    Game& m_game;
    const Chosen m_chosen;
    std::vector<RewardEntry> m_things;
    std::optional<int> m_choice;  // Its place.
    Node& m_frame;
    RewardRewardMsgBoxLayout m_layout;
    class TableViewExt* m_list;
};
