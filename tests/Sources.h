// The repository's own code as text, for tests that hold everybody to its order.
#pragma once

#include "engine/Files.h"

#include <functional>
#include <set>
#include <sstream>

// Each line of the headers, sources and layouts in a folder, and the file by its path from the root.
inline void eachLine(
    const char* folder, const std::function<void(const std::string& file, const std::string& line)>& visit)
{
    const Files::Path root = (Files::contentFolder() / "../..").lexically_normal();
    std::set<Files::Path> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(root / folder))
        if (std::set<Files::Path>{".h", ".cpp", ".layout"}.contains(entry.path().extension()))
            files.insert(entry);
    for (const Files::Path& file : files) {
        std::istringstream text(Files::readFile(file).value_or(""));
        for (std::string line; std::getline(text, line);)
            visit(file.lexically_relative(root).string(), line);
    }
}
