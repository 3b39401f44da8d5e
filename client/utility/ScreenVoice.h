// Shows what network code has to say: tips over the running scene, alerts above everything.
#pragma once

#include "network/Voice.h"

class ScreenVoice final : public Voice {
public:
    void tip(std::string_view key) override;
    void alert(Alert) override;
};
