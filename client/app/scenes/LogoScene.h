// The first scene: starts sound, store bridge and analytics, and goes on when the bridge is ready.
#pragma once

#include "engine/Stage.h"

class LogoScene : public Scene {
public:
    static constexpr auto picture = "logo/logo.png";
    LogoScene();

private:
    void poll();
    int m_polling = 0;
};
