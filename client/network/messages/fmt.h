// The line-up, and what its heroes wear.
#pragma once

#include "network/messages/Records.h"

#include <tuple>

struct LineupHeroEntry {
    ObjectId objId = 0;
    int resId = 0;
    int pos = 0;  // His place on the board, 1 to 6.
    int level = 1;
    int levelLimit = 1;
    int cls = 0;
    int star = 1;
    std::array<int64_t, 4> base{};  // Life, attack and both defences with all that he wears.
    std::vector<int> shenIDAry, shenLvAry;  // The talents of his card, and how far he has learned each.
    std::vector<int> relation;  // His fates that are active.
    std::string name;

    void fields(auto& field)
    {
        field("objId", objId);
        field("resId", resId);
        field("pos", pos);
        field("level", level);
        field("levelLimit", levelLimit);
        field("cls", cls);
        field("star", star);
        field("base", base);
        field("shenIDAry", shenIDAry);
        field("shenLvAry", shenLvAry);
        field("relation", relation);
        field("name", name, "");
    }
};

// Equipment, or a book.
struct WornItem {
    int subpos = 0;  // 1 to 4 equipment, 5 and 6 books.
    int resId = 0;
    ObjectId objId = 0;
    int pos = 0;
    int level = 0;
    int cid = 0;  // 1: something better lies in the bag.
    int type = 1;  // Of equipment; books have another.
    int propsN = 0;  // How often a book was refined.
    std::vector<Property> props = {};  // What baptizing has given a piece.

    void fields(auto& field)
    {
        field("subpos", subpos);
        field("resId", resId);
        field("objId", objId);
        field("pos", pos);
        field("level", level, 0);
        field("cid", cid, 0);
        field("type", type);
        field("propsN", propsN, 0);
        field("props", props, std::vector<Property>());
    }
};

struct WornSpirit {
    int subpos = 0;  // 7 to 14.
    int resId = 0;
    ObjectId objId = 0;
    int pos = 0;
    int level = 0;
    int curExp = 0;

    void fields(auto& field)
    {
        field("subpos", subpos);
        field("resId", resId);
        field("objId", objId, 0);  // Sent under both names; either will do.
        field("_id", objId, objId);
        field("pos", pos);
        field("level", level);
        field("curExp", curExp, 0);
    }
};

struct Quenched {
    int pos = 0;  // Of the equipment, 1 to 4.
    int cls = 0;

    void fields(auto& field)
    {
        field("pos", pos);
        field("cls", cls);
    }
};

struct WornPet {
    ObjectId id = 0;
    int resId = 0;
    int level = 1;
    int cls = 0;
    int star = 3;
    int pos = 0;
    std::vector<int> skills, skillLevels;
    int fateState = 0;

    void fields(auto& field)
    {
        field("id", id);
        field("resId", resId);
        field("level", level);
        field("cls", cls);
        field("star", star);
        field("pos", pos);
        field("skills", skills);
        field("skillLevels", skillLevels);
        field("fateState", fateState, 0);
    }
};

// A line-up: lists side by side, an entry for each place that has a hero. The first place is that of its
// owner's hero.
struct Formation {
    using Form = NumberedReply;
    std::vector<LineupHeroEntry> heroes;
    std::vector<std::vector<WornItem>> items;
    std::vector<std::vector<WornSpirit>> spirits;
    std::string guild;  // Its owner's.
    std::vector<std::vector<Quenched>> quenched;
    std::optional<std::vector<std::vector<WornPet>>>
        pets;  // One or none a place. Left out, they are as before.
    // Empty places of items for which something lies in the bag. One list more, of a 0, when another hero
    // could join them.
    std::vector<std::vector<int>> fillable;

    void fields(auto& field)
    {
        field("1", heroes);
        field("2", items);
        field("3", spirits);
        field("4", guild, "");
        field("5", quenched);
        field("6", pets);
        field("7", fillable, std::vector<std::vector<int>>());
    }

    // What is at a place, counted from 1, and on its hero; nothing when there is none.
    const LineupHeroEntry* hero(int pos) const;
    const WornItem* item(int pos, int subpos) const;
    const WornSpirit* spirit(int pos, int subpos) const;
    const WornPet* pet(int pos) const;
    int quenchClass(int pos, int subpos) const;  // Of the place's equipment, 0 when it isn't quenched.
    std::vector<int> wornKinds(int pos) const;  // Of equipment and books.

    // Something in the bag would make him stronger: at this place, or at so many of his places.
    bool hasBetter(int pos, int subpos) const;
    int countBetter(int pos) const;
    bool mayGrow() const;  // Somebody waits for the free place behind the last.
};
struct FormationReply : Formation { };  // The player's own. Every change is answered with all of it.
struct OthersFormation : Formation { };

namespace formation {

struct list {
    static constexpr auto route = "fmt/list";
    using Reply = FormationReply;
    std::string pos = "0";
    void fields(auto& field) { field("pos", pos); }
};

struct listOf {
    static constexpr auto route = list::route;
    using Reply = OthersFormation;
    std::optional<std::string> acc2;  // The account; the server reads none as the player's own.
    std::string pos = "0";

    void fields(auto& field)
    {
        field("acc2", acc2);
        field("pos", pos);
    }
};

struct unload {
    static constexpr auto route = "fmt/unload";
    using Reply = FormationReply;
    std::string pos;
    void fields(auto& field) { field("pos", pos); }
    auto touches() const { return std::tuple(list()); }
};

// Puts on whatever is best.
struct quickEquip {
    static constexpr auto route = "fmt/fastChangeEquip";
    using Reply = FormationReply;
    int pos = 0;
    int cardId = 0;
    int type = 0;  // 0 equipment and books, 1 true qi, 2 a pet.

    void fields(auto& field)
    {
        field("pos", pos);
        field("cardId", cardId);
        field("type", type);
    }
    auto touches() const { return std::tuple(list()); }
};

}

// Puts something into a place of the line-up. Numbers and texts both occur in each field.
struct embattle {
    static constexpr auto route = "fmt/embattle";
    using Reply = FormationReply;
    std::optional<Json> pos;  // The place, from 1 to 6. Without it the server finds one.
    Json subpos = "0";  // "0" the hero, 1 to 4 equipment, 5 and 6 books, 7 to 14 true qi, 15 a pet.
    std::optional<Json> id;  // Without it, what is there is taken off.

    void fields(auto& field)
    {
        field("pos", pos);
        field("subpos", subpos);
        field("id", id);
    }
    auto touches() const { return std::tuple(formation::list()); }
};

// A place that doesn't exist is an error of the program.
namespace formation {

embattle set(ObjectId hero, std::optional<int> pos);
embattle putOnEquip(int pos, int subpos, std::optional<ObjectId>);
embattle putOnSpirit(int pos, int subpos, ObjectId);
embattle putOnPet(ObjectId pet, std::optional<int> pos);

}
