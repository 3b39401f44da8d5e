// Arrows at the ends of a list, seen as long as there is more that way. A row has them at its left and right.
#pragma once

class Node;
class Scroll;

void showArrows(Scroll&, Node& back, Node& on);
