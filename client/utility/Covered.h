#pragma once

class Node;

// A question how many of something lies over the window that shows it, and speaks of the same.
enum class Cover { Everything, Windows };

bool isCovered(const Node&, Cover = Cover::Everything);  // By a popup that the node isn't part of.
