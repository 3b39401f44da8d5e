// What the samples of screens share.
#pragma once

#include "engine/Label.h"
#include "utility/ShadeLayer.h"

// A popup that only shows its layout.
template <class Shown> struct PopupLook : ShadeLayer {
    explicit PopupLook(Size size)
        : layout(addFrame(size))
    {
    }
    Shown layout;
};

inline void fit(Label& name, float room)  // Players' names may have twelve letters.
{
    name.setMostWidth(room);
}
