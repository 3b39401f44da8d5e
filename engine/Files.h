// Finds and reads files. Relative names are looked up in the search paths, in their order, and never lead out
// of them.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Files {

using Path = std::filesystem::path;

void setContentFolder(const Path&);  // Where the installed client's game/ and res/ stand.
const Path& contentFolder();
void setWritableFolder(const Path&);
const Path& writableFolder();  // The platform's usual place unless set.

void addSearchPath(const Path&);  // Relative ones stand in the content folder.
void clearSearchPaths();

bool staysInside(std::string_view name);  // A relative name that never leaves its folder.
std::optional<Path> find(std::string_view name);
std::optional<std::string> read(std::string_view name);
std::optional<std::string> readFile(const Path&);
bool writeFile(const Path&, std::string_view bytes);  // By rename, so that a reader never sees half a file.

}
