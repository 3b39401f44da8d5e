/*
 * Round trips in memory: archives are written, read back and compared, then cut short, altered or
 * given names that lead out of their folder. A reading that fails must bring nothing at all, not a
 * part of the files.
 */
#include "engine/Package.h"

#include "engine/Zip.h"

#include <gtest/gtest.h>

TEST(Zip, RefusesWhatIsDamagedOrLeadsOut)
{
    const std::string archive = Zip::write({{"res/a.txt", std::string(1000, 'a')}, {"b.txt", "second"}});
    const auto files = Zip::read(archive);
    ASSERT_TRUE(files && files->size() == 2);
    EXPECT_EQ((*files)[1].bytes, "second");

    // Unpacked, the files hold 1000 + 6 = 1006 bytes, so this limit is short by one.
    EXPECT_FALSE(Zip::read(archive, 1005));
    EXPECT_FALSE(Zip::read(archive.substr(0, archive.size() - 30)));
    EXPECT_FALSE(Zip::read("no archive"));
    EXPECT_FALSE(Zip::read(Zip::write({{"../a.txt", "out"}})));
    EXPECT_FALSE(Zip::read(Zip::write({{"/tmp/a.txt", "out"}})));
    std::string changed = archive;
    // One letter changes and the length stays, so the sizes alone can't give it away.
    changed[changed.find("second")] = 'S';
    EXPECT_FALSE(Zip::read(changed));
}

TEST(Package, KeepsModulesUnderTheirNames)
{
    const Package made({{"data.data_url", R"({"values":{}})"}, {"data.data_debug", "{}"}});
    const std::string archive = made.write();
    const std::optional<Package> package = Package::read(archive);
    ASSERT_TRUE(package);
    EXPECT_EQ(package->names(), (std::vector<std::string>{"data.data_debug", "data.data_url"}));
    EXPECT_EQ(package->module("data.data_url"), R"({"values":{}})");
    EXPECT_FALSE(package->module("data.data_none"));
    // The same modules must give the same bytes at each writing.
    EXPECT_EQ(archive, made.write());
    EXPECT_TRUE(Package::read(Package().write()));
}
