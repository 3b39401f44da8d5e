// What the marquee runs.
#pragma once

#include "network/Message.h"

namespace Broadcast {

struct getBroadcastList {
    static constexpr auto route = "broad/list";
    void fields(auto&) { }
};

struct getBIBroadcastList {
    static constexpr auto route = "broad/marQueeList";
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
