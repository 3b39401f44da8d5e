#include "engine/Image.h"
#include "engine/StageTest.h"

namespace {

// A long page, white but for its last pixels; 0 to 200 of red tell the place.
struct Page : Node {
    Page(const Transform& place, const Rect& rect, const Part& part)
        : place(place)
        , rect(rect)
        , part(part)
    {
    }
    void paintInside(Canvas& canvas, const Look&) override
    {
        canvas.quad(texture, Blend::Normal, place, rect, {}, part);
    }
    static Bitmap paper()
    {
        Bitmap bitmap{2048, 8, std::vector<uint8_t>(2048 * 8 * 4, 255)};
        for (size_t i = 0; i < bitmap.rgba.size(); i += 4)
            bitmap.rgba[i] = i / 4 % 2048 < 2040 ? 0 : 200;
        return bitmap;
    }
    Transform place;
    Rect rect;
    Part part;
    Texture texture{paper()};
};

struct CanvasTest : StageTest {
    int redAt(size_t x, size_t y)
    {
        stage.paint();
        return stage.picture().rgba[(y * 640 + x) * 4];
    }
};

TEST_F(CanvasTest, ASmallPictureMayCoverTheWholeScreen)
{
    const float from = 2044.f / 2048, to = 2047.f / 2048;
    scene().add<Page>(Transform{1, 0, 0, -1, 0, 960}, Rect{0, 0, 640, 960}, Part{from, 0.1f, to, 0.9f});
    for (const size_t y : {0, 479, 480, 959})
        EXPECT_EQ(redAt(320, y), 200) << "line " << y;
}

TEST_F(CanvasTest, APictureOnItsSideIsTurnedAndNotSqueezed)
{
    const float from = 2032.f / 2048;  // Its left half is black, and lies above.
    scene().add<Page>(Transform{0, 1, 1, 0, 100, 100}, Rect{0, 0, 200, 200}, Part{from, 0, 1, 1});
    EXPECT_EQ(redAt(120, 120), 0);
    EXPECT_EQ(redAt(280, 120), 0);
    EXPECT_EQ(redAt(120, 280), 200);
}

// Letters of a whole list are one call, but the price on a button stays above the button.
TEST_F(CanvasTest, WhatIsDrawnTogetherCoversWhatItCoveredBefore)
{
    const auto sheet = [&](int red, float x) {
        scene().add<Fill>(Color{uint8_t(red), 0, 0}, Size{100, 100}).setPosition(x, 0);
    };
    sheet(50, 0);
    scene().add<Page>(Transform{1, 0, 0, -1, 50, 960}, Rect{0, 0, 100, 100}, Part{0.999f, 0, 1, 1});
    sheet(100, 100);
    sheet(150, 300);

    EXPECT_EQ(redAt(25, 900), 50);
    EXPECT_EQ(redAt(75, 900), 200);
    EXPECT_EQ(redAt(125, 900), 100);
    EXPECT_EQ(redAt(350, 900), 150);
    EXPECT_EQ(stage.screen().draws(), 3);
}

}
