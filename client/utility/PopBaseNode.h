// A node that tells when it leaves the scene, for whatever reason.
#pragma once

#include "engine/Node.h"

class PopBaseNode : public Node {
public:
    void setClosedListener(std::function<void()> listener) { m_closed = std::move(listener); }

protected:
    void onExit() override
    {
        if (const auto closed = std::exchange(m_closed, {}))
            closed();
    }

private:
    std::function<void()> m_closed;
};
