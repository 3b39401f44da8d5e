/*
 * Works out points of the field from places, which are a side and a slot from 1 to 6, and from the
 * codes of presentation tables. Both effect() and move() first answer codes that need no target,
 * then return an empty list if there are no targets, and then handle the codes measured from the
 * targets. Own cards stand below and face up, foes stand above and face down, so forward() gives
 * the sign for distances along y.
 */
#include "game/Battle/BattlePoints.h"

#include <numbers>

namespace {

float forward(int side)
{
    return side == OwnSide ? 1 : -1;
}

// Where a target is seen: in its own place, or before the one for whom it steps in.
BattlePlace shownAt(const TargetResult& target)
{
    // Side 0 means that the target stands in for nobody.
    return target.standsFor.side ? target.standsFor : target.place;
}

BattlePlace inFront(BattlePlace place)
{
    // Slots 1 to 3 are the front row and 4 to 6 the back row, so 5 becomes 2.
    return {place.side, place.slot > 3 ? place.slot - 3 : place.slot};
}

BattlePlace middleOfRow(BattlePlace place)
{
    return {place.side, place.slot > 3 ? 5 : 2};
}

}

Vec2 BattlePoints::slot(BattlePlace place) const
{
    static constexpr float across[]{0.2f, 0.5f, 0.8f}, own[]{0.3f, 0.11f}, foes[]{0.66f, 0.86f};
    // An odd slot is clamped, so it can't read past the arrays. On a field of 640 x 960, own slot
    // 5 gives index 4, hence column 1 and row 1: 0.5 * 640 = 320 and 0.11 * 960 = 105.6.
    const int slot = std::clamp(place.slot, 1, 6) - 1;
    return {
        across[slot % 3] * m_screen.width, (place.side == OwnSide ? own : foes)[slot / 3] * m_screen.height};
}

Vec2 BattlePoints::stepIn(BattlePlace meant, int side) const
{
    return slot(meant) + Vec2{0, forward(side) * cardSize.height / 2};
}

// On the edge behind a side, or beyond it.
Vec2 BattlePoints::edge(float x, int side, float beyond) const
{
    return {x, side == FoeSide ? m_screen.height + beyond : -beyond};
}

Vec2 BattlePoints::half(int side) const
{
    return {m_screen.width / 2, m_screen.height * (side == FoeSide ? 0.75f : 0.25f)};
}

std::vector<Vec2> BattlePoints::effect(int code, const Card& actor, const Targets& targets) const
{
    const Vec2 ahead{0, 0.9f * cardSize.height};
    const int side = targets.empty() ? OwnSide : targets[0].place.side;
    switch (code) {
    case 1:
        return {actor.at};
    case 2:
        return {actor.at + ahead * forward(actor.side)};
    case 4:
        return {half(side)};
    case 5:
        return {middle()};
    case 6:
        return {half(actor.side)};
    case 7:
        return {edge(m_screen.width / 2, side)};
    case 8:
        return {edge(m_screen.width / 2, actor.side)};
    case 9:
        return {edge(actor.at.x, actor.side)};
    default:
        break;
    }
    if (targets.empty())
        return {};
    const BattlePlace first = shownAt(targets[0]);
    switch (code) {
    case 3: {
        std::vector<Vec2> all;
        for (const TargetResult& target : targets) {
            const BattlePlace place = shownAt(target);
            // Whoever steps in stands half a card, 90 points, before the other's place, and the
            // effect has to follow.
            all.push_back(target.standsFor.side ? stepIn(place, place.side) : slot(place));
        }
        return all;
    }
    case 10:
        return {edge(slot(first).x, first.side)};
    case 11:
        return {slot(inFront(first)) + ahead * forward(first.side)};
    case 12:
        return {slot(middleOfRow(first))};
    default:
        return {};
    }
}

std::vector<Vec2> BattlePoints::move(int code, const Card& moved, const Targets& targets) const
{
    const Vec2 card{0, cardSize.height}, aside{0.9f * cardSize.width, 0};
    switch (code) {
    case 1:
        return {moved.at};
    case 4:
        return {middle()};
    case 9:
        return {moved.at - aside};
    case 10:
        return {moved.at + aside};
    case 11:
        return {moved.at - card * (0.9f * forward(moved.side))};
    case 14:
        // A card height beyond the edge, so that a card centred there is out of sight.
        return {edge(m_screen.width / 2, targets.empty() ? OwnSide : targets[0].place.side, cardSize.height)};
    default:
        break;
    }
    if (targets.empty())
        return {};
    const BattlePlace first = shownAt(targets[0]);
    const auto before = [&](BattlePlace place) { return slot(place) + card * forward(first.side); };
    switch (code) {
    case 2:
        // Measured by the mover's side: a foe's slot at y 633.6 gives 453.6 for an own card.
        // before() goes by the target's side, which differs when both are on the same one.
        return {slot(first) - card * forward(moved.side)};
    case 3: {
        std::vector<Vec2> all;
        for (const TargetResult& target : targets)
            all.push_back(slot(shownAt(target)));
        return all;
    }
    case 5:
        return {before(inFront(first))};
    case 6:
        return {before({first.side, 2})};
    case 7:
        return {before({first.side, targets.back().place.slot})};
    case 8:
        return {before(middleOfRow(first))};
    case 13:
        return {edge(slot(first).x, first.side, cardSize.height)};
    default:
        return {};  // 12 names the latest effect, which no table asks for.
    }
}

float angleTo(Vec2 from, Vec2 to)
{
    // Up gives 90 - 90 = 0, right 90 - 0 = 90, down 90 + 90 = 180.
    return 90 - std::atan2(to.y - from.y, to.x - from.x) * 180 / std::numbers::pi_v<float>;
}
