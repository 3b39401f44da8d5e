/*
 * Plays the line-up screen from the outside: a role is prepared on the server, the screen is
 * tapped or swiped by names and texts, and the result is read from FormationModel or from what is
 * drawn. A change made through server.change stays on the server until the client loads again,
 * which the tests bring about by setting the state. Answers come later, so results are waited for,
 * often until nothing is outstanding (waiting is 0). Some tests refuse, hold back or lose answers
 * to see what the client does without them.
 */
#include "data/Texts.h"
#include "engine/Label.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/form/form.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "network/messages/usr.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"
#include "utility/Things.h"

namespace {

using enum ITEM_TYPE;

constexpr int s_swordsman = 501;  // A hero,
constexpr int s_blade = 1003, s_sword = 1415;  // and weapons, the second of which is better.
constexpr int s_weapon = 2, s_book = 5;

struct LineUpTest : PlayerTest {
    // The role gets its level and things before the screen is entered. A failed ASSERT leaves only
    // this method, not the test that called it.
    void open(const std::vector<RewardTriple>& things, int level = 20)
    {
        become([&](Role& role) {
            role.get<Profile>().level = level;
            give(role, things);
        });
        ChangeState(game, GAME_STATE::STATE_ZHENRONG);
        ASSERT_TRUE(player.waitFor("@FormArrange"));
    }
    // Changes the server's role only, so tests call it before open() or become(). The board number
    // is fixed at 2, so it is meant for a team with nobody but the leader.
    void stand(int card)  // Beside the leading hero.
    {
        server.change(visitor, [card](Role& role) {
            role.get<Team>().places.push_back({.hero = add<Heroes>(role, {.card = card}), .board = 2});
        });
    }
    void choose()  // The first that is offered.
    {
        EXPECT_TRUE(player.waitFor("@FormSelectEquip"));
        tap("@Equit1");
    }
    // Counts over the whole scene. Names must match entirely, so "dot" does not count a "helpDot"
    // or "betterDot".
    int dots(std::string_view name) { return dots(scene(), name); }
    const Formation& lineUp() { return game.get<FormationModel>().lineUp(); }
    // What lies on the place as its resId, or 0 when nothing does, so !worn(...) asks for an empty
    // place.
    int worn(int pos, int subpos)
    {
        const WornItem* item = lineUp().item(pos, subpos);
        return item ? item->resId : 0;
    }

private:
    int dots(const Node& node, std::string_view name)
    {
        // The comparison gives 0 or 1 for the node itself; the sums of its children are added
        // below.
        int all = node.name() == name && node.seen();
        node.eachChild([&](const Node& child) { all += dots(child, name); });
        return all;
    }
};

}

TEST_F(LineUpTest, AnEmptyPlaceIsFilledAndDressedByHand)
{
    open({{xiake, s_swordsman}, {zhuangbei, s_blade}});
    // Only the leader stands yet, so position 2 is the free place behind him.
    setState(game, GAME_STATE::STATE_ZHENRONG, LineUpView{.pos = 2});
    tap("@SelectHero1");
    ASSERT_TRUE(player.waitFor("@FormPutIn"));
    tapNamed("pointer");
    ASSERT_TRUE(comes([this] { return lineUp().heroes.size() == 2; }, 16ms));
    EXPECT_EQ(lineUp().hero(2)->resId, s_swordsman);

    tap("@FormPlace2");
    choose();
    EXPECT_TRUE(comes([this] { return worn(2, s_weapon) == s_blade; }, 16ms));
    // No position is given this time. The blade was put on the second hero, so its name shows that
    // the screen came back to him.
    setState(game, GAME_STATE::STATE_ZHENRONG);
    EXPECT_TRUE(player.waitFor(ResMgr::getItemNameByType(zhuangbei, s_blade)));  // He is shown again.
}

