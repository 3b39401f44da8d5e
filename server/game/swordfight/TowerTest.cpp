/*
 * Plays the tower through its messages, as a client would, and checks both answers and refusals.
 * Each test puts the player's Tower into a chosen state with change(), then sends fights, chest
 * openings or resets and looks at what comes back. The four tests cover lasting wounds, the order
 * of floors and chests, the chest left over at a reset, and the price of a reset.
 */
#include "server/game/swordfight/Tower.h"

#include "network/messages/gift.h"
#include "network/messages/swordfight.h"
#include "server/Handler.h"
#include "server/ServerTest.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/mission/Progress.h"
#include "server/game/owned/Team.h"

namespace {

// Enters a player trained to level 45 and notes his six heroes by place, plus one hero of level 19
// for the refusal that depends on a hero's level.
struct TowerServerTest : ServerTest {
    TowerServerTest()
    {
        player = server->enter("提灯人", [this](Role& role) {
            train(role, 45);
            for (int pos = 1; pos <= 6; pos++)
                team.push_back({role.get<Team>().at(pos).hero, pos});
            young = add<Heroes>(role, {.card = 602, .level = 19});
        });
    }
    void change(const std::function<void(Role&)>& change) { server->change(player, change); }
    static const TowerHero& of(const TowerState& state, ObjectId hero)
    {
        // The hero must be in the state, as the result of the search is used unchecked.
        return *std::ranges::find(state.heroes, hero, &TowerHero::id);
    }

    std::vector<TeamSlot> team;
    ObjectId young = 0;
};

}

TEST_F(TowerServerTest, WoundsLastAndTheFallenStayOutUntilTheReset)
{
    const ObjectId wounded = team[0].hero, fallen = team[1].hero;
    change([&](Role& role) {
        auto& tower = role.get<Tower>();
        // Floor and chests are set alike, otherwise floor 14 would be refused for a closed chest.
        tower.floor = tower.opened = 13;
        tower.lives = {{wounded, 0.5}, {fallen, 0}};
    });
    const TowerState before = ask(huashan::state());
    EXPECT_EQ(before.parties.size(), 15u);
    EXPECT_EQ(of(before, fallen).life, 0);
    // One fallen hero is enough to have the whole team refused.
    EXPECT_EQ(refusal(huashan::fight{14, written(team)}), Tower::HeroIsOut);

    const TowerFought lost = ask(huashan::fight{14, written({{wounded, 2}})});  // Far too strong for him.
    EXPECT_FALSE(lost.isWon());
    const auto& began = lost.record().events.at(0).init.own.at(0);
    // He begins at half his life; the tolerance of 1 is for the rounding up.
    EXPECT_NEAR(double(began.life), double(began.fullLife) / 2, 1);
    const TowerState after = ask(huashan::state());
    // A lost fight leaves the climb where it was, but the wounds are kept.
    EXPECT_EQ(after.floor, 13);
    EXPECT_EQ(of(after, wounded).life, 0);
    EXPECT_FALSE(ask(huashan::fight{14, written({{team[2].hero, 1}})}).isWon());  // The rest may try again.

    const TowerState anew = ask(huashan::reset());
    EXPECT_EQ(anew.floor, TowerState::untouched);
    EXPECT_TRUE(anew.opened.empty());
    for (const TowerHero& hero : anew.heroes)
        EXPECT_EQ(hero.life, hero.fullLife);
}

