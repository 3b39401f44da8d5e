#include "engine/Node.h"
#include "engine/StageTest.h"

namespace {

// A long page, white but for its last pixels; 0 to 200 of red tell the place.
struct Page : Node {
    explicit Page(std::array<Vertex, 4> corners)
        : corners(corners)
    {
    }
    void paintInside(Canvas& canvas, const Look&) override
    {
        std::copy(corners.begin(), corners.end(), canvas.quads(texture, Blend::Normal, 1));
    }
    static Bitmap paper()
    {
        Bitmap bitmap{2048, 8, std::vector<uint8_t>(2048 * 8 * 4, 255)};
        for (size_t i = 0; i < bitmap.rgba.size(); i += 4)
            bitmap.rgba[i] = i / 4 % 2048 < 2040 ? 0 : 200;
        return bitmap;
    }
    std::array<Vertex, 4> corners;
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
    scene().add<Page>(std::array<Vertex, 4>{
        {{0, 960, {}, from, 0.9f}, {640, 960, {}, to, 0.9f}, {640, 0, {}, to, 0.1f}, {0, 0, {}, from, 0.1f}}});
    for (const size_t y : {0, 479, 480, 959})
        EXPECT_EQ(redAt(320, y), 200) << "line " << y;
}

TEST_F(CanvasTest, APictureOnItsSideIsTurnedAndNotSqueezed)
{
    const float from = 2032.f / 2048;  // Its left half is black, and lies above.
    scene().add<Page>(std::array<Vertex, 4>{
        {{100, 100, {}, from, 1}, {100, 300, {}, 1, 1}, {300, 300, {}, 1, 0}, {300, 100, {}, from, 0}}});
    EXPECT_EQ(redAt(120, 120), 0);
    EXPECT_EQ(redAt(280, 120), 0);
    EXPECT_EQ(redAt(120, 280), 200);
}

}
