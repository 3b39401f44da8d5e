// Shows what network code has to say: tips over the running scene, alerts above everything.
#pragma once

#include "network/Voice.h"

class KitVoice final : public Voice {
public:
    ~KitVoice() override;
    void tip(std::string_view key) override;
    void alert(Alert) override;
    void wait() override;
    void waitOver() override;
    bool waits() const override;
    void release() override;  // A request that still runs keeps its mask.
};
