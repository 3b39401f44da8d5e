/*
 * Tests digging, fishing, guessing with its cards and the drawing of pets through requests to a
 * running server. The expected prizes and odds are read from the luck section of the rules and not
 * written down here. The player starts with a fixed sum of gold, and spent tells what has gone
 * since it was last called, so each step's price can be checked by itself. Two games need a step
 * beforehand: on a new day the maze has to be asked for before digging, and a card can be turned
 * only after a win.
 */
#include "data/data_daojuku_daojuku.h"
#include "data/data_error_error.h"
#include "network/messages/activity/digging.h"
#include "network/messages/activity/fishing.h"
#include "network/messages/activity/guessing.h"
#include "network/messages/activity/petDraw.h"
#include "network/messages/gift.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/LuckTest.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Schedule.h"
#include "server/game/Things.h"

#include <algorithm>

using namespace std::chrono_literals;
using chongwuChouKa::qifu;
using wabaoSystem::beginDig;
using wabaoSystem::refresh;

namespace {

// The game must have an entry in the luck rules whose prizes can be read exactly, as the result is
// dereferenced at once.
std::vector<Prize> prizesOf(std::string_view game)
{
    Message::Fault fault;
    return *Message::read<std::vector<Prize>>(
        Rules::section("luck")[game]["prizes"], Message::Reading::Exact, fault);
}

struct SmallGamesServerTest : ServerTest {
    SmallGamesServerTest()
    {
        server->change([](ServerSettings& settings) {
            for (const char* event : {"maze", "guessing", "fishing"})
                settings.open[event] = 1;
        });
        player = server->enter("摸鱼人", [](Role& role) {
            role.get<Profile>().level = 60;
            // Digging up everything at once needs a VIP level; with 0 it's refused, as the digging
            // test shows at its end.
            role.get<Profile>().vip = 1;
            role.get<Purse>().gold = s_gold;
        });
    }
    int64_t spent()  // Since the last time.
    {
        int64_t spent = 0;
        server->change(player, [&](Role& role) { spent = s_gold - role.get<Purse>().gold; });
        // With the sum put back, the next call counts from here. A bare call of spent() therefore
        // drops the cost of a test's preparations.
        server->change(player, [](Role& role) { role.get<Purse>().gold = s_gold; });
        return spent;
    }
    wabaoSystem::Maze maze() { return ask(wabaoSystem::getBaseInfo()); }
    void winACard()
    {
        // How many guesses a win takes is chance, so this goes on until one is waiting. A guess is
        // bought only when none is left, because buying is refused as long as there is one.
        while (ask(getGuessInfo()).chooseCount == 0) {
            if (ask(getGuessInfo()).guessCount == 0)
                ask(buyGuessTime());
            ask(guessing());
        }
    }

    static constexpr int64_t s_gold = 1'000'000;
};

}

TEST_F(SmallGamesServerTest, EachGameBringsWhatItsOddsSay)
{
    const auto list = [](const auto& reply) { return reply.list; };
    expectOdds(*server, player, prizesOf("pet_draw"), qifu{10}, list);
    expectOdds(*server, player, prizesOf("fishing"), dofishing{10},
        [](const dofishing::Reply& reply) { return reply.rewardItem; });
    const double win = Rules::section("luck")["guessing"]["win"].number();
    // A guess has no list of prizes, so winning and losing are written as two of them, ids 1 and
    // 0, with odds that add up to 1. The reply's win then serves as the id.
    expectOdds(*server, player,
        std::vector<Prize>{{.thing = {.id = 1}, .odds = win}, {.thing = {.id = 0}, .odds = 1 - win}},
        guessing(), [](const Guessed& reply) { return std::vector<RewardTriple>{{.id = reply.win}}; });
    winACard();
    expectOdds(*server, player, prizesOf("guessing"), guessChoseCard{0},
        [](const CardTurned& reply) { return std::vector{reply.item}; });
    maze();
    expectOdds(*server, player, prizesOf("digging"), refresh{refresh::ForGold}, [](const auto& reply) {
        // One refresh lays out several treasures, so a single reply gives several draws; their
        // places don't matter for the odds.
        std::vector<RewardTriple> things;
        for (const auto& [place, thing] : reply.treasuryMap)
            things.push_back(thing);
        return things;
    });
}

