/*
 * Plays a game through its real message handler and compares what comes with the odds of its
 * prizes. A further test draws from a small urn of its own to see that limited prizes run out and
 * return with the next run.
 */
#include "server/game/LuckTest.h"

#include "server/Handler.h"
#include "server/ServerTest.h"

#include <cmath>

void expectOddsOf(Server& server, const Server::Player& player, std::span<const Prize> prizes,
    const Json& message, const std::function<std::vector<RewardTriple>(const Json& reply)>& won)
{
    using Thing = std::tuple<ITEM_TYPE, int, int>;
    std::map<Thing, double> odds;
    double all = 0;
    for (const auto& [thing, chance, limit] : prizes) {
        // Two prizes of the same thing and number can't be told apart in a reply, so their odds
        // are added.
        odds[{thing.type, thing.id, thing.num}] += chance;
        all += chance;
    }

    constexpr int plays = 10'000;
    std::map<Thing, int> seen;
    int count = 0;
    server.roll(7);
    server.change(player, [&](Role& role) {
        Database none("");
        Visit visit{role.world, none, player.account, player.serverKey};
        while (count < plays) {
            const int before = count;
            // The refusal at the end takes back what the play did to the world. `seen` and `count`
            // lie outside it and keep their numbers.
            role.world.attempt([&] {
                for (const RewardTriple& thing : won(Handler::answer(visit, message))) {
                    seen[{thing.type, thing.id, thing.num}]++;
                    count++;
                }
                refuse(Error::Busy);  // So that all of it is undone.
            });
            // A play without a prize would be repeated for ever; the check below reports it.
            if (count == before)
                break;
        }
    });
    ASSERT_GE(count, plays) << "a play brought nothing";

    for (const auto& [thing, times] : seen)
        EXPECT_TRUE(odds.contains(thing)) << std::get<1>(thing) << " is no prize";
    for (const auto& [thing, chance] : odds) {
        const double share = chance / all, due = share * count;
        // Four standard deviations and one more are allowed: a share of 0.25 in 10,000 is due 2500
        // times, give or take 174.
        EXPECT_NEAR(seen[thing], due, 4 * std::sqrt(due * (1 - share)) + 1) << std::get<1>(thing);
    }
}

namespace {

struct LuckTest : ServerTest {
    LuckTest() { player = server->enter("摸鱼人"); }
};

}

TEST_F(LuckTest, LimitedPrizesComeNoOftenerThanThereAreUntilTheNextRun)
{
    server->change(player, [](Role& role) {
        // The second prize has a limit of 0, so the first must come each time, in spite of odds of
        // 5 to 1.
        const std::vector<Prize> prizes{
            {.thing = {.id = 1}, .odds = 5, .limit = 3}, {.thing = {.id = 2}, .odds = 1, .limit = 0}};
        for (const int64_t run : {100, 200}) {
            const Urn urn{"trial", prizes, run};
            for (int left = 3; left > 0; left--) {
                EXPECT_EQ(leftOf(role.world, urn, 0), left);
                EXPECT_EQ(draw(role.world, urn), 0u);
            }
            EXPECT_EQ(leftOf(role.world, urn, 0), 0);
            EXPECT_THROW(draw(role.world, urn), Refusal);
        }
    });
}
