#include "utility/Motion.h"

void popUp(Node& window)
{
    window.setScale(0.9f);
    window.run(scaleTo(1, 150ms).ease(Ease::Out));
}

void fadeUp(Node& node)
{
    node.setOpacity(0);
    node.run(fadeIn(200ms));
}

void breathe(Node& figure)
{
    figure.run(scaleTo(1, 1.01f, 2s).ease(Ease::InOut).then(scaleTo(1, 1, 2s).ease(Ease::InOut)).forever());
}
