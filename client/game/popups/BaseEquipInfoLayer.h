// A piece of equipment or a book as it is before anybody has strengthened it.
#pragma once

#include "game/popups/InfoWindow.h"

struct data_item_item;

class BaseEquipInfoLayer final : public InfoWindow {
public:
    explicit BaseEquipInfoLayer(const data_item_item&, ItemInformation::Counter = {});
};
