/*
 * Fights a season's finals as far as the calendar has come, whenever finals() is called or one of
 * the Endings is due. goOn draws the entrants into two divisions, fights the rounds that are over,
 * crowns the best and pays the places, each step judging by what is stored whether it is still to
 * be done. close() settles an old season and puts a new one in its place. Of a round only the
 * winners' places are stored; who meets next, how bets stand and what a player reached are all
 * worked out from them.
 */
#include "server/game/cross/Finals.h"

#include "data/data_kuafu_jiangli_kuafu_jiangli.h"
#include "engine/Clock.h"
#include "rules/FinalsRules.h"
#include "rules/LevelRewards.h"
#include "rules/Rules.h"
#include "rules/WarCalendar.h"
#include "server/Handler.h"
#include "server/game/Habits.h"
#include "server/game/Mails.h"
#include "server/game/Owed.h"
#include "server/game/People.h"
#include "server/game/cross/Champions.h"

using cross::Division;
using War::Finals;
using War::Standing;

namespace {

// The chance that a made-up player in the selection's standings takes part without having signed
// up.
struct EntryRules {
    static constexpr auto section = "war_finals";
    double others = 0;
    void fields(auto& field) { field("others", others); }
};

struct Replays {  // With whoever stands first in a bout.
    static constexpr auto part = "warReplays";
    int season = 0;
    std::map<int, std::string> records;
    void fields(auto& field)
    {
        field("season", season);
        field("records", records);
    }
};

int64_t seasonNow()
{
    return WarCalendar::beginOfSeason(Clock::seconds());
}

bool isOf(const std::vector<Standing>& players, int64_t role)
{
    return std::ranges::find(players, role, &Standing::role) != players.end();
}

// All who have signed up, by their rank in the selection.
std::vector<Standing> entrants(World& world, const Finals& finals)
{
    std::vector<Standing> players;
    // Dice are thrown on each call, so two calls may give different lists. Those who have signed
    // up don't depend on them.
    for (const Standing& standing : War::standings(world))
        if (isOf(finals.signedUp, standing.role)
            || (War::roleOf(world, standing).isMadeUp() && world.dice.happens(rules<EntryRules>().others)))
            players.push_back(standing);
    return players;
}

// The best of three, where others watch.
bool fight(
    World& world, Finals& finals, Division division, int round, const Standing& first, const Standing& second)
{
    // Round 0 stands for the matches before the sixteen are known, where one win decides. From
    // round 1 on it takes two.
    const int needed = round ? 2 : 1;
    Role &one = War::roleOf(world, first), &other = War::roleOf(world, second);
    // Nobody watches two made-up players here, so neither a record nor a bout is kept.
    if (round == 0 && one.isMadeUp() && other.isMadeUp())
        return duel(one, other).won;
    // Taken once, so all fights of a match are fought with the same line-ups.
    const LineUp attacking = War::defence(one), defending = War::defence(other);
    auto& replays = one.get<Replays>();
    // The first record of a season drops those that are left from an earlier one.
    if (replays.season != finals.season)
        replays = {.season = finals.season};
    std::array<int, 2> won{};
    while (std::max(won[0], won[1]) < needed) {
        Duel fought = shownDuel(one, attacking, other, defending);
        // Bouts are only appended while a season lasts, so counting from 1 gives each its own id.
        // The record is filed under it with the first fighter, where recordOf looks for it.
        const int id = int(finals.bouts.size()) + 1;
        replays.records[id] = Message::write(fought.record).write();
        finals.bouts.push_back({id, division, round, {first, second}, fought.won});
        won[fought.won ? 0 : 1]++;
    }
    return won[0] > won[1];
}

// The last in the ranking meet until twice as many as the next round takes have become as many.
void knockOut(World& world, Finals& finals, Division division, std::vector<Standing> players)
{
    // So the two best can only meet in the final.
    constexpr std::array<size_t, FinalsRules::players> s_places{
        0, 15, 7, 8, 3, 12, 4, 11, 1, 14, 6, 9, 2, 13, 5, 10};
    while (players.size() > FinalsRules::players) {
        // Finds the next smaller field of 16, 32, 64 and so on. Of 40 players 32 shall remain, so
        // 8 matches are needed: counted from 0, place 31 meets 32, 30 meets 33, and finally 24
        // meets 39. The next pass brings 32 down to 16.
        size_t next = FinalsRules::players;
        while (next * 2 < players.size())
            next *= 2;
        const size_t matches = players.size() - next;
        // Losers are removed only after all matches of the pass, since the pairs are found by
        // their index. Erasing keeps the others in the order of their ranks.
        std::vector<int64_t> lost;
        for (size_t i = 0; i < matches; i++) {
            const Standing &better = players[next - 1 - i], &worse = players[next + i];
            lost.push_back(fight(world, finals, division, 0, better, worse) ? worse.role : better.role);
        }
        std::erase_if(
            players, [&](const Standing& player) { return std::ranges::count(lost, player.role) > 0; });
    }
    // Neighbours in the tree meet: the first plays the sixteenth and the eighth the ninth, and the
    // winners of these two matches play each other.
    for (const size_t place : s_places)
        finals.trees[size_t(division)].players.push_back(players.at(place));
}

void knockOut(World& world, Finals& finals)
{
    std::vector<Standing> players = entrants(world, finals);
    // Of 41 players 20 go to the upper division and 21 to the lower. With fewer than 32 no tree is
    // filled, which goOn takes to mean that there are no finals.
    const auto half = std::ptrdiff_t(players.size() / 2);
    if (half < FinalsRules::players)
        return;  // There are no finals.
    finals.entrants = int(players.size());
    // By their own power, whatever they did in the selection and whoever defends: nobody finds weaker ones by
    // holding back. Within each group the selection's ranks hold.
    std::vector<std::pair<int64_t, Standing>> strongest;
    for (const Standing& player : players)
        strongest.emplace_back(personOf(War::roleOf(world, player)).power, player);
    // Stable, so of two with equal power the one with the better rank comes first.
    std::ranges::stable_sort(strongest, std::greater(), [](const auto& one) { return one.first; });
    strongest.resize(size_t(half));
    // Brings the stronger half to the front; both halves keep the order of the selection, which
    // the seeding in knockOut relies on.
    std::ranges::stable_partition(players, [&](const Standing& player) {
        return std::ranges::any_of(strongest, [&](const auto& one) {
            return one.second.role == player.role && one.second.server == player.server;
        });
    });
    knockOut(world, finals, Division::Supreme, {players.begin(), players.begin() + half});
    knockOut(world, finals, Division::Renowned, {players.begin() + half, players.end()});
}

void tellBets(World& world, const Finals& finals, int round)
{
    for (const Finals::Bet& bet : finals.bets) {
        if (bet.round != round)
            continue;
        // The round's winners must be stored by now. Before that, stateOf says Open, and each bet
        // would be told as lost.
        const bool won = finals.stateOf(bet) == cross::Bout::Claimable;
        sendMail(War::roleOf(world, bet.by), won ? Letter::BetWon : Letter::BetLost,
            {War::roleOf(world, finals.tree(bet.division).players[size_t(bet.on)]),
                FinalsRules::amount(won ? FinalsRules::Winnings : FinalsRules::Stake).num});
    }
}

void fightRound(World& world, Finals& finals, int round)
{
    for (const Division division : {Division::Supreme, Division::Renowned}) {
        auto& tree = finals.trees[size_t(division)];
        // Places in the tree, not ids. With 0, 3, 4 and 7 still in, 0 meets 3 and 4 meets 7; if 3
        // and 4 win, the round is stored as {3, 4}.
        const std::vector<int> in = tree.in(round);
        std::vector<int> won;
        for (size_t i = 0; i + 1 < in.size(); i += 2) {
            const Standing &first = tree.players[size_t(in[i])], &second = tree.players[size_t(in[i + 1])];
            won.push_back(in[fight(world, finals, division, round, first, second) ? i : i + 1]);
        }
        // Appended once the whole round is fought, as the length of this list tells how many
        // rounds are over.
        tree.won.push_back(std::move(won));
    }
    tellBets(world, finals, round);
}

// Name, server, guild and first hero are written down as they are now, so the entry doesn't follow
// later changes.
cross::Champion championOf(World& world, int season, int rank, const Standing& player)
{
    Role& role = War::roleOf(world, player);
    const cross::Player told = War::tell(role, role);
    return {season, rank, told.name, told.serverName, told.guild,
        cross::Champion::written(shownHeroes(role).at(0))};
}

void crown(World& world, const Finals& finals)
{
    auto& all = War::shared<Champions>(world).all;
    // Entries of the same season go first, so crowning it again replaces them instead of doubling
    // them.
    std::erase_if(all, [&](const cross::Champion& champion) { return champion.season == finals.season; });
    const auto best = [&](Division division, size_t place) {
        const Finals::Tree& tree = finals.tree(division);
        // The last round has a single winner, and second is whoever else was in it: with places 2
        // and 9 in the final and 9 as champion, it is 2. The third of the season is the champion
        // of the lower division.
        const int champion = tree.won.back().at(0);
        const std::vector<int> last = tree.in(FinalsRules::rounds);
        return tree.players[size_t(place == 0 ? champion : last[0] == champion ? last[1] : last[0])];
    };
    all.push_back(championOf(world, finals.season, 1, best(Division::Supreme, 0)));
    all.push_back(championOf(world, finals.season, 2, best(Division::Supreme, 1)));
    all.push_back(championOf(world, finals.season, 3, best(Division::Renowned, 0)));
}

// What a place brings: 1 for the champion, 5 for who lost his first match.
std::vector<RewardTriple> rewards(Division division, int place)
{
    const int kind = division == Division::Supreme ? 2 : 3;
    for (const auto& row : table<data_kuafu_jiangli_kuafu_jiangli>())
        if (row.rewardtype == kind && row.max == place)
            return rewardsOf(row.type, row.itemid, row.num);
    // A place without a row brings nothing.
    return {};
}

void payPlaces(World& world, Finals& finals)
{
    // Marks the season as paid and returns if it already was, so places are paid once, however
    // often goOn comes by.
    if (std::exchange(finals.paid, true))
        return;
    for (const Division division : {Division::Supreme, Division::Renowned}) {
        const Finals::Tree& tree = finals.tree(division);
        for (size_t i = 0; i < tree.players.size(); i++) {
            // Each round won has the place in its list. Nobody beaten makes him one of the last 16
            // and place 5, three rounds won one of the last 2 and place 2, all four the last one
            // and place 1.
            const auto rounds = std::ranges::count_if(
                tree.won, [i](const std::vector<int>& won) { return std::ranges::count(won, int(i)) > 0; });
            const int last = FinalsRules::players >> rounds;  // He was one of the last so many.
            owe(War::roleOf(world, tree.players[i]),
                division == Division::Supreme ? Owed::WarSupreme : Owed::WarRenowned,
                rewards(division, FinalsRules::rounds + 1 - int(rounds)), {std::to_string(last)});
        }
    }
}

void goOn(World& world, Finals& finals, WarStage stage)
{
    if (stage < WarStage::Knockout)
        return;
    // An empty tree means that nobody has been drawn yet. If it is still empty afterwards, there
    // were too few players, and no round can be fought.
    if (finals.trees[0].players.empty())
        knockOut(world, finals);
    if (finals.trees[0].players.empty())
        return;
    // Catches up on all that was missed: if three rounds should be over and one was fought, the
    // second and third follow now.
    while (finals.fought() < FinalsRules::over(stage)) {
        fightRound(world, finals, finals.fought() + 1);
        if (finals.fought() == FinalsRules::rounds)
            crown(world, finals);
    }
    if (stage == WarStage::Show)
        payPlaces(world, finals);
}

// What nobody has claimed is paid. Those of the next season stand in their place at once: on a machine that
// travels west it may be Sunday once more.
void close(World& world, Finals& finals)
{
    // Fights whatever is left, crowns and pays, so that the bets below are all decided. A season
    // of 0 was never looked at and has nothing to fight.
    if (finals.season)
        goOn(world, finals, WarStage::Show);
    // Won bets are gathered by player, so each is owed one sum: two of them bring twice the
    // winnings.
    std::map<int64_t, std::pair<Standing, int>> unclaimed;
    for (const Finals::Bet& bet : finals.bets)
        if (finals.stateOf(bet) == cross::Bout::Claimable) {
            auto& [player, bets] = unclaimed[bet.by.role];
            player = bet.by;
            bets++;
        }
    for (const auto& [id, won] : unclaimed) {
        RewardTriple silver = FinalsRules::amount(FinalsRules::Winnings);
        silver.num *= won.second;
        owe(War::roleOf(world, won.first), Owed::WarBets, {silver});
    }
    for (const Finals::Bout& bout : finals.bouts)  // Nobody can see them any more.
        War::roleOf(world, bout.fighters[0]).get<Replays>() = {};
    // Comes last, since bets and bouts are read from the old finals up to here. The new season
    // keeps number 0 until finals() is called.
    finals = {.began = seasonNow()};
}

// Finals that nobody has looked at, nor signed up for, need not be fought.
void onTime(World& world)
{
    auto& finals = War::ofSeason<Finals>(world);
    if (finals.began < seasonNow())
        close(world, finals);
    else if (finals.season)
        War::finals(world);
}
const Ending signUp("warSignUp", onTime);
const Ending bets("warBets", onTime);
const Ending finalsEnd("warFinals", onTime);
const Ending season("warSeason", onTime);

}

