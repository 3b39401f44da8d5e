// Eight treasures lie in the maze until the player has others put there, or until midnight.
#include "network/messages/activity/digging.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Growing.h"
#include "server/game/Luck.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"
#include "server/game/fmt/Places.h"

#include <algorithm>

namespace {

using namespace wabaoSystem;

constexpr int s_treasures = 8;
enum : int { AllDug = 1500803, VipNeeded = 1500804, NoDigsLeft = 1500805, NotFreeYet = 2400010 };

struct Numbers {
    static constexpr auto game = "digging";
    int pool = 0, dig = 0, refill = 0, aDay = 0;
    std::vector<Prize> prizes;
    void fields(auto& field)
    {
        field("pool", pool);
        field("dig", dig);
        field("refill", refill);
        field("a_day", aDay);
        field("prizes", prizes);
    }
};

// One player's maze. Places run from 1 to 8 and are the keys of treasures; dug holds those already
// emptied. The treasures stay in the map after a dig, so what is left is always the difference of
// the two.
struct Treasury {
    static constexpr auto part = "treasury";
    CountedDay day;  // When its treasures were put there, or the page last asked for them.
    Treasures treasures;
    std::vector<int> dug;  // Places.
    int forGold = 0;  // Digs of that day.
    Growing<3, 2 * 60 * 60> freeDigs;
    Growing<1, 50 * 60> freeRefills;

