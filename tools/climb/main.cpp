// Plays through the campaign by the server's own actions, strengths and fights: is each evening worth coming
// back for?
#include "Beginners.h"
#include "GuildWeek.h"
#include "Heroes.h"
#include "Journey.h"
#include "Kinds.h"
#include "Report.h"
#include "Round.h"
#include "Weighing.h"

#include "data/Shelf.h"
#include "data/data_battle_battle.h"
#include "engine/Files.h"
#include "rules/Strength.h"
#include "server/game/Player.h"

#include <iostream>
#include <mutex>
#include <set>

namespace {

// Thrown by main for a word it doesn't know, and printed by its handler. A new command needs a
// line here and a branch there.
const char usage[] = R"(climb                one player, sixty days
climb many [DAYS]    twenty players with other luck: how far they are, and how long somebody had to wait
climb stages [DAYS]  one player's fights, stage by stage: tries and rounds
climb fights [DAYS]  how twenty players fared in each field, by grade, and which fights nobody decided
climb teams          how far different line-ups of equal cost come
climb heroes         how often each hero's side wins; writes how strong rage skills are: then run skills.py
climb income         measures what half an hour a day brings besides the campaign, and writes it
climb weigh [LEVEL]  writes how strong foes and the tower's parties are, or only foes from this level on; then
                     run stages.py and dungeons.py
climb weigh first    writes how strong foes are in the stages that beginners come to; then run stages.py
climb arrivals       how often players win what has just opened, and five levels later
climb ways [DAYS]    how six kinds of players get on
climb beginners      how those get on who only follow the lessons, and those who also tap what shines
climb guild [LEVEL]  a week in the guild's dungeon
)";

constexpr int s_days = 60, s_year = 200, s_players = 20;

// Prints a line after each day. Under "new" stand the stages, and the purse shows what is left in
// the evening.
void one()
{
    Journey journey(1);
    Player& player = *journey.players[0];
    std::cout << "day level   stage  new stars lost    power   silver  gold\n";
    while (journey.day() < s_days) {
        journey.playDay();
        const auto& today = player.today();
        const auto& purse = player.role().get<Purse>();
        std::printf("%3d  %3d   %d  %3d  %3d  %3d  %8d %8d %5d\n", journey.day(),
            player.role().get<Profile>().level, player.furthest(), today.stages, today.stars, today.lost,
            int(powerOf(player.team())), int(purse.silver), int(purse.gold));
    }
}

void many(int days)
{
    // Days in a row without success. For success, nothing, nothing, success, now goes 0, 1, 2, 0
    // and longest stays 2. A wait that is still open on the last day counts as well.
    struct Waits {
        int now = 0, longest = 0;
        void pass(bool isOver)
        {
            now = isOver ? 0 : now + 1;
            longest = std::max(longest, now);
        }
    };
    std::vector<Waits> forAny(s_players), forStage(s_players);
    Journey journey(s_players);
    while (journey.day() < days) {
        journey.playDay();
        std::vector<int> levels, stages, powers, fresh;
        for (size_t i = 0; i < journey.players.size(); i++) {
            Player& player = *journey.players[i];
            const auto& today = player.today();
            // A new star is enough here, while the line below asks for a new stage; so this wait
            // is never the longer one.
            forAny[i].pass(today.stages + today.stars > 0);
            forStage[i].pass(today.stages > 0);
            levels.push_back(player.role().get<Profile>().level);
            stages.push_back(player.furthest());
            powers.push_back(int(powerOf(player.team())));
            fresh.push_back(today.stages);
        }
        // Each list is sorted by itself, so the lowest level and the lowest power in a line may
        // belong to different players. The waits are already booked by player at this point.
        for (auto* numbers : {&levels, &stages, &powers, &fresh})
            std::ranges::sort(*numbers);
        // The first week daily, then day 14 and each tenth day. New stages are given as least,
        // middle and most; of twenty players the middle is the eleventh.
        if (journey.day() <= 7 || journey.day() % 10 == 0 || journey.day() == 14)
            std::printf("day %2d: level %d - %d  stage %d - %d  power %d - %d  new stages %d - %d - %d\n",
                journey.day(), levels.front(), levels.back(), stages.front(), stages.back(), powers.front(),
                powers.back(), fresh.front(), fresh[fresh.size() / 2], fresh.back());
    }
    for (const auto& [waits, what] :
        {std::pair(&forAny, "a new stage or star"), {&forStage, "a new stage"}}) {
        // From here on a place no longer tells which player it was, and the two lists no longer
        // match each other.
        std::ranges::sort(*waits, {}, &Waits::longest);
        std::printf("longest time without %s, in days:", what);
        for (const Waits& one : *waits)
            std::printf(" %d", one.longest);
        std::printf("\n");
    }
}

