/*
 * Answers what a role may do in the campaign and records what he has won there. Everything is
 * worked out from the role's Campaign part and the stage and field tables, so stars and boxes are
 * counted anew whenever they are asked for. Here only won and restFromSweep change that part, and
 * won checks nothing, so openStage and triesLeft have to be asked before it.
 */
#include "server/game/battle/Campaign.h"

#include "data/Texts.h"
#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "engine/Clock.h"
#include "network/messages/battle.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"

namespace {

struct SweepRules {
    static constexpr auto section = "campaign";
    int wait = 0, gold = 0;
    void fields(auto& field)
    {
        field("sweep_wait", wait);
        field("sweep_gold", gold);
    }
};

// Looks up without adding, so asking about a stage leaves no entry behind.
int numberOf(const std::map<int, int>& numbers, int id)
{
    const auto found = numbers.find(id);
    return found == numbers.end() ? 0 : found->second;
}

}

const data_battle_battle& openStage(Role& role, int id, int grade)
{
    const auto& campaign = role.get<Campaign>();
    const auto* stage = table<data_battle_battle>().find(id);
    if (!stage || grade < 1 || grade > stage->star)
        refuse(Error::BadMessage);
    // Relies on ids growing in the order of play. An unwon stage has grade 0 and so offers only
    // grade 1; once 1 is won, 2 opens.
    if (id > campaign.furthest || grade > numberOf(campaign.grades, id) + 1)
        refuse(Error::NotOpen);
    if (const auto& field = table<data_field_field>()[stage->field]; field.level > role.get<Profile>().level)
        refuse(Error::Told, common::getLanguageString("@FieldOpensAt", field.name, field.level));
    return *stage;
}

int bestGrade(Role& role, const data_battle_battle& stage)
{
    return numberOf(role.get<Campaign>().grades, stage.id);
}

int triesLeft(Role& role, const data_battle_battle& stage)
{
    return std::max(0, stage.number - numberOf(role.get<Campaign>().today->won, stage.id));
}

void won(Role& role, const data_battle_battle& stage, int grade, int times)
{
    auto& campaign = role.get<Campaign>();
    campaign.today->won[stage.id] += times;
    int& best = campaign.grades[stage.id];
    best = std::max(best, grade);
    // Winning an older stage again opens nothing, and behind the last one, where next is 0,
    // furthest stays.
    if (const int next = CampaignRules::after(stage.id); stage.id == campaign.furthest && next)
        campaign.furthest = next;
}

int starsIn(Role& role, const data_field_field& field)
{
    int stars = 0;
    // A won grade counts as that many stars, so five stages at grade 2 make 10.
    for (const int stage : field.arr_battle)
        stars += numberOf(role.get<Campaign>().grades, stage);
    return stars;
}

// The box must exist, from 1 up to the field's number of boxes, as at() throws for others. Claimed
// boxes are looked up first, since their stars are still there.
int boxState(Role& role, const data_field_field& field, int box)
{
    const auto& claimed = role.get<Campaign>().boxes;
    const auto found = claimed.find(field.id);
    if (found != claimed.end() && std::ranges::count(found->second, box))
        return FieldState::Taken;
    return starsIn(role, field) >= CampaignRules::boxes(field).at(size_t(box - 1)).stars ? FieldState::Ready
                                                                                         : FieldState::Locked;
}

int boxesReady(Role& role)
{
    int ready = 0;
    const int furthest = CampaignRules::fieldOf(role.get<Campaign>().furthest);
    // Fields behind the furthest one are passed over by the loop's own condition.
    for (const auto& field : table<data_field_field>())
        for (int box = 1; field.id <= furthest && box <= int(CampaignRules::boxes(field).size()); box++)
            ready += boxState(role, field, box) == FieldState::Ready;
    return ready;
}

int sweepWait(Role& role)
{
    return int(role.get<Campaign>().nextSweep.left(rules<SweepRules>().wait));
}

int sweepPrice()
{
    return rules<SweepRules>().gold;
}

void restFromSweep(Role& role)
{
    // For VIPs nextSweep is left as it is, so no new rest begins.
    if (role.get<Profile>().vip == 0)
        role.get<Campaign>().nextSweep = Until::in(rules<SweepRules>().wait);
}

std::vector<FullBag> fullForSpoils(Role& role)
{
    return fullBags(role, {BAG_TYPE::zhuangbei, BAG_TYPE::daoju});
}
