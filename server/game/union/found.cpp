/*
 * Lets a player apply to a guild, take the application back, or found a guild of his own. Both
 * handlers first ask whether guilds are open to him, then check the limits from the configuration,
 * and only then hand over to the functions of Members.h. A founder passes through join() like any
 * other member, but as leader.
 */
#include "data/Texts.h"
#include "data/data_config_union_config_union.h"
#include "engine/Utf8.h"
#include "server/Handler.h"
#include "server/game/Names.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/fmt/Places.h"
#include "server/game/union/Members.h"
#include "server/game/union/Shown.h"

namespace {

const data_config_union_config_union& limits()
{
    return table<data_config_union_config_union>()[1];
}

void checkOpen(Role& role)
{
    needOpen(role, OPENCHECK_TYPE::Guild);
}

GuildDone applyOrTakeBack(Role& role, const Guild::apply& message)
{
    checkOpen(role);
    GuildRecord* guild = findGuild(role.world, message.id);
    if (!guild)
        refuse(GuildError::IsGone);
    if (message.type == 1) {
        // It fails when no application is left. Having a guild by now and having been turned down
        // get different messages.
        if (!takeBack(role, *guild))  // It has been answered meanwhile.
            role.get<Profile>().guild
                ? refuse(GuildError::HasGuild)
                : refuse(Error::Told, common::getLanguageString("@GuildDeclined", guild->name));
        return {};
    }
    constexpr int s_tooMany = 2900002;
    // With a limit of 3, the third application passes and the fourth is refused.
    if (applications(role) >= limits().apply_max_num)
        refuse(s_tooMany);
    apply(role, *guild);
    return {};
}

OwnGuild create(Role& role, const Guild::create& message)
{
    enum : int { TooDear = 2900004, TooLong = 2900039, BadWords = 2900041 };
    checkOpen(role);
    checkFree(role);
    if (int(Utf8::count(message.name)) > limits().guild_name_max_length)
        refuse(TooLong);
    if (const int fault = Names::faultOf(message.name))
        refuse(fault == Names::NotAllowed ? BadWords : fault);
    for (const auto& [id, guild] : guilds(role.world))
        if (guild.name == message.name)
            refuse(GuildError::NameTaken);
    // Paying comes after every check on the name and before the guild exists: who is refused for
    // his name keeps his gold, and who can't pay leaves no guild behind.
    pay(role, {.id = Money::gold, .num = limits().create_guild_need_gold}, TooDear);
    join(role, found(role.world, message.name), GUILD_JOB_TYPE::leader);
    OwnGuild guild = ownGuild(role);
    // Read after paying, so it is what he has left.
    guild.gold = held(role, Money::gold);
    return guild;
}

const Handler applying(applyOrTakeBack);
const Handler creating(create);

}
