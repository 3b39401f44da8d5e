// Who is whose friend. Both have it in their own records, and both lose it together.
#pragma once

#include "network/messages/friend.h"
#include "server/World.h"
#include "server/game/Daily.h"

#include <map>

struct Friends {
    static constexpr auto part = "friends";
    struct Request {
        int64_t from = 0;
        std::string words;
        void entries(auto& entry)
        {
            entry(from);
            entry(words);
        }
    };
    struct Gift {
        int64_t from = 0;
        int day = 0;
        void entries(auto& entry)
        {
            entry(from);
            entry(day);
        }
    };
    std::vector<int64_t> friends, black;
    std::vector<Request> requests;  // Of those who wait for an answer.
    std::vector<Gift> gifts;
    std::vector<int64_t> unread;  // Friends who have said something since the player looked.
    Daily<std::vector<int64_t>> given;  // To whom he has sent a gift.
    Daily<int> claimed;
    Daily<std::map<int64_t, int>> duels;

    void fields(auto& field)
    {
        field("friends", friends);
        field("black", black);
        field("requests", requests);
        field("gifts", gifts);
        field("unread", unread);
        field("given", given);
        field("claimed", claimed);
        field("duels", duels);
    }
};

struct FriendRules {
    static constexpr auto section = "friends";
    int gift = 0, claims = 0, duels = 0, waiting = 0;
    void fields(auto& field)
    {
        field("gift", gift);
        field("claims", claims);
        field("duels", duels);
        field("waiting", waiting);
    }
};

bool areFriends(Role&, int64_t other);
bool hasAsked(int64_t who, Role& whom);
bool isBlocked(int64_t who, Role& by);
void block(int64_t whom, Role& by);

void ask(Role& who, Role& whom, const std::string& words);
using Full = friend_::acceptAll::Reply::Full;
Full accept(Role&, Role& applicant);  // Nothing has changed when somebody has no room.
void part(Role&, Role& other);
void needFriends(Role&, const Role& other);  // Refuses when they aren't any more.
void sendGift(Role& from, Role& to);  // One a day.

// The lists as the player reads them.
friend_::Lists friendLists(Role&);
friend_::Entries friendsOf(Role&);
friend_::Entries giftsOf(Role&);
friend_::Entries requestsOf(Role&);
int claimsLeft(Role&);
bool mayTakeGifts(Role&);
