#include "engine/Files.h"

#include <gtest/gtest.h>

#include <sstream>

namespace {

// Each floor of the house may use those below it. Two small headers stand lower than their folder says.
int floorOf(const std::string& file)
{
    static const std::vector<std::pair<std::string, int>> floors {{"game/common.h", 1}, {"app/config.h", 1},
        {"engine/", 0}, {"constant/", 1}, {"data/", 1}, {"network/", 2}, {"server/", 3}, {"sdk/", 3}, {"utility/", 4},
        {"game/", 5}, {"app/", 6}, {"update/", 6}};
    for (const auto& [start, floor] : floors)
        if (file.starts_with(start))
            return floor;
    return -1;  // Made by the build, or a library's.
}

// "login" for game/login/..., nothing for what all features share.
std::string featureOf(const std::string& file)
{
    const size_t end = file.find('/', 5);
    return file.starts_with("game/") && end != std::string::npos ? file.substr(5, end - 5) : "";
}

std::string complaint(const std::string& from, const std::string& to)
{
    const int low = floorOf(from), high = floorOf(to);
    if (high < 0 || low < 0)
        return {};
    if (from.starts_with("server/") && high > 2 && !to.starts_with("server/"))
        return "the server knows engine, data and network only";
    if (high > low)
        return "a lower floor knows nothing of a higher one";
    const std::string feature = featureOf(from), other = featureOf(to);
    if (!other.empty() && feature != other && to != "game/" + other + "/" + other + ".h")
        return "features meet at their doors alone: game/" + other + "/" + other + ".h";
    return {};
}

TEST(Includes, FloorsKnowOnlyThoseBelow)
{
    const Files::Path root = (Files::contentFolder() / "../..").lexically_normal();
    const std::string include = "#include \"";
    int read = 0;
    for (const char* folder : {"engine", "client", "server"}) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder)) {
            const std::string name = entry.path().filename().string(), kind = entry.path().extension().string();
            if ((kind != ".h" && kind != ".cpp") || name.ends_with("Test.cpp") || name.ends_with("Test.h")
                || name.ends_with("Sample.cpp"))
                continue;
            std::string file = entry.path().lexically_relative(root).string();
            if (file.starts_with("client/"))
                file = file.substr(7);
            std::istringstream text(Files::readFile(entry.path()).value_or(""));
            for (std::string line; std::getline(text, line);) {
                if (!line.starts_with(include))
                    continue;
                const std::string other = line.substr(include.size(), line.rfind('"') - include.size());
                EXPECT_EQ(complaint(file, other), "") << file << " includes " << other;
                read++;
            }
        }
    }
    EXPECT_GT(read, 100);
}

}
