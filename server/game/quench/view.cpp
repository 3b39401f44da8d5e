/*
 * Gathers the quenching state of the four pieces worn at one place. The view sends it as it is,
 * and quenching starts from the same records, so both are refused where a piece is missing.
 */
#include "rules/QuenchRules.h"
#include "server/game/Things.h"
#include "server/game/fmt/Places.h"
#include "server/game/quench/Quench.h"

using namespace zhuangbeiculian;

std::array<QuenchRecord, 4> quenchable(Role& role, int place)
{
    constexpr int missing = 3600007;
    needOpen(role, OPENCHECK_TYPE::ZHUANGBEICULIAN);
    const Team::Place& hero = role.get<Team>().at(place);
    std::array<QuenchRecord, 4> pieces;
    // Positions count from 1 and the arrays from 0: position 4 lies at index 3.
    for (int pos = 1; pos <= 4; pos++) {
        const auto worn = hero.worn.find(pos);
        if (worn == hero.worn.end())
            refuse(missing);
        // Class and experience are kept by the place and not by the equipment, so another piece
        // worn there takes them over.
        pieces[size_t(pos) - 1] = {.pos = pos,
            .id = worn->second,
            .resId = own<Equipments>(role, worn->second).item,
            .cls = hero.quench[size_t(pos) - 1],
            .exp = hero.quenchExp[size_t(pos) - 1]};
    }
    return pieces;
}

namespace {

QuenchView view(Role& role, const zhuangbeiculian::getBaseInfo& message)
{
    return {quenchable(role, message.order), int(held(role, QuenchRules::stone))};
}

const Handler handler(view);

}
