#include "update/Install.h"

#include "constant/ZipLoader.h"
#include "engine/Zip.h"

namespace fs = std::filesystem;

namespace {

fs::path beside(const char* ending)
{
    return updateFolder().string() + ending;
}

void exchange(const fs::path& next)
{
    const fs::path old = beside(".old");
    fs::remove_all(old);
    fs::rename(updateFolder(), old);
    fs::rename(next, updateFolder());
}

void copyFolder(const fs::path& from, const fs::path& to)
{
    std::error_code noLinks;
    fs::copy(from, to, fs::copy_options::recursive | fs::copy_options::create_hard_links, noLinks);
    if (noLinks)
        fs::copy(from, to, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
}

std::string unpack(const std::vector<Zip::File>& files, const fs::path& next)
{
    fs::create_directories(updateFolder());
    copyFolder(updateFolder(), next);
    for (const Zip::File& file : files)
        if (!Files::writeFile(next / file.name, file.bytes))
            return "can't write " + file.name;
    return faultInUpdates(next);
}

}

std::string installUpdate(std::string_view archive)
{
    const auto files = Zip::read(archive);
    if (!files || files->empty())
        return "the archive is damaged";
    const fs::path next = beside(".next");
    std::string fault;
    try {
        fs::remove_all(next);
        fault = unpack(*files, next);
        if (fault.empty())
            exchange(next);
    } catch (const std::exception& error) {
        fault = error.what();
    }
    std::error_code none;
    if (!fault.empty())
        fs::remove_all(next, none);
    finishInstall();
    return fault;
}

void finishInstall()
{
    std::error_code none;
    for (const char* left : {".next", ".old"}) {
        if (!fs::exists(updateFolder(), none))
            fs::rename(beside(left), updateFolder(), none);
        fs::remove_all(beside(left), none);
    }
}