// Who takes part in a round, as places in the tree: everybody in round 1, after that the winners
// of the round before, so round 3 reads won[1]. Empty if that one hasn't been fought.
std::vector<int> Finals::Tree::in(int round) const
{
    std::vector<int> places;
    if (round > 1)
        return size_t(round) - 2 < won.size() ? won[size_t(round) - 2] : places;
    for (size_t i = 0; i < players.size(); i++)
        places.push_back(int(i));
    return places;
}

// The player's index in the tree, or -1 if he isn't in it.
int Finals::Tree::placeOf(const Role& role) const
{
    const auto found = std::ranges::find(players, role.id, &Standing::role);
    return found == players.end() ? -1 : int(found - players.begin());
}

bool Finals::isIn(const Role& role) const
{
    return isOf(signedUp, role.id);
}

cross::Bout::State Finals::stateOf(const Bet& bet) const
{
    // Rounds count from 1: with one round fought, a bet on round 2 is Open and one on round 1 is
    // decided. Whether it was claimed matters only for a bet that was won.
    const auto& won = tree(bet.division).won;
    if (bet.round > int(won.size()))
        return cross::Bout::Open;
    if (std::ranges::count(won[size_t(bet.round) - 1], bet.on) == 0)
        return cross::Bout::Lost;
    return bet.claimed ? cross::Bout::Claimed : cross::Bout::Claimable;
}

