// Pets, for all who show one, and what their owner does with them. What has become of one stands in PetModel
// and FormationModel when the window has closed.
#pragma once

#include "game/owned/ThingView.h"

class Game;

void openPetInfo(Game&, int pet, std::function<void()> closed = {});  // What its kind is like.
void openPet(Game&, const ThingView&, std::function<void()> closed = {});
void openPetSkill(Game&, const ThingView&, int place, std::function<void()> closed = {});  // From 0.
void openPetEnhance(Game&, ObjectId pet, std::function<void()> closed = {});
void openPetAdvance(Game&, ObjectId pet, std::function<void()> closed = {});
