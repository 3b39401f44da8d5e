// How icons ask for attention.
#pragma once

class Node;
struct RewardEntry;

void wobble(Node& icon, bool on);  // Every few seconds, in a shower of sparks. The icon stands on its middle.
void glow(Node& light, bool on);

// This way he gets on: a ring of light around a button, and an arrow where a ring alone would be one of
// several. A lesson that points elsewhere puts it out.
enum class Sign { Ring, Arrow };
void pointAt(Node& button, bool on, Sign = Sign::Ring);

bool isChoice(const RewardEntry&);  // A box from which one thing can be chosen: it wobbles.
