// Chat.
#pragma once

#include "network/Message.h"
#include "network/messages/PlayerNumbers.h"

namespace chat {

struct getList {
    static constexpr auto route = "chat/list";
    std::optional<std::string> account;  // A friend's, on his channel.
    std::string type;  // A CHAT_TYPE.
    std::string name;
    std::string lasttime;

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
    void fields(auto&) { }
};

}
