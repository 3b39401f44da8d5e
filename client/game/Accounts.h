// The accounts of this machine. The settings hold the one in use as "accid", which testers write there too;
// whoever uses another finds the one before again.
#pragma once

#include <string>
#include <vector>

namespace Accounts {

struct Known {
    std::string account;
    std::string role, server;  // The names of the role that was played last; empty as long as there is none.

    void fields(auto& field)
    {
        field("account", account);
        field("role", role, "");
        field("server", server, "");
    }
};

std::vector<Known> all();  // The one in use is the first.
bool isKnown(const std::string& account);
std::string inUse();
void use(const std::string& account);
// The one in use can't be had: the one before is in use again. One that was typed a moment ago is forgotten;
// of any other nobody knows whether it has a role.
void giveUp(bool wasTyped);
void remember(const std::string& role, const std::string& server);  // Of the one in use.

// For somebody who plays here for the first time: only digits, since "_" marks those of the store. It begins
// with the second in which he came. Others come in the same one.
std::string makeNew();

}
