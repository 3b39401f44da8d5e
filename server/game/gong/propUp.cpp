/*
 * Refines a book by one step, or tells what the next step needs. stateOf makes the reply for both:
 * asked alone it changes nothing, and after a refining it shows the new count and the needs that
 * follow.
 */
#include "network/messages/gong.h"
#include "rules/BookRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

namespace {

constexpr int s_fullyRefined = 1000011;

BookRefining stateOf(Role& role, const OwnBook& book)
{
    BookRefining state{.allow = 1, .cnt = book.refined};
    // At the end there are no needs to look up, so items stays empty and allow stays 1.
    if (book.refined >= BookRules::mostRefined(book.item))
        return state;
    const Needs needs = BookRules::refineNeeds(book.item, book.refined);
    state.silver = needs.silver;
    state.allow = role.get<Purse>().silver >= needs.silver;
    for (const RewardTriple& thing : needs.things) {
        state.items.push_back({thing.type, thing.id, held(role, thing.id), thing.num});
        // One thing that is short settles it: with 3 held of 5 needed allow becomes 0, and later
        // things can't raise it again.
        state.allow = state.allow && state.items.back().n1 >= thing.num;
    }
    return state;
}

BookRefining propUp(Role& role, const skill::refine& message)
{
    OwnBook& book = own<Books>(role, message.id);
    if (!BookRules::canRefine(book.item))
        refuse(Error::BadMessage);
    if (message.op != skill::refine::Refine)
        return stateOf(role, book);
    if (book.refined >= BookRules::mostRefined(book.item))
        refuse(s_fullyRefined);
    // Read before the count goes up, for the needs belong to the step from the present count.
    const Needs needs = BookRules::refineNeeds(book.item, book.refined);
    pay(role, {.id = Money::silver, .num = int(needs.silver)});
    pay(role, needs.things);
    book.refined++;
    BookRefining state = stateOf(role, book);
    state.update.silver = role.get<Purse>().silver;
    return state;
}

const Handler handler(propUp);

}
