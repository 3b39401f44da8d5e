// What the player owns: a list of each kind, and what is done with it.
#pragma once

#include "constant/Things.h"
#include "network/messages/PlayerNumbers.h"
#include "network/messages/Records.h"
#include "network/messages/Reward.h"

#include <tuple>

template <BAG_TYPE, class Thing> struct BagList {
    using Form = NumberedReply;
    std::vector<Thing> things;
    int held = 0;  // Slots in use,
    int room = 0;  // of so many.
    int cost = -1;  // The next extension's price in gold; -1: the bag can't grow any more.
    int size = 0;  // Slots that it adds.
    std::optional<int> convertExp;  // Of the bag of true qi: experience that can be changed into orbs.

    void fields(auto& field)
    {
        field("1", things);
        field("2", held);
        field("3", room);
        field("4", cost);
        field("5", size);
        field("7", convertExp);
    }
};

// All things of one kind. Some lists are asked for with a number, others with a text. Each list has a type of
// its own, since its reply has.
struct BagRequest {
    static constexpr auto route = "packet/list";
    using Reply = BagList<BAG_TYPE{}, Json>;
    Json t;  // A BAG_TYPE.
    void fields(auto& field) { field("t", t); }
};
template <BAG_TYPE type, class Thing = Json> struct NumberedBag : BagRequest {
    using Reply = BagList<type, Thing>;
    NumberedBag()
        : BagRequest{int(type)}
    {
    }
};
template <BAG_TYPE type, class Thing = Json> struct NamedBag : BagRequest {
    using Reply = BagList<type, Thing>;
    NamedBag()
        : BagRequest{std::to_string(int(type))}
    {
    }
};

struct getBag : NumberedBag<BAG_TYPE::daoju, ItemRecord> { };
struct getEquipList : NumberedBag<BAG_TYPE::zhuangbei, EquipRecord> { };
struct getEquipDebrisList : NumberedBag<BAG_TYPE::zhuangbei_suipian, ItemRecord> { };
struct getHeroDebrisList : NumberedBag<BAG_TYPE::canhun, ItemRecord> { };
struct getKongFuList : NamedBag<BAG_TYPE::wuxue, BookRecord> { };
struct getHeroList : NamedBag<BAG_TYPE::xiake, HeroRecord> { };
struct getPetList : NamedBag<BAG_TYPE::chongwu, PetRecord> { };
struct getPetDebrisList : NamedBag<BAG_TYPE::chongwu_suipian, ItemRecord> { };
namespace equip {
struct list : NamedBag<BAG_TYPE::zhuangbei, EquipRecord> { };
}
namespace equipPart {
struct list : NamedBag<BAG_TYPE::zhuangbei_suipian, ItemRecord> { };
}
namespace gift {
struct list : NamedBag<BAG_TYPE::lipin, ItemRecord> { };
}
namespace hero {
struct list : NumberedBag<BAG_TYPE::xiake, HeroRecord> { };
}
namespace packet {
struct list : NamedBag<BAG_TYPE::daoju, ItemRecord> { };
}
namespace spirit {
struct list : NamedBag<BAG_TYPE::zhenqi, SpiritRecord> { };
}

// What selling brings, here as for books.
struct Sold {
    using Form = NumberedReply;
    int64_t earned = 0;
    int64_t silver = 0;  // What he has now.

    void fields(auto& field)
    {
        field("1", earned);
        field("2", silver);
    }
    PlayerNumbers changes() const { return {.silver = silver}; }
};

struct sell {
    static constexpr auto route = "packet/sell";
    using Reply = Sold;
    std::string ids;  // Joined ids; all there is of each.
    void fields(auto& field) { field("ids", ids); }
    auto touches() const { return std::tuple(getBag(), gift::list()); }
};

struct ItemUsed {
    using Form = NumberedReply;
    struct Bags {
        std::vector<ItemRecord> items;
        std::vector<BookRecord> books;
        std::vector<ItemRecord> gifts;

        void entries(auto& entry)
        {
            entry(items);
            entry(books);
            entry(gifts);
        }
    };
    Bags bags;
    std::vector<RewardTriple> rewards;
    std::optional<int64_t> gold, silver;  // What he has now.
    bool bagIsFull = false;  // Then nothing was used.
    std::vector<FullBag> fullBags;

    void fields(auto& field)
    {
        field("1", bags, Bags());
        field("2", rewards, std::vector<RewardTriple>());
        field("3", gold);
        field("4", silver);
        field("5", bagIsFull, false);
        field("6", fullBags, std::vector<FullBag>());
    }
    PlayerNumbers changes() const { return {.silver = silver, .gold = gold}; }
};

// Uses things up, or makes one of its pieces.
struct useItem {
    static constexpr auto route = "packet/use";
    using Reply = ItemUsed;
    int id = 0;
    int num = 1;
    std::optional<std::string> name;  // The player's new name, or what he chose of several.

    void fields(auto& field)
    {
        field("id", id);
        field("num", num);
        field("name", name);
    }
    auto touches() const { return std::tuple(getBag(), getKongFuList(), gift::list()); }
};

// What becomes of enough pieces: a hero, a piece of equipment, a pet.
struct Combined {
    using Form = NumberedReply;
    bool bagIsFull = false;  // Then nothing was used,
    std::vector<FullBag> fullBags;  // and more room can be bought here;
    bool ownBagIsFull = false;  // or there is as much as there can be.

    void fields(auto& field)
    {
        field("3", bagIsFull, false);
        field("4", fullBags, std::vector<FullBag>());
        field("5", ownBagIsFull, false);
    }
};

struct combine {
    static constexpr auto route = useItem::route;
    using Reply = Combined;
    int id = 0;  // The pieces' row of data_item_item,
    int num = 0;  // and how many one whole takes.

    void fields(auto& field)
    {
        field("id", id);
        field("num", num);
    }
    auto touches() const
    {
        return std::tuple(getHeroDebrisList(), getHeroList(), getEquipDebrisList(), getEquipList(),
            getPetDebrisList(), getPetList());
    }
};

struct addToBag {
    static constexpr auto route = "packet/add";
    Json item;
    void fields(auto& field) { field("item", item); }
};

struct BagExtended {
    using Form = NumberedReply;
    int room = 0;  // Slots that the bag has now.
    int paid = 0;
    int64_t gold = 0;  // What is left.
    int cost = -1;  // The next extension, as in BagList.
    int size = 0;

    void fields(auto& field)
    {
        field("1", room);
        field("2", paid, 0);
        field("3", gold);
        field("4", cost);
        field("5", size);
    }
    PlayerNumbers changes() const { return {.gold = gold}; }
};

struct extendBag {
    static constexpr auto route = "packet/extend";
    using Reply = BagExtended;
    Json type;  // A BAG_TYPE, as a number or as a text.
    void fields(auto& field) { field("type", type); }
    auto touches() const  // One of them.
    {
        return std::tuple(
            getBag(), gift::list(), getKongFuList(), getHeroList(), getEquipList(), getPetList());
    }
};

// For developers: adds n of an item. Kind 0 are the currencies: 1 gold, 2 silver, 3 stamina.
struct gmAdd {
    static constexpr auto route = "packet/gmAdd";
    using Reply = Done<NumberedReply>;
    std::string id;
    std::string n;
    std::string t;

    void fields(auto& field)
    {
        field("id", id);
        field("n", n);
        field("t", t);
    }
};
