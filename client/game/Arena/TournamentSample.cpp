// The tournament by day and by night, and the top lists, as a player in the middle finds them.
#include "engine/Sample.h"
#include "game/Arena/RankDetailBox.h"
#include "game/Game.h"
#include "game/GameStateManager.h"
#include "game/SampleGame.h"
#include "server/game/Others.h"
#include "server/game/People.h"
#include "server/game/Things.h"
#include "server/game/tournament/Contest.h"

namespace {

// Prepares a role and puts its game on the stage. A sample can add its own change, which runs last
// and so finds the role trained and the others already made.
Game& enterSample(const std::function<void(Role&)>& change = {})
{
    Game& game = SampleGame::get([&](Role& role) {
        train(role, 42);
        give(role, {.id = Money::honour, .num = 2460});
        people(role);  // Makes the others, which takes a busy machine longer than clients wait.
        if (change)
            change(role);
    });
    SampleGame::stand(game);
    return game;
}

// Sets the time first and enters afterwards, so that the tournament is already in the wanted state
// when its scene asks for the info. tab goes along as the message of the state change.
void openTournament(int tab, bool isNight = false)
{
    SampleGame::begin("tournamentWeek");
    if (isNight)
        SampleGame::waitUntil(3, 23);
    else
        SampleGame::begin("tournament");
    ChangeState(enterSample([](Role& role) {
        // Five opponents have a contest with the role, which gives the page of enemies something
        // to show.
        for (const Person& foe : opponents(role, 5, 1.1, 1.5))
            Tournament::contest(otherOf(role, foe.id), role, Tournament::Worth::Fair);
        // The role gets as many points as the third in the standings has, which brings it up among
        // the best. at throws if there are fewer than three.
        Tournament::award(role, Tournament::standings(role.world).at(2).points);
    }),
        GAME_STATE::STATE_BIWU, tab);
}

const Sample duel("Tournament", [](Scene&) { openTournament(0); });
const Sample night("Tournament: at night", [](Scene&) { openTournament(0, true); });
const Sample enemies("Tournament: enemies", [](Scene&) { openTournament(1); });
const Sample shop("Tournament: honour", [](Scene&) { openTournament(2); });
const Sample ranking("Tournament: ranking", [](Scene&) { openTournament(3); });

const Sample lists("Top lists", [](Scene&) { ChangeState(enterSample(), GAME_STATE::STATE_RANK_SCENE); });
const Sample player("Top lists: a player", [](Scene&) {
    RankListEntry entry;
    // The entry is filled inside the change, because the account has to be made out for this role.
    // It is read after enterSample has returned.
    Game& game = enterSample([&entry](Role& role) {
        const Person best = people(role).front();
        entry = {.rank = 1,
            .name = best.name,
            .account = best.accountFor(role),
            .level = best.level,
            .power = best.power,
            .resId = best.resId,
            .cls = best.cls};
    });
    openRankDetail(game, entry);
});

}
