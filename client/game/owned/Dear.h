// What nobody uses up without being asked, and the question that asks. Whatever takes things of the player's
// for good says which; it goes on when he agrees, or at once when none of them is dear:
//
//     askIfDear("@SellDear", {sold(hero), sold(other)}, life().bind([this] { sell(); }));
#pragma once

#include "constant/Things.h"
#include "network/messages/Records.h"

#include <functional>
#include <string_view>

class Game;
class Node;
struct FurnaceEntry;

constexpr int dearStars = 5;

struct Going {
    ITEM_TYPE type = {};
    int id = 0;
    int star = 0, level = 0, cls = 0;
    int count = 0;  // Of a stack. What is one of its kind has none.
    bool isDear = false;
};

// Into the question's slot come name and level of the best that is dear, and how many are.
void askIfDear(std::string_view question, const std::vector<Going>&, std::function<void()> goOn);

// What has five stars, or was trained.
Going sold(const HeroRecord&);
Going sold(const PetRecord&);
Going sold(const EquipRecord&);
Going sold(const BookRecord&);
Going sold(const ItemRecord&);  // All that is sold of these costs gold in the shop.

// Most of what levels took comes back, and nothing of other training.
Going melted(LIAN_HUA_TYEP, const FurnaceEntry&);

// Where the player names a kind and the server takes one of them, what was trained is dear. The stores that
// know it are asked first.
struct Taken {
    ITEM_TYPE type = {};
    std::vector<ObjectId> ids;
};
void askIfTrained(
    Game&, const Node& owner, std::string question, std::vector<Taken>, std::function<void()> goOn);
