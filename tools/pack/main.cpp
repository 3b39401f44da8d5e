// Makes the content packages: pack CONTENT OUT writes OUT/game/*.zip. Tables and texts are the modules
// "data.NAME".
#include "data/data_langinfo.h"
#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Package.h"

#include <iostream>
#include <set>

namespace fs = std::filesystem;

namespace {

using Modules = std::map<std::string, std::string>;

// The key comes from the file's name without its extension. A file that can't be read goes in as
// an empty module.
Modules dataModules(const fs::path& content)
{
    Modules modules;
    for (const auto& file : fs::directory_iterator(content / "tables"))
        modules["data." + file.path().stem().string()] = Files::readFile(file).value_or("");
    // Comes after the loop, so the joined texts win over a table file of the same name.
    modules["data.data_langinfo"] = data_langinfo::join(content / "texts");
    return modules;
}

// The folders that an update may fill, parents first.
std::string resourceFolders(const fs::path& out)
{
    // Paths sort by their parts, and a folder sorts before what it holds: the set alone puts
    // parents first.
    std::set<fs::path> folders;
    std::error_code error;
    // Given the error code, a missing res folder makes an empty walk instead of an exception, and
    // the list is then just "res/".
    for (const auto& entry : fs::recursive_directory_iterator(out / "res", error))
        if (entry.is_directory())
            folders.insert(entry.path().lexically_relative(out));
    Json list = Json::list({"res/"});
    for (const fs::path& folder : folders)
        list.add(folder.generic_string());
    return list.write();
}

}

int main(int count, char** arguments)
{
    if (count != 3) {
        std::cerr << "pack CONTENT OUT\n";
        return 2;
    }
    const fs::path content = arguments[1], out = arguments[2];
    std::map<std::string, Modules> packages;
    // Naming the entry creates it, so a package without modules is written too.
    for (const char* name : {"constant", "app", "sdk", "update", "utility", "network", "data", "game"})
        packages[name];
    packages["app"]["app.dirs"] = resourceFolders(out);
    packages["data"] = dataModules(content);

    for (const auto& [name, modules] : packages) {
        const fs::path file = out / "game" / (name + ".zip");
        const std::string archive = Package(modules).write();
        // An archive equal to the one on disk isn't written again. The first that fails ends the
        // run.
        if (Files::readFile(file) != archive && !Files::writeFile(file, archive)) {
            std::cerr << "can't write " << file << '\n';
            return 1;
        }
    }
}
