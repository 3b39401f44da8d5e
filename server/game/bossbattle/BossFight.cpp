/*
 * Runs a fight of many against one boss with a shared pool of life. begin sizes that life by what
 * the expected foes can do; afterwards players strike with real fights in strike, while the
 * made-up ones are played second by second in passUntil, which catchUp calls to follow the clock.
 * Both paths end in hurt, which takes the life, names the slayer and keeps strikers sorted by
 * damage, and ranks are read from that order. The end is judged by the time already played, so
 * catchUp has to run first for the others to see the present state.
 */
#include "server/game/bossbattle/BossFight.h"

#include "data/data_bossguwu_bossguwu.h"
#include "engine/Clock.h"
#include "rules/Curve.h"
#include "rules/Enemies.h"
#include "rules/FightScenes.h"
#include "rules/Rules.h"
#include "rules/Strength.h"
#include "server/Handler.h"
#include "server/game/Latest.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/fight/Fight.h"
#include "server/game/owned/Team.h"

#include <cmath>
#include <numeric>
#include <unordered_map>

namespace {

// strikes is a rate per second, which player scales for real players when life is reckoned; damage
// is a range of factors on a person's power, and life one on the expected damage.
struct BossRules {
    static constexpr auto section = "bosses";
    double strikes = 0, player = 0;
    int stays = 1;
    std::array<double, 2> damage{}, life{};
    int wait = 0, silverWait = 0;
    double silverChance = 0;
    int hitsTold = 0, ranking = 0;
    Curve attack, defence;

    void fields(auto& field)
    {
        field("strikes", strikes);
        field("player", player);
        field("stays", stays);
        field("damage", damage);
        field("life", life);
        field("wait", wait);
        field("silver_wait", silverWait);
        field("silver_chance", silverChance);
        field("hits_told", hitsTold);
        field("ranking", ranking);
        field("attack", attack);
        field("defence", defence);
    }
};

enum BossError { SilverWaits = 1404, MostBonus = 1403, NoSilver = 1407 };

const data_bossguwu_bossguwu& terms()
{
    return table<data_bossguwu_bossguwu>()[1];
}

// A second. Some of the others stay from the beginning to the end, as a player can, each time others; most
// look in now and then.
double strikesOf(const Person& person, int64_t began)
{
    constexpr int s_looks = 3;  // Seconds until somebody who may strike again does.
    const auto& now = rules<BossRules>();
    // Seeded from the start and the id, so the answer stays the same on each call within one fight
    // and can differ in the next.
    const bool stays = !person.madeUp || Dice(uint32_t(began + 7919 * person.id)).below(now.stays) == 0;
    return stays ? 1.0 / (now.wait + s_looks) : now.strikes;
}

int64_t damageOf(const Person& person, Dice& dice)
{
    const auto& [least, most] = rules<BossRules>().damage;
    return std::max<int64_t>(1, int64_t(double(person.power) * dice.between(least, most)));
}

// He hits everybody as hard as he can bear.
Fighter bossFor(int card, int level, int64_t life, int64_t fullLife)
{
    constexpr int inFront = 2;
    Fighter boss = enemyOf(card, inFront);
    boss.isBoss = true;
    // The attribute holds the full life and boss.life what earlier strikes have left, so a new
    // fight goes on from there.
    boss.attributes[Fighter::Life] = fullLife;
    boss.attributes[Fighter::Attack] = int64_t(at(rules<BossRules>().attack, level));
    boss.attributes[Fighter::Defence] = boss.attributes[Fighter::MagicDefence]
        = int64_t(at(rules<BossRules>().defence, level));
    boss.life = life;
    return boss;
}

std::string percent(int64_t part, int64_t whole)
{
    // Counted in hundredths of a percent: 2100 of 200000 makes 105, which is written 1.05%, with a
    // zero put in before a single last digit.
    const int64_t parts = whole > 0 ? part * 10000 / whole : 0;
    const std::string behind = std::to_string(parts % 100);
    return std::to_string(parts / 100) + "." + (behind.size() < 2 ? "0" : "") + behind + "%";
}

}

BossFight BossFight::begin(
    int level, int64_t from, int64_t until, const std::vector<Person>& foes, Dice& dice)
{
    const auto& now = rules<BossRules>();
    double power = 0;  // That strikes in a second.
    for (const Person& person : foes)
        power += double(person.power) * (person.madeUp ? strikesOf(person, from) : now.player * now.strikes);
    // One made-up foe of power 10000 with 0.1 strikes a second, over 600 seconds and with damage
    // factors from 0.5 to 1.5, is expected to do 600000.
    const double expected = power * double(until - from) * (now.damage[0] + now.damage[1]) / 2;
    const int64_t life
        = std::max<int64_t>(100000, int64_t(expected * dice.between(now.life[0], now.life[1])));
    return {.level = level, .life = life, .fullLife = life, .began = from, .ends = until, .passed = from};
}

