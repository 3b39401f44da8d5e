// Arrows at the ends of a list, seen as long as there is more that way.
#pragma once

class Node;
class Scroll;

void showArrows(Scroll&, Node& up, Node& down);
