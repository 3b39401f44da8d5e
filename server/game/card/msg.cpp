/*
 * Answers a request for one hero's details. Talents that have opened by now are learned first,
 * then the grown form of the hero is taken, so the talent levels and remaining points that are
 * told include what was just learned.
 */
#include "data/data_card_card.h"
#include "network/messages/card.h"
#include "rules/HeroRules.h"
#include "rules/TalentRules.h"
#include "server/game/Player.h"
#include "server/game/card/Training.h"
#include "server/game/owned/Team.h"

namespace {

HeroDetails msg(Role& role, const hero::info& message)
{
    OwnHero& owned = own<Heroes>(role, message.cid);
    Training::learnOpened(owned);
    const LineUp::Hero hero = grown(role, owned);
    const data_card_card& card = table<data_card_card>()[hero.card];
    const std::vector<HeroRecord> all = heroRecords(role);
    HeroDetails reply{{*std::ranges::find(all, message.cid, &HeroRecord::id)}, {}};
    reply.hero.lead.assign(card.lead.begin(), card.lead.end());
    for (size_t i = 0; i < card.talent.size(); i++) {
        reply.hero.shenIDAry.push_back(TalentRules::row(card.talent[i], hero.talents[i]));
        reply.hero.shenLvAry.push_back(hero.talents[i]);
    }
    reply.hero.shenPt = TalentRules::pointsLeft(hero);
    // For a lead hero levelLimit keeps its default; other heroes are told the player's own level
    // as their limit.
    if (!HeroRules::isLead(hero.card))
        reply.levelLimit = role.get<Profile>().level;
    return reply;
}

const Handler handler(msg);

}
