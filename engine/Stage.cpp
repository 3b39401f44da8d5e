/*
 * Drives the program frame by frame: frame() moves time on, handles input, runs posted work,
 * advances scenes and overlay, and then applies the scene changes queued meanwhile. Removed scenes
 * wait in m_graves until the end of that turn. A touch is offered to nodes from the topmost down,
 * and its listeners are kept with a weak watch on their lives, since a handler may remove other
 * nodes. For the player, refresh() paints once Node::s_changed is set.
 */
#include "engine/Stage.h"

#include "engine/Clock.h"
#include "engine/Image.h"
#include "engine/Log.h"
#include "engine/PicturesInPassing.h"

#include <mutex>
#include <thread>

namespace {

constexpr float tapWobble = 8;  // Points that a finger may wander in a tap,
constexpr float secondTapWobble = 40;  // and between two.
constexpr double doubleClick = 0.5, hurry = 0.3;  // Between two taps.
constexpr float longestStep = 0.1f, longestWait = 1;

Stage* s_stage = nullptr;

std::mutex s_postedMutex;
std::vector<std::function<void()>> s_posted;

}

// Leaves no dangling focus behind. The derived part is gone by now, so the focusLost() that this
// brings about is the empty one of TextTarget itself.
TextTarget::~TextTarget()
{
    if (Stage::exists() && Stage::get().focused() == this)
        Stage::get().focus(nullptr);
}

Scene::Scene()
{
    if (Stage::exists())
        setSize(Stage::get().size());
}

Stage::Stage(const Screen::Options& options)
    : m_screen(options)
{
    s_stage = this;
    m_overlay = std::make_unique<Node>();
    m_overlay->setSize(size());
    m_overlay->enter();
    m_curtain = std::make_unique<Fill>(Color{0, 0, 0, 255}, size());
}

// s_stage is cleared last: a TextTarget that dies with its scene still looks up the stage to give
// back the focus. Scenes go from the top down.
Stage::~Stage()
{
    m_changes.clear();
    m_leaving.reset();
    while (!m_scenes.empty())
        m_scenes.pop_back();
    m_overlay.reset();
    m_graves.clear();
    Pictures::forgetAll();
    const std::lock_guard lock(s_postedMutex);
    s_posted.clear();
    s_stage = nullptr;
}

Stage& Stage::get()
{
    return *s_stage;
}

bool Stage::exists()
{
    return s_stage != nullptr;
}

// --- Scenes ---

void Stage::replace(std::unique_ptr<Scene> scene, Seconds fade)
{
    m_changes.push_back({Change::Replace, std::move(scene), fade});
}

void Stage::push(std::unique_ptr<Scene> scene)
{
    m_changes.push_back({Change::Push, std::move(scene)});
}

void Stage::pop()
{
    m_changes.push_back({Change::Pop, nullptr});
}

void Stage::popToRoot()
{
    m_changes.push_back({Change::PopToRoot, nullptr});
}

// Plays the waiting changes through on plain pointers, by the same rules as applyChanges(). With A
// and B on the stack, Pop and then Replace by C leave A, then C, so C is the answer. The last
// scene is never popped.
Scene* Stage::scene() const
{
    std::vector<Scene*> stack;
    for (const auto& scene : m_scenes)
        stack.push_back(scene.get());
    for (const Change& change : m_changes) {
        if (change.kind == Change::PopToRoot)
            stack.resize(std::min<size_t>(stack.size(), 1));
        if (change.kind == Change::Replace || (change.kind == Change::Pop && stack.size() > 1))
            stack.resize(stack.empty() ? 0 : stack.size() - 1);
        if (change.scene)
            stack.push_back(change.scene.get());
    }
    return stack.empty() ? nullptr : stack.back();
}

size_t Stage::depth() const
{
    size_t depth = m_scenes.size();
    for (const Change& change : m_changes) {
        if (change.kind == Change::Push || (change.kind == Change::Replace && !depth))
            depth++;
        if (change.kind == Change::Pop && depth > 1)
            depth--;
        if (change.kind == Change::PopToRoot)
            depth = std::min<size_t>(depth, 1);
    }
    return depth;
}

