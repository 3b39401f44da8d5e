/*
 * Lets developers give a role stars. They are kept in a count of their own, which is added to the
 * WonStars whenever those are summed up.
 */
#include "server/Handler.h"
#include "server/game/channel/Meridians.h"

#include <charconv>

namespace {

struct GivenStars {
    static constexpr auto part = "givenStars";
    int count = 0;
    void fields(auto& field) { field("count", count); }
};

gmAddStar::Reply give(Role& role, const gmAddStar& message)
{
    constexpr int s_most = 1'000'000;
    int count = 0;
    const char* const end = message.num.data() + message.num.size();
    // The whole text must be a number: "5x" stops short of the end, and a number too large for an
    // int leaves count at 0.
    if (std::from_chars(message.num.data(), end, count).ptr != end || count < 1 || count > s_most)
        refuse(Error::BadMessage);
    auto& given = role.get<GivenStars>();
    given.count = std::min(given.count + count, s_most);
    return {};
}

const Handler handler(give, Handler::For::Developers);

const Adds<WonStars> stars([](Role& role, WonStars& stars) { stars.count += role.get<GivenStars>().count; });

}
