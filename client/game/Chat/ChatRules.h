// What may be said. Words that nobody may read become stars; who uses a phrase that the operators watch for
// is reported to them, and nobody hears him.
#pragma once

#include <string>
#include <string_view>

class Node;
struct Player;

bool holdsWatchedPhrase(std::string_view text);
void reportSpeaker(const Player&, const Node& owner);
