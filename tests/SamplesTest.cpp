#include "engine/Sample.h"
#include "engine/StageTest.h"

namespace {

using Samples = StageTest;

// Whatever can be opened can be closed again, at once or after a while, and while its requests are under way.
TEST_F(Samples, OpenAndCloseAtAnyTime)
{
    ASSERT_FALSE(Sample::all().empty());
    for (const auto& [name, open] : Sample::all())
        for (const Seconds time : {0ms, 300ms}) {
            SCOPED_TRACE(name);
            open(scene());
            EXPECT_FALSE(scene().children().empty());
            pass(int(time / 16ms) + 1, 16ms);
            stage.paint();
            stage.replace(std::make_unique<Scene>());
            pass(2, 16ms);
        }
}

}
