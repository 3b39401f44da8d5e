/*
 * Handles what office holders do in a guild: reading and deciding applications, giving offices,
 * putting members out and rewriting the notice or the manifesto. Changes to the members go through
 * answer, appoint and putOut, while the two texts are set right here. Where an office is needed,
 * it is passed to guildOf before anything is changed. Officers also get the number of open
 * applications with each heart reply.
 */
#include "data/data_config_union_config_union.h"
#include "engine/Clock.h"
#include "engine/Utf8.h"
#include "network/messages/usr.h"
#include "server/Handler.h"
#include "server/game/Adds.h"
#include "server/game/Names.h"
#include "server/game/union/Members.h"
#include "server/game/union/Shown.h"

namespace {

using enum GUILD_JOB_TYPE;

GuildApplicants list(Role& role, const Guild::showApplyList&)
{
    GuildRecord& guild = guildOf(role, elder);
    GuildApplicants reply{.now = Clock::seconds() * 1000, .job = guild.find(role.id)->job};
    const auto all = people(role);
    for (const auto& application : guild.applications) {
        const auto person = std::ranges::find(all, application.role, &Person::id);
        // Such an application is left out of the reply but stays in the guild, so the number in
        // the heart reply can be higher than the length of this list.
        if (person == all.end())
            continue;
        reply.list.push_back({shownAs(role, *person, all), application.time * 1000});
    }
    return reply;
}

GuildDone handle(Role& role, const Guild::handleApply& message)
{
    answer(role, message.applicant, message.type == 0);
    return {};
}

GuildDone refuseEverybody(Role& role, const Guild::refuseAll&)
{
    // The loop ends only if answer takes the front application off the list. The guild and its
    // list are looked up afresh for each step, so no reference into the list has to outlive a
    // change.
    while (!guildOf(role, elder).applications.empty())
        answer(role, guildOf(role).applications.front().role, false);
    return {};
}

// Keeps setOffice and kick from being used on the player himself or on somebody outside his guild.
// Every member has to be known to the world, as the result of find is dereferenced.
Role& other(Role& role, int64_t id)
{
    if (id == role.id || !guildOf(role).find(id))
        refuse(GuildError::NotOnList);
    return *role.world.find(id);
}

GuildDone setOffice(Role& role, const Guild::setPosition& message)
{
    guildOf(role, leader);
    // Allows normal up to the office just below leader; the seat itself can't be given away here.
    if (message.job < normal || message.job >= leader)
        refuse(Error::BadMessage);
    appoint(other(role, message.member), message.job);
    return {};
}

GuildDone kick(Role& role, const Guild::kcikRole& message)
{
    GuildRecord& guild = guildOf(role, assistant);
    Role& member = other(role, message.member);
    const bool isLeader = guild.leader().role == role.id;
    if (!isLeader && guild.find(member.id)->job != normal)  // Officers go by the leader's word alone.
        refuse(GuildError::NoOffice);
    putOut(member);
    return {};
}

// Nothing is stored until length, readability and wording have all passed. The length is measured
// with Utf8::count and not in bytes, and the limit depends on which of the two texts is written.
// Only a new notice leaves a note in the guild's news.
GuildDone write(Role& role, const Guild::modify& message)
{
    enum : int { BadWords = 2900041, TooLong = 2900042 };
    const auto& limits = table<data_config_union_config_union>()[1];
    const bool isNotice = message.type == Guild::modify::Notice;
    GuildRecord& guild = guildOf(role, elder);
    if (int(Utf8::count(message.text))
        > (isNotice ? limits.guild_note_max_length : limits.guild_manifesto_max_length))
        refuse(TooLong);
    if (!Names::readable(message.text))
        refuse(Names::UnreadableWords);
    if (!Names::clean(message.text))
        refuse(BadWords);
    (isNotice ? guild.notice : guild.manifesto) = message.text;
    if (isNotice)
        note(role, GuildNews::NoticeChanged);
    return {};
}

const Handler listing(list);
const Handler handling(handle);
const Handler refusing(refuseEverybody);
const Handler appointing(setOffice);
const Handler kicking(kick);
const Handler writing(write);

const Adds<HeartReply> waiting([](Role& role, HeartReply& heart) {
    // For ordinary members and players without a guild applyNum stays as it was.
    if (GuildRecord* guild = findGuild(role); guild && guild->find(role.id)->job != normal)
        heart.times->applyNum = int(guild->applications.size());
});

}
