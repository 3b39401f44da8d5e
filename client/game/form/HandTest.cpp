// Whoever is stuck is led to what helps him. What he has chosen himself stays.
#include "engine/List.h"
#include "game/Battle/Battle.h"
#include "game/GameStateManager.h"
#include "game/PlayerTest.h"
#include "game/form/form.h"
#include "game/owned/FormationModel.h"
#include "game/owned/MapModel.h"
#include "network/messages/card.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"
#include "utility/Guide.h"
#include "utility/Things.h"

#include <random>

namespace {

using enum ITEM_TYPE;

constexpr int s_lostStage = 110101;
constexpr int s_weapon = 2, s_book = 5, s_orb = 7, s_pet = 15;  // Places on a hero.
constexpr int s_blade = 1003, s_sword = 1415;  // Weapons, the second of which is better.

// Each test sets up the role on the server first, then brings the client to the line-up window and
// compares whose head is framed. Places count from 1 throughout.
struct HandTest : PlayerTest {
    // Four companions who are as far as he is, and two more who wait.
    void gather(int level)
    {
        // The purse is filled so that silver isn't what a test fails for.
        become([level](Role& role) {
            assemble(role);
            role.get<Profile>().level = level;
            role.get<Purse>().silver = 10'000'000;
            // heroes() is read before the push, so each companion gets the board after those
            // already standing.
            for (const int card : {101, 105, 151, 501})
                role.get<Team>().places.push_back({.hero = add<Heroes>(role, {.card = card, .level = level}),
                    .board = role.get<Team>().heroes() + 1});
            // These two are owned but get no place in the team, which makes them the candidates
            // for the free sixth place.
            for (const int card : {112, 153})
                give(role, {xiake, card});
        });
    }
    void change(const std::function<void(Team&, Role&)>& change)
    {
        // Inside the lambda, change is the parameter, which hides the method of the same name; so
        // this calls the test's function and doesn't recurse.
        server.change(visitor, [&](Role& role) { change(role.get<Team>(), role); });
    }
    void beStuck()
    {
        // The losses are reported straight to the client's model; no fight is played.
        for (int i = 0; i < 3; i++)
            game.get<MapModel>().lost(s_lostStage);
    }
    // From the window of a lost fight.
    void comeFromDefeat()
    {
        // The losses must be known before the result is shown and its button tapped. A failed
        // ASSERT leaves only this helper, and the test that called it runs on.
        ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
        ASSERT_TRUE(player.waitFor("@HomeMail"));
        beStuck();
        showResult(game, {.before = Progress(game.player)});
        tapNamed("goZhenrongBtn");
        ASSERT_TRUE(player.waitFor("@FormArrange"));
        rest();
    }
    void settle()
    {
        // The rest comes after the last answer, so that what the answer changed can be drawn too.
        EXPECT_TRUE(comes([this] { return waiting == 0; }, 16ms));
        rest();
    }

    // The list has to be the first child of headView; the cast to a reference throws std::bad_cast
    // for any other node.
    List& heads() { return dynamic_cast<List&>(*scene().find("headView")->children().at(0)); }
    void choose(int pos)
    {
        // The cell's bounds are read only after this rest, since opening a place may scroll the
        // row.
        rest();
        player.tap(heads().cell(pos - 1)->screenBounds().middle());
        rest();
    }
    int shown()  // The place whose head is framed.
    {
        // The list may have no cell for an index, hence the check of head. If no head is framed
        // the answer is 0, which is no place.
        for (int i = 0; i < heads().count(); i++)
            if (const Node* head = heads().cell(i); head && head->find("selectBoard")->visible())
                return i + 1;
        return 0;
    }
    const Formation& lineUp() { return game.get<FormationModel>().lineUp(); }
    std::vector<int> cards()
    {
        // Card ids in the order of the places: place 5 is found at index 4.
        std::vector<int> cards;
        for (const LineupHeroEntry& hero : lineUp().heroes)
            cards.push_back(hero.resId);
        return cards;
    }
};

}

TEST_F(HandTest, WhoWasRaisedAndIsChangedGoesHimself)
{
    // Two heroes need help: place 5 is five levels behind, at 15 instead of 20, and place 3 has no
    // weapon. Once 5 is raised, 3 still lacks something, yet the window has to stay at 5.
    constexpr int s_level = 20, s_behind = 5, s_undressed = 3;
    gather(s_level);
    change([](Team& team, Role& role) {
        own<Heroes>(role, team.at(s_behind).hero).level = s_level - 5;
        for (int pos = 1; pos <= team.heroes(); pos++)
            if (pos != s_undressed)
                team.at(pos).worn[s_weapon] = add<Equipments>(role, {.item = s_blade});
        // The spare blade could arm place 3, and the souls pay for raising place 5.
        give(role, {zhuangbei, s_blade});
        give(role, {.id = Money::heroSoul, .num = 10'000'000});
    });
    comeFromDefeat();
    ASSERT_EQ(shown(), s_behind);
    const std::vector<int> before = cards();
    player.tap(scene().find("slideNode")->screenBounds().middle());
    ASSERT_TRUE(player.waitFor("@HeroInfo"));
    tapNamed("qianghuaBtn");
    tap("@SoulFiveTimes");
    settle();
    tapNamed("backBtn");
    settle();
    tap("@genghuan");
    tap("@FormPutIn");
    settle();
    EXPECT_EQ(shown(), s_behind);
    // Both sides are compared as truths: at places 1 to 4 the card must be the old one, at place 5
    // it must be another.
    for (int pos = 1; pos <= s_behind; pos++)
        EXPECT_EQ(cards()[size_t(pos) - 1] != before[size_t(pos) - 1], pos == s_behind) << pos;
    EXPECT_EQ(told, std::vector<std::string>());
}

