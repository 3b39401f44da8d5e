/*
 * Turns a team into its message text and back. written() leaves a comma after the last slot, which
 * readTeam() must take out before parsing.
 */
#include "network/messages/TeamSlot.h"

std::string written(const std::vector<TeamSlot>& team)
{
    std::string text = "[";
    for (const TeamSlot& slot : team)
        text += "[" + std::to_string(slot.hero) + "," + std::to_string(slot.pos) + "],";
    return text + "]";
}

std::optional<std::vector<TeamSlot>> readTeam(std::string_view fmt)
{
    std::string text(fmt);
    // "[[11,1],]" becomes "[[11,1]]"; an empty team, "[]", stays as it is.
    if (text.ends_with(",]"))
        text.erase(text.size() - 2, 1);
    const auto list = Json::parse(text);
    if (!list || list->kind() != Json::Kind::List)
        return {};
    std::vector<TeamSlot> team;
    for (const Json& slot : *list) {
        team.push_back({slot[0].integer(), int(slot[1].integer())});
        if (slot.size() != 2 || team.back().hero <= 0 || team.back().pos < 1 || team.back().pos > 6)
            return {};
    }
    return team;
}
