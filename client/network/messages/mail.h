// Mail.
#pragma once

#include "network/Message.h"

namespace Mail {

struct getMailList {
    static constexpr auto route = "mail/mlist";
    int type = 0;
    int mailId = 0;  // Where the page before ended, 0 for the first.

    void fields(auto& field)
    {
        field("type", type);
        field("mailId", mailId);
    }
};

struct sendMail {
    static constexpr auto route = "mail/sendFriend";
    std::string recname;
    std::string msg;

    void fields(auto& field)
    {
        field("recname", recname);
        field("msg", msg);
    }
};

}
