/*
 * Answers a player's requests about the guilds of his world: the entry screen, a search by name
 * and the ranking. The lists all start from ranking(role); enter and search cut theirs down with
 * page, while rank sends it whole. Whether findGuild has a guild for the player decides which
 * parts of a reply are filled.
 */
#include "server/Handler.h"
#include "server/game/fmt/Places.h"
#include "server/game/union/Members.h"
#include "server/game/union/Shown.h"

namespace {

// Clamping keeps both iterators inside the list for whatever numbers the client sends: with 250
// guilds, start 240 and count 500 give entries 240 to 249, and start 300 gives an empty page.
std::vector<ListedGuild> page(std::vector<ListedGuild> all, int start, int count)
{
    constexpr int s_most = 100;
    const size_t from = size_t(std::clamp(start, 0, int(all.size())));
    const size_t until = std::min(all.size(), from + size_t(std::clamp(count, 0, s_most)));
    return {std::make_move_iterator(all.begin() + ptrdiff_t(from)),
        std::make_move_iterator(all.begin() + ptrdiff_t(until))};
}

GuildEntered enter(Role& role, const Guild::main& message)
{
    needOpen(role, OPENCHECK_TYPE::Guild);
    GuildEntered entered{.total = int(guilds(role.world).size()), .applications = applications(role)};
    if (findGuild(role)) {
        entered.isMember = true;
        entered.guild = ownGuild(role);
        entered.wanted = leaderWanted(role);
        entered.isLeaderWanted = entered.wanted.has_value();
    } else {
        entered.list = page(ranking(role), 0, message.num);
    }
    return entered;
}

GuildPage search(Role& role, const Guild::search& message)
{
    auto found = ranking(role);
    std::erase_if(found,
        [&](const ListedGuild& guild) { return guild.name.find(message.unionName) == std::string::npos; });
    // Counted before the list is moved away, so it tells all matches and not only those on the
    // page. An empty search text matches every guild.
    GuildPage reply{.total = int(found.size())};
    reply.list = page(std::move(found), message.startIndex, message.total);
    if (GuildRecord* guild = findGuild(role))
        reply.job = guild->find(role.id)->job;
    return reply;
}

GuildRanking rank(Role& role, const Guild::rank&)
{
    GuildRanking reply{.list = ranking(role)};
    if (const GuildRecord* own = findGuild(role)) {
        // Relies on ranking holding the player's own guild too, as the result is dereferenced at
        // once.
        const ListedGuild& guild = *std::ranges::find(reply.list, own->id, &ListedGuild::id);
        reply.hasNone = 0;
        reply.rank = guild.rank;
        reply.power = guild.power;
    }
    return reply;
}

const Handler entering(enter);
const Handler searching(search);
const Handler ranked(rank);

}
