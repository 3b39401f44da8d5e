// The player's own record: making a role, entering the game, and what keeps its numbers fresh.
#pragma once

#include "network/Message.h"
#include "network/messages/Announcement.h"
#include "network/messages/PlayerNumbers.h"
#include "network/messages/RedDots.h"
#include "network/messages/UnreadMails.h"

// The numbers that a player sees of himself when he enters.
struct EnteredRole {
    std::string id;
    std::string name = "name";
    int level = 0;
    int64_t exp = 0;
    int64_t gold = 0;
    int64_t silver = 0;
    int resisVal = 0;  // Endurance.
    int physVal = 0;  // Stamina.
    int attack = 0;  // Battle point of the line-up.
    int cls = 0;
    int star = 3;
    std::array<int64_t, 3> propLimitAry{};  // The most of stamina, endurance and experience.
    int resId = 1;  // The hero card that stands for the player: 1 or 2.
    int vip = 0;
    int guideState = 0;  // 1: the tutorial may be skipped.

    void fields(auto& field)
    {
        field("id", id);
        field("name", name, "name");
        field("level", level, 0);
        field("exp", exp, 0);
        field("gold", gold, 0);
        field("silver", silver, 0);
        field("resisVal", resisVal);
        field("physVal", physVal);
        field("attack", attack);
        field("cls", cls, 0);
        field("star", star, 3);
        field("propLimitAry", propLimitAry);
        field("resId", resId);
        field("vip", vip, 0);
        field("guideState", guideState, 0);
    }
};

struct EnterReply {
    using Form = NumberedReply;
    enum class Player { New = 1, Known = 2 };

    std::optional<EnteredRole> role;  // A new player has none yet.
    std::vector<Announcement> notes;
    Player player = Player::Known;
    std::string serverKey;  // Sent with every message from now on.
    std::optional<Json> prologue;  // The record of the fight that a new player sees.
    std::map<std::string, int> open;  // Features that the server opens (1) or closes (0).
    int orderDebug = 0;

    void fields(auto& field)
    {
        field("1", role);
        field("2", notes, std::vector<Announcement>());
        field("3", player);
        field("4", serverKey, "");
        field("6", prologue);
        field("open", open, std::map<std::string, int>());
        field("orderDebug", orderDebug, 0);
    }
};

struct RegisterReply {
    using Form = NumberedReply;
    struct Account {
        std::string account;
        void fields(auto& field) { field("account", account); }
    } made;
    void fields(auto& field) { field("1", made); }
};

struct PlayerInfo {
    using Form = NumberedReply;
    struct Numbers {
        std::string name;
        int64_t silver = 0;
        int64_t gold = 0;
        int level = 0;
        int attack = 0;
        int vip = 0;
        std::array<int64_t, 2> exp{};  // What he has, and what the next level takes.
        std::array<int, 2> resisVal{};  // Endurance and the most of it.
        std::array<int, 2> physVal{};  // Stamina and the most of it.

        void fields(auto& field)
        {
            field("name", name);
            field("silver", silver);
            field("gold", gold);
            field("level", level);
            field("attack", attack);
            field("vip", vip);
            field("exp", exp);
            field("resisVal", resisVal);
            field("physVal", physVal);
        }
    } player;
    RedDots dots;
    int hasBuyGold = 0;

    void fields(auto& field)
    {
        field("1", player);
        field("2", dots);
        field("3", hasBuyGold);
    }
    PlayerNumbers changes() const
    {
        return {
            .silver = player.silver,
            .gold = player.gold,
            .zhanli = player.attack,
            .naili = player.resisVal[0],
            .maxNaili = player.resisVal[1],
            .tili = player.physVal[0],
            .maxTili = player.physVal[1],
            .exp = player.exp[0],
            .maxExp = player.exp[1],
            .lv = player.level,
            .vip = player.vip,
            .name = player.name,
            .hasBuyGold = hasBuyGold,
        };
    }
};

