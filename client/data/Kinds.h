// Everything that can be owned, by its kind and id: what it is called and how rare it is. Client and server
// ask here. Ids may come from a server: what this client doesn't know yet is grey and called by its id.
#pragma once

#include "constant/Things.h"

#include <algorithm>
#include <cstdint>
#include <string>

struct data_card_card;

namespace ResMgr {

// The one card of an id. Enemies stand in tables of their own, so ask for cards nowhere else.
const data_card_card& getCardData(int64_t id);

// What a card's list says of a class. Lists may end before it.
auto atClass(const auto& values, int cls)
{
    using Value = std::decay_t<decltype(values[0])>;
    return values.empty() ? Value() : values[std::clamp(cls, 0, int(values.size()) - 1)];
}

// The table that describes a kind of things.
enum IconKind { HERO = 1, EQUIP = 2, ITEM = 3, PET = 9 };
IconKind getResType(ITEM_TYPE);

// A hero's soul bears the hero's id and looks like him; a pet's pieces likewise.
std::string getItemNameByType(ITEM_TYPE, int64_t id);
std::string getItemDescribe(ITEM_TYPE, int64_t id);
int getItemStar(ITEM_TYPE, int64_t id, int cls = 0);  // 1 to 5, a star or a quality.

}
