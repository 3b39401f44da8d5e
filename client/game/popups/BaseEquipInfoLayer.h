// A piece of equipment, a book or an orb as it is before anybody has strengthened it.
#pragma once

#include "game/popups/InfoWindow.h"

class BaseEquipInfoLayer final : public InfoWindow {
public:
    explicit BaseEquipInfoLayer(int id, ItemInformation::Counter = {});
};
