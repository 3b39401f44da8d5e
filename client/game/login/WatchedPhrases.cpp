#include "game/login/WatchedPhrases.h"

#include "engine/Files.h"
#include "engine/Settings.h"
#include "engine/Stage.h"
#include "network/NetworkHelper.h"

static void keep(const Json& news)
{
    if (!news.size())
        return;
    const auto file = Files::writableFolder() / "chatPingbi.json";
    Json all = Json::parse(Files::readFile(file).value_or("")).value_or(Json::list());
    for (const Json& entry : news)
        all.add(entry);
    if (!Files::writeFile(file, all.write()))
        return;
    Settings::set("ADMINCHAT_VERSION", news[size_t(0)]["id"].integer());
    Settings::flush();
}

void fetchWatchedPhrases()
{
    // The login's screen goes before the answer is there.
    NetworkHelper::request(NetworkHelper::statisticsServer() + "/adminchat.php",
        {{"ac", "coverinterface"}, {"version", Settings::integer("ADMINCHAT_VERSION")}},
        Stage::get().overlay(), {keep}, NetworkHelper::Method::GET);
}
