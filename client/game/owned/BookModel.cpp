/*
 * Keeps the list of books in step with what the player does to them. Replies to selling and
 * feeding are applied to the records directly, while a reply about binding outdates the whole
 * list. Changes to a single book go through raise(), which has the line-up asked for anew if a
 * worn book's training changed.
 */
#include "game/owned/BookModel.h"

#include "game/owned/FormationModel.h"
#include "game/owned/ItemModel.h"
#include "network/messages/gong.h"
#include "network/messages/snatch.h"

namespace {

// A worn book of 5 stars at level 30 is worth 105,030, so being worn outweighs stars, and a star
// outweighs levels below 1000.
double worth(const BookRecord& book)
{
    return (book.cid > 0 ? 100'000 : 0) + book.star * 1000.0 + book.level;
}

}

BookModel::BookModel(Game& game)
    : Store(game, worth)
{
    game.get<FormationModel>();
    game.server.onReply<ItemUsed>(*this, [this](const ItemUsed& used) { set(used.bags.books); });
    game.server.onReply<Duobao::Bound>(*this, [this](const Duobao::Bound&) { outdate(); });
    game.server.onReply<skill::sell>(
        *this, [this](const Sold&, const skill::sell& asked) { remove(parted(asked.ids)); });
    game.server.onReply<sendKongFuQiangHuaRes>(
        *this, [this](const BookFed& reply, const sendKongFuQiangHuaRes& asked) {
            std::vector<ObjectId> eaten = parted(asked.cids);
            // The first id is the book that is fed, the others are what it eats: of 7, 8 and 9,
            // book 7 grows and the other two go.
            const ObjectId id = eaten.front();
            eaten.erase(eaten.begin());
            if (asked.op == sendKongFuQiangHuaRes::Feed)
                remove(eaten);
            raise(id, [&now = reply.book](BookRecord& book) {
                book.level = now.lv;
                book.curExp = int(now.exp);
                book.baseRate = now.baseRate;
            });
        });
    game.server.onReply<skill::refine>(*this, [this](const BookRefining& reply, const skill::refine& asked) {
        if (asked.op == skill::refine::Refine) {
            auto& materials = m_game.get<ItemModel>();
            materials.outdate();
            materials.ask([](const Failure*) {});
        }
        raise(asked.id, [&reply](BookRecord& book) { book.propsN = reply.cnt; });
    });
}

template <class Change> void BookModel::raise(ObjectId id, Change raised)
{
    const BookRecord* book = find(id);
    if (!book)
        return;
    const auto state = [](const BookRecord& one) { return std::tuple(one.level, one.curExp, one.propsN); };
    const auto before = state(*book);
    change(id, raised);
    // Looked up again, as the record needn't lie where it did once change() has run.
    if (state(*(book = find(id))) != before)
        m_game.get<FormationModel>().memberChanged(book->pos);
}
