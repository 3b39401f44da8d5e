// Friends: finding them, talking, and the endurance that they send each other.
#pragma once

#include "network/messages/VersusReply.h"

#include <tuple>

namespace friend_ {

// Somebody of one of the player's lists. Each list tells what it shows.
struct Entry {
    std::string account;
    std::string name;
    int level = 0;
    int64_t battlepoint = 0;
    int64_t charm = 0;
    int resId = 0;  // The hero who stands for him.
    int cls = 0;

    int isOnline = 0;
    int offlineDays = 0;
    int isChat = 0;  // 1: he has said something that the player hasn't read.
    int isSendNaili = 0;  // Not 0: the player has sent him endurance today.
    int surplusCnt = 0;  // Duels that are left today.
    int isApply = 0;  // 1: he has been asked already.
    int isAdd = 0;  // 1: a friend.
    int time = 0;  // Of a gift: days since it was sent.
    // The same 1 is the fallback in fields(), so a gift that comes without a number counts as one.
    int nailiNum = 1;
    std::string content;  // Of a request.

    // One type serves all the lists, and a list sends only what it shows, so everything but
    // account has a fallback. A value that was left out can't be told from one sent as 0: a level
    // of 0 may simply mean that this list doesn't tell levels.
    void fields(auto& field)
    {
        field("account", account);
        field("name", name, "");
        field("level", level, 0);
        field("battlepoint", battlepoint, 0);
        field("charm", charm, 0);
        field("resId", resId, 0);
        field("cls", cls, 0);
        field("isOnline", isOnline, 0);
        field("offlineDays", offlineDays, 0);
        field("isChat", isChat, 0);
        field("isSendNaili", isSendNaili, 0);
        field("surplusCnt", surplusCnt, 0);
        field("isApply", isApply, 0);
        field("isAdd", isAdd, 0);
        field("time", time, 0);
        field("nailiNum", nailiNum, 1);
        field("content", content, "");
    }
};
using Entries = Message::Readable<Entry>;

// Five lists of the same entries. Requests such as removeFriend and sendNaili name getFriendList
// in touches(), because what they do shows in here.
struct Lists {
    using Form = ReturnReply;
    Entries friends, strangers, gifts, requests, black;
    int claimsLeft = 0;  // Gifts that may still be taken today.

