/*
 * Turns the stored line-up, where places hold only ids, into grown heroes and things from which
 * powers, fights and messages are worked out. lineUp builds that picture afresh from the role at
 * each call; Wearers is the reverse index from an id to its place. Spares tries unworn equipment
 * and books on a copied place and compares powers, and the red dot, formationOf and betterFor all
 * ask it. A team must be assembled before leader can find anybody. Positions count from 1 to
 * heroes(), while the vectors count from 0.
 */
#include "server/game/owned/Team.h"

#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_jiban_jiban.h"
#include "data/data_pet_pet.h"
#include "rules/BookRules.h"
#include "rules/EquipmentRules.h"
#include "rules/Fates.h"
#include "rules/HeroRules.h"
#include "rules/PetRules.h"
#include "rules/Strength.h"
#include "rules/TalentRules.h"
#include "server/game/Gains.h"
#include "server/game/Player.h"
#include "server/game/RedDots.h"
#include "server/game/fmt/Places.h"

#include <set>

namespace {

LineUp::Place grown(Role& role, const Team::Place& place)
{
    LineUp::Place grown{
        .hero = ::grown(role, own<Heroes>(role, place.hero)), .board = place.board, .quench = place.quench};
    for (const auto& [subpos, id] : place.worn) {
        // The branches run upward and split subpos into 1 to 4 for equipment, 5 and 6 for books, 7
        // to 14 for orbs and 15 for the pet, so a new kind must keep this order.
        if (subpos < Team::FirstBook)
            grown.equipment.push_back(::grown(own<Equipments>(role, id)));
        else if (subpos < Team::FirstOrb)
            grown.books.push_back(::grown(own<Books>(role, id)));
        else if (subpos < Team::Pet)
            grown.orbs.push_back(::grown(own<Orbs>(role, id)));
        else
            grown.pet = ::grown(own<Pets>(role, id));
    }
    Gain::to(grown, role);
    return grown;
}

LineupHeroEntry entryOf(Role& role, const Team::Place& place, const LineUp& lineUp, const LineUp::Place& here)
{
    const auto& hero = here.hero;
    const auto& card = table<data_card_card>()[hero.card];
    LineupHeroEntry entry{.objId = place.hero,
        .resId = hero.card,
        .pos = place.board,
        .level = hero.level,
        .levelLimit = HeroRules::isLead(hero.card) ? limitOf(Limit::Player) : role.get<Profile>().level,
        .cls = hero.cls,
        .star = card.star[hero.cls],
        .base = baseOf(fighter(lineUp, here)),
        .relation = activeFates(lineUp, here),
        .name = HeroRules::isLead(hero.card) ? role.name() : card.name};
    // Goes by the talents of the card, not of the hero: one he has no entry for counts as level 0,
    // so both lists are as long as card.talent.
    for (size_t i = 0; i < card.talent.size(); i++) {
        const int level = i < hero.talents.size() ? hero.talents[i] : 0;
        entry.shenIDAry.push_back(TalentRules::row(card.talent[i], level));
        entry.shenLvAry.push_back(level);
    }
    return entry;
}

WornPet petOf(ObjectId id, const LineUp::Pet& pet, int pos, int card)
{
    const auto& kind = table<data_pet_pet>()[pet.kind];
    WornPet worn{.id = id,
        .resId = pet.kind,
        .level = pet.level,
        .cls = pet.cls,
        .star = kind.star,
        .pos = pos,
        .fateState = PetRules::isFate(pet.kind, card)};
    for (size_t i = 0; i < kind.skills.size() && i < pet.skills.size(); i++)
        if (pet.skills[i] > 0) {
            worn.skills.push_back(kind.skills[i]);
            worn.skillLevels.push_back(pet.skills[i]);
        }
    return worn;
}

// Most that lies in a bag gives less than what he wears, so it is worth no try: it may only be better when it
// belongs to one of his sets or fates.
bool isWorthATry(const LineUp::Place& place, const LineUp::Equipment& spare, const LineUp::Equipment& worn)
{
    const auto& items = table<data_item_item>();
    const data_item_item& item = items[spare.item];
    // The piece at the same pos is excluded because the spare would replace it. While find runs,
    // that is also where the spare tried before still lies.
    const auto isOfItsSet = [&](const LineUp::Equipment& other) {
        return items[other.item].Suit == item.Suit && items[other.item].pos != item.pos;
    };
    const auto isMeant = [&](int id) {
        const data_jiban_jiban* fate = table<data_jiban_jiban>().find(id);
        return fate && std::ranges::count(fate->cond1, spare.item);
    };
    // Not worth it on values alone when every one is at most the worn one's at the same index:
    // {100, 20} loses to {120, 20}, while {100, 30} is tried. Equal values are no gain either, and
    // lists of different length are tried.
    return !std::ranges::equal(
               EquipmentRules::base(spare), EquipmentRules::base(worn), std::ranges::less_equal())
        || (item.Suit && std::ranges::any_of(place.equipment, isOfItsSet))
        || std::ranges::any_of(table<data_card_card>()[place.hero.card].fate1, isMeant);
}
bool isWorthATry(const LineUp::Place&, const LineUp::Book&, const LineUp::Book&)
{
    return true;  // They are few: most are fed to others.
}

// Equipment and books that nobody wears, and who would be stronger with them. Quick equipping puts them on,
// and all red dots lead there: so they follow this alone.
class Spares {
public:
    Spares(Role& role, const LineUp& lineUp)
        : m_lineUp(lineUp)
    {
        const Wearers wearers(role);
        look<Equipments>(role, wearers, m_equipment);
        // Below that level m_books stays empty, so no book is offered or marked.
        if (role.get<const Profile>().level >= BookRules::wornFrom)
            look<Books>(role, wearers, m_books);
    }

