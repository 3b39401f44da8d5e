/*
 * Drives a Stage on SDL's dummy video driver by events pushed into SDL's own queue, and checks
 * what the game hears and shows. The fixture makes the stage and writes each background or
 * foreground signal as a word into one string. happens() pushes its events, those of the
 * application before those of the window, and lets the stage run a frame and a refresh. The tests
 * then compare that string, the number of draws and the bytes of the picture.
 */
#include "engine/EditBox.h"
#include "engine/Image.h"
#include "engine/Label.h"
#include "engine/Stage.h"

#include <SDL.h>

#include <gtest/gtest.h>

namespace {

// A window that nobody sees, with the events of a real one.
class ScreenTest : public testing::Test {
protected:
    ScreenTest()
    {
        // SDL reads this when its video starts, so it has to be set before the stage is made.
        setenv("SDL_VIDEODRIVER", "dummy", 1);
        stage.emplace();
        unsetenv("SDL_VIDEODRIVER");
        stage->background.connect([this] { heard += "away "; });
        stage->foreground.connect([this] { heard += "back "; });
        stage->replace(std::make_unique<Scene>());
        stage->frame(0s);
    }
    void happens(const std::vector<SDL_EventType>& events, const std::vector<SDL_WindowEventID>& ofWindow)
    {
        for (const SDL_EventType type : events) {
            SDL_Event event{.type = type};
            // SDL copies the event into its queue, so the local one may end here.
            SDL_PushEvent(&event);
        }
        for (const SDL_WindowEventID id : ofWindow) {
            SDL_Event event{.type = SDL_WINDOWEVENT};
            event.window.event = uint8_t(id);
            SDL_PushEvent(&event);
        }
        stage->frame(0s);
        stage->refresh();
    }

    std::optional<Stage> stage;
    std::string heard;
};

}

TEST_F(ScreenTest, WhoComesBackSeesWhatHeLeft)
{
    stage->scene()->add<Fill>(Color::hex(0x8b2f1f), Size{300, 300});
    stage->scene()->add<Label>("守灯录", TextStyle(40));
    stage->paint();
    const auto before = stage->picture().rgba;
    const Texture held({1, 1, {255, 255, 255, 255}});

    happens({SDL_APP_WILLENTERBACKGROUND, SDL_APP_DIDENTERBACKGROUND}, {SDL_WINDOWEVENT_MINIMIZED});
    EXPECT_EQ(heard, "away ") << "though phones tell it twice";
    // Had the frame below been drawn, the fill alone would count 1; the 2 is left from the
    // painting with the label.
    stage->scene()->children().back()->remove();
    happens({}, {});
    EXPECT_EQ(stage->screen().draws(), 2) << "phones end who draws meanwhile";

    happens({SDL_APP_DIDENTERFOREGROUND, SDL_RENDER_DEVICE_RESET}, {SDL_WINDOWEVENT_RESTORED});
    EXPECT_EQ(heard, "away back ");
    EXPECT_EQ(stage->screen().draws(), 1);
    EXPECT_TRUE(held.lost());
    stage->scene()->add<Label>("守灯录", TextStyle(40));
    stage->paint();
    EXPECT_TRUE(stage->picture().rgba == before);
}

TEST_F(ScreenTest, ALargeWindowComesBackLarge)
{
    happens({}, {SDL_WINDOWEVENT_MAXIMIZED});
    EXPECT_EQ(heard, "") << "it was there";
    // Here the window comes back by MAXIMIZED without any RESTORED, and that has to count as well.
    happens({}, {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_MAXIMIZED});
    EXPECT_EQ(heard, "away back ");
}

TEST_F(ScreenTest, AnErrorCostsTheEventItComesWithAlone)
{
    const auto fail = [](auto&&...) { throw std::runtime_error("no such hero"); };
    stage->keyLeft.connect(fail);
    stage->foreground.connect(fail);
    auto& box = stage->scene()->add<EditBox>(Size{200, 50});
    box.returned.connect(fail);
    box.focus();
    for (const SDL_Keycode key : {SDLK_RETURN, SDLK_F5}) {
        SDL_Event event{.type = SDL_KEYDOWN};
        event.key.keysym.sym = key;
        SDL_PushEvent(&event);
    }
    happens({}, {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED});
    EXPECT_FALSE(box.focused());
    EXPECT_EQ(heard, "away back ");

    Node& glow = stage->scene()->add<Node>();
    // The step throws, yet the node must still remove itself after it, which leaves the box as the
    // only child.
    glow.run(over(100ms, fail).then(removeSelf()));
    stage->frame(100ms);
    EXPECT_TRUE(stage->scene()->children().size() == 1) << "and a movement goes on";
}