TEST_F(TowerServerTest, FloorsAndChestsComeInTheirOrder)
{
    // A climb that stands at floor with so many chests opened, the floor asked for next, and the
    // refusal expected.
    struct Case {
        int floor, opened, next;
        std::vector<TeamSlot> team;
        int code;
    };
    // In turn: a floor is skipped, the chest below is closed, the floor is already passed, there
    // is no sixteenth floor, and the hero is too young. The chests are set to match in the other
    // cases, so that only one rule can fail.
    for (const Case& c : {Case{-1, 0, 2, team, Tower::FloorBelowStands},
             {1, 0, 2, team, Tower::ChestBelowClosed}, {2, 2, 2, team, Error::Outdated},
             {15, 15, 16, team, Error::BadMessage}, {-1, 0, 1, {{young, 1}}, Tower::HeroTooYoung}}) {
        change([&](Role& role) {
            role.get<Tower>().floor = c.floor;
            role.get<Tower>().opened = c.opened;
        });
        EXPECT_EQ(refusal(huashan::fight{c.next, written(c.team)}), c.code) << c.floor << " to " << c.next;
    }
    change([](Role& role) { role.get<Profile>().level = 5; });
    EXPECT_EQ(refusal(huashan::state()), Error::Told);
    change([](Role& role) {
        role.get<Profile>().level = 45;
        role.get<Tower>().floor = role.get<Tower>().opened = 0;
    });
    ASSERT_TRUE(ask(huashan::fight{1, written(team)}).isWon());
    // Only the chest of the floor just passed can be opened, and only once.
    EXPECT_EQ(refusal(huashan::getaward{2}), Error::Outdated);
    const TowerChest chest = ask(huashan::getaward{1});
    EXPECT_EQ(chest.things.size(), 3u);
    EXPECT_EQ(refusal(huashan::getaward{1}), Error::Outdated);
    // Asks in the way missions do: the highest floor must now be 1.
    change([](Role& role) {
        Reached reached{.what = Reached::TowerFloor};
        Adds<Reached>::to(reached, role);
        EXPECT_EQ(reached.amount, 1);
    });
}

TEST_F(TowerServerTest, AChestThatWasWonOutlivesTheResetOnce)
{
    // Resets from the given state and returns what the reward center then holds. The used free
    // resets are put back to zero, or the later calls would meet a price.
    const auto climb = [this](int floor, int opened) {
        change([=](Role& role) {
            role.get<Tower>().floor = floor;
            role.get<Tower>().opened = opened;
            role.get<Tower>().resets->free = 0;
        });
        ask(huashan::reset());
        return ask(rewardCenter::getInfo()).records;
    };
    EXPECT_TRUE(climb(0, 0).empty());
    EXPECT_TRUE(climb(6, 6).empty());
    // Floor 6 is won and its chest still closed, so the reset turns the chest into one record.
    const auto owed = climb(6, 5);
    ASSERT_EQ(owed.size(), 1u);
    EXPECT_EQ(owed[0].rewards.size(), 3u);
    // A second reset finds nothing to do and must not add the chest again.
    EXPECT_EQ(refusal(huashan::reset()), Tower::NothingToReset);
    EXPECT_EQ(ask(rewardCenter::getInfo()).records.size(), 1u);
}

TEST_F(TowerServerTest, AResetIsFreeOnceADayThenCostsWhatThePlayerWasTold)
{
    EXPECT_EQ(refusal(huashan::reset()), Tower::NothingToReset);
    // Floor 0 is a climb that was begun but not won, which is enough for a reset to be allowed.
    const auto tried = [this] { change([](Role& role) { role.get<Tower>().floor = 0; }); };
    change([](Role& role) {
        role.get<Purse>().gold = 1000;
        role.get<Profile>().vip = 1;
    });
    tried();
    const TowerState first = ask(huashan::reset());
    EXPECT_EQ(first.freeResets, 0);
    ASSERT_EQ(first.paidResets, 1);
    tried();
    // The free reset is used up, and a message that names no price, or a wrong one, must not be
    // charged.
    EXPECT_EQ(refusal(huashan::reset()), Tower::PriceChanged);
    EXPECT_EQ(refusal(huashan::reset{first.price - 1}), Tower::PriceChanged);
    EXPECT_EQ(ask(huashan::reset{first.price}).gold, 1000 - first.price);
    tried();
    // The right price doesn't help once the paid resets are used up.
    EXPECT_EQ(refusal(huashan::reset{first.price}), Tower::ResetAll);
    // A day later the reset is free again, so the gold stays as it was.
    Clock::hold(Clock::now() + std::chrono::hours(24));
    EXPECT_EQ(ask(huashan::reset()).gold, 1000 - first.price);
}
