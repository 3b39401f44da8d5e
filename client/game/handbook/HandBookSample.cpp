#include "engine/Sample.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "server/game/owned/Owned.h"

#include "data/data_tujian_tujian.h"

// The album of a player who has seen about half of what there is.
static const Sample album("HandBook", [](Scene&) {
    Game& game = SampleGame::get([](Role& role) {
        auto& seen = role.get<Album>();
        std::vector<int>* const lists[]{&seen.heroes, &seen.equipment, &seen.books};
        for (const auto& row : table<data_tujian_tujian>())
            for (const int id : row.arr_id)
                if (row.star < 3 || id * 7 % 5 < 3)
                    Album::note(*lists[size_t(row.mainTab) - 1], id);
    });
    SampleGame::stand(game);
    setState(game, GAME_STATE::STATE_HANDBOOK);
});
