// What the marquee runs.
#pragma once

#include "network/Message.h"

namespace Broadcast {

// A line with a "%s" for each value that comes into it.
struct LineTemplate {
    enum : int { Announcement = 2, Idle = 3 };  // Idle: for moments in which nobody has done anything.
    int id = 0;
    int type = 0;
    std::string Content;
    std::vector<int> color;  // Red, green, blue.
    std::vector<int> arr_color;  // Of the class that a hero has reached.

    void fields(auto& field)
    {
        field("id", id);
        field("type", type, 0);
        field("Content", Content);
        field("color", color, std::vector<int>());
        field("arr_color", arr_color, std::vector<int>());
    }
};
std::vector<LineTemplate> templatesOfTable();

struct getBroadcastList {
    static constexpr auto route = "broad/list";
    struct Reply {
        using Form = NumberedReply;
        Message::Readable<LineTemplate> templates;
        void fields(auto& field) { field("1", templates); }
    };
    void fields(auto&) { }
};

// What the operators have the marquee say, again and again.
struct OperatorLine {
    static constexpr int ordinary = 3;  // Others come first, the lowest before all.
    std::string content;
    int rate = 0;  // Seconds from one time to the next.
    int weight = ordinary;
    int64_t endTime = 0;  // In seconds, as the server's clock shows them.

    void fields(auto& field)
    {
        field("content", content);
        field("rate", rate, 0);
        field("weight", weight, ordinary);
        field("endTime", endTime);
    }
};

struct getBIBroadcastList {
    static constexpr auto route = "broad/marQueeList";
    struct Reply {
        using Form = NumberedReply;
        Message::Readable<OperatorLine> lines;
        int64_t serverTime = 0;
        void fields(auto& field)
        {
            field("1", lines);
            field("2", serverTime);
        }
    };
    std::string channelId;
    int serverId = 0;
    std::string chn_flag;

    void fields(auto& field)
    {
        field("channelId", channelId);
        field("serverId", serverId);
        field("chn_flag", chn_flag);
    }
};

}
