/*
 * Turns the server's answer into the tree of one division and reads matches, champion and captions
 * from it. The constructor does the work: it copies the players, then follows the winners round by
 * round into lists of places, stopping at the first round that doesn't fit. The other methods only
 * look things up in players and rounds, so they hold for a partly told tree as well.
 */
#include "game/kuafu/FinalsTree.h"

#include "data/Texts.h"

using common::getLanguageString;

FinalsTree::FinalsTree(const cross::crossStakeList::Reply& reply, cross::Division division)
{
    const auto which = size_t(division);
    // Without exactly sixteen players the tree stays empty: fought() is then -1, and match() and
    // champion() give nothing.
    if (which >= reply.divisions.size() || reply.divisions[which].size() != FinalsRules::players)
        return;
    for (const cross::Finalist& finalist : reply.divisions[which])
        players.push_back({finalist});
    const auto placeOf = [this](const std::string& key) {
        const auto found = std::ranges::find(players, key, &Player::key);
        return found == players.end() ? std::optional<int>() : int(found - players.begin());
    };
    std::vector<int> in;
    for (int place = 0; place < FinalsRules::players; place++)
        in.push_back(place);
    rounds.push_back(in);
    for (const auto& round : reply.won) {  // As far as it tells one winner of each match.
        if (which >= round.size() || round[which].size() * 2 != in.size() || in.size() == 1)
            break;
        std::vector<int> next;
        // Match i is fought by in[2 * i] and in[2 * i + 1]; a winner who is neither of them, or
        // unknown, is left out.
        for (size_t i = 0; i < round[which].size(); i++)
            if (const auto winner = placeOf(round[which][i]); winner == in[2 * i] || winner == in[2 * i + 1])
                next.push_back(*winner);
        // One missing winner drops the whole round and all after it. The wins are counted only
        // past this point, so that isOut() can compare them with fought().
        if (next.size() * 2 != in.size())
            break;
        for (const int place : next)
            players[size_t(place)].won++;
        rounds.push_back(in = next);
    }
    if (which < reply.bets.size())
        bet = placeOf(reply.bets[which]);
}

std::optional<FinalsTree::Match> FinalsTree::match(int round, int number) const
{
    // The round after the last one fought is allowed, as its pairs are known: with one round over,
    // rounds has 2 entries and match(2, 0) answers without a winner.
    if (round > int(rounds.size()) || round > FinalsRules::rounds)
        return {};
    const auto& in = rounds[size_t(round) - 1];
    Match match{in.at(size_t(number) * 2), in.at(size_t(number) * 2 + 1)};
    if (round <= fought())
        match.winner = rounds[size_t(round)][size_t(number)];
    return match;
}

const FinalsTree::Player* FinalsTree::champion() const
{
    return fought() == FinalsRules::rounds ? &players[size_t(rounds.back()[0])] : nullptr;
}

const FinalsTree::Player* FinalsTree::find(std::string_view account, int server) const
{
    for (const Player& player : players)
        if (player.account == account && player.server == server)
            return &player;
    return nullptr;
}

std::string finalsCaption(WarStage stage)
{
    if (const int bets = FinalsRules::betsOn(stage))
        return roundName(FinalsRules::leftAfter(bets)) + getLanguageString("@Bet");
    return stage >= WarStage::Of16 && stage <= WarStage::Of2
        ? roundName(FinalsRules::leftAfter(FinalsRules::over(stage)))
        : "";
}

std::string roundName(int left)
{
    // With 8 left the text gets 16 and 8; 2 and 1 have texts of their own.
    return left > 2 ? getLanguageString("@raceType1", left * 2, left)
                    : getLanguageString(left == 2 ? "@raceType2" : "@raceType3");
}
