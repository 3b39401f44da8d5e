/*
 * Keeps the tree of nodes and takes it through each frame. advance() goes down with the time, runs
 * actions, timers and update(), then the children, and passes over subtrees in which nothing is
 * busy; changes between busy and idle are counted upwards. paint() goes down with the place,
 * opacity and tint gathered so far. Callbacks may alter the tree in the middle of this, so slots
 * are emptied and ids set to zero first, and both are cleared out later.
 */
#include "engine/Node.h"

#include "engine/Log.h"
#include "engine/Notices.h"
#include "engine/Stage.h"

#include <numbers>

Node::Node() = default;

Node::~Node()
{
    m_life.end();
}

void Node::resized()
{
    changed();
    if (m_parent)
        m_parent->childChanged();
}

// --- The tree ---

void Node::insert(std::unique_ptr<Node> child, int z)
{
    child->m_parent = this;
    if (z)
        child->m_z = z;
    // While the list is sorted, its last child is the only one to compare with. If that slot is
    // empty there is no z, and the list counts as unsorted.
    m_unsorted
        = m_unsorted || (!m_children.empty() && (!m_children.back() || m_children.back()->m_z > child->m_z));
    Node& added = *child;
    m_children.push_back(std::move(child));
    if (added.busy())
        setBusy(1);
    if (m_running) {
        added.comeToLight();
        added.enter();
    }
    changed();
    childChanged();
}

std::unique_ptr<Node> Node::detach()
{
    auto& slots = m_parent->m_children;
    const auto slot
        = std::find_if(slots.begin(), slots.end(), [this](const auto& n) { return n.get() == this; });
    std::unique_ptr<Node> self = std::move(*slot);
    // advance() goes through the slots by index: erasing one now would move the next child into
    // its place, and that child would miss its turn.
    if (m_parent->m_walks)
        m_parent->m_holes = true;
    else
        slots.erase(slot);
    if (busy())
        m_parent->setBusy(-1);
    Node* parent = std::exchange(m_parent, nullptr);
    parent->changed();
    parent->childChanged();
    return self;
}

std::unique_ptr<Node> Node::take()
{
    if (!m_parent)
        return nullptr;
    if (m_running) {
        exit();
        // If the node is put in again at this same moment, comeToLight() sees no gap and leaves
        // m_there alone.
        m_left = s_time;
    }
    return detach();
}

void Node::remove()
{
    if (!m_parent || gone())
        return;
    if (m_running)
        exit();
    auto self = detach();
    endLives();
    // This may run inside one of the node's own callbacks, so the stage takes over the memory.
    // Without a stage, self frees the node on return.
    if (Stage::exists())
        Stage::get().bury(std::move(self));
}

void Node::removeChildren()
{
    for (Node* child : children())
        child->remove();
}

void Node::endLives()
{
    m_life.end();
    eachChild([](Node& child) { child.endLives(); });
}

std::vector<Node*> Node::children() const
{
    std::vector<Node*> all;
    eachChild([&](Node& child) { all.push_back(&child); });
    std::stable_sort(all.begin(), all.end(), [](const Node* a, const Node* b) { return a->m_z < b->m_z; });
    return all;
}

Node* Node::find(std::string_view name) const
{
    // The node's own name isn't compared. All direct children come first, then each subtree is
    // searched whole, in slot order.
    Node* found = nullptr;
    eachChild([&](Node& child) {
        if (!found && child.m_name == name)
            found = &child;
    });
    eachChild([&](Node& child) {
        if (!found)
            found = child.find(name);
    });
    return found;
}

Node* Node::child(int tag) const
{
    Node* found = nullptr;
    eachChild([&](Node& child) {
        if (!found && child.m_tag == tag)
            found = &child;
    });
    return found;
}

void Node::setZ(int z)
{
    if (m_z == z)
        return;
    m_z = z;
    if (m_parent)
        m_parent->m_unsorted = true;
    changed();
}

void Node::sortChildren()
{
    // A walk needs the slots to stay where they are, and may leave empty ones that the comparison
    // below couldn't read; tidyChildren() clears those when the walk ends.
    if (!m_unsorted || m_walks)
        return;
    std::stable_sort(
        m_children.begin(), m_children.end(), [](const auto& a, const auto& b) { return a->m_z < b->m_z; });
    m_unsorted = false;
}

void Node::tidyChildren()
{
    if (m_holes && !m_walks) {
        std::erase(m_children, nullptr);
        m_holes = false;
    }
}

void Node::enter()
{
    // Set before onEnter(), so that insert() enters a child added there at once. The loop then
    // passes over it, because it is running already.
    m_running = true;
    guarded([this] { onEnter(); });
    for (Node* child : children())
        if (child->m_parent == this && !child->m_running)
            child->enter();
}

void Node::exit()
{
    m_running = false;
    for (Node* child : children())
        if (child->m_parent == this && child->m_running)
            child->exit();
    guarded([this] { onExit(); });
}

