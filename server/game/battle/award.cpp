/*
 * Gives a player one box of a field, if it is ready, and answers with the boxes that are ready
 * afterwards.
 */
#include "data/data_field_field.h"
#include "network/messages/battle.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Things.h"
#include "server/game/battle/Campaign.h"

namespace {

BoxTaken take(Role& role, const getBattleReward& message)
{
    const auto* field = table<data_field_field>().find(message.id);
    if (!field)
        refuse(Error::BadMessage);
    const auto boxes = CampaignRules::boxes(*field);
    // Boxes are counted from 1, and the range is checked before the index below is taken.
    if (message.t < 1 || message.t > int(boxes.size())
        || boxState(role, *field, message.t) != FieldState::Ready)
        refuse(Error::BadMessage);
    const auto& things = boxes[size_t(message.t - 1)].things;
    // Checked before giving, so a refusal leaves the box ready.
    if (!fullBags(role, things).empty())
        refuse(Campaign::BagsFull);
    give(role, things);
    role.get<Campaign>().boxes[field->id].push_back(message.t);
    return {boxesReady(role)};
}

const Handler handler(take);

}
