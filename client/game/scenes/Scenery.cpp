/*
 * Builds the land behind home from the day or the night layout and looks every ten seconds whether
 * the other is due. A change lays the new land over the old, carries the hero's picture across,
 * and removes the old land once the new one has faded in.
 */
#include "game/scenes/Scenery.h"

#include "engine/Stage.h"
#include "utility/GameAudio.h"
#include "utility/Motion.h"

#include "layouts/mainmenu/mainmenu.h"
#include "layouts/mainmenu/mainmenu_night.h"

Scenery::Scenery()
{
    setSize(Stage::get().size());
    showHour();
    every(10s, [this] { showHour(); });
}

void Scenery::showHour()
{
    const bool night = GameAudio::isNight();
    // m_night is empty at first and so equals neither value, which makes the first call build a
    // land.
    if (m_night == night)
        return;
    m_night = night;
    Node* before = std::exchange(m_land, &add<Node>());
    m_land->setSize(size());
    // Must be read before take() points m_hero at the figure of the new land.
    const std::string hero = m_hero ? m_hero->picture() : "";
    const auto take = [this](const auto& layout) {
        // Grows with screens higher than 960 and never shrinks: 1200 gives 1.25, 800 gives 1.
        layout.stand.setScale(std::max(1.f, size().height / 960));
        m_hero = &layout.figure;
        breathe(*m_hero);
    };
    if (night)
        take(MainmenuMainmenuNightLayout(*m_land));
    else
        take(MainmenuMainmenuLayout(*m_land));
    // The first land has nothing to fade over and appears at once, without a start of the music
    // here.
    if (!before)
        return;
    GameAudio::playMainmenuMusic(true);
    showHero(hero);
    m_land->setOpacity(0);
    m_land->run(fadeIn(2s).then(call([before] { before->remove(); })));
}

void Scenery::showHero(const std::string& picture)
{
    if (m_hero->picture() != picture)
        m_hero->setPicture(picture);
}
