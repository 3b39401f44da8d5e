// Who has a page that the player lacks, and the fights for it.
#include "network/messages/snatch.h"
#include "data/data_battle_battle.h"
#include "data/data_card_card.h"
#include "data/data_npc_npc.h"
#include "rules/EnduranceRules.h"
#include "rules/Enemies.h"
#include "rules/Strength.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/Deeds.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Refusals.h"
#include "server/game/Things.h"
#include "server/game/fight/Fight.h"
#include "server/game/fight/Versus.h"
#include "server/game/owned/Team.h"
#include "server/game/snatch/Pages.h"

#include <charconv>
#include <set>

namespace {

using Duobao::Holder;

constexpr int s_bagsAreFull = 800005;

// Those of the campaign, the weakest first.
const std::vector<int>& campaignEnemies()
{
    // Built at the first call and kept for as long as the server runs. It holds ids only, in
    // rising order of level.
    static const std::vector<int> s_enemies = [] {
        // The set sorts by level, then by id, and drops a line-up that several stages share.
        std::set<std::pair<double, int>> enemies;
        for (const auto& stage : table<data_battle_battle>())
            if (const auto* lineUp = table<data_npc_npc>().find(stage.npc1))
                enemies.emplace(lineUp->level, lineUp->id);
        std::vector<int> ids;
        for (const auto& [level, id] : enemies)
            ids.push_back(id);
        return ids;
    }();
    return s_enemies;
}

// One of those who were met when the player had this level.
int enemyOf(int level, Dice& dice)
{
    // The choice is among the six strongest who aren't above the level, or fewer if there aren't
    // six.
    constexpr int s_among = 6;
    const auto& all = campaignEnemies();
    const auto stronger = std::ranges::upper_bound(
        all, double(level), {}, [](int id) { return double(table<data_npc_npc>()[id].level); });
    // How many enemies are at or below the level, but at least one, so a level beneath them all
    // still meets the weakest.
    const int last = std::max(1, int(stronger - all.begin()));
    // With last at 10 the dice take 0 to 5 off index 9, which gives 4 to 9; with last at 2 only
    // index 0 or 1 can come out.
    return all[size_t(last - 1 - dice.below(std::min(last, s_among)))];
}

// Turns a remembered holder into what the client shows. The account made here is the same text
// that givenAs later compares, so the two must be changed together.
Holder tell(Role& viewer, const Snatching::Given& given)
{
    if (given.isPlayer) {
        Role& other = otherOf(viewer, given.id);
        return {Holder::Player, other.name(), other.get<Profile>().level, accountForOthers(other),
            given.chance, shownHeroes(other)};
    }
    const auto& lineUp = table<data_npc_npc>()[int(given.id)];
    // Keeps what follows the first hyphen. Without one, find gives npos, adding 1 wraps to 0, and
    // the whole name stays.
    Holder holder{Holder::Enemy, lineUp.name.substr(lineUp.name.find('-') + 1),
        std::max(1, int(lineUp.level)), std::to_string(given.id), given.chance};
    for (const Fighter& fighter : enemies(lineUp.id))
        holder.heroes.push_back(
            {.resId = fighter.card, .level = fighter.level, .star = fighter.star, .pos = fighter.place});
    return holder;
}

Duobao::Holders list(Role& role, const Duobao::getSnatchList& message)
{
    Pages::enter(role);
    int page = 0;
    // Text that doesn't begin with a number, or a number too large, leaves page at 0, and the
    // lookup of the book decides what becomes of it.
    std::from_chars(message.id.data(), message.id.data() + message.id.size(), page);
    const auto* book = Pages::bookOf(page);
    const int level = role.get<Profile>().level;
    if (!book)
        refuse(Error::BadMessage);
    if (!Pages::areAbout(role, *book))
        refuse(Error::Outdated);

    const auto& now = rules<SnatchRules>();
    constexpr int s_asked = 12;
    // The list is kept with the player, since the fights accept only somebody from it, and only
    // for the page it was made for.
    auto& snatching = role.get<Snatching>();
    snatching.page = page;
    snatching.holders.clear();
    if (snatching.won > 0)  // Before that only those whom anybody beats.
        for (const Person& person : opponents(role, s_asked, 0.6, 1.3))
            if (int(snatching.holders.size()) < now.players && Pages::holds(otherOf(role, person.id), page))
                snatching.holders.push_back({true, person.id, Pages::chance(*book, true)});
    std::set<int> enemies;
    // After a first win the levels climb from half the player's own in steps of an eighth: at
    // level 40 they are 20, 25, 30 and so on. Before it they are simply 1, 2, 3. Two draws may hit
    // the same enemy, so the set can end up smaller than the rules ask.
    for (int i = 0; i < now.enemies; i++)
        enemies.insert(enemyOf(snatching.won ? level * (i + 4) / 8 : i + 1, role.world.dice));
    // Before the first win the 1 is for show, as robEnemy then takes the page without a draw. It
    // still has to be 1 or more, because the chance is used as a 1-based index.
    for (const int enemy : enemies)
        snatching.holders.push_back({false, enemy, snatching.won ? Pages::chance(*book, false) : 1});

    Duobao::Holders reply{.effort
        = {rules<EnduranceRules>().aFight, int(held(role, Money::endurance)), role.get<Endurance>().limit()},
        .fullBags = fullBags(role, {BAG_TYPE::daoju})};
    reply.bagIsFull = !reply.fullBags.empty();
    for (const auto& given : snatching.holders)
        reply.holders.push_back(tell(role, given));
    return reply;
}

// Whom the last list has named like this. What else a message says of him is nobody's business.
const Snatching::Given* givenAs(Role& role, int page, const Holder& holder)
{
    // The result points into snatching.holders, so it holds only until the next listing clears
    // them. It is null if the page isn't the one listed last, or if nobody matches in both kind
    // and account.
    const auto& snatching = role.get<Snatching>();
    const auto found = std::ranges::find_if(snatching.holders, [&](const Snatching::Given& given) {
        return given.isPlayer == (holder.type == Holder::Player)
            && holder.account
            == (given.isPlayer ? accountForOthers(otherOf(role, given.id)) : std::to_string(given.id));
    });
    return snatching.page == page && found != snatching.holders.end() ? &*found : nullptr;
}

// Common gate for the single and the tenfold attempt. Both need it before they look up the holder.
void mayFight(Role& role)
{
    Pages::enter(role);
    if (!fullBags(role, {BAG_TYPE::daoju}).empty())
        refuse(s_bagsAreFull);
}

// Whoever has never won a page gets this one.
Pages::Robbery robEnemy(Role& role, const Snatching::Given& enemy)
{
    // Only fights and draws. Giving the page and raising the count of won pages is left to the
    // callers.
    std::vector<Fighter> own = fighters(lineUp(role));
    // The fight rolls on dice of its own, seeded from the world's.
    Dice falls(role.world.dice.seed());
    Pages::Robbery done{{.record = fight(own, enemies(int(enemy.id)), FIGHT_ROUNDS, falls)}};
    done.fought.won = done.fought.record.isWon();
    // The draw for the page comes only after a won fight. The chance counts from 1, so chance 3
    // reads the third entry, and at() throws on one outside the table.
    done.taken = done.fought.won
        && (role.get<Snatching>().won == 0
            || role.world.dice.happens(rules<SnatchRules>().chances.at(size_t(enemy.chance) - 1)));
    return done;
}

Duobao::Snatched snatchOnce(Role& role, const Duobao::snatch& message)
{
    using Duobao::Snatched;
    const auto refused = [](Snatched::Status status) {
        Snatched reply;
        reply.status = status;
        return reply;
    };
    // Attempts that are turned away below return a status before anything is fought, counted or
    // changed in the shield.
    mayFight(role);
    auto& snatching = role.get<Snatching>();
    const auto* given = givenAs(role, message.id, message.data);
    if (!given)
        return refused(Snatched::Gone);
    Pages::Robbery done;
    int64_t power = 0;
    if (given->isPlayer) {
        Role& victim = otherOf(role, given->id);
        // Shield and page are looked at again here, as both may have changed since the list was
        // made.
        if (Pages::shieldLeft(victim) > 0)
            return refused(Snatched::Shielded);
        if (!Pages::holds(victim, message.id))
            return refused(Snatched::Gone);
        power = personOf(victim).power;
        done = Pages::rob(role, victim, message.id, given->chance);
        // Attacking another player ends the attacker's own shield, whether he wins or loses.
        // Fighting an enemy leaves it alone.
        snatching.shieldedUntil = 0;
    } else {
        power = powerOf(enemies(int(given->id)));
        done = robEnemy(role, *given);
        if (done.taken)
            give(role, Pages::one(message.id));
    }
    // Raised after robEnemy has read it, since a count of zero is what makes the page certain.
    snatching.won += done.taken;
    Snatched reply{versus(role, done.fought, VersusKind::Snatch)};
    // Page 0 tells the client that none was taken.
    reply.page = done.taken ? message.id : 0;
    reply.endurance = rules<EnduranceRules>().aFight;
    reply.foesPower = power;
    reply.level = role.get<Profile>().level;
    reply.exp = role.get<Profile>().exp;
    count(role, Deed::Snatch);
    return reply;
}

Duobao::TenTries snatchTen(Role& role, const Duobao::rob10& message)
{
    constexpr int s_most = 10;
    const int cost = rules<EnduranceRules>().aFight;
    mayFight(role);
    const auto* given = givenAs(role, message.id, message.data);
    // Ten tries in a row are for enemies only; players must be fought one at a time.
    if (!given || given->isPlayer)
        refuse(Error::BadMessage);
    Duobao::TenTries reply;
    // Stops at the first page, after ten tries, or when endurance or bag space runs out. Both are
    // read anew after each try, because the try itself may have changed them; mayFight has checked
    // the bags for the first.
    do {
        const Pages::Robbery done = robEnemy(role, *given);
        // Here the page is handed to versus along with the fight, whereas snatchOnce gives it out
        // itself.
        const VersusReply fought = versus(role, done.fought, VersusKind::Snatch,
            done.taken ? std::optional(Pages::one(message.id)) : std::nullopt);
        auto& one = reply.tries.emplace_back();
        one.coins = fought.coins;
        // The cost is listed among the coins as a negative amount.
        one.coins.push_back({.id = Money::endurance, .num = -cost});
        if (!fought.cards.empty())
            one.found = fought.cards.front();
        reply.hasPage = done.taken;
        count(role, Deed::Snatch);
    } while (!reply.hasPage && int(reply.tries.size()) < s_most && held(role, Money::endurance) >= cost
        && fullBags(role, {BAG_TYPE::daoju}).empty());
    // Adding once is enough, since the loop ends with the first page.
    role.get<Snatching>().won += reply.hasPage;
    // Counts from 1: a page at the fourth try gives 4, and 0 means that none was won.
    reply.lastTry = reply.hasPage ? int(reply.tries.size()) : 0;
    reply.endurance = int(held(role, Money::endurance));
    reply.level = role.get<Profile>().level;
    reply.exp = role.get<Profile>().exp;
    return reply;
}

const Handler listing(list);
const Handler once(snatchOnce);
const Handler ten(snatchTen);

}