void BossFight::passUntil(int64_t time, const std::vector<Person>& others, Dice& dice)
{
    time = std::min(time, ends);
    std::vector<double> strikes;
    for (const Person& other : others)
        strikes.push_back(strikesOf(other, began));
    const double all = std::accumulate(strikes.begin(), strikes.end(), 0.0);  // Each second.
    // A sum of 2.3 means two strikes in a second and a third with a chance of 0.3. With nobody
    // there it is 0, so no strike happens and oneOf isn't asked.
    for (; passed < time && life > 0; passed++)
        for (double more = all; life > 0 && dice.happens(more); more--) {
            const Person& other = others[dice.oneOf(strikes)];
            hurt(other.id, other.name, damageOf(other, dice));
        }
    // When the boss falls early the remaining seconds count as played; an earlier time doesn't
    // turn passed back.
    passed = std::max(passed, time);
}

bool BossFight::catchUp(World& world, const std::function<std::vector<Person>()>& foes)
{
    if (const int64_t time = Clock::seconds(); !isOver() && passed < time) {
        std::vector<Person> others = foes();
        // Real players hurt the boss through strike, so playing them here as well would count them
        // twice.
        std::erase_if(others, [](const Person& person) { return !person.madeUp; });
        passUntil(time, others, world.dice);
    }
    // True a single time, on the first call that finds a begun fight over, so the caller has to
    // pay the winners then.
    return ends > 0 && isOver() && !std::exchange(isPaid, true);
}

bool BossFight::isOver() const
{
    const bool liesAhead = began > Clock::seconds();  // The clock has been put back since.
    return life <= 0 || passed >= ends || liesAhead;
}

std::vector<BossFight::Winner> BossFight::winners(World& world) const
{
    // Ranks count the made-up ones as well, so a real player behind two of them is third.
    std::vector<Winner> winners;
    for (const Striker& striker : strikers)
        if (Role& role = *world.find(striker.role); striker.damage > 0 && !role.isMadeUp())
            winners.push_back({role, rankOf(role.id), role.id == slayer});
    return winners;
}

// Finds the entry or adds one at the end, where no damage belongs in the order. The reference
// holds only until the next addition or until hurt moves the entries. A newcomer starts at
// hitsEver, so older hits aren't told to him.
BossFight::Striker& BossFight::striker(int64_t role)
{
    const auto known = std::ranges::find(strikers, role, &Striker::role);
    if (known != strikers.end())
        return *known;
    strikers.push_back({.role = role, .told = hitsEver});
    return strikers.back();
}

void BossFight::hurt(int64_t role, const std::string& name, int64_t damage)
{
    // Cut to the life that is left, so the damage of all strikers together doesn't exceed the full
    // life.
    damage = std::min(damage, life);
    life -= damage;
    if (life <= 0)
        slayer = role;
    Striker& own = striker(role);
    own.strikes++;
    own.last = damage;
    own.damage += damage;
    // Whoever came to as much first stays in front.
    const auto place = strikers.begin() + (&own - strikers.data());
    // Finds the first in front with less damage. Behind 50, 30 and 20, somebody who now has 30
    // goes between 30 and 20.
    const auto better = std::upper_bound(strikers.begin(), place, own.damage,
        [](int64_t more, const Striker& striker) { return more > striker.damage; });
    // Afterwards own may refer to another striker.
    std::rotate(better, place, place + 1);

    // Twice as many as are told, since state leaves out the asker's own.
    addLatest(hits, Hit{role, name, damage}, size_t(rules<BossRules>().hitsTold) * 2);
    hitsEver++;
}

int BossFight::rankOf(int64_t role) const
{
    const auto own = std::ranges::find(strikers, role, &Striker::role);
    return own == strikers.end() || own->damage == 0 ? 0 : int(own - strikers.begin()) + 1;
}

BossStanding BossFight::standing(const Striker& own) const
{
    return {.strikes = own.strikes,
        .damage = own.damage,
        .share = percent(own.damage, fullLife),
        .bonus = own.bonus,
        .rank = rankOf(own.role),
        .revival = terms().coin + terms().gold * own.revivals,
        .silverWait = int(own.silver.left(rules<BossRules>().silverWait)),
        .wait = int(own.down.left(rules<BossRules>().wait)),
        .lastDamage = own.last};
}

BossState BossFight::state(Role& role, std::string name)
{
    Striker& own = striker(role.id);
    BossState state{.boss = {left(), std::move(name), level, life, fullLife}, .own = standing(own)};
    // hits keeps just the latest while hitsEver counts on: with 20 unheard and 10 kept, those 10
    // are gone through.
    const auto unheard = size_t(std::clamp<int64_t>(hitsEver - own.told, 0, int64_t(hits.size())));
    for (size_t i = hits.size() - unheard; i < hits.size(); i++)
        if (hits[i].role != role.id && int(state.hits.size()) < rules<BossRules>().hitsTold)
            state.hits.push_back({hits[i].name, hits[i].damage});
    own.told = hitsEver;
    return state;
}

