// Finds and reads files. Relative names are looked up in the search paths, in their order, and never lead out
// of them.
#pragma once

#include "engine/Log.h"

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Files {

using Path = std::filesystem::path;

void setContentFolder(const Path&);  // Where the installed client's game/ and res/ stand.
Path contentFolder();
void setWritableFolder(const Path&);
Path writableFolder();  // The platform's usual place unless set.

void addSearchPath(const Path&);  // Relative ones stand in the content folder.
void clearSearchPaths();
std::shared_ptr<const std::vector<Path>> searchPaths();

bool staysInside(std::string_view name);  // A relative name that never leaves its folder.
std::optional<Path> find(std::string_view name);
void search(std::string_view name, const std::function<bool(const Path&)>& take);  // Until one is taken.
std::optional<std::string> read(std::string_view name);
std::optional<std::string> readFile(const Path&);
bool writeFile(const Path&, std::string_view bytes);  // By rename, so that a reader never sees half a file.

// What `decode` makes of the file. When it can make nothing of a downloaded one, the built-in one stays in
// use.
template <class Decode> auto load(std::string_view name, Decode decode) -> decltype(decode(std::string()))
{
    decltype(decode(std::string())) made{};
    search(name, [&](const Path& file) {
        made = decode(readFile(file).value_or(""));
        if (!made)
            logOnce(file.string() + " is damaged");
        return bool(made);
    });
    return made;
}

}
