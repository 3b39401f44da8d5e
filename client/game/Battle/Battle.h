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

#include "constant/Coin.h"
#include "game/GameConst.h"
#include "network/messages/BattleRecord.h"
#include "network/messages/VersusReply.h"
#include "utility/RewardEntry.h"
#include "utility/Versus.h"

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
bool isFighting();  // Or reads how the fight has ended. What opens by itself would go with it.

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

// How a fight against another player has ended, for all features that have such fights. What one lacks is
// left out. openVersus() plays the fight first, and asks for the player's numbers:
//
//     m_game.server.send(ArenaBattle{rank}, *this, [this, before](const ArenaFought& reply) {
//         openVersus(m_game,
//             {.fought = reply,
//                 .foe = {reply.told->name2, reply.told->attack2},
//                 .endurance = 2,
//                 .money = {Coins::Silver, Coins::Prestige, Coins::Experience},
//                 .levelBefore = before});
//     }, ...);
struct VersusResult {
    VersusReply fought;
    Versus::Fighter own = {};  // The player as he is now, unless told.
    Versus::Fighter foe = {};
    int endurance = 0;  // That it took.
    std::vector<Coin> money = {};  // Which of its coins are told.
    std::optional<int> points = {};  // For a ranking; less than none when they were lost.
    std::optional<RewardEntry> found = {};  // What the win has brought for sure, besides the cards.
    bool listsCoins = false;  // All that was won as things in a row, for who has no cards nor a replay.
    int levelBefore = 0;  // The fight. When the player's level has risen since, that is told too.

    struct Way {  // Onward, besides the confirm button: to fight again, to see the foe's line-up.
        std::string title;
        std::function<void()> go;
        bool isOpen = true;
    };
    std::vector<Way> ways = {};  // Up to two.
    FightType replay = DUOBAO_FUBEN;  // On whose ground it is played once more.
    std::function<void()> turned = {};  // All cards lie open.
    std::function<void()> leave = leaveBattle;  // After a failure it may be pressed again.
};
void showVersus(Game&, VersusResult);
void openVersus(Game&, VersusResult, FightType = ARENA_FUBEN);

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
