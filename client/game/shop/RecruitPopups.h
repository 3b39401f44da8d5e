// What opens from the page of recruitment.
#pragma once

#include "network/messages/shop.h"

#include <functional>

class Game;
class Node;

// One great draw or ten.
void openRecruitChoice(
    Game&, bool oneIsFree, int untilSure, const Node& owner, std::function<void(int count)> chosen);

void openHeroPreview(Game&);  // Whom each kind of draw can bring.
