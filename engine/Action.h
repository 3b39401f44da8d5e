// What a node does over time, readable as a sentence:
//     panel.run(scaleTo(1.1f, 100ms).then(scaleTo(1, 50ms)).then(call([this] { ready(); })));
#pragma once

#include "engine/Geometry.h"

#include <chrono>
#include <functional>
#include <memory>
#include <string>

class Node;

using Seconds = std::chrono::duration<float>;
using namespace std::chrono_literals;

enum class Ease { Even, In, Out, InOut, BackOut, BounceOut, Sine };
float eased(Ease, float part);

class [[nodiscard]] Action {
public:
    // One thing in progress. start() may come again when it is repeated.
    class Step {
    public:
        virtual ~Step() = default;
        virtual void start(Node&) { }
        // Takes the seconds that have passed and returns those left over at its end, or a negative number to
        // go on.
        virtual float advance(Node&, float seconds) = 0;
    };

    explicit Action(std::unique_ptr<Step> step)
        : m_step(std::move(step))
    {
    }

    Action then(Action) &&;
    Action with(Action) &&;  // Both at once; done when the longer one is.
    Action times(int) &&;
    Action forever() &&;
    Action ease(Ease) &&;  // For a single movement.

    std::unique_ptr<Step> release() && { return std::move(m_step); }

private:
    std::unique_ptr<Step> m_step;
};

Action moveTo(Vec2, Seconds);
Action moveBy(Vec2, Seconds);
Action scaleTo(float, Seconds);
Action scaleTo(float x, float y, Seconds);
Action rotateTo(float degrees, Seconds);
Action rotateBy(float degrees, Seconds);
Action fadeTo(float opacity, Seconds);
Action fadeIn(Seconds);
Action fadeOut(Seconds);
Action delay(Seconds);
Action call(std::function<void()>);
Action show();
Action hide();
Action removeSelf();
// Sets something from 0 to 1 over a time, for what has no action of its own.
Action over(Seconds, std::function<void(Node&, float)>);
