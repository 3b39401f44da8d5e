// The line-up of a role: who stands in it, and what hangs on his place. Things stay with the place when
// another hero takes it.
#pragma once

#include "network/messages/TeamSlot.h"
#include "network/messages/fmt.h"
#include "server/game/owned/Owned.h"

struct Team {
    static constexpr auto part = "team";
    enum : int {
        Hero = 0,
        FirstEquipment = 1,
        FirstBook = 5,
        FirstOrb = 7,
        Pet = 15
    };  // The `subpos` of messages.

    struct Place {
        ObjectId hero = 0;  // 0 behind the last hero.
        int board = 0;  // 1 to 6.
        std::map<int, ObjectId> worn;  // By subpos.
        std::array<int, 4> quench{};  // Classes of helmet, weapon, jewel and armour,
        std::array<int, 4> quenchExp{};  // and what each has gathered since.

        void fields(auto& field)
        {
            field("hero", hero);
            field("board", board);
            field("worn", worn);
            field("quench", quench);
            field("quenchExp", quenchExp, std::array<int, 4>());
        }
    };
    std::vector<Place> places;  // The first is the leading hero's.
    void fields(auto& field) { field("places", places); }

    int heroes() const;  // So many stand in it.
    Place& at(int pos);  // From 1. Refuses a place without a hero.
};

void assemble(Role&);  // The leading hero has stood there from the beginning.
OwnHero& leader(Role&);

// For each thing that somebody wears, and for the heroes themselves.
struct Wearer {
    int pos = 0;  // His place in the line-up, 0 for what nobody wears,
    int card = 0;
    int subpos = 0;
    int board = 0;
};
class Wearers {
public:
    explicit Wearers(Role&);
    Wearer of(ObjectId) const;

private:
    std::map<ObjectId, Wearer> m_wearers;
};
bool isWorn(Role&, ObjectId);  // Or stands in the line-up.
void takeOff(Role&, ObjectId);

LineUp lineUp(Role&);  // From which fights and powers are worked out.
Formation formationOf(Role&);  // As messages tell it.
std::vector<HeroRecord> heroRecords(Role&);  // All heroes, with what they owe to their place.
PetRecord petRecord(Role&, ObjectId);

// Those who were chosen for one fight. Who stands in the line-up has on what he wears there.
LineUp teamOf(Role&, const std::vector<TeamSlot>&);

// The best thing in the bag for a place, if the hero is stronger with it than with what hangs there;
// otherwise 0.
ObjectId betterFor(Role&, int pos, int subpos);
int64_t powerAt(Role&, int pos);  // Of the hero there, with all that he wears.
