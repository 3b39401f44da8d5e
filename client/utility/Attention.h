// How icons ask for attention.
#pragma once

class Node;
struct RewardEntry;

void wobble(Node& icon, bool on);  // Every few seconds, in a shower of sparks. The icon stands on its middle.
void glow(Node& light, bool on);

// Here he gets on: a ring of light around a button. One that leads elsewhere is for who has nothing to do
// here: it is out while another is seen. All are while a lesson points somewhere.
enum class Goal { Here, Elsewhere };
void pointAt(Node& button, bool on, Goal = Goal::Here);

void yieldToLessons(Node& sign);  // Any other sign is out meanwhile, too.

bool isChoice(const RewardEntry&);  // A box from which one thing can be chosen: it wobbles.
