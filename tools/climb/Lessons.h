// Does what the guide points at, button by button, as data_tutorial_tutorial has it. What each button does
// stands in Lessons.cpp: one that is missing there is named at once.
#pragma once

#include "Account.h"

#include "data/data_tutorial_tutorial.h"
#include "network/messages/Ids.h"

class Lessons {
public:
    // Some lead to the next stage: fight() is false when he can't fight.
    Lessons(Account&, std::function<bool()> fight);

    void follow();  // All that there is to learn at his level.

private:
    using Step = data_tutorial_tutorial;
    using Press = bool (Lessons::*)();  // False: it isn't there, or can't be pressed.
    static Press pressOf(const Step&);

    const Step* due();
    bool press(const Step&);

    bool goOn() { return true; }
    bool fightNext() { return m_fight(); }
    bool sweep();
    bool takeBox();

    bool openLineUp();
    bool chooseLastPlace();
    bool chooseFreePlace();
    bool chooseWhoeverWaits();
    bool seat();
    bool teach();
    bool chooseWeapon();
    bool chooseBook();
    bool putOn();
    bool strengthen();
    bool chooseFood();
    bool feed();
    bool equipQuickly();
    bool putOnOrb();
    bool putOnPet();

    bool recruit();
    bool recruitGreat();
    bool advanceLead();
    bool signIn();
    bool snatch();
    bool bind();
    bool fightInArena();
    bool fightElite();
    bool gatherOrb();
    bool learnTalent();
    bool drawPet();

    ObjectId heroHere();  // 0: nobody.
    bool spendSoul(int levels);
    bool putOnBest(int kind);

    Account& m_he;
    const std::function<bool()> m_fight;
    int m_plot = 0;
    int m_pos = 1, m_subpos = 0;  // Of the line-up.
    std::vector<ObjectId> m_food;
};
