// Things that are merely counted (props, gifts, souls, pieces), a store for each list of them:
//     m_game.get<Stacks<getHeroDebrisList>>().count(soul)
#pragma once

#include "game/owned/Store.h"

// A Reply of List replaces all stacks and a sale takes some away, so count() needs no question to
// the server.
template <class List> class Stacks : public BaseStore {
public:
    explicit Stacks(Game& game)
        : BaseStore(game, List())
    {
        using Reply = typename List::Reply;
        game.server.onReply<Reply>(*this, [this](const Reply& reply) {
            m_room = BagRoom(reply);
            set(reply.things);
        });
        game.server.onReply<sell>(
            *this, [this](const Sold&, const sell& asked) { remove(parted(asked.ids)); });
        game.server.onReply<extendBag>(*this, [this](const BagExtended& bag, const extendBag& asked) {
            // Extensions of other bags are heard here too, so the reply counts only if the
            // question named this list's type.
            if (asked.type.integer() != List().t.integer())
                return;
            m_room = BagRoom(bag);
            changed.emit();
        });
    }

    const std::vector<ItemRecord>& all() const { return m_all; }
    const BagRoom& room() const { return m_room; }
    int count(ObjectId item) const
    {
        const auto found = std::ranges::find(m_all, item, &ItemRecord::itemId);
        return found == m_all.end() ? 0 : found->itemCnt;
    }

    void set(std::vector<ItemRecord> all)
    {
        // The stacks keep the order in which they were given; nothing sorts them here.
        m_all = std::move(all);
        changed.emit();
    }

private:
    void remove(const std::vector<ObjectId>& sold)
    {
        // A sold stack goes whole. Ids that aren't in this list are passed over, and changed is
        // emitted even when nothing went.
        std::erase_if(m_all,
            [&](const ItemRecord& stack) { return std::ranges::find(sold, stack.itemId) != sold.end(); });
        changed.emit();
    }

    std::vector<ItemRecord> m_all;
    BagRoom m_room;
};
