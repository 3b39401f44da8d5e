/*
 * Gathers the replies about elites, activity dungeons and true bodies into one state. Each handler
 * ends in a take(), which stores the new state, copies the tries left into the player and then
 * emits changed, so listeners find both already up to date.
 */
#include "game/challenge/DungeonModel.h"

#include "data/data_huodongfuben_huodongfuben.h"
#include "game/Game.h"

DungeonModel::DungeonModel(Game& game)
    : m_game(game)
{
    auto& server = game.server;
    server.onReply<EliteLadder>(*this, [this](const EliteLadder& reply) { take(reply); });
    server.onReply<ActivityDungeons>(*this, [this](const ActivityDungeons& reply) { take(reply); });
    server.onReply<TrueBodies>(*this, [this](const TrueBodies& reply) { take(reply); });

    server.onReply<buyEliteTimes>(*this, [this](const DungeonTryBought& now, const buyEliteTimes&) {
        // The reply to a purchase brings neither the steps climbed nor the limit, so both are kept
        // from before.
        take(EliteLadder{elites.climbed, {now.left, now.bought, now.price, elites.tries.limit}});
    });
    server.onReply<buyActTimes>(*this, [this](const DungeonTryBought& now, const buyActTimes& asked) {
        ActivityDungeons all = m_activities;
        DungeonTries& tries = all.all[asked.aid].tries;
        // Counts one try more than was known here: 2 become 3. The work is done on a copy, which
        // take() then stores and sums up.
        tries = {tries.left + 1, now.bought, now.price, tries.limit};
        take(all);
    });
    server.onReply<buyZhenShenTimes>(*this, [this](const DungeonTryBought& now, const buyZhenShenTimes&) {
        take(TrueBodies{now.left, now.bought, now.price, trueBodies.all});
    });
}

// The menu's icon shows the same numbers.

void DungeonModel::take(const EliteLadder& now)
{
    elites = now;
    m_game.player.m_jingyingNum = now.tries.left;
    changed.emit();
}

void DungeonModel::take(const ActivityDungeons& now)
{
    m_activities = now;
    int64_t left = 0;
    // The player has one number for all activities: 2 and 1 tries left make 3.
    for (const auto& [id, state] : now.all)
        left += state.tries.left;
    m_game.player.m_huodongNum = Message::asCount(left);
    changed.emit();
}

void DungeonModel::take(const TrueBodies& now)
{
    trueBodies = now;
    m_game.player.m_zhenshenNum = now.left;
    changed.emit();
}

const ActivityDungeonState& DungeonModel::activity(int id) const
{
    // Static, so that the returned reference stays valid for an unknown id too.
    static const ActivityDungeonState s_unknown;
    const auto found = m_activities.all.find(id);
    return found == m_activities.all.end() ? s_unknown : found->second;
}

std::vector<int> DungeonModel::activities() const
{
    const auto& rows = table<data_huodongfuben_huodongfuben>();
    std::vector<int> ids;
    for (const auto& [id, state] : m_activities.all)
        if (rows.find(id))
            ids.push_back(id);
    // false sorts before true, so open dungeons come first; within each group the table's order
    // decides.
    std::ranges::sort(ids, {}, [&](int id) { return std::pair(activity(id).openCnt <= 0, rows[id].order); });
    return ids;
}