void Stage::applyChanges()
{
    // What a scene asks for while it comes in or goes out has its turn in the next frame.
    auto changes = std::move(m_changes);
    m_changes.clear();
    for (Change& change : changes) {
        // A change cuts short the fade before it, so the leaving scene is out and the new one has
        // had its onShown() before the stack changes again.
        endFade();
        const auto retire = [this] {
            auto old = std::move(m_scenes.back());
            m_scenes.pop_back();
            // PopToRoot also retires scenes that were covered by a Push. They had their exit()
            // then and mustn't get a second one.
            if (old->running())
                old->exit();
            old->endLives();
            m_graves.push_back(std::move(old));
        };
        switch (change.kind) {
        case Change::Replace:
            // swap() enters the scene itself and may leave onShown() to the end of the fade, so
            // the common steps below the switch are skipped.
            swap(std::move(change.scene), change.fade);
            continue;
        case Change::Push:
            if (!m_scenes.empty())
                m_scenes.back()->exit();
            m_scenes.push_back(std::move(change.scene));
            break;
        case Change::Pop:
            if (m_scenes.size() < 2)
                continue;
            retire();
            break;
        case Change::PopToRoot:
            if (m_scenes.size() < 2)
                continue;
            while (m_scenes.size() > 1)
                retire();
            break;
        }
        Scene& top = *m_scenes.back();
        top.comeToLight();
        top.enter();
        guarded([&] { top.onShown(); });
    }
    if (!changes.empty())
        Node::changed();
}

// With a fade, the old scene gets its exit() when the fade ends, though turn() no longer advances
// it. Without one, or on an empty stack, m_fadeLength is 0 and the new scene is shown at once.
// Everywhere else, m_fadeLength > 0 means that a fade is under way.
void Stage::swap(std::unique_ptr<Scene> next, Seconds fade)
{
    cancelTouch();
    if (!m_scenes.empty()) {
        m_leaving = std::move(m_scenes.back());
        m_scenes.pop_back();
    }
    m_scenes.push_back(std::move(next));
    m_faded = 0;
    m_fadeLength = m_leaving ? fade.count() : 0;
    if (m_fadeLength <= 0)
        endLeaving();  // What the old scene gives back is there for the new one.
    m_scenes.back()->comeToLight();
    m_scenes.back()->enter();
    if (m_fadeLength <= 0)
        guarded([this] { m_scenes.back()->onShown(); });
}

void Stage::endLeaving()
{
    if (!m_leaving)
        return;
    m_leaving->exit();
    m_leaving->endLives();
    m_graves.push_back(std::move(m_leaving));
}

void Stage::endFade()
{
    if (m_fadeLength <= 0)
        return;
    // Cleared first, so that a second call does nothing and onShown() comes once per fade.
    m_fadeLength = 0;
    endLeaving();
    guarded([this] { m_scenes.back()->onShown(); });
}

void Stage::bury(std::unique_ptr<Node> node)
{
    m_graves.push_back(std::move(node));
}

// --- The turn of a frame ---

void Stage::post(std::function<void()> work)
{
    const std::lock_guard lock(s_postedMutex);
    s_posted.push_back(std::move(work));
}

void Stage::runPosted()
{
    std::vector<std::function<void()>> posted;
    {
        const std::lock_guard lock(s_postedMutex);
        // Taken out under the lock but run without it: work may post more work, which would
        // otherwise wait for a mutex its own thread holds. What it posts has its turn in the next
        // frame.
        posted.swap(s_posted);
    }
    for (const auto& work : posted)
        guarded(work);
}

void Stage::turn(float seconds)
{
    // At speed 2, a frame of 0.7 s moves things by 0.2 s, while timers get the full 0.7 s. With
    // the clock held, the step isn't capped and would be 1.4 s.
    const float step = m_speed * (Clock::held() ? seconds : std::min(seconds, longestStep));
    const float wait = std::min(seconds, longestWait);
    for (size_t i = 0; i < m_scenes.size(); i++)
        m_scenes[i]->advance(step, wait);
    m_overlay->advance(step, wait);
    if (m_fadeLength > 0) {
        m_faded += seconds;
        Node::changed();
        if (m_faded >= m_fadeLength)
            endFade();
    }
    applyChanges();
    m_graves.clear();
    // A frame that took long, since it built a screen, hasn't drawn it yet.
    Pictures::settle(std::min(seconds, longestStep), m_screen.pixelsPerPoint());
}

