/*
 * Fills a world with made-up players who look as if they had played for a while. makeOther draws
 * what stays the same, a seed, a day of setting out and a zeal, and growOlder turns the days since
 * then into a level by the curves in Typical. train then builds the team for that level: heroes
 * first, then their classes and what they wear. It draws from the seed, so that a later training
 * repeats itself where the choices are the same. Nature has to be set before growOlder runs, and
 * the first hero has to be there before train.
 */
#include "server/game/Others.h"

#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_jiuguan_jiuguan.h"
#include "data/data_pet_pet.h"
#include "data/data_playername_female.h"
#include "data/data_playername_first_name.h"
#include "data/data_playername_male.h"
#include "engine/Clock.h"
#include "rules/Curve.h"
#include "rules/EquipmentRules.h"
#include "rules/HeroRules.h"
#include "rules/MeridianRules.h"
#include "rules/PetRules.h"
#include "rules/Rules.h"
#include "server/game/Days.h"
#include "server/game/Habits.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/card/Training.h"
#include "server/game/channel/Meridians.h"
#include "server/game/fmt/Places.h"
#include "server/game/owned/Team.h"
#include "server/game/union/Guild.h"

#include <cmath>

namespace {

using namespace std::chrono_literals;

// highest is read by the number of the made-up player, levels by the days since he set out, and
// the other curves by level.
struct Typical {
    static constexpr auto section = "others";
    int count = 0;
    Curve highest, levels, classes, strengthened, books, orbs, meridians, pets, petLevels;

    void fields(auto& field)
    {
        field("count", count);
        field("highest", highest);
        field("levels", levels);
        field("class", classes);
        field("strengthened", strengthened);
        field("books", books);
        field("orbs", orbs);
        field("meridians", meridians);
        field("pets", pets);
        field("pet_levels", petLevels);
    }
};

struct Others {
    static constexpr auto part = "others";
    std::vector<int64_t> ids;
    CountedDay day;  // On which they have grown, when no message reaches their server.
    void fields(auto& field)
    {
        field("ids", ids);
        field("day", day);
    }
};

struct Nature {  // What one of them is like. He stays like that.
    static constexpr auto part = "nature";
    uint32_t seed = 0;
    int64_t setOut = 0;  // In seconds since 1970.
    double zeal = 1;

