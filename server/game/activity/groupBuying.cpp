// What many buy together, as long as there is some, for those who have recharged since it's on sale.
#include "network/messages/activity/groupBuying.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Deeds.h"
#include "server/game/Exchange.h"
#include "server/game/Habits.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"

#include <algorithm>

namespace {

constexpr int s_soldOut = 3700002, s_notRecharged = 3700003, s_vipTooLow = 3700004,
              s_bagsFull = 800005;  // Of the error table.

// The price actually paid is sale; price is just sent along for show.
struct Offer {
    int id = 0;
    RewardTriple thing;
    int vip = 0, halo = 0, price = 0, sale = 0;
    int stock = 1;  // For all.
    void fields(auto& field)
    {
        field("id", id);
        field("thing", thing);
        field("vip", vip, 0);
        field("halo", halo, 0);
        field("price", price);
        field("sale", sale);
        field("stock", stock);
    }
};
struct Offers {
    static constexpr auto section = "group_buying";
    std::vector<std::vector<Offer>> groups;
    int parts = 1;
    void fields(auto& field)
    {
        field("groups", groups);
        field("parts", parts);
    }
};

// Keeps a run, not an amount: one recharge of any size opens all offers of that run, and the next
// run needs a new one.
struct Recharged {
    static constexpr auto part = "groupBuying";
    CountedRun run;  // The latest one in which he has.
    void fields(auto& field) { field("run", run); }
};

const EventPage page(nbActivityShowType::tuanGousai, "groupBuying", Owes::Nothing);

// The one place where an offer becomes a bargain. Listing, buying and the other players' purchases
// all use it, so they count against the same stock. The beginning of the run is part of it, for
// the limits go by run.
Bargain bargainOf(Role& role, const Offer& offer)
{
    return {.shop = "groupBuying",
        .id = offer.id,
        .thing = offer.thing,
        .price = {.id = Money::gold, .num = offer.sale},
        .per = Per::Run,
        .run = page.run(role).began,
        .stock = offer.stock};
}

int leftOf(Role& role, const Offer& offer)
{
    return stockOf(role.world, bargainOf(role, offer));
}

Returned<GroupBuying> list(Role& role, const tuanGouSystem::getBaseInfo&)
{
    const auto time = page.time(role);
    // Tells the page whether he may buy, by the same test that buy makes.
    GroupBuying list{.paystatus = role.get<Recharged>().run.isNow(page.run(role).began),
        .startTime = dateOf(time.from),
        .endTime = dateOf(lastSecond(time))};
    for (const auto& group : rules<Offers>().groups) {
        // Numbers the groups from 1: the size is read before the new entry is made, so the empty
        // map gives 1, then 2 and so on. The find below takes that 1 off again.
        auto& shown = list.groups[int(list.groups.size()) + 1];
        for (const Offer& offer : group)
            shown.push_back({.id = offer.id,
                .itemId = offer.thing.id,
                .type = offer.thing.type,
                .num = offer.thing.num,
                .vip = offer.vip,
                .showHalo = offer.halo,
                .lastNum = leftOf(role, offer),
                .price = offer.price,
                .salPrice = offer.sale});
    }
    return {list};
}

// Looks up what the client names by group and id, and refuses both if unknown. The result points
// into the rules and isn't a copy.
const Offer& find(int group, int id)
{
    const auto& groups = rules<Offers>().groups;
    if (group < 1 || group > int(groups.size()))
        refuse(Error::BadMessage);
    const auto& offers = groups[size_t(group - 1)];
    const auto offer = std::ranges::find(offers, id, &Offer::id);
    if (offer == offers.end())
        refuse(Error::BadMessage);
    return *offer;
}

GroupPurchase buy(Role& role, const tuanGouSystem::buyGoodsInfo& message)
{
    const int64_t run = page.run(role).began;
    const Offer& offer = find(message.groupType, message.shoppingId);
    if (!role.get<Recharged>().run.isNow(run))
        refuse(s_notRecharged);
    if (role.get<Profile>().vip < offer.vip)
        refuse(s_vipTooLow);
    // Asking for more than there is gets a reply, not a refusal, so that the page learns the
    // number left: 5 wanted of 3 left brings back 3 and nothing is sold.
    if (const int left = leftOf(role, offer); message.goodsCount > left)
        return {{0, message.groupType, offer.id, left, s_soldOut}};
    // An empty answer from trade means that it went through; otherwise it names the bags that are
    // full.
    if (!trade(role, bargainOf(role, offer), message.goodsCount).empty())
        refuse(s_bagsFull);
    // Asks for the stock again, as the trade has just lowered it.
    return {{1, message.groupType, offer.id, leftOf(role, offer)}};
}

const Adds<Deed> recharges([](Role& role, Deed& deed) {
    // A recharge while the page is closed leaves no mark, so paying shortly before the sale
    // doesn't help.
    if (deed == Deed::Recharge && page.isOpen(role))
        role.get<Recharged>().run.renew(page.run(role).began);
});

const Habit buying(
    "groupBuying", {.every = std::chrono::hours(12), .during = "groupBuying"}, [](Role& other) {
        const auto& groups = rules<Offers>().groups;
        Dice& dice = other.world.dice;
        // First a group and then an offer in it, so offers of small groups are chosen more often:
        // with two groups, one of 2 and one of 4, each offer has a chance of 1/4 in the first and
        // 1/8 in the second. No group may be empty.
        const auto& offers = groups[size_t(dice.below(int(groups.size())))];
        const Offer& offer = offers[size_t(dice.below(int(offers.size())))];
        sellToOthers(other.world, bargainOf(other, offer), rules<Offers>().parts);
    });

const Handler listing(list);
const Handler selling(buy);

}
