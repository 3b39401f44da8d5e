// The player's martial-art books: worn ones first, then by quality and level.
#pragma once

#include "game/owned/Store.h"

class BookModel final : public Store<getKongFuList> {
public:
    explicit BookModel(Game&);

private:
    // One that is worn changes its reader's strength, too.
    template <class Change> void raise(ObjectId, Change);
};
