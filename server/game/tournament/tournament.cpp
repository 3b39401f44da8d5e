// Whom a player may challenge in the tournament, and the fight itself.
#include "network/messages/tournament.h"
#include "engine/Date.h"
#include "rules/Rules.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Days.h"
#include "server/game/People.h"
#include "server/game/Schedule.h"
#include "server/game/Things.h"
#include "server/game/Tries.h"
#include "server/game/battle/Campaign.h"
#include "server/game/fight/Versus.h"
#include "server/game/fmt/Places.h"
#include "server/game/tournament/Contest.h"

using namespace biwuSystem;
using Tournament::Worth;

namespace {

constexpr int s_best = 20;  // Are listed, and can challenge whoever stands above them.

struct TryRules {
    static constexpr auto section = "tournament";
    int tries = 0, price = 0;
    std::vector<int> forSale;  // By VIP level.

    void fields(auto& field)
    {
        field("tries", tries);
        field("price", price);
        field("for_sale", forSale);
    }
};

// What has to be remembered between a player's messages. A challenge names only a role id, so the
// ids he was last told are kept here and each check is measured against them.
struct Contestant {
    static constexpr auto part = "tournament";
    Daily<Tries> tries;
    std::vector<int64_t> offered;  // By what a win is worth.
    std::vector<int64_t> above;  // Whom the ranking has shown above him.
    int64_t checked = 0;  // Whom he may fight now,
    Worth worth = Worth::Little;  // and for what.

