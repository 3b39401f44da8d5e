// A wheel of ten places. Some show what the player has wished for. Each hunt also brings points for the black
// market.
#include "network/messages/activity/treasureHunt.h"
#include "data/data_item_item.h"
#include "data/data_rouletteitem_rouletteitem.h"
#include "server/Handler.h"
#include "server/game/Daily.h"
#include "server/game/Things.h"
#include "server/game/activity/Hall.h"
#include "server/game/activity/TreasureHunt.h"
#include "server/game/fmt/Places.h"

#include <algorithm>

namespace {

using tanbaoSystem::Found;
using tanbaoSystem::Possible;
using tanbaoSystem::Wheel;

constexpr int s_noneLeft = 1500706;  // Of the error table.
const EventPage page(nbActivityShowType::huanggongTanBao, "treasureHunt", Owes::Nothing);

struct HuntGame {
    static constexpr auto game = "treasure_hunt";
    struct Place {
        int id = 0;  // A row of data_rouletteitem_rouletteitem.
        // Shared among the things of the place; the smaller, the rarer.
        double odds = 0;
        void fields(auto& field)
        {
            field("id", id);
            field("odds", odds);
        }
    };
    // Gold for one paid hunt, the free and the paid hunts of a day, and the market points that
    // each hunt brings.
    int price = 0, free = 0, paid = 0, points = 0;
    // Places are numbered from 1 around the wheel; wishes are item ids.
    std::vector<int> wishPlaces, wishes;
    std::vector<Place> places;

    void fields(auto& field)
    {
        field("price", price);
        field("free", free);
        field("paid", paid);
        field("points", points);
        field("wish_places", wishPlaces);
        field("wishes", wishes);
        field("places", places);
    }
    bool isForWish(int place) const { return std::ranges::count(wishPlaces, place); }
};

struct Hunts {
    static constexpr auto part = "treasureHunts";
    struct Day {
        int free = 0, paid = 0;
        void fields(auto& field)
        {
            field("free", free);
            field("paid", paid);
        }
    };
    Daily<Day> today;
    void fields(auto& field) { field("today", today); }

