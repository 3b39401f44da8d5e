/*
 * Carries a fight from its request to its result. fightStage makes one StageFight and gives
 * openBattle two callbacks that share it: ask sends the request and enters the outcome into the
 * player and MapModel, and ended shows the result against the stars and the progress noted
 * beforehand. The first fight after the prologue takes the same way, but leads into its field.
 */
#include "game/Maps/StageFight.h"

#include "data/data_battle_battle.h"
#include "game/GameStateManager.h"
#include "game/Maps/Maps.h"
#include "game/owned/MapModel.h"
#include "game/popups/ShengjiLayer.h"
#include "rules/CampaignRules.h"

namespace {

class StageFight {
public:
    StageFight(Game& game, int stage, int grade, std::function<void()> leave)
        : m_game(game)
        , m_stage(table<data_battle_battle>().get(stage))
        , m_grade(grade)
        , m_leave(std::move(leave))
    {
    }

    int starsBefore() const { return m_starsBefore; }
    const Life& life() const { return m_life; }

    void ask(std::function<void(const StageFought&)> play)
    {
        m_game.server.send(
            sendNormalBattle{m_stage.id, m_grade}, *this,
            [this, play](const StageFought& reply) {
                if (reply.record().isWon()) {
                    // Only a win costs stamina; a loss is merely counted.
                    m_game.player.m_strength -= m_stage.power;
                    m_game.get<MapModel>().won(m_stage.id, m_grade);
                    askAfterFight(m_game);
                } else {
                    m_game.get<MapModel>().lost(m_stage.id);
                }
                play(reply);
            },
            [this](const Failure& failure) {
                // A failure may also mean that the server has fought and its answer was lost, so
                // the true state is asked for.
                askAfterFight(m_game);
                m_leave();  // The field asks for its stages by itself.
                failure.tip();
            });
    }

    void ended(const StageFought& reply)
    {
        const bool won = reply.record().isWon();
        showResult(m_game,
            {.won = won,
                .name = m_stage.name,
                .difficulty = m_grade,
                .stars = won ? m_grade : m_starsBefore,
                .mostStars = m_stage.star,
                .things = reply.things,
                .coins = reply.coins,
                .before = m_before,
                .leave = m_leave});
        // A reply without a level counts as 0 and opens nothing. From 50 to 51 the level's window
        // opens over the result.
        if (const int level = reply.level.value_or(0); level > m_before.level)
            ShengjiLayer::open(m_game, m_before.level, level);
    }

private:
    Game& m_game;
    const data_battle_battle& m_stage;
    const int m_grade;
    const std::function<void()> m_leave;
    // Noted when the fight is made, before ask changes the player and the model.
    const Progress m_before{m_game.player};
    const int m_starsBefore = m_game.get<MapModel>().stage(m_stage.id).star;
    Life m_life;
};

// The first fight follows the prologue, before the player has seen any map.
const StateScreen first(GAME_STATE::STATE_BATTLE_FISRT, [](StateChange& change) {
    Game& game = change.game;
    change.stay();
    fightStage(game, CampaignRules::firstStage, 1,
        [&game] { openField(game, CampaignRules::fieldOf(CampaignRules::firstStage)); });
});

}

void fightStage(Game& game, int stage, int grade, std::function<void()> leave)
{
    // Both callbacks hold it, so it lives as long as the battle keeps either of them.
    const auto fight = std::make_shared<StageFight>(game, stage, grade, std::move(leave));
    openBattle<StageFought>(game,
        {.kind = NORMAL_FUBEN,
            .id = stage,
            .star = fight->starsBefore(),
            .isPassed = grade <= fight->starsBefore(),
            .ask = [fight](int, auto play) { fight->ask(std::move(play)); },
            .ended = [fight](const StageFought& reply) { fight->ended(reply); }});
}
