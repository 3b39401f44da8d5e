// The numbers on the main menu's icons.
#pragma once

#include "network/Message.h"

// A flag that shows an icon (1) and the number on it.
struct ShownCount {
    int shown = 0;
    int count = 0;
    void entries(auto& entry)
    {
        entry(shown);
        entry(count, 0);
    }
};

struct RedDots {
    int freeDraws = 0;
    int eliteTries = 0;
    int activityTries = 0;
    int signIn = 0;
    ShownCount openingGift;
    ShownCount levelGift;
    ShownCount rewardCentre;
    int growthRoad = 0;
    ShownCount openingCarnival;
    int starBoxes = 0;
    std::optional<int> equipment;
    std::optional<int> heroes;
    int betterEquipment = 0;  // And a free place in the line-up for which somebody waits.
    ShownCount mergeCarnival;
    std::optional<int> pets;
    int trueBodyTries = 0;
    ShownCount springCarnival;

    void entries(auto& entry)
    {
        entry(freeDraws, 0);
        entry(eliteTries, 0);
        entry(activityTries, 0);
        entry(signIn, 0);
        entry(openingGift, ShownCount());
        entry(levelGift, ShownCount());
        entry(rewardCentre, ShownCount());
        entry(growthRoad, 0);
        entry(openingCarnival, ShownCount());
        entry(starBoxes, 0);
        entry(equipment);
        entry(heroes);
        entry(betterEquipment, 0);
        entry(mergeCarnival, ShownCount());
        entry(pets);
        entry(trueBodyTries, 0);
        entry(springCarnival, ShownCount());
    }
};
