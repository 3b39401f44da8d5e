/*
 * Carries a fight of several waves across separate calls. fightWave keeps the team and the fallen
 * in the role's Dungeons part, so a caller has to begin with wave 1 and then ask for each next
 * wave under the same name. The other functions turn a line-up or a sent text into slots and look
 * for a hero among them.
 */
#include "server/game/actbattle/Dungeons.h"

#include "rules/Enemies.h"
#include "rules/HeroRules.h"
#include "rules/Strength.h"
#include "server/Handler.h"
#include "server/game/Player.h"
#include "server/game/fight/Fight.h"
#include "server/game/owned/Team.h"

const data_huodongfuben_huodongfuben& activityOf(int id)
{
    const auto* found = table<data_huodongfuben_huodongfuben>().find(id);
    if (!found)
        refuse(Error::BadMessage);
    return *found;
}

Wave fightWave(Role& role, const std::string& what, const std::vector<int>& foes, int wave, int rounds,
    const std::vector<TeamSlot>& team)
{
    auto& under = role.get<Dungeons>().fight;
    // Wave 1 begins anew, even over a fight that is still under way. For later waves the team
    // handed in is ignored: the written one counts.
    if (wave == 1)
        under = {what, 1, written(team)};
    if (under.what != what || under.wave != wave)
        refuse(Dungeons::NotNow);

    auto own = fighters(teamOf(role, *readTeam(under.team)));
    const int64_t power = powerOf(own);
    std::erase_if(own, [&](const Fighter& hero) { return std::ranges::count(under.fallen, hero.place); });
    Dice dice(role.world.dice.seed());
    Wave fought{.record = fight(own, enemies(foes[size_t(wave) - 1]), rounds, dice), .power = power};
    // A lost wave is the last one too. Of three waves, winning the second leaves 3 as the next;
    // winning the third clears the fight, so that asking for it again is refused.
    fought.isLast = !fought.record.isWon() || wave == int(foes.size());
    if (fought.isLast) {
        under = {};
        return fought;
    }
    under.wave++;
    for (const Fighter& hero : own)
        if (hero.life <= 0)
            under.fallen.push_back(hero.place);
    return fought;
}

std::vector<TeamSlot> ownTeam(Role& role)
{
    std::vector<TeamSlot> team;
    const auto& lineUp = role.get<Team>();
    for (int pos = 0; pos < lineUp.heroes(); pos++)
        team.push_back({lineUp.places[size_t(pos)].hero, lineUp.places[size_t(pos)].board});
    return team;
}

std::vector<TeamSlot> sentTeam(std::string_view fmt)
{
    const auto team = readTeam(fmt);
    if (!team)
        refuse(Error::BadMessage);
    if (team->empty())
        refuse(Dungeons::NobodyFights);
    return *team;
}

bool hasCard(Role& role, const std::vector<TeamSlot>& team, int card)
{
    return std::ranges::any_of(
        team, [&](const TeamSlot& slot) { return own<Heroes>(role, slot.hero).card == card; });
}

bool hasLead(Role& role, const std::vector<TeamSlot>& team)
{
    return std::ranges::any_of(
        team, [&](const TeamSlot& slot) { return HeroRules::isLead(own<Heroes>(role, slot.hero).card); });
}
