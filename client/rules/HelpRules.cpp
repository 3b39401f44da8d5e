/*
 * Looks for what would strengthen a line-up next. Each kind of help is a function of the same
 * shape that answers with a place or with Nothing; all() asks them in the order of s_order and
 * keeps what they find, and next() takes the first. Souls and classes rest on whoWaitsForSouls and
 * mayAdvance, which callers can also ask by themselves.
 */
#include "rules/HelpRules.h"

#include "rules/EquipmentRules.h"
#include "rules/HeroRules.h"

#include <limits>

namespace HelpRules {

namespace {

// A place where hero() finds nobody gives Nothing, which all() passes over.
NextHelp heroAt(const Formation& lineUp, int pos, Helps what)
{
    const LineupHeroEntry* hero = lineUp.hero(pos);
    return hero ? NextHelp{what, pos, hero->objId} : NextHelp();
}

NextHelp freePlace(const Formation& lineUp, const Means&)
{
    return lineUp.mayGrow() ? NextHelp{Helps::FreePlace, int(lineUp.heroes.size()) + 1} : NextHelp();
}

NextHelp souls(const Formation& lineUp, const Means& means)
{
    return heroAt(lineUp, whoWaitsForSouls(lineUp, means), Helps::Souls);
}

NextHelp equipment(const Formation& lineUp, const Means&)
{
    for (int pos = 1; pos <= int(lineUp.heroes.size()); pos++)
        if (lineUp.countBetter(pos))
            return heroAt(lineUp, pos, Helps::Equipment);
    return {};
}

NextHelp nextClass(const Formation& lineUp, const Means& means)
{
    for (int pos = 1; pos <= int(lineUp.heroes.size()); pos++)
        if (mayAdvance(*lineUp.hero(pos), means))
            return heroAt(lineUp, pos, Helps::NextClass);
    return {};
}

// A few levels change no fight. It has to pay for five of each piece that may rise so far, and is then spent
// until it doesn't pay for one of each. Whose next level costs least is next, so they rise in turn.
NextHelp silver(const Formation& lineUp, const Means& means)
{
    if (!means.isStuck || !means.mayStrengthen)
        return {};
    constexpr int s_few = 5;
    const int levels = means.isSpending ? 1 : s_few, limit = EquipmentRules::levelLimit(means.level);
    int64_t price = 0, least = std::numeric_limits<int64_t>::max();
    NextHelp next;
    // With a limit of 40 a piece of level 35 takes part and one of level 36 doesn't, even while he
    // is spending. Of equally cheap steps the first one found stays.
    for (int pos = 1; pos <= int(lineUp.items.size()); pos++)
        for (const WornItem& piece : lineUp.items[size_t(pos) - 1])
            if (piece.type == int(ITEM_TYPE::zhuangbei) && piece.level + s_few <= limit) {
                for (int level = piece.level; level < piece.level + levels; level++)
                    price += EquipmentRules::stepSilver(piece.resId, level);
                const int64_t step = EquipmentRules::stepSilver(piece.resId, piece.level);
                if (step < least) {
                    next = {Helps::Silver, pos, piece.objId};
                    least = step;
                }
            }
    // The price covers all pieces that take part, though just one of them is named. If there are
    // none, it is 0 and next is still Nothing.
    return price <= means.silver ? next : NextHelp();
}

constexpr std::array s_order{freePlace, souls, equipment, nextClass, silver};

}

std::vector<NextHelp> all(const Formation& lineUp, const Means& means)
{
    std::vector<NextHelp> all;
    for (const auto help : s_order)
        if (const NextHelp found = help(lineUp, means); found.what != Helps::Nothing)
            all.push_back(found);
    return all;
}

NextHelp next(const Formation& lineUp, const Means& means)
{
    // Without the qualifier the new variable would hide the function.
    const std::vector<NextHelp> all = HelpRules::all(lineUp, means);
    return !all.empty() ? all.front() : NextHelp{means.isComplete ? Helps::Nothing : Helps::Unknown};
}

NextHelp dress(const Formation& lineUp)
{
    // Empty Means will do here, since neither of the two functions reads them.
    const NextHelp newcomer = freePlace(lineUp, {});
    return newcomer.what == Helps::FreePlace ? newcomer : equipment(lineUp, {});
}

int levelsBySouls(const Means& means)
{
    return means.isStuck ? 1 : HeroRules::soulLevels;
}

bool mayRise(int card, int star, int level, const Means& means)
{
    return HeroRules::isRaisedInLineUp(card)
        && HeroRules::mayRise(star, level, levelsBySouls(means), means.level, means.souls, means.silver);
}

int whoWaitsForSouls(const Formation& lineUp, const Means& means)
{
    int furthest = 0;
    for (int pos = 1; pos <= int(lineUp.heroes.size()); pos++) {
        const LineupHeroEntry& hero = *lineUp.hero(pos);
        // Of heroes at the same level the one who stands first stays, as a later one must be lower
        // to replace him. While nobody has been found, furthest is 0 and no place, so it is tested
        // before a level is read there.
        if (mayRise(hero.resId, hero.star, hero.level, means)
            && (!furthest || hero.level < lineUp.hero(furthest)->level))
            furthest = pos;
    }
    return furthest;
}

bool mayAdvance(const LineupHeroEntry& hero, const Means& means)
{
    // held is asked last, and just when the class takes things. An empty std::function throws when
    // it is called, so whoever passes Means for such a class has to set it.
    const auto needs = HeroRules::nextClass(hero.resId, hero.cls);
    return needs && means.isStuck && means.mayAdvance && hero.level >= needs->level
        && means.silver >= needs->silver
        && std::ranges::all_of(
            needs->things, [&means](const RewardTriple& thing) { return means.held(thing) >= thing.num; });
}

}
