// Friends: finding them, talking, and the endurance that they send each other.
#pragma once

#include "network/Message.h"

namespace friend_ {

struct getFriendList {
    static constexpr auto route = "friend/getFriendList";
    void fields(auto&) { }
};

struct updateChatList {
    static constexpr auto route = "friend/updateChatList";
    void fields(auto&) { }
};

struct sendChatContent {
    static constexpr auto route = "friend/sendChatContent";
    std::string content;
    std::string account;

    void fields(auto& field)
    {
        field("content", content);
        field("account", account);
    }
};

struct updateChatContent {
    static constexpr auto route = "friend/updateChatContent";
    std::string account;
    void fields(auto& field) { field("account", account); }
};

struct removeFriend {
    static constexpr auto route = "friend/removeFriend";
    std::string account;
    void fields(auto& field) { field("account", account); }
};

struct recommendList {
    static constexpr auto route = "friend/recommendList";
    int num = 0;
    int flag = 0;

    void fields(auto& field)
    {
        field("num", num);
        field("flag", flag);
    }
};

struct searchFriend {
    static constexpr auto route = "friend/searchFriend";
    int type = 0;
    int searchNum = 0;
    int flag = 0;  // 0 begins a search, the last reply's goes on with it.
    std::string content;

    void fields(auto& field)
    {
        field("type", type);
        field("searchNum", searchNum);
        field("flag", flag);
        field("content", content);
    }
};

struct applyFriend {
    static constexpr auto route = "friend/applyFriend";
    std::string content;
    std::string account;

    void fields(auto& field)
    {
        field("content", content);
        field("account", account);
    }
};

struct acceptFriend {
    static constexpr auto route = "friend/acceptFriend";
    std::string account;
    void fields(auto& field) { field("account", account); }
};

struct rejectFriend {
    static constexpr auto route = "friend/rejectFriend";
    std::string account;
    void fields(auto& field) { field("account", account); }
};

struct acceptAll {
    static constexpr auto route = "friend/acceptAll";
    void fields(auto&) { }
};

struct rejectAll {
    static constexpr auto route = "friend/rejectAll";
    void fields(auto&) { }
};

struct sendNaili {
    static constexpr auto route = "friend/sendNaili";
    std::string account;
    void fields(auto& field) { field("account", account); }
};

struct getNaili {
    static constexpr auto route = "friend/getNaili";
    std::string account;
    void fields(auto& field) { field("account", account); }
};

struct getNailiAll {
    static constexpr auto route = "friend/getNailiAll";
    void fields(auto&) { }
};

struct pullBack {
    static constexpr auto route = "friend/black";
    int type = 1;  // 1 puts him on the black list.
    std::string facc;

    void fields(auto& field)
    {
        field("type", type);
        field("facc", facc);
    }
};

struct getRelation {
    static constexpr auto route = "friend/relation";
    std::string facc;
    void fields(auto& field) { field("facc", facc); }
};

struct pkWithFriend {
    static constexpr auto route = "friend/battle";
    std::string facc;
    void fields(auto& field) { field("facc", facc); }
};

}
