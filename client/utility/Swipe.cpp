/*
 * Moves the figure sideways with the finger from the rest position noted here, and on release
 * taps, turns or slides back. The handlers hold the figure by reference, so it must live as long
 * as they may be called.
 */
#include "utility/Swipe.h"

#include "engine/Stage.h"

void addSwipe(Node& area, Node& figure, Swipe swipe)
{
    const Vec2 rest = figure.position();
    const auto slideBack = [&figure, rest] { figure.run(moveTo(rest, 200ms)); };
    area.setTouchHandler({
        .began = [&figure](const Touch&) { return figure.acting() ? Touched::No : Touched::Claimed; },
        .moved =
            [&figure, rest, isHeld = swipe.isHeld](const Touch& touch) {
                if (touch.dragged && !isHeld())
                    figure.setPosition(rest.x + touch.at.x - touch.began.x, rest.y);
            },
        .ended =
            [&figure, rest, slideBack, swipe = std::move(swipe)](const Touch& touch) {
                if (!touch.dragged)
                    return swipe.tapped();
                const float width = Stage::get().size().width, travel = touch.at.x - touch.began.x;
                const int way = travel > 0 ? -1 : 1;
                const float least = swipe.least > 0 ? swipe.least : width / 3;
                // After a turn the figure jumps to the side the finger came from and slides in as
                // the neighbour: pushed left on a screen 600 wide, it starts at rest.x + 600.
                if (std::abs(travel) >= least && swipe.turn(way))
                    figure.setPosition(rest.x + float(way) * width, rest.y);
                slideBack();
            },
        .cancelled = slideBack,
    });
}
