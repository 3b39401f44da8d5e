/*
 * Turns a place in a line-up into a Fighter with whole-numbered attributes, and weighs fighters by
 * a single number. Contribution objects register their functions in one list; fighter() lets each
 * function add to a common map of points, adds the place's own `others`, and finish() splits
 * pairs, applies shares and rounds. powerOf() and baseOf() read the finished attributes, so they
 * work with rounded amounts.
 */
#include "rules/Strength.h"

#include "data/data_card_card.h"
#include "rules/Rules.h"
#include "rules/TalentRules.h"

#include <cmath>

namespace {

std::vector<Contribution::Add>& contributions()
{
    // A static inside the function is built at the first call. Contributions at file scope in
    // several source files register before main() in no fixed order, and a plain global vector
    // might not exist yet.
    static std::vector<Contribution::Add> contributions;
    return contributions;
}

// Some attributes stand for two: 81 raises both defences.
struct Pair {
    int both, first, second;
};
constexpr std::array pairs{Pair{81, Fighter::Defence, Fighter::MagicDefence}, Pair{82, 33, 34},
    Pair{83, 41, 42}, Pair{84, 51, 52}, Pair{85, 45, 46}, Pair{86, 55, 56}};

// The attribute that raises one of them by a share is 10 further on.
constexpr std::array shown{Fighter::Life, Fighter::Attack, Fighter::Defence, Fighter::MagicDefence};

Attributes finish(Points points)
{
    // Pairs have to be split before the shares are applied: 82 becomes 33 and 34, which the next
    // loop uses up as the shares of attributes 23 and 24.
    for (const Pair& pair : pairs)
        if (const auto found = points.extract(pair.both)) {
            points[pair.first] += found.mapped();
            points[pair.second] += found.mapped();
        }
    // Shares are ten-thousandths, and extract() takes them out so that they don't show up in the
    // result. With 1800 on life, 1549.125 x 1.18 = 1827.9675, which ends as 1827.
    for (const int attribute : shown)
        if (const auto share = points.extract(attribute + 10))
            points[attribute] *= 1 + share.mapped() / 10000;

    Attributes attributes;
    // An amount that rounds to zero gets no entry, so a hero without points ends with an empty
    // map.
    for (const auto& [attribute, amount] : points)
        if (const auto whole = int64_t(std::floor(amount + 1e-6)))  // 696 may have come out as 695.999999.
            attributes[attribute] = whole;
    return attributes;
}

// The weights by which powerOf() multiplies the four shown values.
struct Power {
    static constexpr auto section = "power";
    double life = 0, attack = 0, defence = 0, magicDefence = 0;
    void fields(auto& field)
    {
        field("life", life);
        field("atk", attack);
        field("pdef", defence);
        field("mdef", magicDefence);
    }
};

}

void addTo(Points& points, const Attributes& attributes)
{
    for (const auto& [attribute, amount] : attributes)
        points[attribute] += double(amount);
}

Contribution::Contribution(Add add)
{
    contributions().push_back(add);
}

Fighter fighter(const LineUp& lineUp, const LineUp::Place& place)
{
    Points points;
    for (const Contribution::Add add : contributions())
        add(lineUp, place, points);
    addTo(points, place.others);

    const LineUp::Hero& hero = place.hero;
    const data_card_card& card = table<data_card_card>().get(hero.card);
    Fighter fighter{.card = hero.card,
        .cls = hero.cls,
        .star = card.star[hero.cls],
        .level = hero.level,
        .place = place.board,
        .attributes = finish(std::move(points)),
        .skill = card.skill[hero.cls],
        .angerSkill = card.angerSkill[hero.cls],
        .talents = TalentRules::inFights(hero)};
    // Both need the finished attributes, so they can only be set once the Fighter is built. Rage
    // starts from the card's anger for this class, plus what the points brought.
    fighter.life = fighter[Fighter::Life];
    fighter.rage = card.anger[hero.cls] + int(fighter[Fighter::Rage]);
    return fighter;
}

Fighter fighter(const LineUp::Hero& hero, int board)
{
    // The line-up is empty and doesn't contain this place, so contributions must not expect to
    // find it there. Nothing comes from other heroes.
    return fighter({}, {.hero = hero, .board = board});
}

std::vector<Fighter> fighters(const LineUp& lineUp)
{
    std::vector<Fighter> fighters;
    // The element itself is handed on, not a copy: the talents tell a hero from his companions by
    // address, and a copy would be helped by his own talents twice.
    for (const LineUp::Place& place : lineUp.places)
        fighters.push_back(fighter(lineUp, place));
    return fighters;
}

std::array<int64_t, 4> baseOf(const Fighter& fighter)
{
    return {fighter[Fighter::Life], fighter[Fighter::Attack], fighter[Fighter::Defence],
        fighter[Fighter::MagicDefence]};
}

int64_t powerOf(const Fighter& fighter)
{
    const auto& power = rules<Power>();
    const double sum = power.life * double(fighter[Fighter::Life])
        + power.attack * double(fighter[Fighter::Attack]) + power.defence * double(fighter[Fighter::Defence])
        + power.magicDefence * double(fighter[Fighter::MagicDefence]);
    return int64_t(std::floor(sum + 1e-6));
}

int64_t powerOf(const std::vector<Fighter>& fighters)
{
    int64_t power = 0;
    // Each fighter is rounded down by himself, so the total is exactly the sum of the single
    // powers.
    for (const Fighter& fighter : fighters)
        power += powerOf(fighter);
    return power;
}
