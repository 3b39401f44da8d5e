/*
 * Passes requests on to SDL; addresses are checked first, and s_opener can take the place of the
 * browser.
 */
#include "engine/Device.h"

#include "engine/Log.h"

#include <SDL.h>

namespace Device {

namespace {

std::function<bool(const std::string&)> s_opener;

// Needs an allowed beginning and no spaces or control characters. Bytes above 127 pass, since they
// are compared unsigned.
bool isAddress(std::string_view text, Link link)
{
    std::vector<std::string_view> allowed{"http://", "https://"};
    if (link == Link::Store)
        allowed.insert(allowed.end(), {"itms-apps://", "itms://", "market://"});
    return std::ranges::any_of(allowed, [&](std::string_view start) { return text.starts_with(start); })
        && std::ranges::all_of(text, [](char c) { return uint8_t(c) > ' '; });
}

}

std::string platform()
{
    std::string name = SDL_GetPlatform();
    if (name == "Mac OS X")
        return "mac";
    // The other names differ from ours only in capitals: "Windows" becomes "windows".
    std::ranges::transform(name, name.begin(), [](char c) { return char(std::tolower(c)); });
    return name;
}

bool open(std::string_view address, Link link)
{
    const std::string text(address);
    if (!isAddress(address, link)) {
        logLine("no web address: " + text);
        return false;
    }
    // Asked only after the check, so a test sees the same refusals as the player.
    if (s_opener)
        return s_opener(text);
    return SDL_OpenURL(text.c_str()) == 0;  // Starts the browser without a shell.
}

bool copy(const std::string& text)
{
    return SDL_SetClipboardText(text.c_str()) == 0;
}

void setOpener(std::function<bool(const std::string&)> opener)
{
    s_opener = std::move(opener);
}

}
