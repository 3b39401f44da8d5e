// What the operators say to everybody and give away. They write it into operators.json in the server's
// folder, also while it runs; without that file, or with a slip in it, it is what was set last.
//
//     {"urgent": [{"string": "今晚子时停船检修。", "broadNum": 2}],
//      "marquee": [{"content": "雨季过江，慢些走。", "rate": 60, "endTime": 1800000000}],
//      "giftCodes": [{"code": "DIANDENG", "gifts": [{"id": 1, "num": 100}]}]}
#pragma once

#include "network/messages/Reward.h"
#include "network/messages/broad.h"
#include "network/messages/usr.h"
#include "server/World.h"

struct GiftCode {
    std::string code;  // Letters, digits and "-".
    std::string batch;  // Nobody gets two gifts of a batch.
    bool once = false;  // For the first who types it, not for everybody.
    int64_t from = 0, until = 0;  // In seconds since 1970; 0: for ever.
    std::vector<RewardTriple> gifts;

    void fields(auto& field)
    {
        field("code", code);
        field("batch", batch, "");
        field("once", once, false);
        field("from", from, 0);
        field("until", until, 0);
        field("gifts", gifts);
    }
};

struct Operators {
    static constexpr auto part = "operators";
    std::vector<Broadcast::OperatorLine> marquee;  // Said again and again.
    std::vector<HeartReply::Urgent> urgent;  // Each player reads each once.
    std::vector<GiftCode> giftCodes{{.code = "DIANDENG",
        .gifts = {{.id = 1, .num = 100}, {.id = 2, .num = 20000}, {ITEM_TYPE::daoju, 4007, 5}}}};

    void fields(auto& field)
    {
        field("marquee", marquee);
        field("urgent", urgent);
        field("giftCodes", giftCodes);
    }
    bool check(Message::Fault&) const;
    static const Operators& of(World&);
};

// A code as it is compared, since people copy them with blanks around and in small letters; empty when it can
// be none.
std::string tidyCode(std::string_view typed);

// What the marquee of everybody else tells of a player, by the line of data_guangbo_guangbo that it fills:
//
//     tellWorld(role, 2, {{.value = "叶红绫", .star = 4}, {.value = "3"}});
void tellWorld(Role&, int line, std::vector<HeartReply::Line::Value>);
