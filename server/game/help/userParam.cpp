/*
 * Keeps named lists of numbers with the role, for the client to store and read back. Storing
 * accepts one name, that of the story steps. A second message type clears the day's dungeon
 * activities instead, for accounts listed as developers, and other types are refused.
 */
#include "network/messages/help.h"
#include "server/Handler.h"
#include "server/game/actbattle/Dungeons.h"

namespace {

constexpr const char* s_storySteps
    = "helpStoryStep";  // The last world, field and stage whose drama was shown.

struct UserParams {
    static constexpr auto part = "params";
    // A role that has stored no steps yet is answered with three zeros.
    std::map<std::string, std::vector<int>> lists{{s_storySteps, {0, 0, 0}}};
    void fields(auto& field) { field("lists", lists); }
};

// Everybody sets his story's steps, developers the day's tries as well.
void resetDungeons(Role& role)
{
    if (!std::ranges::count(role.world.settings.developers, role.account))
        refuse(Error::NotOpen, "for developers only");
    role.get<Dungeons>().today->activities.clear();
}

setUserParam::Reply set(Role& role, const setUserParam& message)
{
    if (message.type == gmResetAllCounts().type) {
        resetDungeons(role);
        return {};
    }
    if (message.type != s_storySteps)
        refuse(Error::BadMessage);
    role.get<UserParams>().lists[message.type] = message.param;
    return {};
}

getUserParam::Reply get(Role& role, const getUserParam& message)
{
    return {role.get<UserParams>().lists[message.type]};
}

const Handler setter(set);
const Handler getter(get);

}