BossStrike BossFight::strike(Role& role, int card)
{
    if (isOver())
        return {.finish = BossFinish::Over};
    Striker& own = striker(role.id);
    const int wait = rules<BossRules>().wait;
    if (const int64_t left = own.down.left(wait))
        return {.wait = int(left)};
    own.down = Until::in(wait);

    std::vector<Fighter> team = fighters(lineUp(role));
    Dice falls(role.world.dice.seed());
    BattleRecord record
        = fight(team, {bossFor(card, role.get<Profile>().level, life, fullLife)}, FIGHT_ROUNDS, falls);
    // Whom the fight itself has slain is slain, whatever his wounds add up to.
    const int64_t done = record.isWon() ? life : BattleScript::damageToFoes(record) * (100 + own.bonus) / 100;
    // With a bonus of 20, wounds of 5000 have become 6000 by now; hurt cuts that to the life that
    // is left.
    hurt(role.id, role.name(), done);

    // Looked up anew because hurt may have moved the entry.
    BossStrike reply{.own = standing(striker(role.id))};
    reply.records.emplace().value = std::move(record);
    return reply;
}

void reward(Role& role, BossStrike& strike, std::vector<RewardTriple> rewards)
{
    give(role, rewards);
    strike.rewards = std::move(rewards);
    strike.gold = held(role, Money::gold);
}

BossPaid BossFight::pay(Role& role, int use)
{
    const auto& rule = rules<BossRules>();
    Striker& own = striker(role.id);
    const bool inspires = use == worldBoss::pay::InspireSilver || use == worldBoss::pay::InspireGold;
    bool helps = true;
    if (!isOver()) {
        if (use == worldBoss::pay::InspireSilver && own.silver.left(rule.silverWait) > 0)
            refuse(SilverWaits);
        if (inspires && own.bonus >= terms().limit)
            refuse(MostBonus);
        switch (use) {
        case worldBoss::pay::InspireSilver:
            ::pay(role, {.id = Money::silver, .num = terms().silver}, NoSilver);
            own.silver = Until::in(rule.silverWait);
            // The silver is spent either way; this chance decides whether it helps.
            helps = role.world.dice.happens(rule.silverChance);
            break;
        case worldBoss::pay::InspireGold:
            ::pay(role, {.id = Money::gold, .num = terms().coin});
            break;
        case worldBoss::pay::Revive:
            // Once the wait has run out a revival is free. Before that, with coin 10 and gold 5,
            // the price runs 10, 15, 20.
            if (own.down.left(rule.wait) > 0)
                ::pay(role, {.id = Money::gold, .num = terms().coin + terms().gold * own.revivals++});
            own.down = {};
            break;
        default:
            refuse(Error::BadMessage);
        }
        if (inspires && helps)
            own.bonus = std::min(terms().limit, own.bonus + terms().add);
    }
    return {.own = standing(own),
        .finish = isOver() ? BossFinish::Over : BossFinish::Runs,
        .gold = held(role, Money::gold),
        .silver = held(role, Money::silver),
        .outcome = inspires && helps ? 0 : 1};
}

BossResult BossFight::result(Role& role) const
{
    // Searched here instead of with striker, which would add an entry for somebody who just looks.
    const auto own = std::ranges::find(strikers, role.id, &Striker::role);
    return {.told = {.slayer = slayer ? role.world.find(slayer)->name() : "",
                .damage = own == strikers.end() ? 0 : own->damage,
                .rank = rankOf(role.id),
                .left = left(),
                .life = life,
                .fullLife = fullLife},
        .finish = isOver() ? BossFinish::Over : BossFinish::Runs};
}

BossRanking BossFight::ranking(Role& viewer) const
{
    std::unordered_map<int64_t, Person> known;
    for (Person& person : people(viewer))
        known[person.id] = std::move(person);
    BossRanking ranking;
    const auto add = [&](int rank, int64_t role, int64_t damage) {
        const Person& person = known[role];
        ranking.rows.push_back({rank, person.accountFor(viewer), person.name, person.level, damage,
            guildName(viewer.world, person.guild)});
    };
    // The slayer gets a row of rank 0 on top, besides the one his damage may earn.
    if (slayer)
        add(0, slayer, 0);
    for (int i = 0; i < std::min(rules<BossRules>().ranking, int(strikers.size())); i++)
        if (const Striker& striker = strikers[size_t(i)]; striker.damage > 0)
            add(i + 1, striker.role, striker.damage);
    return ranking;
}
