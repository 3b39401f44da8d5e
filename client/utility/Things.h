// What things look like and in which colours they are written, by their kind and id. What they are called
// stands a floor lower, in data/Kinds.h.
#pragma once

#include "data/Kinds.h"
#include "engine/Geometry.h"

#include <optional>
#include <string>
#include <string_view>

namespace ResMgr {

// Names have the colour of their star. On paper they are dark, on dark grounds and pictures light.
enum class Ground { Paper, Dark };
Color getNameColor(int star, Ground = Ground::Paper);
Color getItemNameColorByType(ITEM_TYPE, int64_t id, Ground = Ground::Paper);
Color getItemNameColor(int64_t item, Ground = Ground::Paper);
Color getHeroNameColor(int64_t card, int cls = 0, Ground = Ground::Paper);
std::string_view getItemNameColorHex(int64_t item);  // For marked-up text on paper.
std::string_view getHeroNameColorHex(int64_t card, int cls = 0);

// Pictures: an icon of 110 x 110 without its frame, and the large one of information and shows.
std::string getIconImage(ITEM_TYPE, int64_t id, int cls = 0);
std::string getLargeImage(ITEM_TYPE, int64_t id, int cls = 0);
std::string getMidImage(int64_t card, int cls = 0);  // What stands on a fighter's card.
std::string getJobImage(int job);  // The badge of a card's job.
std::string getMoneyImage(int64_t item);  // Before a price: gold 1, silver 2 and what else is paid with.

// An attribute as every screen writes it: "攻击", and 35, 12%, 12.5% or 12.50%. Percentages are kept in
// hundredths.
std::string getNatureName(int64_t nature);
std::string getNatureValue(int64_t nature, double value, int decimals = 0);
std::string percent(double hundredths, int decimals = 0);  // What is beyond the decimals is cut.

std::string getBagTypeDes(BAG_TYPE);  // The bag's name.

}
