/*
 * Puts an index, a page and updates into a folder and looks at what Pictures makes of them. The
 * frames' sizes in points show which file was taken, the textures' widths which copy of the page.
 * Files are often overwritten with another size after the first reading, so that a width tells
 * whether they were read again. The tables of Pictures are shared by the whole program, so each
 * test loads the index for itself.
 */
#include "engine/Pictures.h"

#include "engine/PicturesInPassing.h"
#include "engine/StageTest.h"
#include "engine/Workers.h"

namespace {

// Built in: one page with the picture "ui/seal.png" at two pixels a point. Updates lie in the writable
// folder.
class PicturesTest : public StageTest {
protected:
    PicturesTest()
    {
        Pictures::readAhead(true);
        Files::clearSearchPaths();
        // The folder within updateres comes first, so that an update in its "res" is found as
        // "ui/seal.png", without that prefix.
        Files::addSearchPath(folder / "saved/updateres/res");
        Files::addSearchPath(folder / "saved/updateres");
        Files::addSearchPath(folder / "content");
        Files::writeFile(folder / "content/res/frames.json",
            R"({"pages":[["atlas/a.png",64,64]],"frames":{"ui/seal.png":[0,0,0,40,40,2,4,4,4,4]}})");
        Files::writeFile(folder / "content/res/atlas/a.png", png(64));
    }
    ~PicturesTest() override
    {
        Files::clearSearchPaths();
        // With no paths left this finds no index and empties the tables, so that the next test
        // inherits nothing.
        Pictures::loadIndex();
    }

    static std::string png(int side)
    {
        return Pictures::encodePng({side, side, std::vector<uint8_t>(size_t(side) * size_t(side) * 4, 200)});
    }
    static int widthAt(const Frame& picture, float pixelsAPoint)
    {
        return picture.texture({pixelsAPoint, 0, 0, pixelsAPoint, 0, 0}).width();
    }
    static Size sizeOf(const char* name) { return Pictures::get(name)->size; }
};

}

TEST_F(PicturesTest, AnUpdatedPictureIsSeenAndADamagedOneIsNot)
{
    Pictures::loadIndex();
    EXPECT_EQ(sizeOf("ui/seal.png"), (Size{20, 20}));

    Files::writeFile(folder / "saved/updateres/res/ui/seal.png", png(60));
    Pictures::loadIndex();
    // 60 pixels at the two pixels a point that the index states for this name, with the leading #
    // ignored.
    EXPECT_EQ(sizeOf("#ui/seal.png"), (Size{30, 30}));
    EXPECT_EQ(Pictures::get("ui/seal.png")->cuts, (Frame::Cuts{4, 4, 4, 4}));

    // Picture, index and page of the update are all spoiled, and for each the built-in file must
    // step in.
    Files::writeFile(folder / "saved/updateres/res/ui/seal.png", "no picture");
    Files::writeFile(folder / "saved/updateres/res/frames.json", "{\"pages\":");
    Files::writeFile(folder / "saved/updateres/res/atlas/a.png", "no picture");
    Pictures::loadIndex();
    EXPECT_EQ(sizeOf("ui/seal.png"), (Size{20, 20}));
    EXPECT_EQ(Pictures::get("ui/seal.png")->texture().width(), 64);
}

TEST_F(PicturesTest, WhatTheCardForgetsIsReadFromItsFile)
{
    const std::string updated = "saved/updateres/res/ui/lone.png", page = "content/res/atlas/a.png";
    Files::writeFile(folder / updated, png(60));
    Pictures::loadIndex();
    // The one is a file of its own, the other lies on a page of the index: they are read again by
    // different functions.
    for (const auto& [name, file] : {std::pair{"ui/lone.png", updated}, {"ui/seal.png", page}}) {
        const auto picture = Pictures::get(name);
        picture->texture();
        Files::writeFile(folder / file, png(48));
        stage.renew();
        EXPECT_FALSE(picture->texture().lost());
        EXPECT_EQ(picture->texture().width(), 48) << name;
    }
}

