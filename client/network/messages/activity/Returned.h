// Replies that say "0" for success as old actions do, and tell the rest in "rtnObj" as new ones:
//     using Reply = Returned<Card>;
#pragma once

#include "network/Message.h"

template <class T> struct Returned : T {
    using Form = NumberedReply;
    void fields(auto& field) { field("rtnObj", static_cast<T&>(*this)); }
};
