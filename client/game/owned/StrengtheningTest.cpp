/*
 * Checks when silver counts as help for a stuck player, and for which piece. Each test builds the
 * role on the test server with become(), loads equipment and line-up through hear(), and adds
 * defeats with lose(). Then it asks the two functions and the help model. The two questions
 * differ: a piece waits as soon as one level is paid, while help begins only with silver for five
 * levels of what is worn. Answers that may arrive late are awaited with comes().
 */
#include "game/owned/Strengthening.h"

#include "game/GameTest.h"
#include "game/owned/EquipModel.h"
#include "game/owned/FormationModel.h"
#include "game/owned/HelpModel.h"
#include "game/owned/MapModel.h"
#include "network/messages/equip.h"
#include "rules/EquipmentRules.h"
#include "server/game/Player.h"
#include "server/game/owned/Team.h"

namespace {

constexpr int s_stage = 110101, s_weapon = 2, s_helmet = 1;

struct StrengtheningTest : GameTest {
    // Has to follow each become() that changes equipment or line-up, or the models would still
    // tell of the role before. A failed assertion leaves only this helper, and the test goes on
    // after it.
    void hear()
    {
        bool isLoaded = false;
        loadAnew<EquipModel, FormationModel>(game, scene(), [&] { isLoaded = true; });
        ASSERT_TRUE(comes([&] { return isLoaded; }));
    }
    void lose(int times)
    {
        for (int i = 0; i < times; i++)
            game.get<MapModel>().lost(s_stage);
    }
    bool helps() { return game.get<HelpModel>().next().what == Helps::Silver; }
};

// The price of raising a new piece from level 0 to 5, so the steps from levels 0, 1, 2, 3 and 4
// are added up. It is the least amount with which help begins for a single new piece.
int64_t fiveLevels(int item)
{
    int64_t silver = 0;
    for (int level = 0; level < 5; level++)
        silver += EquipmentRules::stepSilver(item, level);
    return silver;
}

}

