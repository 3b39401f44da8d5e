/*
 * Measures how fast pictures are read: first one large PNG, decoded by SDL_image and by the
 * client, then a whole screen that needs six such pages at once. For the screen it writes a
 * temporary folder with six copies of the PNG and an index, and makes that the place where files
 * are sought. The stage is gone before the folder is removed.
 */
#include "Assets.h"
#include "Bench.h"

#include "engine/Files.h"
#include "engine/Image.h"
#include "engine/Stage.h"

#include <SDL_image.h>

namespace {

constexpr int pages = 6;

Files::Path pageFile(int page)
{
    return "page" + std::to_string(page) + ".png";
}

// A folder with an index of six large pages, each with one picture.
Files::Path makePages()
{
    const Files::Path folder = std::filesystem::temp_directory_path() / "bench-pages/res";
    std::string files, frames;
    for (int i = 0; i < pages; i++) {
        const std::string comma = i ? "," : "", name = pageFile(i).string();
        Files::writeFile(folder / name, Files::readFile(assetFolder() / "atlas2048.png").value());
        files += comma + "[\"" + name + "\",2048,2048]";
        frames += comma + "\"" + name + "\":[" + std::to_string(i) + ",0,0,16,16,2]";
    }
    Files::writeFile(folder / "frames.json", "{\"pages\":[" + files + "],\"frames\":{" + frames + "}}");
    return folder.parent_path();
}

const Bench pictures("pictures", [] {
    const std::string file = Files::readFile(assetFolder() / "atlas2048.png").value();
    // SDL reads straight from the string's memory, and the 1 makes IMG_Load_RW close the stream.
    const auto byHand
        = [&] { SDL_FreeSurface(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1)); };
    compare(
        "a picture of 2048 x 2048, read", byHand, [&] { Pictures::decode(file); }, 1);

    const Files::Path folder = makePages();
    Files::clearSearchPaths();
    Files::addSearchPath(folder);
    {
        Stage stage({.hidden = true});
        stage.replace(std::make_unique<Scene>());
        stage.frame(0s);
        const auto change = [&] {
            stage.scene()->removeChildren();
            Pictures::loadIndex();
            for (int i = 0; i < pages; i++)
                stage.scene()->add<Image>(pageFile(i).string());
            stage.paint();
            stage.frame(0s);
        };
        // Six pages are set beside one read, so a read of 20 ms allows the screen 70 ms rather
        // than 120.
        compare("a screen with six new ones; by hand: one read", byHand, change, 3.5);
    }
    Files::clearSearchPaths();
    std::filesystem::remove_all(folder);
});

}
