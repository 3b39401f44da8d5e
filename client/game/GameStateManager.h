// The one way from screen to screen: ChangeState(m_game, GAME_STATE::STATE_MAIL). Each screen registers
// itself for its state, in its own file:
//
//     static const StateScreen mails(GAME_STATE::STATE_MAIL, [](StateChange& change) {
//         change.show(std::make_unique<MailScene>(change.game));
//     });
//
// One that opens for a player at some level names what must be open for him, one of them where there are
// several:
//
//     static const StateScreen mails(GAME_STATE::STATE_MAIL, {OPENCHECK_TYPE::Mail}, [](StateChange& change)
//     {
//
// One that needs something from the server first shows itself with the answer:
//
//     static const StateScreen members(GAME_STATE::STATE_GUILD_ALLMEMBER, [](StateChange& change) {
//         change.ask(showAllMember(), [&change](const Members& all) {
//             change.show(std::make_unique<GuildMemberScene>(change.game, all));
//         });
//     });
#pragma once

#include "constant/GameState.h"
#include "constant/OpenCheckType.h"
#include "engine/Stage.h"
#include "game/Game.h"

#include <any>
#include <stdexcept>

// On the way to another screen. Until that is shown, the player sees the old one; when it can't be, he keeps
// it. Who goes elsewhere meanwhile hears no more of it.
class StateChange {
public:
    StateChange(Game& whose, GAME_STATE before, std::any message)
        : game(whose)
        , m_before(before)
        , m_message(std::move(message))
    {
    }

    Game& game;

    // What the screen is told by whoever asked for it: a tab, a page, a record.
    template <class T> T message(T otherwise = {}) const
    {
        if (!m_message.has_value())
            return otherwise;
        if (const T* told = std::any_cast<T>(&m_message))
            return *told;
        throw std::logic_error("a screen was told something of another type than it takes");
    }

    template <class M, class Answered> void ask(M message, Answered answered)
    {
        game.server.send(std::move(message), *this, std::move(answered), [this](const Failure& failure) {
            failure.tip();
            stay();
        });
    }
    void show(std::unique_ptr<Scene>);
    void stay();

    GAME_STATE before() const { return m_life.over() ? game.currentState : m_before; }
    const Life& life() const { return m_life; }

private:
    const GAME_STATE m_before;
    const std::any m_message;
    Life m_life;
};

class StateScreen {
public:
    using Open = void (*)(StateChange&);
    StateScreen(GAME_STATE, Open);
    StateScreen(GAME_STATE, std::vector<OPENCHECK_TYPE> gates, Open);
};

void ChangeState(Game&, GAME_STATE, std::any message = {});
void setState(
    Game&, GAME_STATE, std::any message = {});  // Builds the screen anew, also when it's the current one.
inline void resetState(Game& game)
{
    game.currentState = GAME_STATE::STATE_LOGO;
}  // Nobody is in the game.
