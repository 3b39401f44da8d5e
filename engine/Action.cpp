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
    case Ease::BackOut: {
        const float u = t - 1;
        return 1 + u * u * (2.70158f * u + 1.70158f);
    }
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

class Timed : public Step {
public:
    explicit Timed(Seconds length)
        : m_length(length.count())
    {
    }
    void setEase(Ease ease) { m_ease = ease; }

    void start(Node& node) override
    {
        m_passed = 0;
        begin(node);
    }
    float advance(Node& node, float seconds) override
    {
        m_passed += seconds;
        if (m_passed < m_length) {
            apply(node, m_ease == Ease::Even ? m_passed / m_length : eased(m_ease, m_passed / m_length));
            return -1;
        }
        apply(node, 1);
        return m_passed - m_length;
    }

protected:
    virtual void begin(Node&) { }
    virtual void apply(Node&, float part) = 0;

private:
    float m_length, m_passed = 0;
    Ease m_ease = Ease::Even;
};

// From where a value is when the action starts to where it shall be.
template <class Value, Value (*read)(const Node&), void (*write)(Node&, Value)> class Glide final : public Timed {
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
        m_from = read(node);
        m_way = m_relative ? m_given : m_given - m_from;
    }
    void apply(Node& node, float part) override { write(node, m_from + m_way * part); }

    Value m_given, m_from{}, m_way{};
    bool m_relative;
};

Vec2 readPlace(const Node& n) { return n.position(); }
void writePlace(Node& n, Vec2 p) { n.setPosition(p); }
Vec2 readScale(const Node& n) { return {n.scaleX(), n.scaleY()}; }
void writeScale(Node& n, Vec2 s) { n.setScale(s.x, s.y); }
float readTurn(const Node& n) { return n.rotation(); }
void writeTurn(Node& n, float r) { n.setRotation(r); }
float readOpacity(const Node& n) { return n.opacity(); }
void writeOpacity(Node& n, float o) { n.setOpacity(o); }

using Move = Glide<Vec2, readPlace, writePlace>;
using Grow = Glide<Vec2, readScale, writeScale>;
using Turn = Glide<float, readTurn, writeTurn>;
using Fade = Glide<float, readOpacity, writeOpacity>;

class Tint final : public Timed {
public:
    Tint(Color to, Seconds length)
        : Timed(length)
        , m_to(to)
    {
    }

private:
    void begin(Node& node) override { m_from = node.tint(); }
    void apply(Node& node, float part) override
    {
        const auto mix = [part](uint8_t a, uint8_t b) { return uint8_t(std::lround(a + (b - a) * part)); };
        node.setTint({mix(m_from.r, m_to.r), mix(m_from.g, m_to.g), mix(m_from.b, m_to.b), 255});
    }
    Color m_from, m_to;
};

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
        if (m_set)
            m_set(node, part);
    }
    std::function<void(Node&, float)> m_set;
};

class Instant final : public Step {
public:
    explicit Instant(std::function<void(Node&)> act)
        : m_act(std::move(act))
    {
    }
    float advance(Node& node, float seconds) override
    {
        guarded([&] { m_act(node); });
        return seconds;
    }

private:
    std::function<void(Node&)> m_act;
};

class Sequence final : public Step {
public:
    std::vector<std::unique_ptr<Step>> steps;

    void start(Node& node) override
    {
        m_at = 0;
        if (!steps.empty())
            steps[0]->start(node);
    }
    float advance(Node& node, float seconds) override
    {
        while (m_at < steps.size()) {
            seconds = steps[m_at]->advance(node, seconds);
            if (seconds < 0 || node.gone())
                return -1;
            if (++m_at < steps.size())
                steps[m_at]->start(node);
        }
        return seconds;
    }

private:
    size_t m_at = 0;
};

class Together final : public Step {
public:
    std::vector<std::unique_ptr<Step>> steps;

    void start(Node& node) override
    {
        m_left = {};
        m_done.assign(steps.size(), false);
        for (auto& step : steps)
            step->start(node);
    }
    float advance(Node& node, float seconds) override
    {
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

class Repeat final : public Step {
public:
    Repeat(std::unique_ptr<Step> step, int times)
        : m_step(std::move(step))
        , m_times(times)
    {
    }
    void start(Node& node) override
    {
        m_done = 0;
        m_step->start(node);
    }
    float advance(Node& node, float seconds) override
    {
        while (true) {
            const float left = m_step->advance(node, seconds);
            if (left < 0 || node.gone())
                return -1;
            m_done++;
            if (m_times && m_done >= m_times)
                return left;
            m_step->start(node);
            if (left >= seconds)  // Steps without a length: once a frame.
                return -1;
            seconds = left;
        }
    }

private:
    std::unique_ptr<Step> m_step;
    int m_times, m_done = 0;  // 0 times: for ever.
};

template <class List> Action joined(std::unique_ptr<Step> first, std::unique_ptr<Step> second)
{
    if (auto* list = dynamic_cast<List*>(first.get())) {
        list->steps.push_back(std::move(second));
        return Action(std::move(first));
    }
    auto list = std::make_unique<List>();
    list->steps.push_back(std::move(first));
    list->steps.push_back(std::move(second));
    return Action(std::move(list));
}

Action instant(std::function<void(Node&)> act)
{
    return Action(std::make_unique<Instant>(std::move(act)));
}

}

Action Action::then(Action next) &&
{
    return joined<Sequence>(std::move(m_step), std::move(next).release());
}

Action Action::with(Action other) &&
{
    return joined<Together>(std::move(m_step), std::move(other).release());
}

Action Action::times(int count) &&
{
    return Action(std::make_unique<Repeat>(std::move(m_step), std::max(1, count)));
}

Action Action::forever() &&
{
    return Action(std::make_unique<Repeat>(std::move(m_step), 0));
}

Action Action::ease(Ease ease) &&
{
    if (auto* timed = dynamic_cast<Timed*>(m_step.get()))
        timed->setEase(ease);
    return std::move(*this);
}

Action moveTo(Vec2 to, Seconds length) { return Action(std::make_unique<Move>(to, length)); }
Action moveBy(Vec2 way, Seconds length) { return Action(std::make_unique<Move>(way, length, true)); }
Action scaleTo(float both, Seconds length) { return scaleTo(both, both, length); }
Action scaleTo(float x, float y, Seconds length) { return Action(std::make_unique<Grow>(Vec2{x, y}, length)); }
Action rotateTo(float degrees, Seconds length) { return Action(std::make_unique<Turn>(degrees, length)); }
Action rotateBy(float degrees, Seconds length) { return Action(std::make_unique<Turn>(degrees, length, true)); }
Action fadeTo(float opacity, Seconds length) { return Action(std::make_unique<Fade>(opacity, length)); }
Action fadeIn(Seconds length) { return fadeTo(1, length); }
Action fadeOut(Seconds length) { return fadeTo(0, length); }
Action tintTo(Color color, Seconds length) { return Action(std::make_unique<Tint>(color, length)); }
Action delay(Seconds length) { return over(length, {}); }
Action over(Seconds length, std::function<void(Node&, float)> set)
{
    return Action(std::make_unique<Over>(length, std::move(set)));
}
Action call(std::function<void()> act)
{
    return instant([act = std::move(act)](Node&) { act(); });
}
Action place(Vec2 at)
{
    return instant([at](Node& node) { node.setPosition(at); });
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