TEST_F(SmallGamesServerTest, ThePreviewsListWhatCanCome)
{
    constexpr int pets = 100;
    // The pool for digging is the one that the maze names in its reply, while that of the pets is
    // fixed.
    for (const auto& [game, pool] : {std::pair("digging", maze().libId), {"pet_draw", pets}}) {
        const auto& row = table<data_daojuku_daojuku>()[pool];
        const auto prizes = prizesOf(game);
        // Ends the test when the lengths differ, because the loop uses the row's indices for the
        // prizes too. Type, id and number are compared index by index, so the order has to agree
        // as well.
        ASSERT_EQ(row.arr_item.size(), prizes.size()) << game;
        for (size_t i = 0; i < row.arr_item.size(); i++)
            EXPECT_TRUE(row.arr_type[i] == int(prizes[i].thing.type) && row.arr_item[i] == prizes[i].thing.id
                && row.arr_num[i] == prizes[i].thing.num)
                << game << " " << i;
    }
}

TEST_F(SmallGamesServerTest, TreasuresAreDugForNothingAFewTimesAndThenForGold)
{
    ASSERT_EQ(maze().treasuryMap.size(), 8u);
    // Eight treasures less three free digs leave five at 30 gold, 150 in all.
    EXPECT_EQ(maze().digAllGold, 5 * 30) << "three are free";
    for (int left = 2; left >= 0; left--) {
        const auto dug = ask(beginDig{beginDig::One});
        EXPECT_EQ(dug.treasuryMap.size(), 1u);
        EXPECT_EQ(dug.freeTimes, left);
    }
    EXPECT_EQ(spent(), 0);
    EXPECT_EQ(ask(beginDig{beginDig::One}).surGoldTimes, 39);
    // Three free digs and a paid one leave four of the eight. They cost 120, which makes 150 with
    // the 30 before.
    EXPECT_EQ(ask(beginDig{beginDig::All}).treasuryMap.size(), 4u);
    EXPECT_EQ(spent(), 5 * 30);
    EXPECT_EQ(refusal(beginDig{beginDig::One}), 1500803);
    EXPECT_EQ(refusal(beginDig{3}), Error::BadMessage);

    EXPECT_GT(ask(refresh{refresh::Free}).remainReFreshTime, 0);
    EXPECT_EQ(refusal(refresh{refresh::Free}), 2400010);
    EXPECT_EQ(spent(), 0);
    // Gold gets past the wait for the next free refresh, and the new maze has nothing dug up yet.
    ask(refresh{refresh::ForGold});
    EXPECT_EQ(spent(), 20);
    EXPECT_TRUE(maze().hasGetAry.empty());
    Clock::pass(2h);
    // After two hours one free dig is back, not all three.
    EXPECT_EQ(maze().freeTimes, 1);
    server->change(player, [](Role& role) { role.get<Profile>().vip = 0; });
    EXPECT_EQ(refusal(beginDig{beginDig::All}), 1500804);
}

TEST_F(SmallGamesServerTest, YesterdaysTreasuresAreNotDugUpAnyMore)
{
    const auto before = maze();
    Clock::pass(24h);
    // Both requests still mean yesterday's maze, so they only report the new day and cost nothing.
    // Asking for the maze then makes today's the current one, and the same dig is carried out.
    EXPECT_EQ(ask(beginDig{beginDig::One}).isOtherDay, 1);
    EXPECT_EQ(ask(refresh{refresh::ForGold}).isOtherDay, 1);
    EXPECT_EQ(spent(), 0);
    EXPECT_EQ(maze().freeTimes, before.freeTimes);
    EXPECT_EQ(ask(beginDig{beginDig::One}).isOtherDay, 0);
}

TEST_F(SmallGamesServerTest, WithFullBagsNothingIsDrawnOrPaid)
{
    maze();
    winACard();
    // Guesses may have been bought on the way to the card, so the sum is put back before anything
    // is measured.
    spent();
    // Bags of four kinds are filled, so that the refusals don't hang on what a draw would have
    // brought.
    server->change(player, [](Role& role) {
        for (const BAG_TYPE bag : {BAG_TYPE::daoju, BAG_TYPE::lipin})
            fill(role, bag);
        while (fullBags(role, {BAG_TYPE::chongwu}).empty())
            give(role, {ITEM_TYPE::chongwu, 10001});
        while (fullBags(role, {BAG_TYPE::zhenqi}).empty())
            give(role, {ITEM_TYPE::zhenqi, 6409});
    });
    for (const int code : {refusal(qifu{1}), refusal(dofishing{10})}) {
        // The games may refuse with different codes, so what is compared is the end of the prompt
        // in the error table, which has to tell the player to make room.
        const auto* told = table<data_error_error>().find(code);
        EXPECT_TRUE(told && told->prompt.ends_with("背包空位不够，先腾出地方")) << code;
    }
    EXPECT_EQ(ask(chongwuChouKa::getBaseInfo()).lastTimes, 1);
    EXPECT_EQ(spent(), 0);
}

