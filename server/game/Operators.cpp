#include "server/game/Operators.h"

#include "engine/Files.h"
#include "server/game/Adds.h"
#include "server/game/Player.h"
#include "server/game/owned/Team.h"

#include <algorithm>

namespace {

constexpr size_t s_kept = 20;  // Older news is none.

struct WorldNews {
    static constexpr auto part = "news";
    struct Item {
        int64_t number = 0, role = 0;
        HeartReply::Line line;
        void fields(auto& field)
        {
            field("number", number);
            field("role", role);
            field("line", line);
        }
    };
    int64_t told = 0;  // So many in all.
    std::vector<Item> latest;
    void fields(auto& field)
    {
        field("told", told);
        field("latest", latest);
    }
};

struct HeardNews {
    static constexpr auto part = "heard";
    int64_t lines = 0;
    std::vector<std::string> urgent;  // Of those that the operators still have told.
    void fields(auto& field)
    {
        field("lines", lines);
        field("urgent", urgent);
    }
};

// Each of them once. What he did himself his client has told him.
void tellLines(Role& role, HeartReply& heart)
{
    auto& heard = role.get<HeardNews>();
    const auto& news = role.world.get<WorldNews>();
    heart.lines.emplace();
    for (const auto& item : news.latest)
        if (item.number > heard.lines && item.role != role.id)
            heart.lines->push_back(item.line);
    heard.lines = news.told;
}

void tellUrgent(Role& role, HeartReply& heart)
{
    auto& heard = role.get<HeardNews>().urgent;
    std::vector<std::string> told;
    heart.urgent.emplace();
    for (const auto& text : Operators::of(role.world).urgent) {
        if (std::ranges::find(heard, text.string) == heard.end())
            heart.urgent->push_back(text);
        told.push_back(text.string);
    }
    heard = told;
}

const Adds<HeartReply> lines(tellLines);
const Adds<HeartReply> urgent(tellUrgent);

}

const Operators& Operators::of(World& world)
{
    auto& known = world.get<Operators>();
    const auto& folder = world.settings.folder;
    const auto written = folder.empty() ? std::nullopt : Files::readFile(folder / "operators.json");
    if (!written)
        return known;
    Operators read;
    Message::Fault fault;
    const auto json = Json::parse(*written);
    if (json && Message::read(*json, read, Message::Reading::Stored, fault))
        known = std::move(read);
    else
        logLine("server: operators.json can't be read: " + (json ? fault.text() : "it is no JSON"));
    return known;
}

void tellWorld(Role& role, int line, std::vector<HeartReply::Line::Value> values)
{
    constexpr int player = -1;
    values.insert(values.begin(),
        HeartReply::Line::Value{.value = role.name(), .type = player, .star = leader(role).cls});
    auto& news = role.world.get<WorldNews>();
    news.latest.push_back({++news.told, role.id, {.id = line, .data = std::move(values)}});
    if (news.latest.size() > s_kept)
        news.latest.erase(news.latest.begin());
}