void Stage::frame(Seconds time)
{
    if (Clock::held())
        Clock::pass(time);
    // What a long frame has built wasn't seen when the touches that wait now began.
    Node::s_time += Clock::held() ? time.count() : std::min(time.count(), longestStep);
    handleEvents();
    runPosted();
    turn(time.count());
}

int Stage::loop()
{
    double before = Clock::steady();
    while (!m_quit) {
        const double now = Clock::steady();
        frame(Seconds(float(now - before)));
        before = now;
        refresh();
        // Without a display to wait for, and at rest, sixty turns a second are enough.
        const double used = Clock::steady() - now;
        // The time used includes refresh(). A turn of 4 ms sleeps for about 12 more; one that
        // waited 16.7 ms for a display is past the 15.4 ms limit and doesn't sleep at all.
        if (used < 1 / 65.0)
            std::this_thread::sleep_for(std::chrono::duration<double>(1 / 62.0 - used));
    }
    runPosted();  // What was left for later may be the writing of settings.
    return m_code;
}

void Stage::refresh()
{
    if (!Node::s_changed || !m_screen.visible() || m_asleep)
        return;
    // Set after painting, because paint() clears the flag; this way the next refresh() paints
    // again.
    if (Pictures::inPassing([this] { paint(); }))
        Node::s_changed = true;
    m_screen.present();
}

void Stage::paint()
{
    // Cleared before drawing, so that a change reported while drawing isn't lost.
    Node::s_changed = false;
    m_screen.draw([this](Canvas& canvas) {
        const Look look{canvas.root()};
        // Runs from 0 to 1 over a fade. The curtain's opacity is 0.5 at a quarter, 1 at half and
        // 0.5 again at three quarters, so the scenes change places while all is black. The overlay
        // is painted above the curtain.
        const float part = m_fadeLength > 0 ? m_faded / m_fadeLength : 1;
        if (m_leaving && part < 0.5f)
            m_leaving->paint(canvas, look);
        else if (!m_scenes.empty())
            m_scenes.back()->paint(canvas, look);
        if (part < 1) {
            m_curtain->setOpacity(1 - std::abs(part * 2 - 1));
            m_curtain->paint(canvas, look);
        }
        m_overlay->paint(canvas, look);
    });
}

void Stage::renew()
{
    m_screen.renew();
    Pictures::renew();
    Node::changed();
}

Bitmap Stage::picture()
{
    paint();
    return m_screen.picture();
}

void Stage::handleEvents()
{
    using Kind = Screen::Event::Kind;
    const auto handle = [this](const Screen::Event& event) {
        switch (event.kind) {
        case Kind::Press:
            press(event.at);
            break;
        case Kind::Drag:
            drag(event.at);
            break;
        case Kind::Release:
            release(event.at);
            break;
        case Kind::Cancel:
            cancelTouch();
            break;
        case Kind::Wheel:
            wheel(event.at, event.notches);
            break;
        case Kind::KeyDown:
            key(event.key, event.shift);
            break;
        case Kind::Text:
            if (m_focus)
                m_focus->typed(event.text);
            break;
        case Kind::Composing:
            if (m_focus)
                m_focus->composing(event.text, event.cursor);
            break;
        case Kind::Background:
        case Kind::Foreground:
            sleep(event.kind == Kind::Background);
            break;
        case Kind::Lost:
            renew();
            break;
        case Kind::Resized:
            Node::changed();
            resized.emit();
            break;
        case Kind::Quit:
            quit();
            break;
        }
    };
    while (const auto event = m_screen.nextEvent())
        guarded([&] { handle(*event); });
}

// Phones tell of it twice, as of an app and as of its window, and forbid to draw meanwhile.
void Stage::sleep(bool asleep)
{
    if (std::exchange(m_asleep, asleep) == asleep)
        return;
    Node::changed();
    (asleep ? background : foreground).emit();
}

// --- The pointer ---

