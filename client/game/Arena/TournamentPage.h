// A tab of the tournament. It asks by itself what it shows, and whom the player wants to fight there it tells
// the scene, which sees to the rest and has it ask() anew.
#pragma once

#include "engine/Node.h"
#include "game/Game.h"
#include "network/messages/tournament.h"

class TournamentPage : public Node {
public:
    struct Foe {
        biwuSystem::Challenge why = biwuSystem::Challenge::Duel;
        int64_t roleId = 0;
        std::string name;
    };
    struct Place {
        Game& game;
        Size size;
        std::function<void(const Foe&)> fight;
    };
    explicit TournamentPage(const Place& place)
        : m_game(place.game)
        , m_fight(place.fight)
    {
        setSize(place.size);
    }
    virtual void ask() = 0;
    // What is refused was chosen from an old list, or too late in the day.
    void failed(const Failure& failure)
    {
        failure.tip();
        if (failure.why == Failure::Refused)
            ask();
    }

protected:
    template <class M> void askFor(const M& message)  // The answer comes by onReply.
    {
        m_game.server.send(
            message, *this, [](const typename M::Reply&) {}, [](const Failure& failure) { failure.tip(); });
    }

    Game& m_game;
    const std::function<void(const Foe&)> m_fight;
};

std::unique_ptr<TournamentPage> makeDuels(const TournamentPage::Place&);
std::unique_ptr<TournamentPage> makeDuels(const TournamentPage::Place&, const biwuSystem::BaseInfo&);
std::unique_ptr<TournamentPage> makeEnemies(const TournamentPage::Place&);
std::unique_ptr<TournamentPage> makeHonourShop(const TournamentPage::Place&);
std::unique_ptr<TournamentPage> makeRanking(const TournamentPage::Place&);
