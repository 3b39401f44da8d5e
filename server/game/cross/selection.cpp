// The selection: whom a player can challenge for points, the fight itself, and who has attacked him.
#include "engine/Clock.h"
#include "rules/Strength.h"
#include "rules/WarCalendar.h"
#include "rules/WarRules.h"
#include "server/Handler.h"
#include "server/game/Bags.h"
#include "server/game/People.h"
#include "server/game/Things.h"
#include "server/game/Tries.h"
#include "server/game/battle/Campaign.h"
#include "server/game/cross/Season.h"
#include "server/game/fight/Versus.h"
#include "server/game/owned/Team.h"

namespace {

// What a player has drawn and done in the selection. The rivals belong to a season and to a
// numbered list; a challenge must match both.
struct Rivals {
    static constexpr auto part = "warRivals";
    struct Rival {
        int server = 0;
        int64_t role = 0;
        bool beaten = false;
        void fields(auto& field)
        {
            field("server", server);
            field("role", role);
            field("beaten", beaten);
        }
    };
    Daily<Tries> tries;
    int season = 0;
    int list = 0;  // Counts them, so that nobody is challenged from an old one.
    Until next;  // When another can be asked for.
    std::vector<Rival> all;

    void fields(auto& field)
    {
        field("tries", tries);
        field("season", season);
        field("list", list);
        field("next", next);
        field("all", all);
    }
};

int triesOf(Role& role)
{
    return role.get<Rivals>().tries->left(WarRules::setting(WarRules::Challenges));
}

int64_t untilNext(Role& role)  // In seconds.
{
    return role.get<Rivals>().next.left(WarRules::setting(WarRules::Pause));
}

// Of all servers, and about as strong as he is.
void draw(Role& role)
{
    auto& rivals = role.get<Rivals>();
    // Who takes part, and where. The key is the role alone, so roles must differ across the
    // servers; of two with the same id the later would replace the server of the first.
    std::map<int64_t, int> servers;
    for (const War::Standing& standing : War::standings(role.world))
        servers[standing.role] = standing.server;
    std::vector<Person> among;
    for (const int server : War::servers(role.world))
        for (Person& person : people(role.world.server(server)))
            if (servers.contains(person.id))
                among.push_back(std::move(person));
    // The strongest first, as opponents gets them; equally strong ones keep the order in which
    // they were gathered.
    std::ranges::stable_sort(among, std::greater(), &Person::power);
    // The marks of beaten rivals go with the old list.
    rivals.all.clear();
    for (const Person& drawn : opponents(role, among, WarRules::setting(WarRules::Rivals), 0.7, 1.2))
        rivals.all.push_back({servers.at(drawn.id), drawn.id});
    // From here on the signs of earlier lists no longer fit, and list won't draw again in this
    // season by itself.
    rivals.season = War::season(role.world);
    rivals.list++;
    rivals.next = Until::in(WarRules::setting(WarRules::Pause));
}

cross::Players tellRivals(Role& role)
{
    auto& rivals = role.get<Rivals>();
    // The time of the next list is told in milliseconds: at second 1000 with 10 to wait it is 1010
    // * 1000 = 1010000.
    cross::Players reply{.rank = War::rankOf(role),
        .points = War::pointsOf(role),
        .used = rivals.tries->used,
        .bought = rivals.tries->bought,
        .nextList = double(Clock::seconds() + untilNext(role)) * 1000,
        .sign = std::to_string(rivals.list)};
    for (const Rivals::Rival& rival : rivals.all) {
        reply.players.push_back(War::tell(role, War::roleOf(role.world, {rival.server, rival.role})));
        // Beaten ones stay in the list but are missing from open.
        if (!rival.beaten)
            reply.open[cross::Players::keyOf(reply.players.back())] = true;
    }
    return reply;
}

cross::Players list(Role& role, const cross::crossRankList& message)
{
    War::enter(role);
    if (message.which == cross::crossRankList::Rivals) {
        // The first look in a season draws at once, without the wait that crossReset has.
        if (const auto& rivals = role.get<Rivals>(); rivals.season != War::season(role.world))
            draw(role);
        return tellRivals(role);
    }
    cross::Players reply{.rank = War::rankOf(role), .points = War::pointsOf(role)};
    const auto best = War::standings(role.world);
    for (size_t i = 0; i < std::min(best.size(), size_t(rules<WarRules>().ranked)); i++)
        reply.players.push_back(War::tell(role, War::roleOf(role.world, best[i])));
    return reply;
}

cross::Players drawAnew(Role& role, const cross::crossReset&)
{
    War::enter(role, WarStage::Selection);
    // A client whose clock is a second ahead isn't turned away: with 1 second left the list is
    // drawn, with 2 it is refused.
    constexpr int s_clocksDiffer = 1;
    if (untilNext(role) > s_clocksDiffer)
        refuse(Error::Busy);
    draw(role);
    return tellRivals(role);
}

cross::buyBattleNumber::Reply buy(Role& role, const cross::buyBattleNumber& message)
{
    using Reply = cross::buyBattleNumber::Reply;
    War::enter(role, WarStage::Selection);
    Tries& tries = *role.get<Rivals>().tries;
    // With 30 for sale and none bought, 31 are too many; with 30 bought, 0 are left, and even an
    // order for 1 is sold out.
    const int forSale = WarRules::setting(WarRules::ForSale) - tries.bought;
    // Without this a negative number would lower bought.
    if (message.number < 1)
        refuse(Error::BadMessage);
    if (forSale < 1)
        return {Reply::SoldOut};
    if (message.number > forSale)
        return {Reply::TooMany};
    // The price depends on how many were bought before, so bought may grow only after paying. When
    // pay refuses, nothing is bought.
    pay(role, {.id = Money::gold, .num = int(WarRules::price().ofNext(message.number, tries.bought))});
    tries.bought += message.number;
    return {Reply::Bought};
}

// What becomes true of a rival or an attacker when he is beaten.
struct Foe {
    Role& role;
    // Holds a place in the player's own list of rivals or attacks, so it has to be called before
    // that list is changed.
    std::function<void(bool won)> fought;
};

Foe rival(Role& role, const cross::crossPvp& message)
{
    auto& rivals = role.get<Rivals>();
    Role& foe = otherOf(role, message.account, message.server);
    const auto found = std::ranges::find(rivals.all, foe.id, &Rivals::Rival::role);
    // The sign and the season count, too: the same rival may stand in a later list, but an old
    // message mustn't reach him there.
    if (found == rivals.all.end() || found->beaten || message.sign != std::to_string(rivals.list)
        || rivals.season != War::season(role.world))
        refuse(War::ListChanged);
    // A defeat leaves him open for another try.
    return {foe, [found](bool won) { found->beaten = won; }};
}

Foe attacker(Role& role, const cross::crossPvp& message)
{
    auto& attacks = War::attacksOn(role).all;
    Role& foe = otherOf(role, message.account, message.server);
    // Here the sign is the id of the attack, not the number of a list.
    const auto found = std::ranges::find_if(attacks, [&](const War::Attacks::Attack& attack) {
        return std::to_string(attack.id) == message.sign && attack.role == foe.id;
    });
    if (found == attacks.end() || found->revenge != cross::Attack::Open)
        refuse(War::ListChanged);
    // A defeat closes the revenge as well; there is one for each attack.
    return {foe, [found](bool won) { found->revenge = won ? cross::Attack::Won : cross::Attack::Lost; }};
}

cross::crossPvp::Reply challenge(Role& role, const cross::crossPvp& message)
{
    War::enter(role, WarStage::Selection);
    // In the pause the stage is still the selection, so enter doesn't catch it.
    if (WarCalendar::isPause(Clock::seconds()))
        refuse(War::IsPause);
    if (triesOf(role) < 1)
        refuse(Campaign::NoTries);
    const Foe foe = message.why == cross::crossPvp::Revenge ? attacker(role, message) : rival(role, message);
    const LineUp team = teamOf(role, War::sentTeam(role, message.fmt));
    // The checks of stage, tries, foe and team stand above, so a message they refuse takes no try;
    // a lost fight does, and so does a revenge.
    role.get<Rivals>().tries->used++;

    const War::Contest fought = War::contest(role, team, foe.role);
    foe.fought(fought.duel.won);
    const VersusReply gains = versus(role, fought.duel, VersusKind::War);
    return {.outcome = gains.outcome->value,
        .record = fought.duel.record,
        .cards = gains.cards,
        .coins = gains.coins,
        .power = powerOf(fighters(team)),
        .points = fought.points};
}

cross::battleResult::Reply listAttacks(Role& role, const cross::battleResult&)
{
    War::enter(role);
    const auto& attacks = War::attacksOn(role);
    std::vector<cross::Attack> told;
    for (const auto& attack : attacks.all)
        told.push_back({attack.id, War::tell(role, War::roleOf(role.world, {attack.server, attack.role})),
            attack.revenge});
    return {cross::writtenList(told), attacks.held, attacks.lost};
}

const Handler listing(list);
const Handler drawing(drawAnew);
const Handler buying(buy);
const Handler fighting(challenge);
const Handler attacks(listAttacks);

}
