/*
 * Reckons how much room a role's bags have and sells more of it. measured() is the centre: it
 * takes the room from s_sizes and the extensions bought, and what is held from the bag's Keeper or
 * from the stacks in Bag. Both fullBags() and fullBagsForAny() work out the slots needed in each
 * bag and leave the comparison to withoutRoom(). Counted things take one slot for each kind,
 * however many there are; others take one slot apiece.
 */
#include "server/game/Bags.h"

#include "data/data_item_item.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/yuan/TrueQi.h"

#include <algorithm>
#include <numeric>
#include <set>

namespace {

// A bag's room at the start and at its largest. Where both are equal, the bag can't be extended.
struct Size {
    BAG_TYPE bag;
    int start, most;  // Slots.
    int grown = Error::BadMessage;  // What the player reads when it can't grow any more.
};
constexpr int s_every = 999;  // Pieces: one slot for each kind there is.
constexpr std::array s_sizes{
    Size{BAG_TYPE::zhuangbei, 60, 200, 500012},
    Size{BAG_TYPE::shizhuang, 30, 60},
    Size{BAG_TYPE::zhuangbei_suipian, s_every, s_every},
    Size{BAG_TYPE::wuxue, 60, 200, 300019},
    Size{BAG_TYPE::canhun, s_every, s_every},
    Size{BAG_TYPE::zhenqi, 60, 200},
    Size{BAG_TYPE::daoju, 40, 100, 300018},
    Size{BAG_TYPE::xiake, 50, 150, 200024},
    Size{BAG_TYPE::neigong_suipian, s_every, s_every},
    Size{BAG_TYPE::waigong_suipian, s_every, s_every},
    Size{BAG_TYPE::chongwu, 20, 60},
    Size{BAG_TYPE::chongwu_suipian, s_every, s_every},
    Size{BAG_TYPE::lipin, 30, 30, 300028},
};
constexpr int s_step = 5;  // Slots that an extension adds.
constexpr int s_price = 20;  // Gold for the first one; each costs as much more.
constexpr int s_tooLittleGold = 400004;

// Stored with the role: how many extensions were bought for each bag, not how many slots. A change
// of s_step therefore changes the room of bags already extended.
struct Extensions {
    static constexpr auto part = "bagExtensions";
    std::map<BAG_TYPE, int> bought;
    void fields(auto& field) { field("bought", bought); }

    int of(BAG_TYPE bag) const { return bought.contains(bag) ? bought.at(bag) : 0; }
};

// Refuses a bag that isn't in s_sizes, so whatever measures a bag also checks that it exists.
const Size& size(BAG_TYPE bag)
{
    const auto found = std::ranges::find(s_sizes, bag, &Size::bag);
    if (found == s_sizes.end())
        refuse(Error::BadMessage);
    return *found;
}

// Nothing means that the thing needs no room. Two types are told by the type alone; all others are
// looked up by id in the item table.
std::optional<BAG_TYPE> bagOf(const RewardTriple& thing)
{
    if (thing.type == ITEM_TYPE::xiake)
        return BAG_TYPE::xiake;
    if (thing.type == ITEM_TYPE::chongwu)
        return BAG_TYPE::chongwu;
    const auto* item = table<data_item_item>().find(thing.id);
    if (!item || item->auto_ || item->bag == 0)  // Unknown, money or material.
        return {};
    return BAG_TYPE(item->bag);
}

// Keepers are found by the type of thing. Apart from the two bags named here, a bag has the same
// number as the type it holds.
ITEM_TYPE typeIn(BAG_TYPE bag)
{
    return bag == BAG_TYPE::chongwu ? ITEM_TYPE::chongwu
        : bag == BAG_TYPE::lipin    ? ITEM_TYPE::lipin
                                    : ITEM_TYPE(bag);
}

std::vector<ItemRecord> stacks(Role& role, BAG_TYPE bag)
{
    std::vector<ItemRecord> stacks;
    for (const auto& [id, count] : role.get<Bag>().counts)
        if (bagOf({.id = id}) == bag)
            stacks.push_back({id, count});
    return stacks;
}

std::vector<Json> things(Role& role, BAG_TYPE bag)
{
    if (const Keeper* keeper = Keeper::of(typeIn(bag)))
        return keeper->list(role);
    std::vector<Json> things;
    for (ItemRecord& record : stacks(role, bag))
        things.push_back(Message::write(record));
    return things;
}

// All but what lies in it: whoever only asks for room needs no list written.
BagRequest::Reply measured(Role& role, BAG_TYPE bag)
{
    const Size& size = ::size(bag);
    const Keeper* keeper = Keeper::of(typeIn(bag));
    const int bought = role.get<Extensions>().of(bag);
    // A bag that starts with 40 slots and may grow to 100 has 40 + 3 * 5 = 55 after three
    // extensions.
    BagRequest::Reply reply{.room = std::min(size.most, size.start + bought * s_step)};
    reply.held = keeper ? keeper->count(role) : int(stacks(role, bag).size());
    // A bag at its largest keeps the reply's default cost. extend() takes a cost below 0 to mean
    // that it can't grow.
    if (reply.room < size.most) {
        // The first extension costs 20, the second 40, the fourth 80.
        reply.cost = s_price * (bought + 1);
        reply.size = s_step;
    }
    return reply;
}

std::vector<FullBag> withoutRoom(Role& role, const std::map<BAG_TYPE, int>& needed)
{
    std::vector<FullBag> full;
    // A bag that gets nothing new isn't listed, even if it holds more than its room.
    for (const auto& [type, slots] : needed)
        if (const auto bag = measured(role, type); slots > 0 && bag.held + slots > bag.room)
            full.push_back({type, bag.size, bag.cost, bag.held});
    return full;
}

}

