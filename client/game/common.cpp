/*
 * Helpers without a state of their own: they trim text, pick the price format and login server for
 * the edition and build, find a server in a list, and read signed files. The choices rest on
 * global build switches and on the settings tables, so the same call can answer differently once a
 * switch has changed.
 */
#include "game/common.h"

#include "constant/BuildSwitches.h"
#include "constant/version.h"
#include "data/data_channelid.h"
#include "data/data_url.h"
#include "engine/Coding.h"
#include "engine/Log.h"
#include "network/Servers.h"
#include "network/messages/login.h"
#include "sdk/CSDKShell.h"

namespace common {

namespace {

constexpr std::string_view s_signingMark = "=signed=";

}

std::string trim(std::string_view text)
{
    constexpr std::string_view white = " \t\r\n\f\v";
    // For two spaces, ab and a space, first is 2 and the last letter is at 3, so 3 + 1 - 2 = 2
    // characters are kept. Text of white space only gives an empty string.
    const size_t first = text.find_first_not_of(white);
    return first == text.npos ? ""
                              : std::string(text.substr(first, text.find_last_not_of(white) + 1 - first));
}

bool getLanguageChineseType()
{
    const auto& editions = settings<data_channelid>().PLATFORMS;
    return TargetPlatForm == editions.TW || TargetPlatForm == editions.TAMVO
        || TargetPlatForm == editions.BREL;
}

std::string getLanguageCoin(double price)
{
    const bool inDollars = CurrentPayWay == "appstore_nv" || (SHEN_BUILD && !VERSION_CHECK_DEBUG);
    // The dollar price is one cent lower: 100 is shown as 99.99. Both the edition and the way of
    // paying must fit, or the price stays as it is.
    if (TargetPlatForm == settings<data_channelid>().PLATFORMS.VN && inDollars)
        return getLanguageString("@MoneyDollar", price - 0.01);
    return getLanguageString("@MoneySign", price);
}

std::string getLoginUrl()
{
    const data_url& urls = settings<data_url>();
    const auto& channels = settings<data_channelid>().CHANNELID;
    const std::string channel = CSDKShell::get().getRZChannelID();
    const bool appStore = channel == channels.IOS_APP_HANS || channel == channels.IOS_BR_APP_HANS;

    std::string url = appStore ? urls.IOS_LOGIN_SERVER : urls.ANDROID_LOGIN_SERVER;
    if (SHEN_BUILD)
        url = appStore ? urls.IOS_SHEN_SERVER : urls.ANDROID_SHEN_SERVER;
    // The later choice wins: DEV_BUILD goes before YUN_BUILD, and either replaces what SHEN_BUILD
    // has set.
    if (DEV_BUILD)
        url = urls.DEV_LOGIN_SERVER;
    else if (YUN_BUILD)
        url = urls.YUN_LOGIN_SERVER;
    url = Servers::placeOf(url);
    // The search starts 7 characters in, behind the scheme's own slashes, and cuts off the path.
    // Without a further slash the address stays whole.
    url = url.substr(0, url.find('/', std::string_view("http://").size()));
    logOnce("login server: " + url);
    return url;
}

// The result points into the caller's vector, so it is good only until that vector grows or is
// replaced. index counts from 1 and is written only for the server found.
login::GameServer* getServerInfoByIdx(std::vector<login::GameServer>& servers, int idx)
{
    const auto found = std::ranges::find(servers, idx, &login::GameServer::idx);
    if (found == servers.end())
        return nullptr;
    found->index = int(found - servers.begin()) + 1;
    return &*found;
}

bool isEncodedContents(std::string_view contents)
{
    return contents.starts_with(s_signingMark);
}

std::optional<Json> decode(std::string_view contents, std::string_view key)
{
    // The mark is cut off by length and not checked, so isEncodedContents should be asked first.
    // The min keeps substr from throwing on contents shorter than the mark.
    const auto file = Json::parse(contents.substr(std::min(contents.size(), s_signingMark.size())));
    // The values are JSON inside a string, so the digest covers their exact characters, spacing
    // included.
    const std::string values((file ? (*file)["s"] : Json()).text());
    auto read = Json::parse(values);
    if (!read || read->kind() != Json::Kind::Object)
        logLine("a signed file can't be read");
    else if (Coding::md5(values + std::string(key)) != (*file)["h"].text())
        logLine("a signed file was changed by other hands");
    else
        return read;
    return {};
}

}
