// Chat.
#pragma once

#include "network/Message.h"
#include "network/messages/PlayerNumbers.h"

namespace chat {

// The channels, as messages name them.
inline constexpr std::string_view world = "1", guild = "3", friend_ = "5";

struct Line {
    std::string name;
    int sex = 1;  // 2: a woman.
    std::string msg;
    std::string guild;
    std::string account;
    int64_t t = 0;  // Each line of a channel has another, and later ones a greater.
    std::optional<int> serverID;  // Where it was said, in what the client keeps.

    void fields(auto& field)
    {
        field("name", name, "");
        field("sex", sex, 1);
        field("msg", msg);
        field("sendRoleFaction", guild, "");
        field("account", account, "");
        field("t", t);
        field("serverID", serverID);
    }
};

struct Lines {
    using Form = NumberedReply;
    Message::Readable<Line> lines;  // The oldest first.
    void fields(auto& field) { field("1", lines); }
};

struct getList {
    static constexpr auto route = "chat/list";
    using Reply = Lines;
    std::optional<std::string> account;  // A friend's, on his channel.
    std::string type;  // A CHAT_TYPE.
    std::string name;
    std::string lasttime;  // Only what was said later is told.

    void fields(auto& field)
    {
        field("para", account);
        field("type", type);
        field("name", name);
        field("lasttime", lasttime);
    }
};

struct sendMsg {
    static constexpr auto route = "chat/send";
    using Reply = Done<FlatReply>;
    std::string recname;
    std::string type;
    std::string msg;
    std::string para1;
    std::string para2;
    std::string para3;

    void fields(auto& field)
    {
        field("recname", recname);
        field("type", type);
        field("msg", msg);
        field("para1", para1);
        field("para2", para2);
        field("para3", para3);
    }
};

// What home asks for every minute: besides the chat, what runs now.
struct Unread {
    using Form = ReturnReply;
    int worldUnreadNum = 0;
    int redPacketState = 0;  // 1: the event runs.
    QuickAccessStates events;

    void fields(auto& field)
    {
        field("worldUnreadNum", worldUnreadNum, 0);
        field("redPacketState", redPacketState, 0);
        events.fields(field);
    }
};

struct getUnRead {
    static constexpr auto route = "chat/unread";
    using Reply = Unread;
    std::string type;
    std::string name;

    void fields(auto& field)
    {
        field("type", type);
        field("name", name);
    }
};

struct getGuildId {
    static constexpr auto route = "chat/facId";
    struct Reply {
        using Form = FlatReply;
        int64_t guild = 0;  // 0: the player has none.
        void fields(auto& field) { field("rtnObj", guild); }
    };
    void fields(auto&) { }
};

}
