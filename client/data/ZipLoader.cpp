/*
 * Keeps the opened packages by their short names and answers readModule from them. ziploader reads
 * what the client came with, lays the update over it if that passes the checks, and then swaps the
 * result in under s_mutex. An opened package isn't changed once it is in the map, so readers on
 * other threads go on with the one they hold. Tables get their JSON through readModule, which is
 * why replaced tables have to be forgotten after the swap.
 */
#include "data/ZipLoader.h"

#include "constant/version.h"
#include "data/Check.h"
#include "data/TryTables.h"
#include "engine/Coding.h"
#include "engine/Log.h"
#include "engine/Package.h"
#include "engine/Settings.h"

#include <mutex>

namespace fs = std::filesystem;

namespace {

using Texts = std::map<std::string, std::string, std::less<>>;

// What one package consists of: modules that stand alone go before those in the archive.
struct Opened {
    Package package;
    Texts loose;

    std::optional<std::string> module(std::string_view name) const
    {
        const auto found = loose.find(name);
        return found == loose.end() ? package.module(name) : found->second;
    }
    // A module that is both packed and loose is named once.
    std::set<std::string> names() const
    {
        const std::vector<std::string> packed = package.names();
        std::set<std::string> all(packed.begin(), packed.end());
        for (const auto& [name, text] : loose)
            all.insert(name);
        return all;
    }
};

// constant.zip isn't among them: openPackages opens it by itself, and reopenPackages leaves it
// alone.
const std::string s_packages[] = {"game/app.zip", "game/sdk.zip", "game/update.zip", "game/utility.zip",
    "game/network.zip", "game/data.zip", "game/game.zip"};

std::mutex s_mutex;
std::map<std::string, std::shared_ptr<const Opened>, std::less<>> s_opened;  // "data" and so on.

// On failure the package passed in stays as it was.
bool readPackage(const fs::path& file, Package& into)
{
    std::optional<Package> package = Package::read(Files::readFile(file).value_or(""));
    if (package)
        into = *std::move(package);
    return package.has_value();
}

std::string_view withoutPackage(std::string_view module)
{
    // "data.data_url" gives "data_url". Without a dot, npos + 1 is 0 and the whole name stays.
    return module.substr(module.find('.') + 1);
}

Texts looseModules(const fs::path& updates, const std::string& folder)
{
    Texts modules;
    const fs::path game = updates / "game";
    std::error_code error;
    // With the error code a folder that doesn't exist gives no entries instead of an exception.
    for (const auto& entry : fs::recursive_directory_iterator(updates / folder, error)) {
        const std::string name = Package::nameOf(entry.path().lexically_relative(game).generic_string());
        if (!name.empty() && entry.is_regular_file(error))
            modules[name] = Files::readFile(entry.path()).value_or("");
    }
    return modules;
}

Tables::Content tablesOf(const Opened& data)
{
    Tables::Content content;
    for (const std::string& name : data.names()) {
        const std::string table(withoutPackage(name)), text = data.module(name).value_or("");
        // The interface texts are no rows; they stand under "values" and are checked as texts.
        if (table == "data_langinfo")
            content.addTexts(table, Json::parse(text).value_or(Json())["values"].write());
        else
            content.addTable(table, text);
    }
    return content;
}

std::string nameOf(const std::string& zipName)
{
    return fs::path(zipName).stem();
}

// Why an update can't be taken over; empty when it can.
std::string faultIn(const std::string& zipName, const Opened& update, const Opened& builtIn)
{
    // An update may add modules but not lose one. Loose modules count too, since module() looks
    // there first.
    for (const std::string& name : builtIn.names())
        if (!update.module(name))
            return name + " is missing or damaged";
    for (const std::string& name : update.names())
        if (!Json::parse(update.module(name).value_or("")))
            return name + " can't be read";
    if (zipName != "game/data.zip")
        return {};
    const Tables::Content inUse = tablesOf(builtIn);
    const std::vector<Tables::Fault> faults = Tables::check(tablesOf(update), &inUse);
    if (!faults.empty())
        return faults[0].file + ": " + faults[0].text;
    // The last test reads the tables as the program's own row types. It asks by bare table names,
    // so the package's prefix is put back.
    return Tables::faultIn(
        [&](std::string_view table) { return update.module("data." + std::string(table)); });
}

Opened readBuiltIn(const std::string& zipName)
{
    Opened builtIn;
    if (!readPackage(Files::contentFolder() / zipName, builtIn.package))
        logLine(zipName + " is missing or damaged");
    return builtIn;
}

// Tells whether anything has changed since the last check, which takes a while.
std::string stampOf(const fs::path& updates, const std::string& zipName)
{
    // The client's version is part of the stamp, so a new client checks an old update again.
    std::string files(VERSION);
    std::error_code error;
    const auto add = [&](const fs::path& folder, const fs::path& file) {
        // A missing file doesn't throw here; it gives fixed values, so that its coming or going
        // changes the stamp as well.
        const auto changed = fs::last_write_time(folder / file, error).time_since_epoch().count();
        files += "\n" + file.string() + " " + std::to_string(fs::file_size(folder / file, error)) + " "
            + std::to_string(changed);
    };
    add(Files::contentFolder(), zipName);
    add(updates, zipName);
    for (const auto& entry : fs::recursive_directory_iterator(updates / "game" / nameOf(zipName), error))
        add(updates, entry.path().lexically_relative(updates));
    return Coding::md5(files);
}

// The package with what the updates change in it. Nothing when they leave it as it is, or have a fault.
std::optional<Opened> readUpdate(
    const fs::path& updates, const std::string& zipName, const Opened& builtIn, std::string& fault)
{
    const fs::path whole = updates / zipName;
    // Starts from the built-in package, so single modules can lie over it when no whole package
    // has come.
    Opened update = builtIn;
    update.loose = looseModules(updates, "game/" + nameOf(zipName));
    if (!fs::exists(whole) && update.loose.empty())
        return {};
    if (fs::exists(whole) && !readPackage(whole, update.package)) {
        fault = "it is damaged";
        return {};
    }
    const std::string checked = "checked " + zipName, stamp = stampOf(updates, zipName);
    // The stamp is stored only after a check without a fault; a refused update is checked again
    // each time.
    if (Settings::text(checked) != stamp) {
        fault = faultIn(zipName, update, builtIn);
        if (!fault.empty())
            return {};
        Settings::set(checked, stamp);
    }
    return update;
}

}