TEST_F(LineUpTest, ASwipeBringsTheNeighbourInEveryView)
{
    constexpr std::string_view leads = "渡口长大",
                               his = "一根纤绳";  // Fates of the first and the second hero.
    stand(s_swordsman);
    open({}, 40);
    const Vec2 middle = scene().screenBounds().middle();
    const Node& figure = *scene().find("slideNode");
    const float rest = figure.position().x;
    player.pass(600ms);
    // A drag of 90 moves the figure by just as much, and letting go there brings it back to rest.
    // The first check in the loop shows too that the hero has not changed, while the drags of 250
    // below do turn to a neighbour.
    stage.press(middle);
    stage.drag(middle - Vec2{90, 0});
    EXPECT_FLOAT_EQ(figure.position().x, rest - 90);
    stage.release(middle - Vec2{90, 0});
    player.pass(300ms);
    EXPECT_FLOAT_EQ(figure.position().x, rest);

    // Each round ends at the first hero again, so the next view starts from the same place.
    for (const std::string_view view : {"btn_1", "btn_2", "btn_3"}) {
        player.tapNamed(view);
        EXPECT_TRUE(player.sees(leads)) << view;
        player.drag(middle, {250, 0});  // Nobody stands before the first.
        player.pass(600ms);
        EXPECT_TRUE(player.sees(leads)) << view;
        player.drag(middle, {-250, 0});
        player.pass(600ms);
        EXPECT_TRUE(player.sees(his)) << view;
        player.drag(middle, {250, 0});
        player.pass(600ms);
        EXPECT_TRUE(player.sees(leads)) << view;
    }
}

TEST_F(LineUpTest, ASlowTapLooksAtTheHero)
{
    open({});
    player.pass(600ms);
    const Vec2 middle = scene().screenBounds().middle();
    // Two seconds of holding and a slip of 3 and 2 still have to count as a tap, not as a swipe.
    stage.press(middle);
    player.pass(2s);
    stage.release(middle + Vec2{3, 2});
    EXPECT_TRUE(player.waitFor("@HeroInfo"));
}

TEST_F(LineUpTest, APetIsChosenByHand)
{
    constexpr int fox = 10001;
    open({{chongwu, fox}}, 40);
    player.pass(600ms);
    player.tapNamed("btn_3");
    player.pass(600ms);
    player.tap(scene().screenBounds().middle());
    EXPECT_TRUE(player.waitFor("@SelectPet"));
    tap("@FormPutIn");
    // The pet may be known before the last answer is in, so both are waited for before the picker
    // is expected to be gone.
    EXPECT_TRUE(comes([this] { return lineUp().pet(1) && waiting == 0; }, 16ms));
    EXPECT_FALSE(player.sees("@SelectPet"));
}

TEST_F(LineUpTest, AFateLightsUpWhenItsLastMemberJoins)
{
    constexpr int companion = 101;
    open({{xiake, companion}});
    // The label is looked up at each call, because the hero shown changes in between. Both heroes
    // have a fate of this name, so the same search serves for either.
    const auto colour = [this] { return dynamic_cast<Label&>(*player.find("灯下一问")).style().color; };
    const Color dark = colour();
    setState(game, GAME_STATE::STATE_ZHENRONG, LineUpView{.pos = 2});
    tap("@SelectHero1");
    tap("@FormPutIn");
    ASSERT_TRUE(comes([this] { return lineUp().heroes.size() == 2 && waiting == 0; }, 16ms));
    EXPECT_NE(colour(), dark);  // His own,
    player.drag(scene().screenBounds().middle(), {250, 0});
    // This other fate belongs to the leader alone. Waiting for it makes sure that the colour is
    // read from his page and not from the one just left.
    EXPECT_TRUE(player.waitFor("渡口长大"));
    EXPECT_NE(colour(), dark);  // and that of the hero who has waited for him.
}

