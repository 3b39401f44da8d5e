// The whole screen of true qi, with twenty orbs that glow on the lake and five masters on their ring.
#include "Bench.h"
#include "Show.h"

#include "engine/Visitor.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "server/game/Player.h"
#include "server/game/Things.h"

#include <cstdio>
#include <ctime>

namespace {

double used()  // By this thread, in milliseconds.
{
    timespec t;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &t);
    return double(t.tv_sec) * 1e3 + double(t.tv_nsec) / 1e6;
}

const Bench orbs(
    "orbs",
    [] {
        Show show;
        Game& game = SampleGame::get([](Role& role) {
            role.get<Profile>().level = 60;
            for (int kind = 0; kind < 12; kind++)
                for (const int quality : {6003, 6103, 6203, 6303, 6403})
                    give(role, {ITEM_TYPE::zhenqi, quality + kind, 1});
        });
        setState(game, GAME_STATE::STATE_JINGYUAN);
        Visitor(show.stage).waitFor("@SpiritTen", 10s);
        Visitor(show.stage).pass(1s);

        constexpr int frames = 300;
        const double before = used();
        for (int i = 0; i < frames; i++) {
            show.stage.frame(Seconds(1 / 60.f));
            show.stage.paint();
        }
        std::printf("RESULT cpu=%.1f\n", (used() - before) * 1000 / frames);
    },
    Bench::Only);

}
