// The campaign's map: which stage opens another, and what lies in the star boxes of a field.
#pragma once

#include "network/messages/Reward.h"

struct data_field_field;

namespace CampaignRules {

constexpr int firstStage = 110101;

int fieldOf(int stage);
int worldOf(int stage);
int after(int stage);  // The one that opens when it is won first; 0 behind the last.
int before(int stage);  // The one that opens it; 0 before the first.
bool isBoss(int stage);

struct StarBox {
    int stars = 0;  // That open it.
    std::vector<RewardTriple> things;
};
std::vector<StarBox> boxes(const data_field_field&);  // Up to three.

}
