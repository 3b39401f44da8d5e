// The pet of a hero of a line-up between its skills, or what a pet would do for him.
#pragma once

#include "game/form/WornPlace.h"
#include "utility/Swipe.h"

#include "layouts/formation/formation_pet.h"

struct LineupHeroEntry;
struct WornPet;

class PetPanel final : public Node {
public:
    PetPanel(Size, std::function<void(int skill)> skillTapped, Swipe);  // Skills count from 0.

    void guideHere();
    void show(const LineupHeroEntry&, const WornPet*, bool isOwn);

private:
    void showPet(const WornPet&);
    void showWish(const LineupHeroEntry&);

    std::vector<WornPlace*> m_skills;
    FormationFormationPetLayout m_layout;
};
