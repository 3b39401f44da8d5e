/*
 * Animates a button by changing only how it is painted. A tap runs prepare, then a chain of poses,
 * and the listener as the last link of that chain. take() moves m_pose step by step, paintInside()
 * turns it into a transform and an opacity, and answer() keeps a single chain running at a time.
 * CommonButton uses the same poses for holding and letting go, but hands its listener straight to
 * the tap.
 */
#include "utility/NormalButton.h"

NormalButton::NormalButton(Params params)
    : Button(params.image)
{
    // Longer than the longest movement, the 380ms of TYPE_BUBBLE, so a second tap can't cut off
    // the first one's listener.
    setInterval(400ms);
    onTap([this, params = std::move(params)] {
        if (params.prepare)
            params.prepare();
        answer(movement(params.btnType).then(call(params.listener)));
    });
}

Action NormalButton::movement(Type type)
{
    switch (type) {
    case TYPE_BUBBLE:
        return take({.wider = 20, .higher = -24, .lower = 12}, 80ms)
            .then(take({}, 90ms))
            .then(take({.wider = 10, .higher = -12, .lower = 6}, 100ms))
            .then(take({}, 110ms));
    case TYPE_DARKER:
        return take({.wider = 8, .higher = 8}, 80ms)
            .then(take({.wider = -8, .higher = -8, .seen = 0.4f}, 100ms))
            .then(take({}, 80ms));
    case TYPE_NORMAL:
        break;
    }
    return take({.wider = -10, .higher = -10, .seen = 0.6f}, 110ms)
        .then(take({}, 50ms))
        .then(take({.wider = 5, .higher = 5}, 50ms))
        .then(take({}, 80ms));
}

Action NormalButton::take(Pose to, Seconds length)
{
    return over(length, [this, to, begun = std::optional<Pose>()](Node&, float part) mutable {
        // The start is read at the first step, not when the chain is built, so a pose follows on
        // from wherever the picture is by then, even after an interruption.
        const Pose& from = begun ? *begun : begun.emplace(m_pose);
        m_pose = {std::lerp(from.wider, to.wider, part), std::lerp(from.higher, to.higher, part),
            std::lerp(from.lower, to.lower, part), std::lerp(from.seen, to.seen, part)};
        changed();
    });
}

void NormalButton::answer(Action action)
{
    // Stopping the old chain also drops a listener still waiting at its end.
    stop(m_answer);
    m_answer = run(std::move(action));
}

// Whoever leaves in the middle of a press comes back as he was, and has forgotten it.
void NormalButton::onExit()
{
    stop(m_answer);
    m_pose = {};
}

void NormalButton::paintInside(Canvas& canvas, const ::Look& look)
{
    // Scaling is about the middle: 20 wider on a width of 100 gives x = 1.2 and a shift of -10.
    // For 24 less height the shift is +12, which a lower of 12 cancels, so a squashed picture
    // keeps its foot in place.
    const float x = 1 + m_pose.wider / size().width, y = 1 + m_pose.higher / size().height;
    ::Look posed = look;
    posed.place = look.place
        * Transform{x, 0, 0, y, size().width * (1 - x) / 2, size().height * (1 - y) / 2 - m_pose.lower};
    posed.opacity *= m_pose.seen;
    Button::paintInside(canvas, posed);
}

CommonButton::CommonButton(std::string_view img, std::function<void()> listener)
    : NormalButton({.image = std::string(img)})
{
    onTap(std::move(listener));
}

Touched CommonButton::touchBegan(const Touch& touch)
{
    // A disabled button doesn't shrink, and m_held remembers that, so it doesn't spring back
    // either.
    m_held = enabled();
    if (m_held)
        answer(take({.wider = -20, .higher = -20, .seen = 0.8f}, 110ms));
    return Button::touchBegan(touch);
}

void CommonButton::touchCancelled()
{
    Button::touchCancelled();
    if (std::exchange(m_held, false))
        answer(take({.wider = 6, .higher = 6}, 100ms).then(take({}, 50ms)));
}
