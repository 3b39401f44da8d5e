#include "engine/Settings.h"

#include "engine/SaveFile.h"
#include "engine/TestFolder.h"

#include <gtest/gtest.h>

namespace {

class SettingsTest : public testing::Test {
protected:
    void restart()
    {
        Files::setWritableFolder(folder / "elsewhere");
        Settings::has("");
        Files::setWritableFolder(folder);
    }

    const TestFolder folder;
};

}

TEST_F(SettingsTest, ValuesSurviveARestart)
{
    Settings::set("VERSION", "3110");
    Settings::set("enable_music", false);
    Settings::set("server", 7);
    Settings::set("old", 1);
    Settings::remove("old");
    Settings::flush();
    restart();

    EXPECT_EQ(Settings::text("VERSION", "0"), "3110");
    EXPECT_FALSE(Settings::truth("enable_music", true));
    EXPECT_EQ(Settings::integer("server"), 7);
    EXPECT_EQ(Settings::text("old", "none"), "none");
}

TEST_F(SettingsTest, ADamagedFileCountsAsNone)
{
    Files::writeFile(folder / "settings.json", R"({"VERSION":"31)");
    restart();
    EXPECT_EQ(Settings::text("VERSION", "0"), "0");
    Settings::set("VERSION", "3110");
    Settings::flush();
    restart();
    EXPECT_EQ(Settings::text("VERSION", "0"), "3110");
}

TEST_F(SettingsTest, ASaveFileWithAKeyRefusesOtherHands)
{
    const Json gold = Json::object({{"gold", 5}});
    const SaveFile file("purse.txt", "key");
    EXPECT_EQ(file.load(), Json::object());
    ASSERT_TRUE(file.save(gold));
    EXPECT_EQ(file.load(), gold);
    EXPECT_EQ(SaveFile("purse.txt", "other").load(), Json::object());

    std::string text = *Files::readFile(folder / "purse.txt");
    text[text.find('5')] = '9';
    Files::writeFile(folder / "purse.txt", text);
    EXPECT_EQ(file.load(), Json::object());
}
