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
