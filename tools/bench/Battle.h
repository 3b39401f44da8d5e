// The battle that tells how fast the engine draws, as numbers: 640 x 960 pixels, y down, in seconds. By hand
// and by the client it gives the same picture.
#pragma once

#include "engine/Geometry.h"

#include <array>
#include <string>

struct Battle {
    static constexpr int width = 640, height = 960, backs = 5;

    // Goes down from 1 to 0 and up again, `speed` times a second.
    struct Wave {
        float speed, phase;

        static float at(float x) { return std::abs(1 - 2 * (x - std::floor(x))); }
        float operator()(float t) const { return at(t * speed + phase); }
    };

    // A picture of a card. Place, turning, size and opacity are the parent's as well.
    struct Sprite {
        int parent;  // Of the same card; -1 for the card itself.
        Rect place;  // The middle, and the size.
        Vec2 cell;  // The upper left corner in the atlas.
        Wave turning, scaling, fading;

        static float angle(float wave) { return 0.6f * (wave - 0.5f); }  // Clockwise, in radians.
        static float scale(float wave) { return 0.85f + 0.3f * wave; }
        static float opacity(float wave) { return 0.6f + 0.4f * wave; }
    };

    struct Label {
        Vec2 place;
        bool counts;  // Shows a number that changes with every frame.
        std::string text;

        static int number(int label, int frame) { return (label * 7919 + frame * 37) % 100000; }
    };

    struct Spark {
        float life, phase;
        Vec2 speed;
        float size, green;

        struct Now {
            Vec2 middle;
            float opacity;
        };
        Now at(float t) const
        {
            const float part = t / life + phase, age = part - std::floor(part), s = age * life;
            return {{320 + speed.x * s, 600 + speed.y * s + 200 * s * s}, 1 - age};
        }
    };

    // A page of labels that show something else in every frame.
    static constexpr int lines = 200;
    static Vec2 placeOfLine(int line) { return {16 + 124 * float(line % 5), 24 * float(line / 5)}; }
    const std::string& line(int line, int frame) const
    {
        return labels[size_t(line + frame) % labels.size()].text;
    }

    Battle();

    std::array<std::array<Sprite, 25>, 12> cards;
    std::array<Label, 60> labels;
    std::array<Spark, 300> sparks;
};
