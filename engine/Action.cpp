/*
 * Plays changes to a node over time. An action holds a tree of steps: timed changes and instant
 * calls are the leaves, Sequence and Together join them. A step is started before it is advanced;
 * advance takes the seconds gone by and gives -1 while the step still runs, else the time left
 * over, which a sequence hands to its next step, so that long frames lose nothing. The functions
 * at the end build the leaves, and Action's methods extend or wrap the step they are called on.
 */
#include "engine/Action.h"

#include "engine/Log.h"
#include "engine/Node.h"

#include <numbers>

float eased(Ease ease, float t)
{
    switch (ease) {
    case Ease::Even:
        return t;
    case Ease::In:
        return t * t;
    case Ease::Out:
        return t * (2 - t);
    case Ease::InOut:
        return t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);
    // Runs past the end and comes back: 0 at t = 0, about 1.09 at t = 0.5, and 1 at t = 1.
    case Ease::BackOut: {
        const float u = t - 1;
        return 1 + u * u * (2.70158f * u + 1.70158f);
    }
    // Parabolas that meet at 1: after the first rise the value dips to 0.75, 0.9375 and 0.984375
    // before it rests at 1.
    case Ease::BounceOut: {
        const auto hop = [](float u, float top) { return 7.5625f * u * u + top; };
        if (t < 1 / 2.75f)
            return hop(t, 0);
        if (t < 2 / 2.75f)
            return hop(t - 1.5f / 2.75f, 0.75f);
        if (t < 2.5f / 2.75f)
            return hop(t - 2.25f / 2.75f, 0.9375f);
        return hop(t - 2.625f / 2.75f, 0.984375f);
    }
    case Ease::Sine:
        return 0.5f - 0.5f * std::cos(t * std::numbers::pi_v<float>);
    }
    return t;
}

namespace {

class Timed : public Action::Step {
public:
    explicit Timed(Seconds length)
        : m_length(length.count())
    {
    }
    void setEase(Ease ease) { m_ease = ease; }
    // For ever without a sequence around it, which costs half as much. Not for what has no length.
    bool repeat() { return m_endless = m_length > 0; }

    void start(Node& node) override
    {
        m_passed = 0;
        begin(node);
    }
    float advance(Node& node, float seconds) override
    {
        m_passed += seconds;
        if (m_passed >= m_length)
            return finish(node);
        apply(node, part());
        return -1;
    }

protected:
    virtual void begin(Node&) { }
    virtual void apply(Node&, float part) = 0;

private:
    float part() const
    {
        return m_ease == Ease::Even ? m_passed / m_length : eased(m_ease, m_passed / m_length);
    }
    float finish(Node& node)
    {
        // Lands on the end value exactly, however far the frame went past it.
        apply(node, 1);
        // A frame may hold several rounds: with a length of 0.5 and 1.2 passed, 0.7 and then 0.2
        // remain, and the last part is 0.4. Rounds are played out one by one, since a relative
        // change adds to where the one before ended.
        while (m_endless && !node.gone()) {
            m_passed -= m_length;
            begin(node);
            apply(node, m_passed < m_length ? part() : 1);
            if (m_passed < m_length)
                return -1;
        }
        return m_passed - m_length;
    }

    float m_length, m_passed = 0;
    Ease m_ease = Ease::Even;
    bool m_endless = false;
};

// From where a value is when the action starts to where it shall be.
template <class Value, Value (*read)(const Node&), void (*write)(Node&, Value)>
class Glide final : public Timed {
public:
    Glide(Value to, Seconds length, bool relative = false)
        : Timed(length)
        , m_given(to)
        , m_relative(relative)
    {
    }

private:
    void begin(Node& node) override
    {
        // Read when the step starts, not when the action is built, so a change begins where the
        // step before it left the node. On a repeat, an absolute change is at its goal already and
        // stands still, while a relative one goes on.
        m_from = read(node);
        m_way = m_relative ? m_given : m_given - m_from;
    }
    void apply(Node& node, float part) override { write(node, m_from + m_way * part); }