// --- Place and looks ---

void Node::setPosition(Vec2 position)
{
    m_position = position;
    changed();
}

void Node::setAnchor(Vec2 anchor)
{
    m_anchor = anchor;
    changed();
}

void Node::setSize(Size size)
{
    m_size = size;
    resized();
}

void Node::setScale(float x, float y)
{
    // The lesser side decides: at {1, 0} a node has no area, and counts as 0.
    const auto length = [](Vec2 scale) { return std::min(std::abs(scale.x), std::abs(scale.y)); };
    seenMore(length(m_scale), length({x, y}));
    m_scale = {x, y};
    resized();
}

void Node::setRotation(float degrees)
{
    m_rotation = degrees;
    const float radians = degrees * (std::numbers::pi_v<float> / 180);
    // Kept for toParent(). At 90 degrees m_sin is 1 and the x axis turns to (0, -1), which is
    // down: positive angles go clockwise.
    m_sin = std::sin(radians), m_cos = std::cos(radians);
    changed();
}

void Node::setOpacity(float opacity)
{
    seenMore(m_opacity, opacity);
    m_opacity = opacity;
    changed();
}

void Node::setTint(Color tint)
{
    m_tint = tint;
    changed();
}

void Node::setVisible(bool visible)
{
    seenMore(float(m_visible), float(visible));
    m_visible = visible;
    resized();
}

void Node::setClipped(bool clipped)
{
    m_clipped = clipped;
    changed();
}

bool Node::seen() const
{
    return m_visible && m_opacity > 0 && !gone() && (!m_parent || m_parent->seen());
}

Transform Node::toScreen() const
{
    return m_parent ? m_parent->toScreen() * toParent() : toParent();
}

Rect Node::bounds() const
{
    return toParent().around({0, 0, m_size.width, m_size.height});
}

bool Node::holds(Vec2 screen) const
{
    return Rect{0, 0, m_size.width, m_size.height}.contains(fromScreen(screen));
}

// --- Time ---

void Node::setBusy(int difference)
{
    // A parent counts its busy children, not how much goes on in them. When m_busyChildren goes
    // from 1 to 2 the parent hears nothing; from 1 to 0 it gets -1, unless the node is busy by
    // itself.
    const bool before = busy();
    m_busyChildren += difference;
    if (m_parent && busy() != before)
        m_parent->setBusy(busy() ? 1 : -1);
}

void Node::countBusy()
{
    const bool before = busy();
    m_ownBusy = m_updating || !m_actions.empty() || !m_timers.empty();
    if (m_parent && busy() != before)
        m_parent->setBusy(busy() ? 1 : -1);
}

void Node::setUpdating(bool on)
{
    m_updating = on;
    countBusy();
}

int Node::run(Action action)
{
    auto step = std::move(action).release();
    step->start(*this);
    // Actions and timers share the ids, which start at 1; 0 is left to mark what was stopped.
    m_actions.push_back({m_nextId++, std::move(step)});
    countBusy();
    return m_actions.back().id;
}

// What is stopped may be in the middle of its work, so it is only marked here.
void Node::stop(int id)
{
    for (Running& running : m_actions)
        if (running.id == id)
            running.id = 0;
}

void Node::stopActions()
{
    for (Running& running : m_actions)
        running.id = 0;
}

int Node::every(Seconds interval, std::function<void()> call)
{
    // With an interval of 0 the catching up in runTimers() would never come to an end.
    m_timers.push_back({m_nextId++, std::max(interval.count(), 0.001f), 0, std::move(call)});
    countBusy();
    return m_timers.back().id;
}

void Node::stopTimer(int id)
{
    for (Timer& timer : m_timers)
        if (timer.id == id)
            timer.id = 0;
}

void Node::setSpeed(float speed)
{
    m_speed = speed;
}

void Node::observe(std::string_view notice, std::function<void()> call)
{
    if (call)
        Notices::observe(this, m_life, notice, [call = std::move(call)](const NoticeValue&) { call(); });
    else
        Notices::forget(this, notice);
}

void Node::runActions(float seconds)
{
    bool ended = false;
    // n is fixed beforehand, so an action started by a step has its first turn in the next frame.
    // m_actions may grow meanwhile: it is read by index, and the step itself stays put behind its
    // pointer.
    for (size_t i = 0, n = m_actions.size(); i < n && !gone(); i++) {
        // Below zero means that the step has more to do. A stopped action isn't advanced again and
        // goes on to be erased.
        if (m_actions[i].id && m_actions[i].step->advance(*this, seconds) < 0)
            continue;
        m_actions[i].id = 0;
        ended = true;
    }
    if (ended && !gone()) {
        std::erase_if(m_actions, [](const Running& running) { return !running.id; });
        countBusy();
    }
}

