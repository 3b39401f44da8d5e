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

TEST_F(HandBookTest, WhoeverWasOnceThereStaysInTheAlbum)
{
    static constexpr int guard = 801;
    int known = 0;
    server.change(visitor, [&](Role& role) {
        give(role, {ITEM_TYPE::xiake, guard});
        role.get<Heroes>().all.rbegin()->second.locked = false;
        std::erase_if(role.get<Heroes>().all, [](const auto& hero) { return hero.second.card == guard; });
        known = int(role.get<Album>().heroes.size());
    });
    ChangeState(game, GAME_STATE::STATE_HANDBOOK);
    ASSERT_TRUE(player.waitFor(std::to_string(known) + "/204"));
    player.pass(500ms);
    player.tapNamed("backBtn");
    EXPECT_TRUE(comes([&] { return game.currentState == GAME_STATE::STATE_MAIN_MENU; }));
}

TEST(HandBookModelTest, EachThingCountsOnceAndWhatNoEntryListsNotAtAll)
{
    const auto& first = table<data_tujian_tujian>()[1];
    const HandBookModel album(
        {.card = {first.arr_id[1], first.arr_id[1], 99999}, .equip = {first.arr_id[0]}});
    const AlbumEntry& entry = *album.getSubData(first.mainTab, first.subTab)[0];
    EXPECT_EQ(entry.exNum, 1);
    EXPECT_TRUE(entry.isExist[1]);
    EXPECT_EQ(album.getMainTabNum(1).owned, 1);
    EXPECT_EQ(album.getMainTabNum(2).owned, 0);
}