Finals& War::finals(World& world)
{
    auto& finals = War::ofSeason<Finals>(world);
    const int64_t now = seasonNow();
    // Closing sets began to the present season, so the condition below holds right afterwards and
    // the new season starts in the same call.
    if (finals.began < now)
        close(world, finals);
    if (finals.began == now) {  // Else another server has gone on, while this one still catches up.
        // Gives the season its number at the first look, which is also how onTime knows that these
        // finals are wanted.
        if (finals.season == 0)
            finals.season = season(world);
        goOn(world, finals, WarCalendar::stageAt(Clock::seconds()));  // Operators or not.
    }
    return finals;
}

std::string War::recordOf(World& world, const Finals::Bout& bout)
{
    // Where no record is kept, the lookup adds an empty one and returns that.
    return roleOf(world, bout.fighters[0]).get<Replays>().records[bout.id];
}

const std::vector<cross::Champion>& War::champions(World& world)
{
    constexpr int s_best = 12;
    finals(world);  // Crowns who has won by now.
    const int now = season(world);
    auto& all = War::shared<Champions>(world).all;
    const auto& standings = War::standings(world);
    // Earlier seasons without champions get three from the present standings, provided there are
    // at least 12. The present season isn't filled in like this.
    for (int season = 1; season < now; season++) {  // Those that nobody has looked at were won, too.
        if (std::ranges::count(all, season, &cross::Champion::season) > 0 || standings.size() < s_best)
            continue;
        // Spreads the three over the best twelve: first is 0 to 3, and the ranks lie four apart,
        // so 2 gives the places 2, 6 and 10. They can't coincide.
        const int first = world.dice.below(s_best / 3);
        for (int rank = 1; rank <= 3; rank++)
            all.push_back(
                championOf(world, season, rank, standings[size_t(first + (rank - 1) * s_best / 3)]));
    }
    return all;
}
