/*
 * Holds the line-up and spreads it over the stores of heroes, equipment, books, spirits and pets.
 * Each line-up that arrives goes through take(), which drops doubles, writes places and wearers
 * into the records, works out the player's power and the number of better pieces, and then tells
 * the listeners. Other replies serve to notice that the line-up may have aged; askAnew() then
 * requests it, and the answer comes back through take().
 */
#include "game/owned/FormationModel.h"

#include "engine/Log.h"
#include "game/owned/BookModel.h"
#include "game/owned/EquipModel.h"
#include "game/owned/HeroModel.h"
#include "game/owned/PetModel.h"
#include "game/owned/SpiritModel.h"
#include "network/messages/equip.h"
#include "network/messages/furnace.h"
#include "network/messages/gong.h"
#include "network/messages/usr.h"
#include "rules/Strength.h"

namespace {

// Sorted, so that heroes who merely swap places make no difference when two line-ups are compared.
std::vector<ObjectId> members(const FormationReply& lineUp)
{
    std::vector<ObjectId> ids;
    for (const LineupHeroEntry& hero : lineUp.heroes)
        ids.push_back(hero.objId);
    std::ranges::sort(ids);
    return ids;
}

int64_t powerOf(const FormationReply& lineUp)
{
    int64_t power = 0;
    for (const LineupHeroEntry& hero : lineUp.heroes) {
        Fighter fighter;
        for (size_t i = 0; i < hero.base.size(); i++)
            fighter.attributes[EQUIP_BASE_PROP_MAPPPING[i]] = hero.base[i];
        power += ::powerOf(fighter);
    }
    return power;
}

struct Wearer {
    int pos = 0;
    int card = 0;
    int subpos = 0;
};

// Who wears what. Whatever hangs in a second place too is left out there.
class Wearers {
public:
    // Removes doubles from the line-up it is given, so it has to run before anything is counted or
    // added up from that line-up.
    explicit Wearers(FormationReply& lineUp)
    {
        look(lineUp, lineUp.items, [](const WornItem& item) { return std::pair(item.objId, item.subpos); });
        look(lineUp, lineUp.spirits, [](const WornSpirit& orb) { return std::pair(orb.objId, orb.subpos); });
        if (lineUp.pets)
            look(lineUp, *lineUp.pets, [](const WornPet& pet) { return std::pair(pet.id, 0); });
    }
    Wearer of(ObjectId thing) const
    {
        const auto found = m_wearers.find(thing);
        // Nobody wears it: place, card and subpos are then 0.
        return found == m_wearers.end() ? Wearer() : found->second;
    }

private:
    // which() tells a thing's id and its place on the hero.
    void look(const FormationReply& lineUp, auto& places, auto which)
    {
        // Places count from 1 while the lists count from 0. Rows beyond the last hero are left
        // alone, since there is nobody to name as wearer.
        for (int pos = 1; pos <= int(std::min(places.size(), lineUp.heroes.size())); pos++)
            std::erase_if(places[size_t(pos) - 1], [&](const auto& thing) {
                const auto [id, subpos] = which(thing);
                // The first to be entered keeps the thing: if heroes 1 and 3 both show sword 7, it
                // stays with 1 and is erased from 3.
                if (m_wearers.emplace(id, Wearer{pos, lineUp.hero(pos)->resId, subpos}).second)
                    return false;
                logLine("two heroes of the line-up wear " + std::to_string(id));
                return true;
            });
    }

    std::map<ObjectId, Wearer> m_wearers;
};

}

FormationModel::FormationModel(Game& game)
    : BaseStore(game, formation::list())
{
    game.server.onReply<FormationReply>(*this, [this](const FormationReply& lineUp) { take(lineUp); });

    game.server.onReply<PlayerInfo>(*this, [this](const PlayerInfo& info) {
        // Both sides count the better pieces, and a difference shows that this line-up is behind.
        // Before the first line-up there is nothing to compare.
        if (!m_lineUp.heroes.empty() && info.dots.betterEquipment != countBetter())
            askAnew();  // Meanwhile something has come into the bag that one of them misses.
    });
    // What the answer tells helps at once, also when the line-up comes late or is lost.
    game.server.onReply<sendEquipQianghuaRes>(
        *this, [this](const Strengthened& now, const sendEquipQianghuaRes& asked) {
            for (std::vector<WornItem>& worn : m_lineUp.items)
                for (WornItem& item : worn)
                    if (item.objId == asked.id)
                        item.level = now.level;
        });
    // With no better piece counted, a smaller bag can't take one away, and the request is spared.
    const auto bagHasLess = [this] {  // Perhaps what would have made somebody stronger.
        if (m_game.player.m_betterEquip > 0)
            askAnew();
    };
    game.server.onReply<Sold>(*this, [bagHasLess](const Sold&) { bagHasLess(); });
    game.server.onReply<Melted>(*this, [bagHasLess](const Melted&) { bagHasLess(); });
    game.server.onReply<sendKongFuQiangHuaRes>(
        *this, [bagHasLess](const BookFed&, const sendKongFuQiangHuaRes& asked) {
            if (asked.op == sendKongFuQiangHuaRes::Feed)
                bagHasLess();
        });
}

