/*
 * Turns touches into calls and into one of four looks. Setters and touch handlers record a change
 * in fields, and showState() works out the look from these and puts it on the picture and the
 * title. A finger may slip off and come back before it lifts, and only where it ends decides about
 * the tap. Press and tap both go through act(), which drops what follows too soon.
 */
#include "engine/Button.h"

#include "engine/Clock.h"
#include "engine/TextKeys.h"

static constexpr float reach = 12;  // A finger may slip this far off the edge.
static constexpr float sinks = 2;
static constexpr float rim = 12;

static std::function<void(const std::string&)> s_playSound;

void Button::playSoundsWith(std::function<void(const std::string&)> play)
{
    s_playSound = std::move(play);
}

Button::Button(std::string_view picture, std::string_view title)
    : m_picture(add<Image>())
    , m_title(add<Label>())
{
    setTouchable(true);
    m_title.setAnchor(0.5f, 0.5f);
    if (!picture.empty()) {
        setPicture(picture);
        setSize(Pictures::get(picture)->size);
    }
    setTitle(title);
}

void Button::onTap(std::function<void()> call)
{
    m_tapped = std::move(call);
}
void Button::onPress(std::function<void()> call)
{
    m_pressedDown = std::move(call);
}

void Button::setEnabled(bool on)
{
    m_enabled = on;
    m_down = m_down && on;
    showState();
}

void Button::setSelected(bool on)
{
    m_selected = on;
    showState();
}

void Button::setPicture(std::string_view picture, Look look)
{
    m_pictures[size_t(look)] = picture;
    showState();
}

void Button::setTitle(std::string_view title)
{
    // The titles of the other looks are cleared, so they fall back to this one until they get
    // their own.
    m_titles = {TextKeys::read(title), {}, {}, {}};
    showState();
}

void Button::setTitle(std::string_view title, Look look)
{
    m_titles[size_t(look)] = TextKeys::read(title);
    showState();
}

void Button::setTitleColor(Color color, Look look)
{
    // Once the normal colour is kept here, showState() sets a colour each time, so one given to
    // title() directly lasts only until the next change.
    if (look != Look::Normal && !m_colors[0])
        m_colors[0] = m_title.style().color;  // To come back to.
    m_colors[size_t(look)] = color;
    showState();
}

void Button::setTitleOffset(Vec2 offset)
{
    m_titleOffset = offset;
    showState();
}

void Button::setSize(Size size)
{
    Node::setSize(size);
    m_picture.setSize(size);
    showState();
}

void Button::showState()
{
    // The first that holds wins: a chosen button under the finger looks pressed, and a disabled
    // one looks disabled whatever else is set.
    const size_t state = size_t(!m_enabled ? Look::Disabled
            : m_down                       ? Look::Pressed
            : m_selected                   ? Look::Selected
                                           : Look::Normal);
    const std::string& picture = m_pictures[state].empty() ? m_pictures[0] : m_pictures[state];
    if (picture != m_picture.picture())
        m_picture.setPicture(picture);
    m_picture.setGrey(!m_enabled && m_pictures[state].empty());
    const std::string& title = m_titles[state] ? *m_titles[state] : m_titles[0].value_or("");
    if (title != m_title.text())
        m_title.setText(title);
    if (const auto color = m_colors[state] ? m_colors[state] : m_colors[0])
        m_title.setColor(*color);
    // One that stands below the picture may be longer than it.
    const bool inside = std::abs(m_titleOffset.y) < size().height / 2;
    const float room = size().width - 2 * rim, wide = m_title.size().width;
    // A button 100 wide leaves 76 between the rims, so a title 95 wide is scaled to 0.8. Without
    // room the scale stays 1, as it would else be zero or negative.
    m_title.setScale(inside && room > 0 && wide > room ? room / wide : 1);
    const float sunk = m_down ? sinks : 0;
    m_picture.setPosition(0, -sunk);
    m_title.setPosition(size().width / 2 + m_titleOffset.x, size().height / 2 + m_titleOffset.y - sunk);
}

bool Button::hit(const Touch& touch) const
{
    const Vec2 at = fromScreen(touch.at);
    const bool near
        = at.x >= -reach && at.y >= -reach && at.x < size().width + reach && at.y < size().height + reach;
    return near || m_title.holds(touch.at);
}

bool Button::tooSoon()
{
    // Only calls let through set m_last. With 200ms, of taps at 0, 0.15 and 0.25 seconds the first
    // and the third count.
    const double now = Clock::steady();
    if (now - m_last < double(m_interval.count()))
        return true;
    m_last = now;
    return false;
}

// The call may remove the button and put another function in this one's place.
void Button::act(const std::function<void()>& call)
{
    // An empty function must return before tooSoon() marks the time, or the press of a button that
    // has only onTap() would use up the interval of its own tap.
    if (!call || tooSoon())
        return;
    if (s_playSound && !m_sound.empty())
        s_playSound(m_sound);
    const auto kept = call;
    used.emit();
    kept();
}

// One that does nothing is a picture: what it stands on is pressed.
bool Button::takes(Vec2 touch) const
{
    const bool isPicture = m_enabled && !m_tapped && !m_pressedDown;
    return !isPicture && (holds(touch) || m_title.holds(touch));
}

Touched Button::touchBegan(const Touch&)
{
    if (!m_enabled)
        return Touched::Claimed;  // What lies below a dead button stays untouched.
    m_down = m_taking = true;
    showState();
    act(m_pressedDown);
    return Touched::Claimed;
}

void Button::touchMoved(const Touch& touch)
{
    if (m_taking && m_down != hit(touch)) {
        m_down = hit(touch);
        showState();
    }
}

void Button::touchEnded(const Touch& touch)
{
    // Worked out before touchCancelled() clears m_taking. The look is reset before act(), since
    // the button may be gone after it.
    const bool taken = m_taking && m_enabled && hit(touch);
    touchCancelled();
    if (taken)
        act(m_tapped);
}

void Button::touchCancelled()
{
    m_down = m_taking = false;
    showState();
}
