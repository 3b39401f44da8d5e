// Guilds.
#pragma once

#include "network/Message.h"

namespace Guild {

struct main {
    static constexpr auto route = "union/enterUnion";
    int num = 0;  // Guilds a page.
    void fields(auto& field) { field("num", num); }
};

struct search {
    static constexpr auto route = "union/searcheUnion";
    std::string unionName;
    int startIndex = 0;
    int total = 0;

    void fields(auto& field)
    {
        field("unionName", unionName);
        field("start", startIndex);
        field("total", total);
    }
};

struct apply {
    static constexpr auto route = "union/applyUnion";
    int id = 0;
    int type = 0;  // 0 applies, 1 takes it back.

    void fields(auto& field)
    {
        field("uid", id);
        field("type", type);
    }
};

struct create {
    static constexpr auto route = "union/createUnion";
    int type = 0;
    std::string name;

    void fields(auto& field)
    {
        field("type", type);
        field("name", name);
    }
};

struct rank {
    static constexpr auto route = "union/showUnionRank";
    void fields(auto&) { }
};

struct modify {
    static constexpr auto route = "union/updateUnionIndes";
    std::string text;
    int type = 0;

    void fields(auto& field)
    {
        field("msg", text);
        field("type", type);
    }
};

struct demise {
    static constexpr auto route = "union/abdication";
    void fields(auto&) { }
};

struct zijian {
    static constexpr auto route = "union/coverLeader";
    std::string leaderId;
    void fields(auto& field) { field("leaderId", leaderId); }
};

struct updateUnionLeader {
    static constexpr auto route = "union/updateUnionLeader";
    void fields(auto&) { }
};

struct showAllMember {
    static constexpr auto route = "union/showAllMember";
    void fields(auto&) { }
};

struct showApplyList {
    static constexpr auto route = "union/showApplyList";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct handleApply {
    static constexpr auto route = "union/handleApply";
    int unionId = 0;
    std::string applyRoleId;
    int type = 0;  // 0 accepts, 1 rejects.

    void fields(auto& field)
    {
        field("unionId", unionId);
        field("applyRoleId", applyRoleId);
        field("type", type);
    }
};

struct refuseAll {
    static constexpr auto route = "union/refuseAll";
    void fields(auto&) { }
};

struct kcikRole {
    static constexpr auto route = "union/kcikRole";
    std::string appRoleId;
    void fields(auto& field) { field("appRoleId", appRoleId); }
};

struct setPosition {
    static constexpr auto route = "union/setposition";
    std::string appRoleId;
    int jopType = 0;  // A GUILD_JOB_TYPE.

    void fields(auto& field)
    {
        field("appRoleId", appRoleId);
        field("jopType", jopType);
    }
};

struct exitUnion {
    static constexpr auto route = "union/exitUnion";
    int uid = 0;
    void fields(auto& field) { field("uid", uid); }
};

struct bossHistory {
    static constexpr auto route = "union/bossHistory";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossCreate {
    static constexpr auto route = "union/bossCreate";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossState {
    static constexpr auto route = "union/bossState";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossTop {
    static constexpr auto route = "union/bossTop";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossPay {
    static constexpr auto route = "union/bossPay";
    int unionId = 0;
    int use = 0;  // 1 and 2 inspire, for silver and gold; 3 revives.

    void fields(auto& field)
    {
        field("unionId", unionId);
        field("use", use);
    }
};

struct bossPve {
    static constexpr auto route = "union/bossPve";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct bossResult {
    static constexpr auto route = "union/bossResult";
    int unionId = 0;
    void fields(auto& field) { field("unionId", unionId); }
};

struct enterUnionCopy {
    static constexpr auto route = "union/enterUnionCopy";
    int type = 0;
    void fields(auto& field) { field("type", type); }
};

struct enterSingleCopy {
    static constexpr auto route = "union/enterSingleCopy";
    std::optional<int> type;
    int id = 0;

    void fields(auto& field)
    {
        field("type", type);
        field("id", id);
    }
};

struct showHurtList {
    static constexpr auto route = "union/showHurtList";
    void fields(auto&) { }
};

struct getFubenReward {
    static constexpr auto route = "union/receiveRewards";
    int id = 0;
    void fields(auto& field) { field("id", id); }
};

struct chooseCard {
    static constexpr auto route = "union/chooseCard";
    int sysId = 0;
    void fields(auto& field) { field("sysid", sysId); }
};

struct unionFBfight {
    static constexpr auto route = "union/unionFBfight";
    int id = 0;
    int sysid = 0;
    std::string fmt;

    void fields(auto& field)
    {
        field("id", id);
        field("sysid", sysid);
        field("fmt", fmt);
    }
};

}
