/*
 * Tests how books are fed and refined, and what is reckoned from them and from the team: master
 * levels and fighting strength. The fixture enters a rich player with three books and a second one
 * whose book serves as somebody else's. Most checks compare what a request promises with what the
 * next one does, so that they needn't repeat the numbers of the tables.
 */
#include "network/messages/gong.h"
#include "network/messages/quench.h"
#include "network/messages/swordfight.h"
#include "rules/BookRules.h"
#include "server/ServerTest.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/owned/Team.h"

namespace {

// The tests lean on the tables here: s_innerFood and s_notes can be fed to s_inner, s_outer can't,
// and s_innerFood can't be refined.
constexpr int s_inner = 5109, s_outer = 5001, s_innerFood = 5003, s_notes = 5846;
constexpr int s_stone = 55, s_ink = 4011;

struct BooksTest : ServerTest {
    BooksTest()
    {
        player = server->enter("摆渡人", [this](Role& role) {
            role.get<Profile>().level = 40;
            role.get<Purse>().silver = 10'000'000;
            inner = add<Books>(role, {.item = s_inner});
            food = add<Books>(role, {.item = s_innerFood, .level = 3});
            notes = add<Books>(role, {.item = s_notes});
        });
        server->enter("路人", [this](Role& role) { foreign = add<Books>(role, {.item = s_notes}); });
    }
    // Adds another book on each call, so a call inside a list of ids gives a fresh one.
    ObjectId have(const OwnBook& book)
    {
        ObjectId id = 0;
        server->change(player, [&](Role& role) { id = add<Books>(role, book); });
        return id;
    }
    int feeding(const std::vector<ObjectId>& ids)
    {
        return refusal(sendKongFuQiangHuaRes{sendKongFuQiangHuaRes::Feed, joined(ids)});
    }
    BookRefining refine() { return ask(skill::refine{skill::refine::Refine, inner}); }

    ObjectId inner = 0, food = 0, notes = 0, foreign = 0;
};

}

TEST_F(BooksTest, OnlyFreeBooksOfItsKindAreFed)
{
    // Both would be proper food but for the one thing that is wrong with each.
    const ObjectId refined = have({.item = s_innerFood, .refined = 1}), worn = have({.item = s_innerFood});
    server->change(player, [&](Role& role) { role.get<Team>().at(1).worn[Team::FirstBook] = worn; });
    // The first id eats and the others are eaten. In turn: someone else's book as food and as
    // eater, a book fed to itself, one named twice, a refined one, a worn one, a wrong kind, notes
    // fed to notes, no food, and nothing at all.
    for (const std::vector<ObjectId>& ids : {std::vector{inner, foreign}, {foreign, notes}, {inner, inner},
             {inner, notes, notes}, {inner, refined}, {inner, worn}, {inner, have({.item = s_outer})},
             {notes, have({.item = s_notes})}, {inner}, {}})
        EXPECT_EQ(feeding(ids), Error::BadMessage) << joined(ids);
    // The food is good here, so it is the eater's level that stops it.
    EXPECT_EQ(feeding({have({.item = s_inner, .level = 40}), notes}), 1000002);

    const std::string chosen = joined({inner, food, notes});
    // Without the Feed operation nothing changes: the reply only tells the gain and the cost,
    // which the real feeding must then match.
    const BookFed promised = ask(sendKongFuQiangHuaRes{.cids = chosen});
    const BookFed fed = ask(sendKongFuQiangHuaRes{sendKongFuQiangHuaRes::Feed, chosen});
    EXPECT_EQ(fed.book.baseRate[0], promised.book.baseRate[0] + promised.book.add[0]);
    EXPECT_GT(fed.book.lv, 0);
    EXPECT_EQ(fed.silver, 10'000'000 - promised.book.cost);
    EXPECT_EQ(feeding({inner, notes}), Error::BadMessage);  // It is gone.
}

