// Opens one screen or widget alone:   viewer NAME [size 640x1385] [steps ...]
//     tap TEXT | touch X,Y | drag X,Y,DX,DY | type TEXT | wait SECONDS | picture FILE | read
// With steps it needs no display and ends after the last one.
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Pictures.h"
#include "engine/Sample.h"
#include "engine/Visitor.h"



#include <cstdio>
#include <cstdlib>
#include <cstring>

namespace {

std::vector<float> numbers(const char* text)
{
    std::vector<float> all;
    for (char* end = nullptr; *text; text = *end ? end + 1 : end) {
        all.push_back(std::strtof(text, &end));
        if (end == text)
            break;
    }
    return all;
}

bool take(Stage& stage, Visitor& visitor, const std::string& what, const char* value)
{
    const auto n = numbers(value);
    if (what == "tap")
        return visitor.tap(value) || visitor.tapNamed(value);
    if (what == "touch" && n.size() == 2)
        return visitor.tap({n[0], n[1]}), true;
    if (what == "drag" && n.size() == 4)
        return visitor.drag({n[0], n[1]}, {n[2], n[3]}), true;
    if (what == "type")
        return visitor.type(value), true;
    if (what == "wait" && n.size() == 1)
        return visitor.pass(Seconds(n[0])), true;
    if (what == "picture")
        return Files::writeFile(value, Pictures::encodePng(stage.picture()));
    return false;
}

}

int main(int count, char** arguments)
{
    const auto& samples = Sample::all();
    const auto sample = count > 1 ? samples.find(arguments[1]) : samples.end();
    if (sample == samples.end()) {
        std::puts("viewer NAME [size 640x960] [tap TEXT | touch X,Y | drag X,Y,DX,DY | type TEXT | wait SECONDS | picture FILE | read] ...");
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
    for (const char* f : {"", "res/", "res/ui/", "res/ccbi/"}) Files::addSearchPath(f);
    Stage stage(options);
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
        } else if (next + 1 >= count || !take(stage, visitor, what, arguments[++next])) {
            std::fprintf(stderr, "can't %s %s\n", what.c_str(), next < count ? arguments[next] : "");
            return 1;
        }
    }
    return 0;
}
