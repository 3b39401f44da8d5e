// Two full teams of heroes who fight at triple speed, as long as it is measured.
#include "Bench.h"
#include "Show.h"

#include "data/ZipLoader.h"
#include "game/Battle/BattleLayer.h"
#include "game/Game.h"
#include "server/game/fight/SampleFights.h"

namespace {

class Fight final : public Scene {
public:
    Fight()
    {
        openPackages();
        using namespace SampleFights;
        // The fight is recorded once and the same record is played again and again, so the rounds
        // are alike.
        m_record = record(team({101, 205, 153, 110, 401, 162}), team({151, 201, 103, 210, 451, 160}), 7);
        m_game.player.m_level = 60;
    }
    void change(int frame)
    {
        if (!m_isOver)
            return;
        // Cleared before the layer exists, so that an end reported while it is being made isn't
        // overwritten.
        m_isOver = false;
        // The callback ended only sets the flag. The old layer is removed here, at a later change,
        // so it isn't destroyed from within its own callback.
        removeChildren();
        const auto start = std::chrono::steady_clock::now();
        add<BattleLayer>(m_game,
            BattleParams<BattleWave>{.kind = ARENA_FUBEN,
                .ask = [this](int, auto play) { play({m_record}); },
                .ended = [this](const BattleWave&) { m_isOver = true; }});
        if (frame == 0) {
            Stage::get().paint();
            const std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - start;
            std::printf("opened in %.1f ms\n", time.count());
        }
    }

private:
    Game m_game;
    BattleRecord m_record;
    // Starts as true so that the first change opens a battle.
    bool m_isOver = true;
};

const Bench playback("playback", showScene<Fight>, Bench::Only);

}