    // What the rules allow less what was used today, so a change of the rules counts at once.
    int freeLeft() { return luckOf<HuntGame>().free - today->free; }
    int paidLeft() { return luckOf<HuntGame>().paid - today->paid; }
};

// The type comes from the item table, as the rules list wishes by id alone.
RewardTriple wished(int item)
{
    return {ITEM_TYPE(table<data_item_item>()[item].type), item};
}

Returned<Wheel> enter(Role& role, const tanbaoSystem::getBaseInfo&)
{
    const auto& numbers = luckOf<HuntGame>();
    const Schedule::Span time = page.time(role);
    auto& hunts = role.get<Hunts>();
    // The seconds left are multiplied as 64 bits: 30 days are 2,592,000,000 milliseconds, more
    // than an int holds.
    Wheel wheel{.event = {Wheel::Event::Gold, numbers.price, numbers.wishPlaces, numbers.wishes},
        .state = {.points = held(role, Money::treasurePoints),
            .left = hunts.paidLeft(),
            .free = hunts.freeLeft(),
            .ends = page.run(role).left * int64_t(1000),
            .from = milliseconds(time.from),
            .until = milliseconds(lastSecond(time))}};
    for (const auto& place : numbers.places)
        wheel.places.push_back({place.id, table<data_rouletteitem_rouletteitem>()[place.id].itemDisplay});
    return {wheel};
}

Returned<Possible> preview(Role&, const tanbaoSystem::preViewItem& message)
{
    const auto& numbers = luckOf<HuntGame>();
    const auto place = std::ranges::find(numbers.places, message.id, &HuntGame::Place::id);
    if (place == numbers.places.end())
        refuse(Error::BadMessage);
    Possible possible;
    // The position in the list counts from 0, the number of a place from 1.
    if (numbers.isForWish(int(place - numbers.places.begin()) + 1)) {
        // The request names no wish, so such a place shows all that could be wished for, one of
        // each.
        for (const int item : numbers.wishes) {
            possible.types.push_back(int(wished(item).type));
            possible.items.push_back(item);
            possible.counts.push_back(1);
        }
    } else {
        const auto& row = table<data_rouletteitem_rouletteitem>()[place->id];
        // The three columns run in parallel, one entry for each thing the place may bring.
        possible = {row.itemType, row.itemId, row.itemCnt};
    }
    return {possible};
}

Returned<Found> hunt(Role& role, const tanbaoSystem::startFind& message)
{
    page.run(role);
    const auto& numbers = luckOf<HuntGame>();
    needOpen(role, OPENCHECK_TYPE::TanBao);
    // The wish counts from 1 and is checked here because huntPrizes looks it up without a refusal
    // of its own.
    if ((message.num != 1 && message.num != 10) || message.indexId < 1
        || message.indexId > int(numbers.wishes.size()))
        refuse(Error::BadMessage);

    auto& hunts = role.get<Hunts>();
    // Reads the state anew at each call, so it serves both the refusal before paying and the
    // answer afterwards.
    const auto reply = [&] {
        return Found{
            .points = held(role, Money::treasurePoints), .free = hunts.freeLeft(), .left = hunts.paidLeft()};
    };
    const auto all = huntPrizes(message.indexId);
    // Same order as the full list, without the places. An index drawn from the urn therefore also
    // finds the place in all.
    const std::vector<Prize> prizes(all.begin(), all.end());
    const Urn urn{HuntGame::game, prizes};
    // Full bags are answered with their list instead of an error, before anything is paid or
    // counted.
    if (const auto full = fullBags(role, urn, message.num); !full.empty()) {
        Found refused = reply();
        refused.fullBags = full;
        return {refused};
    }
    // Free hunts go first: ten hunts with one free make nine paid. If only eight paid ones are
    // left, the whole request is refused and the free one is kept.
    const int free = std::min(message.num, hunts.freeLeft()), paid = message.num - free;
    if (paid > hunts.paidLeft())
        refuse(s_noneLeft);
    // Paying comes before the counters and the points, so a player short of gold loses no hunts.
    pay(role, {.id = Money::gold, .num = paid * numbers.price});
    hunts.today->free += free;
    hunts.today->paid += paid;
    give(role, {.id = Money::treasurePoints, .num = message.num * numbers.points});

    // Taken after the payment, so it already shows the new points and the hunts that remain.
    Found found = reply();
    // Points into the full list, which must not change while the loop runs.
    const HuntPrize* best = nullptr;  // There the arrow stops.
    for (int i = 0; i < message.num; i++) {
        const HuntPrize& prize = all[draw(role.world, urn)];
        found.things.push_back(prize.thing);
        // The rarest thing decides the place, and of equally rare ones the first drawn. As at
        // least one hunt is made, best is set when the loop ends.
        if (!best || prize.odds < best->odds)
            best = &prize;
    }
    found.place = best->place;
    give(role, found.things);
    return {found};
}

const Handler entering(enter);
const Handler previewing(preview);
const Handler hunting(hunt);

}

// Spreads the wheel into one list of prizes, each with the number of its place. The wish counts
// from 1 and fills each wish place; a wish outside the list throws once such a place is met.
std::vector<HuntPrize> huntPrizes(int wish)
{
    const auto& numbers = luckOf<HuntGame>();
    std::vector<HuntPrize> prizes;
    int number = 0;
    for (const auto& place : numbers.places) {
        // Counted before the branch, so wish places keep their number too.
        number++;
        if (numbers.isForWish(number)) {
            prizes.push_back({{wished(numbers.wishes.at(size_t(wish - 1))), place.odds}, number});
            continue;
        }
        const auto& row = table<data_rouletteitem_rouletteitem>()[place.id];
        // The table gives shares in ten-thousandths: a place with odds of 0.2 and a thing with
        // 2500 make 0.05.
        constexpr double all = 10'000;
        for (size_t i = 0; i < row.itemId.size(); i++)
            prizes.push_back({{{ITEM_TYPE(row.itemType[i]), row.itemId[i], row.itemCnt[i]},
                                  place.odds * row.itemProb[i] / all},
                number});
    }
    return prizes;
}
