/*
 * Tries updates against installed packages inside a temporary folder. The fixture writes a small
 * set of packages; the tests then lay files into the update folder, open the packages again and
 * read modules back to see which side won. Prices tell the sources apart: 1 and 2 were installed,
 * other numbers came with an update.
 */
#include "data/ZipLoader.h"

#include "constant/version.h"
#include "data/Shelf.h"
#include "engine/Package.h"
#include "engine/Settings.h"
#include "engine/TestFolder.h"

#include <gtest/gtest.h>

namespace {

// A table of one row. Other columns can be declared while the row stays the same, which gives a
// table that lacks a column.
std::string table(int price, const char* columns = R"("id":"int","price":"int")")
{
    return "{\"about\":\"\",\n\"columns\":{" + std::string(columns)
        + "},\n\"rows\":[\n{\"id\":1,\"price\":" + std::to_string(price) + "}\n]}";
}

class ZipLoaderTest : public testing::Test {
protected:
    ZipLoaderTest()
    {
        Files::setContentFolder(top / "content");
        Files::setWritableFolder(top / "saved");
        // The other packages are empty but present, so that opening them finds an archive each
        // time.
        for (const char* name : {"constant", "app", "sdk", "update", "utility", "network", "game"})
            Files::writeFile(top / "content/game" / (std::string(name) + ".zip"), Package().write());
        writeData("content/game/data.zip", table(1));
        // Without a current resource version openPackages would empty the update folder before
        // reading it.
        Settings::set("RES_VERSION", "3104");
    }
    ~ZipLoaderTest() override { Tables::setSource({}); }

    void writeData(const std::string& file, const std::string& items)
    {
        const Package package({{"data.data_a", items}, {"data.data_b", table(2)}});
        Files::writeFile(top / file, package.write());
    }
    bool exists(const char* file) const { return std::filesystem::exists(top / "saved/updateres" / file); }

    const TestFolder top;
};

}

TEST_F(ZipLoaderTest, UpdatesTakeThePlaceOfWhatWasInstalled)
{
    openPackages();
    EXPECT_EQ(readModule("data.data_a"), table(1));

    writeData("saved/updateres/game/data.zip", table(10));
    // The new package brings data_b with the price 2; the single module goes before it, hence 20
    // below.
    Files::writeFile(updateFolder() / "game/data/data_b.json", table(20));
    ziploader("game/data.zip");
    EXPECT_EQ(readModule("data.data_a"), table(10));
    EXPECT_EQ(readModule("data.data_b"), table(20));
    EXPECT_FALSE(readModule("data.data_c"));
    EXPECT_FALSE(readModule("none.data_a"));
}

TEST_F(ZipLoaderTest, AFaultyUpdateIsRefusedWhole)
{
    const std::pair<const char*, std::string> cases[] = {
        {"game/data.zip", "no archive"},
        {"game/data.zip", Package({{"data.data_b", table(3)}}).write()},  // Lacks a table.
        {"game/data/data_a.json", "{\"about\":"},
        {"game/data/data_a.json", table(3, R"("id":"int")")},  // Lacks a column.
    };
    for (const auto& [file, bytes] : cases) {
        // This module has no fault of its own. It must be refused along with the faulty file, so
        // data_b has to read 2 again.
        Files::writeFile(updateFolder() / "game/data/data_b.json", table(20));
        Files::writeFile(updateFolder() / file, bytes);
        openPackages();
        EXPECT_EQ(readModule("data.data_a"), table(1)) << bytes;
        EXPECT_EQ(readModule("data.data_b"), table(2)) << bytes;
        // Otherwise the files of one case would spoil the next.
        std::filesystem::remove_all(updateFolder());
    }
}

// What is stored, then what the client says about itself, and whether the update folder survives.
TEST_F(ZipLoaderTest, AnUpdateFolderOlderThanTheClientIsEmptied)
{
    struct Case {
        const char *version, *resVersion, *local, *res;
        bool kept;
    };
    // The resource version decides: 3104 keeps the folder although the stored version is 3000.
    // Words in place of numbers count like nothing stored.
    const Case cases[] = {
        {"3000", "3000", "3104", "3104", false},
        {"3110", "3110", "3110", "3110", true},
        {"", "", "3104", "3104", false},
        {"new", "old", "3104", "3104", false},
        {"3000", "3104", "3104", "3104", true},
    };
    for (const Case& one : cases) {
        Settings::set("VERSION", one.version);
        Settings::set("RES_VERSION", one.resVersion);
        Files::writeFile(updateFolder() / "res/ui/a.png", "picture");
        removeoldres();
        EXPECT_EQ(getlocalversion(), one.local) << one.version;
        EXPECT_EQ(getresversion(), one.res) << one.version;
        EXPECT_EQ(exists("res/ui/a.png"), one.kept) << one.version;
        // Only files are deleted; their folders stay.
        EXPECT_TRUE(exists("res/ui"));
    }

    // Without an update folder removeoldres returns early and stores no version.
    std::filesystem::remove_all(updateFolder());
    Settings::remove("RES_VERSION");
    removeoldres();
    EXPECT_FALSE(Settings::has("RES_VERSION"));
    saveversion("3110");
    EXPECT_EQ(getlocalversion() + getresversion(), "31103110");
}
