// How both teams come onto the field. It belongs to this node, and each way ends, also for a side without
// cards.
#pragma once

#include "game/Battle/BattlePlayback.h"

class BattleEntrance final : public Node {
public:
    BattleEntrance(BattleField&, BattlePause);

    // The player's own team appears, in one of BattleStage's ways to arise.
    void arise(int way, std::function<void()> then);

    // Both sides come together, in one of its ways to walk. Foes who come later than the team walk in alone.
    enum class Who { Both, Own, Foes };
    void walk(int way, Who, std::function<void()> then);

private:
    void ariseOneByOne(int slot, std::function<void()> then);
    std::vector<BattleCard*> cards(Who) const;  // Asked for anew each time: the record may exchange some.
    void flash(const std::vector<BattleCard*>&);
    void fanOut(const std::vector<BattleCard*>&);
    void stride(const std::vector<BattleCard*>&, size_t stepsASound);

    BattleField& m_field;
    const BattlePause m_pause;
    size_t m_steps = 0, m_sound = 0;
};
