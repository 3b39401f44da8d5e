// Where somebody loses again and again in the campaign. Then he is stuck: he is shown all that helps, and
// grows where he wins, until he is strong enough. Client and tools count alike.
#pragma once

#include <cstdint>
#include <functional>

struct Defeats {
    int stage = 0, times = 0;  // Where he has lost last, how often in a row,
    int64_t power = 0;  // and with what power.
    int older = 0;  // Where he only wanted to grow and has lost, too: since then he does so before it.

    void lost(int where, int64_t power, int grewIn);  // 0: he wasn't led back to grow.
    bool won(int where, int furthest);  // Whether that has ended it.

    bool isStuck() const;  // Has won neither there nor a new stage since.
    bool isTooWeak(int furthest, int64_t power) const;  // Hardly stronger than when he lost there.

    // The newest stage that he wins, and fast: a boss may beat him. 0 when there is none.
    int stageToGrowIn(int furthest, const std::function<bool(int stage)>& isExhausted) const;
};
