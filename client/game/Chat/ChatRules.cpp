/*
 * Looks for watched phrases in a text and reports a player to the statistics server. The phrases
 * are read from their file at each call, so a changed file counts at once. If it is absent or
 * holds no list, no phrase is watched.
 */
#include "game/Chat/ChatRules.h"

#include "engine/Files.h"
#include "game/Player.h"
#include "network/NetworkHelper.h"

// The login keeps the phrases, several lines in an entry.
bool holdsWatchedPhrase(std::string_view text)
{
    constexpr std::string_view s_end = "\r\n";
    const auto file = Files::readFile(Files::writableFolder() / "chatPingbi.json");
    const Json entries = Json::parse(file.value_or("")).value_or(Json());
    if (entries.kind() != Json::Kind::List)
        return false;
    for (const Json& entry : entries) {
        const std::string content = entry["content"].plain();
        // Walks over the lines of an entry. The last may lack its line end, so the end is capped
        // at the size. Empty lines are skipped, since an empty phrase would be found in every
        // text.
        for (size_t at = 0; at < content.size();) {
            const size_t end = std::min(content.find(s_end, at), content.size());
            if (end > at && text.find(std::string_view(content).substr(at, end - at)) != text.npos)
                return true;
            at = end + s_end.size();
        }
    }
    return false;
}

void reportSpeaker(const Player& player, const Node& owner)
{
    // The reply is ignored, so nothing tells the player of the report.
    NetworkHelper::request(NetworkHelper::statisticsServer() + "/user.php",
        {{"ac", "jfaddclient"}, {"chnid", player.m_zoneID}, {"serid", std::to_string(player.m_serverID)},
            {"role_name", player.m_name}},
        owner, {[](const Json&) {}}, NetworkHelper::Method::GET);
}
