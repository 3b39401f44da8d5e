// A line-up as the calculation of strength sees it: rows of the tables, and what the player made of them. The
// first place is the player's own hero's.
#pragma once

#include "rules/Fighter.h"

#include <array>
#include <optional>

struct LineUp {
    struct Hero {
        int card = 0;
        int level = 1;
        int cls = 0;
        std::vector<int> talents;  // Their levels, in the order of the card's talents; 0: not learned.
    };
    struct Equipment {
        int item = 0;
        int level = 0;
        Attributes baptized;  // What was accepted.
    };
    struct Book {
        int item = 0;
        int level = 0;
        int refined = 0;  // How often.
    };
    struct Orb {
        int item = 0;
        int level = 0;
    };
    struct Pet {
        int kind = 0;
        int level = 1;
        int cls = 0;
        std::vector<int> skills;  // Their levels, in the order of the kind's skills; 0: not learned.
    };

    struct Place {
        Hero hero;
        int board = 0;  // Where he stands, 1 to 6.
        std::vector<Equipment> equipment;
        std::array<int, 4>
            quench{};  // The class of helmet, weapon, jewel and armour, whatever piece is worn there.
        std::vector<Book> books;
        std::vector<Orb> orbs;
        std::optional<Pet> pet;
        Attributes others;  // From what the role has besides: meridians, guild, favour.

        void gain(const Attributes& more)
        {
            for (const auto& [attribute, amount] : more)
                others[attribute] += amount;
        }
    };
    std::vector<Place> places;
};
