// Players of other game servers.
#pragma once

#include "network/messages/fmt.h"

namespace cross {

struct showTeam {
    static constexpr auto route = "cross/showTeam";
    struct Reply {
        using Form = ReturnReply;
        std::string info;  // The fields of fmt/list's reply as a list, written as JSON.
        void fields(auto& field) { field("info", info); }

        static Reply of(OthersFormation);
        std::optional<OthersFormation> lineUp() const;  // Nothing when it can't be read.
    };
    std::string account;
    int server = 0;

    void fields(auto& field)
    {
        field("targetAcc", account);
        field("targetIdx", server);
    }
};

}