TEST_F(HandTest, SoulsThatAreToldLateTurnItUnlessHeHasTouchedIt)
{
    constexpr int s_level = 20, s_behind = 5;
    gather(s_level);
    change([](Team& team, Role& role) {
        own<Heroes>(role, team.at(s_behind).hero).level = s_level - 5;
        give(role, {.id = Money::heroSoul, .num = 10'000'000});
    });
    // Held back before the window opens, so that it opens without knowing of the souls and stays
    // at the first place.
    server.hold<getPlayerInfo>();
    comeFromDefeat();
    EXPECT_EQ(shown(), 1);
    server.hold<getPlayerInfo>(false);
    EXPECT_TRUE(comes([this] { return shown() == s_behind; }, 16ms));
    // A head that is framed gets no pointer, even if its hero is the next to be helped.
    EXPECT_FALSE(heads().cell(s_behind - 1)->find("pointer"));

    choose(2);
    EXPECT_TRUE(heads().cell(s_behind - 1)->find("pointer"));
    // The sword is news that comes after his tap on place 2, and it mustn't turn the window any
    // more.
    become([](Role& role) { give(role, {zhuangbei, s_sword}); });
    settle();
    EXPECT_EQ(shown(), 2);
}

TEST_F(HandTest, WhoComesBackFromTheRoomsOfAHeroFindsHim)
{
    constexpr int s_level = 60, s_chosen = 3, s_free = 6;
    gather(s_level);
    change([](Team& team, Role& role) {
        // The first pair is spelled out because it fixes the type as which the other braces are
        // read.
        for (const auto& [subpos, item] : {std::pair(1, 1506), {2, 1503}, {3, 1504}, {4, 1505}})
            team.at(s_chosen).worn[subpos] = add<Equipments>(role, {.item = item});
    });
    comeFromDefeat();
    // No companion is behind, and two heroes wait, so the free sixth place comes first.
    EXPECT_EQ(shown(), s_free);
    choose(s_chosen);
    tapNamed("quenchBtn");
    ASSERT_TRUE(player.waitFor("@RefinementGive"));
    tapNamed("returnBtn");
    ASSERT_TRUE(player.waitFor("@FormArrange"));
    EXPECT_EQ(shown(), s_chosen);
    // The second way back leads through another room; the choice must survive it as well, though
    // the help still points to 6.
    ChangeState(game, GAME_STATE::STATE_JINGYUAN);
    ASSERT_TRUE(comes([this] { return scene().find("equipSpiritBtn"); }, 16ms));
    tapNamed("equipSpiritBtn");
    ASSERT_TRUE(player.waitFor("@FormArrange"));
    EXPECT_EQ(shown(), s_chosen);

    // Opened anew from the main menu, the window forgets the choice and shows whom the help names.
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    ASSERT_TRUE(player.waitFor("@HomeMail"));
    tapNamed("formSettingBtn");
    ASSERT_TRUE(player.waitFor("@FormArrange"));
    EXPECT_EQ(shown(), s_free);
}

TEST_F(HandTest, AFreePlaceShinesOnlyWhileSomebodyCanTakeIt)
{
    constexpr int s_free = 6;
    gather(60);
    for (const bool isAnybodyFree : {true, false}) {
        if (!isAnybodyFree)
            change([](Team&, Role& role) {
                // Only the two whom gather() left without a place are removed, so everyone still
                // owned is standing.
                std::erase_if(role.get<Heroes>().all,
                    [](const auto& one) { return one.second.card == 112 || one.second.card == 153; });
            });
        comeFromDefeat();
        choose(s_free);
        // HeroPanel::guideHere gives this name to the empty figure; whether it gets a pointer is
        // decided by mayJoin in the line-up panel.
        const Node* place = guidedNode("zhenrong_anniu_yinying");
        ASSERT_TRUE(place);
        EXPECT_EQ(place->find("pointer") != nullptr, isAnybodyFree);
    }
}

