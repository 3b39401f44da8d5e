/*
 * Holds modules by name, each deflated and then enciphered, and turns them into a zip archive and
 * back. The constructor seals the texts and module() opens one on request, while read() and
 * write() move the sealed bytes as they are. A name has dots in the package and slashes in the
 * archive.
 */
#include "engine/Package.h"

#include "engine/Coding.h"
#include "engine/Zip.h"

namespace {

// The two values that open the packages, one after the other.
#ifndef PACKAGE_VALUES
#define PACKAGE_VALUES                                                                                       \
    "lit"                                                                                                    \
    "lamps"
#endif
constexpr std::string_view key = PACKAGE_VALUES;
static_assert(key.size() == 3 + 5);

constexpr std::string_view extension = ".json";

}

Package::Package(const std::map<std::string, std::string>& modules)
{
    for (const auto& [name, text] : modules)
        m_sealed[name] = Coding::encipher(Coding::deflate(text), key);
}

std::optional<Package> Package::read(std::string_view archive)
{
    std::optional<std::vector<Zip::File>> files = Zip::read(archive);
    if (!files)
        return {};
    Package package;
    for (Zip::File& file : *files)
        package.m_sealed[nameOf(file.name)] = std::move(file.bytes);
    // nameOf() gives an empty name to a file with another extension, so a single one of those
    // makes read() refuse the whole archive.
    return package.m_sealed.contains("") ? std::nullopt : std::optional(std::move(package));
}

std::string Package::write() const
{
    std::vector<Zip::File> files;
    for (const auto& [name, bytes] : m_sealed)
        files.push_back({fileOf(name), bytes});
    return Zip::write(files);
}

std::vector<std::string> Package::names() const
{
    std::vector<std::string> names;
    for (const auto& [name, bytes] : m_sealed)
        names.push_back(name);
    return names;
}

std::optional<std::string> Package::module(std::string_view name) const
{
    const auto found = m_sealed.find(name);
    if (found == m_sealed.end())
        return {};
    // Opened in the reverse order of sealing. An unknown name and a failure in either step all end
    // in nullopt.
    const std::optional<std::string> packed = Coding::decipher(found->second, key);
    return packed ? Coding::inflate(*packed) : std::nullopt;
}

std::string Package::fileOf(std::string_view module)
{
    std::string file(module);
    // The module "a.b" is kept in the file "a/b.json"; nameOf() goes the other way.
    std::ranges::replace(file, '.', '/');
    return file.append(extension);
}

std::string Package::nameOf(std::string_view file)
{
    if (!file.ends_with(extension))
        return {};
    std::string module(file.substr(0, file.size() - extension.size()));
    std::ranges::replace(module, '/', '.');
    return module;
}
