/*
 * Keeps at most one cart for each owner in a world, from its sending until it is unloaded, and
 * lets others rob it on the way. Its arrival isn't marked: whether it is underway follows from the
 * time left, and it stays in the store until unload removes it. The load isn't stored either but
 * worked out from quality, level, bonus and the number of robberies.
 */
#include "server/game/detainDart/Carts.h"

#include "rules/EscortRules.h"
#include "server/game/Habits.h"
#include "server/game/Mails.h"
#include "server/game/People.h"
#include "server/game/Things.h"

using namespace std::chrono_literals;

namespace {

struct AllCarts {
    static constexpr auto part = "carts";
    std::map<int64_t, Cart> byOwner;
    void fields(auto& field) { field("byOwner", byOwner); }
};

int64_t takes()
{
    return EscortRules::value(EscortRules::Minutes) * 60;
}

// Players' carts are worth a look to those who aren't much stronger.
const Habit robberies("escortRobbery", {.every = 24h}, [](Role& other) {
    // Somebody may be at most 1.2 times as strong as the owner: with a power of 1200 he robs those
    // from 1000 upwards.
    constexpr double s_mostPower = 1.2, s_tries = 0.4;
    if (!other.world.dice.happens(s_tries))
        return;
    const auto power = double(personOf(other).power);
    for (const Person& person : people(other.world)) {
        const Cart* cart = person.madeUp ? nullptr : Carts::underway(other.world, person.id);
        if (!cart || !cart->canBeRobbed() || power > double(person.power) * s_mostPower)
            continue;
        if (Role& owner = otherOf(other, person.id); mayAttack(owner, "escort"))
            return void(Carts::rob(other, owner));
    }
});

}

int64_t Cart::left() const
{
    return arrives.left(takes());
}

bool Cart::canBeRobbed() const
{
    return robbed < EscortRules::value(EscortRules::RobbedAtMost);
}

std::vector<RewardTriple> Cart::load() const
{
    const int bonus = hasBonus ? EscortRules::value(EscortRules::Bonus) : 100;
    const int kept = 100 - robbed * EscortRules::value(EscortRules::Loss);
    std::vector<RewardTriple> load = EscortRules::load(quality, level);
    // Rounded down twice: 55 things with a bonus of 150 and 90 kept give 82, then 73.
    for (RewardTriple& thing : load)
        thing.num = thing.num * bonus / 100 * kept / 100;
    return load;
}

std::vector<RewardTriple> Cart::loot() const
{
    // The loot is the load now less the load after one more robbery, so rounding makes no gap
    // between the thief's gain and the owner's loss.
    Cart after = *this;
    after.robbed++;
    std::vector<RewardTriple> loot = load(), rest = after.load();
    for (size_t i = 0; i < loot.size(); i++)
        loot[i].num -= rest[i].num;
    return loot;
}

bool Carts::isBonusTime()
{
    const int minute = Days::second() / 60;
    for (const auto setting : {EscortRules::NoonBonus, EscortRules::EveningBonus}) {
        const auto& span = EscortRules::values(setting);  // Hour and minute of its begin and its end.
        // The begin counts, the end doesn't: a span from 12:00 to 13:00 covers the minutes 720 to
        // 779.
        if (minute >= span.at(0) * 60 + span.at(1) && minute < span.at(2) * 60 + span.at(3))
            return true;
    }
    return false;
}

Cart* Carts::of(World& world, int64_t owner)
{
    auto& all = world.get<AllCarts>().byOwner;
    const auto found = all.find(owner);
    return found == all.end() ? nullptr : &found->second;
}

Cart* Carts::underway(World& world, int64_t owner)
{
    Cart* cart = of(world, owner);
    return cart && cart->left() > 0 ? cart : nullptr;
}

Cart& Carts::send(World& world, int64_t owner, int level, int quality, int64_t gone)
{
    // Replaces a cart that the owner still has. The bonus is settled by the time of sending, and
    // gone shortens the way.
    return world.get<AllCarts>().byOwner[owner] = {quality, level, isBonusTime(), Until::in(takes() - gone)};
}

std::vector<RewardTriple> Carts::unload(Role& owner)
{
    // There must be a cart, and its load has to be taken before it is erased.
    const std::vector<RewardTriple> load = of(owner.world, owner.id)->load();
    owner.world.get<AllCarts>().byOwner.erase(owner.id);
    give(owner, load);
    return load;
}

Carts::Robbery Carts::rob(Role& thief, Role& owner)
{
    Cart& cart = *of(owner.world, owner.id);
    Robbery done{duel(thief, owner)};
    if (!done.fought.won) {
        sendMail(owner, Letter::CartKept, {thief});
        return done;
    }
    // Taken before robbed grows, or it would be the loot of the next robbery.
    done.loot = cart.loot();
    cart.robbed++;
    sendMail(owner, Letter::CartRobbed, {thief, done.loot.at(0).num});
    return done;
}
