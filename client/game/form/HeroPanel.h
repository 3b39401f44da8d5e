// A hero of a line-up between what he wears.
#pragma once

#include "game/form/WornPlace.h"
#include "utility/Swipe.h"

#include "layouts/formation/formation_hero.h"

struct LineupHeroEntry;

class HeroPanel final : public Node {
public:
    // The places are shared out to the left and the right of him.
    HeroPanel(Size, int places, std::function<void(int place)> placeTapped, Swipe);

    void guideHere();  // New players are shown what to tap.
    void guideToOrb();
    // Nobody: who shall come here?
    void show(const LineupHeroEntry*, const std::vector<Worn>&, bool waitsForSoul);

private:
    std::vector<WornPlace*> m_places;
    FormationFormationHeroLayout m_layout;
};