TEST_F(BooksTest, RefiningTakesWhatItSaysUpToItsEnd)
{
    // He has silver but none of the things, so looking says no and trying is refused.
    EXPECT_EQ(ask(skill::refine{.id = inner}).allow, 0);
    EXPECT_NE(refusal(skill::refine{skill::refine::Refine, inner}), 0);
    EXPECT_EQ(refusal(skill::refine{.id = food}), Error::BadMessage);  // This kind can't be refined.
    server->change(player, [](Role& role) {
        give(role, {{.id = s_stone, .num = 9999}, {.id = s_ink, .num = 9999}});
    });
    const BookRefining before = ask(skill::refine{.id = inner});
    EXPECT_EQ(before.allow, 1);
    const BookRefining after = refine();
    EXPECT_EQ(after.cnt, 1);
    // The reply already lists the needs of the next step. Its first thing is the same as before,
    // so what he still holds shows what the first step took.
    EXPECT_EQ(after.items.at(0).n1, 9999 - before.items.at(0).n2);
    EXPECT_EQ(after.update.silver, 10'000'000 - before.silver);

    const int most = BookRules::mostRefined(s_inner);
    // One short of the end: the next refining succeeds and has nothing more to ask for, and the
    // one after it is refused.
    server->change(player, [&](Role& role) { own<Books>(role, inner).refined = most - 1; });
    EXPECT_TRUE(refine().items.empty());
    EXPECT_EQ(refusal(skill::refine{skill::refine::Refine, inner}), 1000011);
}

TEST_F(BooksTest, MastersLookAtAllThatHangsInAPlace)
{
    server->change(player, [this](Role& role) {
        own<Books>(role, inner) = {.item = s_inner, .level = 12, .refined = 8};
        Team::Place& place = role.get<Team>().at(1);
        place.worn = {{5, inner}, {6, add<Books>(role, {.item = 5101, .level = 10, .refined = 9})},
            {2, add<Equipments>(role, {.item = 1415})}};
        // Counted from 0, so the 4 belongs to slot 2, where the only piece hangs; equipList shows
        // it as its class.
        place.quench = {0, 4, 0, 0};
    });
    const MasterLevels levels = ask(qianghuaDashi::getBaseData{1});
    EXPECT_EQ(levels.gongLVLevel, 2);
    EXPECT_EQ(levels.gongPropLevel, 1);
    EXPECT_EQ(levels.quenchLevel, 0);  // Three pieces are missing.
    EXPECT_EQ(levels.equipList.at(0).cls, 4);
    EXPECT_EQ(levels.gongList.at(0).refLevel, 2);
    EXPECT_NE(refusal(qianghuaDashi::getBaseData{2}), 0);  // Nobody stands there.
}

TEST_F(BooksTest, AChosenTeamIsAsStrongAsItsHeroesAre)
{
    ObjectId lead = 0, guard = 0;
    server->change(player, [&](Role& role) {
        // The guard is owned but put nowhere, so the player's own strength below is still that of
        // the lead alone.
        lead = role.get<Team>().at(1).hero;
        guard = add<Heroes>(role, {.card = 801, .level = 20});
    });
    const auto together
        = [this](const std::vector<TeamSlot>& team) { return ask(huashan::zhandouli{written(team)}).power; };
    EXPECT_EQ(together({}), 0);
    const int64_t alone = together({{lead, 1}});
    EXPECT_EQ(alone, ask(getBaseInfo()).player.attack);
    EXPECT_GT(together({{lead, 1}, {guard, 4}}), alone);
    // A place that doesn't exist, a hero standing twice, two heroes in one place, and an id that
    // isn't one of his heroes.
    for (const std::vector<TeamSlot>& team :
        {std::vector<TeamSlot>{{lead, 7}}, {{lead, 1}, {lead, 2}}, {{lead, 1}, {guard, 1}}, {{foreign, 1}}})
        EXPECT_EQ(refusal(huashan::zhandouli{written(team)}), Error::BadMessage) << written(team);
}
