// How far a player has come in the tutorial and in the story.
#pragma once

#include "network/Message.h"

struct setGuide {
    static constexpr auto route = "help/setGuide";
    using Reply = Done<NumberedReply>;
    int guide = 0;
    void fields(auto& field) { field("guide", guide); }
};

struct getGuide {
    static constexpr auto route = "help/getGuide";
    struct Reply {
        using Form = NumberedReply;
        int guide = 0;
        void fields(auto& field) { field("1", guide); }
    };
    void fields(auto&) { }
};

// Lists of numbers that the server keeps for the client, by name.
struct setUserParam {
    static constexpr auto route = "help/setUserParam";
    using Reply = Done<NumberedReply>;
    std::string type;
    std::vector<int> param;

    void fields(auto& field)
    {
        field("type", type);
        field("param", param);
    }
};

struct getUserParam {
    static constexpr auto route = "help/getUserParam";
    struct Reply {
        using Form = NumberedReply;
        std::vector<int> param;
        void fields(auto& field) { field("1", param); }
    };
    std::string type;
    void fields(auto& field) { field("type", type); }
};

inline setUserParam setDramaValue(std::vector<int> steps)
{
    return {"helpStoryStep", std::move(steps)};
}

inline getUserParam getDramaValue()
{
    return {"helpStoryStep"};
}

// For developers: gives the day's tries of the activity dungeons back.
inline setUserParam gmResetAllCounts()
{
    return {"actPveCnts", {0, 0, 0}};
}

// A line for the server's log.
struct clog {
    static constexpr auto route = "help/clog";
    std::string log;
    std::string type = "client_log";

    void fields(auto& field)
    {
        field("info", log);
        field("type", type);
    }
};
