// What the player owns: a list of each kind, and what is done with it.
#pragma once

#include "constant/Things.h"
#include "network/messages/Ids.h"

// All things of one kind. Some lists are asked for with a number, others with a text. Each list has a type of
// its own, since its reply has.
struct BagRequest {
    static constexpr auto route = "packet/list";
    Json t;  // A BAG_TYPE.
    void fields(auto& field) { field("t", t); }
};
template <BAG_TYPE type> struct NumberedBag : BagRequest {
    NumberedBag()
        : BagRequest{int(type)}
    {
    }
};
template <BAG_TYPE type> struct NamedBag : BagRequest {
    NamedBag()
        : BagRequest{std::to_string(int(type))}
    {
    }
};

struct getBag : NumberedBag<BAG_TYPE::daoju> { };
struct getEquipList : NumberedBag<BAG_TYPE::zhuangbei> { };
struct getEquipDebrisList : NumberedBag<BAG_TYPE::zhuangbei_suipian> { };
struct getHeroDebrisList : NumberedBag<BAG_TYPE::canhun> { };
struct getKongFuList : NamedBag<BAG_TYPE::wuxue> { };
struct getHeroList : NamedBag<BAG_TYPE::xiake> { };
struct getPetList : NamedBag<BAG_TYPE::chongwu> { };
struct getPetDebrisList : NamedBag<BAG_TYPE::chongwu_suipian> { };
namespace equip {
struct list : NamedBag<BAG_TYPE::zhuangbei> { };
}
namespace equipPart {
struct list : NamedBag<BAG_TYPE::zhuangbei_suipian> { };
}
namespace gift {
struct list : NamedBag<BAG_TYPE::lipin> { };
}
namespace hero {
struct list : NumberedBag<BAG_TYPE::xiake> { };
}
namespace packet {
struct list : NamedBag<BAG_TYPE::daoju> { };
}
namespace spirit {
struct list : NamedBag<BAG_TYPE::zhenqi> { };
}

struct sell {
    static constexpr auto route = "packet/sell";
    std::string ids;  // Joined ids.
    void fields(auto& field) { field("ids", ids); }
};

// Uses things up, or makes one of its pieces.
struct useItem {
    static constexpr auto route = "packet/use";
    int id = 0;
    int num = 1;
    std::optional<std::string> name;  // The player's new name, or what he chose of several.

    void fields(auto& field)
    {
        field("id", id);
        field("num", num);
        field("name", name);
    }
};

struct addToBag {
    static constexpr auto route = "packet/add";
    Json item;
    void fields(auto& field) { field("item", item); }
};

struct extendBag {
    static constexpr auto route = "packet/extend";
    Json type;  // A BAG_TYPE, as a number or as a text.
    void fields(auto& field) { field("type", type); }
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
