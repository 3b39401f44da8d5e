// What network code has to say, shown over whatever screen there is.
#pragma once

#include "network/Voice.h"

class KitVoice final : public Voice {
public:
    void tip(std::string_view key) override;
    void alert(Alert) override;
    void wait() override;
    void waitOver() override;
    void release() override;
};
