/*
 * Measures what a day outside the campaign brings, mostly by putting a player's messages to the
 * server's own actions. measureIncome sets up a fresh Journey for each level in its list; measure
 * lifts the player to that level, plays seven days and books for each source the difference
 * between what is held before and after it. The sources work one after the other on the same role,
 * so their order in s_sources matters: what one leaves behind, the next one finds. The averages
 * are printed beside the earlier figures and then written as JSON.
 */
#include "Round.h"

#include "Journey.h"

#include "data/data_battle_battle.h"
#include "data/data_field_field.h"
#include "data/data_huodongfuben_huodongfuben.h"
#include "data/data_item_item.h"
#include "data/data_npc_npc.h"
#include "engine/Clock.h"
#include "network/messages/actbattle.h"
#include "network/messages/activity/calendar.h"
#include "network/messages/arena.h"
#include "network/messages/detainDart.h"
#include "network/messages/gift.h"
#include "network/messages/mission.h"
#include "network/messages/packet.h"
#include "network/messages/swordfight.h"
#include "network/messages/union/dungeon.h"
#include "network/messages/union/guild.h"
#include "server/game/Deeds.h"
#include "server/game/Habits.h"
#include "server/game/Others.h"
#include "server/game/Owed.h"
#include "server/game/Player.h"
#include "server/game/Things.h"
#include "server/game/actbattle/Dungeons.h"
#include "server/game/arena/Ladder.h"
#include "server/game/battle/Campaign.h"
#include "server/game/swordfight/Tower.h"
#include "server/game/union/Bosses.h"
#include "server/game/union/Members.h"

#include <fstream>

namespace {

using namespace std::chrono_literals;

// Kinds stands last and so is the number of kinds, which sizes Gains. A new kind goes before it,
// and held() must fill it in at the same place.
enum Kind { Silver, Gold, Pills, Souls, Kinds };
using Gains = std::array<double, Kinds>;

// Made anew for each day of measure. It holds only references, so the player must outlive it.
class Round {
public:
    explicit Round(Player& player)
        : m_player(player)
        , m_role(player.role())
    {
    }

    void signIn();
    void fightInArena();
    void climbElites();
    void fightActivities();
    void robTheRich();
    void climbTower();
    void escort();
    void fightForGuild();
    void doMissions();  // The last: they look at all that was done.

    Gains held();

private:
    // Nothing when it is refused: then there is no more of it today.
    template <class M> auto ask(const M& message) { return m_player.tryTo(message); }
    int level() { return m_role.get<Profile>().level; }
    bool winsActivity(int id, int difficulty);
    void openPurses();

