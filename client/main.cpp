// The client: ./play
#include "app/ErrorHook.h"
#include "app/LocalServer.h"
#include "app/MyApp.h"
#include "app/scenes/LogoScene.h"
#include "data/Texts.h"
#include "data/ZipLoader.h"
#include "engine/FolderLock.h"
#include "engine/Image.h"
#include "engine/Layout.h"
#include "engine/Log.h"
#include "engine/Pictures.h"
#include "engine/Settings.h"
#include "engine/Stage.h"
#include "update/Install.h"
#include "utility/MsgBox.h"

namespace {

// The window may take any shape while it is open, but screens are built for an upright one.
Screen::Place upright(Screen::Place place)
{
    // The height is settled first, since both limits of the width come from it. A place of 1200 by
    // 400 becomes 480 high, which allows widths from 216 to 360, so it ends as 360 by 480.
    place.height = std::max(place.height, 480);
    place.width = std::clamp(place.width, place.height * 9 / 20, place.height * 3 / 4);
    return place;
}

Screen::Options window()
{
    Screen::Options options{.title = common::getLanguageString("@chijile")};
    // One key stands for all four, because remember() writes them together. Without it the place
    // keeps its default.
    if (Settings::has("window_width"))
        options.place = upright({int(Settings::integer("window_x")), int(Settings::integer("window_y")),
            int(Settings::integer("window_width")), int(Settings::integer("window_height"))});
    return options;
}

void remember(const Screen::Place& place)
{
    Settings::set("window_x", place.x);
    Settings::set("window_y", place.y);
    Settings::set("window_width", place.width);
    Settings::set("window_height", place.height);
    Settings::flush();
}

std::unique_ptr<Stage> openStage(const Screen::Options& options)
{
    try {
        // A failure to open becomes a null here. Otherwise it would reach the catch in main(),
        // which drops updates and plays again, and that brings no display.
        return std::make_unique<Stage>(options);
    } catch (const std::exception& error) {
        logLine(std::string(error.what())
            + "\nThe client needs a display. Without one, ./tour DIR leaves a picture of each screen in "
              "DIR.");
        return nullptr;
    }
}

int play()
{
    // main() may call play() again after a failure, so the search paths of an earlier try are
    // cleared before the packages are opened.
    Files::clearSearchPaths();
    finishInstall();
    openPackages();
    MyApp app;
    const LocalServer server(LocalServer::Clock::Doubted);
    Pictures::get(LogoScene::picture);  // Read while the window opens.
    const auto stage = openStage(window());
    if (!stage)
        return 1;
    stage->keyLeft.connect([](Key key) {
        if (key == Key::F5)
            Layout::reload();
    });
    app.run();
    // The place is read while the stage still exists. A run that ends in an exception remembers
    // none.
    const int code = stage->loop();
    remember(stage->screen().place());
    return code;
}

// Two would spoil each other's accounts. The second one tells so, and saves nothing.
void turnAway()
{
    openPackages();
    const MyApp app;
    const auto stage = openStage(window());
    if (!stage)
        return;
    auto scene = std::make_unique<Scene>();
    scene->add<Image>("ui/jpg_bg/gamelogo.jpg").cover(scene->size());
    // Holding the stage by reference is enough, since the box is used only while loop() runs
    // below.
    const auto leave = [&stage] { stage->quit(); };
    scene->add<MsgBox>(MsgBox::Params{.content = "@AlreadyOpen", .leftBtnFunc = leave, .midBtnFunc = leave});
    stage->replace(std::move(scene));
    stage->loop();
}

}

int main()
{
    installErrorHook();
    // The lock is held until main() returns, so it also covers every further try in the loop.
    const FolderLock lock(Files::writableFolder());
    if (lock.isOthers()) {
        logLine("The client is running already, and plays in " + Files::writableFolder().string() + ".");
        guarded(turnAway);
        return 1;
    }
    while (true) {
        try {
            return play();
        } catch (const std::exception& error) {
            reportError(error.what());
        }
        // Another try is made only if dropUpdates() gives true; otherwise the same failure could
        // repeat without end.
        if (!dropUpdates())
            return 1;
    }
}
