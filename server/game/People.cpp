/*
 * Keeps one table per world with a line for each player who has a team, real or made up, ordered
 * by power, and answers from it who there is, who is near in strength and whom a message means.
 * The first look fills the table and has the others made; later looks let them grow if nothing
 * else has done it. Lines are written by note(), which noteStrength() and noteVisit() call once
 * the table is made.
 */
#include "server/game/People.h"

#include "data/data_card_card.h"
#include "engine/Clock.h"
#include "server/Handler.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/owned/Team.h"

#include <charconv>
#include <cmath>

namespace {

constexpr char s_idMark = 'p';  // Accounts of others are told as "p10023".

struct People {
    static constexpr auto part = "people";
    bool made = false;
    std::vector<Person> all;  // The strongest first.
    void fields(auto& field)
    {
        field("made", made);
        field("all", all);
    }
};

// Whether the line keeps the time at which he was last seen or takes the present one.
enum class Seen { Before, Now };

void note(People& people, Role& role, Seen seen)
{
    if (role.get<Team>().heroes() == 0)
        return;  // He has never been in the game.
    const auto& profile = role.get<Profile>();
    Person person{.id = role.id,
        .name = role.name(),
        .level = profile.level,
        .vip = profile.vip,
        .resId = profile.resId,
        .cls = leader(role).cls,
        .guild = profile.guild,
        .power = battlePoint(role),
        .seen = Since::now(),
        .madeUp = role.isMadeUp()};
    // The old line goes before the new place is sought, so that nobody stands there twice. Among
    // equals he comes last: a power of 500 goes into 900, 500, 300 between 500 and 300.
    const auto before = std::ranges::find(people.all, role.id, &Person::id);
    if (before != people.all.end()) {
        if (seen == Seen::Before)  // Others fight him or look at him while he is away.
            person.seen = before->seen;
        people.all.erase(before);
    }
    const auto weaker = std::ranges::upper_bound(people.all, person.power, std::greater(), &Person::power);
    people.all.insert(weaker, std::move(person));
}

bool seenAhead(const Person& person)  // He would be here until then.
{
    return person.seen.number > Clock::seconds();
}

const std::vector<Person>& listed(World& world)
{
    const auto& people = world.get<const People>();
    if (!people.made) {
        // Set before anybody is noted or made: while it is false noteStrength() puts down nothing,
        // and asking for the list would start the making again.
        world.get<People>().made = true;
        for (const int64_t id : world.entered())
            note(world.get<People>(), *world.find(id), Seen::Now);
        makeOthers(world);
    } else if (!world.isVisited()) {
        growOlder(world);  // No message of its own players has done it.
    } else if (std::ranges::any_of(people.all, seenAhead)) {
        for (Person& person : world.get<People>().all)
            person.seen.gone();  // From now on.
    }
    return people.all;
}

const std::vector<Person>& listed(Role& role)
{
    // Must come first, as noteStrength() does nothing until the table is made. This refers to the
    // table itself, so his renewed line is in what is returned.
    const auto& people = listed(role.world);
    if (!role.isMadeUp())  // The others' lines follow when they grow.
        noteStrength(role);
    return people;
}

}

// The others come every twelve hours, each at times of his own, and stay for two.
static constexpr int64_t s_visitEvery = 12 * 60 * 60, s_visitLasts = 2 * 60 * 60;

int64_t Person::lastSeen() const
{
    // Shifts the visits of neighbouring ids apart. When the time is a multiple of 43,200, id 6
    // came 47,514 % 43,200 = 4,314 seconds ago and is still here, while id 1 came 7,919 seconds
    // ago and left after 7,200.
    constexpr int64_t s_apart = 7919;
    return madeUp ? Clock::seconds() - (Clock::seconds() + id * s_apart) % s_visitEvery : seen.number;
}

int64_t Person::nextSeen() const
{
    return isHere() ? Clock::seconds() : lastSeen() + s_visitEvery;
}

bool Person::isHere() const
{
    constexpr int64_t s_betweenHearts = 6 * 60;
    return Clock::seconds() - lastSeen() < (madeUp ? s_visitLasts : s_betweenHearts);
}

