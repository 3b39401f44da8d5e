// Tells a piece of the story: pictures that move, and lines that somebody says.
#pragma once

#include "data/data_drama_drama.h"
#include "game/Drama/Drama.h"
#include "utility/ShadeLayer.h"

#include "layouts/drama/drama_layer.h"

class Fill;

class DramaLayer final : public ShadeLayer {
public:
    DramaLayer(Game&, std::vector<int> dramas, Skippable);

    void touchEnded(const Touch&) override { goOn(); }

private:
    void back() override { goOn(); }
    void goOn();  // As far as the player decides.
    void next();
    void play(const data_drama_drama&);
    void speak(const data_drama_drama&);
    void skip();
    std::string pictureOf(const data_drama_drama&) const;

    Game& m_game;
    const std::vector<int> m_dramas;
    size_t m_told = 0;
    bool m_waits = false;  // For the end of a picture that can't be hurried.
    Fill& m_shade;
    Node &m_picture, &m_talk;
    DramaDramaLayerLayout m_layout;
};
