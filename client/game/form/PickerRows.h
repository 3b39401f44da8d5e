// The rows of a picker, for each kind of things.
#pragma once

#include "game/form/Picker.h"

using Taken = std::function<void(ObjectId)>;
std::unique_ptr<PickerRow> makeHeroRow(Game&, Taken);
std::unique_ptr<PickerRow> makePetRow(Game&, Taken);
std::unique_ptr<PickerRow> makeEquipmentRow(Game&, Taken);
std::unique_ptr<PickerRow> makeBookRow(Game&, Taken);
std::unique_ptr<PickerRow> makeOrbRow(Game&, Taken);
