// How icons ask for attention.
#pragma once

class Node;
struct RewardEntry;

void wobble(Node& icon, bool on);  // Every few seconds, in a shower of sparks. The icon stands on its middle.
void glow(Node& light, bool on);
bool isChoice(const RewardEntry&);  // A box from which one thing can be chosen: it wobbles.
