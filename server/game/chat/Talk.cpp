/*
 * Stores conversations: those of the world and the guilds with the world, those of friends with
 * both of them. The functions that say something build a line from the speaker's profile and
 * append it through add(), which keeps times rising and drops what is too old. The readers only
 * look and give an empty talk where nothing was said.
 */
#include "server/game/chat/Talk.h"

#include "engine/Clock.h"
#include "server/game/Latest.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/friend/Friends.h"

#include <algorithm>

namespace {

constexpr size_t s_kept = 30;  // As many as a client keeps.

struct Public {
    static constexpr auto part = "talk";
    Talk world;
    std::map<int, Talk> guilds;
    void fields(auto& field)
    {
        field("world", world);
        field("guilds", guilds);
    }
};

struct Private {
    static constexpr auto part = "friendTalk";
    std::map<int64_t, Talk> with;
    void fields(auto& field) { field("with", with); }
};

// Name and guild are written into the line as they are now; later changes don't touch what was
// said before.
Said line(Role& speaker, const std::string& text)
{
    const auto& profile = speaker.get<Profile>();
    const auto now = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now().time_since_epoch());
    return {now.count(), speaker.id, speaker.name(), profile.resId, guildName(speaker.world, profile.guild),
        text};
}

const Talk& in(const auto& talks, auto whose)
{
    // Shared by all who ask for a talk that doesn't exist, so looking for one creates no entry.
    static const Talk silence;
    const auto found = talks.find(whose);
    return found == talks.end() ? silence : found->second;
}

// Clients ask for what is later than the last line that they have.
void add(Talk& talk, Said said)
{
    // After a line at 1000, one said in the same millisecond, or after the clock was set back,
    // gets 1001.
    if (!talk.empty())
        said.t = std::max(said.t, talk.back().t + 1);
    addLatest(talk, std::move(said), s_kept);
}

}

const Talk& worldTalk(World& world)
{
    return world.get<Public>().world;
}

const Talk& guildTalk(World& world, int guild)
{
    return in(world.get<Public>().guilds, guild);
}

const Talk& talkWith(Role& role, int64_t other)
{
    return in(role.get<Private>().with, other);
}

void sayToAll(Role& speaker, const std::string& text)
{
    add(speaker.world.get<Public>().world, line(speaker, text));
}

void sayToGuild(Role& speaker, const std::string& text)
{
    add(speaker.world.get<Public>().guilds[speaker.get<Profile>().guild], line(speaker, text));
}

void sayTo(Role& other, Role& speaker, const std::string& text)
{
    Talk& own = speaker.get<Private>().with[other.id];
    add(own, line(speaker, text));
    // The listener's side is replaced as a whole, so both have the same lines with the same times.
    other.get<Private>().with[speaker.id] = own;
    auto& unread = other.get<Friends>().unread;
    // One who was blocked still has his line stored; it just isn't marked as unread. Each speaker
    // is marked once, however much he says.
    if (!isBlocked(speaker.id, other) && std::ranges::count(unread, speaker.id) == 0)
        unread.push_back(speaker.id);
}