    void fields(auto& field)
    {
        field("tries", tries);
        field("offered", offered);
        field("above", above);
        field("checked", checked);
        field("worth", worth);
    }
};

Contestant& enter(Role& role)
{
    needOpen(role, OPENCHECK_TYPE::BiWu);
    return role.get<Contestant>();
}

bool isOn(Role& role)
{
    return Schedule::now(role.world, "tournament").has_value();
}

// The way in for whatever needs the tournament to be on: refreshing, buying, checking and
// fighting. The lists go through enter alone and still answer while it rests.
Contestant& enterForFight(Role& role)
{
    constexpr int s_restsNow = 3100001;
    Contestant& own = enter(role);
    if (!isOn(role))
        refuse(s_restsNow, Schedule::hours(role.world, "tournament"));
    return own;
}

int triesOf(Role& role)
{
    return role.get<Contestant>().tries->left(rules<TryRules>().tries);
}

// With 3 allowed at his VIP level and 3 bought today, 0 are left; should the allowance be below
// what he has bought, it is 0 as well, not a negative number.
int forSale(Role& role)
{
    return std::max(0, byVip(role, rules<TryRules>().forSale) - role.get<Contestant>().tries->bought);
}

// Somebody weaker, an equal and somebody stronger, and none of those who stood there before.
void draw(Role& role)
{
    // The order matters: check turns a foe's place in the offered into a Worth, so 0 is Little, 1
    // Fair and 2 Much.
    constexpr std::array<std::pair<double, double>, 3> s_power{{{0.5, 0.85}, {0.85, 1.05}, {1.05, 1.4}}};
    auto& offered = role.get<Contestant>().offered;
    std::vector<Person> among = people(role);
    // Has to run before the offered are cleared, as it compares with the old ones.
    std::erase_if(among, [&](const Person& person) {
        return std::ranges::count(offered, person.id)
            || !isOpen(person.level, person.vip, OPENCHECK_TYPE::BiWu);
    });
    offered.clear();
    for (const auto& [least, most] : s_power)
        for (const Person& drawn : opponents(role, among, 1, least, most)) {
            offered.push_back(drawn.id);
            // Neighbouring ranges share a bound, so whoever is drawn leaves the pool and can't be
            // offered twice.
            std::erase_if(among, [&](const Person& person) { return person.id == drawn.id; });
        }
}

// Keeps the order of the ids. The quality is the place counted from 1, as the contender isn't in
// the list yet when its size is taken.
std::vector<Contender> tell(Role& viewer, const std::vector<int64_t>& ids)
{
    std::vector<Contender> contenders;
    for (const int64_t id : ids) {
        const Person person = personOf(otherOf(viewer, id));
        contenders.push_back({.roleId = id,
            .name = person.name,
            .level = person.level,
            .quality = int(contenders.size()) + 1,
            .guild = guildName(viewer.world, person.guild),
            .leadId = person.resId,
            .cls = person.cls,
            .account = person.accountFor(viewer)});
    }
    return contenders;
}

// Gives fewer than count while fewer roles have points.
std::vector<int64_t> best(Role& role, size_t count)
{
    std::vector<int64_t> ids;
    for (const auto& standing : Tournament::standings(role.world))
        if (ids.size() < count)
            ids.push_back(standing.role);
    return ids;
}

// Widened before the multiplication, so that the product is reckoned in 64 bits.
int64_t nextMidnight()
{
    return int64_t(Date::moment(Days::today() + 1)) * 1000;
}

BaseInfo info(Role& role, const biwuSystem::getBaseInfo&)
{
    Contestant& own = enter(role);
    BaseInfo info{.endurance = int(held(role, Money::endurance)),
        .tries = triesOf(role),
        .forSale = forSale(role),
        .price = rules<TryRules>().price,
        .rank = Tournament::rankOf(role),
        .score = Tournament::pointsOf(role),
        .nextTries = nextMidnight()};
    // While the tournament rests, the best three are told in place of foes, and nobody is drawn.
    if (!isOn(role)) {
        info.best = tell(role, best(role, 3));
        return info;
    }
    // Draws only when there is nobody yet. Otherwise looking again shows the same foes, until he
    // refreshes or beats one of them.
    if (own.offered.empty())
        draw(role);
    info.offered = tell(role, own.offered);
    return info;
}

// The draw changes the same Contestant that own refers to, so the reply already tells the new
// ones.
Offered refresh(Role& role, const getRefreshHero&)
{
    Contestant& own = enterForFight(role);
    draw(role);
    return {tell(role, own.offered)};
}

// The number is held between 1 and what is for sale before the price is reckoned. A negative one
// would make the price negative, and a huge one could overflow it. The bought tries are added only
// after the payment.
TriesBought buy(Role& role, const addChallengeTimes& message)
{
    constexpr int s_soldOut = 1602;
    Contestant& own = enterForFight(role);
    if (message.times < 1)
        refuse(Error::BadMessage);
    if (message.times > forSale(role))
        refuse(s_soldOut);
    pay(role, {.id = Money::gold, .num = message.times * rules<TryRules>().price});
    own.tries->bought += message.times;
    return {triesOf(role), held(role, Money::gold)};
}

Enemy tellEnemy(Role& other)
{
    const Person person = personOf(other);
    return {person.id, person.name, person.level, person.power, shownHeroes(other)};
}

Enemies listEnemies(Role& role, const getEnemyList&)
{
    enter(role);
    Enemies list{.tries = triesOf(role)};
    for (const int64_t id : Tournament::enemies(role))
        list.enemies.push_back(tellEnemy(otherOf(role, id)));
    return list;
}

// Also decides whom he may challenge for Heaven, as it fills the list above anew each time.
// Somebody who has never asked for the ranking can't make such a challenge.
Ranking listBest(Role& role, const getTianbangList&)
{
    Contestant& own = enter(role);
    Ranking list{.own = {role.id, Tournament::rankOf(role), triesOf(role)}};
    own.above.clear();
    for (const int64_t id : best(role, s_best)) {
        Role& other = otherOf(role, id);
        const Person person = personOf(other);
        Ranked ranked{tellEnemy(other)};
        ranked.rank = int(list.best.size()) + 1;
        ranked.score = Tournament::pointsOf(other);
        ranked.guild = guildName(role.world, person.guild);
        ranked.account = person.accountFor(role);
        // At rank 3 the first and second are kept. At rank 0, without points, nobody is above him,
        // and at rank 25 the second condition keeps the list empty.
        if (ranked.rank < list.own.rank && list.own.rank <= s_best)
            own.above.push_back(id);
        list.best.push_back(std::move(ranked));
    }
    return list;
}

// First half of a fight: finds the foe in the list that fits the challenge, and notes him and the
// worth of a win for challenge to use.
FoeChecked check(Role& role, const checkFight& message)
{
    Contestant& own = enterForFight(role);
    // Refuses whoever isn't in the list. Only a duel uses the place itself; the others call this
    // for the refusal.
    const auto placeIn = [&](const std::vector<int64_t>& told) {
        const auto place = std::ranges::find(told, message.roleId);
        if (place == told.end())
            refuse(Error::BadMessage);
        return int(place - told.begin());
    };
    // Comes first, so that a check that ends early leaves no foe from an earlier one, whose fight
    // would then count for the new worth.
    own.checked = 0;
    bool isAsTold = true;
    switch (message.type) {
    case Challenge::Duel:
        own.worth = Worth(placeIn(own.offered));
        break;
    case Challenge::Revenge:
        placeIn(Tournament::enemies(role));
        own.worth = Worth::Fair;
        break;
    case Challenge::Heaven: {
        placeIn(own.above);
        const int rank = Tournament::rankOf(role), above = Tournament::rankOf(otherOf(role, message.roleId));
        // The ranks may have moved since the list was shown. If he was third, the foe second, and
        // he is now first, the foe is no longer above him: the fight is still allowed, but for
        // Little.
        isAsTold = above > 0 && above < rank && rank <= s_best;
        own.worth = isAsTold ? Worth::Much : Worth::Little;
        break;
    }
    default:
        refuse(Error::BadMessage);
    }
    if (const auto full = fullBags(role, {BAG_TYPE::daoju}); !full.empty())
        return {FoeChecked::BagsFull, full};
    own.checked = message.roleId;
    return {isAsTold ? FoeChecked::May : FoeChecked::Changed};
}

// Second half of a fight. The foe and the worth come from the last check, and the message has to
// name that same foe.
Fought challenge(Role& role, const getFightData& message)
{
    Contestant& own = enterForFight(role);
    // The exchange uses up the check even if the ids differ, so each one serves for a single
    // attempt. 0 stands for nobody checked and has to be refused by itself, or it would match.
    if (message.roleId == 0 || std::exchange(own.checked, 0) != message.roleId)
        refuse(Error::BadMessage);
    if (triesOf(role) < 1)
        refuse(Campaign::NoTries);
    // Spent before the fight, so a defeat costs a try as well.
    own.tries->used++;
    Role& foe = otherOf(role, message.roleId);
    const Tournament::Contest contest = Tournament::contest(role, foe, own.worth);
    // Whatever the kind of challenge: a revenge on somebody who is also among the offered brings
    // others too.
    if (contest.duel.won && std::ranges::count(own.offered, foe.id))
        draw(role);  // Others come.

    Fought reply{versus(role, contest.duel, VersusKind::Tournament)};
    reply.told = tellFighters(role, foe);
    reply.level = role.get<Profile>().level;
    reply.exp = role.get<Profile>().exp;
    reply.score = contest.points;
    return reply;
}

const Handler looking(info);
const Handler refreshing(refresh);
const Handler buying(buy);
const Handler enemies(listEnemies);
const Handler ranking(listBest);
const Handler checking(check);
const Handler fighting(challenge);

}
