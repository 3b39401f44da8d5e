// Grounds that screens stand on. Boards and bands take the touches that nothing on them wants.
#pragma once

#include "engine/Image.h"

#include <string_view>

// A window for whatever its owner puts into it, in the middle of the screen.
class BaseBoard : public Node {
public:
    // The title: words, or the name of a picture. Unless set, the board covers 93 by 65 hundredths of the
    // screen. With a mask all else is dimmed and out of reach, and the device's back key closes the board.
    explicit BaseBoard(std::string_view title = {}, Size boardSize = {}, bool hasMask = false);
};

class BasePopUpLayer : public BaseBoard {
public:
    explicit BasePopUpLayer(Size boardSize = {})
        : BaseBoard({}, boardSize, true)
    {
    }
};

// The band behind a list that lies over a map: as wide as the screen, 130 high.
class HorizonListBg : public Node {
public:
    HorizonListBg();
};

// A sheet within a board, with ornaments in its corners.
class InnerBoard : public Image {
public:
    explicit InnerBoard(Size bgSize, bool withCorner = true);
};
