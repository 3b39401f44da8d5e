// Which pages of the hall of events are open.
#pragma once

#include "constant/Activities.h"
#include "network/Message.h"

struct ActivityStatus {
    using Form = ReturnReply;
    std::map<nbActivityShowType, int> pages;  // 1: open.

    bool isOpen(nbActivityShowType page) const
    {
        // A lookup with find adds no entry, so this can be const; a page without one counts as
        // closed.
        const auto told = pages.find(page);
        return told != pages.end() && told->second == 1;
    }
    void fields(auto& field)
    {
        // Indexing creates an entry for each page from 1 to diaoyu. A page numbered above diaoyu
        // needs a higher bound.
        for (int page = 1; page <= int(nbActivityShowType::diaoyu); page++)
            field(std::to_string(page), pages[nbActivityShowType(page)], 0);
    }
};

struct getActStatus {
    static constexpr auto route = "activity/status";
    using Reply = ActivityStatus;
    void fields(auto&) { }
};
