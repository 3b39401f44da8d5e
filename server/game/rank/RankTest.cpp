/*
 * Checks the four top lists as one player gets them: their length, their order, his own rank, and
 * that the account of an entry leads back to the right person.
 */
#include "network/messages/rank.h"
#include "server/ServerTest.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/arena/Ladder.h"

#include <set>

TEST_F(ServerTest, TheTopListsHaveFourOrdersAndTellHisOwnPlace)
{
    player = server->enter("摆渡人");
    server->change(player, [](Role& role) {
        train(role, 60);
        Ladder::enter(role);
    });
    const auto list = [this](TopList by) { return ask(sendRankListReq{by}); };
    // Checks one list and hands back the player's own rank. Equal neighbours pass as sorted, since
    // only a rise is out of order.
    const auto sinks = [&](TopList by, auto value) {
        const RankListReply reply = list(by);
        EXPECT_EQ(reply.players.size(), 100u);
        EXPECT_TRUE(std::ranges::is_sorted(reply.players, std::greater(), value));
        EXPECT_EQ(reply.players[41].rank, 42);
        return reply.own.rank;
    };
    EXPECT_GT(sinks(TopList::Level, &RankListEntry::level), 1);
    EXPECT_GT(sinks(TopList::Power, &RankListEntry::power), 1);
    // His rank is told although it lies far behind the 100 that are listed.
    EXPECT_EQ(sinks(TopList::Campaign, &RankListEntry::stars), 201);  // He has none yet.
    EXPECT_EQ(list(TopList::Arena).own.rank, 201);
    // A set keeps equal orders once, so four entries mean that no two lists agree.
    std::set<std::vector<std::string>> orders;
    for (const TopList by : {TopList::Level, TopList::Power, TopList::Campaign, TopList::Arena}) {
        std::vector<std::string> names;
        for (const RankListEntry& entry : list(by).players)
            names.push_back(entry.name);
        orders.insert(std::move(names));
    }
    EXPECT_EQ(orders.size(), 4u);
    const std::string first = list(TopList::Arena).players[0].account;
    // The first of the arena list must be the one who stands first on the ladder itself.
    server->change(
        player, [&](Role& role) { EXPECT_EQ(otherOf(role, first).id, Ladder::standsAt(role.world, 1)); });
}
