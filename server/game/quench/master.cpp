/*
 * Reports the master levels of one place in the line-up, with the equipment and books worn there.
 * MasterRules works the levels out from the grown line-up, while the two lists come from the worn
 * things themselves.
 */
#include "network/messages/quench.h"
#include "rules/BookRules.h"
#include "rules/Masters.h"
#include "server/game/owned/Team.h"

namespace {

MasterLevels levels(Role& role, const qianghuaDashi::getBaseData& message)
{
    const Team::Place& place = role.get<Team>().at(message.order);
    // Orders count from 1 and the array from 0, so order 3 is places[2].
    const LineUp::Place grown = lineUp(role).places[size_t(message.order) - 1];
    MasterLevels levels{.quenchLevel = MasterRules::level(Master::Quench, grown),
        .gongLVLevel = MasterRules::level(Master::Strengthen, grown),
        .gongPropLevel = MasterRules::level(Master::Refine, grown)};
    // The position tells the kind: equipment before FirstBook, books before FirstOrb. What lies
    // from there on is left out of the reply.
    for (const auto& [subpos, id] : place.worn) {
        if (subpos < Team::FirstBook) {
            levels.equipList.push_back(
                {subpos, own<Equipments>(role, id).item, place.quench[size_t(subpos) - 1]});
        } else if (subpos < Team::FirstOrb) {
            const OwnBook& book = own<Books>(role, id);
            levels.gongList.push_back(
                {id, book.item, book.level, BookRules::refineLevel(book.item, book.refined)});
        }
    }
    return levels;
}

const Handler handler(levels);

}
