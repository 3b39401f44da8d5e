// Each activity dungeon has a team of its own. Until one is saved, the line-up fights.
#include "data/data_huodongfuben_huodongfuben.h"
#include "rules/Strength.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/owned/Team.h"

namespace {

using Activity = data_huodongfuben_huodongfuben;

// Teams are kept as the text that save wrote. A saved hero may have left the player since, so
// those he no longer owns are dropped; what remains can be shorter than what was saved, even
// empty.
std::vector<TeamSlot> savedTeam(Role& role, const Activity& activity)
{
    const auto& teams = role.get<Dungeons>().teams;
    const auto saved = teams.find(activity.id);
    if (saved == teams.end())
        return ownTeam(role);
    std::vector<TeamSlot> team = *readTeam(saved->second);
    std::erase_if(team, [&](const TeamSlot& slot) { return !owns<Heroes>(role, slot.hero); });
    return team;
}

ActivityDetailReply detail(Role& role, const challengeFuben::actDetail& message)
{
    std::vector<TeamSlot> team;
    // True bodies have no saved team, so their page begins with an empty one and every hero at
    // position 0.
    if (message.sysId != challengeFuben::trueBodySystem)
        team = savedTeam(role, activityOf(message.aid));
    ActivityDetailReply reply{
        .attrack = powerOf(fighters(teamOf(role, team))), .level = role.get<Profile>().level};
    for (const HeroRecord& hero : heroRecords(role)) {
        // Order is the place in the team's list, from 1: the third slot gives 3. Heroes outside
        // the team get 0 for both pos and order.
        const auto slot = std::ranges::find(team, hero.id, &TeamSlot::hero);
        reply.cards.push_back({.cardId = hero.id,
            .resId = hero.resId,
            .star = hero.star,
            .cls = hero.cls,
            .level = hero.level,
            .pos = slot == team.end() ? 0 : slot->pos,
            .order = slot == team.end() ? 0 : int(slot - team.begin()) + 1,
            .initLife = hero.base[0],
            .life = hero.base[0]});
    }
    return reply;
}

// The team is stored last, after the lead has been checked, so a refused one leaves the earlier
// team as it was.
TeamPower save(Role& role, const challengeFuben::save& message)
{
    const Activity& activity = activityOf(message.aid);
    const auto team = sentTeam(message.fmt);
    const int64_t power = powerOf(fighters(teamOf(role, team)));
    if (activity.lead_role && !hasLead(role, team))
        refuse(Dungeons::LeadStays);
    role.get<Dungeons>().teams[activity.id] = written(team);
    return {power};
}

const Handler details(detail);
const Handler saving(save);

}
