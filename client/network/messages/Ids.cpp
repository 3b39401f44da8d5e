#include "network/messages/Ids.h"

std::string joined(const std::vector<ObjectId>& ids)
{
    std::string text;
    for (const ObjectId id : ids)
        text += (text.empty() ? "" : ",") + std::to_string(id);
    return text;
}
