// Mails tell a player what happened while he was away; they hold nothing to take. What stands in the slots of
// a letter's text is given in their order: a player, a thing, a text or a number:
//
//     sendMail(victim, Letter::ArenaLost, {attacker, 12});
#pragma once

#include "network/messages/mail.h"
#include "server/World.h"

enum class Letter {  // Rows of data_mail_mail. Behind each stands what fills its slots.
    ArenaHeld = 1,  // Attacker
    ArenaLost = 2,  // Attacker, the new rank
    ArenaLostInVain = 3,  // Attacker
    ArenaReward = 4,  // Date, rank, two things
    PageStolen = 5,  // Attacker, page
    PageKept = 6,  // Attacker, page
    DuelHeld = 7,  // Attacker
    DuelLost = 8,  // Attacker, points
    CartRobbed = 9,  // Attacker, silver
    CartKept = 10,  // Attacker
    Welcome = 11,
    GuildAccepts = 12,  // Guild
    GuildDeclines = 13,  // Guild
    GuildLeft = 14,  // Guild
    GuildLeader = 15,  // The new one
    Recharged = 16,  // Gold
    MonthCard = 17,  // Days
    Compensation = 18,  // Thing
    DuelReward = 19,  // Date, rank, things
    DragonReward = 20,  // Rank, two things
    DragonSlain = 21,  // Things
    GuildDragonReward = 22,  // Rank, three things
    GuildDungeonReward = 23,  // Damage, two things
    WarSelection = 24,  // Rank, two things
    BetWon = 25,  // Player, silver
    BetLost = 26,  // Player, silver
    FriendLeft = 27,  // He
    GroupRefund = 28,  // Gold
    BagFull = 29,  // Thing
    Maintenance = 30,  // Time
    DuelLostInVain = 31,  // Attacker
};

class MailValue : public Mail::Value {
public:
    MailValue(Role&);
    MailValue(const RewardTriple&);
    MailValue(std::string text);
    MailValue(const char* text)
        : MailValue(std::string(text))
    {
    }
    MailValue(std::integral auto number)
        : MailValue(std::to_string(number))
    {
    }
};

void sendMail(Role&, Letter, std::vector<MailValue> values = {});
