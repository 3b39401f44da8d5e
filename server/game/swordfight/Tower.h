// The tower: fifteen floors, on each a party that won't come down. What a hero loses in life there he lacks
// until the reset.
#pragma once

#include "network/messages/Ids.h"
#include "rules/Fighter.h"
#include "rules/RisingPrice.h"
#include "server/World.h"
#include "server/game/Daily.h"

#include <array>

struct Tower {
    static constexpr auto part = "tower";
    enum Refused {
        FloorBelowStands = 1600009,
        ChestBelowClosed = 1600010,
        HeroIsOut = 1600011,
        HeroTooYoung = 1600012,
        NothingToReset = 1600013,
        ResetAll = 1600014,
        PriceChanged = 400007,
    };

    struct Resets {
        int free = 0, paid = 0;
        void fields(auto& field)
        {
            field("free", free);
            field("paid", paid);
        }
    };

    int floor = -1;  // As TowerState has it.
    int opened = 0;  // So many chests, from the first floor on.
    std::map<ObjectId, double> lives;  // What is left of the wounded, 1 being all.
    int highest = 0;  // Floor ever passed.
    Daily<Resets> resets;

    double lifeOf(ObjectId hero) const
    {
        const auto found = lives.find(hero);
        return found == lives.end() ? 1 : found->second;
    }

    void fields(auto& field)
    {
        field("floor", floor);
        field("opened", opened);
        field("lives", lives);
        field("highest", highest);
        field("resets", resets);
    }
};

struct TowerRules {
    static constexpr auto section = "tower";
    struct Party {
        std::string name;
        std::array<int, 6> heroes{};  // By their places on the board; 0 for nobody.
        int level = 1;
        int cls = 0;

        void fields(auto& field)
        {
            field("name", name);
            field("heroes", heroes);
            field("level", level);
            field("class", cls);
        }
    };
    int heroLevel = 1;
    int resets = 0;
    RisingPrice price;
    std::vector<Party> floors;

    void fields(auto& field)
    {
        field("hero_level", heroLevel);
        field("resets", resets);
        field("price", price.first);
        field("price_more", price.rise);
        field("price_rises", price.rises);
        field("floors", floors);
    }
};

// How many times the life, attack and defence that a hero has with nothing on.
using PartyStrength = std::array<double, 3>;

std::vector<Fighter> defenders(int floor);
std::vector<Fighter> defenders(int floor, const PartyStrength&);
