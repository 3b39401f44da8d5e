// A lake with a few prizes for all. When they have been caught, nobody fishes any more.
#include "network/messages/activity/fishing.h"
#include "data/Kinds.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Habits.h"
#include "server/game/Luck.h"
#include "server/game/Operators.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"
#include "server/game/fmt/Places.h"

#include <algorithm>

namespace {

struct Numbers {
    static constexpr auto game = "fishing";
    int cast = 0, best = 0, top = 0;
    std::vector<Prize> prizes;
    void fields(auto& field)
    {
        field("cast", cast);
        field("best", best);
        field("top", top);
        field("prizes", prizes);
    }
    // Adds one for each border the prize has passed. With top 1 and best 3, prize 0 is in topPool,
    // prizes 1 and 2 in the next pool and all from 3 on in the one after. The prizes must
    // therefore be listed with the best first.
    int poolOf(size_t prize) const { return BestCatch::topPool + (int(prize) >= top) + (int(prize) >= best); }
};

const EventPage page(nbActivityShowType::diaoyu, "fishing", Owes::Nothing);

// Made anew for each question and named by the beginning of the run, so that the page, the casts
// and the other fishers all mean the same lake.
Urn lake(const Role& role)
{
    return {"fishing", luckOf<Numbers>().prizes, page.run(role).began};
}

std::vector<BestCatch> best(Role& role)
{
    // The :: is needed, as the variable hides the function from its own initialiser on.
    const Urn lake = ::lake(role);
    std::vector<BestCatch> best;
    // Takes the first entries of the table, which must hold at least that many.
    for (size_t i = 0; i < size_t(luckOf<Numbers>().best); i++)
        best.push_back({.type = lake.prizes[i].thing.type,
            .id = lake.prizes[i].thing.id,
            .num = lake.prizes[i].limit,
            .residueNum = leftOf(role.world, lake, i),
            .poolId = luckOf<Numbers>().poolOf(i)});
    return best;
}

void refuseUnlessOpen(Role& role)
{
    needOpen(role, OPENCHECK_TYPE::Diaoyu);
}

fishing::Reply look(Role& role, const fishing&)
{
    refuseUnlessOpen(role);
    return {{.drawConsumeGoldNum = {{1, luckOf<Numbers>().cast}},
        .activityEndTime = milliseconds(page.time(role).until) / 1000,
        .bestItem = best(role)}};
}

dofishing::Reply cast(Role& role, const dofishing& message)
{
    refuseUnlessOpen(role);
    if (message.times != 1 && message.times != 10)
        refuse(Error::BadMessage);
    const auto& numbers = luckOf<Numbers>();
    // The common prizes don't count: once the best are gone the lake is closed, whatever else is
    // in it.
    if (std::ranges::all_of(best(role), [](const BestCatch& one) { return one.residueNum <= 0; }))
        refuse(dofishing::nothingLeft);
    // Asks for room for all throws before any gold is taken.
    checkBags(role, lake(role), message.times);
    pay(role, {.id = Money::gold, .num = numbers.cast * message.times});

    Catch caught;
    for (int i = 0; i < message.times; i++) {
        // Drawn one by one, so each throw sees what the last one took. What is left was checked
        // just once: if the last of the best comes third, a cast of ten still goes on to the end.
        const size_t drawn = draw(role.world, lake(role));
        const RewardTriple& thing = numbers.prizes[drawn].thing;
        give(role, thing);
        caught.rewardItem.push_back(thing);
        caught.poolId.push_back(numbers.poolOf(drawn));
        // The world hears of a catch if it is both of the top pool and a wuxue.
        if (constexpr int line = 7, star = 5;
            caught.poolId.back() == BestCatch::topPool && thing.type == ITEM_TYPE::wuxue)
            tellWorld(role, line, {{.value = ResMgr::getItemNameByType(thing.type, thing.id), .star = star}});
    }
    caught.gold = held(role, Money::gold);
    // Counted again after the throws, so the reply shows the lake without what was just caught.
    caught.items = best(role);
    return {caught};
}

// They keep nothing of it, but what they pull out is gone.
const Habit fishers("fishing", {.every = std::chrono::hours(2), .during = "fishing"},
    [](Role& other) { draw(other.world, lake(other)); });

const Handler looking(look);
const Handler casting(cast);

}