TEST_F(StrengtheningTest, SilverIsMissedByWhatIsWornOnceHeIsStuck)
{
    constexpr int s_sword = 1415, s_cap = 1102, s_level = 20;
    const int64_t price = fiveLevels(s_sword), both = price + fiveLevels(s_cap);
    const int most = EquipmentRules::levelLimit(s_level);
    struct Case {
        const char* what;
        int defeats;
        int64_t silver;
        int level, worn;  // Pieces.
        bool waits, helps;
        int age = s_level;
    };
    // Rows lie close to the bounds. With both - 1 the sword alone can be paid, so it waits, but
    // two pieces aren't covered for five levels each and help stays off. At most - 4 even a
    // billion doesn't help, since fewer than five levels are left. The last row replaces the
    // default age by 2.
    for (const Case& c : {Case{"gets on", 2, price, 0, 1, false, false},
             {"stuck", 3, price, 0, 1, true, true}, {"pays for one of two", 3, both - 1, 0, 2, true, false},
             {"pays for both", 3, both, 0, 2, true, true},
             {"pays for four levels", 3, price - 1, 0, 1, true, false},
             {"poor", 3, EquipmentRules::stepSilver(s_sword, 0) - 1, 0, 1, false, false},
             {"four levels below its limit", 3, 1'000'000'000, most - 4, 1, true, false},
             {"at its limit", 3, 1'000'000'000, most, 1, false, false},
             {"in the bag", 3, price, 0, 0, false, false},
             {"too young to strengthen anything", 3, price, 0, 1, false, false, 2}}) {
        become([&](Role& role) {
            assemble(role);
            role.get<Profile>().level = c.age;
            role.get<Purse>().silver = c.silver;
            role.get<Equipments>().all.clear();
            // The sword is added first to an emptied list, because the check below takes the piece
            // at index 0 for it.
            const ObjectId sword = add<Equipments>(role, {.item = s_sword, .level = c.level});
            auto& worn = role.get<Team>().at(1).worn;
            worn.clear();
            if (c.worn > 0)
                worn[s_weapon] = sword;
            if (c.worn > 1)
                worn[s_helmet] = add<Equipments>(role, {.item = s_cap});
        });
        hear();
        // The same game goes through all rows, so a win comes before the defeats of each row.
        game.get<MapModel>().won(s_stage, 1);
        lose(c.defeats);
        // The equipment is already loaded here, so this is asked once, while the help model gets
        // time to reach its answer.
        EXPECT_EQ(waitsForSilver(game, game.get<EquipModel>().all().at(0)), c.waits) << c.what;
        EXPECT_TRUE(comes([&] { return helps() == c.helps; })) << c.what;
        EXPECT_EQ(nextForSilver(game) != 0, c.helps) << c.what;
    }
}

TEST_F(StrengtheningTest, SilverThatHelpsIsSpentToTheEnd)
{
    constexpr int s_sword = 1415;
    // Changes nothing but the silver. Pieces and line-up stay as they were loaded, so hear() isn't
    // needed again.
    const auto have
        = [this](int64_t silver) { become([silver](Role& role) { role.get<Purse>().silver = silver; }); };
    become([](Role& role) {
        assemble(role);
        role.get<Profile>().level = 20;
        role.get<Equipments>().all.clear();
        role.get<Team>().at(1).worn = {{s_weapon, add<Equipments>(role, {.item = s_sword})}};
    });
    hear();
    lose(3);
    const int64_t one = EquipmentRules::stepSilver(s_sword, 0);
    // The order matters, as each amount is judged after the one before. The price of one level
    // doesn't begin the help, that of five does, and then one level's price is enough to go on.
    // One silver less ends it, and after that one level's price doesn't begin it again.
    for (const auto& [silver, isSpent] :
        {std::pair(one, false), {fiveLevels(s_sword), true}, {one, true}, {one - 1, false}, {one, false}}) {
        have(silver);
        // The silver is compared too, because the help may already have the expected value before
        // the new amount arrives, as in the step from one - 1 to one, where it is false both
        // times.
        EXPECT_TRUE(comes([&] { return game.player.m_silver == silver && helps() == isSpent; })) << silver;
    }
}

TEST_F(StrengtheningTest, SilverGoesWhereALevelCostsLeastAndWhatIsNearlyAtItsLimitDoesntCount)
{
    constexpr int s_sword = 1415, s_cap = 1102, s_level = 20, s_armour = 4;
    // Returns the ids by slot, so that the checks can name the piece they expect.
    const auto wear = [&](int64_t silver, int cap) {
        std::map<int, ObjectId> worn;
        become([&](Role& role) {
            assemble(role);
            role.get<Profile>().level = s_level;
            role.get<Purse>().silver = silver;
            role.get<Equipments>().all.clear();
            // The piece in the armour slot has only four levels left. The silver below is exactly
            // five levels for the sword and five for the cap, so help would fail to begin if this
            // third piece were counted.
            worn = {{s_armour,
                        add<Equipments>(
                            role, {.item = s_sword, .level = EquipmentRules::levelLimit(s_level) - 4})},
                {s_weapon, add<Equipments>(role, {.item = s_sword})},
                {s_helmet, add<Equipments>(role, {.item = s_cap, .level = cap})}};
            role.get<Team>().at(1).worn = worn;
        });
        hear();
        return worn;
    };
    auto worn = wear(fiveLevels(s_sword) + fiveLevels(s_cap), 0);
    game.get<HelpModel>();  // From now on it remembers what has helped him.
    lose(3);
    EXPECT_TRUE(comes([&] { return nextForSilver(game) == worn[s_helmet]; }));
    // Now the cap is at level 20 and its next step costs more than the first one of the sword, so
    // the turn goes to the weapon. The silver covers one step of each, which shows that the price
    // decides and not what can be paid.
    worn = wear(EquipmentRules::stepSilver(s_sword, 0) + EquipmentRules::stepSilver(s_cap, 20), 20);
    EXPECT_TRUE(comes([&] { return nextForSilver(game) == worn[s_weapon]; }));
}

TEST_F(StrengtheningTest, TheNextPieceHasItsTurnAlsoWhenTheLineUpIsLost)
{
    constexpr int s_cap = 1102, s_level = 20, s_few = 5;
    ObjectId cap = 0, other = 0;
    become([&](Role& role) {
        assemble(role);
        role.get<Profile>().level = s_level;
        role.get<Purse>().silver = 1'000'000;
        // Both pieces are the same item and differ only in level. The cap has six levels left and
        // is cheaper, the other has five, just enough to count.
        const int level = EquipmentRules::levelLimit(s_level) - s_few;
        cap = add<Equipments>(role, {.item = s_cap, .level = level - 1});
        other = add<Equipments>(role, {.item = s_cap, .level = level});
        role.get<Team>().at(1).worn = {{s_helmet, cap}, {s_weapon, other}};
    });
    hear();
    lose(3);
    ASSERT_TRUE(comes([&] { return nextForSilver(game) == cap; }));
    // Set up before the request, so that the line-up can't be what brings the turn to the other
    // piece.
    server.lose<formation::list>();
    game.server.send(
        sendEquipQianghuaRes{cap, 1}, scene(), [](const Strengthened&) {}, [](const Failure&) {});
    EXPECT_TRUE(comes([&] { return nextForSilver(game) == other; }));
}
