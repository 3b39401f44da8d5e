// The heroes of the favour register in their groups, and the two lists that open over it.
#pragma once

#include "network/messages/road.h"

#include <array>
#include <functional>
#include <vector>

class Game;

enum FavourGroup { HAOJIE, GAOSHO, XINXIU };
using FavourGroups = std::array<std::vector<jianghu::Favour>, 3>;

FavourGroup groupOf(int card);
FavourGroups grouped(const std::vector<jianghu::Favour>&);  // Whoever wants no presents is left out.

// The one before a hero (-1) or behind him (1), also in the next group; 0 where nobody is.
int neighbour(const FavourGroups&, int card, int step);

void chooseHero(Game&, FavourGroups, FavourGroup first, int sum, std::function<void(int card)> chosen);
void showGoals(Game&, int sum);
