/*
 * Checks the lookup order, the limits of names and the replacing of files, on real files in a test
 * folder.
 */
#include "engine/Files.h"

#include "engine/TestFolder.h"

#include <gtest/gtest.h>

namespace {

class FilesTest : public testing::Test {
protected:
    FilesTest()
    {
        // The content folder has to be set first, since the relative "res" is joined to it at the
        // moment it is added.
        Files::setContentFolder(top / "content");
        Files::addSearchPath(top / "updateres/res");
        Files::addSearchPath("res");
        Files::writeFile(top / "secret.txt", "secret");
        Files::writeFile(top / "content/res/ui/a.txt", "built in");
    }

    const TestFolder top;
};

}

TEST_F(FilesTest, DownloadedFilesComeBeforeBuiltInOnes)
{
    EXPECT_EQ(Files::read("ui/a.txt"), "built in");
    Files::writeFile(top / "updateres/res/ui/a.txt", "downloaded");
    EXPECT_EQ(Files::read("ui/a.txt"), "downloaded");
    // A folder exists under this name, but only regular files are found.
    EXPECT_FALSE(Files::read("ui"));
    EXPECT_FALSE(Files::read("ui/b.txt"));
}

TEST_F(FilesTest, NoNameLeadsOut)
{
    // Names through these links look harmless as text; only the resolved place shows that they
    // leave the search path.
    std::filesystem::create_symlink(top, top / "content/res/out");
    std::filesystem::create_symlink(top / "secret.txt", top / "content/res/link.txt");
    // The target is relative to the link's own folder, so this one ends at content/res/ui/a.txt
    // and stays inside.
    std::filesystem::create_symlink("ui/a.txt", top / "content/res/inside.txt");

    for (const std::string& name : {std::string("../../secret.txt"), std::string("ui/../../../secret.txt"),
             (top / "secret.txt").string(), std::string("out/secret.txt"), std::string("link.txt"),
             std::string()})
        EXPECT_FALSE(Files::find(name)) << name;
    EXPECT_TRUE(Files::find("inside.txt"));
}

TEST_F(FilesTest, AFailedWriteLeavesTheOldFile)
{
    // A folder that isn't empty stands where the file should go, so the write succeeds and the
    // rename fails.
    std::filesystem::create_directories(top / "full/a.txt/x");
    EXPECT_FALSE(Files::writeFile(top / "full/a.txt", "new"));
    EXPECT_TRUE(std::filesystem::exists(top / "full/a.txt/x"));
    EXPECT_FALSE(std::filesystem::exists(top / "full/a.txt.new"));
}
