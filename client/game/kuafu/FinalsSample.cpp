// The war's finals from the first bets to the champions.
#include "engine/Sample.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "game/kuafu/Finals.h"
#include "game/kuafu/SignUpBox.h"
#include "game/kuafu/Toast.h"
#include "game/kuafu/WarModel.h"
#include "game/kuafu/WarSample.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/cross/Finals.h"

namespace {

using cross::Division;

// Opens the real finals screens on a sample game, each at an hour that brings the wanted state.
// enterFinals() sets the clock, prepares the role on the server's side and tells the client's
// model of the stage. openList() fetches the trees and then a list, because the windows for bets
// and bouts need both. The samples join these with an hour and, for the list of bets, with
// haveBets().
constexpr int s_sunday = 7;

Game& enterFinals(int hour, const std::function<void(Role&)>& change = {})
{
    // The clock comes first, because the stage and the finals read below depend on the hour.
    SampleGame::waitUntil(s_sunday, hour);
    cross::checkOpen::Reply told;
    Game& game = SampleGame::get([&](Role& role) {
        train(role, 60);
        role.get<Purse>().silver = 250'000;
        War::enter(role);
        // Filled while the role is at hand and heard by the model only after the game exists, so
        // `told` has to outlive the callback.
        told = {War::stage(role.world), War::finals(role.world).season, {}};
        // Runs last, so `change` finds a role that has already entered the war.
        if (change)
            change(role);
    });
    game.get<WarModel>().hear(told);
    SampleGame::stand(game);
    return game;
}

// Places one bet for each round and division that has at least two players, so rounds not reached
// yet are left out.
void haveBets(Role& role)
{
    auto& finals = War::finals(role.world);
    for (int round = 1; round <= 4; round++)
        for (const Division division : {Division::Supreme, Division::Renowned}) {
            const std::vector<int> in = finals.tree(division).in(round);
            if (in.size() < 2)
                continue;
            // Ids count on from the bets already there, beginning with 1 in an empty list. The
            // choice alternates by round: in[1] in rounds 1 and 3, in[0] in rounds 2 and 4.
            finals.bets.push_back({.id = int(finals.bets.size()) + 1,
                .by = {role.world.idx, role.id},
                .division = division,
                .round = round,
                .match = {in[0], in[1]},
                .on = in[size_t(round) % 2]});
        }
    // Shows a claimed bet beside unclaimed ones. front() needs at least one bet, so the first
    // round must have its players by the hour chosen.
    finals.bets.front().claimed = true;
}

// Asks twice, one question inside the other's answer. The trees are copied into the inner handler,
// since the first reply is gone when the list arrives; on failure nothing opens.
template <class Question, class Open> void openList(Game& game, const Question& question, Open open)
{
    Scene& scene = *Stage::get().scene();
    game.server.send(
        cross::crossStakeList(), scene,
        [&game, &scene, question, open](const cross::crossStakeList::Reply& reply) {
            const FinalsTrees trees{
                FinalsTree(reply, Division::Supreme), FinalsTree(reply, Division::Renowned)};
            game.server.send(
                question, scene, [trees, open](const auto& list) { open(list, trees); },
                [](const Failure&) {});
        },
        [](const Failure&) {});
}

const Sample signUp("War: sign-up", [](Scene&) { openWar(6, 12); });
const Sample schedule("War: schedule", [](Scene&) { openWar(s_sunday, 18); });
const Sample sure("War: sign-up box", [](Scene&) {
    SampleGame::stand(SampleGame::get());
    askToSignUp([] {}, [] {});
});
const Sample knockout("War: knockout", [](Scene&) {
    SampleGame::stand(SampleGame::get());
    tellSignedUp(286);
});

const Sample bets("War finals: first bets", [](Scene&) { openFinals(enterFinals(18)); });
const Sample rounds("War finals: three rounds", [](Scene&) { openFinals(enterFinals(20)); });
const Sample over("War finals: over", [](Scene&) { openFinals(enterFinals(22)); });

const Sample ownBets("War finals: bets", [](Scene&) {
    Game& game = enterFinals(20, haveBets);
    openList(game, cross::crossStakeHistory(),
        [&game](const auto& bets, const auto& trees) { openBets(game, bets, trees); });
});
const Sample bouts("War finals: bouts", [](Scene&) {
    std::string account;
    int server = 0;
    Game& game = enterFinals(22, [&](Role& role) {
        const auto& tree = War::finals(role.world).tree(Division::Supreme);
        // The single winner of the last round fought, as an index into the players. He is the
        // champion only when the final is over, hence the hour 22.
        Role& champion = War::roleOf(role.world, tree.players[size_t(tree.won.back()[0])]);
        const cross::Player told = War::tell(role, champion);
        account = told.account;
        server = told.server;
    });
    // Can be made only now, as the callback of enterFinals() fills account and server. The same
    // question fetches the list and goes on to openBouts().
    const cross::crossBattleInfoHistory question{account, server};
    openList(game, question, [&game, question](const auto& bouts, const auto& trees) {
        openBouts(game, "@RaceReplay", question, bouts, trees);
    });
});
const Sample bet("War finals: bet", [](Scene&) {
    Game& game = enterFinals(18);
    // Only the trees are wanted here; the list of bets is ignored, and the empty callback sends no
    // bet.
    openList(game, cross::crossStakeHistory(), [&game](const auto&, const auto& trees) {
        askForBet(game, trees[0].players[0], trees[0].players[1], [](const FinalsTree::Player&) {});
    });
});

const Sample toast("War: toast", [](Scene&) { openToast(enterFinals(22), 7, [](int) {}); });

}