TEST_F(SmallGamesServerTest, ABagHasToHoldNoMorePetsThanTheLakeHas)
{
    // Fifteen pets leave 5 places for ten casts. Asking for ten places, as if each cast could
    // bring a pet, would refuse this; the room needed is limited by the pets in the lake.
    server->change(player, [](Role& role) { give(role, {ITEM_TYPE::chongwu, 10001, 15}); });  // Of 20.
    EXPECT_EQ(ask(dofishing{10}).rewardItem.size(), 10u);
}

TEST_F(SmallGamesServerTest, EachWinTurnsOneOfThreeCardsAndTheyStayOpenUntilMidnight)
{
    EXPECT_EQ(refusal(guessChoseCard{0}), 2800002) << "nothing has been won";
    winACard();
    const CardTurned turned = ask(guessChoseCard{1});
    const GuessInfo info = ask(getGuessInfo());
    // The map leads from a card's position to an index in itemList, so position 1 has to show the
    // same item that the turn brought.
    EXPECT_EQ(info.choosePosList, (std::map<int, int>{{1, turned.index}}));
    EXPECT_EQ(info.itemList[size_t(turned.index)].id, turned.item.id);
    EXPECT_EQ(refusal(guessChoseCard{1}), 2800002);
    EXPECT_EQ(refusal(guessChoseCard{3}), Error::BadMessage);

    while (ask(getGuessInfo()).guessCount > 0)
        ask(guessing());
    spent();
    const int price = ask(getGuessInfo()).buyGold;
    // One card is turned, and two waiting wins would account for all three, so a guess is bought
    // only below that. The gold taken is the price shown before, though the reply's spend is
    // already higher.
    if (ask(getGuessInfo()).chooseCount < 2) {
        EXPECT_GT(ask(buyGuessTime()).spend, price);
        EXPECT_EQ(spent(), price);
        EXPECT_EQ(refusal(buyGuessTime()), 2800002) << "one is left";
    }
    Clock::pass(24h);
    EXPECT_TRUE(ask(getGuessInfo()).choosePosList.empty());
    EXPECT_EQ(ask(getGuessInfo()).guessCount, 3);
}

TEST_F(SmallGamesServerTest, ACardThatWasWonAndNotTurnedWaitsInTheRewardCentre)
{
    winACard();
    Clock::pass(24h);
    // The unused win has become one record in the reward centre and can't turn a card any more, so
    // it's rewarded once.
    EXPECT_EQ(ask(rewardCenter::getInfo()).records.size(), 1u);
    EXPECT_EQ(refusal(guessChoseCard{0}), 2800002);
}

TEST_F(SmallGamesServerTest, WhenTheBestHaveBeenCaughtNobodyFishesAnyMore)
{
    server->change(player, [](Role& role) { people(role); });  // They come when they are first looked for.
    const auto left = [](const std::vector<BestCatch>& best) {
        int left = 0;
        for (const BestCatch& one : best)
            left += one.residueNum;
        return left;
    };
    const int all = left(ask(fishing()).bestItem);
    EXPECT_EQ(ask(dofishing{10}).rewardItem.size(), 10u);
    // Ten casts at 50 gold each.
    EXPECT_EQ(spent(), 500);
    Clock::pass(5h);
    EXPECT_LT(left(ask(fishing()).bestItem), all) << "others fish too";

    server->change(player, [](Role& role) {
        const auto prizes = prizesOf("fishing");
        // Name, prizes and the start of the run together describe the lake, so these draws empty
        // the one that the player fishes in. The event has to be running, as its start is read
        // from the schedule.
        const Urn lake{"fishing", prizes, Schedule::now(role.world, "fishing")->began};
        // Draws go on until each of the first five prizes is used up, whatever else comes up
        // meanwhile. Afterwards bestItem has nothing left, and a cast is refused without cost.
        for (size_t i = 0; i < 5; i++)
            while (leftOf(role.world, lake, i) > 0)
                draw(role.world, lake);
    });
    EXPECT_EQ(left(ask(fishing()).bestItem), 0);
    EXPECT_EQ(refusal(dofishing{1}), 2111);
    EXPECT_EQ(spent(), 0);
}
