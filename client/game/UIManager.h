// Keeps the few screens that are dear to build and often visited alive between visits, with all they show:
//
//     auto& ui = change.game.get<UIManager>();
//     ui.layer<BigMapLayer>().setEnterMsg(...);
//     change.show(ui.newScene<BigMapLayer>("BigMapLayer"));
#pragma once

#include "engine/Stage.h"

#include <memory>
#include <string_view>
#include <typeindex>
#include <unordered_map>

class Game;

class UIManager {
public:
    explicit UIManager(Game& game)
        : m_game(game)
    {
    }

    template <class Layer> Layer& layer()  // Made when it is first asked for.
    {
        std::shared_ptr<Kept>& kept = m_layers[typeid(Layer)];
        if (!kept) {
            kept = std::make_shared<Kept>();
            kept->layer = (kept->away = std::make_unique<Layer>(m_game)).get();
        }
        return static_cast<Layer&>(*kept->layer);
    }
    template <class Layer> std::unique_ptr<Scene> newScene(std::string_view name)
    {
        layer<Layer>();
        return host(m_layers[typeid(Layer)], name);
    }
    void releaseUI();  // The next player finds nothing of it.

private:
    struct Kept {
        Node* layer = nullptr;  // Nothing once it is released.
        std::unique_ptr<Node> away;  // The layer, while no scene shows it.
    };
    class Host;
    static std::unique_ptr<Scene> host(std::shared_ptr<Kept>, std::string_view name);

    Game& m_game;
    std::unordered_map<std::type_index, std::shared_ptr<Kept>> m_layers;
};