namespace {

// Collects nodes in the reverse of painting order, relying on children being sorted by z. Children
// with z of -1, 0 and 2 give 2, 0, the node itself, then -1. A node that is hidden, fully
// transparent or ruled out by mayHold() is skipped with all it contains.
template <class Wanted, class Found> void visit(Node& node, Wanted& wanted, Found& found)
{
    if (!node.visible() || node.opacity() <= 0 || !wanted.mayHold(node))
        return;
    const auto children = node.children();
    size_t i = children.size();
    for (; i > 0 && children[i - 1]->z() >= 0; i--)
        visit(*children[i - 1], wanted, found);
    if (wanted(node))
        found.push_back({&node, node.life().watch()});
    for (; i > 0; i--)
        visit(*children[i - 1], wanted, found);
}

struct UnderPointer {
    Vec2 at;
    // Children may stick out of a node that doesn't clip, so only a clipped one rules them out by
    // its own bounds.
    bool mayHold(const Node& node) const { return !node.clipped() || node.holds(at); }
    bool operator()(const Node& node) const { return node.touchable() && node.takes(at); }
};

struct Anywhere {
    bool mayHold(const Node&) const { return true; }
    bool operator()(const Node&) const { return true; }
};

bool isInside(const Node* node, const Node* of)
{
    while (node && node != of)
        node = node->parent();
    return node == of;
}

}

// Overlay before scene, and of the scenes the top one alone: covered scenes get neither touches
// nor keys.
template <class Wanted> std::vector<Stage::Listener> Stage::topmostFirst(Wanted wanted)
{
    std::vector<Listener> found;
    visit(*m_overlay, wanted, found);
    if (!m_scenes.empty())
        visit(*m_scenes.back(), wanted, found);
    return found;
}

bool Stage::hears(const Node& node) const
{
    return std::any_of(
        m_touched.begin(), m_touched.end(), [&](const Listener& l) { return l.node == &node; });
}

// A touch is meant for what was there when the finger set out. In a double click that is what its first half
// has found; who taps on in a hurry doesn't look at all.
double Stage::meant(Vec2 at) const
{
    // After a touch from 9.9 to 10.0, a press nearby at 10.2 keeps the moment the first was meant
    // for, one at 10.4 gets 9.9, and one at 10.6 stands for itself. In a quick series the first
    // moment is thus handed on from tap to tap.
    const double pause = Node::s_time - m_released;
    if (pause >= doubleClick || (at - m_touch.at).length() >= secondTapWobble)
        return Node::s_time;
    return pause < hurry ? m_meant : m_pressed;
}

// What covered the place of the last touch has gone, and what lies there now has come to light.
void Stage::missTaker()
{
    if (!m_taker.node || (!m_taker.life.expired() && m_taker.node->running() && m_taker.node->seen()))
        return;
    // This is when the loss is noticed, not when it happened. Clearing the taker keeps later calls
    // from moving it. A slow tap is meant for this same moment and counts; a hasty one is meant
    // for an earlier moment and is dropped by press().
    m_missed = Node::s_time;
    m_taker = {};
}

bool Stage::reaches(Vec2 at)
{
    missTaker();
    const double since = meant(at);
    const auto found = topmostFirst(UnderPointer{at});
    // Stricter than press(): a node that has just appeared counts against the place even when it
    // lies beneath one that would claim the touch.
    return m_fadeLength <= 0 && m_missed <= since
        && std::ranges::all_of(found, [&](const Listener& l) { return l.node->thereSince() <= since; });
}

