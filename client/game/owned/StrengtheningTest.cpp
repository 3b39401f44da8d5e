#include "game/owned/Strengthening.h"

#include "game/GameTest.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "rules/EquipmentRules.h"
#include "server/game/Player.h"
#include "server/game/owned/Team.h"

namespace {

struct StrengtheningTest : GameTest { };

}

TEST_F(StrengtheningTest, SilverIsMissedByWhatIsWornOnceHeIsStuck)
{
    constexpr int s_sword = 1415, s_weapon = 2, s_cap = 1102, s_helmet = 1, s_level = 20, s_stage = 110101;
    const int64_t price = EquipmentRules::stepSilver(s_sword, 0),
                  both = price + EquipmentRules::stepSilver(s_cap, 0);
    const int most = EquipmentRules::levelLimit(s_level);
    struct Case {
        const char* what;
        int defeats;
        int64_t silver;
        int level, worn;  // Pieces.
        bool waits, helps;
        int age = s_level;
    };
    for (const Case& c : {Case{"gets on", 2, price, 0, 1, false, false},
             {"stuck", 3, price, 0, 1, true, true}, {"pays for one of two", 3, both - 1, 0, 2, true, false},
             {"pays for both", 3, both, 0, 2, true, true}, {"poor", 3, price - 1, 0, 1, false, false},
             {"at its limit", 3, 1'000'000'000, most, 1, false, false},
             {"in the bag", 3, price, 0, 0, false, false},
             {"too young to strengthen anything", 3, price, 0, 1, false, false, 2}}) {
        become([&](Role& role) {
            assemble(role);
            role.get<Profile>().level = c.age;
            role.get<Purse>().silver = c.silver;
            role.get<Equipments>().all.clear();
            const ObjectId sword = add<Equipments>(role, {.item = s_sword, .level = c.level});
            auto& worn = role.get<Team>().at(1).worn;
            worn.clear();
            if (c.worn > 0)
                worn[s_weapon] = sword;
            if (c.worn > 1)
                worn[s_helmet] = add<Equipments>(role, {.item = s_cap});
        });
        bool isLoaded = false;
        loadAnew<EquipModel, FormationModel>(game, scene(), [&] { isLoaded = true; });
        ASSERT_TRUE(comes([&] { return isLoaded; }));
        auto& map = game.get<MapModel>();
        map.won(s_stage, 1);
        for (int i = 0; i < c.defeats; i++)
            map.lost(s_stage);
        EXPECT_EQ(waitsForSilver(game, game.get<EquipModel>().all().at(0)), c.waits) << c.what;
        EXPECT_TRUE(comes([&] { return (game.get<HelpModel>().next().what == Helps::Silver) == c.helps; }))
            << c.what;
        EXPECT_EQ(nextForSilver(game) != 0, c.waits) << c.what;
    }
}
