/*
 * Turns ids into comma-separated text and back.
 */
#include "network/messages/Ids.h"

#include <ranges>

std::string joined(const std::vector<ObjectId>& ids)
{
    std::string text;
    for (const ObjectId id : ids)
        text += (text.empty() ? "" : ",") + std::to_string(id);
    return text;
}

std::vector<ObjectId> parted(std::string_view joined)
{
    std::vector<ObjectId> ids;
    // Empty parts count too: "3,,42" gives three ids, the middle one 0.
    for (const auto part : std::views::split(joined, ','))
        ids.push_back(Json(std::string_view(part.begin(), part.end())).integer());
    return ids;
}
