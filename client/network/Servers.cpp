#include "network/Servers.h"

#include "engine/Files.h"

namespace Servers {

namespace {

std::function<std::string()> s_local;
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

void setLocal(std::function<std::string()> address)
{
    s_local = std::move(address);
}

void setAll(std::string address)
{
    s_all = std::move(address);
}

std::string placeOf(const std::string& configured)
{
    const size_t host = configured.find("://") + 3;
    const size_t path = std::min(configured.find('/', host), configured.size());
    const std::string place = configured.substr(host, path - host);
    const bool nobody = place.substr(0, place.find(':')).ends_with(".example");
    if (!s_all.empty())
        return s_all + configured.substr(path);
    return nobody && s_local ? s_local() + configured.substr(path) : configured;
}

std::string_view whySilent(std::string_view usually)
{
    return s_local && s_all.empty() && !canWrite() ? "@xiebujin" : usually;
}

}
