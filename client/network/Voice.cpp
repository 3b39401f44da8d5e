/*
 * Keeps a stack of living voices, so that words go to the latest and fall back to the one before
 * when it dies.
 */
#include "network/Voice.h"

#include "engine/Log.h"
#include "engine/Patience.h"

namespace {

std::vector<Voice*> s_voices;  // The latest is the last.

class Silent final : public Voice {
    void tip(std::string_view key) override { logLine(key); }
    void alert(Alert alert) override { logLine(alert.title + " " + alert.message); }
};

}

Voice::Voice()
{
    s_voices.push_back(this);
    Patience::waits = [] { return get().waits(); };
}

Voice::~Voice()
{
    std::erase(s_voices, this);
}

Voice& Voice::get()
{
    // Silent's own constructor puts it into s_voices, so back() is valid below.
    if (s_voices.empty())
        static Silent silent;
    return *s_voices.back();
}
