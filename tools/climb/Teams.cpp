/*
 * Collects line-ups of players who grow by playing, and tries them against foes. The constructor
 * plays a Journey and notes teams under their level and their power; at() and with() then draw
 * from these at random, so the teams must be gathered before anything is asked. tryStage and
 * tryDungeon fight with such a team and tell whether it won and how long it took. prizes() lists
 * the line-ups met outside the campaign, with the level or power they are meant for.
 */
#include "Teams.h"

#include "Journey.h"

#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "data/data_huodongfuben_huodongfuben.h"
#include "data/data_jingyingfuben_jingyingfuben.h"
#include "data/data_npc_npc.h"
#include "data/data_zhenshenfuben_zhenshenfuben.h"
#include "rules/Strength.h"
#include "server/game/Player.h"
#include "server/game/fight/Fight.h"

#include <cmath>
#include <mutex>

Teams::Teams(int days)
{
    // He doesn't rise any more at the highest level, but grows as if he did every three days.
    constexpr int players = 12, highest = 90, aLevel = 3;
    std::mutex mutex;
    // The lock covers both collections, as players may rise at the same time. The team is copied
    // into the first and only then moved into the second.
    const auto note = [&](Player& player, int level) {
        Fighters team = player.team();
        const std::lock_guard lock(mutex);
        m_byPower.emplace_back(powerOf(team), team);
        m_byLevel[level].push_back(std::move(team));
    };
    Journey journey(players);
    for (const auto& player : journey.players)
        player->risen = [&, player = player.get()] { note(*player, player->role().get<Profile>().level); };
    std::vector<int> late(players);
    while (journey.day() < days) {
        journey.playDay();
        // Days spent at level 90 are counted for each player, and each third one files his team a
        // level higher: after six days he is noted as 92.
        for (size_t i = 0; i < players; i++)
            if (journey.players[i]->role().get<Profile>().level == highest && ++late[i] % aLevel == 0)
                note(*journey.players[i], highest + late[i] / aLevel);
    }
    // with() searches by halves and needs this order.
    std::ranges::sort(m_byPower, {}, [](const auto& team) { return team.first; });
}

const std::vector<Fighters>& Teams::of(int level) const
{
    // A level nobody was noted at takes the next higher one, and beyond the last the last. At
    // least one team must have been noted.
    const auto at = m_byLevel.lower_bound(level);
    return at == m_byLevel.end() ? m_byLevel.rbegin()->second : at->second;
}

const Fighters& Teams::at(double level, Dice& dice) const
{
    // The fraction is the chance of the higher level: 20.3 becomes 21 for a share of 0.7 or more,
    // otherwise 20.
    const auto& teams = of(int(level + dice.share()));
    return teams[size_t(dice.below(int(teams.size())))];
}

const Fighters& Teams::with(double power, Dice& dice) const
{
    constexpr int s_like = 12;
    const auto least = std::ranges::lower_bound(
        m_byPower, int64_t(power), {}, [](const auto& team) { return team.first; });
    // One of twelve neighbours: if the first team with enough power is at 100, the places 94 to
    // 105 are drawn from. At either end the place is held within the list.
    const auto place = std::clamp<std::ptrdiff_t>(
        least - m_byPower.begin() - s_like / 2 + dice.below(s_like), 0, std::ssize(m_byPower) - 1);
    return m_byPower[size_t(place)].second;
}

Outcome tryStage(const Fighters& own, const Fighters& foes, Dice& dice)
{
    const BattleRecord record = usualFight(own, foes, dice);
    return {record.isWon(), double(record.events.back().round)};
}

// Takes its own copy of the team, because losses carry over from wave to wave.
Outcome tryDungeon(Fighters own, const std::vector<Fighters>& waves, Dice& dice)
{
    Outcome outcome{.won = true};
    for (const Fighters& foes : waves) {
        const BattleRecord record = fight(own, foes, FIGHT_ROUNDS, dice);
        outcome.won = outcome.won && record.isWon();
        // The mean of a wave, though waves not reached add nothing: 5 and 8 rounds, then defeat in
        // the second of three, make 13 / 3 = 4.33.
        outcome.rounds += double(record.events.back().round) / double(waves.size());
        if (!outcome.won)
            break;
        // The dead go before the rest, so only survivors enter the next wave.
        std::erase_if(own, [](const Fighter& hero) { return hero.life <= 0; });
        rest(own);
    }
    return outcome;
}

std::vector<Prize> prizes()
{
    std::vector<Prize> prizes;
    for (const auto& step : table<data_jingyingfuben_jingyingfuben>()) {
        constexpr int s_opens = 15, s_lessonPower = 3'000;
        // The level of the foe in the stage that opens this elite, rounded up, but at least 15.
        const double last = table<data_npc_npc>()[table<data_battle_battle>()[step.prebattle].npc1].level;
        const bool isFirst = step.id == 1;
        prizes.push_back({"精英 " + step.name, std::max(s_opens, int(std::ceil(last))), step.npc,
            isFirst ? s_lessonPower : 0, isFirst, step.prebattle});
    }
    for (const auto& activity : table<data_huodongfuben_huodongfuben>()) {
        if (!activity.npcid)
            continue;
        const Json foes = Json::parse(*activity.npcid).value();
        for (int grade = 0; grade < activity.diff_cnt; grade++) {
            std::vector<int> waves;
            for (size_t wave = 0; wave < size_t(activity.wave); wave++)
                waves.push_back(int(foes[size_t(grade)][wave].number(0)));
            prizes.push_back({activity.name + " " + std::to_string(grade + 1),
                activity.arr_prebattle[size_t(grade)], waves, activity.arr_fight[size_t(grade)]});
        }
    }
    constexpr int s_bodies = 60;
    for (const auto& body : table<data_zhenshenfuben_zhenshenfuben>())
        prizes.push_back(
            {.name = "真身 " + body.name, .level = s_bodies, .lineUps = body.npc, .hero = body.cardId});
    return prizes;
}