TEST_F(LineUpTest, WhatAnotherHeroWearsIsTakenAfterAQuestion)
{
    open({{xiake, s_swordsman}, {zhuangbei, s_blade}});
    server.change(visitor, [](Role& role) {
        auto& team = role.get<Team>();
        // The last key of the map is taken for the swordsman just given, whose id is the newest.
        team.places.push_back({.hero = role.get<Heroes>().all.rbegin()->first, .board = 2});
        team.at(2).worn[s_weapon] = role.get<Equipments>().all.begin()->first;
    });
    setState(game, GAME_STATE::STATE_ZHENRONG, LineUpView{.pos = 1});
    ASSERT_TRUE(comes([this] { return lineUp().heroes.size() == 2; }, 16ms));
    tap("@FormPlace2");
    choose();
    // Choosing a piece that another hero wears must send nothing until the question is confirmed.
    EXPECT_EQ(server.received<embattle>(), 0);
    tap("@Confirm");
    // The one blade moves: it appears at place 1 and is gone from place 2.
    EXPECT_TRUE(comes([this] { return worn(1, s_weapon) == s_blade && !worn(2, s_weapon); }, 16ms));
}

TEST_F(LineUpTest, TheQuickButtonPutsOnWhatTheRedDotTellsOf)
{
    open({{zhuangbei, s_blade}, {wuxue, 5018}});
    tap("@FormQuickEquip");
    // Two pieces were given for two different places, so both are expected on after one tap.
    ASSERT_TRUE(comes([this] { return lineUp().items[0].size() == 2 && waiting == 0; }, 16ms));
    EXPECT_EQ(game.player.m_betterEquip, 0);
    // The client does not hear of the sword from this; setting the state below makes it ask again
    // and count one better piece.
    server.change(visitor, [](Role& role) { give(role, {zhuangbei, s_sword}); });
    setState(game, GAME_STATE::STATE_ZHENRONG);
    ASSERT_TRUE(comes([this] { return game.player.m_betterEquip == 1 && waiting == 0; }, 16ms));
    tap("@FormQuickEquip");
    EXPECT_TRUE(comes([this] { return worn(1, s_weapon) == s_sword; }, 16ms));
    EXPECT_EQ(game.player.m_betterEquip, 0);
}

TEST_F(LineUpTest, RedDotsLeadToAnUndressedCompanionUntilHeIsDressed)
{
    stand(s_swordsman);
    become([](Role& role) {
        role.get<Profile>().level = 20;
        // The leader has the better weapon already, so the two spare blades can help only his
        // companion. That makes every count below a single dot.
        role.get<Team>().at(1).worn[s_weapon] = add<Equipments>(role, {.item = s_sword});
        give(role, {{zhuangbei, s_blade}, {zhuangbei, s_blade}});
    });
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    EXPECT_TRUE(comes([this] { return dots("zhenrong_notice") == 1; }, 16ms));
    ChangeState(game, GAME_STATE::STATE_ZHENRONG);
    ASSERT_TRUE(player.waitFor("@FormArrange"));
    EXPECT_EQ(dots("helpDot"), 1);  // On his head,
    EXPECT_EQ(dots("dot"), 0);
    // Position 2 is opened on view 2, the orbs, where the weapon's place is not shown. The dot
    // therefore has to be the betterDot, until a tap leads to the items.
    setState(game, GAME_STATE::STATE_ZHENRONG, LineUpView{.type = 2, .pos = 2});
    EXPECT_TRUE(comes([this] { return dots("betterDot") == 1; }, 16ms));
    tap("@Equit");
    EXPECT_EQ(dots("dot"), 1);  // and on the place.

    rest();
    // With the base information held back, the dots can go out only by what the client works out
    // itself after the change.
    server.hold<getBaseInfo>();
    tap("@FormQuickEquip");
    ASSERT_TRUE(comes([this] { return worn(2, s_weapon) == s_blade; }, 16ms));
    for (const std::string_view name : {"zhenrong_notice", "helpDot", "betterDot", "dot"})
        EXPECT_TRUE(comes([&] { return dots(name) == 0; }, 16ms)) << name;

    server.hold<getBaseInfo>(false);
    // One helmet lights two heads, since it would help either hero and neither has it yet.
    become([](Role& role) { give(role, {zhuangbei, 1414}); });
    EXPECT_TRUE(comes([this] { return dots("helpDot") == 2; }, 16ms));  // A helmet for either.
}

