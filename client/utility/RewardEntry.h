// One thing as boxes and lists show it: what a player gets, could get or has to pay.
//     box({.cellDatas = rewardEntries(reply.rewards)});
#pragma once

#include "engine/Label.h"
#include "network/Message.h"
#include "utility/Things.h"

#include <vector>

struct RewardEntry {
    ITEM_TYPE type = ITEM_TYPE::daoju;
    int id = 0;
    int num = 1;
    std::string name = {}, describe = {};  // In place of the thing's own.
    bool hideCorner = false;  // No mark that it is only a piece.
    bool shines = false;  // Something to look forward to.

    RewardEntry times(int count) const
    {
        RewardEntry all = *this;
        all.num = Message::asCount(int64_t(num) * count);
        return all;
    }
    std::string shownName() const { return name.empty() ? ResMgr::getItemNameByType(type, id) : name; }
    std::string shownDescribe() const
    {
        return describe.empty() ? ResMgr::getItemDescribe(type, id) : describe;
    }
};

// Its name, in its colour: showName(m_layout.name, {.id = record.itemId});
inline void showName(Label& label, const RewardEntry& thing, ResMgr::Ground ground = ResMgr::Ground::Paper)
{
    label.setText(thing.shownName());
    label.setColor(ResMgr::getItemNameColorByType(thing.type, thing.id, ground));
}

// From the things of a reply, in their order.
template <class Things> std::vector<RewardEntry> rewardEntries(const Things& things)
{
    std::vector<RewardEntry> entries;
    for (const auto& thing : things)
        entries.push_back({.type = ITEM_TYPE(thing.type), .id = thing.id, .num = thing.num});
    return entries;
}
