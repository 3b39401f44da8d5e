/*
 * Acts out a player: finds nodes by what they show, aims at their middles and lets stage time pass
 * meanwhile. Every search is one walk over what can be seen, the overlay before the scene. A tap
 * first lets pending work end and then waits until the spot can be reached. Stage time moves on
 * only through turn(), which under a held clock lets awaited answers in first. The steps of a
 * script end in the same methods.
 */
#include "engine/Visitor.h"

#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Halved.h"
#include "engine/Http.h"
#include "engine/Patience.h"
#include "engine/Pictures.h"
#include "engine/TextKeys.h"

#include <thread>

// Every node whose middle a player can see, topmost first.
template <class Visit> static void walk(Node& node, Rect seen, Visit& visit)
{
    // What is hidden or almost transparent takes its children with it.
    if (!node.visible() || node.opacity() <= 0.05f)
        return;
    const Rect own = node.screenBounds();
    // Clipping adds up on the way down: a child counts only where all clipping nodes above it
    // leave it visible.
    if (node.clipped())
        seen = seen.cut(own);
    const auto children = node.children();
    // Later children lie on top, and all of them above their parent, so the parent is visited
    // last.
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        walk(**child, seen, visit);
    if (seen.contains(own.middle()))
        visit(node);
}

// Only the first hit is kept. The walk still goes to its end, but asks no further node whether it
// fits.
template <class Fits> Node* Visitor::search(Fits fits) const
{
    Node* found = nullptr;
    auto visit = [&](Node& node) {
        if (!found && fits(node))
            found = &node;
    };
    const Rect all{0, 0, m_stage.size().width, m_stage.size().height};
    walk(m_stage.overlay(), all, visit);
    if (Node* scene = m_stage.scene())
        walk(*scene, all, visit);
    return found;
}

static std::string overLines(std::string text)  // Where one ends, a reader goes on.
{
    std::erase(text, '\n');
    return text;
}

// A node that shows just this text wins over one that merely contains it, even if that one lies
// higher. So "OK" finds its button and not a sentence with "OK" in it.
Node* Visitor::find(std::string_view text) const
{
    const std::string wanted = overLines(TextKeys::read(text));
    Node* whole
        = search([&](const Node& node) { return !wanted.empty() && overLines(node.readable()) == wanted; });
    return whole ? whole : search([&](const Node& node) {
        return overLines(node.readable()).find(wanted) != std::string::npos;
    });
}

std::vector<std::string> Visitor::reads() const
{
    std::vector<std::string> all;
    // Answers no each time, so that the search passes every node. Only repeats in a row are
    // dropped.
    search([&](const Node& node) {
        if (const std::string text = node.readable(); !text.empty() && (all.empty() || all.back() != text))
            all.push_back(text);
        return false;
    });
    return all;
}

// Frames of no length let results in while real time goes by. Awaited answers are waited for
// without limit, other work for 10 s at most, and not at all while answers are held back.
static void letWaitingEnd(Stage& stage)
{
    const auto end = std::chrono::steady_clock::now() + 10s;
    while (Patience::waits && Patience::waits()
        && (Http::isAwaited() || (!Http::heldBack && std::chrono::steady_clock::now() < end))) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        stage.frame(0s);
    }
}

// What he reaches for.
static void letAppear(Visitor& visitor, Stage& stage, Vec2 at)
{
    // At most 40 times 50 ms, 2 s of stage time. After that the touch goes ahead anyway.
    for (int i = 0; i < 40 && !stage.reaches(at); i++)
        visitor.pass(50ms, 50ms);
}

void Visitor::tap(Vec2 at)
{
    letWaitingEnd(m_stage);
    letAppear(*this, m_stage, at);
    m_stage.press(at);
    pass(50ms);
    m_stage.release(at);
    pass(50ms);
    // What the tap set off is done before the caller looks.
    letWaitingEnd(m_stage);
}