void stages(int days)
{
    Journey journey(1);
    Player& player = *journey.players[0];
    std::map<std::pair<int, int>, std::vector<int>> rounds;
    // Set before the first day is played, so that no fight is missed. It refers to the local
    // variables here, so the days must be played before this function returns.
    player.fought = [&](const data_battle_battle& stage, int grade, const BattleRecord& record) {
        // Rounds of each try at this stage and grade. Lost tries are only gathered; a win prints
        // their number, itself included.
        auto& tries = rounds[{stage.id, grade}];
        tries.push_back(record.events.back().round);
        if (!record.isWon())
            return;
        // Life at the end against full life at the start, over the whole team: 450 left of 1200
        // give 37 %, rounded down. The max below keeps the division from meeting a zero.
        int64_t left = 0, full = 0;
        for (const auto& card : record.events[0].init.own)
            full += card.fullLife;
        for (const auto& [slot, life] : record.ownLives)
            left += life;
        std::printf("%2d %3d  %d %s grade %d: try %d, %d rounds, %d %% of life left\n", journey.day(),
            player.role().get<Profile>().level, stage.id, stage.name.c_str(), grade, int(tries.size()),
            tries.back(), int(100 * left / std::max<int64_t>(1, full)));
    };
    while (journey.day() < days)
        journey.playDay();
}

// Of a field or a stage, in one grade.
struct Fared {
    // wonAtOnce counts only first tries, so its share is taken of firstTries and not of fights.
    int fights = 0, firstTries = 0, wonAtOnce = 0, undecided = 0;
    double rounds = 0;
    void add(const BattleRecord& record, bool isFirst)
    {
        fights++;
        rounds += record.events.back().round;
        undecided += isUndecided(record);
        firstTries += isFirst;
        wonAtOnce += isFirst && record.isWon();
    }
};

// Twenty players are played together, and their fights are summed up twice: by field and by stage,
// each split by grade.
void fights(int days)
{
    Journey journey(s_players);
    std::mutex mutex;
    std::map<std::pair<int, int>, Fared> fields, stages;
    // Each player's function has its own known, which is why it is mutable. With one set for all,
    // only the first player to reach a stage would have a first try there.
    for (const auto& player : journey.players)
        player->fought = [&, known = std::set<std::pair<int, int>>()](
                             const data_battle_battle& stage, int grade, const BattleRecord& record) mutable {
            // True only when the pair is new, so the same stage in another grade has a first try
            // of its own. This needs no lock, unlike the sums below, which all players share.
            const bool isFirst = known.insert({stage.id, grade}).second;
            const std::lock_guard lock(mutex);
            fields[{stage.field, grade}].add(record, isFirst);
            stages[{stage.id, grade}].add(record, isFirst);
        };
    while (journey.day() < days)
        journey.playDay();
    std::printf("field grade fights  won at once  rounds  undecided\n");
    // An entry comes into being together with its first fight, so fights is at least 1. firstTries
    // is guarded separately.
    for (const auto& [place, fared] : fields)
        std::printf("%d %4d %7d %10d %% %7.1f %8.1f %%\n", place.first, place.second, fared.fights,
            100 * fared.wonAtOnce / std::max(1, fared.firstTries), fared.rounds / fared.fights,
            100.0 * fared.undecided / fared.fights);
    for (const auto& [place, fared] : stages)
        if (20 * fared.undecided > fared.fights)
            std::printf("%d grade %d: %d of %d fights undecided\n", place.first, place.second,
                fared.undecided, fared.fights);
}

}

// The try spans the whole body, so whatever goes wrong in a command is reported at the end with
// exit code 1.
int main(int count, char** arguments)
try {
    std::vector<std::string> words(arguments + 1, arguments + count);
    // Makes both words readable even if they weren't given: missing ones are empty, and words
    // beyond the second are dropped.
    words.resize(2);
    // Without a second word the command's own default holds. A word that doesn't begin with a
    // number makes stoi throw, which ends in the handler below.
    const auto number = [&](int otherwise) { return words[1].empty() ? otherwise : std::stoi(words[1]); };
    // Has to come before any command, since they read the tables. The paths are relative, so the
    // program must be started from the directory that holds content.
    Tables::setSource([](std::string_view table) {
        return Files::readFile("content/tables/" + std::string(table) + ".json");
    });
    if (words[0].empty())
        one();
    else if (words[0] == "many")
        many(number(s_days));
    else if (words[0] == "stages")
        stages(number(7));
    else if (words[0] == "fights")
        fights(number(s_days));
    else if (words[0] == "teams")
        compareTeams();
    else if (words[0] == "heroes")
        weighHeroes();
    else if (words[0] == "income")
        measureIncome();
    else if (words[0] == "weigh")
        words[1] == "first" ? weighFirst() : weighAll(number(0));
    else if (words[0] == "arrivals")
        showArrivals();
    else if (words[0] == "beginners")
        showBeginners();
    else if (words[0] == "guild")
        playGuildWeek(number(90));
    else if (words[0] == "ways")
        showWays(number(s_year));
    else
        throw std::invalid_argument(usage);
} catch (const std::exception& error) {
    // The usage text comes out here too, as an unknown command is thrown like any other error.
    std::cerr << error.what() << '\n';
    return 1;
}
