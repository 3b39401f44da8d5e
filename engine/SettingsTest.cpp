/*
 * Checks that settings survive a restart, that a copy stands in for a damaged file, that others
 * can't read what is saved, and that a file with a key refuses a changed text. A restart is played
 * within one process by exchanging the writable folder and changing it back. What is to survive it
 * must be flushed before, since Settings then forgets what it holds in memory.
 */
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
        // The question itself makes Settings notice the other folder. Without it the right folder
        // would be back before anyone looked, and nothing would be read again.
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

TEST_F(SettingsTest, ADamagedFileIsKeptAndItsCopyTakesItsPlace)
{
    using Damage = SaveFile::Damage;
    // The comma before the closing brace is no valid JSON.
    const auto damage = [this] { Files::writeFile(folder / "settings.json", R"({"accid": "5",})"); };
    damage();
    restart();
    EXPECT_FALSE(Settings::has("accid")) << "there is no copy yet";
    EXPECT_EQ(Settings::takeDamage(), Damage::Lost);

    Settings::set("accid", "7");
    Settings::flush();
    damage();
    // The first restart takes the copy and mends the file, so the second finds nothing wrong.
    for (const Damage found : {Damage::Mended, Damage::None}) {
        restart();
        EXPECT_EQ(Settings::text("accid"), "7");
        EXPECT_EQ(Settings::takeDamage(), found);
        EXPECT_EQ(Settings::takeDamage(), Damage::None);
    }
    EXPECT_EQ(Files::readFile(folder / "settings.json.damaged"), R"({"accid": "5",})");
}

TEST_F(SettingsTest, NobodyElseReadsWhatIsSaved)
{
    Settings::set("secret", "7");
    Settings::flush();
    int files = 0;
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        // Octal: the owner may read and write, all others nothing.
        EXPECT_EQ(int(file.status().permissions()), 0600) << file.path();
        files++;
    }
    EXPECT_EQ(files, 2) << "the file and its copy";
}

TEST_F(SettingsTest, ASaveFileWithAKeyRefusesOtherHands)
{
    const Json gold = Json::object({{"gold", 5}});
    SaveFile file("purse.txt", "key");
    EXPECT_EQ(file.load(), Json::object());
    ASSERT_TRUE(file.save(gold));
    EXPECT_EQ(file.load(), gold);

    std::string text = *Files::readFile(folder / "purse.txt");
    text[text.find('5')] = '9';
    Files::writeFile(folder / "purse.txt", text);
    // The copy still holds what was saved.
    EXPECT_EQ(file.load(), gold);
    // With another key neither the file nor its copy is accepted, which leaves an empty record.
    EXPECT_EQ(SaveFile("purse.txt", "other").load(), Json::object());
}
