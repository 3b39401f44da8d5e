// The player's orbs of true qi: worn ones first, then by quality and level.
#pragma once

#include "game/owned/Store.h"

class SpiritModel final : public Store<spirit::list> {
public:
    explicit SpiritModel(Game&);

    int currConvertExp = 0;  // Changed into orbs, a thousand for each.

private:
    void take(const Reply&) override;
    void add(const std::vector<SpiritRecord>& orbs);
};