    Value m_given, m_from{}, m_way{};
    bool m_relative;
};

Vec2 readPlace(const Node& n)
{
    return n.position();
}
void writePlace(Node& n, Vec2 p)
{
    n.setPosition(p);
}
Vec2 readScale(const Node& n)
{
    return {n.scaleX(), n.scaleY()};
}
void writeScale(Node& n, Vec2 s)
{
    n.setScale(s.x, s.y);
}
float readTurn(const Node& n)
{
    return n.rotation();
}
void writeTurn(Node& n, float r)
{
    n.setRotation(r);
}
float readOpacity(const Node& n)
{
    return n.opacity();
}
void writeOpacity(Node& n, float o)
{
    n.setOpacity(o);
}

using Move = Glide<Vec2, readPlace, writePlace>;
using Grow = Glide<Vec2, readScale, writeScale>;
using Turn = Glide<float, readTurn, writeTurn>;
using Fade = Glide<float, readOpacity, writeOpacity>;

class Over final : public Timed {
public:
    Over(Seconds length, std::function<void(Node&, float)> set)
        : Timed(length)
        , m_set(std::move(set))
    {
    }

private:
    void apply(Node& node, float part) override
    {
        guarded([&] { m_set(node, part); });
    }
    std::function<void(Node&, float)> m_set;
};

class Instant final : public Action::Step {
public:
    explicit Instant(std::function<void(Node&)> act)
        : m_act(std::move(act))
    {
    }
    float advance(Node& node, float seconds) override
    {
        guarded([&] { m_act(node); });
        // Takes no time, so the whole of it is left for the next step.
        return seconds;
    }

private:
    std::function<void(Node&)> m_act;
};

// Steps one after the other, once or over and over.
class Sequence final : public Action::Step {
public:
    void add(std::unique_ptr<Action::Step> step) { m_steps.push_back(std::move(step)); }
    void repeat(int rounds) { m_rounds = rounds; }  // 0: for ever.
    bool repeated() const { return m_rounds != 1; }

    void start(Node& node) override
    {
        m_at = 0, m_round = 0;
        // Needs at least one step; sequenceOf adds one to each sequence it makes.
        m_steps[0]->start(node);
    }
    float advance(Node& node, float seconds) override
    {
        const float left = m_steps[m_at]->advance(node, seconds);
        return left < 0 ? left : goOn(node, seconds, left);
    }

private:
    float goOn(Node& node, float seconds, float left)
    {
        while (left >= 0 && !node.gone()) {
            const bool over = ++m_at == m_steps.size();
            // With 0 rounds the count isn't touched and the sequence goes on. After the last round
            // m_at is past the end, so start must come before another advance.
            if (over && m_rounds && ++m_round == m_rounds)
                return left;
            m_at = over ? 0 : m_at;
            m_steps[m_at]->start(node);
            if (over && left >= seconds)  // Steps without a length: once a frame.
                return -1;
            // The next round is measured by the time it gets itself. A repeated delay of 0.1 with
            // a call behind it, in a frame of 0.25, leaves 0.15 and then 0.05: both rounds used
            // time, so both are played in this frame.
            if (over)
                seconds = left;
            left = m_steps[m_at]->advance(node, left);
        }
        return -1;
    }

    std::vector<std::unique_ptr<Action::Step>> m_steps;
    size_t m_at = 0;
    int m_rounds = 1, m_round = 0;
};

class Together final : public Action::Step {
public:
    std::vector<std::unique_ptr<Action::Step>> steps;