    // With which he is strongest: it may complete a set or belong to his fate. What hangs there stays unless
    // he gains by the exchange, and an empty place takes anything. 0: nothing.
    ObjectId bestFor(int pos, int subpos) const { return find(pos, subpos, Best); }
    bool hasBetter(int pos, int subpos) const { return find(pos, subpos, Any) != 0; }

private:
    // Any stops at the first gain, which is enough for a mark and saves working out the remaining
    // powers; Best goes through them all.
    enum Wanted { Best, Any };
    template <class Thing>
    using Things = std::map<int, std::vector<std::pair<ObjectId, Thing>>>;  // By their place on a hero.

    template <class Kind, class Thing> void look(Role& role, const Wearers& wearers, Things<Thing>& spares)
    {
        // Whatever has a pos in Wearers is in use and left out. Items without a pos in the table
        // go under 0, which the loops from FirstEquipment never ask for.
        for (const auto& [id, thing] : role.get<const Kind>().all)
            if (!wearers.of(id).pos)
                spares[table<data_item_item>()[thing.item].pos.value_or(0)].emplace_back(id, ::grown(thing));
    }

    ObjectId find(int pos, int subpos, Wanted wanted) const
    {
        return subpos < Team::FirstBook ? find(m_equipment, &LineUp::Place::equipment, pos, subpos, wanted)
                                        : find(m_books, &LineUp::Place::books, pos, subpos, wanted);
    }
    template <class Thing>
    ObjectId find(const Things<Thing>& all, std::vector<Thing> LineUp::Place::*kind, int pos, int subpos,
        Wanted wanted) const
    {
        const auto spares = all.find(subpos);
        if (spares == all.end())
            return 0;
        // A copy, so trying things on leaves m_lineUp alone. pos counts from 1, and at throws when
        // no such place exists.
        LineUp::Place place = m_lineUp.places.at(size_t(pos) - 1);
        std::vector<Thing>& worn = place.*kind;
        const auto found = std::ranges::find_if(
            worn, [subpos](const Thing& thing) { return table<data_item_item>()[thing.item].pos == subpos; });
        const bool isEmpty = found == worn.end();
        // The bar to beat is measured before anything is exchanged. For an empty place it is -1,
        // so even a thing that leaves the power at 0 is taken. With 500 worn and spares that give
        // 480, 530 and 520, most goes from 500 to 530 and the second spare wins; on a tie the
        // earlier one stays.
        int64_t most = isEmpty ? -1 : powerOf(fighter(m_lineUp, place));
        Thing& here = isEmpty ? worn.emplace_back() : *found;
        // here is a reference that each try overwrites, so comparisons need this copy of what was
        // worn.
        const Thing before = here;
        ObjectId best = 0;
        for (const auto& [id, thing] : spares->second) {
            if (!isEmpty && !isWorthATry(place, thing, before))
                continue;
            here = thing;
            if (const int64_t power = powerOf(fighter(m_lineUp, place)); power > most) {
                most = power;
                best = id;
                if (wanted == Any)
                    break;
            }
        }
        return best;
    }

