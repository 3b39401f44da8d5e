/*
 * Lays a filling over a track and shows as much of it as the part says, at once or through an
 * action that moves there evenly.
 */
#include "engine/Bar.h"

Bar::Bar(std::string_view track, std::string_view filling)
    : m_track(add<Image>())
    , m_filling(add<Image>())
{
    setPictures(track, filling);
    setSize(m_track.size());
    setPart(0);
}

void Bar::setPictures(std::string_view track, std::string_view filling)
{
    m_track.setPicture(track);
    m_filling.setPicture(filling);
}

void Bar::setSize(Size size)
{
    Node::setSize(size);
    m_track.setSize(size);
    m_filling.setSize(size);
}

void Bar::setPart(float part, Seconds time)
{
    // Growth still running would go on writing m_part, so it ends first; the new one starts from
    // the part now shown.
    stop(m_growing);
    const float from = m_part, to = std::clamp(part, 0.f, 1.f);
    const auto show = [this](float now) {
        m_part = now;
        m_filling.setWidthShown(now);
    };
    if (time.count() <= 0)
        return show(to);
    m_growing = run(over(time, [=](Node&, float done) { show(from + (to - from) * done); }));
}
