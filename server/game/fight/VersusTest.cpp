/*
 * Plays won and lost fights through versus() for a player of level 30 and compares the reply with
 * what he really holds. The fixture counts his holdings before and after the call within a single
 * change of his role, so the difference comes from that fight. One test adds up cost, coins and
 * first card; the other fills the bag, then hands in a prize.
 */
#include "server/game/fight/Versus.h"
#include "data/data_item_item.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

namespace {

struct VersusServerTest : ServerTest {
    // What he has afterwards, less what he had.
    struct Gained {
        VersusReply reply;
        std::map<int, int64_t> money;
    };
    Gained fight(bool won, VersusKind kind = VersusKind::Arena, std::optional<RewardTriple> prize = {})
    {
        Gained gained;
        server->change(player, [&](Role& role) {
            // Called with -1 before the fight and with 1 after it: 100 silver before and 130 after
            // leave -100 + 130 = 30.
            const auto count = [&](int sign) {
                for (const int id : std::vector<int>{
                         Money::gold, Money::silver, Money::endurance, Money::prestige, 4008, 4012, 4016})
                    gained.money[id] += sign * held(role, id);
            };
            count(-1);
            gained.reply = versus(role, {.won = won}, kind, prize);
            count(1);
        });
        return gained;
    }
    VersusServerTest()
    {
        player = server->enter("摆渡人", [](Role& role) { role.get<Profile>().level = 30; });
    }
};

}

TEST_F(VersusServerTest, APlayerGetsWhatHeIsToldAndNothingElse)
{
    for (int i = 0; i < 12; i++) {
        // Fights 0, 4 and 8 are lost, the other nine won.
        const Gained gained = fight(i % 4 != 0);
        std::map<int, int64_t> told{{Money::endurance, -2}};
        for (const RewardTriple& coin : gained.reply.coins)
            told[coin.id] += coin.num;
        EXPECT_EQ(gained.reply.cards.size(), gained.reply.isWon() ? 3 : 0);
        // Three cards are shown, but only the first is the player's.
        if (gained.reply.isWon())
            told[gained.reply.cards[0].id] += gained.reply.cards[0].num;
        // An id the reply doesn't name reads as 0 here, so a gain he wasn't told of fails too.
        for (const auto& [id, count] : gained.money)
            EXPECT_EQ(count, told[id]) << id;
        EXPECT_GT(told[Money::prestige], 0);
    }
}

TEST_F(VersusServerTest, CardsHoldWhatThereIsRoomForAndWhatAFeaturePutsThere)
{
    server->change(player, [](Role& role) {
        fill(role, BAG_TYPE::daoju);
        auto& counts = role.get<Bag>().counts;
        const auto& items = table<data_item_item>();
        counts.erase(4016);  // Something else takes its place.
        counts[std::ranges::find_if(items,
            [&](const data_item_item& item) {
                return item.bag == int(BAG_TYPE::daoju) && item.id != 4016 && !counts.contains(item.id)
                    && !item.auto_;
            })->id]
            = 1;
        // The loop below needs this: a 4016 must find no room, or its absence would prove nothing.
        EXPECT_FALSE(fullBags(role, {{ITEM_TYPE::daoju, 4016}}).empty());
    });
    for (int i = 0; i < 10; i++)
        for (const RewardTriple& card : fight(true).reply.cards)
            EXPECT_NE(card.id, 4016);
    // The ten fights above took two endurance each.
    server->change(player, [](Role& role) { role.get<Endurance>().add(10); });
    const RewardTriple page{ITEM_TYPE::waigong_suipian, 50011, 1};
    EXPECT_EQ(fight(true, VersusKind::Snatch, page).reply.cards.at(0).id, page.id);
    server->change(player, [&](Role& role) { EXPECT_EQ(held(role, page.id), 1); });
}
