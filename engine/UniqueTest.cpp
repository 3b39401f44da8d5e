/*
 * Checks that a name taken twice ends the program with code 3 and a message that names it, for
 * addUnique itself, for samples and for saved parts.
 */
#include "engine/Unique.h"

#include "engine/Sample.h"
#include "server/Parts.h"

#include <gtest/gtest.h>

TEST(UniqueDeathTest, ANameThatIsTakenTwiceStopsTheProgramAndIsNamed)
{
    std::map<int, int> known;
    addUnique(known, 7, 1, "screens of the state");
    addUnique(known, 8, 2, "screens of the state");
    EXPECT_EQ(known, (std::map<int, int>{{7, 1}, {8, 2}}));

    const auto stops = testing::ExitedWithCode(3);
    // Runs in a child process, so the test outlives the exit.
    EXPECT_EXIT(addUnique(known, 7, 3, "screens of the state"), stops, "two screens of the state 7");
    const auto taken = [] {
        for (int i = 0; i < 2; i++)
            Sample("MsgBox of a test", [](Scene&) {});
    };
    EXPECT_EXIT(taken(), stops, "two samples called MsgBox of a test");
    // Once is enough here: the name must be taken already.
    EXPECT_EXIT(PartName("profile"), stops, "two saved parts called profile");
}
