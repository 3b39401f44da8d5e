// What a player owns, one by one, as packet/list tells it. On the wire `pos` is a place in the list of the
// line-up, counted from 1, and `cid` the card of the hero who stands there; both are 0 for what nobody wears.
#pragma once

#include "network/messages/Ids.h"

struct HeroRecord {
    ObjectId id = 0;
    int resId = 0;  // His card; 1 and 2 are the player's own hero.
    int level = 1;
    int cls = 0;  // How often he has advanced.
    int star = 1;
    int pos = 0;  // His place on the board, 1 to 6; 0 when he isn't in the line-up.
    int lock = 0;  // 1: neither sold nor fed.
    std::vector<int> battle;  // Other teams that need him.
    std::vector<int> relation;  // His fates that are active: rows of data_jiban_jiban.
    int64_t curExp = 0;  // Since the last level.
    std::array<int64_t, 4> base{};  // Life, attack and both defences.

    void fields(auto& field)
    {
        field("_id", id);
        field("resId", resId);
        field("level", level);
        field("cls", cls);
        field("star", star);
        field("pos", pos, 0);
        field("lock", lock, 0);
        field("battle", battle, std::vector<int>());
        field("relation", relation, std::vector<int>());
        field("curExp", curExp, 0);
        field("base", base);
    }
};

// An attribute that one piece has and others of its kind don't.
struct Property {
    int idx = 0;  // A row of data_item_nature.
    int val = 0;

    void fields(auto& field)
    {
        field("idx", idx);
        field("val", val);
    }
};

struct EquipRecord {
    ObjectId id = 0;
    int resId = 0;
    int level = 0;  // How often it was strengthened.
    int star = 1;
    std::array<int64_t, 6> base{};  // By EQUIP_BASE_PROP_MAPPPING: strengthening and accepted baptize values.
    int pos = 0;
    int subpos = 0;  // 1 helmet, 2 weapon, 3 jewel, 4 armour; also when nobody wears it.
    int cid = 0;
    std::vector<Property> props;  // What baptizing has given it,
    std::vector<Property> propsWait;  // and what it would give, as long as the player hasn't decided.
    int64_t silver = 0;  // What it sells for.

    void fields(auto& field)
    {
        field("_id", id);
        field("resId", resId);
        field("level", level, 0);
        field("star", star);
        field("base", base);
        field("pos", pos, 0);
        field("subpos", subpos);
        field("cid", cid, 0);
        field("props", props, std::vector<Property>());
        field("propsWait", propsWait, std::vector<Property>());
        field("silver", silver, 0);
    }
};

struct BookRecord {
    ObjectId id = 0;
    int resId = 0;  // Its kind.
    int level = 0;
    int curExp = 0;  // Since the last level.
    int star = 0;
    std::array<int, 4> baseRate{};  // By BASE_PROP_MAPPPING.
    int propsN = 0;  // How often it was refined.
    int cid = 0;
    int pos = 0;
    int subpos = 0;  // 5 inner arts, 6 outer ones, also when nobody wears it; 0 when nobody can.

    void fields(auto& field)
    {
        field("_id", id);
        field("resId", resId);
        field("level", level);
        field("curExp", curExp);
        field("star", star);
        field("baseRate", baseRate);
        field("propsN", propsN);
        field("cid", cid);
        field("pos", pos);
        field("subpos", subpos);
    }
};

struct SpiritRecord {  // An orb of true qi.
    ObjectId id = 0;
    int resId = 0;
    int level = 0;
    int curExp = 0;  // Since the last level.
    int quality = 1;
    int pos = 0;
    int cid = 0;
    int subpos = 0;  // 7 to 14, when somebody wears it.
    std::vector<Property> props;

    void fields(auto& field)
    {
        field("_id", id);
        field("resId", resId);
        field("level", level);
        field("curExp", curExp, 0);
        field("quality", quality);
        field("pos", pos, 0);
        field("cid", cid, 0);
        field("subpos", subpos, 0);
        field("props", props, std::vector<Property>());
    }
};

struct PetRecord {
    ObjectId id = 0;
    int resId = 0;  // A row of data_pet_pet.
    int level = 1;
    int64_t curExp = 0;  // Since the last level.
    int cls = 0;
    int star = 3;
    int pos = 0;
    int cid = 0;
    int lock = 0;  // 1: neither sold nor fed.
    std::vector<int> skills;  // Those it has learned, in the order of its kind's,
    std::vector<int> skillLevels;  // and how well.
    std::array<double, 4> baseRate{};  // Life, attack and both defences,
    std::array<double, 4> addBaseRate{};  // and what its classes add.
    int fateState = 0;  // 1: its wearer is one of those whom its fate names.

    void fields(auto& field)
    {
        field("id", id, 0);  // Sent under both names; either will do.
        field("_id", id, id);
        field("resId", resId);
        field("level", level);
        field("curExp", curExp, 0);
        field("cls", cls);
        field("star", star);
        field("pos", pos, 0);
        field("cid", cid, 0);
        field("lock", lock, 0);
        field("skills", skills);
        field("skillLevels", skillLevels);
        field("baseRate", baseRate);
        field("addBaseRate", addBaseRate);
        field("fateState", fateState, 0);
    }
};

// Things that are merely counted take one slot together.
struct ItemRecord {
    int itemId = 0;
    int itemCnt = 0;

    void fields(auto& field)
    {
        field("itemId", itemId);
        field("itemCnt", itemCnt);
    }
};
