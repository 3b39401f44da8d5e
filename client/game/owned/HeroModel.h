// The player's heroes. One who stands in the line-up has more to show there: FormationModel.
#pragma once

#include "game/owned/Store.h"

class HeroModel final : public Store<getHeroList> {
public:
    explicit HeroModel(Game&);

    // Decides the order of all lists of heroes: the player's own first, then those in the line-up, those with
    // active fates, and the rest by aptitude, class and level. Who is chosen for a place is sorted without
    // fates.
    static double getCellValue(const HeroRecord&, bool showRelation);

    static bool maySell(const HeroRecord&);
    static bool isFood(const HeroRecord&);  // Whether another may be taught by him, and take all he has.

private:
    // One who stands in the line-up changes its strength, too.
    template <class Change> void raise(ObjectId, Change);
};
