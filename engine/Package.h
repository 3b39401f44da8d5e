// A content package: an archive of JSON texts that are known by dotted names. "data.data_url" is the file
// "data/data_url.json" in it, compressed and enciphered by itself, so that each is opened when it is needed,
// on any thread.
#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Package {
public:
    Package() = default;
    explicit Package(const std::map<std::string, std::string>& modules);

    static std::optional<Package> read(std::string_view archive);  // Nothing when it is damaged.
    std::string write() const;

    std::vector<std::string> names() const;
    std::optional<std::string> module(std::string_view name) const;

    static std::string fileOf(std::string_view module);
    static std::string nameOf(std::string_view file);  // Empty when the file holds no module.

private:
    std::map<std::string, std::string, std::less<>> m_sealed;
};
