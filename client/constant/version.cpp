/*
 * Keeps the versions that updates bring, and the one refused, in the settings, and falls back on
 * constants where no number of at least 0 is stored.
 */
#include "constant/version.h"

#include "engine/Settings.h"

// A version that is no number counts as unset.
static std::string stored(std::string_view name, std::string_view otherwise)
{
    const std::string version = Settings::text(name);
    return Json(version).number(-1) < 0 ? std::string(otherwise) : version;
}

std::string getlocalversion()
{
    const std::string updated = stored("VERSION", VERSION), installed(VERSION);
    // Compared as numbers, not as texts. With 3104 installed, a stored 3100 gives 3104 and a
    // stored 3110 gives 3110, so content older than the installed one doesn't win.
    return Json(updated).number() > Json(installed).number() ? updated : installed;
}

std::string getresversion()
{
    return stored("RES_VERSION", "0");
}

void saveversion(const std::string& version)
{
    Settings::set("VERSION", version);
    Settings::set("RES_VERSION", version);
    Settings::flush();
}

// A newer client may be able to use it.
static std::string refusal(const std::string& version)
{
    return version + " by " + std::string(VERSION);
}

void refuseversion(const std::string& version)
{
    Settings::set("REFUSED_VERSION", refusal(version));
    Settings::flush();
}

bool isrefused(const std::string& version)
{
    return Settings::text("REFUSED_VERSION") == refusal(version);
}
