// Looks at the stage and touches it like a player: by what can be read. For tests, the viewer and the tour.
#pragma once

#include "engine/Stage.h"

#include <string>
#include <string_view>
#include <vector>

class Visitor {
public:
    explicit Visitor(Stage& stage)
        : m_stage(stage)
    {
    }

    // Texts may be keys ("@OK"); part of what a node shows is enough.
    bool sees(std::string_view text) const { return find(text) != nullptr; }
    Node* find(std::string_view text) const;
    std::vector<std::string> reads() const;  // All that can be read, topmost first.

    // The middle of it, as soon as it can be touched; false when it can't be seen.
    bool tap(std::string_view text);
    bool tapNamed(std::string_view node);  // For pictures without words.
    void tap(Vec2);
    void drag(Vec2 from, Vec2 way, Seconds time = 200ms);
    void type(std::string_view text);
    void pass(Seconds, Seconds frame = 16ms);
    // A turn of the stage. Where the clock is held, what was asked is answered before any time passes,
    // however busy this machine is.
    void turn(Seconds);
    // Until it can be read; false when it can't after the longest wait.
    bool waitFor(std::string_view text, Seconds longest = 5s);

    // One step in words, for the viewer and for routes:
    //     tap TEXT | touch X,Y | drag X,Y,DX,DY | type TEXT | until TEXT | wait SECONDS | picture FILE
    bool take(const std::string& step, const std::string& value);

private:
    template <class Fits> Node* search(Fits) const;
    Stage& m_stage;
};
