/*
 * Checks that a chosen button gets its own title colour back, and that a quick row of clicks opens
 * one scene only.
 */
#include "engine/Button.h"
#include "engine/StageTest.h"

struct ButtonTest : StageTest { };

TEST_F(ButtonTest, ATitleComesBackToItsOwnColourWhenTheButtonIsNoLongerChosen)
{
    Button& button = scene().add<Button>("", "女");
    const Color own = button.title().style().color, chosen = Color::hex(0x7a1b12);
    button.setTitleColor(chosen, Button::Look::Selected);
    button.setSelected(true);
    EXPECT_EQ(button.title().style().color, chosen);
    button.setSelected(false);
    EXPECT_EQ(button.title().style().color, own);
}

TEST_F(ButtonTest, ADoubleClickEndsWhereItsFirstHalfOpensAnotherScene)
{
    int opened = 0;
    // It refers to itself, so each scene it makes has a button that opens another of the same
    // kind.
    const std::function<std::unique_ptr<Scene>()> next = [&] {
        auto scene = std::make_unique<Scene>();
        Button& button = scene->add<Button>();
        button.setSize(100, 100);
        button.onTap([&] {
            opened++;
            stage.replace(next());
        });
        return scene;
    };
    stage.replace(next());
    for (const int expected : {1, 2}) {
        pass(10);
        // Each new button starts without an earlier tap, so its own interval would not stop the
        // second click.
        for (int click = 0; click < 3; click++) {
            tapAtOnce({50, 50});
            pass(1);
        }
        EXPECT_EQ(opened, expected);
    }
}
