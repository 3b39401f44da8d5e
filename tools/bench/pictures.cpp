#include "Assets.h"
#include "Bench.h"

#include "engine/Files.h"
#include "engine/Pictures.h"

#include <SDL_image.h>

static const Bench pictures("pictures", [] {
    const std::string file = Files::readFile(assetFolder() / "atlas2048.png").value();
    compare(
        "a picture of 2048 x 2048, by hand with SDL_image",
        [&] { SDL_FreeSurface(IMG_Load_RW(SDL_RWFromConstMem(file.data(), int(file.size())), 1)); },
        [&] { Pictures::decode(file); }, 0.6);
});
