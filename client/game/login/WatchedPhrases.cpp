#include "game/login/WatchedPhrases.h"

#include "engine/Settings.h"
#include "engine/Stage.h"
#include "network/NetworkHelper.h"

#include <algorithm>
#include <set>

// Each entry has a number; what has none is no list of phrases but some other answer.
static void keep(const Json& news)
{
    const auto number = [](const Json& entry) { return entry["id"].integer(); };
    if (!news.size() || std::any_of(news.begin(), news.end(), [&](const Json& e) { return number(e) <= 0; }))
        return;
    const auto file = Files::writableFolder() / "chatPingbi.json";
    Json all = Json::parse(Files::readFile(file).value_or("")).value_or(Json::list());
    std::set<int64_t> held;
    for (const Json& entry : all)
        held.insert(number(entry));
    for (const Json& entry : news)
        if (held.insert(number(entry)).second)
            all.add(entry);
    if (!writeSaved(file, all.write()))
        return;
    Settings::set("ADMINCHAT_VERSION", number(news[size_t(0)]));
    Settings::flush();
}

void fetchWatchedPhrases()
{
    // The login's screen goes before the answer is there.
    NetworkHelper::request(NetworkHelper::statisticsServer() + "/adminchat.php",
        {{"ac", "coverinterface"}, {"version", Settings::integer("ADMINCHAT_VERSION")}},
        Stage::get().overlay(), {keep}, NetworkHelper::Method::GET);
}
