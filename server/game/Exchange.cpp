/*
 * Sells the goods of a Bargain for money and parts, within a limit for the role and a stock for
 * the whole world. trade() checks first, then takes, gives and counts; leftOf() and stockOf() read
 * the same counts, which Sold keeps apart by period. What is merely counted goes through held()
 * and pay(). Single pieces are listed by piecesOf(), narrowed to those that may leave by
 * sparePieces() and cut to the number needed by goingFor(), so a caller can learn beforehand what
 * spend() will remove.
 */
#include "server/game/Exchange.h"

#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Daily.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

#include <algorithm>

namespace {

constexpr int s_levelTooLow = 1600, s_soldOut = 1603, s_tooFewParts = 1604, s_noneLeft = 3700002;
constexpr int s_most = 9999;  // At once, where there is no limit.

struct Sold {  // How often, by shop and goods.
    using Counts = std::map<std::string, int>;
    struct Run {  // Of the shop's event.
        CountedRun began;
        Counts counts;
        void fields(auto& field)
        {
            field("began", began);
            field("counts", counts);
        }
    };
    Counts ever;
    Daily<Counts> today;
    Weekly<Counts> week;
    std::map<std::string, Run> runs;  // By shop.

    void fields(auto& field)
    {
        field("ever", ever);
        field("today", today);
        field("week", week);
        field("runs", runs);
    }
    // Asking is enough to make an entry of 0, and the reference lets trade() add to it in place.
    int& times(const Bargain& bargain) { return counts(bargain)[bargain.shop + std::to_string(bargain.id)]; }

private:
    Counts& counts(const Bargain& bargain)
    {
        switch (bargain.per) {
        case Per::Day:
            return *today;
        case Per::Week:
            return *week;
        case Per::Run: {
            Run& run = runs[bargain.shop];
            // A bargain of another run empties the counts of its shop before they are read; other
            // shops keep theirs.
            if (run.began.renew(bargain.run))
                run.counts.clear();
            return run.counts;
        }
        case Per::Ever:
            break;
        }
        return ever;
    }
};
// The two differ only in the name of their part and in their owner: this one is read from a role,
// TradedByAll from the world.
struct Traded : Sold {
    static constexpr auto part = "traded";
};
struct TradedByAll : Sold {
    static constexpr auto part = "tradedByAll";
};

int trained(const OwnHero& hero)
{
    return hero.cls;
}
int trained(const OwnPet& pet)
{
    return pet.cls;
}
// Equipment counts as trained by its number of baptized entries, not by how high they are.
int trained(const OwnEquipment& piece)
{
    return int(piece.baptized.size());
}
int trained(const OwnBook& book)
{
    return book.refined;
}
int trained(const OwnOrb&)
{
    return 0;
}

template <class Things> std::vector<ObjectId> piecesOf(Role& role, int id, int Things::Thing::*kind)
{
    // The order of the tuple is the order of sacrifice: training, then level, then id. A piece of
    // level 2 with no training goes before one of level 1 with some.
    std::vector<std::tuple<int, int, ObjectId>> pieces;
    for (const auto& [piece, thing] : role.get<Things>().all)
        if (thing.*kind == id)
            pieces.emplace_back(trained(thing), thing.level, piece);
    std::ranges::sort(pieces);
    std::vector<ObjectId> ids;
    for (const auto& [steps, level, piece] : pieces)
        ids.push_back(piece);
    return ids;
}

// The least trained first: levels cost less than what else a thing has learned.
std::vector<ObjectId> piecesOf(Role& role, const RewardTriple& thing)
{
    switch (thing.type) {
    case ITEM_TYPE::xiake:
        return piecesOf<Heroes>(role, thing.id, &OwnHero::card);
    case ITEM_TYPE::zhuangbei:
        return piecesOf<Equipments>(role, thing.id, &OwnEquipment::item);
    case ITEM_TYPE::wuxue:
        return piecesOf<Books>(role, thing.id, &OwnBook::item);
    case ITEM_TYPE::zhenqi:
        return piecesOf<Orbs>(role, thing.id, &OwnOrb::item);
    case ITEM_TYPE::chongwu:
        return piecesOf<Pets>(role, thing.id, &OwnPet::kind);
    default:
        return {};
    }
}

std::vector<ObjectId> sparePieces(Role& role, const RewardTriple& thing)
{
    auto pieces = piecesOf(role, thing);
    // The keeper is asked only for pieces that were found, so a type that piecesOf() doesn't know
    // never gets here.
    std::erase_if(pieces, [&](ObjectId piece) { return !Keeper::of(thing.type)->leaving.may(role, piece); });
    return pieces;
}

void spend(Role& role, const RewardTriple& part)
{
    // With 0, pay() takes the code that belongs to the money, such as 100004 for gold.
    if (isCounted(part.type))
        return pay(role, part, part.id > Money::renown ? s_tooFewParts : 0);
    const auto pieces = goingFor(role, part);
    // goingFor() returns fewer than asked when too few are spare, so this refuses before the first
    // piece of this part is gone.
    if (int(pieces.size()) < part.num)
        refuse(s_tooFewParts);
    for (const ObjectId piece : pieces)
        Keeper::of(part.type)->leaving.remove(role, piece);
}

}

