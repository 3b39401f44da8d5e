/*
 * Registers three samples of the team picker: a team of four, a wounded roster with six chosen,
 * and one with nobody chosen yet. Each builds its roster in choice(), then open() readies the
 * sample game, fills the team from the head of the roster and hands everything to chooseTeam().
 */
#include "data/data_card_card.h"
#include "engine/Sample.h"
#include "game/SampleGame.h"
#include "game/form/form.h"

namespace {

TeamChoice choice(bool isHurt)
{
    TeamChoice choice{.hint = "三波敌人，中间不歇。带一个会治伤的。",
        .needed = 151,
        .withoutNeeded = "@zhenshenerror3",
        .chosen = [](const auto&) {}};
    choice.heroes.push_back({.id = 1, .resId = 1, .cls = 3, .level = 42});
    // Levels fall as the list grows: the first card added gets 42 - 1 = 41, the 28th hero 15.
    for (const data_card_card& card : table<data_card_card>())
        if (card.id > 100 && card.id < 500 && card.id % 3 == 1 && choice.heroes.size() < 28)
            choice.heroes.push_back({.id = card.id,
                .resId = card.id,
                .cls = card.id % 4,
                .level = int(42 - choice.heroes.size())});
    for (size_t i = 0; isHurt && i < choice.heroes.size(); i++) {
        // Index 6 is dead and stands just past the six that the wounded sample picks. The others
        // stay alive: the last possible index, 27, still has 9800 - 8100 = 1700.
        choice.heroes[i].life = i == 6 ? 0 : 9800 - int64_t(i) * 300;
        choice.heroes[i].fullLife = 9800;
    }
    return choice;
}

void open(TeamChoice choice, size_t chosen)
{
    Game& game = SampleGame::get();
    SampleGame::stand(game);
    for (size_t i = 0; i < chosen; i++)
        choice.team.push_back({choice.heroes[i].id, int(i) + 1});
    chooseTeam(game, std::move(choice));
}

const Sample team("Team", [](Scene&) { open(choice(false), 4); });
const Sample hurt("Team: wounded", [](Scene&) { open(choice(true), 6); });
const Sample nobody("Team: nobody yet", [](Scene&) {
    TeamChoice later = choice(false);
    later.purpose = TeamChoice::For::Later;
    open(later, 0);
});

}
