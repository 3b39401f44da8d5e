// The client from its start to the logo, as its main() goes there.
#include "Bench.h"
#include "Show.h"

#include "app/LocalServer.h"
#include "app/MyApp.h"
#include "app/scenes/LogoScene.h"
#include "data/Texts.h"
#include "data/ZipLoader.h"
#include "engine/Pictures.h"
#include "engine/Stage.h"
#include "update/Install.h"

static const Bench start(
    "start",
    [] {
        // The order counts here: the install is finished before the packages are opened, and they
        // are open before the first picture and text are asked for.
        finishInstall();
        openPackages();
        MyApp app;
        const LocalServer server;
        Pictures::get(LogoScene::picture);
        Stage stage({.title = common::getLanguageString("@chijile")});
        app.run();
        stage.frame(0s);
        showFrames([&](int) {
            // Each frame moves the stage on by a fixed sixtieth of a second, however long the last
            // one really took.
            stage.frame(Seconds(1 / 60.f));
            stage.paint();
        });
    },
    Bench::Only);
