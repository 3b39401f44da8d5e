/*
 * Checks the album from both ends: one test gives a player things, takes them away again and reads
 * the counts off the screen, the other feeds ids straight to the model. Both rely on the real
 * table, so the expected totals follow its contents.
 */
#include "data/data_card_card.h"
#include "engine/Visitor.h"
#include "game/GameStateManager.h"
#include "game/GameTest.h"
#include "game/handbook/HandBookModel.h"
#include "server/game/Things.h"
#include "server/game/owned/Owned.h"

namespace {

struct HandBookTest : GameTest {
    Visitor player{stage};
};

}

TEST_F(HandBookTest, WhateverWasOnceThereStaysInTheAlbum)
{
    server.change(visitor, [](Role& role) {
        // Starts from an empty album, as the counts below are exact.
        role.get<Album>() = {};
        for (const RewardTriple& thing : std::initializer_list<RewardTriple>{{ITEM_TYPE::xiake, 801},
                 {ITEM_TYPE::zhuangbei, 1003}, {ITEM_TYPE::zhuangbei, 1507}, {ITEM_TYPE::wuxue, 5202},
                 {ITEM_TYPE::wuxue, 5010}, {ITEM_TYPE::wuxue, 5003}})
            give(role, thing);
        // The things themselves go again, so whatever the album still counts comes from its own
        // record.
        std::erase_if(role.get<Heroes>().all, [](const auto& hero) { return hero.second.card == 801; });
        role.get<Equipments>().all.clear();
        role.get<Books>().all.clear();
    });
    ChangeState(game, GAME_STATE::STATE_HANDBOOK);
    ASSERT_TRUE(player.waitFor("1/204"));
    // Each tap opens the first sub tab. Hero 801 is counted in 1/204 but belongs to another sub
    // tab, hence 0/34 here, while the equipment and books given are all on their first pages.
    for (const auto& [tab, page] :
        {std::pair("tab_1", "已收集 0/34"), {"tab_2", "已收集 2/18"}, {"tab_3", "已收集 3/30"}}) {
        player.pass(500ms);
        player.tapNamed(tab);
        EXPECT_TRUE(player.waitFor(page)) << tab;
    }
    EXPECT_TRUE(player.sees("2/72") && player.sees("3/60"));
    player.pass(500ms);
    player.tapNamed("backBtn");
    EXPECT_TRUE(comes([&] { return game.currentState == GAME_STATE::STATE_MAIN_MENU; }));
}

TEST(HandBookModelTest, EachThingCountsOnceAndWhatNoEntryListsNotAtAll)
{
    const auto& first = table<data_tujian_tujian>()[1];
    // The same hero twice adds 1, and 99999 adds nothing. The equipment id is really a hero's:
    // each list is matched only with its own main tab, so it counts for neither.
    const HandBookModel album(
        {.card = {first.arr_id[1], first.arr_id[1], 99999}, .equip = {first.arr_id[0]}});
    const AlbumEntry& entry = *album.getSubData(first.mainTab, first.subTab)[0];
    EXPECT_EQ(entry.exNum, 1);
    EXPECT_TRUE(entry.isExist[1]);
    EXPECT_EQ(album.getMainTabNum(1).owned, 1);
    EXPECT_EQ(album.getMainTabNum(2).owned, 0);
}