void Stage::press(Vec2 at)
{
    constexpr double instant = 1e-6;  // No two touches are at one moment.
    cancelTouch();
    if (m_fadeLength > 0)
        return;
    Node::s_time += instant;
    missTaker();
    // Has to come before m_pressed and m_touch are overwritten, since meant() compares with the
    // touch before.
    m_meant = meant(at);
    m_pressed = Node::s_time;
    m_touching = true;
    m_touch = {.at = at, .began = at, .before = at};
    if (m_focus)
        guarded([&] { m_focus->pressed(at); });
    if (m_missed > m_meant)
        return;
    const Node* claimed = nullptr;
    for (const Listener& listener : topmostFirst(UnderPointer{at})) {
        Node& node = *listener.node;
        // Once a node has claimed the touch, the rest are passed over, except those around it that
        // hear all, as a list may around its button.
        if (listener.life.expired() || (claimed && !(node.m_hearsAll && isInside(claimed, &node))))
            continue;
        // Too new to be meant, this node swallows the touch without being told of it, and whoever
        // listened from above is cancelled.
        if (!claimed && node.thereSince() > m_meant) {
            letGo();
            claimed = &node;
            m_touch.claimed = true;
            continue;
        }
        Touched answer = Touched::No;
        guarded([&] { answer = node.touchBegan(m_touch); });
        if (answer == Touched::No)
            continue;
        // A list that is caught in its glide has stolen the touch already.
        if (!hears(node))
            m_touched.push_back(listener);
        if (answer == Touched::Claimed && !claimed) {
            claimed = &node;
            m_taker = listener;
            m_touch.claimed = true;
        }
    }
}

void Stage::moveTouch(Vec2 at)
{
    m_touch.before = m_touch.at;
    m_touch.at = at;
    // Stays set: a finger that strays 9 points and comes back no longer taps.
    m_touch.dragged = m_touch.dragged || (at - m_touch.began).length() > tapWobble;
}

// Whoever steals the touch on the way is the only one left afterwards.
void Stage::tellTouch(void (Node::*what)(const Touch&))
{
    // Copies, because a handler may steal the touch or begin another. hears() asks the current
    // list again before each call, so those cancelled on the way are left out.
    const auto listeners = m_touched;
    const Touch touch = m_touch;
    for (const Listener& listener : listeners) {
        if (hears(*listener.node) && !listener.life.expired())
            guarded([&] { (listener.node->*what)(touch); });
    }
}

void Stage::drag(Vec2 at)
{
    if (!m_touching)
        return;
    moveTouch(at);
    tellTouch(&Node::touchMoved);
}

void Stage::release(Vec2 at)
{
    if (!m_touching)
        return;
    moveTouch(at);
    // Set before the listeners are told. If it is true again afterwards, a handler has begun a new
    // touch, and m_touched belongs to that one.
    m_touching = false;
    m_released = Node::s_time;
    tellTouch(&Node::touchEnded);
    if (!m_touching)
        m_touched.clear();
}

void Stage::cancelTouch()
{
    m_touching = false;
    letGo();
}

void Stage::letGo()
{
    // Emptied before anyone is told, so a handler that cancels again finds nobody left to cancel.
    const auto listeners = std::move(m_touched);
    m_touched.clear();
    for (const Listener& listener : listeners)
        if (!listener.life.expired())
            guarded([&] { listener.node->touchCancelled(); });
}

void Stage::steal(Node& thief)
{
    const auto listeners = std::move(m_touched);
    m_touched.clear();
    // The thief is entered before the others are cancelled, so hears() already holds for it in
    // their handlers.
    m_touched.push_back({&thief, thief.life().watch()});
    for (const Listener& listener : listeners)
        if (listener.node != &thief && !listener.life.expired())
            guarded([&] { listener.node->touchCancelled(); });
}

void Stage::wheel(Vec2 at, float notches)
{
    for (const Listener& listener : topmostFirst(UnderPointer{at}))
        if (!listener.life.expired() && listener.node->wheelTurned(at, notches))
            return;
}

void Stage::key(Key key, bool shift)
{
    // The edit box comes first and gets its keys even during a fade, when all others are dropped.
    if (m_focus && m_focus->editKey(key, shift))
        return;
    if (m_fadeLength > 0)
        return;
    for (const Listener& listener : topmostFirst(Anywhere{})) {
        bool taken = !listener.life.expired();  // Also by whoever fails at it.
        if (taken)
            guarded([&] { taken = listener.node->keyPressed(key); });
        if (taken)
            return;
    }
    keyLeft.emit(key);
}

void Stage::focus(TextTarget* target)
{
    if (m_focus == target)
        return;
    TextTarget* before = m_focus;
    // Changed before focusLost(), so that the old target already sees its successor in focused().
    m_focus = target;
    if (!target)
        m_screen.stopTyping();
    if (before)
        guarded([&] { before->focusLost(); });
}
