#include "engine/Pictures.h"

#include "engine/Files.h"
#include "engine/StageTest.h"

#include <unistd.h>

namespace {

// Built in: one page with the picture "ui/seal.png" at two pixels a point. Updates lie in the writable
// folder.
class PicturesTest : public StageTest {
protected:
    PicturesTest()
    {
        Files::setWritableFolder(top / "saved");
        Files::clearSearchPaths();
        Files::addSearchPath(top / "saved/updateres/res");
        Files::addSearchPath(top / "saved/updateres");
        Files::addSearchPath(top / "content");
        Files::writeFile(top / "content/res/frames.json",
            R"({"pages":[["atlas/a.png",64,64]],"frames":{"ui/seal.png":[0,0,0,40,40,2,4,4,4,4]}})");
        Files::writeFile(top / "content/res/atlas/a.png", png(64));
    }
    ~PicturesTest() override
    {
        Files::clearSearchPaths();
        Pictures::loadIndex();
        std::filesystem::remove_all(top);
    }

    static std::string png(int side)
    {
        return Pictures::encodePng({side, side, std::vector<uint8_t>(size_t(side) * size_t(side) * 4, 200)});
    }
    static Size sizeOf(const char* name) { return Pictures::get(name)->size; }

    const Files::Path top = std::filesystem::temp_directory_path() / ("pictures" + std::to_string(getpid()));
};

}

TEST_F(PicturesTest, AnUpdatedPictureIsSeenAndADamagedOneIsNot)
{
    Pictures::loadIndex();
    EXPECT_EQ(sizeOf("ui/seal.png"), (Size{20, 20}));

    Files::writeFile(top / "saved/updateres/res/ui/seal.png", png(60));
    Pictures::loadIndex();
    EXPECT_EQ(sizeOf("#ui/seal.png"), (Size{30, 30}));
    EXPECT_EQ(Pictures::get("ui/seal.png")->cuts, (Cuts{4, 4, 4, 4}));

    Files::writeFile(top / "saved/updateres/res/ui/seal.png", "no picture");
    Files::writeFile(top / "saved/updateres/res/frames.json", "{\"pages\":");
    Files::writeFile(top / "saved/updateres/res/atlas/a.png", "no picture");
    Pictures::loadIndex();
    EXPECT_EQ(sizeOf("ui/seal.png"), (Size{20, 20}));
    EXPECT_EQ(Pictures::get("ui/seal.png")->texture().width(), 64);
}
