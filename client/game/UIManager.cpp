#include "game/UIManager.h"

// Has the layer for as long as it is shown itself.
class UIManager::Host final : public Scene {
public:
    Host(Kept& kept, std::string_view name)
        : m_kept(kept)
        , m_life(kept.layer->life().watch())
    {
        setName(name);
    }

private:
    void onEnter() override
    {
        if (m_life.expired())
            return;
        if (!m_kept.away)
            m_kept.away = m_kept.layer->take();
        add(std::move(m_kept.away));
    }
    void onExit() override
    {
        if (!m_life.expired() && m_kept.layer->parent() == this)
            m_kept.away = m_kept.layer->take();
    }

    Kept& m_kept;
    std::weak_ptr<const char> m_life;
};

std::unique_ptr<Scene> UIManager::host(Kept& kept, std::string_view name)
{
    return std::make_unique<Host>(kept, name);
}

void UIManager::releaseUI()
{
    for (auto& [type, kept] : m_layers) {
        if (kept.away)
            Stage::get().bury(std::move(kept.away));
        else
            kept.layer->remove();
        kept.layer = nullptr;
    }
}
