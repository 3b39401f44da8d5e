// A list of gifts that are taken one by one. What is in it, and what taking one means, each list says itself:
// SignIn.cpp, OpeningGifts.cpp, LevelGifts.cpp.
#pragma once

#include "game/Game.h"
#include "game/popups/RewardMsgBox.h"
#include "network/messages/GiftReply.h"
#include "utility/ClaimButton.h"
#include "utility/TableViewExt.h"

#include "layouts/reward/normal_reward_bg.h"

struct Gift {
    int step = 0;  // The day or level that it is for.
    std::string title;
    std::vector<RewardEntry> things;
    Claim state = Claim::Later;
};

class GiftList : public ShadeLayer {
protected:
    // Keys of guidance: for what can be taken, and for the closer.
    struct Guided {
        std::string_view take, close;
    };
    GiftList(Game&, std::string_view title, Guided = {});

    void show(std::vector<Gift>);
    void startAt(int row);
    void startAtNext();  // What can be taken, else what will be next.

    virtual void take(int row) = 0;
    template <class Take> void send(const Take& message, int row, std::function<void()> taken)
    {
        m_game.server.send(
            message, *this,
            [this, things = m_gifts.at(size_t(row)).things, taken](
                const GiftReply& reply) { answered(reply, things, taken); },
            [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;

private:
    void answered(const GiftReply&, const std::vector<RewardEntry>&, const std::function<void()>& taken);

    std::vector<Gift> m_gifts;
    RewardNormalRewardBgLayout m_layout{*this};
    TableViewExt& m_list;
};
