// Plays a fight that the server has decided. Campaign, dungeons, ladders, tower, guild and bosses all come
// here:
//
//     openBattle<PveReply>(m_game, {
//         .kind = NORMAL_FUBEN,
//         .id = 110101,
//         .ask = [this](int wave, auto play) {
//             m_game.server.send(sendNormalBattle{.id = 110101, .type = 1}, *this, play,
//                 [](const Failure& failure) { failure.tip(), leaveBattle(); });
//         },
//         .ended = [this](const PveReply& reply) { showResult(reply); },
//     });
//
// The reply tells of its record by a function: const BattleRecord& record() const. One of several waves has
// int nextWave() const besides, the number of the wave that follows, 0 for none.
//
// A fight lies over the screen that opened it, which is as it was when it is left. What is opened in ended()
// stands over the field.
#pragma once

#include "game/GameConst.h"
#include "network/messages/BattleRecord.h"
#include "network/messages/Reward.h"

#include <functional>
#include <memory>
#include <optional>

class Game;
struct Player;

template <class Reply> struct BattleParams {
    FightType kind = NORMAL_FUBEN;
    int id = 0;  // The stage or dungeon, for kinds that have several.
    int star = 0;  // Won here so far. Until the first, the story is told, and some stages lend a team.
    std::string opponent = {};  // What the foes' lead is called, when he is another player's own hero.
    bool isPassed = false;  // Once beaten, a stage or floor can be skipped at any level.

    // Brings a wave, from 1. Who has the reply already gives it to play at once.
    std::function<void(int wave, std::function<void(const Reply&)> play)> ask;
    std::function<void(int64_t all)> damaged = {};  // What the foes have lost so far, after each blow.
    std::function<void(int number)> round = {};
    std::function<void(const Reply& last)> ended = {};
};

struct BattleWave {
    BattleRecord battle;
    int next = 0;

    const BattleRecord& record() const { return battle; }
    int nextWave() const { return next; }
};

void openBattle(Game&, BattleParams<BattleWave>);
void leaveBattle();  // Back to the screen that opened it; ChangeState goes elsewhere.

// How far a player is on his way to the next level.
struct Progress {
    int level = 0;
    float part = 0;
    explicit Progress(const Player&);
};

// Shows in ended() how a fight in the campaign or a dungeon has ended. Its button and the back key leave();
// when that fails, they may be pressed again.
struct FightResult {
    bool won = false;
    std::string name = {};  // Of the stage.
    int difficulty = 0;  // 1 to 7; 0 shows none.
    int stars = 0, mostStars = 0;
    std::vector<RewardTriple> things = {}, coins = {};
    Progress before;  // The fight.
    std::optional<int64_t> power = {};  // Of who fought, when it wasn't the line-up.
    std::function<void()> leave = leaveBattle;
};
void showResult(Game&, FightResult);

// What a fight has brought, and what it took, is known to the server alone: asks for the player's numbers,
// and has the lists of his things loaded before their next use.
void askAfterFight(Game&);

template <class Reply> void openBattle(Game& game, BattleParams<Reply> given)
{
    const auto last = std::make_shared<Reply>();
    openBattle(game,
        BattleParams<BattleWave>{
            .kind = given.kind,
            .id = given.id,
            .star = given.star,
            .opponent = std::move(given.opponent),
            .isPassed = given.isPassed,
            .ask =
                [last, ask = std::move(given.ask)](int wave, auto play) {
                    ask(wave, [last, play](const Reply& reply) {
                        *last = reply;
                        BattleWave next{reply.record()};
                        if constexpr (requires { reply.nextWave(); })
                            next.next = reply.nextWave();
                        play(next);
                    });
                },
            .damaged = std::move(given.damaged),
            .round = std::move(given.round),
            .ended =
                [last, ended = std::move(given.ended)](const BattleWave&) {
                    if (ended)
                        ended(*last);
                },
        });
}
