#include "data/data_tutorial_tutorial.h"
#include "tests/Sources.h"

#include <gtest/gtest.h>

// A step whose button nobody registers would never show, and what comes after it neither.
TEST(Guidance, PointsOnlyAtButtonsThatAScreenRegisters)
{
    std::string known;
    for (const char* folder : {"client", "content/layouts"})
        eachLine(folder, [&](const std::string&, const std::string& line) { known += line + '\n'; });
    std::set<std::string> missing;
    for (const auto& step : table<data_tutorial_tutorial>())
        if (known.find('"' + step.btn + '"') == known.npos)
            missing.insert(step.btn);
    EXPECT_EQ(missing, std::set<std::string>());
}
