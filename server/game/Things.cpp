#include "server/game/Things.h"

#include "data/Table.h"
#include "data/data_item_item.h"
#include "server/game/Player.h"

namespace {

constexpr int s_hero = 8;

std::map<int, Keeper::Take>& keepers()
{
    static std::map<int, Keeper::Take> keepers;
    return keepers;
}

}

Keeper::Keeper(int type, Take take)
{
    keepers().emplace(type, take);
}

void give(Role& role, const RewardTriple& thing)
{
    if (const auto keeper = keepers().find(thing.type); keeper != keepers().end())
        return keeper->second(role, thing);
    switch (thing.id) {
    case 1:
        role.get<Purse>().gold += thing.num;
        break;
    case 2:
        role.get<Purse>().silver += thing.num;
        break;
    case 3:
        role.get<Stamina>().add(thing.num);
        break;
    case 4:
        role.get<Endurance>().add(thing.num);
        break;
    default:
        role.get<Bag>().counts[thing.id] += thing.num;
    }
}

void give(Role& role, const std::vector<RewardTriple>& things)
{
    for (const RewardTriple& thing : things)
        give(role, thing);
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
    for (size_t i = 0; i < ids.size(); i++)
        things.push_back({ids[i], types[i] == 2 ? s_hero : table<data_item_item>()[ids[i]].type, numbers[i]});
    return things;
}
