#include "utility/LoadingLayer.h"

#include "engine/Log.h"
#include "engine/Stage.h"
#include "utility/ShadeLayer.h"

#include "layouts/public/waiting.h"

namespace LoadingLayer {

namespace {

constexpr int s_z = 1000001;
constexpr Seconds s_longest = 20s;

class Layer final : public MaskLayer {
public:
    Layer(Seconds untilSpinner, std::function<void()> timeoutFunc)
        : MaskLayer({.color = {0, 0, 0, 0}})
    {
        // Timers: the fight below may run at three times the speed.
        every(untilSpinner, [this] { m_layout.spinner.show(); });
        every(s_longest, [this, timeoutFunc = std::move(timeoutFunc)] {
            if (timeoutFunc)
                guarded(timeoutFunc);
            remove();
        });
    }

private:
    PublicWaitingLayout m_layout{*this};
};

Node* s_layer = nullptr;
std::weak_ptr<const char> s_life;

}

void start(Seconds untilSpinner, std::function<void()> timeoutFunc)
{
    hide();
    Scene* scene = Stage::get().scene();
    if (!scene)
        return;
    s_layer = &scene->add(std::make_unique<Layer>(untilSpinner, std::move(timeoutFunc)), s_z);
    s_life = s_layer->life().watch();
}

void hide()
{
    if (!s_life.expired())
        s_layer->remove();
}

}
