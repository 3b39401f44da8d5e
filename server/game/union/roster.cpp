#include "engine/Clock.h"
#include "network/messages/union/members.h"
#include "server/Handler.h"
#include "server/game/Adds.h"
#include "server/game/Habits.h"
#include "server/game/Things.h"
#include "server/game/union/Members.h"

namespace {

GuildMembers list(Role& role, const Guild::showAllMember&)
{
    const GuildRecord& guild = guildOf(role);
    GuildMembers reply{.now = std::chrono::system_clock::to_time_t(Clock::now()) * 1000};
    const auto all = people(role);
    for (const auto& member : guild.members) {
        const auto person = std::ranges::find(all, member.role, &Person::id);
        if (person == all.end())
            continue;
        const auto& gift = member.gift;
        Role& other = *role.world.find(person->id);
        reply.list.push_back({.id = person->id,
            .account = person->accountFor(role),
            .name = person->name,
            .level = person->level,
            .resId = person->resId,
            .cls = person->cls,
            .job = member.job,
            .rank = int(all.end() - person) - 1,
            .given = member.given,
            .power = person->power,
            .defended = attackedToday(other),
            .seen = lastSeen(*person, member),
            .hasGiven = gift.isToday(),
            .paidGold = gift.gold,
            .paid = gift.amount,
            .lastGift = gift.time > 0 ? std::optional(gift.time * 1000) : std::nullopt});
        Adds<GuildMember>::to(reply.list.back(), role);  // Friends know who is one.
        if (person->id == role.id) {
            reply.list.back().contribution = held(role, Money::guildContribution);
            reply.job = member.job;
        }
    }
    return reply;
}

GuildDone exit(Role& role, const Guild::exitUnion& message)
{
    if (guildOf(role).id != message.uid)
        refuse(GuildError::NoGuild);
    leave(role);
    return {};
}

const Handler listing(list);
const Handler leaving(exit);

}
