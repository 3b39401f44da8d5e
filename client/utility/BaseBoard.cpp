/*
 * Builds the grounds of screens from layouts and pictures. Boards and bands share one touch
 * handler that claims whatever reaches them, so nothing falls through to what lies below. A board
 * centres itself, lays a mask under its parts if asked, and then fills in its title and sets its
 * ornaments swaying. The mask is a child of the board, and closing it takes the whole board away.
 */
#include "utility/BaseBoard.h"

#include "data/Texts.h"
#include "engine/Stage.h"
#include "utility/ShadeLayer.h"

#include "layouts/public/base_board.h"
#include "layouts/public/horizon_list_bg.h"

namespace {

struct Mask final : ShadeLayer {
    void close() override { parent()->remove(); }
};

const TouchHandler s_takeAll{.began = [](const Touch&) { return Touched::Claimed; }};

void sway(Node& ornament, Seconds out)
{
    ornament.run(rotateTo(-3, out).ease(Ease::InOut).then(rotateTo(0, 1100ms).ease(Ease::InOut)).forever());
}

}

BaseBoard::BaseBoard(std::string_view title, Size boardSize, bool hasMask)
{
    const Size screen = Stage::get().size();
    // An empty size stands for none given.
    setSize(boardSize == Size{} ? Size{screen.width * 0.93f, screen.height * 0.65f} : boardSize);
    setAnchor(0.5f, 0.5f);
    setPosition(screen.width / 2, screen.height / 2);
    setTouchHandler(s_takeAll);
    // The mask's place counts from the board's corner, so it is moved back to that of the screen:
    // a board 300 wide on a screen of 640 puts it at -170.
    if (hasMask)
        add(std::make_unique<Mask>(), -1)
            .setPosition((size().width - screen.width) / 2, (size().height - screen.height) / 2);

    PublicBaseBoardLayout layout(*this);
    layout.head.setVisible(!title.empty());
    // A picture takes the place that the layout gives to the words.
    if (title.ends_with(".png")) {
        Image& picture = layout.titleBg.add<Image>(title);
        picture.setAnchor(0.5f, 0.5f);
        picture.setPosition(layout.title.position());
    } else {
        layout.title.setText(common::wordsOf(title));
    }
    sway(layout.left, 1500ms);  // Out of step with each other.
    sway(layout.right, 1600ms);
}

HorizonListBg::HorizonListBg()
{
    setSize(Stage::get().size().width, 130);
    setTouchHandler(s_takeAll);
    PublicHorizonListBgLayout layout(*this);
}

InnerBoard::InnerBoard(Size bgSize, bool withCorner)
    : Image("theme/inset.png")
{
    setSize(bgSize);
    if (!withCorner)
        return;
    constexpr float inside = 9;
    for (const bool right : {false, true})
        for (const bool top : {false, true}) {
            // One picture serves all four corners, mirrored by negative scales. Its anchor is its
            // upper left corner, so it turns over about that point and keeps reaching inwards. On
            // a sheet of 200 by 100 the points are at 9 or 191 across and 9 or 91 up.
            Image& corner = add<Image>("zhenrong_frame_corner.png");
            corner.setAnchor(0, 1);
            corner.setPosition(right ? bgSize.width - inside : inside, top ? bgSize.height - inside : inside);
            corner.setScale(right ? -0.5f : 0.5f, top ? 0.5f : -0.5f);
        }
}