    // A list that is left out reads as an empty one. The keys are the server's and differ from the
    // members: strangers come as recommendList, claimsLeft as restNailiNum. A member can be
    // renamed freely, a key can't.
    void fields(auto& field)
    {
        field("friendList", friends, Entries());
        field("recommendList", strangers, Entries());
        field("nailiList", gifts, Entries());
        field("requestList", requests, Entries());
        field("blackList", black, Entries());
        field("restNailiNum", claimsLeft, 0);
    }
};

// It has no parameters, so a getFriendList() made on the spot in another request's touches()
// stands for every use of it. It has to be declared above the requests that do so.
struct getFriendList {
    static constexpr auto route = "friend/getFriendList";
    using Reply = Lists;
    void fields(auto&) { }
};

// A small question beside getFriendList: it brings only what changes by itself, and has no
// touches(). The account is what links a News to its Entry.
struct updateChatList {
    static constexpr auto route = "friend/updateChatList";
    struct Reply {
        using Form = FlatReply;
        struct News {  // Of a friend: what changes by itself.
            std::string account;
            int isChat = 0, isOnline = 0, offlineDays = 0;
            // A flag that is left out reads as 0 and not as unchanged: a friend sent without
            // isOnline is offline now.
            void fields(auto& field)
            {
                field("account", account);
                field("isChat", isChat, 0);
                field("isOnline", isOnline, 0);
                field("offlineDays", offlineDays, 0);
            }
        };
        Message::Readable<News> friends;
        // Optional, so that a count that was left out differs from a count of 0. The first says
        // nothing about waiting gifts, the second says that there are none.
        std::optional<int> gifts, requests;  // How many wait.
        void fields(auto& field)
        {
            field("rtnObj", friends);
            field("nailiNum", gifts);
            field("requestNum", requests);
        }
    };
    void fields(auto&) { }
};

// Without touches(), so a line of talk doesn't mark the friend lists as changed, as removeFriend
// does.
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

// Only the account goes along; nothing tells the server which lines the client already has.
struct updateChatContent {
    static constexpr auto route = "friend/updateChatContent";
    std::string account;
    void fields(auto& field) { field("account", account); }
};

struct removeFriend {
    static constexpr auto route = "friend/removeFriend";
    using Reply = Done<ReturnReply>;
    // Somebody is named by account and not by his place in a list, so the request stays right when
    // the list has changed since it was read.
    std::string account;
    void fields(auto& field) { field("account", account); }
    auto touches() const { return std::tuple(getFriendList()); }
};

struct recommendList {
    static constexpr auto route = "friend/recommendList";
    struct Reply {
        using Form = FlatReply;
        Entries strangers;
        // The same entries as the strangers of Lists, but under rtnObj and without a fallback, for
        // here the list is the whole answer.
        void fields(auto& field) { field("rtnObj", strangers); }
    };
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
    struct Reply {
        using Form = ReturnReply;
        Entries found;
        int flag = 0;
        void fields(auto& field)
        {
            field("searchList", found, Entries());
            // Left out, it reads as 0, which is also what begins a search. Handing that on would
            // start from the front again instead of going on, so a 0 here must not be taken for a
            // place to continue from.
            field("flag", flag, 0);
        }
    };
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
    struct Reply {
        using Form = ReturnReply;
        // An answer without a result counts as not done. Test for 1; that a reply has come is not
        // enough.
        int result = 0;  // 1: it is done.
        void fields(auto& field) { field("result", result, 0); }
    };
    std::string content;
    std::string account;

