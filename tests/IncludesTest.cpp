/*
 * Holds the quoted includes of engine, client and server against the order of the folders. Lines
 * run through check, which cuts out the included path and hands both paths to complaint. That
 * ranks them by floorOf, compares their features and returns the first broken rule as text, or an
 * empty string when none is broken. Only paths are compared; the included files aren't looked
 * into.
 */
#include "tests/Sources.h"

#include <gtest/gtest.h>

namespace {

// Each floor of the house may use those below it.
int floorOf(const std::string& file)
{
    static const std::vector<std::pair<std::string, int>> floors{{"engine/", 0}, {"constant/", 1},
        {"data/", 1}, {"network/", 2}, {"rules/", 2}, {"server/", 3}, {"sdk/", 3}, {"utility/", 4},
        {"game/", 5}, {"app/", 6}, {"update/", 6}};
    for (const auto& [start, floor] : floors)
        if (file.starts_with(start))
            return floor;
    return -1;  // Made by the build, or a library's.
}

// "login" for game/login/..., nothing for what all features share.
std::string featureOf(const std::string& file)
{
    if (file.starts_with("game/popups/") || file.starts_with("game/owned/"))
        return "";
    // In "game/login/Login.h" the slash is found at 10, so the five letters from 5 on give
    // "login"; "game/Game.h" has no second slash and belongs to no feature.
    const size_t end = file.find('/', 5);
    return file.starts_with("game/") && end != std::string::npos ? file.substr(5, end - 5) : "";
}

std::string complaint(const std::string& from, const std::string& to)
{
    const int low = floorOf(from), high = floorOf(to);
    if (high < 0 || low < 0)
        return {};
    // sdk/ shares floor 3 with server/, so the comparison of floors below would let it through.
    if (from.starts_with("server/") && high > 2 && !to.starts_with("server/"))
        return "the server knows engine, data, network and rules only";
    if (high > low)
        return "a lower floor knows nothing of a higher one";
    if (to.starts_with("server/") && from.starts_with("game/") && !from.starts_with("game/Sample"))
        return "only tests and samples know the server; a feature asks it";
    const std::string feature = featureOf(from), other = featureOf(to);
    // A file without a feature, as in app/, is held to the door as well, since "" differs from
    // other.
    if (!other.empty() && feature != other && to != "game/" + other + "/" + other + ".h")
        return "features meet at their doors alone: game/" + other + "/" + other + ".h";
    return {};
}

TEST(Includes, FloorsKnowOnlyThoseBelow)
{
    const std::string include = "#include \"";
    int read = 0;
    const auto check = [&](std::string file, const std::string& line) {
        if (!line.starts_with(include) || file.ends_with("Test.cpp") || file.ends_with("Test.h")
            || file.ends_with("Sample.cpp"))
            return;
        if (file.starts_with("client/"))
            file = file.substr(7);
        const std::string other = line.substr(include.size(), line.rfind('"') - include.size());
        EXPECT_EQ(complaint(file, other), "") << file << " includes " << other;
        read++;
    };
    for (const char* folder : {"engine", "client", "server"})
        eachLine(folder, check);
    // Were no lines read, nothing could fail; this keeps the test from passing empty.
    EXPECT_GT(read, 100);
}

}
