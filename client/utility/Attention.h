// How icons ask for attention.
#pragma once

class Node;

void wobble(Node& icon, bool on);  // Every few seconds, in a shower of sparks. The icon stands on its middle.
void glow(Node& light, bool on);