    void fields(auto& field)
    {
        field("content", content);
        field("account", account);
    }
    // The reply holds only the result, while isApply in the stranger's entry changes too, so the
    // lists have to be read anew.
    auto touches() const { return std::tuple(getFriendList()); }
};

struct acceptFriend {
    static constexpr auto route = "friend/acceptFriend";
    // Both values are those of the same names in Entry. With them, an entry taken from the
    // requests can be completed as that of a friend.
    struct Reply {
        using Form = ReturnReply;
        int isSendNaili = 0;
        int surplusCnt = 0;
        void fields(auto& field)
        {
            field("isSendNaili", isSendNaili, 0);
            field("surplusCnt", surplusCnt, 0);
        }
    };
    std::string account;
    void fields(auto& field) { field("account", account); }
    auto touches() const { return std::tuple(getFriendList()); }
};

struct rejectFriend {
    static constexpr auto route = "friend/rejectFriend";
    using Reply = Done<ReturnReply>;
    std::string account;
    void fields(auto& field) { field("account", account); }
    auto touches() const { return std::tuple(getFriendList()); }
};

struct acceptAll {
    static constexpr auto route = "friend/acceptAll";
    struct Reply {
        using Form = ReturnReply;
        // The numbers follow from the order: Nobody 0, Player 1, Others 2. A new one belongs at
        // the end, or the server's numbers would change their meaning.
        enum class Full { Nobody, Player, Others };  // Who has no room for more friends.
        Entries friends, requests;
        Full full = Full::Nobody;
        void fields(auto& field)
        {
            field("friendList", friends, Entries());
            field("requestList", requests, Entries());
            // The key must match the server's letter for letter. One that doesn't would raise no
            // alarm but fall back to Nobody, and a full list would go unnoticed.
            field("firendLimitType", full, Full::Nobody);
        }
    };
    void fields(auto&) { }
    auto touches() const { return std::tuple(getFriendList()); }
};

struct rejectAll {
    static constexpr auto route = "friend/rejectAll";
    using Reply = Done<ReturnReply>;
    // No accounts are sent, so it is the server that decides which requests are meant, not the
    // list that the player sees.
    void fields(auto&) { }
    auto touches() const { return std::tuple(getFriendList()); }
};

struct sendNaili {
    static constexpr auto route = "friend/sendNaili";
    struct Reply {
        using Form = ReturnReply;
        int result = 0;  // 1: it is done.
        void fields(auto& field) { field("result", result, 0); }
    };
    std::string account;
    void fields(auto& field) { field("account", account); }
    // After it, isSendNaili in the friend's entry is out of date, and the reply brings only the
    // result.
    auto touches() const { return std::tuple(getFriendList()); }
};

struct getNaili {
    static constexpr auto route = "friend/getNaili";
    struct Reply {
        using Form = ReturnReply;
        // Falls back to 0, unlike nailiNum in Entry, where a missing number means 1. Here it means
        // that nothing was received.
        int nailiNum = 0;
        void fields(auto& field) { field("nailiNum", nailiNum, 0); }
    };
    std::string account;
    void fields(auto& field) { field("account", account); }
    // This reply doesn't tell how many gifts may still be taken, as that of getNailiAll does; the
    // new claimsLeft comes with the lists.
    auto touches() const { return std::tuple(getFriendList()); }
};

struct getNailiAll {
    static constexpr auto route = "friend/getNailiAll";
    struct Reply {
        using Form = ReturnReply;
        // These and claimsLeft use the same keys as in Lists, so that part can be renewed from the
        // answer itself. Strangers, requests and the black list come only with getFriendList.
        Entries friends, gifts;
        int claimsLeft = 0;
        int nailiNum = 0;
        void fields(auto& field)
        {
            field("friendList", friends, Entries());
            field("nailiList", gifts, Entries());
            field("restNailiNum", claimsLeft, 0);
            field("nailiNum", nailiNum, 0);
        }
    };
    void fields(auto&) { }
    auto touches() const { return std::tuple(getFriendList()); }
};

struct pullBack {
    static constexpr auto route = "friend/black";
    struct Reply {
        using Form = ReturnReply;
        // Not to be cast to or from getRelation's Status: 1 is Applicant here but Asked there, and
        // Status has a fourth value, 3. Only Stranger and Friend have the same numbers in both.
        enum class Was { Stranger, Applicant, Friend };
        int result = 0;  // 1: it is done.
        Was status = Was::Stranger;  // What he is again once he is off the black list.
        void fields(auto& field)
        {
            field("result", result, 0);
            field("status", status, Was::Stranger);
        }
    };
    int type = 1;  // 1 puts him on the black list.
    // The key is facc here, in getRelation and in pkWithFriend, where the other requests that name
    // somebody use account.
    std::string facc;

    void fields(auto& field)
    {
        field("type", type);
        field("facc", facc);
    }
    auto touches() const { return std::tuple(getFriendList()); }
};

struct getRelation {
    static constexpr auto route = "friend/relation";
    struct Reply {
        using Form = ReturnReply;
        enum class Status { Stranger, Asked, Friend, Asks };
        // Separate from black and blacked, which may both be 1 at once. Whoever wants to know how
        // the two stand has to look at all three; Friend alone doesn't rule out a black list.
        Status status = Status::Stranger;
        int black = 0;  // 1: the player has put him on his black list.
        int blacked = 0;  // 1: the other way round.
        void fields(auto& field)
        {
            field("status", status, Status::Stranger);
            field("black", black, 0);
            field("blacked", blacked, 0);
        }
    };
    std::string facc;
    void fields(auto& field) { field("facc", facc); }
};

struct pkWithFriend {
    static constexpr auto route = "friend/battle";
    struct Reply {
        using Form = ReturnReply;
        // Without a fallback: a duel's answer is nothing without its battle.
        VersusReply battle;
        void fields(auto& field) { field("battle", battle); }
    };
    std::string facc;
    void fields(auto& field) { field("facc", facc); }
    // surplusCnt in the friend's entry counts the duels that are left, so a duel makes the lists
    // out of date.
    auto touches() const { return std::tuple(getFriendList()); }
};

}
