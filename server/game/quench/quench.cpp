/*
 * Quenches one worn piece by a number of clicks. The request is checked against the rules and
 * against the experience the client foresaw before stones and silver are paid. The outcome is a
 * fuller bar or the next class.
 */
#include "server/game/quench/Quench.h"
#include "rules/QuenchRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

using namespace zhuangbeiculian;

namespace {

constexpr int s_tooFewStones = 3600008, s_tooLittleSilver = 100005;

// The client rolls the luck of each click. It counts where there can be any, and once.
QuenchResult quench(Role& role, const startCulian& message)
{
    std::array<QuenchRecord, 4> pieces = quenchable(role, message.order);
    if (message.pos < 1 || message.pos > int(pieces.size()) || message.qnum < 0 || message.cnum < 0
        || message.cnum > 1)
        refuse(Error::BadMessage);
    QuenchRecord& piece = pieces[size_t(message.pos) - 1];
    if (piece.cls >= QuenchRules::topClass)
        refuse(Error::BadMessage);

    const QuenchRules::Click click = QuenchRules::click(piece.cls);
    const int full = QuenchRules::classExp(piece.cls);
    // Rounded up: with 25 missing and 10 a click, (25 + 9) / 10 gives 3 clicks.
    const int most = (full - piece.exp + click.exp - 1) / click.exp;  // A full bar ends them.
    // qnum is compared alone first, so a huge one ends here before the sums could overflow.
    if (message.qnum > most || message.qnum + message.cnum < 1 || message.qnum + message.cnum > most)
        refuse(Error::BadMessage);
    const int clicks = message.qnum + message.cnum;
    if (message.minExp != piece.exp + clicks * click.exp)
        refuse(Error::Busy);  // The player saw something else when he clicked.
    pay(role, {.type = ITEM_TYPE::daoju, .id = QuenchRules::stone, .num = clicks * click.stones},
        s_tooFewStones);
    pay(role, {.id = Money::silver, .num = int(clicks * click.silver)}, s_tooLittleSilver);

    piece.exp += clicks * click.exp;
    // Rises by one class at most. What goes beyond a full bar is lost, since the next one starts
    // at 0.
    if (piece.exp >= full || (message.cnum && QuenchRules::luck(piece.cls, piece.exp) > 0)) {
        piece.cls++;
        piece.exp = 0;
    }
    // The piece is a copy made by quenchable, so the new state is kept only by writing it back
    // here.
    Team::Place& place = role.get<Team>().at(message.order);
    place.quench[size_t(piece.pos) - 1] = piece.cls;
    place.quenchExp[size_t(piece.pos) - 1] = piece.exp;
    return {piece, int(held(role, QuenchRules::stone)), role.get<Purse>().silver};
}

const Handler handler(quench);

}