    // Only a reference: the line-up must be declared before its Spares and outlive it. A changed
    // team needs both anew.
    const LineUp& m_lineUp;
    Things<LineUp::Equipment> m_equipment;
    Things<LineUp::Book> m_books;
};

// Whether somebody waits for a free place. Nobody stands there twice.
bool mayJoin(Role& role)
{
    auto& team = role.get<Team>();
    if (team.heroes() == 0 || team.heroes() >= openPlaces(role, OPENCHECK_TYPE::ZhenRong))
        return false;
    // Cards count, not ids: a second hero with a card that already stands there can't join.
    std::set<int> standing;
    for (int pos = 1; pos <= team.heroes(); pos++)
        standing.insert(own<Heroes>(role, team.at(pos).hero).card);
    return std::ranges::any_of(role.get<const Heroes>().all,
        [&standing](const auto& hero) { return !standing.contains(hero.second.card); });
}

const RedDot dot([](Role& role, RedDots& dots) {
    const LineUp lineUp = ::lineUp(role);
    const Spares spares(role, lineUp);
    for (int pos = 1; pos <= int(lineUp.places.size()); pos++)
        for (int subpos = Team::FirstEquipment; subpos < Team::FirstOrb; subpos++)
            dots.betterEquipment += spares.hasBetter(pos, subpos);
    dots.betterEquipment += mayJoin(role);
});

}

int Team::heroes() const
{
    // Callers walk from 1 to this number, so heroes must fill the places from the front without
    // gaps.
    return int(std::ranges::count_if(places, [](const Place& place) { return place.hero != 0; }));
}

Team::Place& Team::at(int pos)
{
    constexpr int s_nobodyThere = 800016;
    if (pos < 1 || pos > heroes())
        refuse(s_nobodyThere);
    return places[size_t(pos) - 1];
}

void assemble(Role& role)
{
    if (auto& places = role.get<Team>().places; places.empty())
        places.push_back({.hero = add<Heroes>(role, {.card = role.get<Profile>().resId}), .board = 1});
}

OwnHero& leader(Role& role)
{
    return own<Heroes>(role, role.get<Team>().at(1).hero);
}

// A snapshot: what is put on or taken off later doesn't show, so build a new one after a change.
Wearers::Wearers(Role& role)
{
    auto& team = role.get<Team>();
    for (int pos = 1; pos <= team.heroes(); pos++) {
        const Team::Place& place = team.at(pos);
        const int card = grown(role, own<Heroes>(role, place.hero)).card;
        m_wearers[place.hero] = {pos, card, Team::Hero, place.board};
        for (const auto& [subpos, id] : place.worn)
            m_wearers[id] = {pos, card, subpos, place.board};
    }
}

Wearer Wearers::of(ObjectId id) const
{
    const auto found = m_wearers.find(id);
    // A default Wearer has pos 0, which is how isWorn and Spares tell that nobody has it.
    return found == m_wearers.end() ? Wearer() : found->second;
}

bool isWorn(Role& role, ObjectId id)
{
    return Wearers(role).of(id).pos != 0;
}

void takeOff(Role& role, ObjectId id)
{
    for (Team::Place& place : role.get<Team>().places)
        std::erase_if(place.worn, [id](const auto& worn) { return worn.second == id; });
}

LineUp lineUp(Role& role)
{
    LineUp lineUp;
    auto& team = role.get<Team>();
    for (int pos = 1; pos <= team.heroes(); pos++)
        lineUp.places.push_back(grown(role, team.at(pos)));
    return lineUp;
}

