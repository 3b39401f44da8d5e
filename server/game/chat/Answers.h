// Made-up players answer whoever turns to them: within a minute when they are in the game, else when they
// come next.
#pragma once

#include "server/World.h"

enum class Answer {
    Friendship,  // He is accepted.
    Words,  // To a friend.
    ToAll,
    ToGuild,
};
void expectAnswer(Role& player, Role& other, Answer);
void expectAnswer(Role& player, Answer);  // Of somebody who is there, if anybody is.
void hearAnswers(Role& player);  // Those that are due by now.

void breakSilence(World&);  // Where nobody has said anything yet, some do.
