// What opens over a carnival.
#pragma once

#include "constant/Activities.h"
#include "rules/CarnivalRules.h"
#include "utility/RewardEntry.h"

#include <functional>

class Game;
class Node;

// What a task gives; the best of it shines.
std::vector<RewardEntry> carnivalThings(const CarnivalRules::Task&);

// One of a task's gifts, counted from 1. The owner hears nothing when he is gone.
void chooseGift(
    KUANGHUAN_TYPE, const CarnivalRules::Task&, const Node& owner, std::function<void(int option)>);

void previewCarnival(Game&, KUANGHUAN_TYPE);