    void start(Node& node) override
    {
        m_left = {};
        // Cleared here so that the same steps can run again within a repeated sequence.
        m_done.assign(steps.size(), false);
        for (auto& step : steps)
            step->start(node);
    }
    float advance(Node& node, float seconds) override
    {
        // The last step to end decides: steps of 0.2 and 0.5 in a frame of 0.6 leave 0.4 and 0.1,
        // and 0.1 is handed on.
        float left = seconds;
        bool all = true;
        for (size_t i = 0; i < steps.size(); i++) {
            if (m_done[i])
                continue;
            const float over = steps[i]->advance(node, seconds);
            if (node.gone())
                return -1;
            m_done[i] = over >= 0;
            all = all && m_done[i];
            if (over >= 0)
                left = std::min(left, over);
        }
        return all ? left : -1;
    }

private:
    std::vector<bool> m_done;
    float m_left = 0;
};

// The step itself when it is a sequence of which more can be said, else in a new one.
Sequence& sequenceOf(std::unique_ptr<Action::Step>& step)
{
    auto* known = dynamic_cast<Sequence*>(step.get());
    // A repeated sequence gets a new one around it, so that a.then(b).times(2).then(c) plays a b a
    // b c, instead of c in both rounds.
    if (known && !known->repeated())
        return *known;
    auto made = std::make_unique<Sequence>();
    made->add(std::move(step));
    known = made.get();
    step = std::move(made);
    return *known;
}

Action instant(std::function<void(Node&)> act)
{
    return Action(std::make_unique<Instant>(std::move(act)));
}

}

Action Action::then(Action next) &&
{
    sequenceOf(m_step).add(std::move(next).release());
    return std::move(*this);
}

Action Action::with(Action other) &&
{
    // A group that is there already takes the other in. After then, the step is a sequence, and
    // the other runs beside the whole of it.
    auto* known = dynamic_cast<Together*>(m_step.get());
    if (!known) {
        auto made = std::make_unique<Together>();
        made->steps.push_back(std::move(m_step));
        known = made.get();
        m_step = std::move(made);
    }
    known->steps.push_back(std::move(other).release());
    return std::move(*this);
}

Action Action::times(int count) &&
{
    // 0 would mean for ever here, so counts below 1 play once.
    sequenceOf(m_step).repeat(std::max(1, count));
    return std::move(*this);
}

Action Action::forever() &&
{
    // A lone timed step repeats by itself. One without a length would loop there without end, so
    // it goes into a sequence, which plays it once a frame.
    auto* timed = dynamic_cast<Timed*>(m_step.get());
    if (!timed || !timed->repeat())
        sequenceOf(m_step).repeat(0);
    return std::move(*this);
}

Action Action::ease(Ease ease) &&
{
    // Reaches just a timed step that stands alone: on a sequence or a group it changes nothing, so
    // ease belongs before then and with.
    if (auto* timed = dynamic_cast<Timed*>(m_step.get()))
        timed->setEase(ease);
    return std::move(*this);
}

Action moveTo(Vec2 to, Seconds length)
{
    return Action(std::make_unique<Move>(to, length));
}
Action moveBy(Vec2 way, Seconds length)
{
    return Action(std::make_unique<Move>(way, length, true));
}
Action scaleTo(float both, Seconds length)
{
    return scaleTo(both, both, length);
}
Action scaleTo(float x, float y, Seconds length)
{
    return Action(std::make_unique<Grow>(Vec2{x, y}, length));
}
Action rotateTo(float degrees, Seconds length)
{
    return Action(std::make_unique<Turn>(degrees, length));
}
Action rotateBy(float degrees, Seconds length)
{
    return Action(std::make_unique<Turn>(degrees, length, true));
}
Action fadeTo(float opacity, Seconds length)
{
    return Action(std::make_unique<Fade>(opacity, length));
}
// Starts from the opacity that the node has, so a node already at 1 shows no change.
Action fadeIn(Seconds length)
{
    return fadeTo(1, length);
}
Action fadeOut(Seconds length)
{
    return fadeTo(0, length);
}
Action delay(Seconds length)
{
    // Sets nothing, but hands on the time past its length as other timed steps do.
    return over(length, [](Node&, float) {});
}
// The function is first called by advance, not at the start, and gets exactly 1 at the end.
Action over(Seconds length, std::function<void(Node&, float)> set)
{
    return Action(std::make_unique<Over>(length, std::move(set)));
}
Action call(std::function<void()> act)
{
    return instant([act = std::move(act)](Node&) { act(); });
}
Action show()
{
    return instant([](Node& node) { node.show(); });
}
Action hide()
{
    return instant([](Node& node) { node.hide(); });
}
Action removeSelf()
{
    return instant([](Node& node) { node.remove(); });
}