TEST_F(LineUpTest, ARedDotLeadsToAFreePlaceWhileSomebodyWaitsForIt)
{
    constexpr int s_guard = 801;
    stand(s_swordsman);
    // Raises or lowers the level and adds a companion in one step, so that each of the two
    // conditions for the dot can be tried without the other.
    const auto has = [this](int level, int card) {
        become([&](Role& role) {
            role.get<Profile>().level = level;
            give(role, {xiake, card});
        });
    };
    has(5, s_swordsman);  // The third place opens, but nobody stands there twice.
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    ASSERT_TRUE(comes([this] { return scene().find("zhenrong_notice") && waiting == 0; }, 16ms));
    // A dot that has not come yet also counts as 0, so things must settle before its absence means
    // anything.
    rest();
    EXPECT_EQ(dots("zhenrong_notice"), 0);
    // Now somebody new could stand there, but at level 4 the third place is closed. Only level 5
    // together with the guard brings the dot.
    has(4, s_guard);
    rest();
    EXPECT_EQ(dots("zhenrong_notice"), 0);
    become([](Role& role) { role.get<Profile>().level = 5; });
    EXPECT_TRUE(comes([this] { return dots("zhenrong_notice") == 1; }, 16ms));

    setState(game, GAME_STATE::STATE_ZHENRONG, LineUpView{.pos = 3});
    ASSERT_TRUE(player.waitFor("@FormArrange"));
    EXPECT_EQ(dots("helpDot"), 1);
    tap("@SelectHero1");
    tap("@FormPutIn");
    ASSERT_TRUE(comes([this] { return lineUp().heroes.size() == 3 && waiting == 0; }, 16ms));
    // With the guard in place nobody else is waiting, so both the notice and the dot on the head
    // must go.
    for (const std::string_view name : {"zhenrong_notice", "helpDot"})
        EXPECT_TRUE(comes([&] { return dots(name) == 0; }, 16ms)) << name;
}

TEST_F(LineUpTest, BooksHaveARedDotOnceTheyCanBeWorn)
{
    // Level 9 is the last without a dot for the book and level 10 the first with one, so both
    // sides of the border are tried.
    open({{wuxue, 5018}}, 9);
    rest();
    EXPECT_EQ(dots("dot"), 0);
    become([](Role& role) { role.get<Profile>().level = 10; });
    setState(game, GAME_STATE::STATE_ZHENRONG);
    EXPECT_TRUE(comes([&] { return dots("dot") == 1; }, 16ms));
}

TEST_F(LineUpTest, WhatIsWornIsChangedFromItsInformation)
{
    constexpr int better = 5109, worse = 5004;  // Books for the same place.
    open({{zhuangbei, s_blade}, {zhuangbei, s_sword}, {wuxue, better}, {wuxue, worse}});
    tap("@FormQuickEquip");
    // Of the two weapons the sword must be taken. Which book was put on is left open here and read
    // below.
    ASSERT_TRUE(comes([&] { return worn(1, s_weapon) == s_sword && worn(1, s_book); }, 16ms));
    tap(ResMgr::getItemNameByType(zhuangbei, s_sword));
    tap("@genghuan");
    // The sword is on already, so the first piece offered is expected to be the blade.
    choose();
    EXPECT_TRUE(comes([this] { return worn(1, s_weapon) == s_blade && waiting == 0; }, 16ms));

    const int before = worn(1, s_book);
    tap(ResMgr::getItemNameByType(wuxue, before));
    tap("@genghuan");
    EXPECT_TRUE(player.waitFor("@FormSelectSkill"));
    tap("@Equit1");
    // The sum less the book worn before gives the other one: had it been 5109, then 5109 + 5004 -
    // 5109 = 5004.
    EXPECT_TRUE(comes([&] { return worn(1, s_book) == better + worse - before && waiting == 0; }, 16ms));
    EXPECT_FALSE(player.sees("@genghuan"));
}

