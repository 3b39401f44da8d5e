// Reads and writes zip archives.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Zip {

struct File {
    std::string name;  // "res/ui/a.png"
    std::string bytes;
};

// The files in their order. Nothing when one of them is damaged or its name leads out of a folder, or when
// all together are longer than the limit.
std::optional<std::vector<File>> read(std::string_view archive, size_t limit = size_t(1) << 30);

std::string write(const std::vector<File>&);  // The same bytes whenever the files are the same.

}