    Player& m_player;
    Role& m_role;
};

// What lies in bags of money counts, and prestige and spirit stones as the pills that they buy.
Gains Round::held()
{
    // Comes before the counting: silver in a closed purse would be missed here and turn up later
    // under another source. So held() is no mere look, it changes the bag.
    openPurses();
    // With 250 prestige and 50 spirit stones, (250 + 50) / 10 = 30 pills are added to those in the
    // bag.
    constexpr double s_pillPrice = 10;
    const auto has = [this](int id) { return double(::held(m_role, id)); };
    return {has(Money::silver), has(Money::gold),
        has(4012) + (has(Money::prestige) + has(Money::spiritStone)) / s_pillPrice, has(Money::heroSoul)};
}

void Round::openPurses()
{
    enum { HoldsThings = 3 };
    // A copy, because using an item may change the bag while the loop walks through it.
    const std::map<int, int> counts = m_role.get<Bag>().counts;
    for (const auto& [id, count] : counts) {
        // A whole stack is opened at once. Items whose para2 names neither silver nor hero souls
        // stay closed and don't count.
        const auto* item = table<data_item_item>().find(id);
        if (item && count > 0 && item->effecttype == HoldsThings && item->para2
            && std::ranges::any_of(
                *item->para2, [](int thing) { return thing == Money::silver || thing == Money::heroSoul; }))
            ask(useItem{.id = id, .num = count});
    }
}

void Round::signIn()
{
    if (const auto days = ask(dailyLoginReward::getInfo()))
        ask(dailyLoginReward::getReward{days->today});
    if (const auto month = ask(yueqian::monthSignStatus()))
        ask(yueqian::getReward{month->dayCnt, month->month});
}

// Ten fights, and what the rank brings in the evening.
void Round::fightInArena()
{
    for (int fight = 0; fight < 10; fight++)
        m_player.fightInArena();
    // Read after the tenth fight, so the reward goes by the rank he ends with. It is handed over
    // directly, without waiting for the evening.
    for (const RewardTriple& reward : Ladder::rewards(Ladder::rankOf(m_role), level()))
        give(m_role, reward);
}

// The highest step that he can win.
void Round::climbElites()
{
    // A win leaves the step as it is, so the same one is fought again until fightElite returns
    // false; then he goes one lower. Having climbed 6, he begins with 7, and stops after six
    // failures or below step 1.
    int step = m_role.get<Dungeons>().climbed + 1;
    for (int lost = 0; step > 0 && lost < 6;)
        if (!m_player.fightElite(step)) {
            step--;
            lost++;
        }
}

bool Round::winsActivity(int id, int difficulty)
{
    // Written once, so the same line-up meets each wave. A refusal in the middle empties fought,
    // which ends the loop and counts as not won.
    const std::string team = written(ownTeam(m_role));
    auto fought = ask(actPve{.aid = id, .npc = 1, .npcLv = difficulty, .fmt = team});
    while (fought && fought->nextWave())
        fought = ask(actPve{.aid = id, .npc = fought->nextWave(), .npcLv = difficulty, .fmt = team});
    return fought && fought->record().isWon();
}

void Round::fightActivities()
{
    // From the hardest grade downwards: he stays at a grade as long as he wins there, and the
    // first defeat or refusal sends him one lower.
    for (const auto& activity : table<data_huodongfuben_huodongfuben>())
        for (int difficulty = activity.diff_cnt; difficulty > 0; difficulty--)
            while (winsActivity(activity.id, difficulty)) { }
}

void Round::robTheRich()
{
    // Only a refusal ends this; whether the fight was won isn't looked at.
    while (ask(actPve{.aid = 1})) { }
}

void Round::climbTower()
{
    ask(huashan::reset());
    const std::string team = written(ownTeam(m_role));
    for (int floor = 1; floor <= 15; floor++) {
        const auto fought = ask(huashan::fight{floor, team});
        // The first floor that is refused or not won ends the climb; rewards of the floors below
        // are already taken by then.
        if (!fought || !fought->record().isWon())
            return;
        ask(huashan::getaward{floor});
    }
}

void Round::escort()
{
    while (ask(yaBiaoSystem::carSelectState())) {
        ask(yaBiaoSystem::callNBCar());
        if (!ask(yaBiaoSystem::beginRun()))
            return;
        // Time has to pass between setting out and asking for the reward. What is played later
        // that day finds the clock moved on, by 62 minutes after two escorts.
        Clock::pass(31min);
        ask(yaBiaoSystem::getRewords());
    }
}

// In the dungeon of the strongest guild that has a place for him: once with all, then with the leading hero.
// On Monday the week is paid.
void Round::fightForGuild()
{
    World& world = m_role.world;
    catchUp(world);
    if (!findGuild(m_role)) {
        const auto all = ask(Guild::search{.total = 100})->list;
        const auto free = std::ranges::find_if(
            all, [&](const ListedGuild& guild) { return !findGuild(world, guild.id)->isFull(); });
        // Ends the whole measuring. income.json isn't opened until all levels are done, so the old
        // one stays.
        if (free == all.end())
            throw std::logic_error("every guild is full");
        join(m_role, *findGuild(world, free->id));
    }
    const GuildRecord& guild = *findGuild(m_role);
    const GuildBosses& bosses = bossesOf(world, guild.id);
    auto team = ownTeam(m_role);
    // The team is cut to its first hero after the first strike, so strikes two and three are his
    // alone. Each strike goes to the first boss in the table that is still alive.
    for (int strike = 0; strike < 3; strike++, team.resize(1))
        for (const GuildBosses::Row& row : table<GuildBosses::Row>())
            if (bosses.stateOf(row, guild.levels.at(GUILD_BUILD_TYPE::fuben)) == GuildBoss::State::Alive) {
                ask(Guild::unionFBfight{.id = row.id, .sysId = row.sys_id, .fmt = written(team)});
                break;
            }
    for (const GuildBosses::Row& row : table<GuildBosses::Row>())
        ask(Guild::getFubenReward{.id = row.id});
    const auto owed = ask(rewardCenter::getInfo())->records;
    // Other things owed are left alone, or they would be booked as income from the guild.
    for (const auto& record : owed)
        if (Owed(record.kind) == Owed::GuildDungeon)
            ask(rewardCenter::getReward{.id = std::to_string(record.id)});
}

void Round::doMissions()
{
    // What he does besides, and what pays nothing but this.
    count(m_role, Deed::CampaignFight, 30);
    // These are credited without being played, and before the chests are asked for, since the
    // chests depend on what was done.
    for (const Deed deed : {Deed::Login, Deed::Recruit, Deed::Strengthen, Deed::EnduranceSent, Deed::Chat})
        count(m_role, deed, 5);
    ask(dialyTask::getTaskList());
    for (int chest = 1; chest <= 5; chest++)
        ask(dialyTask::getGift{chest});
}

struct Source {
    const char* what;
    int from;
    void (Round::*play)();
};
// Played in this order and written to the file in it. The missions must stay last, and each
// starting level must be among the levels of measureIncome, or the file lacks the step at which
// the source opens.
constexpr std::array s_sources{Source{"signing in", 1, &Round::signIn},
    Source{"ten fights in the arena and its evening", 14, &Round::fightInArena},
    Source{"the elite ladder", 15, &Round::climbElites}, Source{"robbing the rich", 25, &Round::robTheRich},
    Source{"the tower", 26, &Round::climbTower}, Source{"escorts", 27, &Round::escort},
    Source{"the guild's dungeon", 20, &Round::fightForGuild},
    Source{"the activity dungeons", 28, &Round::fightActivities},
    Source{"missions of the day", 12, &Round::doMissions}};

// As far as who has this level.
void comeAlong(Role& role, int level)
{
    train(role, level);
    auto& campaign = role.get<Campaign>();
    int fields = 0;
    // Takes the fields in table order and stops at the first whose last stage has foes above his
    // level. Only that last stage of each field gets a grade.
    for (const auto& field : table<data_field_field>()) {
        const int last = field.arr_battle.back();
        if (table<data_npc_npc>()[table<data_battle_battle>()[last].npc1].level > level)
            break;
        campaign.furthest = last + 1;
        campaign.grades[last] = 1;
        fields++;
    }
    // At level 20 with nine fields behind him this is min(9, 6) = 6, so climbElites begins with
    // step 7. Up to level 14 it is 0.
    role.get<Dungeons>().climbed = std::min(fields, std::max(0, level - 14));
}

// Of each source, a day.
std::vector<Gains> measure(Player& player, int level)
{
    // A whole week, so that the guild's pay on Monday falls into it.
    constexpr int s_days = 7;
    std::vector<Gains> gains(s_sources.size());
    comeAlong(player.role(), level);
    for (int day = 0; day < s_days; day++) {
        Clock::pass(24h);
        // Each day starts with the same money to spend. It is set before the first held(), so it
        // doesn't count as income.
        player.role().get<Purse>() = {.gold = 1000, .silver = 1'000'000};
        Round round(player);
        for (size_t i = 0; i < s_sources.size(); i++) {
            const Gains before = round.held();
            if (level >= s_sources[i].from)
                (round.*s_sources[i].play)();
            const Gains after = round.held();
            // Seven days add a seventh each, which makes the mean: 700 silver paid once in the
            // week count as 100 a day. A source that costs more than it brings comes out negative.
            for (size_t kind = 0; kind < Kinds; kind++)
                gains[i][kind] += (after[kind] - before[kind]) / s_days;
        }
    }
    return gains;
}

}

