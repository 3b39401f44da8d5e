// What a feature's own money buys. The arena, the tournament, the tower, the guild and the war of servers
// have goods of their own, each with a level, a limit and a price. This sells for all of them:
//
//     const Bargain bargain
//         = bargainOf(row, "tournament", Money::honour, {Per::Ever, Per::Week, Per::Day});
//     const auto full = trade(role, bargain, message.num);
//     return {leftOf(role, bargain), owned(role, bargain.thing), full, held(role, Money::honour)};
#pragma once

#include "network/messages/Ids.h"
#include "network/messages/Reward.h"
#include "server/World.h"

#include <array>

enum class Per { Ever, Day, Week, Run };

struct Bargain {
    std::string shop;
    int id = 0;  // Of the goods, in their shop.
    RewardTriple thing;  // What one exchange gives,
    RewardTriple price{.num = 0};  // and takes,
    // with things of any kind: none that is worn, placed or locked, and the least trained first.
    std::vector<RewardTriple> parts = {};
    int level = 1;  // Of the player.
    Per per = Per::Ever;
    int most = -1;  // -1: as many as he wants.
    int64_t run = 0;  // Per::Run: when this run of the shop's event began.
    int stock = -1;  // For all players of a server together.
};

// Of a row of a shop's table, which counts the periods in an order of its own.
template <class Row>
Bargain bargainOf(const Row& row, std::string_view shop, int money, const std::array<Per, 3>& periods)
{
    return {.shop = std::string(shop),
        .id = row.id,
        .thing = {ITEM_TYPE(row.type), row.item, row.num},
        .price = {.id = money, .num = row.price},
        .level = row.level,
        .per = periods.at(size_t(row.type1 - 1)),
        .most = row.num1};
}

// The bags that are full; then nothing was sold. Refuses whoever may not have it or can't pay.
std::vector<FullBag> trade(Role&, const Bargain&, int times);

int leftOf(Role&, const Bargain&);  // -1: as many as he wants.
int stockOf(World&, const Bargain&);  // What all may still buy; -1: as many as they want.
void sellToOthers(World&, const Bargain&, int parts);  // One of so many parts of the stock.
int64_t owned(Role&, const RewardTriple& thing);  // How many of its kind he has.
int64_t spare(Role&, const RewardTriple& thing);  // Only those that could be parts.
std::vector<ObjectId> goingFor(Role&, const RewardTriple& part);  // Nothing for what is merely counted.
