// How many mails of each kind the player has not read.
#pragma once

#include "network/Message.h"

struct UnreadMails {
    int battle = 0;
    int friendly = 0;
    int system = 0;
    void fields(auto& field)
    {
        field("battle", battle, 0);
        field("friend", friendly, 0);
        field("system", system, 0);
    }
};
