// What rises over a card for a moment: numbers, words of a blow, signs of what has changed.
#pragma once

#include "engine/Node.h"

#include <string>
#include <string_view>

namespace BattleSigns {

enum class Number { Damage, Critical, Heal };

// Over a point of the field. Several for one blow stand scattered.
void number(Node& field, Number, int64_t value, Vec2 at, bool isScattered = false);
void total(Node& field, int64_t damage);  // Of a skill, at the side of the field.

enum class Word { Dodge, Critical, Block };
void word(Node& field, Word, Vec2 at, int blows);

// On a card, counted from its middle. Up means gained, down lost.
void sign(Node& card, std::string_view picture, bool isUp = true);
void rage(Node& card, bool isUp);  // Below the number of the blow that brought it,
void endRage(Node& card);  // until the card calls its own skill there.
// An attribute that a talent changes: its picture, its amount, or both. Tells when it has been read; an
// attribute that shows neither isn't read at all, and the answer is false.
bool change(Node& card, int attribute, int64_t amount, std::function<void()> read);
void talent(Node& card, int talent);

}
