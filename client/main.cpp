// The client: ./play
#include "app/ErrorHook.h"
#include "app/LocalServer.h"
#include "app/MyApp.h"
#include "app/scenes/LogoScene.h"
#include "data/Texts.h"
#include "data/ZipLoader.h"
#include "engine/FolderLock.h"
#include "engine/Layout.h"
#include "engine/Log.h"
#include "engine/Pictures.h"
#include "engine/Settings.h"
#include "engine/Stage.h"
#include "update/Install.h"

namespace {

// The window may take any shape while it is open, but screens are built for an upright one.
Screen::Place upright(Screen::Place place)
{
    place.height = std::max(place.height, 480);
    place.width = std::clamp(place.width, place.height * 9 / 20, place.height * 3 / 4);
    return place;
}

Screen::Options window()
{
    Screen::Options options{.title = common::getLanguageString("@chijile")};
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

int play()
{
    Files::clearSearchPaths();
    finishInstall();
    openPackages();
    MyApp app;
    const LocalServer server(LocalServer::Clock::Doubted);
    Pictures::get(LogoScene::picture);  // Read while the window opens.
    const Screen::Options options = window();
    std::optional<Stage> stage;
    try {
        stage.emplace(options);
    } catch (const std::exception& error) {
        logLine(std::string(error.what())
            + "\nThe client needs a display. Without one, ./tour DIR leaves a picture of each screen in "
              "DIR.");
        return 1;
    }
    stage->keyLeft.connect([](Key key) {
        if (key == Key::F5)
            Layout::reload();
    });
    app.run();
    const int code = stage->loop();
    remember(stage->screen().place());
    return code;
}

}

int main()
{
    installErrorHook();
    const FolderLock lock(Files::writableFolder());
    if (lock.isOthers()) {
        logLine("The client is running already, and plays in " + Files::writableFolder().string() + ".");
        return 1;
    }
    while (true) {
        try {
            return play();
        } catch (const std::exception& error) {
            reportError(error.what());
        }
        if (!dropUpdates())
            return 1;
    }
}
