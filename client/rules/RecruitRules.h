// What hiring heroes costs, how often it is free, and whom one may hope for.
#pragma once

#include "network/messages/shop.h"
#include "rules/Rules.h"

namespace RecruitRules {

constexpr int price(Recruiting kind, int count)  // In gold. A token is the price of the first kind.
{
    switch (kind) {
    case Recruiting::Small:
        return 80 * count;
    case Recruiting::Great:
        return count == 10 ? 2680 : 280 * count;
    default:
        return 0;
    }
}

constexpr int64_t freeEvery(Recruiting kind)  // Seconds.
{
    return kind == Recruiting::Small ? 86400 : 172800;
}

struct Chances {
    static constexpr auto section = "recruit";
    std::map<int, double> token, small, great;  // By stars.
    int sureEvery = 0;  // The great draw that is sure to bring five stars.

    void fields(auto& field)
    {
        field("1", token);
        field("2", small);
        field("3", great);
        field("sure_five_every", sureEvery);
    }
    const std::map<int, double>& of(Recruiting kind) const
    {
        return kind == Recruiting::Token ? token : kind == Recruiting::Small ? small : great;
    }
};

// Whom data_jiuguan_jiuguan lists for it: the great draw's flag stands first.
inline size_t pool(Recruiting kind)
{
    return size_t(3 - int(kind));
}

}
