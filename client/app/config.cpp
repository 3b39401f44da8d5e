/*
 * Builds the ordered list of resource folders and turns the developer's debug number into the
 * build switches. Folders go from the special to the common, with updates before what is built in.
 * A missing or unreadable debug file gives 100, which sets none of the switches.
 */
#include "app/config.h"

#include "constant/BuildSwitches.h"
#include "data/ZipLoader.h"
#include "engine/Device.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Settings.h"

std::vector<std::string> searchPaths(std::string_view platform, int64_t languageIndex)
{
    // The index counts from 1, so 4 is Taiwan_android. No name may begin with an underscore: end
    // would become 0 in the loop below, and end - 1 would wrap round and search the whole name
    // again.
    static const std::string editions[] = {"Inland_android_tamvo", "Inland_android_brel", "Taiwan",
        "Taiwan_android", "Vietnam", "Vietnam_android", "Thailand", "Thailand_android"};
    const std::string update = updateFolder().string() + "/";
    const bool phone = platform == "android" || platform == "ios";

    std::vector<std::string> paths;
    // Adds six folders for one root, or five on a phone, which gets no scripts/.
    const auto add = [&](const std::string& folder) {
        for (const char* kind : {"", "res/", "res/ui/", "res/ccbi/", "res/fonts/", "scripts/"})
            if (!phone || kind != std::string_view("scripts/"))
                paths.push_back(folder + kind);
    };
    std::string edition;
    if (!phone && languageIndex >= 1 && languageIndex <= std::ssize(editions))
        edition = editions[languageIndex - 1];

    if (!edition.empty())
        add(update + "platforms/" + edition + "/");
    add(update);
    // "Taiwan_android" goes on to "Taiwan".
    for (size_t end = edition.size(); !edition.empty() && end != edition.npos;
         end = edition.rfind('_', end - 1))
        add("platforms/" + edition.substr(0, end) + "/");
    add("");
    return paths;
}

void useSearchPaths()
{
    // The desktop has no language index of its own, so a developer may set one to see an edition's resources.
    for (const std::string& path : searchPaths(Device::platform(), Settings::integer("language_index")))
        Files::addSearchPath(path);
}

int debugValue()
{
    const std::string text = Files::readFile(Files::writableFolder() / "is_debug_mode.debug").value_or("");
    if (text.empty())
        return 100;
    // Cuts at \r as well, so a file with Windows line ends gives a clean number.
    const std::string line = text.substr(0, text.find_first_of("\r\n"));
    logLine("debug value: " + line);
    return int(Json(line).integer(100));
}

void chooseServers(int debugValue)
{
    // 101 sets DEV_BUILD and VERSION_CHECK_DEBUG, 102 the latter alone, 103 YUN_BUILD with it, and
    // 104 DEV_BUILD alone.
    DEV_BUILD = debugValue == 101 || debugValue == 104;
    YUN_BUILD = debugValue == 103;
    VERSION_CHECK_DEBUG = debugValue >= 101 && debugValue <= 103;
}
