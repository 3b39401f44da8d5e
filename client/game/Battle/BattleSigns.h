// What rises over a card for a moment: numbers, words of a blow, signs of what has changed.
#pragma once

#include "engine/Node.h"

#include <string>
#include <string_view>

class BattleCard;

namespace BattleSigns {

enum class Number { Damage, Critical, Heal };

// Over the middle of a card. What several blows take from it stands one above the other, and their words
// above that.
void number(Node& field, Number, int64_t value, Vec2 card, int blows = 1);
void total(Node& field, int64_t damage);  // Of a skill, at the side of the field.

enum class Word { Dodge, Critical, Block };
void word(Node& field, Word, Vec2 card, int blows);

void clear(Node& field, Rect place);  // At once, of numbers and words, for what is read there now.
void clearCard(Node& card);  // Of its signs.

// On a card, counted from its middle. Up means gained, down lost.
void sign(BattleCard& card, std::string_view picture, bool isUp = true);
void rage(BattleCard& card, bool isUp);  // Below the number of the blow that brought it,
void endRage(Node& card);  // until the card calls its own skill there.
// An attribute that a talent changes: its picture, its amount, or both. Tells when it has been read; an
// attribute that shows neither isn't read at all, and the answer is false.
bool change(BattleCard& card, int attribute, int64_t amount, std::function<void()> read);
void talent(Node& card, int talent);

}
