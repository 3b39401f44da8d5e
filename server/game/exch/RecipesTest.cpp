/*
 * Plays the limited-time exchange through its requests: trading, refreshing formulas, the change
 * from one event to the next, and the preview. Time is moved by whole days, since limits, free
 * refreshes and the event itself depend on the day. Parts are taken from the recipe as it is
 * shown, so the tests don't depend on which formula the dice have dealt.
 */
#include "network/messages/exch.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Bags.h"
#include "server/game/Days.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"

#include <algorithm>

using namespace exchangeSystem;
using namespace std::chrono_literals;

namespace {

constexpr int s_daily = 2, s_once = 8;  // Five times a day, and once in all.

struct RecipesTest : ServerTest {
    RecipesTest()
    {
        player = server->enter("摆渡人");
        untilWeekday(3);
    }
    // Passes at least one day, so asking for today's weekday goes a whole week on.
    void untilWeekday(int day)
    {
        do
            Clock::pass(24h);
        while (Days::weekday() != day);
    }
    // Asking for the list also deals the formulas of a new event, which exchanges need before they
    // are accepted. An unknown id gives an empty recipe.
    ExchangeRecipe shown(int id)
    {
        const auto recipes = ask(getExchangeList()).list;
        const auto recipe = std::ranges::find(recipes, id, &ExchangeRecipe::id);
        return recipe == recipes.end() ? ExchangeRecipe() : *recipe;
    }
    void bring(const ExchangeRecipe& recipe)
    {
        server->change(player, [&](Role& role) {
            for (const RecipeEntry& thing : recipe.exchExp.exchItem)
                give(role, {thing.type, thing.id, thing.num});
        });
    }
};

}

TEST_F(RecipesTest, TakesWhatItShowsSoOftenADayOrInTheWholeEvent)
{
    const ExchangeRecipe recipe = shown(s_daily);
    EXPECT_EQ(refusal(exchange{s_daily}), 1604);
    bring(recipe);
    // With a full bag the exchange answers which bag is in the way. The count below falls by one
    // only, so that try wasn't counted.
    server->change(player, [](Role& role) { role.get<Purse>().gold = 500, fill(role, BAG_TYPE::daoju); });
    EXPECT_EQ(ask(exchange{s_daily}).checkBag.size(), 1u);
    ask(extendBag{int(BAG_TYPE::daoju)});
    const RecipeUsed used = ask(exchange{s_daily});
    EXPECT_EQ(used.exchNum, recipe.exchNum - 1);
    EXPECT_EQ(used.exchExp.exchRst.at(0).had, recipe.exchExp.exchRst.at(0).had + 1);
    // Compared with what he had before the parts were brought: exactly those are gone.
    for (size_t i = 0; i < recipe.exchExp.exchItem.size(); i++)
        EXPECT_EQ(used.exchExp.exchItem.at(i).had, recipe.exchExp.exchItem[i].had);

    bring(shown(s_once));
    EXPECT_EQ(ask(exchange{s_once}).exchNum, 0);
    EXPECT_EQ(refusal(exchange{s_once}), 1603);
    EXPECT_EQ(refusal(refresh{s_once}), 1603) << "gold for nothing";
    // A new day restores the daily recipe, but not the one for the whole event.
    Clock::pass(24h);
    EXPECT_EQ(shown(s_daily).exchNum, recipe.exchNum);
    EXPECT_EQ(shown(s_once).exchNum, 0);
}

TEST_F(RecipesTest, AnotherFormulaIsFreeOnceADayAndThenCostsGold)
{
    // Enough for one paid refresh at 10, which leaves 5; the next is refused and must leave the
    // formula as it is.
    server->change(player, [](Role& role) { role.get<Purse>().gold = 15; });
    const auto result = [](const Formula& formula) { return formula.exchRst.at(0).id; };
    const ExchangeRecipe before = shown(s_daily);
    EXPECT_EQ(before.refFreeNum, 1);
    const RecipeRefreshed free = ask(refresh{s_daily});
    EXPECT_NE(result(free.exchExp), result(before.exchExp));
    EXPECT_EQ(free.freeNum, 0);
    EXPECT_EQ(free.gold, 15);
    EXPECT_EQ(ask(refresh{s_daily}).gold, 5);
    const int now = result(shown(s_daily).exchExp);
    EXPECT_EQ(refusal(refresh{s_daily}), 100004);
    EXPECT_EQ(result(shown(s_daily).exchExp), now);
    // It has one formula only, so there is nothing to change to.
    constexpr int fixed = 3;
    for (const int id : {fixed, 0, -1, 99})
        EXPECT_EQ(refusal(refresh{id}), Error::BadMessage) << id;
}

TEST_F(RecipesTest, NothingIsMadeByTheRecipesOfLastTime)
{
    bring(shown(s_daily));
    untilWeekday(7);
    EXPECT_EQ(refusal(exchange{s_daily}), eventIsOver);
    untilWeekday(4);
    // A new event runs, but he hasn't seen its list yet. Bringing the parts asks for it, and then
    // the exchange works.
    EXPECT_EQ(refusal(exchange{s_daily}), 2800002);
    bring(shown(s_daily));
    ask(exchange{s_daily});
}

TEST_F(RecipesTest, EachRecipeFitsItsRowAndIsInThePreview)
{
    const auto recipes = ask(getExchangeList()).list;
    const auto gifts = ask(giftPreView()).list;
    ASSERT_EQ(gifts.size(), recipes.size());
    for (size_t i = 0; i < recipes.size(); i++) {
        EXPECT_EQ(int(recipes[i].exchExp.exchItem.size()), recipes[i].type + 2);
        EXPECT_EQ(gifts[i].tagName, recipes[i].tagName);
        EXPECT_NE(
            gifts[i].view.find(";" + std::to_string(recipes[i].exchExp.exchRst.at(0).id)), std::string::npos);
    }
}
