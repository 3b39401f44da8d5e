// The player's equipment: worn pieces first, then by grade, strengthening and kind.
#pragma once

#include "game/owned/Store.h"

class EquipModel final : public Store<getEquipList> {
public:
    explicit EquipModel(Game&);
    static double getCellValue(const EquipRecord&);
    bool isFull() const { return !all().empty() && int(all().size()) >= room().slots; }

private:
    template <class Change> void raise(ObjectId, Change);
};
