// The player's pets: those that follow a hero first, then those with an active fate, and the rest by
// aptitude, class and level.
#pragma once

#include "game/owned/Store.h"

class PetModel final : public Store<getPetList> {
public:
    explicit PetModel(Game&);
    static double getCellValue(const PetRecord&);

    std::vector<ObjectId> getSellAbleTable() const;
};
