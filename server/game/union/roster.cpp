/*
 * Lists the members of the player's guild and lets him leave it. Each row joins the guild's record
 * of a member with the person in the world, then other parts of the server may add to it through
 * Adds, and the player's own row is corrected last.
 */
#include "engine/Clock.h"
#include "server/Handler.h"
#include "server/game/Adds.h"
#include "server/game/Habits.h"
#include "server/game/Things.h"
#include "server/game/union/Members.h"
#include "server/game/union/Shown.h"

namespace {

GuildMembers list(Role& role, const Guild::showAllMember&)
{
    const GuildRecord& guild = guildOf(role);
    GuildMembers reply{.now = Clock::seconds() * 1000};
    const auto all = people(role);
    for (const auto& member : guild.members) {
        const auto person = std::ranges::find(all, member.role, &Person::id);
        if (person == all.end())
            continue;
        const auto& gift = member.gift;
        // The reference holds only until the next row is added, so a row has to be finished within
        // its own pass.
        GuildMember& shown = reply.list.emplace_back(GuildMember{shownAs(role, *person, all)});
        shown.job = member.job;
        shown.given = member.given;
        shown.defended = attackedToday(*role.world.find(person->id));
        shown.seen = lastSeen(*person, member);
        shown.hasGiven = gift.isToday();
        shown.paidGold = gift.gold;
        shown.paid = gift.amount;
        // Somebody who has never given keeps the default here instead of a time of 0.
        if (gift.time > 0)
            shown.lastGift = gift.time * 1000;
        Adds<GuildMember>::to(shown, role);  // Friends know who is one.
        // Has to come after lastSeen has been stored, or its value would replace this one. Only
        // this row tells a contribution, and the job in the reply comes from it.
        if (person->id == role.id) {
            shown.seen = Clock::seconds();  // He is looking, also right after a long sleep.
            shown.contribution = held(role, Money::guildContribution);
            reply.job = member.job;
        }
    }
    return reply;
}

GuildDone exit(Role& role, const Guild::exitUnion& message)
{
    // The client names the guild it means, so a late request about an earlier guild can't take him
    // out of his present one.
    if (guildOf(role).id != message.uid)
        refuse(GuildError::NoGuild);
    leave(role);
    return {};
}

const Handler listing(list);
const Handler leaving(exit);

}
