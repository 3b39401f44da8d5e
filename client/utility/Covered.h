#pragma once

class Node;

bool isCovered(const Node&);  // By a popup that the node isn't part of.
