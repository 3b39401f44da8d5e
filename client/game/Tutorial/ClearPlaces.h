// Where the arrow and the girl have room: as near as can be to where the step wants them, and hiding neither
// what there is to read nor anybody's face.
#pragma once

#include "engine/Node.h"
#include "game/Tutorial/Tutorial.h"

struct ClearPlaces {
    enum Way { Above = 1, Below = 2, Left = 3, Right = 4 };
    enum class Stance { OnTheLeft, OnTheRight, OverWords };

    // Guide: the layer that they are on, which hides nothing. Hole: what is pointed at.
    static ClearPlaces find(const Node& screen, const Node& guide, const TutoMgr::Step&, Rect hole);

    Way way = Above;  // Where the arrow stands.
    float besideRing = 0;  // How far it stands off the ring of light.
    Vec2 girl;
    Stance stance = Stance::OnTheLeft;
    Size sheet;  // Her words stand on it.
};
