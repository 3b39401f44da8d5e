// Shows developers whether an update's sounds, figures and pictures are in use.
#pragma once

#include "utility/ShadeLayer.h"

#include "layouts/public/testupdate.h"

class TestUpgradeLayer final : public ShadeLayer {
public:
    TestUpgradeLayer();

private:
    Node& m_frame;
    PublicTestupdateLayout m_layout;
};
