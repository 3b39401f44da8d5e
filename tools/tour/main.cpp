// Walks the client as a player would and leaves a picture of each screen:
//     tour DIR [size 640x1385] [player FOLDER] [ROUTE ...]
// Routes are tools/tour/*.route: one step a line, as Visitor::take knows them; "picture" takes a plain name
// here, "later HOURS" lets time pass, and "play TEXT" plays as a beginner does until that can be read. Every
// route goes on where the one before it ended, and so does the player of a folder, who is else new each time.
#include "app/LocalServer.h"
#include "app/MyApp.h"
#include "data/Texts.h"
#include "data/ZipLoader.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Visitor.h"
#include "tools/tour/Beginner.h"

#include <cstdio>
#include <cstring>
#include <fstream>

namespace {

struct Tour {
    Visitor visitor;
    Files::Path folder;
    int pictures = 0;
    Beginner beginner{visitor, [this](const std::string& name) { picture(name); }};

    bool picture(const std::string& name)
    {
        const std::string number = std::to_string(++pictures);
        return visitor.take(
            "picture", (folder / ((pictures < 10 ? "0" : "") + number + "-" + name + ".png")).string());
    }

    static bool later(const std::string& hours)
    {
        Clock::pass(std::chrono::hours(std::atoi(hours.c_str())));
        return true;
    }

    bool walk(const Files::Path& route)
    {
        std::ifstream lines(route);
        std::string line;
        for (int number = 1; std::getline(lines, line); number++) {
            if (line.empty() || line[0] == '#')
                continue;
            const size_t gap = std::min(line.find(' '), line.size());
            const std::string step = line.substr(0, gap), value = line.substr(std::min(gap + 1, line.size()));
            if (step == "picture"     ? picture(value)
                    : step == "play"  ? beginner.play(value)
                    : step == "later" ? later(value)
                                      : visitor.take(step, value))
                continue;
            std::fprintf(
                stderr, "%s:%d: can't %s. What can be read here:\n", route.c_str(), number, line.c_str());
            for (const std::string& text : visitor.reads())
                std::fprintf(stderr, "    %s\n", text.c_str());
            picture("stuck");
            return false;
        }
        return true;
    }
};

}

int main(int count, char** arguments)
{
    if (count < 2)
        return std::puts("tour DIR [size 640x1385] [player FOLDER] [ROUTE ...]"), 2;
    Screen::Options options{.hidden = true};
    int next = 2;
    if (count > 3 && !std::strcmp(arguments[2], "size")) {
        std::sscanf(arguments[3], "%dx%d", &options.width, &options.height);
        next = 4;
    }
    Files::Path player = std::filesystem::temp_directory_path() / ("tour" + std::to_string(getpid()));
    const bool isKept = count > next + 1 && !std::strcmp(arguments[next], "player");
    if (isKept) {
        player = std::filesystem::absolute(arguments[next + 1]);
        next += 2;
    }
    options.width *= 2, options.height *= 2;  // Pictures are halved when they are saved.
    std::vector<Files::Path> routes(arguments + next, arguments + count);
    if (routes.empty()) {
        for (const auto& entry : std::filesystem::directory_iterator("tools/tour"))
            if (entry.path().extension() == ".route")
                routes.push_back(entry.path());
        std::sort(routes.begin(), routes.end());
    }
    const Files::Path folder = arguments[1];
    std::filesystem::create_directories(folder);
    Files::setWritableFolder(player);

    openPackages();
    MyApp app;
    int code = 0;
    {
        const LocalServer server;
        Clock::hold(Clock::now());
        Stage stage(options);
        app.run();
        Tour tour{Visitor(stage), folder};
        for (const Files::Path& route : routes)
            if (!tour.walk(route)) {
                code = 1;
                break;
            }
        std::printf("%d pictures in %s\n", tour.pictures, folder.c_str());
    }
    if (!isKept)
        std::filesystem::remove_all(player);
    return code;
}