LineUp teamOf(Role& role, const std::vector<TeamSlot>& chosen)
{
    constexpr int s_sameCard = 600005;
    const LineUp own = lineUp(role);
    const Wearers standing(role);
    std::set<ObjectId> heroes;
    std::set<int> board, cards;
    LineUp team;
    for (const TeamSlot& slot : chosen) {
        if (!heroes.insert(slot.hero).second || !board.insert(slot.pos).second)
            refuse(Error::BadMessage);
        const int place = standing.of(slot.hero).pos;
        // One who stands in the line-up is copied with his things; anybody else comes with a bare
        // place, without things or quenching. The board is then the chosen one for both.
        team.places.push_back(
            place ? own.places[size_t(place) - 1] : grown(role, Team::Place{.hero = slot.hero}));
        team.places.back().board = slot.pos;
        // Checked after the hero is grown, since the slot names only his id. Two different heroes
        // with one card pass the first test and fail here.
        if (!cards.insert(team.places.back().hero.card).second)
            refuse(s_sameCard);
    }
    return team;
}

Formation formationOf(Role& role)
{
    Formation reply;
    reply.pets.emplace();
    const LineUp lineUp = ::lineUp(role);
    const Spares spares(role, lineUp);
    for (int pos = 1; pos <= int(lineUp.places.size()); pos++) {
        const LineUp::Place& here = lineUp.places[size_t(pos) - 1];
        const Team::Place& place = role.get<Team>().at(pos);
        reply.heroes.push_back(entryOf(role, place, lineUp, here));
        // Each list gets an entry for every hero, even an empty one, so the same index means the
        // same place in all of them.
        auto& items = reply.items.emplace_back();
        auto& orbs = reply.spirits.emplace_back();
        auto& pets = reply.pets->emplace_back();
        auto& quenched = reply.quenched.emplace_back();
        auto& fillable = reply.fillable.emplace_back();
        // Only empty slots go here; for a filled one the better flag of its item tells the same.
        for (int subpos = Team::FirstEquipment; subpos < Team::FirstOrb; subpos++)
            if (!place.worn.contains(subpos) && spares.hasBetter(pos, subpos))
                fillable.push_back(subpos);
        for (const auto& [subpos, id] : place.worn) {
            const int better = subpos < Team::FirstOrb && spares.hasBetter(pos, subpos);
            if (subpos < Team::FirstBook) {
                const OwnEquipment& piece = own<Equipments>(role, id);
                items.push_back({subpos, piece.item, id, pos, piece.level, better, int(ITEM_TYPE::zhuangbei),
                    0, properties(piece.baptized)});
            } else if (subpos < Team::FirstOrb) {
                const OwnBook& book = own<Books>(role, id);
                items.push_back(
                    {subpos, book.item, id, pos, book.level, better, int(ITEM_TYPE::wuxue), book.refined});
            } else if (subpos < Team::Pet) {
                const OwnOrb& orb = own<Orbs>(role, id);
                orbs.push_back({subpos, orb.item, id, pos, orb.level, int(orb.exp)});
            } else {
                pets.push_back(petOf(id, *here.pet, pos, here.hero.card));
            }
        }
        // Positions are told from 1 and class 0 is left out: quench {0, 2, 0, 1} becomes {2, 2}
        // and {4, 1}.
        for (int position = 1; position <= 4; position++)
            if (const int cls = place.quench[size_t(position) - 1])
                quenched.push_back({position, cls});
    }
    // One entry more than there are heroes: with three of them, the fourth holds just 0 for a hero
    // who may join.
    if (mayJoin(role))
        reply.fillable.push_back({Team::Hero});
    return reply;
}

ObjectId betterFor(Role& role, int pos, int subpos)
{
    const LineUp lineUp = ::lineUp(role);
    return Spares(role, lineUp).bestFor(pos, subpos);
}

int64_t powerAt(Role& role, int pos)
{
    return powerOf(fighter(lineUp(role), grown(role, role.get<Team>().at(pos))));
}
