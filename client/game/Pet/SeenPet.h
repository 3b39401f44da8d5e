// A pet as windows of this room show it: an own one, which grows there, another player's, or what a kind is
// like.
#pragma once

#include "game/owned/PetModel.h"
#include "game/owned/ThingView.h"

struct SeenPet {
    PetRecord pet;
    bool isOwn = false;
};
std::optional<SeenPet> seenPet(Game&, const ThingView&);  // Nothing when there is no such pet.

void openPetSkill(Game&, const SeenPet&, size_t place);
