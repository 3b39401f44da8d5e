// All that the recipes of the limited-time exchange can give, over all that the player sees.
#pragma once

#include "network/messages/exch.h"

class Game;

void openRecipePreview(Game&, const RecipeGifts&);
