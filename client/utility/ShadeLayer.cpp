/*
 * Provides the layers that lie over a scene and take its touches. ShadeLayer is the base of
 * popups: it dims the scene, centres a frame and reports its closing once. MaskLayer only blocks,
 * until a time or a notice removes it, and TouchMaskLayer leaves holes through which touches pass.
 * The veils of all shades on the stage share one list, so that their darkness doesn't add up.
 */
#include "utility/ShadeLayer.h"

#include "engine/Image.h"
#include "engine/Notices.h"
#include "engine/Stage.h"

namespace {

// Dims what lies below. Several together are no darker than the topmost alone: as it comes, the others go.
class Veil final : public Fill {
public:
    Veil(Color color, Size size)
        : Fill(color, size)
        , m_full(float(color.a) / 255)
    {
        setOpacity(0);
        run(fadeIn(150ms));
    }

protected:
    // draw() takes whatever entered later for what lies above. Leaving must erase the entry, or
    // the list would keep a dead pointer.
    void onEnter() override { s_all.push_back(this); }
    void onExit() override { std::erase(s_all, this); }
    void draw(Canvas& canvas, const Look& look) override
    {
        const float own = m_full * look.opacity;
        float light = 1;  // That the ones above let through.
        for (size_t i = s_all.size(); i > 0 && s_all[i - 1] != this; i--)
            light *= 1 - s_all[i - 1]->dimming();
        // What this veil must add to reach its own darkness. With 0.6 here and a veil above at
        // 0.3, light is 0.7 and missing 1 - 0.4 / 0.7 = 0.43, together 0.6 again. Once the upper
        // one reaches 0.6, nothing is missing.
        const float missing = 1 - (1 - own) / std::max(light, 0.001f);
        // Also catches own = 0, which would divide by zero below.
        if (missing <= 0)
            return;
        Look seen = look;
        seen.opacity *= missing / own;
        Fill::draw(canvas, seen);
    }

private:
    float dimming() const
    {
        // Multiplied up through all parents, because a popup that fades or hides as a whole takes
        // its veil along.
        float opacity = m_full;
        for (const Node* node = this; node; node = node->parent())
            opacity *= node->visible() ? node->opacity() : 0;
        return opacity;
    }

    static inline std::vector<const Veil*> s_all;  // On the stage, as they came.
    const float m_full;
};

}

ShadeLayer::ShadeLayer(Color color)
{
    setSize(Stage::get().size());
    setTouchable(true);
    if (color.a)
        add<Veil>(color, size());
}

void ShadeLayer::setNotice(std::string_view notice)
{
    observe(notice, [this] { close(); });
}

void ShadeLayer::close()
{
    // Taken out before remove(), after which the members may be gone. It also keeps a second
    // close() from reporting again.
    const auto closed = std::exchange(m_closeFunc, {});
    remove();
    if (closed)
        closed();
}

void openPopup(std::unique_ptr<ShadeLayer> popup, std::function<void()> closeFunc)
{
    constexpr int aboveOthers = 100000;
    // Without a popup the function runs at once, so a caller's next step doesn't hang on whether
    // there was something to show.
    if (!popup) {
        if (closeFunc)
            closeFunc();
        return;
    }
    popup->setCloseFunc(std::move(closeFunc));
    Stage::get().scene()->add(std::move(popup), aboveOthers);
}

Node& ShadeLayer::addFrame(Size size)
{
    Node& frame = add<Node>();
    frame.setSize(size);
    frame.setAnchor(0.5f, 0.5f);
    frame.setPosition(this->size().width / 2, this->size().height / 2);
    return frame;
}

Touched ShadeLayer::touchBegan(const Touch&)
{
    if (m_touchFunc)
        m_touchFunc();
    return Touched::Claimed;
}

bool ShadeLayer::keyPressed(Key key)
{
    if (key == Key::Back)
        back();
    return true;  // Keys are for the topmost popup alone.
}

MaskLayer::MaskLayer(Params params)
    : m_params(std::move(params))
{
    setSize(Stage::get().size());
    setTouchable(true);
    if (m_params.color.a)
        add<Fill>(m_params.color, size());
    if (m_params.removeTime.count() > 0)
        resetTime();
}

void MaskLayer::resetTime(Seconds time)
{
    // A time of zero or less means the removeTime from the parameters.
    after(time.count() > 0 ? time : m_params.removeTime, [this] { remove(); });
}

Touched MaskLayer::touchBegan(const Touch&)
{
    if (m_params.touchFunc)
        m_params.touchFunc();
    return Touched::Claimed;
}

void MaskLayer::onEnter()
{
    // Listens only while on the stage, so a notice posted before the mask enters passes it by.
    if (!m_params.notice.empty())
        observe(m_params.notice, [this] { remove(); });
}

void MaskLayer::onExit()
{
    if (!m_params.notice.empty())
        observe(m_params.notice, {});
}

TouchMaskLayer::TouchMaskLayer(const Params& params)
    : m_holes(params.contents)
{
    for (const Node* button : params.btns)
        m_holes.push_back(button->screenBounds());
    setTag(tagOfAll);
    setSize(Stage::get().size());
    setTouchable(true);
}

bool TouchMaskLayer::takes(Vec2 touch) const
{
    // A touch in any hole isn't taken. Without holes the whole screen is covered.
    return std::ranges::none_of(m_holes, [&](const Rect& hole) { return hole.contains(touch); });
}

Touched TouchMaskLayer::touchBegan(const Touch&)
{
    return Touched::Claimed;
}
