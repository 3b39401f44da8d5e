/*
 * Builds the event list of the player's guild, newest first, by joining the entries GuildLog keeps
 * under the guild's id with the people they are about.
 */
#include "network/messages/union/buildings.h"
#include "server/Handler.h"
#include "server/game/People.h"
#include "server/game/union/Guild.h"

#include "data/data_union_dongtai_union_dongtai.h"

static GuildEvents list(Role& role, const Guild::showDynamicList&)
{
    GuildRecord& guild = guildOf(role);
    std::map<int64_t, Person> persons;
    for (Person& person : people(role))
        persons[person.id] = std::move(person);
    GuildEvents reply;
    reply.job = guild.find(role.id)->job;
    for (const auto& entry : role.world.get<GuildLog>().of[guild.id]) {
        // Somebody no longer among the people gets a default Person here, so his events are still
        // listed.
        const Person& person = persons[entry.role];
        GuildEvent event{.id = int(entry.news),
            .time = entry.time * 1000,
            .level = person.level,
            .resId = person.resId,
            .cls = person.cls,
            .account = person.accountFor(role)};
        // Some have no slot for a name.
        if (table<data_union_dongtai_union_dongtai>()[event.id].param_num > int(entry.words.size()))
            event.values.emplace_back(person.name);
        // The entry's own words follow the name, if that was added: with param_num 3 and two words
        // the name takes the first place, with param_num 2 it is left out.
        for (const std::string& word : entry.words)
            event.values.emplace_back(word);
        reply.events.push_back(std::move(event));
    }
    // What began by itself was noted when somebody looked.
    std::ranges::stable_sort(reply.events, {}, &GuildEvent::time);
    // After the stable sort this also puts the later logged of two events with equal times first.
    std::ranges::reverse(reply.events);
    return reply;
}

static const Handler listing(list);
