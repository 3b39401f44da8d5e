// Heroes, equipment, books, true qi and pets of a role. Each thing has an id that nothing else on its server
// has. An action that names one asks for it like this, and is refused when the role has no such thing:
//
//     OwnBook& book = own<Books>(role, message.id);
#pragma once

#include "network/messages/Records.h"
#include "rules/LineUp.h"
#include "rules/Steps.h"
#include "server/Handler.h"
#include "server/World.h"

struct OwnHero {
    int card = 0;
    int level = 1;  // The leading hero's is the player's: see grown().
    int64_t exp = 0;  // Since the last level.
    int cls = 0;
    bool locked = false;
    std::vector<int> battle;  // Other teams that need him.
    std::vector<int> talents;  // Their levels, in the order of the card's.

    void fields(auto& field)
    {
        field("card", card);
        field("level", level);
        field("exp", exp);
        field("cls", cls);
        field("locked", locked);
        field("battle", battle);
        field("talents", talents);
    }
};

struct OwnEquipment {
    int item = 0;
    int level = 0;
    Attributes baptized, rolled;  // What was accepted, and what still waits for it.

    void fields(auto& field)
    {
        field("item", item);
        field("level", level);
        field("baptized", baptized);
        field("rolled", rolled);
    }
};

struct OwnBook {
    int item = 0;
    int level = 0;
    int64_t exp = 0;
    int refined = 0;  // How often.

    void fields(auto& field)
    {
        field("item", item);
        field("level", level);
        field("exp", exp);
        field("refined", refined);
    }
};

struct OwnOrb {
    int item = 0;
    int level = 0;
    int64_t exp = 0;

    void fields(auto& field)
    {
        field("item", item);
        field("level", level);
        field("exp", exp);
    }
};

struct OwnPet {
    int kind = 0;
    int level = 1;
    int64_t exp = 0;
    int cls = 0;
    bool locked = false;
    std::vector<int>
        skills;  // Their levels, in the order of the kind's; those its class hasn't opened don't count.

    void fields(auto& field)
    {
        field("kind", kind);
        field("level", level);
        field("exp", exp);
        field("cls", cls);
        field("locked", locked);
        field("skills", skills);
    }
};

template <class Thing_> struct OwnThings {
    using Thing = Thing_;
    std::map<ObjectId, Thing> all;
    void fields(auto& field) { field("all", all); }
};
struct Heroes : OwnThings<OwnHero> {
    static constexpr auto part = "heroes";
};
struct Equipments : OwnThings<OwnEquipment> {
    static constexpr auto part = "equipment";
};
struct Books : OwnThings<OwnBook> {
    static constexpr auto part = "books";
};
struct Orbs : OwnThings<OwnOrb> {
    static constexpr auto part = "orbs";
};
struct Pets : OwnThings<OwnPet> {
    static constexpr auto part = "pets";
};

template <class Kind> bool owns(Role& role, ObjectId id)
{
    return role.get<Kind>().all.contains(id);
}
template <class Kind> typename Kind::Thing& own(Role& role, ObjectId id)
{
    if (!owns<Kind>(role, id))
        refuse(Error::BadMessage);
    return role.get<Kind>().all.at(id);
}

ObjectId newId(Role&);
template <class Kind> ObjectId add(Role& role, typename Kind::Thing thing)
{
    const ObjectId id = newId(role);
    role.get<Kind>().all.emplace(id, std::move(thing));
    return id;
}

// What a role has ever owned, for the album.
struct Album {
    static constexpr auto part = "album";
    std::vector<int> heroes, equipment, books;  // Rows of their tables, in ascending order.

    void fields(auto& field)
    {
        field("heroes", heroes);
        field("equipment", equipment);
        field("books", books);
    }
    static void note(std::vector<int>& seen, int id);
};

std::vector<Property> properties(const Attributes&);  // As messages tell them.

// As the calculation of strength sees them.
LineUp::Hero grown(Role&, const OwnHero&);
LineUp::Equipment grown(const OwnEquipment&);
LineUp::Book grown(const OwnBook&);
LineUp::Orb grown(const OwnOrb&);
LineUp::Pet grown(const OwnPet&);
