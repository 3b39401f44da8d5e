// Others as lists of friends show them, and those whom the player doesn't know yet.
#pragma once

#include "network/messages/friend.h"
#include "server/game/People.h"

#include <unordered_map>

class Acquaintances {
public:
    explicit Acquaintances(Role&);
    friend_::Entry entry(int64_t id) const;

private:
    Role& m_role;
    std::vector<Person> m_all;
    std::unordered_map<int64_t, const Person*> m_byId;
};

friend_::Entries strangers(Role&, int count = 6);  // Of about his level.
