#include "network/messages/help.h"
#include "server/Handler.h"

namespace {

struct Guide {
    static constexpr auto part = "guide";
    int plot = 999999;  // Skipped: until there is a tutorial, every screen is free.
    void fields(auto& field) { field("plot", plot); }
};

setGuide::Reply set(Role& role, const setGuide& message)
{
    role.get<Guide>().plot = message.guide;
    return {};
}

getGuide::Reply get(Role& role, const getGuide&)
{
    return {role.get<Guide>().plot};
}

const Handler setter(set);
const Handler getter(get);

}
