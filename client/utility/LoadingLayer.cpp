/*
 * Keeps one layer over the scene while something is awaited. start() and hold() put a new layer in
 * place of the old one, so the time until the spinner begins again. s_requests counts the holds.
 * s_life tells whether s_layer may still be used, since the scene owns the layer and can take it
 * along when it goes.
 */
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
    explicit Layer(Seconds untilSpinner)
        : MaskLayer({.color = {0, 0, 0, 0}})
    {
        // Timers: the fight below may run at three times the speed.
        every(untilSpinner, [this] { m_layout.spinner.show(); });
    }
    void giveUp(Seconds after, std::function<void()> timeoutFunc)
    {
        every(after, [this, timeoutFunc = std::move(timeoutFunc)] {
            if (timeoutFunc)
                guarded(timeoutFunc);
            remove();
        });
    }

private:
    PublicWaitingLayout m_layout{*this};
};

Layer* s_layer = nullptr;
std::weak_ptr<const char> s_life;
int s_requests = 0;

void show(Seconds untilSpinner)
{
    if (!s_life.expired())
        s_layer->remove();
    Scene* scene = Stage::get().scene();
    if (!scene)
        return;
    auto layer = std::make_unique<Layer>(untilSpinner);
    s_layer = layer.get();
    s_life = s_layer->life().watch();
    scene->add(std::move(layer), s_z);
}

}

void start(Seconds untilSpinner, std::function<void()> timeoutFunc)
{
    show(untilSpinner);
    // While a request is held there is no time limit, and timeoutFunc is dropped.
    if (!s_life.expired() && s_requests == 0)
        s_layer->giveUp(s_longest, std::move(timeoutFunc));
}

void hide()
{
    s_requests = 0;
    if (!s_life.expired())
        s_layer->remove();
}

bool shown()
{
    return !s_life.expired();
}

void hold(Seconds untilSpinner)
{
    s_requests++;
    show(untilSpinner);
}

void letGo()
{
    // Hiding at 0 as well as at 1 keeps a letGo() too many from bringing the count below 0.
    if (s_requests <= 1)
        hide();
    else
        s_requests--;
}

void release()
{
    if (s_requests == 0)
        hide();
}

}
