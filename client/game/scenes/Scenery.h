// What lies behind home: the sky of the hour, and before it the hero who stands for the player.
#pragma once

#include "engine/Image.h"

class Scenery final : public Node {
public:
    Scenery();

    void showHour();  // Night falls while the player looks on.
    void showHero(const std::string& picture);

private:
    std::optional<bool> m_night;
    Node* m_land = nullptr;
    Image* m_hero = nullptr;
};
