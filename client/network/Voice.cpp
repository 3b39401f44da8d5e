#include "network/Voice.h"

#include "engine/Log.h"

namespace {

Voice* s_speaking = nullptr;

class Silent final : public Voice {
    void tip(std::string_view key) override { logLine(key); }
    void alert(Alert alert) override { logLine(alert.title + " " + alert.message); }
};

}

Voice::Voice()
    : m_before(s_speaking)
{
    s_speaking = this;
}

Voice::~Voice()
{
    if (s_speaking == this)
        s_speaking = m_before;
}

Voice& Voice::get()
{
    if (!s_speaking)
        static Silent silent;
    return *s_speaking;
}
