// What the map and the fields show.
#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "data/data_world_world.h"
#include "network/messages/battle.h"
#include "server/Handler.h"
#include "server/game/RedDots.h"
#include "server/game/battle/Campaign.h"

namespace {

bool hasBox(Role& role, const data_field_field& field)
{
    // Boxes are numbered from 1, as boxState expects them.
    for (int box = 1; box <= int(CampaignRules::boxes(field).size()); box++)
        if (boxState(role, field, box) == FieldState::Ready)
            return true;
    return false;
}

WorldReply showWorld(Role& role, const getLevelList& message)
{
    const int furthest = role.get<Campaign>().furthest;
    WorldReply reply{
        CampaignRules::worldOf(furthest), CampaignRules::fieldOf(furthest), furthest, {}, {}, {}};
    // Without an id the world of the furthest stage is shown.
    const auto* world = table<data_world_world>().find(message.id.value_or(reply.world));
    if (!world)
        refuse(Error::BadMessage);
    for (const int field : world->arr_field)
        reply.stars[field] = starsIn(role, table<data_field_field>()[field]);
    // Goes through the fields of all worlds, not just the shown one, so that a box waiting
    // elsewhere is marked too.
    for (const auto& field : table<data_field_field>())
        if (hasBox(role, field))
            reply.worldsWithBox[field.world] = reply.fieldsWithBox[field.id] = 1;
    return reply;
}

FieldReply showField(Role& role, const getSubLevelList& message)
{
    const auto* field = table<data_field_field>().find(message.id);
    if (!field)
        refuse(Error::BadMessage);
    auto& campaign = role.get<Campaign>();
    FieldReply reply;
    for (const int id : field->arr_battle) {
        // The entry is made before the check, so a stage not yet reached is still listed, with its
        // state left at the defaults.
        StageState& state = reply.stages[id];
        if (id > campaign.furthest)
            continue;
        const auto& stage = table<data_battle_battle>()[id];
        state.cnt = triesLeft(role, stage);
        // A sweep can't be longer than the tries left: with 3 left and a lianzhan of 10 it is 3.
        state.max = std::min(stage.lianzhan, state.cnt);
        // A stage that is reached but not won gets grade 0 here.
        state.star = campaign.grades[id];
    }
    reply.state
        = {.stars = starsIn(role, *field), .box = {}, .secWait = sweepWait(role), .cdClrCnt = sweepPrice()};
    // Pushed in order, so box number 1 stands at index 0.
    for (int box = 1; box <= int(CampaignRules::boxes(*field).size()); box++)
        reply.state.box.push_back(boxState(role, *field, box));
    reply.fullBags = fullForSpoils(role);
    return reply;
}

const Handler worlds(showWorld);
const Handler fields(showField);
const RedDot dot([](Role& role, RedDots& dots) { dots.starBoxes = boxesReady(role); });

}
