#include "engine/UsualFolder.h"

#include <SDL.h>

#include <fstream>
#include <mutex>

namespace fs = std::filesystem;

namespace Files {

namespace {

Path s_unwritable;
std::mutex s_guard;  // Whoever needs the folder first may do so on another thread.

bool canWrite(const Path& folder)
{
    return !folder.empty() && std::ofstream(folder / "in use", std::ios::app);  // The file that locks it.
}

}

Path usualWritableFolder()
{
    char* usual = SDL_GetPrefPath("", "shoudenglu");
    const Path folder = usual ? usual : "";
    SDL_free(usual);
    if (canWrite(folder))
        return folder;
    const Path other = fs::current_path() / "saved";
    std::error_code error;
    fs::create_directories(other, error);
    if (!canWrite(other) && !folder.empty())  // Then he is told of the one that matters.
        return folder;
    logLine("The home folder can't be written. What is saved goes to " + other.string() + ".");
    const char* home = SDL_getenv("HOME");
    const std::lock_guard lock(s_guard);
    s_unwritable = !folder.empty() ? folder : home ? home : "~";  // It can't even be made.
    return other;
}

Path takeUnwritable()
{
    const std::lock_guard lock(s_guard);
    return std::exchange(s_unwritable, {});
}

std::string shownPlace(const Path& folder)
{
    const char* home = SDL_getenv("HOME");
    const Path shown = (folder / "").parent_path();
    const Path inHome = home ? shown.lexically_relative(home) : Path();
    return inHome.empty() || *inHome.begin() == ".." ? shown.string() : (Path("~") / inHome).string();
}

}