// Counts from 1, so the third hero gives 3, and 0 stands for one who isn't in the line-up.
int FormationModel::posOf(ObjectId hero) const
{
    const auto found = std::ranges::find(m_lineUp.heroes, hero, &LineupHeroEntry::objId);
    return found == m_lineUp.heroes.end() ? 0 : int(found - m_lineUp.heroes.begin()) + 1;
}

void FormationModel::take(const FormationReply& lineUp)
{
    // Taken before m_lineUp is overwritten, for the comparison further down.
    const std::vector<ObjectId> before = members(m_lineUp);
    // A reply may come without pets. Those known so far are then kept, and have to be saved before
    // the assignment below replaces them.
    const auto pets = lineUp.pets ? lineUp.pets : std::move(m_lineUp.pets);
    m_lineUp = lineUp;
    m_lineUp.pets = pets;

    const Wearers wearers(m_lineUp);
    const auto wear = [&](auto& thing) {
        const Wearer wearer = wearers.of(thing.id);
        thing.pos = wearer.pos;
        thing.cid = wearer.card;
    };
    auto& heroes = m_game.get<HeroModel>();
    heroes.changeAll([&](HeroRecord& hero) {
        const LineupHeroEntry* entry = m_lineUp.hero(posOf(hero.id));
        if (!entry) {
            // Who has left keeps his level, class and base values and loses just his place.
            hero.pos = 0;
            return;
        }
        hero.pos = entry->pos;
        hero.level = entry->level;
        hero.cls = entry->cls;
        hero.star = entry->star;
        hero.base = entry->base;
        hero.relation = entry->relation;
    });
    // Empty means that this is the first line-up, when nobody's companions have changed.
    if (!before.empty() && members(m_lineUp) != before)
        heroes.outdate();  // Those who wait find other companions now: their fates aren't the same.
    auto& equipment = m_game.get<EquipModel>();
    equipment.changeAll(wear);
    auto& books = m_game.get<BookModel>();
    books.changeAll(wear);
    auto& spirits = m_game.get<SpiritModel>();
    spirits.changeAll([&](SpiritRecord& orb) {
        wear(orb);
        orb.subpos = wearers.of(orb.id).subpos;
    });
    auto& ownPets = m_game.get<PetModel>();
    ownPets.changeAll([&](PetRecord& pet) {
        wear(pet);
        // The pet's place was set by wear() just above, so the order of the two matters. A pet
        // nobody wears gets fate state 0.
        const WornPet* worn = m_lineUp.pet(pet.pos);
        pet.fateState = worn ? worn->fateState : 0;
    });

    // Both numbers come from m_lineUp after the doubles are gone, or a thing worn twice could
    // count twice.
    m_game.player.m_betterEquip = countBetter();
    m_game.player.m_battlepoint = int(powerOf(m_lineUp));

    // Signals wait until every store and the player's numbers are up to date. Otherwise a listener
    // of one store could read another that still shows the old line-up.
    for (BaseStore* store :
        std::initializer_list<BaseStore*>{&heroes, &equipment, &books, &spirits, &ownPets, this})
        store->changed.emit();
}

int FormationModel::countBetter() const
{
    int better = m_lineUp.mayGrow();
    for (int pos = 1; pos <= int(m_lineUp.heroes.size()); pos++)
        better += m_lineUp.countBetter(pos);
    return better;
}

// The stores call this with the place of whoever wears the changed thing. Place 0 means that it
// lies in the bag, where it adds to nobody's strength.
void FormationModel::memberChanged(int pos)
{
    if (pos != 0)
        askAnew();
}

void FormationModel::askAnew()
{
    outdate();
    // A failure is passed over, and the line-up held so far stays in use.
    ask([](const Failure*) {});
}
