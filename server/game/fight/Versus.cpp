/*
 * Settles a duel between players that has already been fought: versus takes the result, charges
 * endurance, gives the rewards and makes the reply. What is given depends on the kind of fight,
 * the outcome and the player's level, with the numbers read from VersusRules. Cards are drawn from
 * one list of prizes that all kinds share, while coins are set apart for victory and defeat.
 * tellFighters stands alone and only names both sides with their power.
 */
#include "server/game/fight/Versus.h"

#include "data/data_item_item.h"
#include "rules/EnduranceRules.h"
#include "server/game/Bags.h"
#include "server/game/People.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/battle/Winning.h"

#include <cmath>

namespace {

struct VersusRules {
    static constexpr auto section = "versus";
    struct Pay {
        int silver = 0;  // For each level.
        // A factor on fightExperience for the level.
        double experience = 0;
        // By id, and the same at every level.
        std::map<int, int> money;
        void fields(auto& field)
        {
            field("silver", silver);
            field("experience", experience);
            field("money", money);
        }
    };
    struct Kind {
        // How many cards lie there after a victory; a defeat brings none.
        int cards = 0;
        Pay won, lost;
        void fields(auto& field)
        {
            field("won", won);
            field("lost", lost);
            field("cards", cards);
        }
    } arena, tournament, snatch, escort, war;
    struct Prize {
        int id = 0, num = 0;
        double weight = 0;
        void fields(auto& field)
        {
            field("id", id);
            field("num", num);
            field("weight", weight);
        }
    };
    std::vector<Prize> prizes;

    void fields(auto& field)
    {
        field("arena", arena);
        field("tournament", tournament);
        field("snatch", snatch);
        field("escort", escort);
        field("war", war);
        field("prizes", prizes);
    }
};

// A kind without a case of its own ends up with the rules of war.
const VersusRules::Kind& rulesOf(VersusKind kind)
{
    const auto& all = rules<VersusRules>();
    switch (kind) {
    case VersusKind::Arena:
        return all.arena;
    case VersusKind::Tournament:
        return all.tournament;
    case VersusKind::Snatch:
        return all.snatch;
    case VersusKind::Escort:
        return all.escort;
    case VersusKind::War:
        break;
    }
    return all.war;
}

std::vector<RewardTriple> coinsFor(int level, const VersusRules::Pay& pay)
{
    std::vector<RewardTriple> coins{{.id = Money::silver, .num = pay.silver * level},
        {.id = Money::experience, .num = int(std::lround(pay.experience * fightExperience(level)))}};
    for (const auto& [id, num] : pay.money)
        coins.push_back({.id = id, .num = num});
    // Drops what the rules leave at zero and experience that was rounded down to it.
    std::erase_if(coins, [](const RewardTriple& coin) { return coin.num < 1; });
    return coins;
}

// Only silver grows with the level: 50 at level 40 become 2000.
RewardTriple thingOf(const VersusRules::Prize& prize, int level)
{
    return {ITEM_TYPE(table<data_item_item>()[prize.id].type), prize.id,
        prize.id == Money::silver ? prize.num * level : prize.num};
}

// The player's first. Only what he has room for lies there.
std::vector<RewardTriple> drawCards(Role& role, int count, std::optional<RewardTriple> first)
{
    const int level = role.get<Profile>().level;
    std::vector<RewardTriple> cards, pool;
    std::vector<double> weights;
    // Each prize is tried against the bags alone, not together with the others.
    for (const auto& prize : rules<VersusRules>().prizes)
        if (const RewardTriple thing = thingOf(prize, level); fullBags(role, {thing}).empty()) {
            pool.push_back(thing);
            weights.push_back(prize.weight);
        }
    // Counts as one of the cards, and lies there without being checked for room.
    if (first)
        cards.push_back(*first);
    // Nothing is drawn twice. Pool and weights must lose the same index, or the weights would
    // belong to other prizes.
    while (int(cards.size()) < count && !pool.empty()) {
        const auto drawn = std::ptrdiff_t(role.world.dice.oneOf(weights));
        cards.push_back(pool[size_t(drawn)]);
        pool.erase(pool.begin() + drawn);
        weights.erase(weights.begin() + drawn);
    }
    return cards;
}

}

VersusReply versus(Role& role, const Duel& fought, VersusKind kind, std::optional<RewardTriple> prize)
{
    VersusReply reply{
        .outcome = {{fought.won ? VersusReply::Won : VersusReply::Lost}}, .records = {fought.record}};
    // Made-up roles get the outcome and the record, but neither pay nor receive.
    if (role.isMadeUp())
        return reply;
    const auto& now = rulesOf(kind);
    if (kind != VersusKind::War)
        pay(role, {.id = Money::endurance, .num = rules<EnduranceRules>().aFight});
    if (fought.won)
        reply.cards = drawCards(role, now.cards, std::move(prize));
    reply.coins = coinsFor(role.get<Profile>().level, fought.won ? now.won : now.lost);
    // Only the first card is his, the prize if there was one; the others are merely shown. There
    // may be none if his bags are full.
    if (!reply.cards.empty())
        give(role, reply.cards.front());
    give(role, reply.coins);
    return reply;
}

FightersTold tellFighters(Role& attacker, Role& defender)
{
    // Filled by position: both names, then both powers, the attacker first each time.
    return {attacker.name(), defender.name(), personOf(attacker).power, personOf(defender).power};
}
