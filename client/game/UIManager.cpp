/*
 * Passes a kept layer from one short-lived scene to the next: a host takes it in on entering and
 * puts it back into the shared Kept on leaving, so the layer outlives the scenes that show it.
 */
#include "game/UIManager.h"

// Has the layer for as long as it is shown itself.
class UIManager::Host final : public Scene {
public:
    Host(std::shared_ptr<Kept> kept, std::string_view name)
        : m_kept(std::move(kept))
    {
        setName(name);
    }

private:
    void onEnter() override
    {
        // A layer that isn't away still hangs in another parent and is taken straight from there.
        if (m_kept->layer)
            add(m_kept->away ? std::move(m_kept->away) : m_kept->layer->take());
    }
    void onExit() override
    {
        // By now another host may have taken the layer; then it isn't this one's to put away.
        if (m_kept->layer && m_kept->layer->parent() == this)
            m_kept->away = m_kept->layer->take();
    }

    const std::shared_ptr<Kept> m_kept;
};

std::unique_ptr<Scene> UIManager::host(std::shared_ptr<Kept> kept, std::string_view name)
{
    return std::make_unique<Host>(std::move(kept), name);
}

void UIManager::releaseUI()
{
    // Hosts may still share a Kept, so its layer is set to null and they then do nothing.
    for (auto& [type, kept] : std::exchange(m_layers, {})) {
        Node* layer = std::exchange(kept->layer, nullptr);
        if (kept->away)
            Stage::get().bury(std::move(kept->away));
        else
            layer->remove();
    }
}
