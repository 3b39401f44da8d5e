// A whole fight: its waves one after the other, and what a player may do meanwhile.
#pragma once

#include "game/Battle/Battle.h"
#include "game/Battle/BattleEntrance.h"
#include "utility/GameAudio.h"

class BattleLayer final : public Node {
public:
    BattleLayer(Game&, BattleParams<BattleWave>);

    BattleField& field() { return m_field; }

protected:
    void onEnter() override;
    void onExit() override;
    Touched touchBegan(const Touch&) override;

private:
    void ask();
    void come(const BattleWave&);
    void showTeam(int side, const std::vector<BattleCardEntry>&);
    std::vector<BattleCardEntry> teamAhead() const;

    void arise();
    void meet();
    void refill();
    void fight();
    void waveOver();
    void over();
    void pause(BattleMoment, int number, std::function<void()> then);

    void showRound(int);
    void tellDamage(int64_t all);
    void skipStory();
    void changeSpeed();
    void setSpeedStep(int);
    void trySkip();
    void skip();

    Game& m_game;
    const BattleParams<BattleWave> m_battle;
    const BattleStage m_stage;
    BattleField& m_field;

    BattleWave m_wave;
    int m_number = 1;
    enum class Phase { Waiting, ComingIn, Playing, WaveOver, Over } m_phase = Phase::Waiting;
    BattleEntrance* m_entrance = nullptr;
    BattlePlayback* m_playback = nullptr;
    bool m_stands = false;  // The own team, and waits for the foes.
    bool m_hasWalked = false;  // It went ahead of them.

    GameAudio::Music m_musicBefore;
    int m_round = 0;
    int64_t m_damage = 0, m_damageBefore = 0;  // To the foes, and in the waves before.
    int m_speedStep = 1;
    bool m_tellsSpeed = true;
};
