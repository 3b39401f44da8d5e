/*
 * Feeds books to another book, or tells beforehand what that would bring. Both ways share the
 * checks of the eater and the food and the sums for experience, level and silver. Only the feeding
 * then pays, raises the eater and removes what was eaten; the reply describes the book as it
 * stands afterwards.
 */
#include "data/data_item_item.h"
#include "network/messages/gong.h"
#include "rules/BookRules.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Meal.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_fullyRead = 1000002;

// The eater is given as an item, not as an owned id. A worn or refined book is refused, and the
// food's own level and experience count towards what it gives.
int64_t expOf(Role& role, ObjectId id, int eater)
{
    const OwnBook& food = own<Books>(role, id);
    if (isWorn(role, id) || food.refined || !BookRules::isFoodFor(food.item, eater))
        refuse(Error::BadMessage);
    return BookRules::foodExp(food.item, {food.level, food.exp});
}

BookFed lvUp(Role& role, const sendKongFuQiangHuaRes& message)
{
    const Meal meal(message.cids);
    OwnBook& book = own<Books>(role, meal.eater);
    const int item = book.item;
    if (!BookRules::canGrow(item))
        refuse(Error::BadMessage);
    int64_t exp = 0;
    for (const ObjectId id : meal.food)
        exp += expOf(role, id, item);
    const Experience then = BookRules::fed(item, {book.level, book.exp}, exp);
    const int64_t cost = BookRules::silverFor(item, exp);

    BookFed::Book shown{.resId = item, .star = table<data_item_item>()[item].quality};
    if (message.op == sendKongFuQiangHuaRes::Feed) {
        // Asked only for a real feeding, so a fully read book can still be looked at.
        if (book.level >= limitOf(Limit::Book))
            refuse(s_fullyRead);
        if (meal.food.empty())
            refuse(Error::BadMessage);
        pay(role, {.id = Money::silver, .num = int(cost)});
        book.level = then.level;
        book.exp = then.exp;
        // The eater mustn't be among these, since book refers into the same collection and is read
        // below.
        for (const ObjectId id : meal.food)
            role.get<Books>().all.erase(id);
    } else {
        const auto now = BookRules::baseRate(item, book.level), next = BookRules::baseRate(item, then.level);
        // The gain is next minus now: a rate that goes from 100 to 120 shows 20.
        std::ranges::transform(next, now, shown.add.begin(), std::minus());
        shown.cost = cost;
    }
    shown.lv = book.level;
    shown.exp = book.exp;
    shown.limit = BookRules::stepExp(item, book.level);
    shown.baseRate = BookRules::baseRate(item, book.level);
    return {shown, role.get<Purse>().silver};
}

const Handler handler(lvUp);

}
