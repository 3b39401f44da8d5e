/*
 * Moves the player from one screen to another. Screens register an opener for their state; a
 * change looks that up, checks its gates, clears the stage down to its root and runs the opener
 * with a new StateChange. That object is kept in the Game until the next change replaces it, and
 * it ends in show(), which puts up the new scene, or in stay(), which gives back the old state.
 * isOnTheWay() and whenHeStays() read it to learn whether the player is about to leave.
 */
#include "game/GameStateManager.h"

#include "engine/Log.h"
#include "engine/Unique.h"
#include "game/OnTheWay.h"
#include "game/OpenCheck.h"
#include "network/Voice.h"
#include "utility/Guide.h"
#include "utility/TipLabel.h"

namespace {

struct Registered {
    std::vector<OPENCHECK_TYPE> gates;
    StateScreen::Open open;
};

std::map<GAME_STATE, Registered>& screens()
{
    // Made on first use, because the StateScreens that fill it are static objects of many files,
    // built in no fixed order.
    static std::map<GAME_STATE, Registered> s_screens;
    return s_screens;
}

// What a player is told who may not go there yet.
std::optional<std::string> refusal(const std::vector<OPENCHECK_TYPE>& gates, const Player& player)
{
    std::optional<std::string> prompt;
    for (const OPENCHECK_TYPE feature : gates) {
        const auto answer = OpenCheck::getOpenLevelById(feature, player);
        if (answer.open)
            return {};
        // The first closed gate's prompt is kept. Without gates there is none, and nobody is
        // refused.
        prompt = prompt.value_or(answer.prompt);
    }
    return prompt;
}

struct LatestChange {
    std::unique_ptr<StateChange> change;
};

// What the main menu has opened on its own scene.
void closeSubmenus()
{
    Scene* scene = Stage::get().scene();
    // Several popups may share a tag, so each tag is asked for until nothing answers to it.
    for (int tag = MAIN_MENU_SUBMENU::XIAKE; scene && tag <= MAIN_MENU_SUBMENU::SHOP; tag++)
        while (Node* popup = scene->child(tag))
            popup->remove();
}

void change(Game& game, GAME_STATE next, std::any message)
{
    const auto screen = screens().find(next);
    if (screen == screens().end()) {
        logLine("no screen for state " + std::to_string(int(next)));
        return show_tip_label("@HintPause");
    }
    const auto& [gates, open] = screen->second;
    if (const auto prompt = refusal(gates, game.player))
        return show_tip_label(*prompt);
    Stage::get().popToRoot();
    auto& latest = game.get<LatestChange>().change;
    // Read before the old change is replaced. If A is shown and B still waits for its answer when
    // C is asked for, this is A, so a failing C leads back to what the player sees.
    const GAME_STATE before = latest ? latest->before() : game.currentState;
    latest = std::make_unique<StateChange>(game, before, std::move(message));
    game.currentState = next;
    try {
        open(*latest);
    } catch (...) {
        // Does nothing if the opener failed after show().
        latest->stay();
        throw;
    }
}

}

StateScreen::StateScreen(GAME_STATE state, Open open)
    : StateScreen(state, {}, open)
{
}

StateScreen::StateScreen(GAME_STATE state, std::vector<OPENCHECK_TYPE> gates, Open open)
{
    addUnique(screens(), state, {std::move(gates), open}, "screens of the state");
}

void ChangeState(Game& game, GAME_STATE next, std::any message)
{
    if (next != game.currentState)
        change(game, next, std::move(message));
    else if (next == GAME_STATE::STATE_MAIN_MENU)
        closeSubmenus();
}

void setState(Game& game, GAME_STATE state, std::any message)
{
    change(game, state, std::move(message));
}

bool isOnTheWay(Game& game)
{
    const auto& latest = game.get<LatestChange>().change;
    return latest && !latest->life().over();
}

// Also when the next screen is there and this one has its last turn, and while he waits for what he has done.
static bool isLeaving(Game& game, const Node& screen)
{
    const Node* scene = &screen;
    while (scene->parent())
        scene = scene->parent();
    return isOnTheWay(game) || Voice::get().waits() || scene != Stage::get().scene();
}

void whenHeStays(Game& game, Node& screen, std::function<void()> lead)
{
    screen.after(0s, [&game, &screen, lead = std::move(lead)] {
        if (!isLeaving(game, screen))
            return lead();
        screen.after(1s, [&game, &screen, lead] { whenHeStays(game, screen, lead); });
    });
}

void StateChange::show(std::unique_ptr<Scene> scene)
{
    // Ended first, so that a new scene that asks on entering finds no change under way.
    m_life.end();
    Scene& shown = *scene;
    Stage::get().replace(std::move(scene));
    shown.after(0s, screenReady);  // What it said while it was built, it said before it was there.
}

void StateChange::stay()
{
    if (m_life.over())
        return;
    m_life.end();
    game.currentState = m_before;
}
