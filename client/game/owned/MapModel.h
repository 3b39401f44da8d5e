// How far the player has come in the campaign, and what each field still has for him today. The store hears
// all replies that tell of it: a screen asks for what it misses, and looks in here:
//
//     const FieldReply* field = m_game.get<MapModel>().field(1101);
//
// Whoever hears that a stage was won says so, and map and field are right without another question:
//
//     m_game.get<MapModel>().won(stage, grade);
#pragma once

#include "engine/Signal.h"
#include "network/messages/battle.h"
#include "rules/Defeats.h"

class Game;

class MapModel {
public:
    explicit MapModel(Game&);

    Signal<> changed;

    int bigMap = 0, subMap = 0, level = 0;  // The furthest world, field and stage; 0 until the server tells.

    int newestWon() const;  // Stage; 0 until the server tells, and before the first.
    int newestOpen() const;  // Field: there he goes on.
    bool isTooYoung() const;  // For the furthest field.

    const std::map<int, int>* stars(int world) const;  // By field. Nothing until the server tells.
    const FieldReply* field(int id);  // Each day begins with all tries.
    StageState stage(int id);
    bool isExhausted(int stage);  // No tries are left today, as far as the server has told.
    bool hasBox(int worldOrField) const;  // One that can be claimed.

    void lookAhead();  // Asks for the furthest world unseen, so that its map opens at once.

    int sweepWait() const;  // Seconds until the next sweep, in every field,
    void setSweepWait(int seconds);
    int sweepPrice = 0;  // and the gold that ends the wait.
    std::vector<FullBag> fullBags;  // That have no room for spoils. Who makes room there takes them out.

    void won(int stage, int grade, int times = 1);
    void lost(int stage);
    bool isStuck() const { return m_defeats.isStuck(); }
    bool isTooWeak() const;  // For the stage that stops him.
    int stageToGrowIn();  // While he is too young or too weak to go on; else 0.

    int shownWorld() const { return m_chosen ? m_chosen : newestOpen() / 100; }
    void choose(int world) { m_chosen = world; }  // Until a fight opens a new one.

    int newField = 0, newWorld = 0;  // Opened by a fight, until the player has been told.

    const Life& life() const { return m_life; }

private:
    struct Day {
        FieldReply field;
        int day;
    };
    int today() const;
    void hear(const WorldReply&, const getLevelList&);
    void hear(const BoxTaken&, const getBattleReward&);
    void keepDefeats() const;
    void goOn();
    void openBoxes(int field, FieldState&);

    Game& m_game;
    Life m_life;
    Defeats m_defeats;
    std::map<int, std::map<int, int>> m_stars;  // By world and field.
    std::map<int, int> m_fieldsWithBox;
    std::map<int, Day> m_fields;
    double m_sweepFrom = 0;
    int m_chosen = 0;
};
