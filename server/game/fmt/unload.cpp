#include "server/Handler.h"
#include "server/game/owned/Team.h"

namespace {

// What he wore goes into the bag; those behind him move up with all they have.
FormationReply unload(Role& role, const formation::unload& message)
{
    const int pos = int(Json(message.pos).integer());
    auto& team = role.get<Team>();
    if (pos < 2)
        refuse(Error::BadMessage);  // The leading hero stays.
    team.at(pos).worn.clear();
    team.at(pos).hero = 0;
    const auto gone = team.places.begin() + pos - 1;
    std::rotate(gone, gone + 1, team.places.end());  // How well the place was quenched isn't lost.
    return {formationOf(role)};
}

const Handler handler(unload);

}
