/*
 * Opens the favour screens on a sample game. Two samples enter the game state with a prepared bag
 * and album; the others open the hero list and the goals directly with made-up numbers.
 */
#include "data/data_card_card.h"
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "game/jianghu/Register.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

namespace {

Game& game(std::map<int, int> presents)
{
    Game& game = SampleGame::get([&presents](Role& role) {
        role.get<Profile>().level = 60;
        role.get<Bag>().counts = std::move(presents);
        for (const int card : {101, 105, 204, 206, 401, 402})
            Album::note(role.get<Album>().heroes, card);
    });
    SampleGame::stand(game);
    return game;
}

const Sample presents("Favour", [](Scene&) {
    setState(game({{4901, 12}, {4902, 8}, {4903, 128}, {4904, 1}, {4905, 24}, {4909, 3}}),
        GAME_STATE::STATE_JIANGHULU);
});
const Sample without(
    "Favour without presents", [](Scene&) { setState(game({}), GAME_STATE::STATE_JIANGHULU); });

FavourGroups some()
{
    std::vector<jianghu::Favour> heroes;
    // Steps by 7 up to 325 and by 31 from there, as in 318, 325, 356. Each level is a remainder of
    // 31 and so lies in 0 to 30: card 101 gets 707 % 31 = 25.
    for (int card = 101; card < 560; card += card < 320 ? 7 : 31)
        heroes.push_back({card, card * 7 % 31});
    return grouped(heroes);
}
const Sample heroes(
    "Favour, all heroes", [](Scene&) { chooseHero(SampleGame::get(), some(), HAOJIE, 342, [](int) {}); });
const Sample goals("Favour, goals", [](Scene&) { showGoals(SampleGame::get(), 70); });

}
