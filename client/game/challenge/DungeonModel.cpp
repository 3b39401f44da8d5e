#include "game/challenge/DungeonModel.h"

#include "data/data_huodongfuben_huodongfuben.h"
#include "game/Game.h"

DungeonModel::DungeonModel(Game& game)
    : m_game(game)
{
    auto& server = game.server;
    const auto keep = [this]<class Reply>(Reply& mine) {
        m_game.server.onReply<Reply>(*this, [this, &mine](const Reply& reply) {
            mine = reply;
            tell();
        });
    };
    keep(elites);
    keep(m_activities);
    keep(trueBodies);

    server.onReply<buyEliteTimes>(*this, [this](const DungeonTryBought& now, const buyEliteTimes&) {
        elites.tries = {now.left, now.bought, now.price, elites.tries.limit};
        tell();
    });
    server.onReply<buyActTimes>(*this, [this](const DungeonTryBought& now, const buyActTimes& asked) {
        DungeonTries& tries = m_activities.all[asked.aid].tries;
        tries = {tries.left + 1, now.bought, now.price, tries.limit};
        tell();
    });
    server.onReply<buyZhenShenTimes>(*this, [this](const DungeonTryBought& now, const buyZhenShenTimes&) {
        trueBodies.left = now.left;
        trueBodies.bought = now.bought;
        trueBodies.price = now.price;
        tell();
    });
}

// The menu's icon shows the same numbers. Of what hasn't been asked for yet it knows more than this.
void DungeonModel::tell()
{
    Player& player = m_game.player;
    if (elites.tries.price)
        player.m_jingyingNum = elites.tries.left;
    if (trueBodies.price)
        player.m_zhenshenNum = trueBodies.left;
    if (!m_activities.all.empty()) {
        int left = 0;
        for (const auto& [id, state] : m_activities.all)
            left += state.tries.left;
        player.m_huodongNum = left;
    }
    changed.emit();
}

const ActivityDungeonState& DungeonModel::activity(int id) const
{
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
    std::ranges::sort(ids, {}, [&](int id) { return std::pair(activity(id).openCnt <= 0, rows[id].order); });
    return ids;
}
