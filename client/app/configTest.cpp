/*
 * Checks the order of the resource folders, with and without an edition, and what the first line
 * of the debug file does to the three build switches.
 */
#include "app/config.h"

#include "constant/BuildSwitches.h"
#include "data/ZipLoader.h"
#include "engine/TestFolder.h"

#include <gtest/gtest.h>

TEST(config, UpdatedResourcesComeBeforeBuiltInOnes)
{
    const std::string u = updateFolder().string() + "/";
    // A phone ignores the language index 1 and gets no scripts/, which leaves two roots of five
    // folders.
    EXPECT_EQ(searchPaths("android", 1),
        (std::vector<std::string>{u, u + "res/", u + "res/ui/", u + "res/ccbi/", u + "res/fonts/", "", "res/",
            "res/ui/", "res/ccbi/", "res/fonts/"}));
    // Two roots of six folders: 0 and 9 lie outside the editions' range and add nothing.
    EXPECT_EQ(searchPaths("linux", 0).size(), 12u);
    EXPECT_EQ(searchPaths("linux", 9).size(), 12u);

    const std::vector<std::string> edition = searchPaths("linux", 1);
    std::vector<std::string> folders;
    // Each root adds six folders and begins with itself, so every sixth entry is a root.
    for (size_t i = 0; i < edition.size(); i += 6)
        folders.push_back(edition[i]);
    EXPECT_EQ(folders,
        (std::vector<std::string>{u + "platforms/Inland_android_tamvo/", u, "platforms/Inland_android_tamvo/",
            "platforms/Inland_android/", "platforms/Inland/", ""}));
}

TEST(config, TheDebugFileChoosesTheServers)
{
    const TestFolder folder;
    struct Case {
        const char* file;
        bool dev, cloud, version;
    };
    // Text after the line end is ignored; a word or an empty file counts as 100. All three
    // switches are set anew each time, so no case leans on the one before.
    for (const Case& one :
        {Case{"103\r\nrest", false, true, true}, {"101", true, false, true}, {"102\n", false, false, true},
            {"104", true, false, false}, {"many", false, false, false}, {"", false, false, false}}) {
        Files::writeFile(folder / "is_debug_mode.debug", one.file);
        chooseServers(debugValue());
        EXPECT_EQ(DEV_BUILD, one.dev) << one.file;
        EXPECT_EQ(YUN_BUILD, one.cloud) << one.file;
        EXPECT_EQ(VERSION_CHECK_DEBUG, one.version) << one.file;
    }
}