    void fields(auto& field)
    {
        field("seed", seed);
        field("setOut", setOut);
        field("zeal", zeal);
    }
};

// Rows of data_item_item by their place on a hero and their quality.
int itemFor(int subpos, int quality, Dice& dice)
{
    // Built once from the table. The lookup below throws when no item has this place and quality,
    // so the table needs one for each star or quality that equipmentStar and bookQuality can give.
    static const auto s_items = [] {
        std::map<std::pair<int, int>, std::vector<int>> items;
        for (const auto& item : table<data_item_item>()) {
            const auto type = ITEM_TYPE(item.type);
            if ((type == ITEM_TYPE::zhuangbei || type == ITEM_TYPE::wuxue) && item.pos
                && *item.pos < Team::FirstOrb)
                items[{*item.pos, item.quality}].push_back(item.id);
        }
        return items;
    }();
    const auto& items = s_items.at({subpos, quality});
    return items[size_t(dice.below(int(items.size())))];
}

// Somebody whom taverns know, and who isn't in the team yet.
int heroFor(Role& role, int pos, int star, Dice& dice)
{
    static const auto s_cards = [] {
        std::map<int, std::vector<int>> cards;
        for (const auto& row : table<data_jiuguan_jiuguan>())
            cards[table<data_card_card>()[row.cardid].star[0]].push_back(row.cardid);
        return cards;
    }();
    std::vector<int> cards = s_cards.at(star);
    // The hero on pos itself isn't struck out, so that he can be drawn again at the next training.
    for (int other = 1; other <= role.get<Team>().heroes(); other++)
        if (other != pos)
            std::erase(cards, own<Heroes>(role, role.get<Team>().at(other).hero).card);
    return cards.at(size_t(dice.below(int(cards.size()))));
}

int petFor(Dice& dice)
{
    constexpr int s_star = 4;
    std::vector<int> kinds;
    for (const auto& pet : table<data_pet_pet>())
        if (!pet.isItem && pet.star == s_star)
            kinds.push_back(pet.id);
    return kinds.at(size_t(dice.below(int(kinds.size()))));
}

// The star of the equipment on the k-th place, as stages drop it.
int equipmentStar(int level, int k)
{
    // k counts from 0. At level 30 the bound is 5 / 1.6 = 3.125, so places 0 to 3 get four stars
    // and the later ones three.
    if (level < 15)
        return level < 6 ? 1 : 2;
    if (level < 26)
        return k < (level - 14) * 1.2 ? 3 : 2;
    if (level < 42)
        return k < (level - 25) / 1.6 ? 4 : 3;
    return k < (level - 41) / 2.6 ? 5 : 4;
}

int bookQuality(int level, int k)
{
    if (level < 32)
        return level < 18 ? 2 : 3;
    // Whole-number division: at level 50 the bound is 0 and nobody gets a 5, at 51 it is 1 and k =
    // 0 does.
    if (level >= 50 && k < (level - 48) / 3)
        return 5;
    return k <= (level - 32) / 3 ? 4 : 3;
}

template <class Kind> void put(Role& role, int pos, int subpos, typename Kind::Thing thing)
{
    // An id of 0 is an empty slot. What is worn is overwritten under its id, so training again
    // doesn't pile up things.
    ObjectId& worn = role.get<Team>().at(pos).worn[subpos];
    if (worn)
        own<Kind>(role, worn) = std::move(thing);
    else
        worn = add<Kind>(role, std::move(thing));
}

void trainHero(Role& role, int pos, int level, double zeal, Dice dice)
{
    auto& places = role.get<Team>().places;
    // At level 20 the bound is 2.4, so places 2 to 4 get five stars and later ones four. Up to
    // level 8 nobody gets five; below 6 it is three.
    const int star = pos - 2 < (level - 8) * 0.2 ? 5 : level < 6 ? 3 : 4;
    const int card = heroFor(role, pos, star, dice);
    // Adds one place at most, so positions have to come in rising order, without a gap.
    if (int(places.size()) < pos)
        places.push_back({.hero = add<Heroes>(role, {.card = card}), .board = pos});
    OwnHero& hero = own<Heroes>(role, places[size_t(pos) - 1].hero);
    hero.card = card;
    // Zeal can lower a hero but not lift him above the player: at level 30, 0.5 gives 15 and 1.15
    // gives 30.
    hero.level = std::clamp(int(level * std::min(1.0, zeal)), 1, level);
}

void advance(OwnHero& hero, int level, double cls)
{
    // Starts over and climbs one class at a time, since each has its own level to reach; cls is
    // only the goal. level is the player's, not the hero's.
    hero.cls = 0;
    while (hero.cls < int(cls)) {
        const auto next = HeroRules::nextClass(hero.card, hero.cls);
        if (!next || next->level > level)
            break;
        hero.cls++;
    }
    Training::learnOpened(hero);
}

void dress(Role& role, int pos, int level, double zeal, Dice dice)
{
    const Typical& typical = rules<Typical>();
    const auto much = [&](const Curve& curve) { return int(std::lround(at(curve, level) * zeal)); };
    for (int subpos = Team::FirstEquipment; subpos < Team::FirstBook; subpos++)
        put<Equipments>(role, pos, subpos,
            {.item = itemFor(subpos, equipmentStar(level, pos - 1), dice),
                .level = std::clamp(much(typical.strengthened), 0, EquipmentRules::levelLimit(level))});
    // The first point of the curve is the level at which books begin.
    if (level >= typical.books[0][0])
        for (int subpos = Team::FirstBook; subpos < Team::FirstOrb; subpos++)
            put<Books>(role, pos, subpos,
                {.item = itemFor(subpos, bookQuality(level, pos - 1), dice),
                    .level = std::clamp(much(typical.books), 0, limitOf(Limit::Book))});
    constexpr std::array s_orbs{
        6005, 6004, 6006, 6007};  // Attack, life and both defences, of the first quality.
    const int orbs = std::min(openPlaces(role, OPENCHECK_TYPE::ZhenQi), int(s_orbs.size()));
    // At level 30 the first orb is 6005 + 200 = 6205; only as many come as the player has places
    // open.
    for (int orb = 0; orb < orbs; orb++)
        put<Orbs>(role, pos, Team::FirstOrb + orb,
            {.item = s_orbs[size_t(orb)]
                    + (level < 25        ? 100
                            : level < 40 ? 200
                                         : 300),
                .level = much(typical.orbs)});
    // The curve tells how many pets there are: rounded to 2, the heroes on places 1 and 2 get one.
    if (level >= typical.pets[0][0] && pos <= much(typical.pets)) {
        const int kind = petFor(dice);
        put<Pets>(role, pos, Team::Pet,
            {.kind = kind,
                .level = std::clamp(much(typical.petLevels), 1, PetRules::levelLimit(kind, level)),
                .skills = std::vector<int>(table<data_pet_pet>()[kind].skills.size(), 1)});
    }
}

std::string newName(World& world, bool woman, Dice& dice)
{
    const auto one
        = [&dice](const auto& table) { return (table.begin() + dice.below(int(table.size())))->name; };
    for (;;) {
        const std::string name = one(table<data_playername_first_name>())
            + (woman ? one(table<data_playername_female>()) : one(table<data_playername_male>()));
        if (!world.findName(name))
            return name;
    }
}

int numberOf(const Role& other)
{
    // Undoes the account made in makeOther, one mark and then the number, so only made-up players
    // may come here.
    return std::stoi(other.account.substr(1));
}

int64_t longAgo(Dice& dice)
{
    constexpr int s_mostDays = 260;
    return Clock::seconds() - int64_t(dice.between(1, s_mostDays) * Days::length);
}

// To what he has become by now.
void growOlder(Role& other)
{
    if (int64_t& setOut = other.get<Nature>().setOut; setOut - Clock::seconds() > mostPutBack)
        setOut = longAgo(other.world.dice);  // The clock had stood ahead when he was made.
    const Nature nature = other.get<Nature>();
    const double days = double(Clock::seconds() - nature.setOut) / Days::length;
    // The lower of two bounds: his number caps the level, and the days let him rise to it.
    const int level
        = int(std::min(at(rules<Typical>().highest, numberOf(other)), at(rules<Typical>().levels, days)));
    // He has earned something, too, and spends it as players do.
    other.get<Purse>() = {.gold = 500 + 100 * other.get<Profile>().vip, .silver = 20'000 * level};
    // Set, not added, and ahead of the return below: what he spent is back even on a day when the
    // level stays.
    other.get<Bag>().counts[Money::charm] = int(12 * level * nature.zeal);
    const bool isTaught = !own<Heroes>(other, other.get<Team>().at(1).hero).talents.empty();
    if (level == other.get<Profile>().level
        && isTaught)  // Earlier ones had neither talents nor pets' skills.
        return;
    train(other, level, nature.zeal);
    noteStrength(other);
}

void makeOther(World& world, int number)
{
    // World 3 and number 7 give 300007; numbers below 100000 keep the seeds of two worlds apart.
    const uint32_t seed = uint32_t(world.idx) * 100'000 + uint32_t(number);
    Dice dice(seed);
    const bool woman = dice.happens(0.4);
    const auto account = std::string(1, Role::madeUpMark) + std::to_string(number);
    Role& other = *world.make(account, newName(world, woman, dice));
    world.get<Others>().ids.push_back(other.id);
    constexpr int s_idlers = 25;  // They never train much.
    other.get<Nature>()
        = {.seed = seed, .setOut = longAgo(dice), .zeal = dice.between(number < s_idlers ? 0.2 : 0.6, 1.15)};
    auto& profile = other.get<Profile>();
    profile.level = 0;  // He grows up below.
    profile.resId = woman ? 2 : 1;
    profile.vip = dice.happens(0.4) ? dice.below(10) : 0;
    profile.guild = number % 5 == 4 ? 0 : drawGuild(dice);
    assemble(other);
    growOlder(other);
    // The level is known only now. If it is too low for guilds, the drawn one is taken back and
    // the strength noted anew.
    if (!isOpen(other, OPENCHECK_TYPE::Guild)) {
        profile.guild = 0;
        noteStrength(other);
    }
}

const Habit growing("grow", {.every = 24h, .trace = 24h * 2}, growOlder);

}

void makeOthers(World& world)
{
    const int count = rules<Typical>().count;
    for (int number = 0; number < count; number++)
        makeOther(world, number);
}

void growOlder(World& world)
{
    auto& others = world.get<Others>();
    if (others.day.renew())
        for (const int64_t id : others.ids)
            growOlder(*world.find(id));
}

const std::vector<int64_t>& others(World& world)
{
    return world.get<Others>().ids;
}

void train(Role& role, int level, double zeal)
{
    role.get<Profile>().level = level;
    // Players who aren't made up can be trained, too; their id stands in for the seed of a Nature.
    const uint32_t seed = role.isMadeUp() ? role.get<Nature>().seed : uint32_t(role.id);
    if (isOpen(role, OPENCHECK_TYPE::JingMai)) {
        const int kind = int(seed % MeridianRules::kinds) + 1;
        role.get<Meridians>() = {.kind = kind,
            .opened = std::clamp(int(std::lround(at(rules<Typical>().meridians, level) * zeal)), 0,
                MeridianRules::total(kind))};
    }
    constexpr double s_fillsAll = 0.75;
    // A zeal below 0.75 leaves one open place unfilled, 5 becoming 4, but the first always counts.
    const int places = std::max(1, openPlaces(role, OPENCHECK_TYPE::ZhenRong) - (zeal < s_fillsAll));
    // The hero on the first place stays who he is, so this starts at 2. Each place has dice of its
    // own, so one that opens later doesn't shift the draws of those before.
    for (int pos = 2; pos <= places; pos++)
        trainHero(role, pos, level, zeal, Dice(seed + uint32_t(pos)));
    for (int pos = 1; pos <= places; pos++) {
        advance(own<Heroes>(role, role.get<Team>().at(pos).hero), level,
            at(rules<Typical>().classes, level) * zeal);
        dress(role, pos, level, zeal, Dice(seed + uint32_t(pos)));
    }
}