std::vector<FullBag> fullBags(Role& role, const std::vector<RewardTriple>& things)
{
    std::map<BAG_TYPE, int> needed;
    // Kinds that already have a stack. It begins with those the role holds and grows with the
    // things below.
    std::set<int> stacks;
    for (const auto& [id, count] : role.get<Bag>().counts)
        stacks.insert(id);
    // insert().second is 1 for a kind's first appearance and 0 afterwards. With nothing held, two
    // entries of one counted kind and 3 uncounted things in the same bag need 1 + 0 + 3 = 4 slots.
    for (const RewardTriple& thing : things)
        if (const auto bag = bagOf(thing))
            needed[*bag] += isCounted(thing.type) ? stacks.insert(thing.id).second : thing.num;
    return withoutRoom(role, needed);
}

// Takes the worst case for each bag on its own, as if everything that comes went into that one.
std::vector<FullBag> fullBagsForAny(Role& role, const std::vector<RewardTriple>& things, int times)
{
    std::map<BAG_TYPE, std::vector<int>> slots;  // That each of them takes.
    std::set<int> stacks;
    for (const auto& [id, count] : role.get<Bag>().counts)
        stacks.insert(id);
    for (const RewardTriple& thing : things)
        if (const auto bag = bagOf(thing))
            slots[*bag].push_back(isCounted(thing.type) ? stacks.insert(thing.id).second : thing.num);
    std::map<BAG_TYPE, int> needed;
    for (auto& [bag, each] : slots) {
        // The largest come first, and as many as may come are added up. Slots of 1, 3 and 1 with
        // times 2 give 3 + 1 = 4. With fewer entries than times, all of them count.
        std::ranges::sort(each, std::greater());
        const auto end = each.begin() + std::min(std::ssize(each), std::ptrdiff_t(times));
        needed[bag] = std::accumulate(each.begin(), end, 0);
    }
    return withoutRoom(role, needed);
}

std::vector<FullBag> fullBags(Role& role, std::initializer_list<BAG_TYPE> bags)
{
    std::map<BAG_TYPE, int> needed;
    // Set, not added, so a bag named twice still needs one free slot.
    for (const BAG_TYPE bag : bags)
        needed[bag] = 1;
    return withoutRoom(role, needed);
}

BagRequest::Reply look(Role& role, BAG_TYPE bag)
{
    BagRequest::Reply reply = measured(role, bag);
    reply.things = things(role, bag);
    if (bag == BAG_TYPE::zhenqi)
        reply.convertExp = role.get<TrueQi>().convertExp;
    return reply;
}

int extend(Role& role, BAG_TYPE bag)
{
    // The price is read before the purchase is counted, as the next one costs more.
    const int cost = measured(role, bag).cost;
    if (cost < 0)
        refuse(size(bag).grown);
    // Paying comes before counting: a role without enough gold is refused here and gets no
    // extension.
    pay(role, {.id = Money::gold, .num = cost}, s_tooLittleGold);
    role.get<Extensions>().bought[bag]++;
    return cost;
}

// Gives one of each kind that the role doesn't hold yet. The room is measured anew before each,
// since every gift may take the last slot; a bag with more slots than there are kinds doesn't get
// full.
void fill(Role& role, BAG_TYPE bag)
{
    for (const auto& item : table<data_item_item>()) {
        const RewardTriple thing{ITEM_TYPE(item.type), item.id};
        if (bagOf(thing) == bag && !role.get<Bag>().counts.contains(item.id)
            && fullBags(role, {thing}).empty())
            give(role, thing);
    }
}
