/*
 * Starts shared movements on nodes and returns at once, leaving them to run on as the nodes' own
 * actions.
 */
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

void promise(Node& node)
{
    node.run(fadeTo(0.35f, 1s).ease(Ease::InOut).then(fadeTo(1, 1s).ease(Ease::InOut)).forever());
}

void showOneByOne(Node& popup, const std::vector<Node*>& nodes)
{
    constexpr Seconds pause = 50ms, growing = 120ms;
    // Three nodes start after 100, 150 and 200ms, and wait ends at 250. The curtain goes then,
    // while the last node grows on until 320.
    Seconds wait = 100ms;
    for (Node* node : nodes) {
        node->setScale(0.6f);
        node->setOpacity(0);
        node->run(delay(wait).then(fadeIn(growing / 2)));
        node->run(delay(wait).then(scaleTo(1, growing).ease(Ease::BackOut)));
        wait += pause;
    }
    Node& curtain = popup.add<Node>();
    curtain.setSize(popup.size());
    curtain.after(wait, [&curtain] { curtain.remove(); });
    std::vector<std::function<void()>> hurry;
    // A node may be gone before the touch comes, so each call is tied to the life of its node.
    for (Node* node : nodes)
        hurry.push_back(node->life().bind([node] {
            node->stopActions();
            node->setScale(1);
            node->setOpacity(1);
        }));
    curtain.setTouchHandler({.began = [&curtain, hurry = std::move(hurry)](const Touch&) {
        for (const auto& finish : hurry)
            finish();
        // This has to come last: the handler and its hurry list belong to the curtain.
        curtain.remove();
        return Touched::Claimed;
    }});
}
