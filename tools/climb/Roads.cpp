/*
 * Gives a role what the roads beside the campaign bring, without playing them. Income is added up
 * from ladders by level and handed out as items. For books, orbs and pets the class keeps running
 * sums of experience, and each walk works out the things anew from the whole sum and hangs them on
 * the team's places. Each walk counts as one day for books and pets, and what the roads cost comes
 * out of the one purse.
 */
#include "Roads.h"

#include "constant/OpenCheckType.h"
#include "data/data_card_card.h"
#include "data/data_item_item.h"
#include "data/data_jiban_jiban.h"
#include "data/data_pet_pet.h"
#include "rules/BookRules.h"
#include "rules/MeridianRules.h"
#include "rules/OrbRules.h"
#include "rules/PetRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/channel/Meridians.h"
#include "server/game/fmt/Places.h"
#include "server/game/owned/Team.h"

namespace {

using Steps = std::map<int, double>;  // By level, rising in steady per cent between them.

// Outside the steps the nearest value holds. Between {10, 100} and {20, 400} level 15 gives 100 *
// 4^0.5 = 200, not 250. A value from which it rises must be above zero, as it is divided by.
double ladder(const Steps& steps, int level)
{
    if (steps.empty())
        return 0;
    const auto above = steps.lower_bound(level);
    if (above == steps.begin() || above == steps.end())
        return above == steps.end() ? steps.rbegin()->second : above->second;
    const auto below = std::prev(above);
    const double share = double(level - below->first) / (above->first - below->first);
    return below->second * std::pow(above->second / below->second, share);
}

struct Source {
    int from = 0;
    Steps gold, silver, pills, souls;
    void fields(auto& field)
    {
        field("from", from);
        field("gold", gold, Steps());
        field("silver", silver, Steps());
        field("items", pills, Steps());
        field("souls", souls, Steps());
    }
};

const std::vector<Source>& sources()
{
    // Read once, at the first call. Rules::unreadable() must not return, since the value is taken
    // out right after it.
    static const auto sources = [] {
        Message::Fault fault;
        auto read
            = Message::read<std::vector<Source>>(Rules::section("income"), Message::Reading::Exact, fault);
        if (!read)
            Rules::unreadable("income", fault);
        return *std::move(read);
    }();
    return sources;
}

struct ADay {
    int exp = 0;
    double silver = 0;  // A point of experience costs so much.
    void fields(auto& field)
    {
        field("exp_a_day", exp, 0);
        field("silver_per_exp", silver, 0.0);
    }
};
struct BookRoad : ADay {
    static constexpr auto section = "books";
};
struct OrbRoad : ADay {
    static constexpr auto section = "orbs";
};
struct PetRoad : ADay {
    static constexpr auto section = "pets";
};

int levelOf(Role& role)
{
    return role.get<Profile>().level;
}

// Takes what is there and forgives the rest: a price of 720 empties a purse of 500, and the caller
// goes on as if paid.
void spend(Role& role, double silver)
{
    auto& purse = role.get<Purse>();
    purse.silver -= std::min(purse.silver, int64_t(silver));
}

// A worn thing is overwritten under its old id, so repeated walks do not pile up things.
template <class Kind> void hang(Role& role, Team::Place& place, int subpos, const typename Kind::Thing& thing)
{
    if (const auto worn = place.worn.find(subpos); worn != place.worn.end())
        own<Kind>(role, worn->second) = thing;
    else
        place.worn[subpos] = add<Kind>(role, thing);
}

// Of a kind of things, one that this hero likes if there is one.
int itemFor(const OwnHero& hero, ITEM_TYPE type, int subpos, int quality, bool mayChoose)
{
    int first = 0;
    for (const auto& item : table<data_item_item>()) {
        if (ITEM_TYPE(item.type) != type || item.pos != subpos || item.quality != quality)
            continue;
        first = first ? first : item.id;
        if (mayChoose)
            for (const int id : table<data_card_card>()[hero.card].fate1)
                if (const auto& fate = table<data_jiban_jiban>()[id];
                    fate.type == 3 && std::ranges::count(fate.cond1, item.id))
                    return item.id;
    }
    return first;
}

}

Roads::Income Roads::incomeAt(int level, bool signingInAlone)
{
    Income sum;
    for (const Source& source : sources()) {
        if (level < source.from)
            continue;
        sum.silver += ladder(source.silver, level);
        sum.gold += ladder(source.gold, level);
        sum.pills += ladder(source.pills, level);
        sum.souls += ladder(source.souls, level);
        // Holds only while signing in stands first in the section and is open at this level;
        // otherwise another source would be counted in its place.
        if (signingInAlone)
            break;  // It comes first.
    }
    return sum;
}

