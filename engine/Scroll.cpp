/*
 * Moves one content node about in a clipped view, by finger, wheel or call. Touches leave a speed
 * behind and animated calls a target; glide() then switches on update(), which follows the target
 * in approach() or the speed in glideOn() until the content rests. The content is placed by put(),
 * which also tells the listeners. Offsets count from the lower left corner, but m_away counts from
 * the upper left one, so that a content that grows or shrinks keeps its top in place.
 */
#include "engine/Scroll.h"

#include "engine/Clock.h"

namespace {

constexpr float dragAfter = 8;  // Points, so that a tap on a cell's button stays a tap.
constexpr float friction = 3.2f;  // Speed falls to a twenty-fifth in a second.
constexpr float spring = 12;  // Back from beyond an end, and to a target.
constexpr float slowest = 12;  // Points a second.
constexpr float wheelStep = 90;

}

Scroll::Scroll(Size view, Way way)
    : m_content(add<Node>())
    , m_way(way)
{
    setTouchable(true);
    setHearsAll(true);
    setClipped(true);
    // Scroll's own setSize() would already put the content, still without a size, at the view's
    // upper edge, and it would stay there when it gets its size below.
    Node::setSize(view);
    m_content.setSize(view);
}

void Scroll::setSize(Size view)
{
    const Vec2 away = scrolledAway();
    Node::setSize(view);
    stay(away);
}

void Scroll::setContentSize(Size content)
{
    // Read before the size changes, as it depends on the old height. In a view of 100, a content
    // of 300 at its top has the offset -200 and nothing scrolled away; grown to 500 it goes to
    // -400 and still shows its top.
    const Vec2 away = scrolledAway();
    m_content.setSize(content);
    stay(away);
}

void Scroll::stay(Vec2 away)
{
    // During an animated movement m_away is the target and must not be replaced by the present
    // place. Otherwise it keeps the wish: with 120 scrolled away, emptied and filled again, the
    // content returns to 120 if it is long enough.
    if (!m_targeted)
        m_away = away;
    put(inside(offsetFor(away)));
}

void Scroll::setWay(Way way)
{
    m_way = way;
}

Vec2 Scroll::leastOffset() const
{
    // The height may come out positive: a content of 40 in a view of 100 gives 60 here and in
    // mostOffset(), so that it has one place only.
    return {std::min(0.f, size().width - contentSize().width), size().height - contentSize().height};
}

// A content smaller than the view stands at the top.
Vec2 Scroll::mostOffset() const
{
    return {0, std::max(0.f, size().height - contentSize().height)};
}

bool Scroll::isEmpty() const
{
    return m_way == Way::Across ? contentSize().width <= 0 : contentSize().height <= 0;
}

Vec2 Scroll::scrolledAway() const
{
    return isEmpty() ? m_away : Vec2{-offset().x, offset().y - leastOffset().y};
}

void Scroll::setScrolledAway(Vec2 away)
{
    setOffset(inside(offsetFor(away)));
    // After setOffset(), which has stored the place as limited by the present content; the full
    // wish is kept for a content that is still to come.
    m_away = away;
}

Vec2 Scroll::offsetFor(Vec2 away) const
{
    return {-away.x, leastOffset().y + away.y};
}

Vec2 Scroll::inside(Vec2 o) const
{
    const Vec2 least = leastOffset(), most = mostOffset();
    return {std::clamp(o.x, least.x, most.x), std::clamp(o.y, std::min(least.y, most.y), most.y)};
}

Vec2 Scroll::along(Vec2 way) const
{
    return {m_way == Way::Down ? 0 : way.x, m_way == Way::Across ? 0 : way.y};
}

void Scroll::put(Vec2 offset)
{
    // No news without a change, so a listener may set the same offset again without an endless
    // round.
    if (offset == this->offset())
        return;
    m_content.setPosition(offset);
    moved();
    scrolled.emit();
}

void Scroll::glide(bool on)
{
    m_gliding = on;
    // Stopping gives up the target, while starting keeps what the caller has set; m_targeted must
    // therefore be set before this is called.
    m_targeted = m_targeted && on;
    setUpdating(on);
}

void Scroll::setOffset(Vec2 offset, bool animated)
{
    m_speed = {};
    m_away = {-offset.x, offset.y - leastOffset().y};
    m_targeted = animated;
    m_byHand = false;
    glide(animated);
    if (!animated)
        put(offset);
}

