// The road with the player's own cart on it, and what opens over it.
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/yabiao/EscortPopups.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/detainDart/Carts.h"

namespace {

using namespace yaBiaoSystem;

// Prepares the role on the server before the game is handed out, so that the first question about
// the road already finds the cart and the others.
Game& enterRoad(int gone = -1)  // Seconds ago the own cart was sent, if at all.
{
    Game& game = SampleGame::get([&](Role& role) {
        train(role, 42);
        // Brings endurance to exactly 24, whatever it was: at 10 it adds 14.
        role.get<Endurance>().add(24 - role.get<Endurance>().now());
        people(role);  // Makes the others, which takes a busy machine longer than clients wait.
        if (gone >= 0)
            Carts::send(role.world, role.id, role.get<Profile>().level, 4, gone);
    });
    SampleGame::stand(game);
    return game;
}

void openRoad(int gone = -1)
{
    ChangeState(enterRoad(gone), GAME_STATE::STATE_YABIAO_SCENE);
}

const Sample road("Escort", [](Scene&) { openRoad(); });
// If the way takes 1800 seconds, 400 of them put the cart at 20 + 1300 * 400 / 1800, about 309.
const Sample underway("Escort: underway", [](Scene&) { openRoad(400); });
const Sample arrived("Escort: arrived", [](Scene&) { openRoad(1800); });

const Sample choice("Escort: the carts", [](Scene&) {
    Game& game = enterRoad();
    game.server.send(
        carSelectState(), game,
        [&game](const CartChoice& choice) { openCartChoice(game, choice, [](int, const std::string&) {}); },
        [](const Failure&) {});
});

// Asks twice in a row: first for the road, then for the first of the others on it. With nobody
// there, or no cart in the answer, nothing opens.
const Sample another("Escort: another's cart", [](Scene&) {
    Game& game = enterRoad();
    const auto inspect = [&game](const CartEntry& cart) {
        game.server.send(
            getCarInfo{std::to_string(cart.roleId), cart.key}, game,
            [&game, cart](const CartDetail& detail) {
                if (detail.cart)
                    openCart(game, cart, detail, {[] {}, [](const auto&...) {}});
            },
            [](const Failure&) {});
    };
    // The lambda is handed on by copy, since the answer may come after this function has returned.
    game.server.send(
        yaBiaoSystem::getBaseInfo(), game,
        [inspect](const RoadState& road) {
            if (!road.others.empty())
                inspect(road.others.front());
        },
        [](const Failure&) {});
});

}
