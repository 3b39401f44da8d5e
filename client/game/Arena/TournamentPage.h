// A tab of the tournament. It names the question whose answers it shows, by onReply, and whom the player
// wants to fight there it tells the scene, which sees to the rest and has it ask() anew.
#pragma once

#include "engine/Node.h"
#include "game/Game.h"
#include "game/Refresher.h"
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
    void ask() { m_refresher.askSeen(); }
    // What is refused was chosen from an old list, or too late in the day.
    void failed(const Failure& failure)
    {
        failure.tip();
        if (failure.why == Failure::Refused)
            ask();
    }

protected:
    Game& m_game;
    const std::function<void(const Foe&)> m_fight;
    Refresher& m_refresher{add<Refresher>(m_game)};
};

std::unique_ptr<TournamentPage> makeDuels(const TournamentPage::Place&);
std::unique_ptr<TournamentPage> makeDuels(const TournamentPage::Place&, const biwuSystem::BaseInfo&);
std::unique_ptr<TournamentPage> makeEnemies(const TournamentPage::Place&);
std::unique_ptr<TournamentPage> makeHonourShop(const TournamentPage::Place&);
std::unique_ptr<TournamentPage> makeRanking(const TournamentPage::Place&);
