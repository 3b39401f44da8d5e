// Text of pieces that can each be tapped, look as they want, or be a picture:
//     [color=7a1b12 id=7]阿苇[/color][image=mm_silver.png]银[/image]
// The text within a picture's piece is the room that it takes.
#pragma once

#include "constant/Looks.h"
#include "engine/Node.h"

#include <map>

class RichLabel : public Node {
public:
    struct Piece {
        std::string text;
        std::map<std::string, std::string, std::less<>>
            keys;  // color, image, size, font, and the caller's own.
    };
    struct Params {
        std::string str;
        std::string font{FONTS_NAME::font_fzcy};
        float fontSize = 14, rowWidth = 280, rowSpace = -4;
    };
    explicit RichLabel(const Params&);

    void setClilckEventListener(std::function<void(const Piece&)> tapped) { m_tapped = std::move(tapped); }

private:
    void put(const Piece&, const Params&);

    std::function<void(const Piece&)> m_tapped;
    Vec2 m_pen;  // The upper left corner of what comes next.
};
