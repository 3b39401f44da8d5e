/*
 * Tells how far a role has come in a mission, from what he has reached or from what he has done.
 * progress() first calls reachedBy(), which sends a Reached round to the functions registered with
 * Adds; the one here answers from the profile, the campaign and the things he owns. If nobody
 * fills in an amount, the property is taken for a deed and looked up among the counts.
 */
#include "server/game/mission/Progress.h"

#include "data/data_field_field.h"
#include "data/data_missiondefine_missiondefine.h"
#include "rules/MissionRules.h"
#include "rules/TableTexts.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/battle/Campaign.h"
#include "server/game/owned/Owned.h"

#include <algorithm>

namespace {

// Counts the things that come up to the mark. The test is a plain function pointer, so a lambda
// passed here can't capture and gets the mark as its second argument.
template <class Kind> int64_t countOf(Role& role, bool (*reaches)(const typename Kind::Thing&, int), int mark)
{
    return std::ranges::count_if(
        role.get<Kind>().all, [=](const auto& thing) { return reaches(thing.second, mark); });
}

// 0 for a role that owns none of the kind.
template <class Kind> int64_t highest(Role& role)
{
    int64_t level = 0;
    for (const auto& [id, thing] : role.get<Kind>().all)
        level = std::max<int64_t>(level, thing.level);
    return level;
}

int64_t starsOf(Role& role)
{
    int64_t stars = 0;
    for (const auto& [stage, grade] : role.get<Campaign>().grades)
        stars += grade;
    return stars;
}

// A field is passed once its last stage has a grade. An id without a row counts as not passed.
bool isPassed(Role& role, int id)
{
    const auto* field = table<data_field_field>().find(id);
    return field && role.get<Campaign>().grades.contains(field->arr_battle.back());
}

const Adds<Reached> own([](Role& role, Reached& reached) {
    const int mark = reached.mark;
    switch (reached.what) {
    case Reached::Level:
        reached.amount = role.get<Profile>().level;
        return;
    case Reached::RechargeEver:
        // This property is answered here before the counts are chosen, so it is the lifetime sum
        // even in a mission of the day.
        reached.amount = role.get<Deeds>().ever[int(Deed::Recharge)];
        return;
    case Reached::Power:
        reached.amount = battlePoint(role);
        return;
    case Reached::Heroes:
        reached.amount = std::ssize(role.get<Album>().heroes);
        return;
    case Reached::HeroClass:
        reached.amount = countOf<Heroes>(
            role, [](const OwnHero& hero, int cls) { return hero.cls >= cls; }, mark);
        return;
    case Reached::HeroLevel:
        reached.amount = countOf<Heroes>(
            role, [](const OwnHero& hero, int level) { return hero.level >= level; }, mark);
        return;
    case Reached::EquipmentLevel:
        reached.amount = highest<Equipments>(role);
        return;
    case Reached::AllEquipmentLevel:
        reached.amount = countOf<Equipments>(
            role, [](const OwnEquipment& piece, int level) { return piece.level >= level; }, mark);
        return;
    case Reached::OrbLevel:
        reached.amount = highest<Orbs>(role);
        return;
    case Reached::FieldPassed:
        // Becomes 1 or 0, so the target of such a mission is measured against 1.
        reached.amount = isPassed(role, mark);
        return;
    case Reached::Stars:
        reached.amount = starsOf(role);
        return;
    case Reached::EliteStage:
        reached.amount = role.get<Dungeons>().climbed;
        return;
    // The amount stays empty, which leaves the answer to another feature. A property that is a
    // deed matches no case and stays empty too.
    case Reached::ArenaRank:
    case Reached::TowerFloor:
        return;
    }
});

}

std::optional<int64_t> reachedBy(Role& role, const data_missiondefine_missiondefine& mission)
{
    // The first of several numbers is the mark: 3 and 5 give mark 3. A single number, such as 20,
    // is no mark, and the mark stays 0.
    const std::vector<int> prams = numbersIn(mission.prams);
    Reached reached{.what = Reached::What(mission.property), .mark = prams.size() > 1 ? prams[0] : 0};
    Adds<Reached>::to(reached, role);
    return reached.amount;
}

int64_t progress(Role& role, const data_missiondefine_missiondefine& mission)
{
    // Asks whether there is an answer, not whether it is above 0: a reached amount of 0 must not
    // fall through to the deeds.
    if (const auto reached = reachedBy(role, mission))
        return *reached;
    auto& deeds = role.get<Deeds>();
    auto& counts = mission.category == MissionRules::Daily ? *deeds.today : deeds.ever;
    // Looks without adding, so asking about a deed never done leaves the counts as they were.
    const auto found = counts.find(mission.property);
    return found == counts.end() ? 0 : found->second;
}
