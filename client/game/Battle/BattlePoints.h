// Where cards stand, and where the codes of the presentation tables point. Points of the field, y up.
#pragma once

#include "engine/Geometry.h"
#include "network/messages/BattleRecord.h"

enum BattleSide { OwnSide = 1, FoeSide = 2 };

inline constexpr Size cardSize{160, 180};

class BattlePoints {
public:
    explicit BattlePoints(Size screen)
        : m_screen(screen)
    {
    }

    struct Card {
        int side;
        Vec2 at;  // Now, not where it belongs.
    };
    using Targets = std::vector<TargetResult>;

    Vec2 slot(BattlePlace) const;
    Vec2 middle() const { return {m_screen.width / 2, m_screen.height / 2}; }
    Vec2 stepIn(
        BattlePlace meant, int side) const;  // Where a card of that side stands that takes another's blow.

    // One point, or one for each target. Empty for a code that has none.
    std::vector<Vec2> effect(int code, const Card& actor, const Targets&) const;
    std::vector<Vec2> move(int code, const Card& moved, const Targets&) const;

private:
    Vec2 edge(float x, int side, float beyond = 0) const;
    Vec2 half(int side) const;

    Size m_screen;
};

float angleTo(Vec2 from, Vec2 to);  // By which something that is drawn upwards turns, clockwise.