TEST_F(HandTest, WhateverIsToldMeanwhileAWindowChangesWhatItWasOpenedFor)
{
    constexpr int s_level = 60, s_ways = 20;
    gather(s_level);
    // The tab to open, the subposition that is changed there (0 is the hero himself) and the
    // button that puts the new one in.
    struct Window {
        std::string_view view;
        int subpos;
        std::string_view choose;
    };
    constexpr Window s_windows[]{{"btn_1", 0, "@FormPutIn"}, {"btn_1", s_weapon, "@Equit1"},
        {"btn_1", s_book, "@Equit1"}, {"btn_2", s_orb, "@Equit1"}, {"btn_3", s_pet, "@FormPutIn"}};
    // Everyone wears a weaker thing of each kind, and one better thing of each kind is given per
    // place, so every window has something to offer at every place.
    change([](Team& team, Role& role) {
        for (Team::Place& place : team.places) {
            place.worn = {{s_weapon, add<Equipments>(role, {.item = s_blade})},
                {s_book, add<Books>(role, {.item = 5004})}, {s_orb, add<Orbs>(role, {.item = 6204})},
                {s_pet, add<Pets>(role, {.kind = 10001})}};
            for (const RewardTriple& better :
                {RewardTriple{zhuangbei, s_sword}, {wuxue, 5109}, {zhenqi, 6304}, {chongwu, 10003}})
                give(role, better);
        }
    });
    comeFromDefeat();
    // A fixed seed, and a remainder in place of a standard distribution, whose results may differ
    // between libraries: each run draws the same ways.
    std::mt19937 lot(71);
    const auto drawn = [&lot](size_t among) { return int(lot() % among); };
    for (int way = 0; way < s_ways; way++) {
        const Window& window = s_windows[size_t(drawn(std::size(s_windows)))];
        // With five heroes, subposition 0 draws from 4 and gives places 2 to 5; the others draw
        // from 5 and give 1 to 5.
        const int first = window.subpos ? 1 : 2,  // The lead stays.
            pos = first + drawn(lineUp().heroes.size() + 1 - size_t(first));
        SCOPED_TRACE(
            std::to_string(way) + ": " + std::to_string(window.subpos) + " of " + std::to_string(pos));
        tapNamed(window.view);
        choose(pos);
        // Worn things are tapped by their names; for the hero and the pet the middle of the screen
        // is tapped.
        if (const WornItem* item = lineUp().item(pos, window.subpos))
            tap(ResMgr::getItemNameByType(window.subpos == s_book ? wuxue : zhuangbei, item->resId));
        else if (const WornSpirit* orb = lineUp().spirit(pos, window.subpos))
            tap(ResMgr::getItemNameByType(zhenqi, orb->resId));
        else
            player.tap(scene().screenBounds().middle());
        settle();
        become([&](Role& role) {  // Now somebody else is helped first.
            // Somebody of places 2 to 5 falls to a level between 51 and 59.
            own<Heroes>(role, role.get<Team>().at(2 + drawn(4)).hero).level = s_level - 1 - drawn(9);
            // All souls are taken first, so that he then has either none or ten million.
            pay(role, {.id = Money::heroSoul, .num = int(held(role, Money::heroSoul))});
            give(role, {.id = Money::heroSoul, .num = drawn(2) * 10'000'000});
            give(role, {zhuangbei, 1411 + drawn(5)});
        });
        tap("@genghuan");
        tap(window.choose);
        rest();
        if (player.sees("@Confirm"))  // Somebody else wears it.
            tap("@Confirm");
        settle();
        const auto sent = server.last<embattle>();
        // The position is optional in the message, so it is checked before it is read.
        ASSERT_TRUE(sent && sent->pos);
        EXPECT_EQ(sent->pos->integer(), pos);
        EXPECT_EQ(sent->subpos.integer(), window.subpos);
        EXPECT_EQ(shown(), pos);
        EXPECT_EQ(told, std::vector<std::string>());
    }
    // One request for each way: none was lost and none sent twice.
    EXPECT_EQ(server.received<embattle>(), s_ways);
}

TEST_F(HandTest, TheListOfHeroesShowsWhoIsRaisedNext)
{
    constexpr int s_level = 60;
    gather(s_level);
    const auto levelAt = [this](int pos) {
        return look([pos](Role& role) { return own<Heroes>(role, role.get<Team>().at(pos).hero).level; });
    };
    change([](Team& team, Role& role) {
        // Card 112 becomes the sixth in the team; 153 loses its place again below and is merely
        // owned.
        for (const int card : {112, 153})  // Six rows are more than fit.
            team.places.push_back({.hero = add<Heroes>(role, {.card = card, .level = s_level}), .board = 6});
        team.places.pop_back();
        // Place 6 is five levels behind and place 2 only four, so the loop below expects 6 before
        // 2.
        for (const auto& [pos, level] : {std::pair{6, s_level - 5}, {2, s_level - 4}})
            own<Heroes>(role, team.at(pos).hero).level = level;
        give(role, {.id = Money::heroSoul, .num = 100'000'000});
    });
    ChangeState(game, GAME_STATE::STATE_MAIN_MENU);
    ASSERT_TRUE(player.waitFor("@HomeMail"));
    beStuck();
    settle();
    ChangeState(game, GAME_STATE::STATE_XIAKE);
    for (const int pos : {6, 2}) {
        ASSERT_TRUE(player.waitFor("@Sell"));
        // The pointer itself is tapped, so the test fails if it marks another row: the level read
        // afterwards is that of the expected place.
        tapNamed("pointer");
        tap("@SoulFiveTimes");
        settle();
        EXPECT_EQ(levelAt(pos), s_level);
        tapNamed("backBtn");
        settle();
    }
}
