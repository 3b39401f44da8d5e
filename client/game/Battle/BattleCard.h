// One fighter on the field: his frame, himself in it, and what he shows of his state. It works out nothing:
// it shows what it is told, and says when a movement has ended.
#pragma once

#include "engine/Figure.h"
#include "game/Battle/BattlePoints.h"

#include "layouts/battle/character_card.h"

#include <map>

class BattleCard final : public Node {
public:
    struct Params {
        BattlePlace place;
        BattleCardEntry entry;
        std::string name;
        bool showsState = true;  // Life, rage and name. The bosses of the halls hide theirs.
    };
    explicit BattleCard(Params);

    BattlePlace place() const { return m_params.place; }
    const BattleCardEntry& entry() const { return m_params.entry; }
    void refresh(const BattleCardEntry&);  // The same fighter, as the record has him.

    void setLife(int64_t);  // Who had none left stays dead.
    int64_t lifeLeft() const { return m_life; }
    int64_t fullLife() const { return m_params.entry.mostLife(); }
    bool isDead() const { return m_isDead; }
    void setRage(int64_t);
    int rage() const { return m_rage; }
    void showName(bool);
    bool showsName() const { return m_layout->name.visible(); }

    // Each use of an effect counts: it is seen until as many were taken.
    void addBuff(const std::string& effect);
    void removeBuff(const std::string& effect);
    void clearBuffs();

    // A movement, and what follows it: at its end, or when another begins before.
    void act(std::string_view movement, std::function<void()> then = {}, float pace = 1);
    void stand() { act("stop"); }
    void walk(std::function<void()> step);

    void callSkill(std::string_view name);
    struct Times {
        Seconds grow, stay, shrink;
    };
    void stepOut(Vec2 to, Times);  // Out of his frame, large, to a point of the field.
    void comeHome(Vec2 place);  // At once, whatever he is doing.

private:
    struct Buff {
        Figure* figure = nullptr;
        int uses = 0;
    };
    void stepBack();
    void showLife(Seconds);
    void ended();

    Params m_params;
    Figure &m_frame, &m_hero;
    std::unique_ptr<BattleCharacterCardLayout> m_layout;
    Node* m_outside = nullptr;  // He himself, while he is out of his frame.
    Figure* m_call = nullptr;
    Label* m_skill = nullptr;
    std::map<std::string, Buff, std::less<>> m_buffs;
    std::function<void()> m_then, m_step;
    int64_t m_life = 0;
    int m_rage = 0;
    bool m_isDead = false;
};
