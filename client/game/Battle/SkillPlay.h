// One skill on the field, from its first step to its end. Its blows fall when the effects touch, and belong
// to this node: once it is gone, what still flies strikes nobody.
#pragma once

#include "game/Battle/BattleField.h"
#include "game/Battle/BattleScript.h"

#include <set>

class SkillPlay final : public Node {
public:
    struct Params {
        BattleField& field;
        const SpellRecord& spell;
        const data_battleskill_battleskill& skill;
        BattleCard& actor;
        std::function<void()> ended;
        bool isWeakDevice = false;
    };
    explicit SkillPlay(Params);

    // What it leaves behind: lives, deaths and rages. For a card that has acted its rage counts from what the
    // blows left it, for others from what they had before.
    using Rages = std::map<BattlePlace, int>;
    static Rages ragesOf(const BattleField&);
    static void settle(BattleField&, const SpellRecord&, const Rages& before);

    // Tells tests what has struck.
    int landed() const { return m_landed; }

private:
    struct Blows;

    void run(const BattleScript::Step&);
    void playEffect(int id);
    void moveCards(int id);
    void stepIn();
    void strike(Blows&, const TargetResult&);
    void sayWord(const BattleCard&, const TargetResult&, HitKind);
    void end();

    Params m_params;
    BattleField& m_field;
    const SpellRecord& m_spell;
    const data_battleskill_battleskill& m_skill;
    BattleCard& m_actor;
    const Rages m_rages;  // As it began.
    std::set<std::pair<BattlePlace, HitKind>> m_said;
    int m_landed = 0;
};