std::string Person::accountFor(const Role& viewer) const
{
    return id == viewer.id ? viewer.account : s_idMark + std::to_string(id);
}

std::string accountForOthers(const Role& role)
{
    return s_idMark + std::to_string(role.id);
}

// A copy, so that callers may change a player's strength while going through it, though note()
// then moves lines of the table.
std::vector<Person> people(World& world)
{
    return listed(world);
}

std::vector<Person> people(Role& role)
{
    return listed(role);
}

Person personOf(Role& role)
{
    const auto& all = listed(role);
    const auto person = std::ranges::find(all, role.id, &Person::id);
    if (person == all.end())
        refuse(Error::BadMessage);  // He has never been in the game.
    return *person;
}

void noteStrength(Role& role)
{
    // Before the first look there is nothing to keep up; listed() then takes in everybody who has
    // entered.
    if (auto& people = role.world.get<People>(); people.made)
        note(people, role, Seen::Before);
}

void noteVisit(Role& role)
{
    if (auto& people = role.world.get<People>(); people.made)
        note(people, role, Seen::Now);
}

Role& otherOf(Role& role, std::string_view account)
{
    return otherOf(role, account, role.world.idx);
}

Role& otherOf(Role& role, std::string_view account, int server)
{
    if (account == role.account)
        return role;
    // Stays 0 when the mark or the number is missing, which ends in the refusal below. "p10023"
    // gives 10023; the true account of another player is not looked for.
    int64_t id = 0;
    if (account.starts_with(s_idMark))
        std::from_chars(account.data() + 1, account.data() + account.size(), id);
    Role* other = role.world.server(server).find(id);
    if (!other)
        refuse(Error::BadMessage);
    return *other;
}

Role& otherOf(Role& role, int64_t id)
{
    Role* other = role.world.find(id);
    if (!other)
        refuse(Error::BadMessage);
    return *other;
}

OthersFormation lineUpOf(Role& other)
{
    OthersFormation lineUp{formationOf(other)};
    lineUp.guild = guildName(other.world, other.get<Profile>().guild);
    return lineUp;
}

std::vector<ShownHero> shownHeroes(Role& other)
{
    std::vector<ShownHero> heroes;
    const auto& team = other.get<Team>();
    for (int i = 0; i < team.heroes(); i++) {
        const Team::Place& place = team.places[size_t(i)];
        const auto hero = grown(other, own<Heroes>(other, place.hero));
        const int star = table<data_card_card>()[hero.card].star[size_t(hero.cls)];
        heroes.push_back({hero.card, hero.cls, hero.level, star, place.board});
    }
    return heroes;
}

std::vector<Person> opponents(Role& role, int count, double least, double most)
{
    return opponents(role, people(role.world), count, least, most);
}

std::vector<Person> opponents(Role& role, std::vector<Person> chosen, int count, double least, double most)
{
    const double own = double(personOf(role).power);
    std::erase_if(chosen, [&](const Person& person) { return person.id == role.id; });
    // Those within the limits get a draw that stays below 1, those outside a factor above 1. With
    // limits of 0.2 and 0.7 and an own power of 1000, both 100 and 1400 are at 2, behind anybody
    // between 200 and 700.
    const auto distance = [&](const Person& person) {  // 0 for those asked for, who are drawn.
        const double share = double(person.power) / own;
        return share < least ? least / share : share > most ? share / most : role.world.dice.share() / 2;
    };
    std::vector<std::pair<double, size_t>> order;
    for (size_t i = 0; i < chosen.size(); i++)
        order.emplace_back(distance(chosen[i]), i);
    std::ranges::sort(order);
    order.resize(std::min(order.size(), size_t(count)));
    // Back into the order of the indices, which is the strongest first only if the list was handed
    // in that way.
    std::ranges::sort(order, {}, [](const auto& entry) { return entry.second; });
    std::vector<Person> opponents;
    for (const auto& [far, i] : order)
        opponents.push_back(std::move(chosen[i]));
    return opponents;
}
