// Any two teams of the tables with any seed, a team against a stage's foes, and any skill between chosen
// places, as players see them.
#include "data/data_battle_battle.h"
#include "data/data_battleskill_battleskill.h"
#include "engine/EditBox.h"
#include "engine/Sample.h"
#include "game/Battle/BattleLayer.h"
#include "game/Game.h"
#include "game/SampleGame.h"
#include "rules/Enemies.h"
#include "server/game/Player.h"
#include "server/game/fight/SampleFights.h"
#include "utility/TipLabel.h"

#include "layouts/samples/battle.h"

namespace {

// Whatever is not a digit parts the numbers, so "1.2" gives 1 and 2, and a minus is lost: "-5"
// gives 5. A number too large for an int stops the reading, and neither it nor what follows is
// returned.
std::vector<int> numbers(std::string text)
{
    // The cast matters for letters beyond ASCII: their bytes may be negative as char, which
    // isdigit must not be given.
    for (char& letter : text)
        if (!std::isdigit(static_cast<unsigned char>(letter)))
            letter = ' ';
    std::vector<int> all;
    std::istringstream in(text);
    for (int number = 0; in >> number;)
        all.push_back(number);
    return all;
}

// Only the first number of the box counts; a box without digits gives 0.
int number(const EditBox& box)
{
    const auto all = numbers(box.text());
    return all.empty() ? 0 : all[0];
}

// Numbers are taken in pairs of side and slot: "2.2, 1.3" gives two places. A last number without
// its partner is dropped, and comparing i + 1 with the size also holds for an empty list.
std::vector<BattlePlace> places(const EditBox& box)
{
    const auto all = numbers(box.text());
    std::vector<BattlePlace> places;
    for (size_t i = 0; i + 1 < all.size(); i += 2)
        places.push_back({all[i], all[i + 1]});
    return places;
}

// Only this skill, by which everybody it meets loses or wins a little.
BattleRecord oneSkill(BattleRecord record, int id, BattlePlace from, const std::vector<BattlePlace>& to)
{
    // The skill's type decides for all targets alike: with 0 each loses 1286, otherwise each gains
    // 1286 and is marked as healed. A skill with no dCount still strikes once.
    const auto& skill = table<data_battleskill_battleskill>().get(id);
    SpellRecord spell{.place = from, .skill = id};
    for (const BattlePlace place : to)
        spell.targets.push_back({.place = place,
            .life = 800,
            .damage = skill.type ? 0 : 1286,
            .heal = skill.type ? 1286 : 0,
            .blows = std::max(1, skill.dCount),
            .kinds = skill.type ? std::vector{HitKind::Heal} : std::vector<HitKind>()});
    // The first event of the given fight is kept and the rest replaced, so the record must have at
    // least one. The spell and the end both belong to round 1, and the own side wins whatever the
    // skill did.
    record.events = {record.events[0], {.kind = BattleEvent::Spell, .round = 1, .spell = spell},
        {.kind = BattleEvent::End, .round = 1, .win = 1}};
    return record;
}

// The boxes are read when a button is tapped, so what was typed last counts. Each of the three
// buttons builds a BattleRecord in its own way and hands it to play(), which opens the battle.
class BattlePage final : public Node {
public:
    explicit BattlePage(Game& game)
        : m_game(game)
    {
        m_layout.own.setText("1, 501, 801, 110, 155, 405");
        m_layout.foes.setText("205, 401, 302, 452, 0, 707");
        m_layout.level.setText("40");
        m_layout.seed.setText("7");
        m_layout.stage.setText("120105");
        m_layout.grade.setText("1");
        m_layout.skill.setText("2032");
        m_layout.from.setText("1.2");
        m_layout.targets.setText("2.2");
        m_layout.fight.onTap([this] { play(against(team(m_layout.foes))); });
        m_layout.storm.onTap([this] {
            // The number is typed by hand, so find() is used and a stage that is not in the table
            // only brings a tip.
            const auto* stage = table<data_battle_battle>().find(number(m_layout.stage));
            if (!stage)
                return show_tip_label("没有这一关");
            play(against(enemies(stage->npc1, number(m_layout.grade))));
        });
        m_layout.strike.onTap([this] {
            // Without a whole pair for the striker there is nobody to act, and the tap does
            // nothing. Missing targets are let through as a spell that meets no one.
            const auto from = places(m_layout.from);
            if (!from.empty())
                play(oneSkill(
                    against(team(m_layout.foes)), number(m_layout.skill), from[0], places(m_layout.targets)));
        });
    }

private:
    std::vector<Fighter> team(const EditBox& cards) const
    {
        // An empty level box reads as 0 and is raised to 1.
        return SampleFights::team(numbers(cards.text()), std::max(1, number(m_layout.level)));
    }
    BattleRecord against(const std::vector<Fighter>& foes) const
    {
        return SampleFights::record(team(m_layout.own), foes, uint32_t(number(m_layout.seed)));
    }
    void play(BattleRecord record)
    {
        // The same record answers whichever wave is asked for, with no further wave named. It is
        // captured by value because the battle asks for it through a callback that may outlive
        // this call.
        openBattle(m_game,
            BattleParams<BattleWave>{.kind = NORMAL_FUBEN,
                .id = number(m_layout.stage),
                .star = 1,
                .isPassed = true,
                .ask = [record](int, auto play) { play({record}); },
                .ended =
                    [](const BattleWave& last) {
                        leaveBattle();
                        show_tip_label(last.battle.isWon() ? "胜" : "败");
                    }});
    }

    Game& m_game;
    SamplesBattleLayout m_layout{*this};
};

const Sample page("Battle", [](Scene& scene) {
    scene.add<BattlePage>(
        SampleGame::get([](Role& role) { role.get<Profile>().level = 60; }));  // All speeds are open.
});

const Sample waves("Battle: waves", [](Scene& scene) {
    using namespace SampleFights;
    // The same team goes through all three fights, so what one wave does to it is carried into the
    // next, with rest() between them. The one Dice is shared too: changing an early wave changes
    // the rolls of the later ones.
    auto own = team({1, 501, 801, 110, 155, 405});
    Dice dice(7);
    std::vector<BattleRecord> records;
    for (const auto& foes : {team({205}, 10), team({401, 302}, 10), team({205, 401, 302}, 20)}) {
        records.push_back(fight(own, foes, FIGHT_ROUNDS, dice));
        rest(own);
    }
    scene.add<BattleLayer>(SampleGame::get(),
        BattleParams<BattleWave>{.kind = JINGYING_FUBEN,
            .id = 1,
            .ask =
                [records](int wave, auto play) {
                    // Waves count from 1. The second value names the next wave: 1 gives 2, 2 gives
                    // 3, and 3 gives 0, after which none follows. The 3 must match the number of
                    // teams fought above.
                    play({records[size_t(wave - 1)], wave % 3 ? wave + 1 : 0});
                },
            .ended = [](const BattleWave&) {}});
});

const Sample rarities("Battle: what seldom happens", [](Scene& scene) {
    scene.add<BattleLayer>(SampleGame::get(),
        BattleParams<BattleWave>{.kind = ARENA_FUBEN,
            .ask = [](int, auto play) { play({SampleFights::rarities()}); },
            .ended = [](const BattleWave&) {}});
});

}