void Node::runTimers(float seconds)
{
    for (size_t i = 0, n = m_timers.size(); i < n && !gone(); i++) {
        m_timers[i].waited += seconds;
        // With an interval of 0.1 a frame of 0.25 makes two calls and leaves 0.05 waiting. The id
        // is read again each round, so a call that stops its own timer is the last.
        while (m_timers[i].id && m_timers[i].waited >= m_timers[i].interval && !gone()) {
            m_timers[i].waited -= m_timers[i].interval;
            // A copy, because the call may start another timer, and m_timers would then move the
            // function while it runs.
            const auto call = m_timers[i].call;
            guarded(call);
        }
    }
    if (!gone()) {
        std::erase_if(m_timers, [](const Timer& timer) { return !timer.id; });
        countBusy();
    }
}

void Node::advance(float seconds, float realSeconds)
{
    if (!busy())
        return;
    // Speeds multiply on the way down: 3 above and 2 here make 6. realSeconds is handed on as it
    // came.
    seconds *= m_speed;
    m_walks++;
    if (!m_actions.empty())
        runActions(seconds);
    if (!m_timers.empty())
        runTimers(realSeconds);
    if (m_updating && !gone())
        guarded([&] { update(seconds); });
    // Children that come in meanwhile have their first turn in the next frame.
    for (size_t i = 0, n = m_children.size(); i < n && !gone(); i++)
        if (m_children[i] && m_children[i]->busy())
            m_children[i]->advance(seconds, realSeconds);
    m_walks--;
    tidyChildren();
}

// --- Drawing ---

void Node::paint(Canvas& canvas, const Look& parent)
{
    if (!m_visible || m_opacity <= 0)
        return;
    const Look look{parent.place * toParent(), parent.opacity * m_opacity,
        m_tint.white() ? parent.tint : parent.tint.times(m_tint)};
    if (m_clipped) {
        canvas.pushClip(look.place.around({0, 0, m_size.width, m_size.height}));
        // Nothing of the subtree could show, so it is left out; the clip still has to come off
        // again.
        if (canvas.clip().empty()) {
            canvas.popClip();
            return;
        }
    }
    paintInside(canvas, look);
    if (m_clipped)
        canvas.popClip();
}

void Node::paintInside(Canvas& canvas, const Look& look)
{
    if (m_children.empty())
        return draw(canvas, look);
    // The first loop stops at the first z that isn't negative, so it needs the order: children at
    // 2, -1 and 0 are painted as -1, the node itself, 0, 2.
    sortChildren();
    size_t i = 0;
    for (; i < m_children.size() && m_children[i]->m_z < 0; i++)
        m_children[i]->paint(canvas, look);
    draw(canvas, look);
    for (; i < m_children.size(); i++)
        m_children[i]->paint(canvas, look);
}

// --- Touches ---

// A finger that comes down a moment later was meant for something else.
void Node::beginAnew()
{
    constexpr double glance = 0.15;
    m_there = s_time + glance;
}

void Node::comeToLight()
{
    constexpr double sameFrame = 0.001;
    if (s_time - m_left > sameFrame)  // Else nobody has missed it: a list has sorted its cells.
        beginAnew();
}

// How much there is of it. What pulses or springs back from a press has been there before.
void Node::seenMore(float before, float after)
{
    constexpr double nextFrame = 0.06;
    if (!m_running || before == after)
        return;
    // Growth puts m_there off only while it still lies ahead. A node fading in with m_there at
    // 10.15 that gains opacity at 10.14 has to wait until 10.20, and so on with each frame, until
    // it stops growing or passes 1.
    if (after <= 0)
        m_left = s_time;
    else if (before <= 0)
        comeToLight();
    else if (after > before && after <= 1 && s_time < m_there)
        m_there = std::max(m_there, s_time + nextFrame);
}

double Node::thereSince() const
{
    // The latest moment on the way up counts: a button that has long been in a window waits with
    // it when the window is shown again.
    return m_parent ? std::max(m_there, m_parent->thereSince()) : m_there;
}

void Node::setTouchHandler(TouchHandler handler)
{
    m_handler = std::make_shared<const TouchHandler>(std::move(handler));
    setTouchable(true);
}

// The handler may take its own place in the middle of a call.
Touched Node::touchBegan(const Touch& touch)
{
    const auto handler = m_handler;
    return handler && handler->began ? handler->began(touch) : Touched::No;
}

void Node::touchMoved(const Touch& touch)
{
    if (const auto handler = m_handler; handler && handler->moved)
        handler->moved(touch);
}

void Node::touchEnded(const Touch& touch)
{
    if (const auto handler = m_handler; handler && handler->ended)
        handler->ended(touch);
}

void Node::touchCancelled()
{
    if (const auto handler = m_handler; handler && handler->cancelled)
        handler->cancelled();
}

void Node::stealTouch()
{
    Stage::get().steal(*this);
}
