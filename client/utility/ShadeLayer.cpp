#include "utility/ShadeLayer.h"

#include "engine/Image.h"
#include "engine/Notices.h"
#include "engine/Stage.h"

ShadeLayer::ShadeLayer(Color color)
{
    setSize(Stage::get().size());
    setTouchable(true);
    if (color.a) {
        Fill& shade = add<Fill>(color, size());
        shade.setOpacity(0);
        shade.run(fadeIn(150ms));
    }
}

void ShadeLayer::setNotice(std::string_view notice)
{
    observe(notice, [this] { close(); });
}

void ShadeLayer::close()
{
    const auto closed = std::exchange(m_closeFunc, {});
    // The second click of a double click is not for what comes to light.
    if (parent())
        parent()->add(
            std::make_unique<MaskLayer>(MaskLayer::Params{.color = {0, 0, 0, 0}, .removeTime = 200ms}),
            z() + 1);
    remove();
    if (closed)
        closed();
}

void openPopup(std::unique_ptr<ShadeLayer> popup, std::function<void()> closeFunc)
{
    constexpr int aboveOthers = 100000;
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

void ShadeLayer::ignoreDoubleClick()
{
    add<MaskLayer>(MaskLayer::Params{.color = {0, 0, 0, 0}, .removeTime = 300ms});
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

Touched TouchMaskLayer::touchBegan(const Touch& touch)
{
    for (const Rect& hole : m_holes)
        if (hole.contains(touch.at))
            return Touched::No;
    return Touched::Claimed;
}
