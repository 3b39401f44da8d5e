/*
 * Places and scales nodes that already exist. Three helpers think in edges: wide() and leftOf()
 * read a node's width and left edge with scale and anchor counted in, and putLeft() turns a wanted
 * edge back into a position, leaving y alone. The align functions build on them, while the TTF
 * ones add bare positions and unscaled widths.
 */
#include "utility/Arrange.h"

static float wide(const Node& n)
{
    return n.size().width * n.scaleX();
}
static float leftOf(const Node& n)
{
    return n.position().x - wide(n) * n.anchor().x;
}
static void putLeft(Node& n, float left)
{
    n.setPosition(left + wide(n) * n.anchor().x, n.position().y);
}

void alignNodesOneByOne(const Node* first, Node* second, float gap)
{
    if (first && second)
        putLeft(*second, leftOf(*first) + wide(*first) + gap);
}

void alignNodesOneByAll(const std::vector<Node*>& nodes, float gap)
{
    for (size_t i = 1; i < nodes.size(); i++)
        alignNodesOneByOne(nodes[i - 1], nodes[i], gap);
}

void alignNodesOneByAllRightX(const std::vector<Node*>& nodes, float gap)
{
    // Goes from right to left, since a node is set against its right neighbour, which must be in
    // place by then. With three nodes i is 2, then 1; with one or none nothing moves.
    for (size_t i = nodes.size(); i-- > 1;)
        putLeft(*nodes[i - 1], leftOf(*nodes[i]) - gap - wide(*nodes[i - 1]));
}

void alignNodesOneByAllCenterX(const Node* container, const std::vector<Node*>& nodes, float gap)
{
    if (!container || nodes.size() < 2)
        return;
    float total = 0;
    for (const Node* node : nodes)
        total += wide(*node);
    putLeft(*nodes[0], (container->size().width - total) / 2);
    alignNodesOneByAll(nodes, gap);
}

void alignNodesOneByOneCenterX(const Node* container, Node* left, Node* right)
{
    if (!container || !left || !right)
        return;
    const float both = left->size().width + right->size().width;
    left->setPosition(
        container->size().width / 2 - both / 2 + left->anchor().x * left->size().width, left->position().y);
    alignNodesOneByOne(left, right);
}

void arrangeTTFByPosX(const std::vector<Node*>& nodes)
{
    // Scale and anchor aren't counted, so the nodes touch if they are unscaled and anchored at
    // their left edge.
    for (size_t i = 1; i < nodes.size(); i++)
        nodes[i]->setPosition(
            nodes[i - 1]->position().x + nodes[i - 1]->size().width, nodes[i]->position().y);
}

void arrangeTTF(const std::vector<Node*>& nodes)
{
    arrangeTTFByPosX(nodes);
    // The first node gives the height for all; their x comes from the pass before.
    for (size_t i = 1; i < nodes.size(); i++)
        nodes[i]->setPosition(nodes[i]->position().x, nodes[0]->position().y);
}

void copyNodePos(Node& to, const Node& from)
{
    // A position is that of the anchor, so one without the other would put the node elsewhere.
    to.setAnchor(from.anchor());
    to.setPosition(from.position());
}

void setNodeSize(Node& node, float width, float height)
{
    // The divisor is the unscaled size, so a repeated call gives the same scale: 200 for a node
    // 100 wide is 2. A side that is asked for mustn't be 0 in the node itself.
    node.setScale(width > 0 ? width / node.size().width : node.scaleX(),
        height > 0 ? height / node.size().height : node.scaleY());
}

void setExpectSize(Node& node, Size box)
{
    // The larger ratio wins: a 100 by 100 node for a box of 200 by 100 gets 2, and stands out over
    // the box in height.
    node.setScale(std::max(box.width / node.size().width, box.height / node.size().height));
}

std::unique_ptr<Row> getArrangedNode(std::vector<std::unique_ptr<Node>> nodes)
{
    // Across, with 8 between the nodes. The row takes them over.
    auto row = std::make_unique<Row>(false, 8);
    for (auto& node : nodes)
        row->add(std::move(node));
    return row;
}
