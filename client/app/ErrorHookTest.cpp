/*
 * Throws inside guarded() and checks that stderr shows the dashes, the message and the name of the
 * throwing function; the hook is taken out before the checks.
 */
#include "app/ErrorHook.h"

#include "engine/Log.h"

#include <gtest/gtest.h>

#include <stdexcept>

void failDeepInside()
{
    throw std::runtime_error("no such hero");
}

TEST(ErrorHookTest, TellsWhereAnErrorCameFrom)
{
    installErrorHook();
    testing::internal::CaptureStderr();
    EXPECT_FALSE(guarded(failDeepInside));
    const std::string said = testing::internal::GetCapturedStderr();
    setErrorHook({});
    EXPECT_TRUE(said.starts_with(std::string(40, '-') + "\nerror: no such hero\n\n")) << said;
    EXPECT_NE(said.find("failDeepInside"), said.npos) << said;
}
