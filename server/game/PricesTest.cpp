// Prices that the tests of their features don't look at.
#include "network/messages/card.h"
#include "network/messages/detainDart.h"
#include "network/messages/pet.h"
#include "network/messages/shenmi.h"
#include "rules/EscortRules.h"
#include "rules/HeroRules.h"
#include "rules/PetRules.h"
#include "server/ServerTest.h"
#include "server/game/Others.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/actbattle/StrongTeam.h"

namespace {

// A player rich enough for the tests, with one hero and one pet whose ids the messages name.
struct PricesTest : ServerTest {
    PricesTest()
    {
        player = server->enter("摆渡人");
        change([this](Role& role) {
            train(role, 60);
            hero = add<Heroes>(role, {.card = 103, .level = 50});
            pet = add<Pets>(role, {.kind = 10001, .level = 60, .skills = {1, 1, 1, 1}});
            role.get<Purse>() = {.gold = 100'000, .silver = 100'000'000};
            for (const int money : {Money::heroSoul, Money::soulJade, Money::spiritJade})
                give(role, {.id = money, .num = 1'000'000});
        });
    }
    void change(const std::function<void(Role&)>& work) { server->change(player, work); }

    // Reads what he holds before and after the action, which must be accepted and take exactly the
    // price: 100 before and 70 after fit a price of 30. An id may stand in the price once only,
    // since two rows of 5 would each see a difference of 10.
    template <class M> void expectTaken(const M& message, const std::vector<RewardTriple>& price)
    {
        const auto purse = [&] {
            std::vector<int64_t> amounts;
            change([&](Role& role) {
                // Amounts stand in the order of the price, so the same index fits both readings
                // and the row.
                for (const RewardTriple& thing : price)
                    amounts.push_back(held(role, thing.id));
            });
            return amounts;
        };
        const auto before = purse();
        EXPECT_EQ(refusal(message), 0) << M::route;
        const auto after = purse();
        for (size_t i = 0; i < price.size(); i++)
            EXPECT_EQ(before[i] - after[i], price[i].num) << M::route << " takes " << price[i].id;
    }
    // What the next class takes: silver and counted things, which he is given first.
    std::vector<RewardTriple> have(const Needs& needs)
    {
        // Runs while the arguments of expectTaken() are made, so these gifts are already in the
        // first reading and don't blur the difference.
        std::vector<RewardTriple> price{{.id = Money::silver, .num = int(needs.silver)}};
        // What isn't counted is left out, because held() couldn't tell how much of it he has.
        for (const RewardTriple& thing : needs.things)
            if (isCounted(thing.type)) {
                change([&](Role& role) { give(role, thing); });
                price.push_back(thing);
            }
        // With silver alone the test would say nothing about things.
        EXPECT_GT(price.size(), 1u);
        return price;
    }

    ObjectId hero = 0, pet = 0;
};

}

TEST_F(PricesTest, WhatAnActionCostsIsTaken)
{
    // Asked before the raise, so that the cost is the one shown for this very step.
    const HeroSoul soul = ask(getXiaHunQianghuaRes{.id = hero});
    expectTaken(getXiaHunQianghuaRes{getXiaHunQianghuaRes::Raise, hero, 1},
        {{.id = Money::silver, .num = int(soul.hero.cost)},
            {.id = Money::heroSoul, .num = int(soul.hero.hun[1])}});
    expectTaken(getJinJieRes{getJinJieRes::Step, hero}, have(HeroRules::nextClass(103, 0).value()));
    expectTaken(getPetJinJieRes{getPetJinJieRes::Step, pet}, have(PetRules::nextClass(10001, 0).value()));

    // The offer names its own money and price, so the test holds whichever good comes first.
    const shenmi::Good good = ask(shenmi::getData()).goods.front();
    expectTaken(shenmi::exchange{good.id}, {{.id = good.money, .num = good.price}});

    ask(yaBiaoSystem::carSelectState());
    expectTaken(yaBiaoSystem::callNBCar{yaBiaoSystem::callNBCar::Best},
        {{.id = Money::gold, .num = EscortRules::value(EscortRules::BestPrice)}});
}

TEST_F(PricesTest, ATicketIsTakenWhenTheDaysTriesAreUsed)
{
    constexpr int s_ticket = 4036;
    change([](Role& role) {
        assembleStrong(role);
        give(role, {.id = s_ticket, .num = 2});
        // Far more tries than a day has, so that a ticket is needed.
        role.get<Dungeons>().today->elites.used = 100;
    });
    int wave = 1;
    // Plays wave after wave until the answer names none: answers of 2, 3 and 0 mean that waves 1,
    // 2 and 3 were fought.
    for (int next = 1; next; next = ask(elitePve{1, wave}).nextWave())
        wave = next;
    // One of the two tickets is left, so the whole dungeon takes one, however many waves it had.
    change([](Role& role) { EXPECT_EQ(held(role, s_ticket), 1); });
}
