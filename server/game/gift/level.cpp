/*
 * Gives things for levels that a player has reached, each once. The table says which levels have a
 * gift, and the role keeps those he has taken. The list, the taking and the red dot all compare
 * these two with the level in his profile, so nothing has to happen when he rises.
 */
#include "data/data_dengji_dengji.h"
#include "network/messages/gift.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/RedDots.h"
#include "server/game/Things.h"

namespace {

struct LevelGifts {
    static constexpr auto part = "levelGifts";
    std::vector<int> taken;  // Levels.
    void fields(auto& field) { field("taken", taken); }

    bool has(int level) const { return std::ranges::find(taken, level) != taken.end(); }
};

levelReward::Levels check(Role& role, const levelReward::getInfo&)
{
    const auto& taken = role.get<LevelGifts>();
    levelReward::Levels reply{.taken = taken.taken};
    for (const auto& row : table<data_dengji_dengji>()) {
        reply.levels.push_back({row.id, row.level, gifts(row)});
        // Only the first open gift that doesn't fit is reported; once fullBags is filled, later
        // rows aren't tried.
        if (reply.fullBags.empty() && row.level <= role.get<Profile>().level && !taken.has(row.level))
            reply.fullBags = fullBags(role, gifts(row));
    }
    reply.bagIsFull = !reply.fullBags.empty();
    return reply;
}

GiftReply take(Role& role, const levelReward::getReward& message)
{
    auto& taken = role.get<LevelGifts>();
    // The local name hides the function from its own initializer on, hence the :: before it.
    const auto& table = ::table<data_dengji_dengji>();
    const auto row = std::ranges::find(table, message.level, &data_dengji_dengji::level);
    // The test for the end must stay first, since the others read the row.
    if (row == table.end() || row->level > role.get<Profile>().level || taken.has(row->level))
        refuse(Error::BadMessage);
    // Nothing is noted as taken yet, so he can come back when he has made room.
    if (const auto full = fullBags(role, gifts(*row)); !full.empty())
        return {{moneyLeft(role)}, full};
    give(role, gifts(*row));
    taken.taken.push_back(row->level);
    return {{moneyLeft(role)}, {}};
}

// Gifts not yet reached keep the dot shown but don't count. At level 11, with rows for 5, 10 and
// 15 and none taken, shown is 1 and count is 2.
void countOpen(Role& role, RedDots& dots)
{
    const auto& taken = role.get<LevelGifts>();
    for (const auto& row : table<data_dengji_dengji>()) {
        if (taken.has(row.level))
            continue;
        dots.levelGift.shown = 1;
        dots.levelGift.count += row.level <= role.get<Profile>().level;
    }
}

const Handler checking(check);
const Handler taking(take);
const RedDot dot(countOpen);

}
