// Who belongs to the player's guild, and who wants to.
#pragma once

#include "network/messages/union/guild.h"

// Describes the people around a guild and declares the requests that list, admit, promote and
// remove them. What members and applicants share sits in one base, and each derived record adds
// its own keys after it. Two requests ask for lists; the others change something and are answered
// by a bare GuildDone, so their touches() names the questions whose answers they bear on. A role
// id taken from a list is what the changing requests send back to say whom they mean.
struct GuildPerson {
    int64_t id = 0;  // Of his role.
    std::string account;
    std::string name;
    int level = 1;
    int resId = 1;  // The hero card that stands for him, and its class.
    int cls = 0;
    int rank = 0;  // So many on the server are weaker.
    int64_t power = 0;
    int64_t seen = 0;  // In seconds since 1970.

    void fields(auto& field)
    {
        field("roleId", id);
        field("roleAcc", account);
        field("roleName", name);
        field("roleLevel", level);
        field("resId", resId);
        field("rolecls", cls, 0);
        field("rank", rank, 0);
        field("attack", power, 0);
        field("hertLastTime", seen, 0);
    }
};

struct GuildMember : GuildPerson {
    GUILD_JOB_TYPE job = GUILD_JOB_TYPE::normal;
    int64_t given = 0;  // His contribution to the guild.
    int64_t contribution = 0;  // What he can still spend.
    int defended = 0;  // Attacks on him today.
    // Read this before the next two: 1, 1, 50 means 50 gold given today, while 0, 0, 0 would
    // otherwise look like a gift of silver.
    int hasGiven = 0;  // 1: he has donated today,
    int paidGold = 0;  // gold (1) or silver,
    int paid = 0;  // so much.
    std::optional<int64_t> lastGift;  // In milliseconds since 1970.
    // Yes is 0, so compare with the names; a test for nonzero would turn the meaning round.
    enum class Friend { Yes = 0, No = 1, Asked = 2 };
    Friend isFriend = Friend::No;

    void fields(auto& field)
    {
        // This function hides the one in the base, so the qualifier is needed: a plain
        // fields(field) would call itself without end.
        GuildPerson::fields(field);
        field("jopType", job);
        field("totalContribute", given, 0);
        field("lastContribute", contribution, 0);
        field("defenseNum", defended, 0);
        field("todayIsCon", hasGiven, 0);
        field("conType", paidGold, 0);
        field("costMoney", paid, 0);
        field("lastContributionTime", lastGift);
        field("isFriend", isFriend, Friend::No);
    }
};

struct GuildApplicant : GuildPerson {
    int64_t time = 0;  // Of his application, in milliseconds since 1970.

    void fields(auto& field)
    {
        GuildPerson::fields(field);
        field("createTime", time);
    }
};

struct GuildMembers {
    using Form = ReturnReply;
    // Beware of the units when subtracting: lastGift is in milliseconds too, but seen is in
    // seconds. With now = 1700000060000 and seen = 1700000000, now / 1000 - seen gives 60 seconds.
    int64_t now = 0;  // In milliseconds since 1970.
    std::vector<GuildMember> list;
    std::optional<GUILD_JOB_TYPE> job;

    void fields(auto& field)
    {
        field("nowTime", now);
        field("roleUnionList", list);
        field("jopType", job);
    }
};

struct GuildApplicants {
    using Form = ReturnReply;
    int64_t now = 0;
    std::vector<GuildApplicant> list;
    std::optional<GUILD_JOB_TYPE> job;

    void fields(auto& field)
    {
        field("nowTime", now);
        // Nobody waiting is an ordinary state, hence the empty list as default, which the list of
        // members does without.
        field("applyList", list, std::vector<GuildApplicant>());
        field("jopType", job);
    }
};

namespace Guild {

struct showAllMember {
    static constexpr auto route = "union/showAllMember";
    using Reply = GuildMembers;
    void fields(auto&) { }
};

struct showApplyList {
    static constexpr auto route = "union/showApplyList";
    using Reply = GuildApplicants;
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct handleApply {
    static constexpr auto route = "union/handleApply";
    using Reply = GuildDone;
    int unionId = 0;
    int64_t applicant = 0;
    int type = 0;  // 0 accepts, 1 rejects.

    void fields(auto& field)
    {
        field("unionId", unionId);
        field("applyRoleId", applicant);
        field("type", type);
    }
    // The list is named with the same unionId that this request carries. The braces fill members
    // by position, so a new member placed before unionId in showApplyList would receive the value
    // instead.
    auto touches() const { return std::tuple(main(), showApplyList{unionId}); }
};

struct refuseAll {
    static constexpr auto route = "union/refuseAll";
    using Reply = GuildDone;
    void fields(auto&) { }
    auto touches() const { return std::tuple(showApplyList()); }
};

struct kcikRole {
    static constexpr auto route = "union/kcikRole";
    using Reply = GuildDone;
    int64_t member = 0;
    void fields(auto& field) { field("appRoleId", member); }
    // A removal changes the list of members and also the head count that main's reply carries.
    auto touches() const { return std::tuple(main(), showAllMember()); }
};

struct setPosition {
    static constexpr auto route = "union/setposition";
    using Reply = GuildDone;
    int64_t member = 0;
    GUILD_JOB_TYPE job = GUILD_JOB_TYPE::normal;

    void fields(auto& field)
    {
        field("appRoleId", member);
        field("jopType", job);
    }
    auto touches() const { return std::tuple(showAllMember()); }
};

struct exitUnion {
    static constexpr auto route = "union/exitUnion";
    using Reply = GuildDone;
    int uid = 0;
    void fields(auto& field) { field("uid", uid); }
    auto touches() const { return std::tuple(main()); }
};

}
