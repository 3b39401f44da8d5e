// Plays one wave of a fight, event after event. Everything that it still has to show belongs to this node and
// ends with it, so a wave that is skipped can't strike in the next.
#pragma once

#include "game/Battle/SkillPlay.h"

// Where a fight may stop to tell a story. The number is a place or an event, where the moment has one.
enum class BattleMoment { BeforeArise = 1, AfterOneArose, BeforeWalk, AfterWalk, AfterEvent, AfterBattle };
using BattlePause = std::function<void(BattleMoment, int number, std::function<void()> then)>;

class BattlePlayback final : public Node {
public:
    struct Params {
        BattleField& field;
        const BattleRecord& record;
        std::function<void(int)> round = {};
        std::function<void(int64_t)> damaged = {};  // By one skill, to the foes.
        BattlePause pause = {};
        std::function<void()> ended;
        bool isWeakDevice = false;
    };
    explicit BattlePlayback(Params);

private:
    void nextEvent();
    void endEvent();
    void playTick(const BuffTickEvent&);

    void nextScene();
    void play(const TalentRecord&);
    void play(const PropChange&);
    void play(const BuffRecord&);
    void play(const SpellRecord&);

    Params m_params;
    BattleField& m_field;
    size_t m_event = 0;  // The first one is the line-ups.
    std::vector<BattleScript::Scene> m_scenes;  // Of this event, still to come, the next one last.
};
