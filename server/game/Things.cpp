/*
 * Books what a role gets and spends. give() passes a thing to the Keeper of its type, adds it to
 * an amount if it is merely counted, or else leaves it waiting in the Bag until handOver() gives
 * it once more. Keepers enter themselves in one shared map as they are constructed, so the way a
 * thing takes depends on who has registered by then. pay() asks held() first and then lowers the
 * same amounts that give() raises.
 */
#include "server/game/Things.h"

#include "data/data_item_item.h"
#include "engine/Unique.h"
#include "server/Handler.h"
#include "server/game/Exists.h"
#include "server/game/Player.h"

namespace {

std::map<ITEM_TYPE, const Keeper*>& keepers()
{
    // Made on first use, so a keeper that is a global of another file finds the map ready.
    static std::map<ITEM_TYPE, const Keeper*> keepers;
    return keepers;
}

// A negative number takes away, which is how pay() uses it. Whether there is enough must be known
// before, as nothing here checks it.
void count(Role& role, const RewardTriple& thing)
{
    switch (thing.id) {
    case Money::gold:
        role.get<Purse>().gold += thing.num;
        break;
    case Money::silver:
        role.get<Purse>().silver += thing.num;
        break;
    case Money::stamina:
        role.get<Stamina>().add(thing.num);
        break;
    case Money::endurance:
        role.get<Endurance>().add(thing.num);
        break;
    case Money::experience:
        learn(role, thing.num);
        break;
    default:
        int& owned = role.get<Bag>().counts[thing.id];
        // Added in 64 bits, since 2'000'000'000 and 1'000'000'000 would overflow an int before
        // asCount() sees the sum.
        owned = Message::asCount(int64_t(owned) + thing.num);  // More couldn't be told to him.
    }
}

[[noreturn]] void refuseLacking(int item)
{
    constexpr int anything = 1605;  // By its name.
    // No case needs a break, because refuse() doesn't return.
    switch (item) {
    case Money::gold:
        refuse(100004);
    case Money::silver:
        refuse(100005);
    case Money::endurance:
        refuse(100016);
    case Money::prestige:
        refuse(1601);
    case Money::points:
        refuse(100018);
    case Money::soulJade:
        refuse(1500);
    case Money::spiritJade:
        refuse(1501);
    default:
        refuse(anything, table<data_item_item>()[item].name);
    }
}

}

Keeper::Keeper(ITEM_TYPE type, Take take, std::function<std::vector<Json>(Role&)> list,
    std::function<int(Role&)> count, Leaving leaving)
    : take(take)
    , list(std::move(list))
    , count(std::move(count))
    , leaving(leaving)
{
    // The map keeps the address, so a keeper has to live on for as long as things of its type are
    // given or looked up.
    addUnique(keepers(), type, this, "keepers of things of type");
}

const Keeper* Keeper::of(ITEM_TYPE type)
{
    const auto found = keepers().find(type);
    return found == keepers().end() ? nullptr : found->second;
}

void give(Role& role, const RewardTriple& thing)
{
    if (!exists(thing)) {
        logLine("server: no table has thing " + std::to_string(thing.id) + " of type "
            + std::to_string(int(thing.type)));
        refuse(Error::BadMessage);
    }
    // A keeper goes before counting, so a type that has one never reaches the Bag from here.
    if (const Keeper* keeper = Keeper::of(thing.type))
        keeper->take(role, thing);
    else if (isCounted(thing.type))
        count(role, thing);
    else
        role.get<Bag>().waiting.push_back(thing);
}

void give(Role& role, const std::vector<RewardTriple>& things)
{
    for (const RewardTriple& thing : things)
        give(role, thing);
}

int64_t held(Role& role, int item)
{
    switch (item) {
    case Money::gold:
        return role.get<Purse>().gold;
    case Money::silver:
        return role.get<Purse>().silver;
    case Money::stamina:
        return role.get<Stamina>().now();
    case Money::endurance:
        return role.get<Endurance>().now();
    default:
        const auto& counts = role.get<Bag>().counts;
        const auto found = counts.find(item);
        return found == counts.end() ? 0 : found->second;
    }
}

void pay(Role& role, const RewardTriple& price, int refusal)
{
    // A negative price would add instead of take, and experience has already gone into levels.
    if (price.num < 0 || price.id == Money::experience || !isCounted(price.type))
        refuse(Error::BadMessage);
    // A refusal of 0 means that the feature has no code of its own, and the one for the lacking
    // thing is told.
    if (held(role, price.id) < price.num)
        refusal ? refuse(refusal) : refuseLacking(price.id);
    // Rows 1 to 4 have parts of their own and go down through count(): a price of 50 gold counts
    // -50. Those above lie in the Bag, whose take() also drops an entry that reaches zero.
    if (price.id > Money::endurance && price.num > 0)
        role.get<Bag>().take(price.id, price.num);
    else
        count(role, {.id = price.id, .num = -price.num});
}

void pay(Role& role, const std::vector<RewardTriple>& prices, int refusal)
{
    for (const RewardTriple& price : prices)
        pay(role, price, refusal);
}

bool isCounted(ITEM_TYPE type)
{
    // Types that aren't named here count as amounts, so a new type whose pieces differ from each
    // other must be added to the list.
    switch (type) {
    case ITEM_TYPE::zhuangbei:
    case ITEM_TYPE::shizhuang:
    case ITEM_TYPE::wuxue:
    case ITEM_TYPE::zhenqi:
    case ITEM_TYPE::xiake:
    case ITEM_TYPE::chongwu:
        return false;
    default:
        return true;
    }
}

void handOver(Role& role)
{
    // The list is emptied before anything is given, because give() puts back what still has no
    // keeper. Going through the list itself would let it grow under the loop.
    if (!role.get<Bag>().waiting.empty())
        give(role, std::exchange(role.get<Bag>().waiting, {}));
}

void Bag::take(int id, int number)
{
    const auto held = counts.find(id);
    // A number below zero would pass the next check and add to the count.
    if (number < 1)
        refuse(Error::BadMessage);
    if (held == counts.end() || held->second < number)
        refuseLacking(id);
    held->second -= number;
    // Keeps the rule that a thing he has none of has no entry.
    if (held->second == 0)
        counts.erase(held);
}

MoneyLeft moneyLeft(Role& role)
{
    const auto& purse = role.get<Purse>();
    return {purse.silver, purse.gold};
}

std::vector<RewardTriple> gifts(
    const std::vector<int>& types, const std::vector<int>& ids, const std::vector<int>& numbers)
{
    std::vector<RewardTriple> things;
    // The ids set the length, so the other two lists must be at least as long.
    for (size_t i = 0; i < ids.size(); i++) {
        // A hero's id is no row of the item table, so his type is set here; an item's real type
        // comes from its row.
        const int type = types[i] == 2 ? int(ITEM_TYPE::xiake) : table<data_item_item>()[ids[i]].type;
        things.push_back({ITEM_TYPE(type), ids[i], numbers[i]});
    }
    return things;
}