Files::Path updateFolder()
{
    return Files::writableFolder() / "updateres";
}

void openPackages()
{
    // The order counts: an outdated update folder is emptied before the packages in s_packages are
    // opened, or they would still take their modules from it.
    Files::addSearchPath(updateFolder() / "game");
    ziploader("game/constant.zip");
    removeoldres();
    reopenPackages();
    Tables::setSource([](std::string_view table) { return readModule("data." + std::string(table)); });
}

void reopenPackages()
{
    for (const std::string& zipName : s_packages)
        ziploader(zipName);
    // Comes after all packages are swapped, so that the next use of a table reads from the new
    // ones.
    Tables::forgetAll();
}

void ziploader(const std::string& zipName)
{
    // Reading and checking are done before the lock is taken, so readModule waits only for the
    // swap.
    auto opened = std::make_shared<Opened>(readBuiltIn(zipName));
    std::string fault;
    if (auto update = readUpdate(updateFolder(), zipName, *opened, fault))
        *opened = *std::move(update);
    else if (!fault.empty())
        logLine("the update of " + zipName + " is refused: " + fault);

    {
        const std::lock_guard lock(s_mutex);
        s_opened[nameOf(zipName)] = opened;
    }
    for (const auto& [name, text] : opened->loose)
        Tables::forget(withoutPackage(name));
}

// Opens nothing for use. A check that is passed is remembered, though, and the stamp names files
// relative to the folder, so moving them with their times kept doesn't call for another.
std::string faultInUpdates(const Files::Path& folder)
{
    for (const std::string& zipName : s_packages) {
        std::string fault;
        readUpdate(folder, zipName, readBuiltIn(zipName), fault);
        if (!fault.empty())
            return zipName + ": " + fault;
    }
    return {};
}

std::optional<std::string> readModule(std::string_view name)
{
    std::shared_ptr<const Opened> opened;
    {
        const std::lock_guard lock(s_mutex);
        const auto found = s_opened.find(name.substr(0, name.find('.')));
        if (found == s_opened.end())
            return {};
        // The copied pointer keeps the package alive while it is read outside the lock, even if
        // ziploader replaces it meanwhile.
        opened = found->second;
    }
    return opened->module(name);
}

void removeoldres()
{
    const std::string local = getlocalversion();
    const double inFolder = Json(getresversion()).number();
    // With 3104 as the local version, a stored 3000 empties the folder and 3110 keeps it. Without
    // a folder nothing is stored either.
    if ((inFolder > 0 && inFolder >= Json(local).number()) || !fs::exists(updateFolder()))
        return;
    std::error_code error;
    // The files are listed first because deleting during the walk could disturb it. Folders stay.
    std::vector<fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(updateFolder(), error))
        if (!entry.is_directory(error))
            files.push_back(entry);
    for (const fs::path& file : files)
        fs::remove(file, error);
    // Marks the emptied folder as belonging to this client, so that the next start keeps what
    // arrives from now on.
    Settings::set("RES_VERSION", local);
    Settings::flush();
}
