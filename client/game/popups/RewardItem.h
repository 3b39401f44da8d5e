// A thing with its name below, as lists of rewards show it. A tap on it opens its information.
#pragma once

#include "utility/IconSprite.h"
#include "utility/RewardEntry.h"

#include <span>

class Game;

class RewardItem : public IconSprite {
public:
    static constexpr Size cellSize{95, 130};

    RewardItem(Game&, const RewardEntry&);

    void refresh(const RewardEntry&);

private:
    RewardEntry m_entry;
};

// Up to five of them in a row, as large as their place has room for:
//     RewardItemGroup& m_rewards = m_layout.rewards.add<RewardItemGroup>(m_game, m_layout.rewards.size());
//     m_rewards.refresh(rewardEntries(day.item));
class RewardItemGroup : public Node {
public:
    static constexpr int most = 5;

    RewardItemGroup(Game&, Size);
    RewardItemGroup(Game&, std::span<const RewardEntry>);

    void refresh(std::span<const RewardEntry>);
    const std::vector<RewardItem*>& items() const { return m_items; }

private:
    Game& m_game;
    std::vector<RewardItem*> m_items;
};
