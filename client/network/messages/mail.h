// Mails: what happened while the player was away. They come a page at a time.
#pragma once

#include "network/messages/Reward.h"

namespace Mail {

enum Kind : int { Battle = 1, System = 3 };

struct Value {  // What fills a slot of the template.
    enum Type : int { Thing = 1, Player = 2, Text = 3 };
    Type type = Text;
    ITEM_TYPE thing = {};
    int id = 0, count = 0;  // Of the thing.
    int cls = 0;  // Of the player's hero.
    std::string text;

    void fields(auto& field)
    {
        field("paraType", type);
        field("item_type", thing, ITEM_TYPE());
        field("item_id", id, 0);
        field("item_num", count, 0);
        field("cls", cls, 0);
        field("str", text, "");
    }
};

struct Entry {
    Kind kind = System;
    int letter = 0;  // A row of data_mail_mail.
    int daysAgo = 0;
    std::vector<Value> values;
    int id = 0;

    void fields(auto& field)
    {
        field("type", kind);
        field("strId", letter);
        field("disDay", daysAgo);
        field("paras", values, std::vector<Value>());
        field("mailId", id);
    }
};

struct Page {
    using Form = ReturnReply;
    int total = 0;  // Mails of this kind on the server.
    std::vector<Entry> mails;  // The latest first.

    void fields(auto& field)
    {
        field("mailCnt", total);
        field("mailList", mails, std::vector<Entry>());
    }
};

struct getMailList {
    static constexpr auto route = "mail/mlist";
    using Reply = Page;
    Kind kind = Battle;
    int after = 0;  // The last mail of the page before, 0 for the first page.

    void fields(auto& field)
    {
        field("type", kind);
        field("mailId", after);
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
