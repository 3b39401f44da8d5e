// The books that the player can put together, and the shield over his pages.
#include "network/messages/snatch.h"
#include "rules/ShieldRules.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Deeds.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/snatch/Pages.h"

namespace {

// Refuses a synthesis when the player holds less than one full set of the book's pages.
constexpr int s_pagesAreMissing = 1000021;

// Walks the whole item table and keeps the books that have pages and that Pages::areAbout lets
// through for this player. Each comes with how many of every page he holds, zeros included, split
// by its position into inner and outer.
Duobao::Books list(Role& role, const Duobao::getNeiWaiGongList&)
{
    constexpr int s_inner = 5;
    Pages::enter(role);
    Duobao::Books reply{.shield
        = {held(role, Money::gold), int(held(role, rules<ShieldRules>().token)), Pages::shieldLeft(role)}};
    for (const auto& item : table<data_item_item>()) {
        if (ITEM_TYPE(item.type) != ITEM_TYPE::wuxue || !item.para1 || !Pages::areAbout(role, item))
            continue;
        Duobao::Books::Book book{item.id, {}};
        for (const int page : *item.para1)
            book.pages[page] = int(held(role, page));
        (item.pos == s_inner ? reply.inner : reply.outer).push_back(std::move(book));
    }
    return reply;
}

Duobao::Bound bind(Role& role, const Duobao::synth& message)
{
    Pages::enter(role);
    const auto* book = table<data_item_item>().find(message.id);
    if (!book || ITEM_TYPE(book->type) != ITEM_TYPE::wuxue || !book->para1
        || (message.t != "1" && message.t != "2"))
        refuse(Error::BadMessage);
    // Mode "1" makes one book, mode "2" as many as the scarcest page allows: with 7, 3 and 5 pages
    // held, min ends at 3. Starting from the int maximum keeps the later int(count) from
    // overflowing.
    int64_t count = message.t == "1" ? 1 : std::numeric_limits<int>::max();
    for (const int page : *book->para1)
        count = std::min(count, held(role, page));
    if (count < 1)
        refuse(s_pagesAreMissing);
    const RewardTriple books{ITEM_TYPE::wuxue, book->id, int(count)};
    // Checked before any page is taken, so full bags cost the player nothing.
    if (const auto full = fullBags(role, {books}); !full.empty())
        return {.bagIsFull = true, .fullBags = full};
    for (const int page : *book->para1)
        pay(role, {Pages::one(page).type, page, int(count)});
    give(role, books);
    ::count(role, Deed::BookCombined, count);
    return {book->id, int(count)};
}

Duobao::ShieldUp shield(Role& role, const Duobao::useMianzhan& message)
{
    constexpr int s_hour = 60 * 60;
    Pages::enter(role);
    const auto& now = rules<ShieldRules>();
    if (message.t != "1" && message.t != "2")
        refuse(Error::BadMessage);
    // A shield with exactly the renewable hours left may already be renewed; only more than that
    // is turned down, and before anything is paid.
    if (Pages::shieldLeft(role) > now.renewable * s_hour)
        return {.refusal = Duobao::ShieldUp::Unneeded};
    if (message.t == "1")
        pay(role, {.id = now.token, .num = 1});
    else
        pay(role, {.id = Money::gold, .num = now.price});
    // The new term replaces the old one: hours left over aren't added to it.
    role.get<Snatching>().shieldedUntil = Until::in(now.hours * s_hour);
    return {.seconds = Pages::shieldLeft(role), .gold = held(role, Money::gold)};
}

const Handler listing(list);
const Handler binding(bind);
const Handler shielding(shield);

}
