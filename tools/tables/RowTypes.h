// Writes the C++ types of rows: one header a table.
#pragma once

#include <filesystem>

int writeRowTypes(const std::filesystem::path& tables, const std::filesystem::path& headers);
