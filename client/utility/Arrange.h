// Places nodes in a row, from where they are. All of these stay, whether a screen calls them or not.
#pragma once

#include "engine/Row.h"

#include <memory>
#include <vector>

void alignNodesOneByOne(const Node* first, Node* second, float gap = 0);
void alignNodesOneByAll(const std::vector<Node*>&, float gap = 0);
void alignNodesOneByAllRightX(const std::vector<Node*>&, float gap = 0);  // The last one stays.
void alignNodesOneByAllCenterX(const Node* container, const std::vector<Node*>&, float gap = 0);
void alignNodesOneByOneCenterX(const Node* container, Node* left, Node* right);
void arrangeTTFByPosX(const std::vector<Node*>&);
void arrangeTTF(const std::vector<Node*>&);
void copyNodePos(Node& to, const Node& from);
void setNodeSize(Node&, float width, float height = 0);  // By scale; 0 leaves a side as it is.
void setExpectSize(Node&, Size);  // One scale that covers the box.

// The nodes in one row, on a common middle line; it grows with them.
std::unique_ptr<Row> getArrangedNode(std::vector<std::unique_ptr<Node>>);