bool Visitor::tap(std::string_view text)
{
    letWaitingEnd(m_stage);
    const Node* node = find(text);
    if (node)
        tap(node->screenBounds().middle());
    // Tells only whether it was found. The tap may have removed the node, so the pointer must not
    // be followed any more.
    return node;
}

bool Visitor::tapNamed(std::string_view name)
{
    letWaitingEnd(m_stage);
    const Node* node = search([&](const Node& n) { return n.name() == name; });
    if (node)
        tap(node->screenBounds().middle());
    return node;
}

void Visitor::drag(Vec2 from, Vec2 way, Seconds time)
{
    letAppear(*this, m_stage, from);
    m_stage.press(from);
    // 200 ms make 12 steps. The last one has the share 12/12 and lands where the finger lets go.
    const int steps = std::max(2, int(time / 16ms));
    for (int i = 1; i <= steps; i++) {
        pass(16ms);
        m_stage.drag(from + way * (float(i) / float(steps)));
    }
    m_stage.release(from + way);
}

void Visitor::type(std::string_view text)
{
    if (m_stage.focused())
        m_stage.focused()->typed(text);
    pass(50ms);
}

void Visitor::pass(Seconds time, Seconds frame)
{
    // The last frame takes the rest: 50 ms are 16, 16, 16 and 2.
    for (Seconds left = time; left.count() > 0; left -= frame)
        turn(std::min(left, frame));
}

void Visitor::turn(Seconds time)
{
    const auto end = std::chrono::steady_clock::now() + 60s;  // None takes as long.
    // A turn of no time doesn't wait.
    while (Clock::held() && time.count() > 0 && Http::isAwaited() && std::chrono::steady_clock::now() < end) {
        std::this_thread::sleep_for(200us);
        m_stage.frame(0s);
    }
    m_stage.frame(time);
}

// Answers of a server take real time, also where the clock is held.
static void letAnswersCome(Visitor& visitor)
{
    visitor.pass(20ms);
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
}

bool Visitor::waitFor(std::string_view text, Seconds longest)
{
    // Gives up only when both are over: the stage time and four times as much real time. For 15 s
    // that is a minute.
    const auto end = std::chrono::steady_clock::now() + longest * 4;  // A busy machine answers late.
    for (Seconds passed{}; !sees(text); passed += 20ms) {
        if (passed >= longest && std::chrono::steady_clock::now() > end)
            return false;
        letAnswersCome(*this);
    }
    pass(500ms);  // He reads it.
    return true;
}

static std::vector<float> numbers(const char* text)
{
    std::vector<float> all;
    // Any one character may part two numbers. Where none begins, a 0 is added and reading ends, so
    // a word gives one number.
    for (char* end = nullptr; *text; text = *end ? end + 1 : end) {
        all.push_back(std::strtof(text, &end));
        if (end == text)
            break;
    }
    return all;
}

// False for an unknown step or a wrong count of numbers. For touch and drag, true says only that
// it was carried out.
bool Visitor::take(const std::string& step, const std::string& value)
{
    const auto n = numbers(value.c_str());
    if (step == "tap")
        return tap(value) || tapNamed(value);
    if (step == "touch" && n.size() == 2)
        return tap({n[0], n[1]}), true;
    if (step == "drag" && n.size() == 4)
        return drag({n[0], n[1]}, {n[2], n[3]}), true;
    if (step == "type")
        return type(value), true;
    if (step == "until")
        return waitFor(value, 15s);
    if (step == "wait" && n.size() == 1) {
        for (Seconds left(n[0]); left.count() > 0; left -= 20ms)
            letAnswersCome(*this);
        return true;
    }
    if (step == "picture") {
        // Software takes a texture's nearest pixel. Tools draw twice as large, so that halved edges are
        // smooth.
        const Bitmap seen = m_stage.picture();
        const bool large = m_stage.screen().pixelsPerPoint() >= 2;
        return Files::writeFile(value, Pictures::encodePng(large ? halved(seen) : seen));
    }
    return false;
}
