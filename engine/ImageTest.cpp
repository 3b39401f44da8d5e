/*
 * Paints a nine-slice picture of three colours and checks that mirroring changes which one stands
 * at the left edge.
 */
#include "engine/Image.h"
#include "engine/StageTest.h"

using ImageTest = StageTest;

TEST_F(ImageTest, APictureCutIntoNineCanBeMirrored)
{
    Bitmap bitmap{12, 4, {}};  // Red, white, blue.
    for (int i = 0; i < 12 * 4; i++) {
        const int x = i % 12;
        // Red, green, blue and alpha of one pixel; only the middle four columns have all of them
        // lit.
        for (const bool lit : {x < 8, x >= 4 && x < 8, x >= 4, true})
            bitmap.rgba.push_back(lit ? 255 : 0);
    }
    auto frame = std::make_shared<Frame>(*Pictures::make(bitmap, 1));
    frame->cuts = {4, 0, 4, 0};
    auto& image = scene().add<Image>(frame);
    image.setSize(100, 20);
    const auto left = [this] {
        stage.paint();
        const Bitmap seen = stage.picture();
        // The second pixel from the left, inside the corner that is 4 wide, halfway up the image.
        const size_t at = (size_t(seen.height - 10) * size_t(seen.width) + 1) * 4;
        return Color{seen.rgba[at], seen.rgba[at + 1], seen.rgba[at + 2]};
    };
    EXPECT_EQ(left(), (Color{255, 0, 0}));
    image.setMirrored(true);
    EXPECT_EQ(left(), (Color{0, 0, 255}));
    EXPECT_EQ(image.size(), (Size{100, 20}));
}
