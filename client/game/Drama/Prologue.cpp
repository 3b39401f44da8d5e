// What happened before the player's story begins: six keepers and the one who holds the lamp.
#include "data/data_drama_scene_drama_scene.h"
#include "engine/Image.h"
#include "engine/Stage.h"
#include "game/Battle/Battle.h"
#include "game/Drama/Drama.h"
#include "game/Game.h"

namespace {

// A told part, the fight and a second told part. The scene stays beneath the battle, and being
// shown again is what leads on to the second part.
class Prologue final : public Scene {
public:
    Prologue(Game& game, std::optional<BattleRecord> fight, std::function<void()> then)
        : m_game(game)
        , m_fight(std::move(fight))
        , m_then(std::move(then))
    {
        add<Fill>(Color{0, 0, 0, 255}, size());
        // Cleared at the start, so that skips from an earlier story don't silence this one.
        m_game.get<StorySkips>() = {};
    }

private:
    enum Part { BeforeFight = 1, AfterFight = 2 };

    void onShown() override  // First from the login, then from the fight.
    {
        // False at the first showing and true from then on.
        if (std::exchange(m_isFought, true))
            return tellPart(AfterFight, [this] { end(); });
        tellPart(BeforeFight, [this] { fight(); });
    }
    void tellPart(Part part, std::function<void()> then)
    {
        if (m_game.get<StorySkips>().prologue)
            return then();
        // The part's number is its row in the table. The jump button is hidden here.
        tell(m_game, *this, table<data_drama_scene_drama_scene>()[part].arr_drama, std::move(then),
            Skippable::No);
    }
    void fight()
    {
        // Without a record there is no battle to come back from, so onShown() is called directly;
        // m_isFought is set by then, and AfterFight follows.
        if (!m_fight)
            return onShown();
        openBattle<BattleWave>(m_game,
            {.kind = DRAMA_FUBEN,
                .ask = [fight = *m_fight](int, auto play) { play({fight}); },
                .ended = [](const BattleWave&) { leaveBattle(); }});
    }
    void end()
    {
        Stage::get().pop();
        m_then();
    }

    Game& m_game;
    const std::optional<BattleRecord> m_fight;
    const std::function<void()> m_then;
    bool m_isFought = false;
};

}

void openPrologue(Game& game, std::optional<BattleRecord> fight, std::function<void()> then)
{
    Stage::get().push(std::make_unique<Prologue>(game, std::move(fight), std::move(then)));
}
