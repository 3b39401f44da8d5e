/*
 * Changes who stands in the player's team and what each place wears. set() reads the message and
 * goes by subpos: a hero goes to setHero(), all else to hang(), which lets check() refuse before
 * anything moves. A place counts from 1 and holds the hero with what he wears; its board number is
 * separate and can be swapped without touching either.
 */
#include "data/data_item_item.h"
#include "data/data_pet_pet.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/fmt/Places.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_sameHero = 600005;

// The lowest number no hero holds: with 1, 2 and 4 taken it is 3. Places without a hero don't
// count.
int freeBoardPlace(const Team& team)
{
    for (int board = 1;; board++)
        if (std::ranges::none_of(team.places,
                [board](const Team::Place& place) { return place.hero && place.board == board; }))
            return board;
}

// A swap, so that no two heroes share a number: if the hero on 2 wants 5, whoever is on 5 gets 2.
// The mover's own number must be written last, as the loop still hands out his old one.
void moveOnBoard(Team& team, int pos, int board)
{
    if (board < 1 || board > 6)
        refuse(Error::BadMessage);
    Team::Place& hero = team.at(pos);
    for (Team::Place& other : team.places)
        if (other.hero && other.board == board)
            other.board = hero.board;
    hero.board = board;
}

void setHero(Role& role, ObjectId id, std::optional<int> pos)
{
    auto& team = role.get<Team>();
    const int card = own<Heroes>(role, id).card;
    // For a hero who stands already, pos is a board number, not a place. Left out it becomes 0,
    // which moveOnBoard() refuses.
    if (const int stands = Wearers(role).of(id).pos)
        return moveOnBoard(team, stands, pos.value_or(0));

    // Never beyond the first free place, so no gap arises: with three heroes, pos 6 becomes place
    // 4. The check of open places below still takes the 6.
    const int place = std::min(pos.value_or(team.heroes() + 1), team.heroes() + 1);
    if (place < 2)
        refuse(Error::BadMessage);  // The leading hero stays.
    if (pos.value_or(place) > openPlaces(role, OPENCHECK_TYPE::ZhenRong))
        refuse(Error::NotOpen);
    // The hero who is being replaced doesn't count, so another with his card may follow him.
    for (int other = 1; other <= team.heroes(); other++)
        if (other != place && own<Heroes>(role, team.at(other).hero).card == card)
            refuse(s_sameHero);

    if (place > team.heroes()) {
        const int board = freeBoardPlace(team);
        if (place > int(team.places.size()))
            team.places.emplace_back();
        team.places[size_t(place) - 1].board = board;
    }
    team.places[size_t(place) - 1].hero = id;
}

// Refuses what can't hang there.
void check(Role& role, const Team::Place& place, int subpos, ObjectId id)
{
    if (subpos < Team::FirstBook) {
        if (table<data_item_item>()[own<Equipments>(role, id).item].pos != subpos)
            refuse(Error::BadMessage);
    } else if (subpos < Team::FirstOrb) {
        if (table<data_item_item>()[own<Books>(role, id).item].pos != subpos)
            refuse(Error::BadMessage);
    } else if (subpos < Team::Pet) {
        const OwnOrb& orb = own<Orbs>(role, id);
        const auto kind = table<data_item_item>()[orb.item].pos;
        if (!canBeWorn(orb))
            refuse(Error::BadMessage);
        // The orb itself may still hang in another place of this hero; it is only being moved
        // then.
        for (const auto& [other, worn] : place.worn)  // A hero bears one of each kind.
            if (other >= Team::FirstOrb && other < Team::Pet && other != subpos && worn != id
                && table<data_item_item>()[own<Orbs>(role, worn).item].pos == kind)
                refuse(Error::BadMessage);
    } else if (table<data_pet_pet>()[own<Pets>(role, id).kind].isItem) {
        refuse(Error::BadMessage);
    }
}

// The first hero without a pet, or the last hero when all have one; his pet is then replaced.
int withoutPet(Team& team)
{
    int pos = 1;
    while (pos < team.heroes() && team.at(pos).worn.contains(Team::Pet))
        pos++;
    return pos;
}

void hang(Role& role, int pos, int subpos, std::optional<ObjectId> id)
{
    if (subpos < Team::FirstEquipment || subpos > Team::Pet)
        refuse(Error::BadMessage);
    Team::Place& place = role.get<Team>().at(pos);
    if (subpos >= Team::FirstOrb && subpos < Team::Pet
        && subpos - Team::FirstOrb >= openPlaces(role, OPENCHECK_TYPE::ZhenQi))
        refuse(Error::NotOpen);
    if (subpos == Team::Pet)
        needOpen(role, OPENCHECK_TYPE::ChongWu);
    if (id) {
        check(role, place, subpos, *id);
        takeOff(role, *id);
        place.worn[subpos] = *id;
    } else {
        place.worn.erase(subpos);
    }
}

FormationReply set(Role& role, const embattle& message)
{
    const int subpos = int(message.subpos.integer(-1));
    // What is left out has a meaning: without pos a new hero joins at the end and a pet goes to
    // withoutPet(); without id, hang() takes the thing off.
    const auto pos = message.pos ? std::optional(int(message.pos->integer(-1))) : std::nullopt;
    const auto id = message.id ? std::optional<ObjectId>(message.id->integer(-1)) : std::nullopt;
    if (subpos == Team::Hero)
        setHero(role, id.value_or(0), pos);
    else if (subpos == Team::Pet)
        hang(role, pos.value_or(withoutPet(role.get<Team>())), subpos, id);
    else
        hang(role, pos.value_or(0), subpos, id);
    return {formationOf(role)};
}

const Handler handler(set);

}
