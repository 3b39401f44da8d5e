// Logging in at the login server, and its lists of game servers.
#pragma once

#include "network/Message.h"

namespace login {

enum class Status { New = 1, Hot = 2, Recommended = 3, Closed = 4 };

struct GameServer {
    int idx = 0;
    std::string name;
    int zoneId = 1;
    Status status = Status::New;
    std::string msg;  // What a closed server tells.
    std::string ip;
    int port = 0;
    int debug = 1;  // Phones show only servers with 1; one that doesn't say has 0.
    int index = 0;  // Its place in the client's list, counted from 1. Not written.

    void fields(auto& field)
    {
        field("idx", idx);
        field("name", name);
        field("zoneId", zoneId, 1);
        field("status", status);
        field("msg", msg, "");
        field("ip", ip);
        field("port", port);
        field("debug", debug, 0);
    }
};

struct LastLogin {
    int idx = 0;
    std::string roleName;
    Status status = Status::New;
    std::string msg;
    int debug = 0;

    void fields(auto& field)
    {
        field("idx", idx);
        field("roleName", roleName, "");
        field("status", status);
        field("msg", msg, "");
        field("debug", debug, 0);
    }
};

struct Lists {
    using Form = ReturnReply;
    Message::Readable<GameServer> servers;
    Message::Readable<LastLogin> serverList;  // Where the player has a role, the latest first.

    void fields(auto& field)
    {
        field("servers", servers);
        field("serverList", serverList, Message::Readable<LastLogin>());
    }
};

struct User {
    std::string lac;
    std::string acc;
    std::map<std::string, std::string> extend;

    void fields(auto& field)
    {
        field("lac", lac);
        field("acc", acc);
        field("extend", extend, std::map<std::string, std::string>());
    }
};

struct LoggedIn : Lists {
    User user;

    void fields(auto& field)
    {
        field("user", user);
        Lists::fields(field);
    }
};

// On devices, with the token that the store gave out.
struct loginQuelo {
    static constexpr auto route = "login/loginQuelo";
    using Reply = LoggedIn;
    std::string platformID;
    std::string chn_flag;
    Json deviceinfo;
    std::string channelId;
    std::string token;
    std::string version;
    std::string packetTag;

    void fields(auto& field)
    {
        field("platformID", platformID, "");
        field("chn_flag", chn_flag, "");
        field("deviceinfo", deviceinfo, Json());
        field("channelId", channelId, "");
        field("token", token);
        field("version", version, "");
        field("packetTag", packetTag, "");
    }
};

// On the desktop, with a secret of this installation, which the account is bound to from its first login on.
struct login {
    static constexpr auto route = "login/login";
    using Reply = LoggedIn;
    std::string platformID;
    std::string chn_flag;
    Json deviceinfo;
    std::string SessionId;
    std::string acc;
    std::string uac;
    std::string loginName;
    std::string packetTag;

    void fields(auto& field)
    {
        field("platformID", platformID, "");
        field("chn_flag", chn_flag, "");
        field("deviceinfo", deviceinfo, Json());
        field("SessionId", SessionId);
        field("acc", acc);
        field("uac", uac, "");
        field("loginName", loginName, "");
        field("packetTag", packetTag, "");
    }
};

struct list {
    static constexpr auto route = "login/list";
    using Reply = Lists;
    std::string platformID;
    std::string chn_flag;
    std::string SessionId;
    std::string acc;
    std::string packetTag;

    void fields(auto& field)
    {
        field("platformID", platformID, "");
        field("chn_flag", chn_flag, "");
        field("SessionId", SessionId);
        field("acc", acc);
        field("packetTag", packetTag, "");
    }
};

}
