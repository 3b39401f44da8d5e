// What a simple thing is: its picture, its name and what is told about it.
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/reward/item_information.h"

struct RewardEntry;

class ItemBox final : public ShadeLayer {
public:
    explicit ItemBox(const RewardEntry&);

private:
    Node& m_frame;
    RewardItemInformationLayout m_layout;
};
