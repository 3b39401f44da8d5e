// What several features have to tell in one reply. Each adds its own part, in its own file:
//
//     const Adds<HeartReply> mails([](Role& role, HeartReply& heart) { heart.mails = unread(role); });
#pragma once

#include "server/World.h"

template <class Reply> class Adds {
public:
    using Fill = void (*)(Role&, Reply&);
    explicit Adds(Fill fill) { all().push_back(fill); }

    static void to(Reply& reply, Role& role)
    {
        for (const Fill fill : all())
            fill(role, reply);
    }

private:
    static std::vector<Fill>& all()
    {
        static std::vector<Fill> s_all;
        return s_all;
    }
};
