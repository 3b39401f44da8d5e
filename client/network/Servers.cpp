/*
 * Swaps the server part of configured addresses and tells the player when a server is silent. An
 * address set for all beats the local one, which only replaces hosts under ".example". Both
 * callbacks are kept and called at each use, so their answers may change.
 */
#include "network/Servers.h"

#include "engine/Files.h"
#include "network/Voice.h"

namespace Servers {

namespace {

std::function<std::string()> s_local, s_trouble;
std::string s_all;

bool canWrite()
{
    const Files::Path trial = Files::writableFolder() / "trial";
    const bool written = Files::writeFile(trial, std::string(1 << 16, ' '));
    std::error_code none;
    std::filesystem::remove(trial, none);
    return written;
}

}

void setLocal(std::function<std::string()> address, std::function<std::string()> trouble)
{
    s_local = std::move(address);
    s_trouble = std::move(trouble);
}

void setAll(std::string address)
{
    s_all = std::move(address);
}

std::string placeOf(const std::string& configured)
{
    const size_t host = configured.find("://") + 3;
    // Without a path, find gives npos; min cuts it to the size, so substr(path) below is empty
    // instead of throwing.
    const size_t path = std::min(configured.find('/', host), configured.size());
    const std::string place = configured.substr(host, path - host);
    const bool nobody = place.substr(0, place.find(':')).ends_with(".example");
    if (!s_all.empty())
        return s_all + configured.substr(path);
    return nobody && s_local ? s_local() + configured.substr(path) : configured;
}

void tellSilence(std::string_view usually)
{
    static std::weak_ptr<bool> s_told;  // While it stands there, nobody says it again.
    const bool isLocal = s_local && s_all.empty();
    const std::string trouble = isLocal && s_trouble ? s_trouble() : "";
    if (trouble.empty())
        return Voice::get().tip(isLocal && !canWrite() ? "@xiebujin" : usually);
    if (!s_told.expired())
        return;
    const auto told = std::make_shared<bool>(true);
    s_told = told;
    // The callback holds the last reference to told: once the voice drops the alert, s_told
    // expires and trouble can be told again.
    Voice::get().alert({"@Hint", trouble, "@OK", [told] {}});
}

}