void measureIncome()
{
    std::map<int, std::vector<Gains>> measured;
    std::printf("a day, beside what the rules reckoned with\n");
    for (const int level : {1, 12, 14, 15, 20, 25, 26, 27, 28, 30, 40, 50, 60, 70, 80, 90}) {
        // A new journey for each level, so that nothing earned at a lower one is carried along.
        Journey journey(1);
        measured[level] = measure(*journey.players[0], level);
        Gains sum{};
        for (const Gains& gains : measured[level])
            for (size_t kind = 0; kind < Kinds; kind++)
                sum[kind] += gains[kind];
        // Asked before the file is written anew, so the brackets show what the rules reckoned with
        // until now.
        const Roads::Income old = Roads::incomeAt(level);
        std::printf("level %d: %.0f silver (%.0f), %.0f gold (%.0f), %.0f class pills (%.0f), %.0f hero soul "
                    "(%.0f)\n",
            level, sum[Silver], old.silver, sum[Gold], old.gold, sum[Pills], old.pills, sum[Souls],
            old.souls);
    }

    std::ofstream file("content/world/rules/income.json");
    const char* between = "[\n";
    for (size_t i = 0; i < s_sources.size(); i++) {
        file << std::exchange(between, ",\n") << " {\"what\": \"" << s_sources[i].what
             << "\", \"from\": " << s_sources[i].from;
        for (const auto& [kind, name] :
            {std::pair(Silver, "silver"), {Gold, "gold"}, {Pills, "items"}, {Souls, "souls"}}) {
            // Steps are the level at which the source opens and the round tens above it: the tower
            // has 26, 30, 40 and so on, but not 28. Amounts that are less than 1 either way are
            // dropped, and a kind without steps is left out.
            std::string steps;
            for (const auto& [level, gains] : measured)
                if ((level == s_sources[i].from || (level > s_sources[i].from && level % 10 == 0))
                    && std::abs(gains[i][kind]) >= 1)
                    steps += (steps.empty() ? "\"" : ", \"") + std::to_string(level)
                        + "\": " + std::to_string(std::lround(gains[i][kind]));
            if (!steps.empty())
                file << ",\n  \"" << name << "\": {" << steps << "}";
        }
        file << "}";
    }
    file << "\n]\n";
}
