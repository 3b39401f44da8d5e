/*
 * Checks strengthening through the server's own requests: how far one automatic request goes, what
 * it costs, and what is refused. Each case enters the player anew with a spear, a purse and a
 * level of his own.
 */
#include "network/messages/equip.h"
#include "rules/EquipmentRules.h"
#include "server/ServerTest.h"
#include "server/game/Player.h"
#include "server/game/owned/Owned.h"

namespace {

constexpr int s_spear = 1303, s_levelLimit = 500009;

struct EquipmentTest : ServerTest {
    void own(int level, int64_t silver, int own = 20)
    {
        player = server->enter("摆渡人", [&](Role& role) {
            role.get<Profile>().level = own;
            role.get<Purse>().silver = silver;
            spear = add<Equipments>(role, {.item = s_spear, .level = level});
        });
    }
    ObjectId spear = 0;
};

}

TEST_F(EquipmentTest, AutomaticStrengtheningEndsWithTheSilverWithItsLevelsAndAtTheLimit)
{
    const int most = EquipmentRules::mostAtOnce(0);
    own(6, 1'000'000, 10);  // So young he has no missions that would pay him for it.
    Strengthened result = ask(sendEquipQianghuaRes{spear, 1});
    EXPECT_EQ(result.level, 6 + most);
    int64_t paid = 0;
    int levels = 0;
    // One step may bring several levels, so levels are summed and steps not counted.
    for (const auto& step : result.steps) {
        paid += step.silver;
        levels += step.levels;
    }
    EXPECT_EQ(levels, most);
    EXPECT_EQ(result.silver, 1'000'000 - paid);

    // Silver for exactly one step: the automatic request ends quietly after it, while a single one
    // is then refused.
    own(6, EquipmentRules::stepSilver(s_spear, 6), 10);
    result = ask(sendEquipQianghuaRes{spear, 1});
    EXPECT_EQ(result.steps.size(), 1);
    EXPECT_EQ(result.silver, 0);
    EXPECT_NE(refusal(sendEquipQianghuaRes{spear, 0}), 0);

    // At player level 20 the limit is 40, so only one level is left.
    own(39, 1'000'000);
    EXPECT_EQ(ask(sendEquipQianghuaRes{spear, 1}).level, 40);
    EXPECT_EQ(refusal(sendEquipQianghuaRes{spear, 0}), s_levelLimit);
    EXPECT_EQ(refusal(sendEquipQianghuaRes{spear + 1000, 0}), Error::BadMessage);
}
