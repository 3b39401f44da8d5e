/*
 * Tests the equipment window as a player sees it, by the texts on the stage and by taps. The
 * fixture puts a baptized sword on the first hero at the server, and each test then opens a view
 * and checks what is shown or offered.
 */
#include "engine/Visitor.h"
#include "game/Equip/Equip.h"
#include "game/GameTest.h"
#include "game/owned/EquipModel.h"
#include "network/messages/fmt.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_sword = 1415;

// A sword of a set, worn alone in a quenched place.
struct EquipInfoTest : GameTest {
    EquipInfoTest()
    {
        server.change(visitor, [this](Role& role) {
            sword = add<Equipments>(role, {.item = s_sword, .level = 10, .baptized = {{22, 40}}});
            role.get<Team>().at(1).worn[2] = sword;
            role.get<Team>().at(1).quench[1] = 3;
        });
    }
    ObjectId sword = 0;
    Visitor player{stage};
};

}

TEST_F(EquipInfoTest, TheLineUpTellsOfQuenchingAndTakesAPieceOff)
{
    // Without a change callback the view counts as one from the list, so neither quenching nor
    // taking off may show.
    openEquipInfo(game, {.id = sword});
    ASSERT_TRUE(player.waitFor("@EquitInfo"));
    EXPECT_FALSE(player.sees("@Refinement"));
    EXPECT_FALSE(player.sees("@FormTakeOff"));
    player.pass(600ms);
    player.tapNamed("closeBtn");

    bool closed = false;
    openEquipInfo(game, {.id = sword, .change = [] {}}, [&] { closed = true; });
    ASSERT_TRUE(player.waitFor("@Refinement"));
    // The first request is refused, and the window has to stay open; the second is really
    // answered, and then it closes and the piece has pos 0.
    server.refuse<embattle>(1310);
    player.pass(600ms);
    player.tap("@FormTakeOff");
    ASSERT_TRUE(comes([&] { return !told.empty() && waiting == 0; }));
    EXPECT_FALSE(closed);
    server.answerReally<embattle>();
    player.pass(600ms);
    player.tap("@FormTakeOff");
    EXPECT_TRUE(comes([&] { return closed; }));
    EXPECT_EQ(game.get<EquipModel>().find(sword)->pos, 0);
}

TEST_F(EquipInfoTest, AnothersPieceIsOnlyLookedAt)
{
    auto theirs = std::make_shared<Formation>();
    theirs->heroes = {{.resId = 1, .level = 30}};
    theirs->items = {{{.subpos = 2, .resId = s_sword, .pos = 1, .level = 12}}};
    openEquipInfo(game, {.lineUp = theirs, .pos = 1, .subpos = 2});
    // The first hero's level 30 gives the limit of 60.
    EXPECT_TRUE(player.sees("/60"));
    EXPECT_FALSE(player.sees("@Intensify 12"));
    EXPECT_FALSE(player.sees("@FormTakeOff"));
    // This piece has no props, so its baptizing section is dropped, and the menu is hidden for
    // another's piece.
    EXPECT_FALSE(player.sees("@Baptize"));
}
