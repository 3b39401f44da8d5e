// Whatever a player gets goes through give(): gifts, spoils, purchases. Whether it fits is asked before, in
// server/game/Bags.h. Whatever he spends goes through pay():
//
//     pay(role, {.id = Money::gold, .num = 50});
#pragma once

#include "constant/Things.h"
#include "network/messages/Reward.h"
#include "rules/FurnaceRules.h"
#include "server/World.h"

// Rows of data_item_item that are amounts rather than things.
namespace Money {
enum : int {
    gold = 1,
    silver = 2,
    stamina = 3,
    endurance = 4,
    prestige = 5,
    experience = 6,  // Of the player himself; enough of it raises his level.
    heroSoul = 7,
    guildContribution = 8,
    trueQi = 9,
    soulJade = 10,
    spiritStone = 11,
    charm = 12,
    honour = 13,
    points = 14,
    treasurePoints = 15,
    spiritJade = 16,
    renown = 17,
};
}

void give(Role&, const RewardTriple&);
void give(Role&, const std::vector<RewardTriple>&);

// Takes money and counted things. When something is lacking the action is refused, with a code of the
// feature's own or with what the error table says of that money.
void pay(Role&, const RewardTriple& price, int refusal = 0);
void pay(Role&, const std::vector<RewardTriple>& prices, int refusal = 0);
int64_t held(Role&, int item);  // How much he has of what pay() takes.

MoneyLeft moneyLeft(Role&);

// Heroes, pets, equipment, books and true qi each have a life of their own. The feature they belong to takes
// them and lists them as packet/list tells them:
//
//     const Keeper heroes(ITEM_TYPE::xiake, addHero, listHeroes);
//
// Whoever sells, feeds or melts them needs to know no kind in particular:
//
//     const Keeper& keeper = *Keeper::of(ITEM_TYPE::xiake);
//     if (!keeper.leaving.may(role, id))
//         refuse(Error::BadMessage);
//     give(role, keeper.leaving.worth(role, id).furnace.melted);
//     keeper.leaving.remove(role, id);
bool isCounted(ITEM_TYPE);  // All others.
class Keeper {
public:
    using Take = void (*)(Role&, const RewardTriple&);
    struct Worth {
        int64_t silver = 0;  // What it sells for; 0: nobody buys it.
        int64_t food = 0;  // Experience for another of its kind.
        FurnaceRules::Returns furnace = {};
    };
    struct Leaving {  // These refuse what the role hasn't got.
        bool (*may)(Role&, int64_t id) = nullptr;  // Not what is worn, locked or needed elsewhere.
        Worth (*worth)(Role&, int64_t id) = nullptr;
        void (*remove)(Role&, int64_t id) = nullptr;
    };

    template <class Record>
    Keeper(ITEM_TYPE type, Take take, std::vector<Record> (*list)(Role&))
        : Keeper(type, take, list, Leaving())
    {
    }
    template <class Record>
    Keeper(ITEM_TYPE type, Take take, std::vector<Record> (*list)(Role&), Leaving leaving)
        : Keeper(
            type, take,
            [list](Role& role) {
                std::vector<Json> records;
                for (Record& record : list(role))
                    records.push_back(Message::write(record));
                return records;
            },
            [list](Role& role) { return int(list(role).size()); }, leaving)
    {
    }

    static const Keeper* of(ITEM_TYPE);

    const Take take;
    const std::function<std::vector<Json>(Role&)> list;
    const std::function<int(Role&)> count;
    const Leaving leaving;

private:
    Keeper(ITEM_TYPE, Take, std::function<std::vector<Json>(Role&)> list, std::function<int(Role&)> count,
        Leaving);
};

// The things that are merely counted, by their row of data_item_item.
struct Bag {
    static constexpr auto part = "bag";
    std::map<int, int> counts;  // No entry when there is none.
    std::vector<RewardTriple> waiting;  // For the feature that will keep them.

    void fields(auto& field)
    {
        field("counts", counts);
        field("waiting", waiting);
    }

    void take(int id, int number);  // Refuses the action when there are fewer.
};
void handOver(Role&);  // What waits, to features that have come since.

// A row of the gift tables: lists side by side. Their types: 1 an item, 2 a hero.
std::vector<RewardTriple> gifts(
    const std::vector<int>& types, const std::vector<int>& ids, const std::vector<int>& numbers);
template <class Row> std::vector<RewardTriple> gifts(const Row& row)
{
    return gifts(row.arr_type, row.arr_item, row.arr_num);
}
