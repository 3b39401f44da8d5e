/*
 * Keeps what the player knows of his own guild in step with the server. The constructor hooks
 * handlers to types of replies, so an answer is taken up here whichever screen asked for it. The
 * handlers update the stored guild, membership and search for a leader, and signals then tell the
 * screens to read them again. Screens that need a guild pass through enterGuild(), which asks the
 * server when no membership is known. The remaining functions turn buildings and offices into
 * levels and texts.
 */
#include "game/Guild/GuildMgr.h"

#include "data/Texts.h"
#include "game/GameStateManager.h"
#include "game/Guild/GuildList.h"
#include "network/messages/union/members.h"
#include "rules/GuildRules.h"

GuildMgr::GuildMgr(Game& game)
    : m_game(game)
{
    game.server.onReply<GuildEntered>(*this, [this](const GuildEntered& entered) {
        // All three fields are set before either signal goes out, as the listeners read them at
        // once. Without a guild in the reply a blank one replaces the old, so nothing of a former
        // guild lingers.
        m_isMember = entered.isMember;
        m_guild = entered.guild.value_or(OwnGuild());
        m_wanted = entered.isLeaderWanted ? entered.wanted : std::nullopt;
        changed.emit();
        wantedChanged.emit();
    });
    game.server.onReply<OwnGuild>(*this, [this](const OwnGuild& founded) {
        m_isMember = true;
        m_guild = founded;
        m_wanted.reset();
        changed.emit();
    });
    game.server.onReply<Failure>(*this, [this](const Failure& failure) {
        constexpr int s_noGuild = 1700002;
        // Asks just while he still counts as a member, so someone without a guild doesn't set off
        // a question with the same failure. The handlers are empty because the answer is taken up
        // by the GuildEntered handler above.
        if (failure.code == s_noGuild && m_isMember)  // He was put out.
            m_game.server.poll(
                Guild::main(), *this, [](const auto&) {}, [](const Failure&) {});
    });
    hear();
    hearBuildings();
}

// What single actions change.
void GuildMgr::hear()
{
    RequestHelper& server = m_game.server;
    // Serves several replies that may carry the player's current job. If it is missing, the known
    // one stays.
    const auto takeJob = [this](const auto& reply) {
        change([&](OwnGuild& guild) { guild.job = reply.job.value_or(guild.job); });
    };
    server.onReply<GuildPage>(*this, takeJob);
    server.onReply<GuildMembers>(*this, [this](const GuildMembers& reply) {
        change([&](OwnGuild& guild) {
            guild.job = reply.job.value_or(guild.job);
            guild.members = int(reply.list.size());
        });
    });
    server.onReply<GuildApplicants>(*this, takeJob);
    server.onReply<GuildEvents>(*this, takeJob);
    // The reply holds no text, so the new one is taken from the request, whose type tells the
    // notice from the manifesto.
    server.onReply<Guild::modify>(*this, [this](const GuildDone& done, const Guild::modify& asked) {
        if (done.success == 0)
            change([&](OwnGuild& guild) {
                (asked.type == Guild::modify::Notice ? guild.notice : guild.manifesto) = asked.text;
            });
    });
    server.onReply<Guild::handleApply>(*this, [this](const GuildDone& done, const Guild::handleApply& asked) {
        // Type 0 is an acceptance; a refusal leaves the number of members as it is.
        if (done.success == 0 && asked.type == 0)
            change([](OwnGuild& guild) { guild.members++; });
    });
    server.onReply<Guild::kcikRole>(*this, [this](const GuildDone& done, const Guild::kcikRole&) {
        if (done.success == 0)
            change([](OwnGuild& guild) { guild.members--; });
    });
    server.onReply<Guild::demise>(*this, [this](const GuildDone& done, const Guild::demise&) {
        if (done.success == 0)
            change([](OwnGuild& guild) { guild.job = GUILD_JOB_TYPE::normal; });
    });
    server.onReply<LeaderWanted>(*this, [this](const LeaderWanted& wanted) {
        m_wanted = wanted;
        wantedChanged.emit();
    });
}

// Nothing for those that can't be raised.
static int OwnGuild::*levelOf(GUILD_BUILD_TYPE building)
{
    // Gives a pointer to the field instead of its value, so that level() can read through it and
    // raised() can write.
    switch (building) {
    case GUILD_BUILD_TYPE::dadian:
        return &OwnGuild::level;
    case GUILD_BUILD_TYPE::zuofang:
        return &OwnGuild::workshop;
    case GUILD_BUILD_TYPE::shop:
        return &OwnGuild::shop;
    case GUILD_BUILD_TYPE::qinglong:
        return &OwnGuild::dragonHall;
    case GUILD_BUILD_TYPE::fuben:
        return &OwnGuild::dungeon;
    default:
        return nullptr;
    }
}

int GuildMgr::level(GUILD_BUILD_TYPE building) const
{
    // A building without a field counts as level 0.
    const auto level = levelOf(building);
    return level ? m_guild.*level : 0;
}

void GuildMgr::raised(GUILD_BUILD_TYPE building, const BuildingRaised& reply)
{
    change([&](OwnGuild& guild) {
        guild.funds = reply.funds;
        // The reply may leave out the room for members, and then the old number holds.
        guild.room = reply.members.value_or(guild.room);
        if (const auto level = levelOf(building))
            guild.*level = reply.level;
    });
}

std::string GuildMgr::lacking(GUILD_BUILD_TYPE building) const
{
    // Gives an empty text when nothing is lacking: no need, a needed building that can't be raised
    // at all, or one already high enough. If level 5 is needed, 3 gives the text and 5 gives none.
    // The test for a need comes first because the others dereference it.
    const auto need = GuildRules::need(building, level(building));
    if (!need || GuildRules::highest(need->building) == 0 || level(need->building) >= need->level)
        return {};
    return common::getLanguageString("@GuildBuildingLvMax")
        + common::getLanguageString(buildingName(need->building)) + common::getLanguageString("@Level");
}

// Runs then at once for a known member, otherwise after the answer. It is copied into the callback
// because this call has returned by that time.
void enterGuild(StateChange& change, std::function<void()> then)
{
    if (change.game.get<GuildMgr>().isMember())
        return then();
    change.ask(Guild::main(), [&change, then](const GuildEntered& entered) {
        if (entered.isMember)
            then();
        else
            showGuilds(change, entered);
    });
}

std::string_view buildingName(GUILD_BUILD_TYPE building)
{
    constexpr std::array<std::string_view, 7> s_names{"@GuildCenter", "@GuildWorkshop", "@GuildShop",
        "@GuildCave", "@QingLongHall", "@BaiHuHall", "@GuildDungeon"};
    // The buildings count from 1, so 1 gives "@GuildCenter" and 7 "@GuildDungeon". Zero wraps
    // round to a huge index, and at() throws for it as for anything above 7.
    return s_names.at(size_t(building) - 1);
}

std::string_view officeName(GUILD_JOB_TYPE office)
{
    constexpr std::array<std::string_view, 4> s_names{
        "@GuildNormalMember", "@GuildSeniorMember", "@GuildViceChairman", "@GuildLeader"};
    // An office outside the four, such as 9, falls back to the name of the normal member instead
    // of reading past the array.
    return s_names[size_t(office) < s_names.size() ? size_t(office) : 0];
}
