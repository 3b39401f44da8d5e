// Tables and texts as they stand in the repository, one file each.
#pragma once

#include "data/Check.h"

#include <filesystem>

namespace Tables {

Content readContentFolder(const std::filesystem::path&);
std::string readFile(const std::filesystem::path&);  // Throws BadTable.

}
