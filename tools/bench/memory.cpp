// The memory that an evening needs: at home, after all screens were opened twice, and at most.
#include "Bench.h"

#include "data/ZipLoader.h"
#include "engine/Files.h"
#include "engine/Stage.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "server/game/Others.h"

#include <cstdio>
#include <fstream>
#include <thread>

namespace {

// Looks for the name with a colon among the words of the process's status and takes the number
// after it, in kB: 204800 becomes 200. Without such a name the result is 0.
double megabytes(const std::string& what)
{
    std::ifstream status("/proc/self/status");
    double kilobytes = 0;
    for (std::string word; status >> word;)
        if (word == what + ":")
            status >> kilobytes;
    return kilobytes / 1024;
}

// Keeps the stage running for the given time, or until isOver holds. An empty isOver isn't called,
// and the whole time passes.
void rest(Stage& stage, std::chrono::milliseconds time, const std::function<bool()>& isOver = {})
{
    const auto end = std::chrono::steady_clock::now() + time;
    while (std::chrono::steady_clock::now() < end && !(isOver && isOver())) {
        stage.frame(10ms);
        stage.paint();
        std::this_thread::sleep_for(10ms);
    }
}

// Not when there is no such screen, or not now.
bool open(Stage& stage, Game& game, GAME_STATE state)
{
    // The change may take some frames, so the stage runs until the state is reached, for 2 s at
    // most.
    ChangeState(game, state);
    rest(stage, 2s, [&] { return game.currentState == state; });
    if (game.currentState == state)
        rest(stage, isTrial() ? 50ms : 1200ms);
    return game.currentState == state;
}

const Bench evening(
    "evening",
    [] {
        openPackages();
        Files::addSearchPath("");
        Stage stage({.hidden = true});
        const auto grown = [](Role& role) { train(role, 80); };
        open(stage, SampleGame::get(grown), GAME_STATE::STATE_LOGIN);
        Game& game = SampleGame::get(grown);
        open(stage, game, GAME_STATE::STATE_MAIN_MENU);
        rest(stage, isTrial() ? 0s : 3s);
        std::printf("at home: %.0f\n", megabytes("VmRSS"));

        std::vector<GAME_STATE> screens;
        // Tries the numbers of the enum from the one to the other. Those that don't open are left
        // out of the second round.
        for (int state = int(GAME_STATE::STATE_ZHENRONG); state <= int(GAME_STATE::STATE_KUAFU_MAIN); state++)
            if (GAME_STATE(state) != GAME_STATE::STATE_LOGIN
                && GAME_STATE(state) != GAME_STATE::STATE_VERSIONCHECK
                && open(stage, game, GAME_STATE(state)))
                screens.push_back(GAME_STATE(state));
        for (const GAME_STATE state : screens)
            open(stage, game, state);
        rest(stage, isTrial() ? 0s : 3s);
        std::printf("after %zu screens: %.0f\n", screens.size(), megabytes("VmRSS"));
        // VmHWM is the peak since the process began, so it also holds what loading needed for a
        // short while.
        std::printf("at most: %.0f\n", megabytes("VmHWM"));
    },
    Bench::Only);

}
