#include "game/owned/BookModel.h"

#include "game/owned/FormationModel.h"
#include "network/messages/gong.h"

namespace {

double worth(const BookRecord& book)
{
    return (book.cid > 0 ? 100'000 : 0) + book.star * 1000 + book.level;
}

}

BookModel::BookModel(Game& game)
    : Store(game, worth)
{
    game.get<FormationModel>();
    game.server.onReply<ItemUsed>(*this, [this](const ItemUsed& used) { set(used.bags.books); });
    game.server.onReply<skill::sell>(
        *this, [this](const Sold&, const skill::sell& asked) { remove(parted(asked.ids)); });
}
