/*
 * Takes the lock twice within one process, which works because flock belongs to each opening of
 * the file and not to the process.
 */
#include "engine/FolderLock.h"

#include "engine/TestFolder.h"

#include <gtest/gtest.h>

TEST(FolderLock, HoldsAFolderForOneAtATime)
{
    const TestFolder folder;
    {
        const FolderLock first(folder), second(folder);
        EXPECT_FALSE(first.isOthers());
        EXPECT_TRUE(second.isOthers());
    }
    EXPECT_FALSE(FolderLock(folder).isOthers()) << "it ends with its holder";
}