void Roads::earn(Role& role, double share, bool signingInAlone)
{
    // Fractions are dropped and not carried over: half of 5 pills gives 2.
    const Income income = incomeAt(levelOf(role), signingInAlone);
    for (const auto& [id, num] : {std::pair<int, double>(Money::silver, income.silver),
             {Money::gold, income.gold}, {4012, income.pills}, {Money::heroSoul, income.souls}})
        if (const int amount = int(share * num); amount > 0)
            give(role, {.id = id, .num = amount});
}

// The order matters for the silver: books are paid first, orbs take their part of what is left,
// and the meridians get the remainder.
void Roads::walk(Role& role, bool campaignAlone)
{
    if (!campaignAlone && openPlaces(role, OPENCHECK_TYPE::DuoBao))
        read(role);
    if (openPlaces(role, OPENCHECK_TYPE::ZhenQi))
        breathe(role);
    if (openPlaces(role, OPENCHECK_TYPE::JingMai))
        open(role);
    if (!campaignAlone && openPlaces(role, OPENCHECK_TYPE::ChongWu))
        keepPets(role);
}

void Roads::read(Role& role)
{
    const int level = levelOf(role);
    const int exp = rules<BookRoad>().exp * level;
    m_bookExp += exp;
    spend(role, 12 * exp);
    auto& team = role.get<Team>();
    for (int k = 0; k < team.heroes(); k++) {
        Team::Place& place = team.at(k + 1);
        // At level 54 the first two heroes get 5 and those up to k = 7 get 4; at level 40 the
        // first three get 4 and the others 3.
        const int quality = level < 18            ? 2
            : level < 32 || k > (level - 32) / 3  ? 3
            : level >= 50 && k < (level - 48) / 3 ? 5
                                                  : 4;
        for (const int subpos : {5, 6}) {
            const int book = itemFor(
                own<Heroes>(role, place.hero), ITEM_TYPE::wuxue, subpos, quality, level >= 36 + 2 * k);
            // The whole sum is shared out from level 0 each time, so a change of book loses no
            // experience, but a new hero makes each share smaller.
            const Experience grown = BookRules::fed(book, {0, 0}, m_bookExp / 2 / team.heroes());
            hang<Books>(role, place, subpos, {.item = book, .level = grown.level, .exp = grown.exp});
        }
    }
}

void Roads::breathe(Role& role)
{
    const int level = levelOf(role), places = openPlaces(role, OPENCHECK_TYPE::ZhenQi);
    const double silver = 0.15 * double(role.get<Purse>().silver);
    spend(role, silver);
    m_orbExp += int64_t(silver / rules<OrbRoad>().silver);
    const int grade = level < 25 ? 2 : level < 40 ? 3 : 4;
    auto& team = role.get<Team>();
    constexpr std::array s_kinds{5, 4, 6, 7};  // Attack, life and both defences.
    for (int pos = 1; pos <= team.heroes(); pos++)
        for (int i = 0; i < std::min(places, int(s_kinds.size())); i++) {
            const int orb = 6000 + 100 * (grade - 1) + s_kinds[size_t(i)];
            // Always divided by six heroes, so a smaller team does not get better orbs.
            const Experience grown = OrbRules::fed(orb, {0, 0}, m_orbExp / places / 6);
            hang<Orbs>(role, team.at(pos), Team::FirstOrb + i,
                {.item = orb, .level = grown.level, .exp = grown.exp});
        }
}

// One kind alone is open at a time, and he stays with his first.
void Roads::open(Role& role)
{
    constexpr int s_kind = 1;
    auto& done = role.get<Meridians>();
    done.kind = s_kind;
    while (done.opened < MeridianRules::total(s_kind)) {
        // Asked anew for each point, since the last one changed the purse and the count.
        const channel::State now = meridians(role);
        const auto& point = MeridianRules::point(s_kind, now.order);
        const int stars = point.arr_star[size_t(now.level) - 1],
                  silver = point.arr_coin[size_t(now.level) - 1];
        if (now.stars < stars || now.silver < silver)
            break;
        spend(role, silver);
        done.spent += stars;
        done.opened++;
    }
}

void Roads::keepPets(Role& role)
{
    m_petExp += rules<PetRoad>().exp;
    // One pet at first and one more every fourth call: the fifth call gives 2, the 37th the full
    // 10. With 6 pets the first two have 5 stars, the others 4.
    const int pets = std::min(10, 1 + m_petDays++ / 4);
    auto& team = role.get<Team>();
    for (int k = 0; k < std::min(pets, team.heroes()); k++) {
        const int star = k < pets - 4 ? 5 : 4;
        for (const auto& kind : table<data_pet_pet>())
            if (!kind.isItem && kind.star == star) {
                // The sum is split among six pets at most, so further ones do not thin the shares.
                const Experience grown
                    = PetRules::fed(kind.id, {1, 0}, m_petExp / std::min(6, pets), levelOf(role));
                hang<Pets>(role, team.at(k + 1), Team::Pet,
                    {.kind = kind.id, .level = grown.level, .exp = grown.exp});
                break;
            }
    }
}