TEST_F(LineUpTest, ARedDotLeadsToTheButtonThatChangesAWornPiece)
{
    open({{zhuangbei, s_blade}, {wuxue, 5004}});
    tap("@FormQuickEquip");
    ASSERT_TRUE(comes([this] { return lineUp().items[0].size() == 2 && waiting == 0; }, 16ms));
    // The first round has nothing better in stock and expects no dot, the second expects one in
    // each window; false and true compare as 0 and 1.
    for (const bool isBetterThere : {false, true}) {
        for (const auto& [type, id] : {std::pair{zhuangbei, s_blade}, {wuxue, 5004}}) {
            tap(ResMgr::getItemNameByType(type, id));
            ASSERT_TRUE(player.waitFor("@genghuan"));
            EXPECT_EQ(dots("betterDot"), isBetterThere) << id;
            tapNamed("closeBtn");
        }
        // Runs after the second round too and adds another pair. The count is still expected to be
        // 2, for it is about places and not about pieces.
        become([](Role& role) { give(role, {{zhuangbei, s_sword}, {wuxue, 5109}}); });
        ASSERT_TRUE(comes([this] { return lineUp().countBetter(1) == 2; }, 16ms));
    }
}

TEST_F(LineUpTest, AnOrbIsExchangedForABetterOneOfItsKind)
{
    constexpr int weak = 6204, strong = 6304, place = 7;
    open({{zhenqi, weak}});
    tap("@zhenqi");
    tap("@FormQuickEquip");
    ASSERT_TRUE(comes([this] { return lineUp().spirit(1, place) && waiting == 0; }, 16ms));
    server.change(visitor, [](Role& role) { give(role, {zhenqi, strong}); });
    // Asks the server again, which alone knows of the stronger orb so far, and comes back to the
    // orbs rather than the items.
    setState(game, GAME_STATE::STATE_ZHENRONG, LineUpView{.type = 2});
    tap(ResMgr::getItemNameByType(zhenqi, weak));
    tap("@genghuan");
    tap("@Equit1");
    EXPECT_TRUE(comes([this] { return lineUp().spirit(1, place)->resId == strong; }, 16ms));
}

TEST_F(LineUpTest, TheMastersOfTheShownHeroAreOpened)
{
    open({{wuxue, 5109}, {wuxue, 5018}}, 60);
    tap("@FormQuickEquip");
    ASSERT_TRUE(comes([this] { return lineUp().items[0].size() == 2; }, 16ms));
    tap("@FormMaster");
    EXPECT_TRUE(player.waitFor(common::getLanguageString("@qianghuads1", 0)));
}

TEST_F(LineUpTest, ARefusedChoiceLeavesThePickerUsable)
{
    open({{zhuangbei, s_blade}});
    server.refuse<embattle>(1310);
    tap("@FormPlace2");
    choose();
    // The player has to be told of the refusal. After that choose() finds the picker still open,
    // and the same choice goes through once the server answers normally.
    ASSERT_TRUE(comes([this] { return !told.empty() && waiting == 0; }, 16ms));
    server.answerReally<embattle>();
    choose();
    EXPECT_TRUE(comes([this] { return worn(1, s_weapon) == s_blade; }, 16ms));
}

