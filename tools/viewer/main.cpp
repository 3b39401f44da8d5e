// Opens one screen or widget alone:   viewer NAME [size 640x1385] [steps ...]
//     tap TEXT | touch X,Y | drag X,Y,DX,DY | type TEXT | until TEXT | wait SECONDS | picture FILE | read
// With steps it needs no display and ends after the last one.
#include "app/LocalServer.h"
#include "app/MyApp.h"
#include "data/ZipLoader.h"
#include "engine/Clock.h"
#include "engine/Layout.h"
#include "engine/Sample.h"
#include "engine/Visitor.h"

#include <cstdio>
#include <cstring>

int main(int count, char** arguments)
try {
    const auto& samples = Sample::all();
    const auto sample = count > 1 ? samples.find(arguments[1]) : samples.end();
    if (sample == samples.end()) {
        std::puts("viewer NAME [size 640x960] [tap TEXT | touch X,Y | drag X,Y,DX,DY | type TEXT | until "
                  "TEXT | wait SECONDS | picture FILE | read] ...");
        for (const auto& [name, open] : samples)
            std::printf("  %s\n", name.c_str());
        return 2;
    }
    Screen::Options options{.title = arguments[1]};
    int next = 2;
    if (count > 3 && !std::strcmp(arguments[2], "size")) {
        std::sscanf(arguments[3], "%dx%d", &options.width, &options.height);
        next = 4;
    }
    options.hidden = next < count;
    if (options.hidden)
        options.width *= 2, options.height *= 2;  // Pictures are halved when they are saved.
    openPackages();
    MyApp app;
    const LocalServer server;
    if (options.hidden)
        Clock::hold(Clock::now());
    Stage stage(options);
    stage.keyLeft.connect([](Key key) {
        if (key == Key::F5)
            Layout::reload();
    });
    auto scene = std::make_unique<Scene>();
    Scene& shown = *scene;
    stage.replace(std::move(scene));
    stage.frame(0s);
    sample->second(shown);
    if (!options.hidden)
        return stage.loop();

    Visitor visitor(stage);
    visitor.pass(300ms);
    for (; next < count; next++) {
        const std::string what = arguments[next];
        if (what == "read") {
            for (const std::string& text : visitor.reads())
                std::puts(text.c_str());
        } else if (next + 1 >= count || !visitor.take(what, arguments[++next])) {
            std::fprintf(stderr, "can't %s %s\n", what.c_str(), next < count ? arguments[next] : "");
            return 1;
        }
    }
    return 0;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