std::vector<FullBag> trade(Role& role, const Bargain& bargain, int times)
{
    // Below 0 there is no limit, hence the test for left >= 0 further down; s_most then still
    // bounds a single trade.
    const int left = leftOf(role, bargain);
    if (times < 1 || times > s_most)
        refuse(Error::BadMessage);
    if (role.get<Profile>().level < bargain.level)
        refuse(s_levelTooLow);
    if (left >= 0 && times > left)
        refuse(s_soldOut);
    if (const int stock = stockOf(role.world, bargain); stock >= 0 && times > stock)
        refuse(s_noneLeft);

    RewardTriple things = bargain.thing, price = bargain.price;
    things.num *= times;
    price.num *= times;
    // Looked at before the parts leave: room that they would make in a bag doesn't count yet.
    auto full = fullBags(role, {things});
    if (full.empty()) {
        // A bargain may cost parts alone, as its price is 0 unless somebody sets one.
        if (price.num > 0)
            pay(role, price);
        for (RewardTriple part : bargain.parts) {
            part.num *= times;
            spend(role, part);
        }
        give(role, things);
        role.get<Traded>().times(bargain) += times;
        // Without a stock nothing is noted for the world.
        if (bargain.stock >= 0)
            role.world.get<TradedByAll>().times(bargain) += times;
    }
    return full;
}

int leftOf(Role& role, const Bargain& bargain)
{
    // If the limit has been lowered below what he already bought, he has 0 left, not a negative
    // number that would read as no limit.
    return bargain.most < 0 ? -1 : std::max(0, bargain.most - role.get<Traded>().times(bargain));
}

int stockOf(World& world, const Bargain& bargain)
{
    return bargain.stock < 0 ? -1 : std::max(0, bargain.stock - world.get<TradedByAll>().times(bargain));
}

void sellToOthers(World& world, const Bargain& bargain, int parts)
{
    // Rounds up or down by chance, so that small stocks sell evenly in the long run. With a stock
    // of 10 and 4 parts a draw of 0 or 1 gives 2, one of 2 or 3 gives 3.
    const int times = (bargain.stock + world.dice.below(parts)) / parts;
    // No more than is still there, since players may have bought meanwhile.
    world.get<TradedByAll>().times(bargain) += std::min(times, stockOf(world, bargain));
}

int64_t owned(Role& role, const RewardTriple& thing)
{
    // Worn and locked pieces count here too; spare() leaves out those that may not go.
    return isCounted(thing.type) ? held(role, thing.id) : int64_t(piecesOf(role, thing).size());
}

int64_t spare(Role& role, const RewardTriple& thing)
{
    return isCounted(thing.type) ? held(role, thing.id) : int64_t(sparePieces(role, thing).size());
}

std::vector<ObjectId> goingFor(Role& role, const RewardTriple& part)
{
    if (isCounted(part.type))
        return {};
    auto pieces = sparePieces(role, part);
    pieces.resize(std::min(pieces.size(), size_t(part.num)));
    return pieces;
}