void Scroll::reveal(const Rect& part, bool animated)
{
    Vec2 to = offset();
    // The range runs from the part's left edge on the view's left to its right edge on the view's
    // right. A part from 300 to 350 in a view of 200 allows -300 to -150, so an offset of 0
    // becomes -150. If the part is wider than the view, its left edge wins.
    to.x = std::clamp(to.x, -part.x, std::max(-part.x, size().width - part.right()));
    to.y = std::clamp(to.y, -part.y, std::max(-part.y, size().height - part.top()));
    setOffset(inside(to), animated);
}

Touched Scroll::touchBegan(const Touch& touch)
{
    // A touch stops the glide; it is no tap on what happened to pass by.
    const bool caught = m_gliding && m_speed.length() > slowest * 8;
    glide(false);
    m_dragging = false;
    m_speed = {};
    m_lastMove = Clock::steady();
    if (caught && touch.claimed) {
        stealTouch();
        m_dragging = true;
    }
    return Touched::Claimed;
}

void Scroll::touchMoved(const Touch& touch)
{
    if (!m_dragging) {
        const Vec2 way = touch.at - touch.began;
        const bool across = std::abs(way.x) > std::abs(way.y);
        if (way.length() < dragAfter || (m_way != Way::Both && across != (m_way == Way::Across)))
            return;
        m_dragging = true;
        stealTouch();
    }
    Vec2 way = along(touch.moved());
    const Vec2 free = offset() + way, held = inside(free);
    if (m_bounce) {  // Beyond an end the content follows at a third.
        if (free.x != held.x)
            way.x /= 3;
        if (free.y != held.y)
            way.y /= 3;
        put(offset() + way);
    } else {
        put(held);
    }
    const double now = Clock::steady();
    // At least 4 milliseconds, or two moves at one instant would give an endless speed.
    const float passed = std::max(0.004f, float(now - m_lastMove));
    m_lastMove = now;
    const float fresh = std::min(1.f, passed * 30);
    // A running mean: after 1/60 second the new speed counts half, from 1/30 second on it counts
    // alone.
    m_speed = m_speed * (1 - fresh) + way * (fresh / passed);
    movedByHand.emit();
}

void Scroll::touchEnded(const Touch&)
{
    // A finger that has rested for 80 milliseconds throws nothing.
    if (m_dragging && Clock::steady() - m_lastMove > 0.08)
        m_speed = {};
    touchCancelled();
}

void Scroll::touchCancelled()
{
    m_dragging = false;
    m_byHand = true;
    // Also without speed when the content is beyond an end, so that the spring brings it back.
    glide(m_speed.length() > slowest || offset() != inside(offset()));
}

bool Scroll::wheelTurned(Vec2, float notches)
{
    // Counts from the target of a running movement, so that two quick notches make 180 points and
    // not 90 from wherever the content is just now.
    const Vec2 from = m_targeted ? offsetFor(m_away) : offset();
    const Vec2 to = inside(
        from + (m_way == Way::Across ? Vec2{notches * wheelStep, 0} : Vec2{0, -notches * wheelStep}));
    if (to == from)
        return false;
    setOffset(to, true);
    // After setOffset(), which clears it.
    m_byHand = true;
    return true;
}

void Scroll::update(float seconds)
{
    m_targeted ? approach(seconds) : glideOn(seconds);
    if (m_byHand)
        movedByHand.emit();
}

void Scroll::approach(float seconds)
{
    const Vec2 target = inside(offsetFor(m_away)), way = target - offset();
    const bool there = way.length() < 0.5f;
    // The exponential makes the way independent of the frame rate: about 70 of 100 points are done
    // after a tenth of a second, in one step or in many.
    put(there ? target : offset() + way * (1 - std::exp(-spring * seconds)));
    if (there)
        glide(false);
}

void Scroll::glideOn(float seconds)
{
    const float pull = 1 - std::exp(-spring * seconds);
    Vec2 next = offset() + m_speed * seconds;
    m_speed = m_speed * std::exp(-friction * seconds);
    const Vec2 held = inside(next);
    if (next != held) {
        m_speed = m_speed * (1 - pull);
        next = m_bounce ? next + (held - next) * pull : held;
    }
    // Inside the ends next equals held, so the speed alone decides when to rest; beyond an end the
    // content must also have come back to within half a point.
    const bool there = (next - held).length() < 0.5f;
    put(there && m_speed.length() < slowest ? held : next);
    if (there && m_speed.length() < slowest)
        glide(false);
}
