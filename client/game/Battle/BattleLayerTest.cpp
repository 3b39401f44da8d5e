/*
 * Plays ready-made fight records through a whole BattleLayer and checks that the field ends at the
 * lives the records give, whatever is tapped and whenever the answer comes. The fixture takes the
 * place of the server: open() keeps the records and hands out the one a wave asks for, and its
 * callbacks write asked, damage and ended, which the tests poll while they let time pass in steps.
 * Since open() doesn't reset ended, a test that awaits the end of several fights sets it to 0
 * itself.
 */
#include "game/Battle/BattleLayer.h"

#include "data/data_battle_battle.h"
#include "engine/StageTest.h"
#include "game/Drama/Drama.h"
#include "game/Game.h"
#include "server/game/fight/SampleFights.h"
#include "server/game/usr/Prologue.h"

namespace {

using namespace SampleFights;

class BattleLayerTest : public StageTest {
protected:
    // High enough for the speed and skip buttons to answer; the test of their levels lowers it.
    BattleLayerTest() { game.player.m_level = 60; }

    // Each wave's record is given at once.
    BattleLayer& open(FightType kind, std::vector<BattleRecord> waves, int id = 1)
    {
        // Kept in the fixture, because later waves are asked for after open() has returned.
        records = std::move(waves);
        damage = 0;
        return scene().add<BattleLayer>(game,
            BattleParams<BattleWave>{.kind = kind,
                .id = id,
                .ask =
                    [this](int wave, auto play) {
                        asked.push_back(wave);
                        // Waves count from 1. With three records, wave 1 is answered with
                        // records[0] and 2 as the next wave, wave 3 with records[2] and 0, which
                        // tells that none follows.
                        const bool isLast = size_t(wave) == records.size();
                        play({records[size_t(wave) - 1], isLast ? 0 : wave + 1});
                    },
                .damaged = [this](int64_t all) { damage = all; },
                .ended = [this](const BattleWave&) { ended++; }});
    }
    // A card that the record leaves dead has to be hidden as well, not just at life 0.
    void expectLives(const BattleField& field, const BattleRecord& record, const std::string& what)
    {
        for (const BattleCard* card : field.cards()) {
            EXPECT_EQ(card->lifeLeft(), record.finalLife(card->place()))
                << what << ": " << card->place().side << "." << card->place().slot;
            EXPECT_EQ(card->visible(), record.finalLife(card->place()) > 0) << what;
        }
    }
    // Gives up after 6000 steps of 100 ms, ten minutes of the fight's time, so a fight that hangs
    // fails the test. The condition is called once more for the result and has to bear that.
    bool passUntil(const std::function<bool()>& awaited)
    {
        for (int i = 0; i < 6000 && !awaited(); i++)
            pass(1, 100ms);
        return awaited();
    }
    std::function<bool()> isOver = [this] { return ended > 0; };

