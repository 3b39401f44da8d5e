// Something to tap in a list: it darkens under the finger, and a drag is no tap.
#pragma once

#include "engine/Node.h"

class CScrollCell : public Node {
public:
    explicit CScrollCell(std::unique_ptr<Node> content);

    void setTouchListener(std::function<void(CScrollCell&)> listener) { m_listener = std::move(listener); }
    void setEnable(bool);  // Off: dark, and deaf to taps.
    void setTouchEnabled(bool on) { m_enabled = on; }  // Deaf alone.
    bool isEnabled() const { return m_enabled; }

    void setDel() { m_deleted = true; }  // For CScrollLayer::removeFromBorder.
    bool isDel() const { return m_deleted; }

    Touched touchBegan(const Touch&) override;
    void touchEnded(const Touch&) override;
    void touchCancelled() override;

private:
    Node& m_content;
    std::function<void(CScrollCell&)> m_listener;
    bool m_enabled = true, m_deleted = false;
};