TEST_F(PicturesTest, WhatIsShrunkComesFromASmallerCopy)
{
    Pictures::loadIndex();
    const auto seal = Pictures::get("ui/seal.png");  // Two pixels a point.
    // The page has copies of 64, 32 and 16 pixels. The last is used for everything smaller,
    // however small.
    EXPECT_EQ(widthAt(*seal, 2), 64);
    EXPECT_EQ(widthAt(*seal, 1.3f), 64);
    EXPECT_EQ(widthAt(*seal, 1), 32);
    EXPECT_EQ(widthAt(*seal, 0.5f), 16);
    EXPECT_EQ(widthAt(*seal, 0.01f), 16);
}

TEST_F(PicturesTest, WhatASlowFrameOpensIsReadOnce)
{
    Pictures::loadIndex();
    const auto seal = Pictures::get("ui/seal.png");
    EXPECT_EQ(widthAt(*seal, 0.5f), 16);  // The last copy that is made.
    Files::writeFile(folder / "content/res/atlas/a.png", png(32));
    pass(1, 2s);
    // Had the file been read again, its 32 pixels would have been halved to 16 for this copy.
    EXPECT_EQ(widthAt(*seal, 1), 32);
}

TEST_F(PicturesTest, APlayerWaitsForNothingThatIsThereInAnotherSize)
{
    Pictures::loadIndex();
    const auto seal = Pictures::get("ui/seal.png");
    EXPECT_EQ(widthAt(*seal, 1), 32);
    std::promise<void> rest;
    const auto over = rest.get_future().share();
    // With every worker held up, the large copy can't be finished, and the one 32 wide has to
    // stand in.
    for (int i = 0; i < 8; i++)  // All threads that there are.
        Workers::run([over] { over.wait(); });
    EXPECT_TRUE(Pictures::inPassing([&] { EXPECT_EQ(widthAt(*seal, 2), 32); }));
    // The workers go on, so drawing outside of inPassing() can wait for the large copy. Once that
    // is on the card, nothing is late any more.
    rest.set_value();
    EXPECT_EQ(widthAt(*seal, 2), 64);
    EXPECT_FALSE(Pictures::inPassing([&] { EXPECT_EQ(widthAt(*seal, 2), 64); }));
}

TEST_F(PicturesTest, NothingIsReadBesideAPage)
{
    // In turn: above the page, below its edge (40 + 40 > 64), a number out of range, a page that
    // isn't there, no width, no density, cuts of 30 + 30 in a width of 40, and no size at all.
    const char* wrong[] = {"[0,-4,0,40,40]", "[0,40,0,40,40]", "[0,0,0,1e300,40]", "[1,0,0,40,40]",
        "[0,0,0,0,40]", "[0,0,0,40,40,0]", "[0,0,0,40,40,1,30,0,30,0]", "[0]"};
    for (const char* numbers : wrong) {
        Files::writeFile(folder / "content/res/frames.json",
            R"({"pages":[["atlas/a.png",64,64]],"frames":{"odd.png":)" + std::string(numbers) + "}}");
        Pictures::loadIndex();
        EXPECT_FALSE(Pictures::exists("odd.png")) << numbers;
    }
}

TEST_F(PicturesTest, AHugePictureIsRefusedByItsHeader)
{
    std::string huge = png(2);
    // The bytes from 16 to 23 hold width and height. The checksum is wrong now as well, but the
    // size is looked at first.
    huge.replace(16, 8, std::string("\0\0\x5d\xc0\0\0\x5d\xc0", 8));  // 24,000 x 24,000
    EXPECT_TRUE(Pictures::decode(huge).empty());
    // A part of four bytes to be skipped, then the frame's header. The length is given because the
    // text contains zeros.
    const std::string_view jpeg("\xff\xd8\xff\xe0\0\x04..\xff\xc0\0\x11\x08\x5d\xc0\x5d\xc0\x03", 18);
    EXPECT_TRUE(Pictures::decode(jpeg).empty());
    EXPECT_EQ(Pictures::decode(png(2)).width, 2);
}