    Game game;
    std::vector<BattleRecord> records;
    std::vector<int> asked;
    // Counted rather than flagged, so that a fight that ends twice is noticed.
    int ended = 0;
    int64_t damage = 0;
};

TEST_F(BattleLayerTest, AFightEndsAtTheRecordsLives)
{
    // A fixed seed, so a failing fight comes again at the same index.
    Dice dice(11);
    for (int i = 0; i < 12; i++) {
        auto own = anyTeam(dice);
        const BattleRecord record = fight(own, anyTeam(dice), FIGHT_ROUNDS, dice);
        BattleLayer& layer = open(ARENA_FUBEN, {record});
        ended = 0;
        int frame = 0;
        ASSERT_TRUE(passUntil([&] {  // At changing speeds, also in the middle of a skill.
            // The taps are 37 steps, or 3.7 s, apart. passUntil() calls this once more after the
            // end, and !ended keeps that call from tapping.
            if (++frame % 37 == 0 && !ended)
                tap(layer.field().layout().speedBtn.onScreen({28, 28}));
            return isOver();
        })) << i;
        expectLives(layer.field(), record, "fight " + std::to_string(i));
        EXPECT_EQ(damage, BattleScript::damageToFoes(record));
        layer.remove();
    }
}

TEST_F(BattleLayerTest, ASkipAtAnyMomentEndsAtTheRecordsLivesAndNothingStrikesLater)
{
    const BattleRecord record = SampleFights::record(team({1, 501, 801, 110}), team({205, 401, 302, 452}), 7);
    // The skips fall between 2.6 s (20 steps of 130 ms) and 7.67 s (59 steps), to catch the fight
    // in many different states.
    for (int moment = 0; moment < 40; moment++) {
        BattleLayer& layer = open(ARENA_FUBEN, {record});
        ended = 0;
        pass(20 + moment, 130ms);
        Button& skip = layer.field().layout().jumpBtn;
        const Vec2 at = skip.onScreen({28, 28});
        tap(at);
        pass(1, 50ms);
        tap(at);
        ASSERT_TRUE(passUntil(isOver));
        // Two more seconds, in which a strike left over from the skipped wave would change a life
        // or end the fight again.
        pass(20);
        EXPECT_EQ(ended, 1);
        expectLives(layer.field(), record, "skipped after " + std::to_string(moment));
        layer.remove();
    }
}

TEST_F(BattleLayerTest, EliteWavesBeginWithTheLivingRefreshedAndWithoutTheDead)
{
    auto own = team({1, 501, 801}, 30);
    const auto foes = team({205, 401, 302}, 12);
    Dice dice(3);
    std::vector<BattleRecord> waves;
    for (int i = 0; i < 3; i++) {
        waves.push_back(fight(own, foes, FIGHT_ROUNDS, dice));
        rest(own);
    }
    BattleLayer& layer = open(JINGYING_FUBEN, waves);
    // The second question means that the first wave is over, so its final lives tell who must
    // still stand.
    ASSERT_TRUE(passUntil([&] { return asked.size() == 2; }));
    pass(10);  // The next foes come in.
    for (const BattleCard* card : layer.field().cards(OwnSide))
        if (waves[0].finalLife(card->place()) > 0) {
            EXPECT_EQ(card->lifeLeft(), card->fullLife());
            EXPECT_EQ(card->rage(), 2);
        } else {
            EXPECT_FALSE(card->visible());
        }
    ASSERT_TRUE(passUntil(isOver));
    // One question per wave, in order, and none after the 0 that came with the third.
    EXPECT_EQ(asked, (std::vector{1, 2, 3}));
}

TEST_F(BattleLayerTest, WhatIsOddInARecordIsLeftOutAndTheFightEnds)
{
    BattleRecord record = rarities();
    // Slots go from 1 to 6, so this card has no place.
    record.events[0].init.own.push_back({.id = 101, .slot = 9, .life = 5});
    const auto spell = [](SpellRecord odd) {
        return BattleEvent{.kind = BattleEvent::Spell, .round = 1, .spell = std::move(odd)};
    };
    // They go in behind event 0, the line-ups, which has to stay first. Among them are an unknown
    // skill, spells without targets, a target on side 3, a tick without values and a kind made
    // from a bare number.
    record.events.insert(record.events.begin() + 1,
        {spell({.place = {1, 2}, .skill = 77777, .targets = {{.place = {2, 2}, .life = 900}}}),
            spell({.place = {1, 6}, .skill = 10}), spell({.place = {1, 2}, .skill = 10}),
            spell({.place = {1, 2}, .skill = 10, .targets = {{.place = {3, 8}, .damage = 9, .blows = 0}}}),
            {.kind = BattleEvent::Buff, .tick = {.place = {2, 6}, .buff = 1}},
            {.kind = BattleEvent::Kind(2)}});
    record.events.pop_back();  // It breaks off.
    BattleLayer& layer = open(ARENA_FUBEN, {record});
    ASSERT_TRUE(passUntil(isOver));
    expectLives(layer.field(), record, "odd");
}

TEST_F(BattleLayerTest, ATeamThatComesInBeforeTheAnswerGivesWayToTheRecords)
{
    // Answers at once and after 10, 20 and 60 steps, to meet the lent team at different points of
    // its way in.
    for (const Seconds late : {0s, 1s, 2s, 6s}) {
        std::function<void(const BattleWave&)> answer;
        ended = 0;
        game.get<StorySkips>().fight = true;
        BattleLayer& layer = scene().add<BattleLayer>(game,
            BattleParams<BattleWave>{.kind = NORMAL_FUBEN,
                .id = 110102,  // Lends a team until it is won.
                .ask = [&](int, auto play) { answer = play; },
                .ended = [this](const BattleWave&) { ended++; }});
        EXPECT_FALSE(layer.field().cards(OwnSide).empty());
        pass(int(late / 100ms));
        const BattleRecord record = SampleFights::record(team({501, 0, 801, 0, 110}), team({205, 401}), 4);
        answer({record});
        answer({rarities()});  // Nobody asked for it.
        ASSERT_TRUE(passUntil(isOver));
        // Had the second answer been taken, the lives would be those of rarities().
        expectLives(layer.field(), record, "late");
        // Slots 2 and 4 of the record's team are empty, so three cards are left once the lent ones
        // have given way.
        EXPECT_EQ(layer.field().cards(OwnSide).size(), 3u);
        layer.remove();
    }
}

TEST_F(BattleLayerTest, WhoIsLentWalksOnWhenALateAnswerComes)
{
    constexpr int stage = 110102;
    const Fighter lead = team({1}).front();
    // The player gets the looks of the record's lead, so the team built before the answer matches
    // the recorded one and needn't be replaced.
    game.player.m_gender = lead.card;
    game.player.m_class = lead.cls;
    game.player.m_star = lead.star;
    game.get<StorySkips>().fight = true;
    std::function<void(const BattleWave&)> answer;
    BattleLayer& layer = scene().add<BattleLayer>(game,
        BattleParams<BattleWave>{
            .kind = NORMAL_FUBEN, .id = stage, .ask = [&](int, auto play) { answer = play; }});
    pass(15);
    const auto walking = layer.field().cards(OwnSide);
    answer(
        {SampleFights::record(scriptedTeam(table<data_battle_battle>()[stage], lead), team({205, 401}), 4)});
    // Compares pointers: the very same cards must go on, not equal ones put in their place.
    EXPECT_EQ(layer.field().cards(OwnSide), walking);
    EXPECT_EQ(walking.size(), 2u);
}

TEST_F(BattleLayerTest, WhatFollowsAVictoryIsNotToldAfterADefeat)
{
    constexpr int stage = 110106;
    for (const bool isWon : {true, false}) {
        BattleRecord record = rarities();
        record.events.back().win = isWon;
        ended = 0;
        bool& isSilent = game.get<StorySkips>().fight;
        // Stories stay silent until the foes take their first damage, so that a dialogue before it
        // can't stop the fight. The reference lets the test switch them on again while the layer
        // runs.
        isSilent = true;
        BattleLayer& layer = open(NORMAL_FUBEN, {record}, stage);
        ASSERT_TRUE(passUntil([&] { return damage > 0; }));
        isSilent = false;
        pass(600);
        EXPECT_EQ(ended, isWon ? 0 : 1);  // A dialogue waits for a tap.
        layer.remove();
    }
}

TEST_F(BattleLayerTest, WhoIsLoggedOutInAFightFindsNothingOfItAfterwards)
{
    const BattleRecord record = SampleFights::record(team({1, 501, 801, 110}), team({205, 401, 302, 452}), 7);
    for (int moment = 0; moment < 12; moment++) {
        std::function<void(const BattleWave&)> late;
        openBattle(game,
            BattleParams<BattleWave>{.kind = ARENA_FUBEN,
                .ask =
                    [&](int, auto play) {
                        // In moment 0 the layer hears nothing until it is gone; later moments
                        // answer at once and then wait up to 1 + 11 * 7 = 78 steps, about 10 s.
                        late = play;
                        if (moment)
                            play({record});
                    },
                .ended = [this](const BattleWave&) { ended++; }});
        pass(1 + moment * 7, 130ms);
        EXPECT_EQ(stage.depth(), 2u);
        stage.popToRoot();
        stage.replace(std::make_unique<Scene>());
        pass(2);
        late({record});
        Node& menu = scene().add<Node>();
        // Five steps of 100 ms are half of the 1 s, hence 50 of 100 points. A speed left over from
        // the fight would show in x.
        menu.run(moveTo({100, 0}, 1s));
        pass(5);
        EXPECT_NEAR(menu.position().x, 50, 1) << "the menu runs at its own speed";
        EXPECT_EQ(stage.depth(), 1u);
    }
    EXPECT_EQ(ended, 0);
}

TEST_F(BattleLayerTest, SpeedAndSkipAreRefusedBelowTheirLevels)
{
    game.player.m_level = 1;
    const BattleRecord record = rarities();
    BattleLayer& layer = open(LUNJIAN, {record});
    auto& layout = layer.field().layout();
    const float slow = layer.field().speed();
    tap(layout.speedBtn.onScreen({20, 20}));
    EXPECT_EQ(layer.field().speed(), slow);
    pass(30);
    tap(layout.jumpBtn.onScreen({20, 20}));
    pass(10);
    EXPECT_EQ(ended, 0);

    // Raised while the fight is open, so the same layer has to take up the new level.
    game.player.m_level = 5;
    pass(5);
    tap(layout.speedBtn.onScreen({20, 20}));
    EXPECT_FLOAT_EQ(layer.field().speed(), 2 * slow);
}

// Somebody new, who taps twice wherever the button to skip the story may come to light.
TEST_F(BattleLayerTest, TheProloguesSkipComesByATapOnTheBareFieldAndGoesWithEachDialogue)
{
    BattleLayer& layer = open(DRAMA_FUBEN, {prologue()});
    Button& skip = layer.field().layout().skipDramaBtn;
    const Vec2 corner = skip.screenBounds().middle();
    const auto speaks = [this] { return scene().find("intro") != nullptr; };
    int dialogues = 0, shown = 0;
    // A failed check ends the loop too, so one mistake isn't reported round after round.
    while (!ended && !HasFailure()) {
        const bool isSpeaking = speaks();
        // Counts rounds in which somebody speaks, not separate dialogues: a long one is counted
        // again about a second later.
        dialogues += isSpeaking;
        EXPECT_FALSE(isSpeaking && skip.visible());
        if (!skip.visible())
            for (int click = 0; click < 2; click++) {
                // Both taps land on the middle of the button's place, 160 ms apart, so the second
                // may meet a button that the first has just brought up. That must not skip the
                // story, as the flag checked after the loop tells.
                tapAtOnce(corner);
                pass(10, 16ms);
            }
        EXPECT_FALSE(isSpeaking && skip.visible());
        shown += skip.visible();
        pass(40, 16ms);
    }
    EXPECT_GT(dialogues, 10);
    EXPECT_GT(shown, 3);
    EXPECT_FALSE(game.get<StorySkips>().prologue);
    layer.remove();

    open(DRAMA_FUBEN, {prologue()});
    // Presses the button when it can be found and otherwise taps the corner to bring it up. The
    // comma gives || a bool on its right.
    for (ended = 0; !ended; pass(40, 16ms))
        Visitor(stage).tapNamed("skipDramaBtn") || (tap(corner), true);
    EXPECT_TRUE(game.get<StorySkips>().prologue);
}

TEST_F(BattleLayerTest, NamesAreShownByATapAlsoInTheNextFight)
{
    const auto showsNames = [](BattleLayer& layer) { return layer.field().card({1, 2})->showsName(); };
    BattleLayer& first = open(ARENA_FUBEN, {rarities()});
    pass(1);
    EXPECT_FALSE(showsNames(first));
    tap(first.field().layout().speedBtn.onScreen({20, 20}));  // It isn't the field.
    EXPECT_FALSE(showsNames(first));
    tap({320, 480});
    EXPECT_TRUE(showsNames(first));
    first.remove();
    // This layer gets no tap of its own, so the choice has to outlive the layer in which it was
    // made.
    EXPECT_TRUE(showsNames(open(ARENA_FUBEN, {rarities()})));
}

}
