// Somebody on his first evenings, as most people are: he does each lesson, then always the next stage, and
// nothing else. Another one also does what has a red dot.
#pragma once

#include "Lessons.h"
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
    std::function<void(const data_battle_battle&, bool isWon)> fought;

private:
    void play();
    bool fight();  // False when he can't.
    bool tryToWin(const data_battle_battle&);
    bool isStuck() const;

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
    int m_lost = 0;  // Since he came,
    int m_lostHere = 0;  // and to the stage that is next:
    int64_t m_beaten = 0;  // the last time with this power.
    int m_day = 0;  // Whose missions he has done.
};