struct HeartReply {
    using Form = NumberedReply;
    using Colour = Message::IfReadable<std::array<int, 3>>;  // Red, green, blue.
    struct Line {
        struct Value {  // What stands in a slot. It has a colour, or that of its star.
            std::string value;
            int type = 0;  // -1: the name of the player who did it; his star is his class.
            int star = 0;
            Colour color;
            void fields(auto& field)
            {
                field("value", value);
                field("type", type, 0);
                field("star", star, 0);
                field("color", color);
            }
        };
        int id = 0;  // A template of the marquee.
        std::vector<Value> data;
        int time = 0;  // Seconds to wait.
        Colour color;
        void fields(auto& field)
        {
            field("id", id);
            field("data", data, std::vector<Value>());
            field("time", time, 0);
            field("color", color);
        }
    };
    struct Urgent {
        int time = 0;
        int broadNum = 1;
        std::string string;
        void fields(auto& field)
        {
            field("time", time, 0);
            field("broadNum", broadNum, 1);
            field("string", string);
        }
    };
    struct Powers {
        int stamina = 0;
        int endurance = 0;
        void entries(auto& entry)
        {
            entry(stamina);
            entry(endurance);
        }
    };
    struct Times {
        std::optional<int64_t> serverTime;  // Milliseconds since 1970.
        std::optional<int> friendActive;
        std::optional<int> applyNum;  // Players who want to join the guild.
        void fields(auto& field)
        {
            field("serverTime", serverTime);
            field("friend", friendActive);
            field("applyNum", applyNum);
        }
    };

    // Each of them is told by somebody else, so an odd part costs none but itself.
    template <class T> using Part = Message::IfReadable<T>;
    Part<Message::Readable<Line>> lines;
    Part<Message::Readable<Urgent>> urgent;
    Part<Powers> powers;
    Part<UnreadMails> mails;
    Part<Times> times;

    void fields(auto& field)
    {
        field("1", lines);
        field("2", urgent);
        field("3", powers);
        field("4", mails);
        field("5", times);
    }
    PlayerNumbers changes() const
    {
        return powers ? PlayerNumbers{.naili = powers->endurance, .tili = powers->stamina} : PlayerNumbers();
    }
};

struct getBaseInfo {
    static constexpr auto route = "usr/playerInfo";
    using Reply = PlayerInfo;
    void fields(auto&) { }
};

struct getNotice {
    static constexpr auto route = "usr/getNotice";
    void fields(auto&) { }
};

namespace game {

struct login {
    static constexpr auto route = "usr/enter";
    std::string name;
    std::string roleId = "101";

    void fields(auto& field)
    {
        field("name", name);
        field("rid", roleId);
    }
};

struct version {
    static constexpr auto route = "list";  // The only message without a module.
    void fields(auto&) { }
};

struct loginGame {
    static constexpr auto route = "usr/login";
    using Reply = EnterReply;
    std::string SessionId;
    std::string uac;
    Json deviceinfo;
    std::string loginName;
    std::string platformID;
    std::string chn_flag;

    void fields(auto& field)
    {
        field("SessionId", SessionId);
        field("uac", uac);
        field("deviceinfo", deviceinfo, Json());
        field("loginName", loginName, "");
        field("platformID", platformID, "");
        field("chn_flag", chn_flag, "");
    }
};

struct register_ {
    static constexpr auto route = "usr/reg";
    using Reply = RegisterReply;
    std::string SessionId;
    std::string uac;
    std::string name;
    int rid = 1;  // 1 a man, 2 a woman; also the hero card that stands for the player.
    Json deviceinfo;
    std::string loginName;
    std::string platformID;
    std::string chn_flag;

    void fields(auto& field)
    {
        field("SessionId", SessionId);
        field("uac", uac);
        field("name", name);
        field("rid", rid);
        field("deviceinfo", deviceinfo, Json());
        field("loginName", loginName, "");
        field("platformID", platformID, "");
        field("chn_flag", chn_flag, "");
    }
};

}

namespace Broadcast {

// The heart: what the client hears every five minutes.
struct updateList {
    static constexpr auto route = "usr/heart";
    using Reply = HeartReply;
    void fields(auto&) { }
};

struct updateData {
    static constexpr auto route = "usr/updateItemType";
    void fields(auto&) { }
};

}
