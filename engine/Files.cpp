/*
 * Resolves relative names against an ordered list of folders and reads or writes whole files. A
 * lookup goes from find or read through search, which checks the name's text first and then, for
 * each candidate, where it really lies on disk. The folders and the list are shared by all threads
 * under one mutex. The list is never changed in place: a new one replaces it, so a search can walk
 * its own copy without holding the lock.
 */
#include "engine/Files.h"

#include "engine/Log.h"
#include "engine/UsualFolder.h"

#include <SDL.h>

#include <fstream>
#include <mutex>

namespace fs = std::filesystem;

namespace Files {

namespace {

Path content, writable;
std::shared_ptr<const std::vector<Path>> paths = std::make_shared<std::vector<Path>>();
std::mutex guard;  // Pictures and packages are read on other threads.

// Beside the program when installed, beside its build folder while developing.
Path usualContentFolder()
{
    // SDL may return null here, which then means the current folder; SDL_free accepts null.
    char* base = SDL_GetBasePath();
    const Path program = base ? base : ".";
    SDL_free(base);
    std::error_code error;
    for (const char* place : {"content", "../content"})
        if (fs::is_directory(program / place, error))
            return (program / place).lexically_normal();
    return program;
}

// A link may lead anywhere, so the file's true place decides.
bool within(const Path& file, const Path& folder)
{
    std::error_code error;
    const Path place = fs::canonical(file, error), top = fs::canonical(folder, error);
    // Compares whole path components, so /a/res2 is not within /a/res. A file that can't be
    // resolved gives an empty place and fails as well.
    return !error && std::ranges::mismatch(top, place).in1 == top.end();
}

}

void setContentFolder(const Path& folder)
{
    const std::lock_guard lock(guard);
    content = fs::absolute(folder);
}

Path contentFolder()
{
    const std::lock_guard lock(guard);
    // Found on the first call unless one was set before, then kept.
    if (content.empty())
        content = usualContentFolder();
    return content;
}

void setWritableFolder(const Path& folder)
{
    const std::lock_guard lock(guard);
    writable = fs::absolute(folder);
    std::error_code error;
    fs::create_directories(writable, error);
}

Path writableFolder()
{
    const std::lock_guard lock(guard);
    if (writable.empty())
        writable = usualWritableFolder();
    return writable;
}

void addSearchPath(const Path& folder)
{
    // Must come before the lock: contentFolder takes the same mutex, which isn't recursive, so
    // calling it under the lock would hang.
    const Path whole = contentFolder() / folder;  // An absolute folder stays as it is.
    const std::lock_guard lock(guard);
    auto longer = std::make_shared<std::vector<Path>>(*paths);
    longer->push_back(whole);
    paths = std::move(longer);
}

std::shared_ptr<const std::vector<Path>> searchPaths()
{
    const std::lock_guard lock(guard);
    return paths;
}

void clearSearchPaths()
{
    const std::lock_guard lock(guard);
    paths = std::make_shared<std::vector<Path>>();
}

bool staysInside(std::string_view name)
{
    const Path path(name);
    // Any ".." component is refused, even in "a/../b", while "a..b" is a plain name. A zero byte
    // would cut the name short in system calls, and an empty name would mean the folder itself.
    return !name.empty() && path.is_relative() && name.find('\0') == name.npos
        && std::ranges::find(path, Path("..")) == path.end();
}

void search(std::string_view name, const std::function<bool(const Path&)>& take)
{
    const Path wanted(name);
    std::error_code error;
    const auto folders = searchPaths();  // Held on to, since another thread may exchange them.
    // When take returns false, the next folder gets its turn; this is how load falls back to a
    // later file.
    if (staysInside(name))
        for (const Path& folder : *folders)
            if (const Path file = folder / wanted;
                fs::is_regular_file(file, error) && within(file, folder) && take(file))
                return;
}

std::optional<Path> find(std::string_view name)
{
    std::optional<Path> found;
    search(name, [&](const Path& file) {
        found = file;
        return true;
    });
    return found;
}

std::optional<std::string> read(std::string_view name)
{
    const std::optional<Path> file = find(name);
    return file ? readFile(*file) : std::nullopt;
}

std::optional<std::string> readFile(const Path& path)
{
    // Opened at its end, so that tellg gives the size.
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    std::error_code error;
    // On some systems a folder can be opened like a file, so its kind is checked as well.
    if (!file || !fs::is_regular_file(path, error))
        return {};
    std::string bytes(size_t(file.tellg()), '\0');
    // An empty file gives an empty string, a short read gives nothing.
    if (!file.seekg(0).read(bytes.data(), std::streamsize(bytes.size())))
        return {};
    return bytes;
}

bool writeFile(const Path& path, std::string_view bytes)
{
    std::error_code error;
    fs::create_directories(path.parent_path(), error);
    // The unfinished file stands in the same folder, since a rename can't cross file systems.
    Path unfinished = path;
    unfinished += ".new";
    std::ofstream file(unfinished, std::ios::binary);
    file.write(bytes.data(), std::streamsize(bytes.size()));
    // Closing writes out what is still buffered, so a full disk may show only here. The state is
    // checked after it, before the old file is replaced.
    file.close();
    if (file)
        fs::rename(unfinished, path, error);
    if (file && !error)
        return true;
    fs::remove(unfinished, error);
    return false;
}

}