    void fields(auto& field)
    {
        field("day", day);
        field("treasures", treasures);
        field("dug", dug);
        field("forGold", forGold);
        field("freeDigs", freeDigs);
        field("freeRefills", freeRefills);
    }
    // Works out the places still closed: with 2 and 5 in dug, the other six come back. An empty
    // result means that all are dug.
    std::vector<int> buried() const
    {
        std::vector<int> places;
        for (const auto& [place, thing] : treasures)
            if (!std::ranges::count(dug, place))
                places.push_back(place);
        return places;
    }
    // With 3 free digs at hand, 8 digs cost 5 and 2 digs cost none. It reads the free digs as they
    // are now, so ask before taking any of them away.
    int paid(int digs) { return std::max(0, digs - freeDigs.now()); }  // The free ones come first.
    int goldForAll() { return paid(int(buried().size())) * luckOf<Numbers>().dig; }
    // Each place is drawn on its own from the whole pool, so the same prize may lie in several.
    // The paid digs of the day aren't reset here: new treasures don't raise the daily limit.
    void fill(World& world)
    {
        dug.clear();
        for (int place = 1; place <= s_treasures; place++)
            treasures[place]
                = luckOf<Numbers>().prizes[draw(world, {"digging", luckOf<Numbers>().prizes})].thing;
    }
};

const EventPage page(nbActivityShowType::migongWaBao, "maze", Owes::Nothing);

Treasury& treasury(Role& role)
{
    needOpen(role, OPENCHECK_TYPE::WaBao);
    page.run(role);
    return role.get<Treasury>();
}

wabaoSystem::getBaseInfo::Reply look(Role& role, const wabaoSystem::getBaseInfo&)
{
    Treasury& maze = treasury(role);
    // A new day's treasures are laid here and nowhere else. Until the player has looked again, dig
    // and refill answer with isOtherDay and change nothing.
    if (maze.day.renew()) {
        maze.forGold = 0;
        maze.fill(role.world);
    }
    const auto& numbers = luckOf<Numbers>();
    const auto time = page.time(role);
    // The 64-bit factor widens the product: as an int, milliseconds would overflow after some 24
    // days.
    return {{.nowTime = page.run(role).left * int64_t(1000),
        .surGoldTimes = numbers.aDay - maze.forGold,
        .freeTimes = maze.freeDigs.now(),
        .digOneGold = numbers.dig,
        .digAllGold = maze.goldForAll(),
        .refreshCost = numbers.refill,
        .treasuryMap = maze.treasures,
        .hasGetAry = maze.dug,
        .remainReFreshTime = maze.freeRefills.untilNext() * int64_t(1000),
        .remainFreeDigTime = maze.freeDigs.untilNext() * int64_t(1000),
        .startT = milliseconds(time.from),
        .endT = milliseconds(lastSecond(time)),
        .libId = numbers.pool}};
}

beginDig::Reply dig(Role& role, const beginDig& message)
{
    Treasury& maze = treasury(role);
    const auto& numbers = luckOf<Numbers>();
    if (message.type != beginDig::One && message.type != beginDig::All)
        refuse(Error::BadMessage);
    // Digging all at once is for VIP 1 and above; a single dig is for everybody.
    if (message.type == beginDig::All && role.get<Profile>().vip < 1)
        refuse(VipNeeded);
    if (!maze.day.isNow())
        return {{.isOtherDay = 1}};
    std::vector<int> places = maze.buried();
    if (places.empty())
        refuse(AllDug);

    std::vector<RewardTriple> things;
    for (const int place : places)
        things.push_back(maze.treasures[place]);
    // Room is checked before the dice and the payment. For a single dig nobody knows yet which
    // treasure it will be, so any one of those still buried has to fit.
    if (const auto full
        = message.type == beginDig::All ? fullBags(role, things) : fullBagsForAny(role, things, 1);
        !full.empty())
        return {{.checkBag = full}};
    // From here on places holds just what is dug now, be it one or all, and the rest of the method
    // needs no further distinction.
    if (message.type == beginDig::One)
        places = {places[size_t(role.world.dice.below(int(places.size())))]};

    // Both numbers must be fixed before freeDigs is changed below, since paid() depends on it.
    const int digs = int(places.size()), paid = maze.paid(digs);
    // Free digs don't count towards the limit. If the paid part of digging all goes beyond it, the
    // whole request is refused and nothing is dug.
    if (maze.forGold + paid > numbers.aDay)
        refuse(NoDigsLeft);
    if (paid > 0)
        pay(role, {.id = Money::gold, .num = paid * numbers.dig});
    maze.forGold += paid;
    // A negative sum that takes the free digs used: 8 digs of which 5 are paid add 5 - 8 = -3. If
    // all were paid it adds 0.
    maze.freeDigs.add(paid - digs);
    Treasures dug;
    for (const int place : places) {
        maze.dug.push_back(place);
        // The same step enters the treasure in the reply's own map, which thus holds what was dug
        // now, not earlier finds.
        give(role, dug[place] = maze.treasures[place]);
    }
    return {{.treasuryMap = dug,
        .surGoldTimes = numbers.aDay - maze.forGold,
        .freeTimes = maze.freeDigs.now(),
        .digOneGold = numbers.dig,
        .digAllGold = maze.goldForAll(),
        .remainFreeDigTime = maze.freeDigs.untilNext() * int64_t(1000)}};
}

refresh::Reply refill(Role& role, const refresh& message)
{
    Treasury& maze = treasury(role);
    if (!maze.day.isNow())
        return {{.isOtherDay = 1}};
    // Gold is taken even if a free refill is ready; the client's choice decides. A free one needs
    // a full charge and uses it up.
    if (message.retype == refresh::ForGold)
        pay(role, {.id = Money::gold, .num = luckOf<Numbers>().refill});
    else if (message.retype != refresh::Free)
        refuse(Error::BadMessage);
    else if (maze.freeRefills.now() < 1)
        refuse(NotFreeYet);
    else
        maze.freeRefills.add(-1);
    // Comes last, after every refusal, because it throws away the old treasures, dug or not. The
    // price for all below is therefore that of eight digs again.
    maze.fill(role.world);
    return {{.digOneGold = luckOf<Numbers>().dig,
        .digAllGold = maze.goldForAll(),
        .treasuryMap = maze.treasures,
        .remainReFreshTime = maze.freeRefills.untilNext() * int64_t(1000)}};
}

const Handler looking(look);
const Handler digging(dig);
const Handler refilling(refill);

}