// Its button would mean another piece.
TEST_F(LineUpTest, TheListClosesOnceItIsKnownThatAPieceWasPutOn)
{
    stand(s_swordsman);
    server.change(visitor, [](Role& role) {
        role.get<Team>().places.back().worn = {{s_weapon, add<Equipments>(role, {.item = s_sword})}};
    });
    open({{zhuangbei, s_blade}});
    tap("@FormPlace2");
    ASSERT_TRUE(player.waitFor("@FormSelectEquip"));
    // The choice reaches the server, but its answer and both lists are lost, so the client cannot
    // tell whether the blade was put on. The picker therefore stays.
    server.lose<embattle>();
    server.lose<formation::list>();
    server.lose<getEquipList>();
    tapBeside(ResMgr::getItemNameByType(zhuangbei, s_blade), "chooseBtn");
    ASSERT_TRUE(comes([this] { return !told.empty() && waiting == 0; }, 16ms));
    EXPECT_TRUE(player.sees("@FormSelectEquip"));
    // The companion wears the sword, so this tap brings up the question while the first choice is
    // still undecided.
    tapBeside(ResMgr::getItemNameByType(zhuangbei, s_sword), "chooseBtn");
    EXPECT_TRUE(player.sees("要换下来吗"));
    // Once the lists arrive they show the blade in its place, and the picker closes by itself
    // beneath the open question.
    server.lose<formation::list>(false);
    server.lose<getEquipList>(false);
    EXPECT_TRUE(comes([this] { return !player.sees("@FormSelectEquip"); }, 16ms));
    tap("@Confirm");
    EXPECT_FALSE(player.sees("要换下来吗"));
    EXPECT_EQ(worn(1, s_weapon), s_blade);
    // Confirming the outdated question sends nothing: the server has still seen only the first
    // choice.
    EXPECT_EQ(server.received<embattle>(), 1);
}

TEST_F(LineUpTest, WhatHasGoneIsNotOfferedAnyMore)
{
    open({{zhuangbei, s_blade}});
    tap("@FormPlace2");
    EXPECT_TRUE(player.waitFor("@FormSelectEquip"));
    auto& equipment = game.get<EquipModel>();
    // The piece is taken out of the client's own stock while the picker is open, which has to
    // change to its empty form without being opened again.
    equipment.remove({equipment.all().at(0).id});
    EXPECT_TRUE(player.waitFor("@FormNoEquip"));
}

TEST_F(LineUpTest, AnothersLineUpLeavesTheOwnAlone)
{
    constexpr int crown = 1414;  // Of the sword's set.
    open({{zhuangbei, s_sword}});
    tap("@FormQuickEquip");
    ASSERT_TRUE(comes([this] { return worn(1, s_weapon) == s_sword && waiting == 0; }, 16ms));
    std::string other;
    server.enter("沈青崖", [&](Role& role) {
        other = accountForOthers(role);
        role.get<Team>().at(1).worn
            = {{1, add<Equipments>(role, {.item = crown})}, {2, add<Equipments>(role, {.item = s_sword})}};
    });
    // Opens the sword's information and reads the colour of the line for two pieces of the set. It
    // serves both line-ups, since the sword is worn in each.
    const auto colourOfSet = [this] {
        tap(ResMgr::getItemNameByType(zhuangbei, s_sword));
        EXPECT_TRUE(player.waitFor("@EquitInfo"));
        const std::string two = common::getLanguageString("@EquitNumber", 2);
        return dynamic_cast<Label&>(*player.find(two)).style().color;
    };
    bool closed = false;
    openLineUp(game, other, [&] { closed = true; });
    EXPECT_TRUE(player.waitFor("沈青崖"));
    const Color theirs = colourOfSet();
    // The sword's information lies over the line-up, so two windows have to be closed, each after
    // a pause.
    for (int window = 0; window < 2; window++) {
        player.pass(600ms);
        player.tapNamed("closeBtn");
    }
    EXPECT_TRUE(closed);
    EXPECT_EQ(lineUp().hero(1)->name, "摆渡人");
    EXPECT_NE(colourOfSet(), theirs);  // One piece is no set.
}

TEST_F(LineUpTest, AChoiceWhoseAnswerWasLostIsSeenWhenItWasDone)
{
    open({{zhuangbei, s_blade}});
    // Only the answer to the choice is lost. The lists still arrive, and the client learns from
    // them that the blade is on.
    server.lose<embattle>();
    tap("@FormPlace2");
    choose();
    EXPECT_TRUE(comes([this] { return worn(1, s_weapon) == s_blade && waiting == 0; }, 16ms));
}
