/*
 * Installs small archives into a temporary folder and compares all files outside the built-in
 * content with what should be there. The fixture has a minimal client and one file from an earlier
 * update, so each test can see both what is added and what is kept. Interrupted exchanges are
 * imitated by renaming the folders by hand.
 */
#include "update/Install.h"

#include "constant/version.h"
#include "data/ZipLoader.h"
#include "engine/Package.h"
#include "engine/TestFolder.h"
#include "engine/Zip.h"

#include <gtest/gtest.h>

namespace {

// A table with a single row. Only the price varies, to tell the old package from the new one.
std::string items(int price)
{
    return R"({"about":"","columns":{"id":"int","price":"int"},"rows":[{"id":1,"price":)"
        + std::to_string(price) + "}]}";
}

std::string dataPackage(int price)
{
    return Package({{"data.data_a", items(price)}}).write();
}

class InstallTest : public testing::Test {
protected:
    InstallTest()
    {
        Files::setContentFolder(top / "content");
        Files::setWritableFolder(top / "saved");
        // These have nothing in them; the only table is in data.zip below.
        for (const char* name : {"app", "sdk", "update", "utility", "network", "game"})
            Files::writeFile(top / "content/game" / (std::string(name) + ".zip"), Package().write());
        Files::writeFile(top / "content/game/data.zip", dataPackage(1));
        Files::writeFile(top / "content/res/ccbi/theme.theme", "red = button letters 26");
        // The node "buy" with the look "red" is what the refused updates further down take away,
        // by the layout or by the theme.
        Files::writeFile(top / "content/res/ccbi/shop.layout", "node\n    red  buy");
        Files::writeFile(updateFolder() / "res/old.png", "old");
    }

    // What lies in the writable folder, by name.
    std::map<std::string, std::string> saved() const
    {
        std::map<std::string, std::string> files;
        // Searches from the top, so a forgotten .next or .old, or a file that got out of the
        // update folder, shows up as well.
        for (const auto& entry : std::filesystem::recursive_directory_iterator(top))
            if (const auto name = entry.path().lexically_relative(top).generic_string();
                entry.is_regular_file() && !name.starts_with("content/"))
                files[name] = *Files::readFile(entry);
        return files;
    }

    const TestFolder top;
};

}

TEST_F(InstallTest, AnUpdateJoinsWhatEarlierOnesBrought)
{
    EXPECT_EQ(
        installUpdate(Zip::write({{"game/data.zip", dataPackage(2)}, {"res/ui/deep/a.png", "new"}})).why, "");
    EXPECT_EQ(saved(),
        (std::map<std::string, std::string>{{"saved/updateres/game/data.zip", dataPackage(2)},
            {"saved/updateres/res/old.png", "old"}, {"saved/updateres/res/ui/deep/a.png", "new"}}));
}

TEST_F(InstallTest, ARefusedUpdateChangesNothing)
{
    std::string broken = Zip::write({{"res/old.png", std::string(1000, 'x')}});
    // A single changed bit has to be enough for a refusal.
    broken[60] ^= 1;
    // Many of these also bring a valid res/old.png, which must not survive when the rest of its
    // archive is refused.
    const std::pair<const char*, std::string> cases[] = {
        {"no archive", "<html>"},
        {"nothing in it", Zip::write({})},
        {"damaged", broken},
        {"leads out of the folder", Zip::write({{"res/old.png", "new"}, {"../evil", "!"}})},
        {"absolute", Zip::write({{"/tmp/evil", "!"}})},
        {"damaged package", Zip::write({{"res/old.png", "new"}, {"game/data.zip", "no package"}})},
        {"package without a table",
            Zip::write({{"res/old.png", "new"}, {"game/data.zip", Package().write()}})},
        {"damaged module", Zip::write({{"res/old.png", "new"}, {"game/data/data_a.json", "{"}})},
        {"a file where a folder is", Zip::write({{"res", "new"}})},
        {"a table without rows",
            Zip::write({{"game/data/data_a.json", R"({"columns":{"id":"int","price":"int"},"rows":[]})"}})},
        {"an empty theme", Zip::write({{"res/ccbi/theme.theme", ""}})},
        {"a layout without its button", Zip::write({{"res/ccbi/shop.layout", "node\n    node  buy"}})},
        {"a layout that can't be read", Zip::write({{"res/ccbi/new.layout", "nothing"}})},
        {"no index", Zip::write({{"res/frames.json", R"({"pages":[],"frames":{}})"}})},
    };
    const auto before = saved();
    for (const auto& [what, archive] : cases) {
        EXPECT_NE(installUpdate(archive).fault, Installed::None) << what;
        // Checked after each case, so that leftovers of one can't be blamed on the next.
        EXPECT_EQ(saved(), before) << what;
    }
}

TEST_F(InstallTest, AnInterruptedExchangeIsFinishedAtTheNextStart)
{
    // The moment between the two renames: the old folder is already .old, and the complete new one
    // still .next.
    std::filesystem::rename(updateFolder(), updateFolder().string() + ".old");
    Files::writeFile(updateFolder().string() + ".next/res/old.png", "new");
    finishInstall();
    EXPECT_EQ(saved(), (std::map<std::string, std::string>{{"saved/updateres/res/old.png", "new"}}));

    // Now there is no .next to take, so the old folder has to come back.
    std::filesystem::rename(updateFolder(), updateFolder().string() + ".old");
    finishInstall();
    EXPECT_EQ(saved(), (std::map<std::string, std::string>{{"saved/updateres/res/old.png", "new"}}));

    // The folder is in its place this time, so .next counts as unfinished and must go.
    Files::writeFile(updateFolder().string() + ".next/res/old.png", "half an upda");
    finishInstall();
    EXPECT_EQ(saved(), (std::map<std::string, std::string>{{"saved/updateres/res/old.png", "new"}}));
}

TEST_F(InstallTest, UpdatesThatEndAStartAreDroppedAndNotTakenAgain)
{
    saveversion("3110");
    EXPECT_TRUE(dropUpdates());
    EXPECT_EQ(getlocalversion(), VERSION);
    EXPECT_TRUE(isrefused("3110"));
    // Only the version that was in use is refused, so a later one can still bring the repair.
    EXPECT_FALSE(isrefused("3111"));
    // The folder is gone by now, so there is nothing to drop.
    EXPECT_FALSE(dropUpdates());
}
