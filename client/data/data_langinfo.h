// The interface texts by their keys: settings<data_langinfo>().find("OK").
#pragma once

#include "data/Table.h"

#include <filesystem>
#include <map>

struct data_langinfo {
    std::map<std::string, std::string, std::less<>> texts;

    const std::string* find(std::string_view key) const;

    // The table, out of the texts of all rooms.
    static std::string join(const std::filesystem::path& folder);
};

template <> inline constexpr std::string_view tableName<data_langinfo> = "data_langinfo";
