// A climb of the tower: floor after floor, a chest on each, until the player begins anew.
#include "data/data_lunjian_lunjian.h"
#include "network/messages/swordfight.h"
#include "rules/Rules.h"
#include "rules/Strength.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Deeds.h"
#include "server/game/Owed.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/Tries.h"
#include "server/game/fight/Fight.h"
#include "server/game/fmt/Places.h"
#include "server/game/mission/Progress.h"
#include "server/game/owned/Team.h"
#include "server/game/swordfight/Tower.h"

#include <cmath>

namespace {

struct TowerVip {
    static constexpr auto section = "vip";
    std::vector<int> resets;
    void fields(auto& field) { field("tower_resets", resets); }
};

// The way in for each message here: it refuses players for whom the tower isn't open yet.
Tower& enter(Role& role)
{
    needOpen(role, OPENCHECK_TYPE::HuashanLunjian);
    return role.get<Tower>();
}

int64_t leftOf(int64_t fullLife, double part)
{
    // Half of 1001 is 500.5 and becomes 501; a part of 0 stays 0, so the fallen don't come back
    // through rounding.
    return int64_t(std::ceil(double(fullLife) * part));  // Whoever lives has a point at least.
}

TowerParty tell(int floor)
{
    constexpr int s_stands = 4;  // His place: he who strikes.
    const auto party = defenders(floor);
    TowerParty told{.name = rules<TowerRules>().floors[size_t(floor) - 1].name,
        .power = powerOf(party),
        .shown = s_stands};
    for (const Fighter& hero : party)
        told.heroes.push_back({hero.place, hero.card, hero.cls, hero.star, hero.level, hero.place});
    return told;
}

const std::vector<TowerParty>& parties()
{
    // The parties depend on the rules alone, so they are worked out once and shared by all
    // players.
    static const auto s_parties = [] {
        std::vector<TowerParty> parties;
        for (int floor = 1; floor <= int(rules<TowerRules>().floors.size()); floor++)
            parties.push_back(tell(floor));
        return parties;
    }();
    return s_parties;
}

TowerState stateOf(Role& role)
{
    const auto& now = rules<TowerRules>();
    Tower& tower = enter(role);
    const int paid = tower.resets->paid;
    // The lower bound covers a count of paid resets above what the player's VIP level allows.
    TowerState state{.parties = parties(),
        .floor = tower.floor,
        .freeResets = std::max(0, now.resets - tower.resets->free),
        .paidResets = std::max(0, byVip(role, rules<TowerVip>().resets) - paid),
        .price = int(now.price.after(paid)),
        .gold = role.get<Purse>().gold};
    for (int floor = 1; floor <= tower.opened; floor++)
        state.opened.push_back(floor);
    // Heroes below the required level are left out here, and ready() refuses them if they are sent
    // anyway.
    for (const HeroRecord& hero : heroRecords(role))
        if (hero.level >= now.heroLevel)
            state.heroes.push_back({hero.id, hero.resId, hero.cls, hero.star, hero.level,
                leftOf(hero.base[0], tower.lifeOf(hero.id)), hero.base[0]});
    // Shows life as points worked out from the stored part and the hero's present full life.
    return state;
}

TowerState look(Role& role, const huashan::state&)
{
    return stateOf(role);
}

// They come as the climb has left them.
std::vector<Fighter> ready(Role& role, const std::vector<TeamSlot>& team)
{
    // Each slot of the team is expected to have its fighter in own, matched by place. Life is set
    // only after the checks, and from the part that earlier fights have left.
    const Tower& tower = role.get<Tower>();
    auto own = fighters(teamOf(role, team));
    for (const TeamSlot& slot : team) {
        Fighter& hero = *std::ranges::find(own, slot.pos, &Fighter::place);
        if (hero.level < rules<TowerRules>().heroLevel)
            refuse(Tower::HeroTooYoung);
        if (tower.lifeOf(slot.hero) <= 0)
            refuse(Tower::HeroIsOut);
        hero.life = leftOf(hero[Fighter::Life], tower.lifeOf(slot.hero));
    }
    return own;
}

TowerFought fightFloor(Role& role, const huashan::fight& message)
{
    constexpr int s_nobodyFights = 800016;
    Tower& tower = enter(role);
    // A climb not yet begun stands at -1, which counts as no floor passed, so floor 1 is next.
    const int passed = std::max(0, tower.floor);
    const auto team = readTeam(message.fmt);
    if (!team || message.floor < 1 || message.floor > int(rules<TowerRules>().floors.size()))
        refuse(Error::BadMessage);
    // The order of the checks decides which refusal the player sees: with floor 3 passed and its
    // chest closed, floor 5 is refused for the floor below, floor 4 for the chest.
    if (message.floor <= passed)
        refuse(Error::Outdated);
    if (team->empty())
        refuse(s_nobodyFights);
    if (message.floor > passed + 1)
        refuse(Tower::FloorBelowStands);
    // Because of this check at most one chest, that of the floor just won, can be waiting. The
    // reset relies on it when it owes a single chest.
    if (tower.opened < passed)
        refuse(Tower::ChestBelowClosed);

    auto own = ready(role, *team);
    TowerFought fought;
    fought.power = powerOf(own);
    Dice falls(role.world.dice.seed());
    fought.records = {fight(own, defenders(message.floor), FIGHT_ROUNDS, falls)};
    const bool won = fought.record().isWon();
    fought.outcome = {{won ? VersusReply::Won : VersusReply::Lost}};

    // Life is kept as a part of the whole, so 300 of 1200 becomes 0.25 and still fits when the
    // hero's full life changes. This happens after a defeat too, and only for those who fought.
    for (const TeamSlot& slot : *team) {
        const Fighter& hero = *std::ranges::find(own, slot.pos, &Fighter::place);
        tower.lives[slot.hero] = double(hero.life) / double(hero[Fighter::Life]);
    }
    // A first fight that is lost moves the floor from -1 to 0, which makes a reset possible.
    tower.floor = won ? message.floor : passed;
    tower.highest = std::max(tower.highest, tower.floor);
    if (won)
        count(role, Deed::TowerWin);
    return fought;
}

// Money for sure, and one of the other things.
std::vector<RewardTriple> drawChest(Role& role, int floor)
{
    // The row's item, type and number lists run in parallel. Silver grows with the player: a
    // number of 100 at level 45 with 500 on top gives 5000. Silver and spirit stones are sure, and
    // everything else goes into the draw.
    const auto& row = table<data_lunjian_lunjian>()[floor];
    std::vector<RewardTriple> chest, others;
    for (size_t i = 0; i < row.itemid.size(); i++) {
        const RewardTriple thing{ITEM_TYPE(row.type[i]), row.itemid[i], row.num[i]};
        if (thing.id == Money::silver)
            chest.push_back({thing.type, thing.id, thing.num * role.get<Profile>().level + row.silver});
        else
            (thing.id == Money::spiritStone ? chest : others).push_back(thing);
    }
    // Without other things there is nothing to draw from, and the chest holds the money alone.
    if (!others.empty())
        chest.push_back(others[size_t(role.world.dice.below(int(others.size())))]);
    return chest;
}

TowerChest openChest(Role& role, const huashan::getaward& message)
{
    Tower& tower = enter(role);
    // The first condition keeps out floor 0, which would otherwise match a climb that was begun
    // without a win.
    if (message.floor < 1 || message.floor != tower.floor || tower.opened >= tower.floor)
        refuse(Error::Outdated);
    TowerChest chest{.things = drawChest(role, tower.floor)};
    chest.fullBags = fullBags(role, chest.things);
    // With full bags nothing is given and the chest stays closed, so the player can make room and
    // ask again; its contents are then drawn anew.
    if (chest.fullBags.empty()) {
        give(role, chest.things);
        tower.opened = tower.floor;
    } else {
        chest.things.clear();
    }
    chest.money = moneyLeft(role);
    return chest;
}

TowerState beginAnew(Role& role, const huashan::reset& message)
{
    const auto& now = rules<TowerRules>();
    Tower& tower = enter(role);
    if (tower.floor == TowerState::untouched)
        refuse(Tower::NothingToReset);
    // Free resets go first and ignore the price in the message.
    if (tower.resets->free < now.resets) {  // Also when one was to be paid for just before midnight.
        tower.resets->free++;
    } else {
        const int paid = tower.resets->paid;
        const int price = int(now.price.after(paid));
        if (paid >= byVip(role, rules<TowerVip>().resets))
            refuse(Tower::ResetAll);
        // The player pays only the price he was shown. If it has changed since, he is refused
        // before any gold is taken.
        if (message.gold != price)
            refuse(Tower::PriceChanged);
        pay(role, {.id = Money::gold, .num = price});
        tower.resets->paid++;
    }
    // Must come before the fields are cleared, as the chest is drawn for the floor still stored
    // there.
    if (tower.opened < tower.floor)  // Won, and not opened.
        owe(role, Owed::Event, drawChest(role, tower.floor),
            {"重新登山时，论剑第" + std::to_string(tower.floor) + "层的宝箱还没有打开："});
    // Wounds go with the climb, while highest and the day's resets stay.
    tower.floor = TowerState::untouched;
    tower.opened = 0;
    tower.lives.clear();
    return stateOf(role);
}

const Handler looking(look);
const Handler fighting(fightFloor);
const Handler opening(openChest);
const Handler resetting(beginAnew);

// Missions are told the highest floor ever passed, because the current one falls back at each
// reset.
const Adds<Reached> highest([](Role& role, Reached& reached) {
    if (reached.what == Reached::TowerFloor)
        reached.amount = role.get<Tower>().highest;
});

}
