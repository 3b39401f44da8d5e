/*
 * Builds the coming update folder as a copy of the present one with the archive's files on top,
 * checks it and swaps it in by two renames. Until then the folder in use stays as it is.
 * finishInstall() clears up after each attempt and after an interrupted one, relying on the names
 * .next and .old.
 */
#include "update/Install.h"

#include "constant/version.h"
#include "data/ZipLoader.h"
#include "engine/SaveFile.h"
#include "engine/Zip.h"
#include "update/CheckLooks.h"

namespace fs = std::filesystem;

namespace {

fs::path beside(const char* ending)
{
    return updateFolder().string() + ending;
}

void exchange(const fs::path& next)
{
    const fs::path old = beside(".old");
    // A filled .old left from before would make the rename fail.
    fs::remove_all(old);
    fs::rename(updateFolder(), old);
    fs::rename(next, updateFolder());
}

void copyFolder(const fs::path& from, const fs::path& to)
{
    std::error_code noLinks;
    // Links share their contents with the folder in use, so Files::writeFile() has to put a new
    // file in their place. Writing into them would change the old folder too.
    fs::copy(from, to, fs::copy_options::recursive | fs::copy_options::create_hard_links, noLinks);
    if (noLinks)
        fs::copy(from, to, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
}

Installed unpack(const std::vector<Zip::File>& files, const fs::path& next)
{
    fs::create_directories(updateFolder());
    copyFolder(updateFolder(), next);
    for (const Zip::File& file : files)
        if (!Files::writeFile(next / file.name, file.bytes))
            return {Installed::Disk, "can't write " + file.name};
    for (const Zip::File& file : files)  // All at once: each by itself would take far longer.
        if (!settle(next / file.name))
            return {Installed::Disk, "can't keep " + file.name};
    std::string fault = faultInUpdates(next);
    if (fault.empty())
        fault = faultInLooks(next);
    return {fault.empty() ? Installed::None : Installed::Content, fault};
}

}

Installed installUpdate(std::string_view archive)
{
    const auto files = Zip::read(archive);
    if (!files || files->empty())
        return {Installed::Damaged, "the archive is damaged"};
    const fs::path next = beside(".next");
    Installed result;
    try {
        // Leftovers of an interrupted attempt would otherwise be mixed into this one.
        fs::remove_all(next);
        result = unpack(*files, next);
        if (!result.fault)
            exchange(next);
    } catch (const fs::filesystem_error& error) {
        result = {Installed::Disk, error.what()};
    } catch (const std::exception& error) {
        result = {Installed::Content, error.what()};
    }
    std::error_code none;
    // Has to go before finishInstall(), which would take .next for a finished update if the second
    // rename had failed. Without it, .old comes back.
    if (result.fault)
        fs::remove_all(next, none);
    finishInstall();
    return result;
}

void finishInstall()
{
    std::error_code none;
    for (const char* left : {".next", ".old"}) {
        // The folder is missing only between the two renames, when .next is complete, so .next is
        // tried first. If the folder exists, .next may be half written and is thrown away.
        if (!fs::exists(updateFolder(), none))
            fs::rename(beside(left), updateFolder(), none);
        fs::remove_all(beside(left), none);
    }
}

bool dropUpdates()
{
    std::error_code none;
    if (fs::is_empty(updateFolder(), none) || none)
        return false;
    logLine("the start failed, so the updates are dropped");
    // Has to come before saveversion(), which changes what getlocalversion() gives.
    refuseversion(getlocalversion());
    fs::remove_all(updateFolder(), none);
    saveversion(std::string(VERSION));
    return !fs::exists(updateFolder(), none);
}
