// Somebody on his first evenings, as most people are: he does each lesson, then always the next stage, and
// nothing else. Another one also does what has a red dot.
#pragma once

#include "Lessons.h"
#include "rules/Defeats.h"
#include "rules/Fighter.h"

struct data_battle_battle;

class Beginner : public Account {
public:
    struct Way {
        bool tapsWhatShines = false;
        bool alwaysWins = false;  // To see with what he comes to each stage.
    };
    Beginner(uint32_t seed, const Way&);

    void visit();  // As long as his stamina and his patience last.
    std::vector<Fighter> team();

    std::function<void(const data_battle_battle&)> begins;  // A fight for a stage that he hasn't won.
    std::function<void(const data_battle_battle&, bool isWon)> fought;  // Also where he only grows.

private:
    void play();
    int stageToGrowIn();  // 0 when he can go on.
    bool fight();  // False when he can't.
    bool tryToWin(const data_battle_battle&);

    void tapWhatShines();
    void recruit();
    void takeGifts();
    void takeMissions();
    void takeCarnival();
    bool grow();  // By one step. False when nothing is left that helps.
    bool strengthen();
    void doMissions();

    const Way m_way;
    Lessons m_lessons{*this, [this] { return fight(); }};
    Defeats m_defeats;
    int m_lost = 0;  // Since he came.
    int m_day = 0;  // Whose missions he has done.
};
