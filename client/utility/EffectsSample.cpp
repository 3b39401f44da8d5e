/*
 * Plays animations by name and writes down what they report, beside buttons for shaking the screen
 * and turning a card. A button with a name copies its title into the name field, which play()
 * reads, so the start button repeats whatever stands there.
 */
#include "engine/Sample.h"
#include "utility/Effects.h"

#include "layouts/samples/effects.h"

namespace {

class Player : public Node {
public:
    Player()
    {
        for (Button* show : m_layout.show)
            show->onTap([this, show] { m_layout.name.setText(show->title().text()), play(); });
        for (size_t i = 0; i < m_layout.shake.size(); i++)
            m_layout.shake[i]->onTap([this, i] { ResMgr::shakeScr(*this, int64_t(i + 1)); });
        m_layout.start.onTap([this] { play(); });
        m_layout.flip.onTap([this] {
            ResMgr::flipCard(m_layout.card, [this] {
                // Changed in the middle of the turn, together with the picture.
                m_open = !m_open;
                m_layout.card.setPicture(m_open ? "hero/large/hero_101.png" : "card_back.png");
            });
        });
    }

private:
    void play()
    {
        m_layout.heard.setText("");
        // The earlier figure goes first, so that its events don't mix with those of the new one.
        m_layout.place.removeChildren();
        m_layout.place.add(ResMgr::createArma({.armaName = m_layout.name.text(),
            .frameFunc = [this] { hear("atkEff "); },
            .finishFunc = [this] { hear("end"); }}));
    }
    void hear(const std::string& what) { m_layout.heard.setText(m_layout.heard.text() + what); }

    bool m_open = false;
    SamplesEffectsLayout m_layout{*this};
};

const Sample player("Effects", [](Scene& scene) {
    scene.add<Image>("bg/biwu_bg.jpg").cover(scene.size());
    scene.add<Player>();
});

}
