// The limited-time exchange. Each recipe has a few formulas, and the player has one of them before him. He
// gets another when he says so: for nothing now and then, or for gold.
#include "network/messages/exch.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Daily.h"
#include "server/game/Exchange.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"

#include <algorithm>
#include <set>

namespace {

using namespace exchangeSystem;

constexpr int s_usedUp = 1603;  // Of the error table.

struct Way {
    std::vector<RewardTriple> takes;
    RewardTriple gives;
    void fields(auto& field)
    {
        field("takes", takes);
        field("gives", gives);
    }
};
// The most is per day or per event, by isDaily. Free refreshes are counted per day in both cases,
// and gold is the price of each further one.
struct Recipe {
    int id = 0;
    std::string title;
    bool isDaily = false;
    int most = 1, free = 0, gold = 0;
    std::vector<Way> ways;
    void fields(auto& field)
    {
        field("id", id);
        field("title", title);
        field("daily", isDaily);
        field("most", most);
        field("free", free);
        field("gold", gold);
        field("ways", ways);
    }
};
struct Recipes {
    static constexpr auto section = "recipes";
    std::vector<Recipe> all;
    void fields(auto& field) { field("recipes", all); }
};

// The ways are positions in a recipe's list of formulas, and they hold for the event in run only.
struct Board {
    static constexpr auto part = "recipes";
    CountedRun run;
    std::map<int, int> ways;  // By recipe.
    Daily<std::map<int, int>> refreshed;  // For nothing.
    void fields(auto& field)
    {
        field("run", run);
        field("ways", ways);
        field("refreshed", refreshed);
    }
};

const EventPage page(nbActivityShowType::xianshiDuiHuan, "recipes", Owes::Nothing);

const Way& wayOf(Role& role, const Recipe& recipe)
{
    // The remainder keeps a saved position valid when the rules have fewer formulas now: 4 of 3
    // becomes 1. A recipe without an entry starts at its first.
    return recipe.ways.at(size_t(role.get<Board>().ways[recipe.id]) % recipe.ways.size());
}

// Named by the recipe and not by the formula, so another formula brings no further exchanges.
Bargain bargainOf(Role& role, const Recipe& recipe)
{
    const Way& way = wayOf(role, recipe);
    return {.shop = "recipes",
        .id = recipe.id,
        .thing = way.gives,
        .parts = way.takes,
        .per = recipe.isDaily ? Per::Day : Per::Run,
        .most = recipe.most,
        .run = page.run(role).began};
}

// Tells beside each thing how many he has to spare and, for the parts, what would go for it. The
// client may send the latter back when it trades.
Formula shown(Role& role, const Recipe& recipe)
{
    const auto entry = [&role](const RewardTriple& thing) {
        return RecipeEntry{thing.type, thing.id, thing.num, spare(role, thing)};
    };
    const Way& way = wayOf(role, recipe);
    Formula formula{.exchRst = {entry(way.gives)}};
    for (const RewardTriple& part : way.takes) {
        formula.exchItem.push_back(entry(part));
        formula.exchItem.back().consumed = goingFor(role, part);
    }
    return formula;
}

int freeLeft(Role& role, const Recipe& recipe)
{
    return std::max(0, recipe.free - (*role.get<Board>().refreshed)[recipe.id]);
}

Returned<ExchangeRecipes> list(Role& role, const getExchangeList&)
{
    auto& board = role.get<Board>();
    // The formulas are dealt once per event, when its list is first asked for. This has to come
    // before the entries are made, as they read the ways.
    if (board.run.renew(page.run(role).began))
        for (const Recipe& recipe : rules<Recipes>().all)
            board.ways[recipe.id] = role.world.dice.below(int(recipe.ways.size()));

    const auto time = page.time(role);
    ExchangeRecipes list{.start = milliseconds(time.from),
        .end = milliseconds(lastSecond(time)),
        .now = milliseconds(Clock::now())};
    // The type is the number of parts less 2, so three parts give 1. It is taken from the first
    // formula and so has to fit the others of the recipe.
    for (const Recipe& recipe : rules<Recipes>().all)
        list.list.push_back({.id = recipe.id,
            .type = int(recipe.ways.front().takes.size()) - 2,
            .tagName = recipe.title,
            .exchType = recipe.isDaily ? 1 : 2,
            .totalNum = recipe.most,
            .exchNum = leftOf(role, bargainOf(role, recipe)),
            .isRefresh = recipe.ways.size() > 1,
            .refGold = recipe.gold,
            .refFreeNum = freeLeft(role, recipe),
            .exchExp = shown(role, recipe)});
    return {list};
}

const Recipe& chosen(Role& role, int id)
{
    // Asked first, so that an event that is over is told as such before the id is looked at.
    const int64_t run = page.run(role).began;
    const auto recipe = std::ranges::find(rules<Recipes>().all, id, &Recipe::id);
    if (recipe == rules<Recipes>().all.end())
        refuse(Error::BadMessage);
    if (!role.get<Board>().run.isNow(run))  // What he sees are the formulas of last time.
        refuseOld();
    return *recipe;
}

Returned<RecipeRefreshed> change(Role& role, const refresh& message)
{
    const Recipe& recipe = chosen(role, message.id);
    const int ways = int(recipe.ways.size());
    if (ways < 2)
        refuse(Error::BadMessage);
    auto& board = role.get<Board>();
    // A free refresh goes first. Gold is taken only while he can still use the recipe, so he
    // doesn't pay for a formula of no use.
    if (freeLeft(role, recipe) > 0)
        (*board.refreshed)[recipe.id]++;
    else if (leftOf(role, bargainOf(role, recipe)) < 1)
        refuse(s_usedUp);
    else
        pay(role, {.id = Money::gold, .num = recipe.gold});
    int& way = board.ways[recipe.id];
    // Never the same formula again: with three and the last one, 2, it adds 1 or 2 and comes to 0
    // or 1.
    way = (way + 1 + role.world.dice.below(ways - 1)) % ways;
    return {{shown(role, recipe), recipe.gold, freeLeft(role, recipe), held(role, Money::gold)}};
}

Returned<RecipeUsed> use(Role& role, const exchange& message)
{
    const Recipe& recipe = chosen(role, message.id);
    const Bargain bargain = bargainOf(role, recipe);
    // If the client says what it expects to give, that must still be what would go now. Without it
    // the trade goes on unchecked by this.
    if (!message.consumed.empty() && message.consumed != shown(role, recipe).consumed())
        refuse(Error::Outdated);
    // What is left and held is read after the trade, so the reply shows the new state.
    auto full = trade(role, bargain, 1);
    return {{std::move(full), shown(role, recipe), leftOf(role, bargain), held(role, Money::silver),
        held(role, Money::gold)}};
}

Returned<RecipeGifts> preview(Role& role, const giftPreView&)
{
    // Called for its refusal when no event runs; the result isn't needed.
    page.run(role);
    RecipeGifts gifts;
    for (const Recipe& recipe : rules<Recipes>().all) {
        // Formulas that give the same thing count once, and the set sorts by type and id.
        std::set<std::pair<int, int>> things;
        for (const Way& way : recipe.ways)
            things.emplace(int(way.gives.type), way.gives.id);
        std::string view;
        for (const auto& [type, id] : things)
            view += std::to_string(type) + ";" + std::to_string(id) + ";";
        // Takes off the last semicolon: things (7, 12) and (7, 30) make 7;12;7;30. Each recipe
        // needs at least one formula, or there is nothing to take off.
        view.pop_back();
        gifts.list.push_back({recipe.title, std::move(view)});
    }
    return {gifts};
}

const Handler listing(list);
const Handler changing(change);
const Handler trading(use);
const Handler previewing(preview);

}
