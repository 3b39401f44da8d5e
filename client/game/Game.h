// What lives from the first login to the end of the run: the player, the server's ear, and a heart. Screens
// are given it and reach for no global.
#pragma once

#include "game/Player.h"
#include "network/RequestHelper.h"

#include <memory>
#include <typeindex>
#include <unordered_map>

class Node;
struct EnterReply;
struct HeartReply;

class Game {
public:
    Game();  // Needs the stage.

    Player player;
    RequestHelper server{player};
    GAME_STATE currentState = GAME_STATE::STATE_LOGO;  // Kept by the state machine.
    bool isCanSkipGame = false;  // The tutorial may be skipped.

    // The one store of a kind of things: m_game.get<HeroModel>(). It is made when somebody first asks for it
    // and goes with the role it belongs to. A store that hears replies takes the Game in its constructor.
    template <class Model> Model& get()
    {
        std::shared_ptr<void>& model = m_models[typeid(Model)];
        if (!model) {
            if constexpr (std::constructible_from<Model, Game&>)
                model = std::make_shared<Model>(*this);
            else
                model = std::make_shared<Model>();
        }
        return *static_cast<Model*>(model.get());
    }

    // Asks for the player's numbers and red dots. What comes next comes in any case; until they are told,
    // they are asked for again, unseen.
    void updateBaseData(const Node& owner, std::function<void()> done);

    void forget();  // All that belongs to the role, so that the next player finds nothing of it.
    const Life& life() const { return m_life; }

private:
    void entered(const EnterReply&);
    void askLater(const Failure&, int tries = 0);
    void heart();
    void heard(const HeartReply&);
    void tellChanges();

    Life m_life;
    int m_heartTime;
    int m_later = 0;  // When the player's numbers are asked for again.
    bool m_inside = false;  // In the game, as the last heart found him.
    std::pair<std::string, int> m_owner;  // Whose role it is: account and server.
    std::vector<std::vector<int64_t>> m_told;  // The numbers that screens have heard of.
    std::unordered_map<std::type_index, std::shared_ptr<void>> m_models;
};
