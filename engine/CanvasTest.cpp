#include "engine/Node.h"
#include "engine/StageTest.h"

namespace {

// Draws the last pixels of a long page over the whole screen.
struct Curtain : Node {
    void paintInside(Canvas& canvas, const Look&) override
    {
        const float from = 2044.f / 2048, to = 2047.f / 2048;
        Vertex* v = canvas.quads(page, Blend::Normal, 1);
        v[0] = {0, 960, {}, from, 0.9f}, v[1] = {640, 960, {}, to, 0.9f};
        v[2] = {640, 0, {}, to, 0.1f}, v[3] = {0, 0, {}, from, 0.1f};
    }
    static Bitmap paper()
    {
        Bitmap bitmap{2048, 8, std::vector<uint8_t>(2048 * 8 * 4, 255)};
        for (size_t i = 0; i < bitmap.rgba.size(); i += 4)
            bitmap.rgba[i] = i / 4 % 2048 < 2040 ? 0 : 200;
        return bitmap;
    }
    Texture page{paper()};
};

struct CanvasTest : StageTest { };

TEST_F(CanvasTest, ASmallPictureMayCoverTheWholeScreen)
{
    scene().add<Curtain>();
    stage.paint();
    const Bitmap seen = stage.picture();
    for (const size_t y : {0, 479, 480, 959})
        EXPECT_EQ(seen.rgba[(y * 640 + 320) * 4], 200) << "line " << y;
}

}
